/*
 * Turns a maze by quarters and lets balls fall through its grid. The picture and the logic are
 * kept apart: the turn rotates an object, while the cells stay as they are and mDown, the step
 * that leads down, changes instead. TurnTheMaze holds one lock over the turn, the falls and the
 * check for a win, so a second click can't start in between. Ball cells are the state that falls
 * and goals are judged by; positions on screen follow from them.
 */
#include "GoulburnRotationMaze.h"

namespace Quarrow::Puzzles::Goulburn_RotationMazePuzzle {

COMPONENT(Block)
COMPONENT(Ball)
COMPONENT(Arrows)
COMPONENT(GoulburnPuzzleManager)

static constexpr float cTurnSeconds = 0.15f, cFallSeconds = 0.15f;

// The field holds row in x and column in y, the grid wants column first: [2, 5] becomes {5, 2}.
static Cell StartOf(const Ball& ball) { return {ball._StartBlockIndex.y, ball._StartBlockIndex.x}; }

void Block::Created() {
    if (!_IsMoveable)
        SetDrawn(Picture(), false);
}

void Arrows::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Game()->TurnTheMaze(this));
}

GoulburnPuzzleManager::GoulburnPuzzleManager()
    : Games::Puzzle(
          {.id = "Goulburn-Rotationmazepuzzle", .nimbrelId = "Goulburn-Rotationmazepuzzle_NW", .idOnlyIn = GameMode::KH}) {}

bool GoulburnPuzzleManager::SetUp() {
    const std::vector<Ref<Block>> blocks = _BlocksParent->GetAllBelow<Block>(true);
    mBlocks = GridOf<Ref<Block>>({mRowsColumns, mRowsColumns});
    // Further blocks are ignored: with 8 rows, the first 64 fill the grid in the order they are
    // found.
    if (std::ssize(blocks) < mBlocks.Count())
        return WrongData("_BlocksParent needs {} cells below it", mBlocks.Count());
    for (Cell cell : mBlocks.Cells())
        mBlocks[cell] = blocks[mBlocks.IndexOf(cell)];
    std::erase(_AllBallEntities, nullptr);
    // Later code looks up mBlocks by a ball's cell without a check, so each start must lie inside.
    for (const Ref<Ball>& ball : _AllBallEntities)
        if (!mBlocks.Contains(StartOf(*ball)))
            return WrongData("the _StartBlockIndex of {} lies outside the maze", ball->Who());
    return !_AllBallEntities.empty() || WrongData("it needs balls");
}

void GoulburnPuzzleManager::LayOut() {
    mDown = {0, 1};
    for (const Ref<Ball>& ball : _AllBallEntities)
        ball->cell = StartOf(*ball);
}

void GoulburnPuzzleManager::ShowReset() {
    for (const Ref<Ball>& ball : _AllBallEntities)
        ball->Owner()->SetLocalPosition(PlaceOf(*ball));
}

void GoulburnPuzzleManager::ShowSolved() {
    ShowSolvedPicture(_PuzzleArea, _SkipPuzzle, true);
    for (const Ref<Arrows>& arrow : _AllArrows)
        SetDrawn(arrow->_SpR, true); // a turn hides it
}

Routine GoulburnPuzzleManager::TurnTheMaze(Ref<Arrows> arrow) {
    Lock busy = Busy();
    SetDrawn(arrow->_SpR, false);
    PlaySound(_BoardRotateClip);
    co_await Play(LocalTurnTo(arrow->_ToRotateT, arrow->_ToRotateT->LocalAngle() + arrow->_RotateValue[2], cTurnSeconds));
    SetDrawn(arrow->_SpR, true);

    // From {0, 1}, a direction of 1 gives {1, 0}: the right side is now down. Any value below 1
    // gives {-1, 0}. Four turns the same way lead back to {0, 1}.
    Cell turned = {mDown.y, -mDown.x};
    mDown = arrow->_Direction >= 1 ? turned : -turned;
    co_await Seconds(0.1);
    co_await MoveAllBallEntities();
    if (CheckForWinningCondition())
        Completed();
}

// The lowest ball falls first, so that balls in one lane come to lie on each other. The sound comes with the last ball's turn.
Routine GoulburnPuzzleManager::MoveAllBallEntities() {
    std::vector<Ref<Ball>> balls = _AllBallEntities;
    // The dot product grows towards the bottom: with mDown {0, 1} it is the row, so a ball in row
    // 6 falls before one in row 2.
    std::ranges::stable_sort(balls, std::greater(), [this](const Ref<Ball>& ball) { return ball->cell.Dot(mDown); });
    bool anyFalls = false;
    for (const Ref<Ball>& ball : balls) {
        Cell end = EndOfFall(*ball);
        // The new cell is stored before the picture moves, and the balls that follow reckon with
        // it.
        bool falls = std::exchange(ball->cell, end) != end;
        anyFalls |= falls;
        if (anyFalls && ball == balls.back())
            PlaySound(_BallMoveClip);
        if (falls)
            co_await Play(LocalMoveTo(ball->Owner(), PlaceOf(*ball), cFallSeconds));
    }
}

// The last cell before a wall or the edge that holds no other ball.
Cell GoulburnPuzzleManager::EndOfFall(const Ball& ball) const {
    Cell end = ball.cell;
    // A ball on its goal stays through all later turns, so goals can be reached one by one.
    if (IsOnItsGoal(ball))
        return end;
    // An occupied cell is passed, not a stop. From row 2, with a ball on its goal in row 4 and a
    // wall in row 7, the fall ends in row 6. The ball's own goal doesn't stop it on the way
    // either.
    for (Cell cell = end + mDown; mBlocks.Contains(cell) && !mBlocks[cell]->_IsMoveable; cell += mDown)
        if (std::ranges::none_of(_AllBallEntities, [cell](const Ref<Ball>& other) { return other->cell == cell; }))
            end = cell;
    return end;
}

bool GoulburnPuzzleManager::CheckForWinningCondition() const {
    // This would be true for an empty list, which SetUp refuses.
    return std::ranges::all_of(_AllBallEntities, [this](const Ref<Ball>& ball) { return IsOnItsGoal(*ball); });
}

} // namespace Quarrow::Puzzles::Goulburn_RotationMazePuzzle
