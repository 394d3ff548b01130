/*
 * Moves numbered circles between cells by way of the centre and checks four equations after each
 * move. SetUp spawns cells and circles from two data assets, and a circle is known from then on by
 * the cell where it started. mCells tells which circle stands where; taps read it, and Move alone
 * changes it during play. Each move ends in ValidateEquations, which colours the results and
 * completes the puzzle.
 */
#include "BroomePearlLock.h"

#include "Games/Mechanics/ApproachPlace.h"

namespace Quarrow::Puzzles::BroomeLockPuzzle {

DATA_ASSET(NumberCellData)
DATA_ASSET(NumberCircleData)
COMPONENT(NumberCell)
COMPONENT(NumberCircle)
COMPONENT(BroomeLockPuzzleManager)

struct Equation {
    int first, second, result; // cells
    int sign = 1;
};
// The sign belongs to the second cell: the third entry asks that cell 7 minus cell 8 equals cell
// 9, the others add.
static constexpr std::array cEquations = {Equation{1, 2, 3}, Equation{5, 6, 4}, Equation{7, 8, 9, -1}, Equation{11, 12, 10}};
static constexpr int cLastUsedCell = 12;

void NumberCell::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->TapCell(CellIndex);
}

void NumberCircle::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->TapCircle(this);
}

void NumberCircle::Raise(int orders) {
    spriteRender->_Order += orders;
    numberText->_Order += orders;
}

// ---- The board ----

bool BroomeLockPuzzleManager::SetUp() {
    const std::vector<CircleData>& circles = circleDict->circleData;
    // The centre has to lie beyond the cells of the equations, so at least 14 cells are needed: 0
    // to 12, and the centre as 13.
    if (Center() <= cLastUsedCell)
        return WrongData("cellDict needs the cells 0 to {}, and the centre as its last", cLastUsedCell);
    // A result needs a circle, and one that can't be sent away: ValidateEquations looks it up by
    // its cell, which works only while it stands where it started.
    for (const Equation& equation : cEquations)
        if (int cell = equation.result;
            cell >= std::ssize(circles) || circles[cell].numValue == 0 || cellDict->cellData[cell].isLinkedToCenter)
            return WrongData("circleDict needs a result that stays on cell {}", cell);

    for (int i = 0; i <= Center(); i++)
        Spawn(numberCellPrefab, puzzleTransform, cellDict->cellData[i].posn)->CellIndex = i;
    for (int i = 0; i < std::ssize(circles); i++) {
        if (circles[i].numValue == 0)
            continue;
        if (i > Center())
            return WrongData("circle {} of circleDict has no cell", i);
        Ref<NumberCircle> circle = mCircles[i] = Spawn(numberCirclePrefab, puzzleTransform, cellDict->cellData[i].posn);
        circle->start = i;
        circle->spriteRender->_Sprite = circles[i].color;
        circle->numberText->_Text = std::to_string(circles[i].numValue);
    }
    return true;
}

void BroomeLockPuzzleManager::LayOut() {
    mCells = TokenPlaces(Center() + 1);
    // A circle's number is its starting cell, so each is put on the cell of its own number.
    for (const auto& [start, circle] : mCircles)
        mCells.Put(start, start);
}

void BroomeLockPuzzleManager::ShowSolved() {
    // Starts from empty cells, so that nothing of the player's moves remains.
    mCells = TokenPlaces(Center() + 1);
    for (const auto& [start, circle] : mCircles) {
        mCells.Put(start, DataOf(start).solnIndex);
        circle->Owner()->SetLocalPosition(cellDict->cellData.at(DataOf(start).solnIndex).posn);
        circle->spriteRender->_Color = {1, 1, 1};
    }
    // Gives the results their colours for the places just filled.
    ValidateEquations();
}

// ---- Moves ----

void BroomeLockPuzzleManager::TapCircle(Ref<NumberCircle> circle) {
    if (mCells.IsFree(Center()) && cellDict->cellData[mCells.PlaceOf(circle->start)].isLinkedToCenter)
        Schedule(SendToCenter(circle));
}

void BroomeLockPuzzleManager::TapCell(int cell) {
    // A tap on the centre's own cell does nothing, since it can't be free and taken at once.
    if (mCells.IsFree(cell) && !mCells.IsFree(Center()))
        Schedule(Move(mCircles.at(mCells.TokenOn(Center())), cell));
}

Routine BroomeLockPuzzleManager::SendToCenter(Ref<NumberCircle> circle) {
    Lock busy = Busy(); // already while it blinks, so that the player can't send a second circle to the centre
    circle->spriteRender->_Color = {0.5f, 0.5f, 0.5f};
    co_await Seconds(0.1);
    circle->spriteRender->_Color = {1, 1, 1};
    PlaySound(numberSelectedSound);
    co_await Move(circle, Center());
}

Routine BroomeLockPuzzleManager::Move(Ref<NumberCircle> circle, int cell) {
    Lock busy = Busy();
    // The cell is taken before the glide, but the equations are checked after it, so a result
    // changes colour only when the circle has arrived.
    mCells.Put(circle->start, cell);
    PlaySound(numberMovingSound);
    circle->Raise(2); // above the circles that it passes, and their numbers
    co_await ApproachPlace(circle->Owner(), cellDict->cellData[cell].posn, circle->lerpSpeed, 0.001f);
    circle->Raise(-2);
    PlaySound(numberSettlingSound);
    ValidateEquations();
}

// An empty cell counts as 0, so 4 plus an empty cell equals a result of 4. Two empty cells don't
// make a match, as SetUp refuses a result of 0.
int BroomeLockPuzzleManager::NumberOn(int cell) const { return mCells.IsFree(cell) ? 0 : DataOf(mCells.TokenOn(cell)).numValue; }

void BroomeLockPuzzleManager::ValidateEquations() {
    // The loop goes on after an equation that fails, because each result needs its picture set.
    bool allHold = true;
    for (const Equation& equation : cEquations) {
        bool holds = NumberOn(equation.first) + equation.sign * NumberOn(equation.second) == NumberOn(equation.result);
        const CircleData& result = DataOf(equation.result); // its circle never leaves the cell
        mCircles.at(equation.result)->spriteRender->_Sprite = holds ? result.solColor : result.color;
        allHold &= holds;
    }
    if (allHold)
        Completed();
}

} // namespace Quarrow::Puzzles::BroomeLockPuzzle
