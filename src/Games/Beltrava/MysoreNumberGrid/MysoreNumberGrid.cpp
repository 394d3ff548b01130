/*
 * Follows a finger from the pad over numbered buttons to the hexagon and adds up the numbers on
 * the way. The touch script turns a drag into places, the data asset tells which button lies there
 * and which moves are allowed, and the manager extends mPath, draws the step and keeps
 * mCurrentSum. Reaching the hexagon judges the sum: the right one completes the puzzle, a wrong
 * one shows red and restarts after a pause. Path, sum, labels and glows belong together, and
 * InitPuzzle sets them back as one.
 */
#include "MysoreNumberGrid.h"

namespace com::quarrow::bx::MysoreGridPuzzle {

DATA_ASSET(MysoreGridPuzzleScriptableObject)
COMPONENT(BGTouchResponseScript)
COMPONENT(RedHexagonFlashingScript, RedFlashStart, RedHexagonFlashResetOnDisable)
COMPONENT(MysoreGridPuzzleManager, PlayLineGlowSound, PlayIncorrectSequenceSound, PlayPuzzleCompleteSound)

static constexpr int cPad = 0, cFirst = 1, cLast = 12, cHexagon = 13, cButtons = 14;
// The path starts with 20, so the buttons on it have to add 55.
static constexpr int cStartSum = 20, cGoalSum = 75, cSolutionLength = 9;

// ---- The buttons ----

std::optional<int> MysoreGridPuzzleScriptableObject::FindButtonID(Vec2 place) const {
    // The pad is a rectangle around its middle, so half its size counts on either side; the other
    // buttons are circles. A place outside them gives no button.
    if (Box{-_SizeOfButton0 / 2, _SizeOfButton0 / 2}.Contains(place - _PositionOfButton0))
        return cPad;
    if (Distance(place, _PositionOfButton13) <= _RadiusOfButton13)
        return cHexagon;
    for (int button = cFirst; button <= cLast; button++)
        if (Distance(place, PlaceOf(button)) <= _RadiusOfGridButtonsInRectangle)
            return button;
    return {};
}

bool MysoreGridPuzzleScriptableObject::AllowsMove(int from, int to) const {
    if (from == cHexagon || to == cPad)
        return false;
    // From the pad the one way on is button 1, and the hexagon is entered from button 12 alone.
    // Other moves go by the distance between cells.
    if (from == cPad || to == cHexagon)
        return to == from + 1;
    return std::ranges::count(cAllSteps, CellOf(to) - CellOf(from));
}

void BGTouchResponseScript::OnBeginDrag(PointerEvent& event) {
    // A drag has to begin on the head of the path, so a lifted finger can go on from where it
    // stopped, but not from elsewhere.
    event.cancelDrag = !Game()->OnBeginDragManager(event.pressedBoard);
    mFinger.Begin(event.pressedBoard);
}

void BGTouchResponseScript::OnDrag(PointerEvent& event) {
    // One event may yield several places, and each is handled in turn, as it can extend the path
    // that the next one is judged by.
    for (Vec2 place : mFinger.MoveTo(event))
        Game()->OnDragManager(place);
    event.cancelDrag = !Game()->TakesInput(); // the path has reached the hexagon
}

// ---- The red hexagon ----

void RedHexagonFlashingScript::RedFlashStart() {
    // Stops an earlier flash, so that its restart can't come in the middle of a later attempt.
    mRedFlash.Stop();
    mRedFlash = Schedule(Flash());
}

Routine RedHexagonFlashingScript::Flash() {
    Puzzle::Lock busy = Game()->Busy();
    co_await UnscaledSeconds(1.25);
    Game()->Restart();
}

// The flag becomes an alpha of 1 or 0: the picture turns transparent, and its object stays active.
void RedHexagonFlashingScript::ShowRed(bool shown) const { SetColor(Picture(), Color().WithAlpha(shown)); }

// ---- The path ----

bool MysoreGridPuzzleManager::SetUp() {
    // One number for each index from the pad at 0 to the hexagon at 13, since InitPuzzle reads
    // them without a check.
    return mPuzzleData->_NumbersOnButtons.size() >= cButtons || WrongData("_NumbersOnButtons needs {} entries", cButtons);
}

void MysoreGridPuzzleManager::InitPuzzle() {
    mPath.Begin(cPad);
    mCurrentSum = cStartSum;
    // The labels of visited buttons show sums, so their own numbers have to be put back.
    for (int button = 0; button < cButtons; button++)
        ShowNumberOn(button, mPuzzleData->_NumbersOnButtons[button]);
    for (const Ref<Object>& glow : glowParent->Children())
        glow->Destroy();
}

void MysoreGridPuzzleManager::ShowSolved() {
    InitPuzzle();
    mButton2Active_Red->ShowRed(false);
    LightHexagon();
    const std::vector<int>& solution = mPuzzleData->_SolutionWhichButtonsVisitedInOrder;
    // Stops short of the last entry: the hexagon is lit already, and a step onto it would go
    // through EnterHexagon and be judged.
    for (int step = 1; step < cSolutionLength - 1; step++)
        DrawOnScene(solution.at(step - 1), solution.at(step));
}

void MysoreGridPuzzleManager::Closed() {
    // A board closed during the red flash is restarted at once instead of waiting for Flash.
    if (mButton2Active_Red->IsFlashing())
        Restart();
}

std::optional<int> MysoreGridPuzzleManager::ButtonAt(Vec2 place) const {
    // The positions in the data are compared in the background's own coordinates, so the place
    // goes from board to world and then into those.
    return mPuzzleData->FindButtonID(mBG->ToLocal(Owner()->BoardToWorld(place)));
}

bool MysoreGridPuzzleManager::OnBeginDragManager(Vec2 place) { return TakesInput() && ButtonAt(place) == mPath.Head(); }

void MysoreGridPuzzleManager::OnDragManager(Vec2 place) {
    if (!TakesInput())
        return;
    const int from = mPath.Head();
    // Extend comes last because it changes the path; a place off the buttons or a forbidden move
    // must not reach it.
    if (std::optional<int> to = ButtonAt(place); to && mPuzzleData->AllowsMove(from, *to) && mPath.Extend(*to))
        DrawOnScene(from, *to);
}

void MysoreGridPuzzleManager::ShowNumberOn(int button, int number) const { SetText(EntryOf(numberLabels, button), number); }

void MysoreGridPuzzleManager::DrawOnScene(int from, int to) {
    if (to == cHexagon) {
        EnterHexagon();
        return;
    }
    // The label then shows the running sum instead of the button's number: a 5 right after the pad
    // reads 25.
    mCurrentSum += mPuzzleData->_NumbersOnButtons.at(to);
    ShowNumberOn(to, mCurrentSum);
    Spawn(mButton1Active, glowParent, mPuzzleData->PlaceOf(to));
    DrawLine(from, to);
    PlayLineGlowSound();
}

void MysoreGridPuzzleManager::DrawLine(int from, int to) {
    // The step from the pad has a place of its own in the data and a fixed angle, as it isn't one
    // between two cells.
    if (from == cPad) {
        if (Ref<Object> line = Spawn(mGreenLine1Active, glowParent, mPuzzleData->_PositionOfFirstLine))
            line->SetLocalAngle(90);
        return;
    }
    const Cell step = mPuzzleData->CellOf(to) - mPuzzleData->CellOf(from);
    const Vec2 middle = Lerp(mPuzzleData->PlaceOf(from), mPuzzleData->PlaceOf(to), 0.5f);
    // Slanting steps use a line of their own. Steps of (0, 1) and (1, 1) keep the angle 0, while
    // (1, 0) and (1, -1) are turned by 90; the opposite directions come out the same.
    if (Ref<Object> line = Spawn(step.x != 0 && step.y != 0 ? mGreenLine2Active : mGreenLine1Active, glowParent, middle))
        line->SetLocalAngle(step.x == 0 || step.x == step.y ? 0 : 90);
}

void MysoreGridPuzzleManager::EnterHexagon() {
    // The sum has to be exact, so 74 and 76 both fail. The hexagon's own number isn't added.
    if (mCurrentSum == cGoalSum) {
        LightHexagon();
        return Completed();
    }
    DrawLastLine();
    mButton2Active_Red->ShowRed(true);
    PlayIncorrectSequenceSound();
    mButton2Active_Red->RedFlashStart();
}

void MysoreGridPuzzleManager::DrawLastLine() { Spawn(mGreenLine3Active, glowParent, mPuzzleData->_PositionOfLastLine); }

void MysoreGridPuzzleManager::LightHexagon() {
    DrawLastLine();
    Spawn(mButton2Active, glowParent, mPuzzleData->_PositionOfButton13);
}

} // namespace com::quarrow::bx::MysoreGridPuzzle
