/*
 * Lets the player drag balls of two colours between neighbouring positions of a grid until the
 * colours have changed sides. The touch component turns pointer places into mBG's local space and
 * hands them to the manager, which finds a target and schedules ButtonMove. mTakenFrom holds the
 * position of the ball being dragged, and mGridOccupancies holds which ball is where. SetUp checks
 * the asset's data first, because the later code uses its entries as indices without further
 * checks.
 */
#include "AhmednagarBalls.h"

namespace com::quarrow::bx::AhmednagarBallPuzzle {

DATA_ASSET(AhmednagarBallPuzzleDataAsset)
COMPONENT(BGTouchResponseScript)
COMPONENT(AhmednagarBallPuzzleManager, PlayBallMoveAudio1, PlayBallMoveAudio2)

void BGTouchResponseScript::OnBeginDrag(PointerEvent& event) {
    Game()->OnBeginDragManager(Game()->mBG->ToLocal(event.pressedWorld));
}
void BGTouchResponseScript::OnDrag(PointerEvent& event) {
    // Each place on the way is tried, not just the last, so a fast drag doesn't jump over a
    // hollow.
    for (Vec2 place : event.way)
        Game()->OnDragManager(Game()->mBG->ToLocal(Owner()->BoardToWorld(place)));
}
void BGTouchResponseScript::OnEndDrag(PointerEvent&) { Game()->OnEndDragManager(); }

bool AhmednagarBallPuzzleManager::SetUp() {
    const AhmednagarBallPuzzleDataAsset& data = *mPuzzleData;
    if (std::min({data._GridPositions.size(), data._GridAdjacencies.size(), data._GridOccupanciesInit.size()}) < cPositions)
        return WrongData("mPuzzleData needs {} _GridPositions, _GridAdjacencies and _GridOccupanciesInit", cPositions);
    std::vector<int> balls(data._GridOccupanciesInit.begin(), data._GridOccupanciesInit.begin() + cPositions);
    // With the empty positions removed, the eight balls must remain. A missing or repeated ball
    // fails the check.
    std::erase(balls, cNone);
    if (!IsPermutation(balls, 2 * cBallsOfAColor))
        return WrongData("_GridOccupanciesInit needs each of the balls 0 to 7 once");
    if (std::min(mGreenButtons.size(), mPinkButtons.size()) < cBallsOfAColor)
        return WrongData("mGreenButtons and mPinkButtons need {} balls each", cBallsOfAColor);

    for (const Column& column : data._GridAdjacencies | std::views::take(cPositions)) {
        if (std::ranges::any_of(column._Values, [](int next) { return next < cNone || next >= cPositions; }))
            return WrongData("_GridAdjacencies names a position that there isn't");
        using enum SwipeDirection;
        // The four ways start as cNone, and the values fill them in the order Up, Right, Down,
        // Left. A column with two values thus leaves Down and Left closed, and values after the
        // fourth are ignored.
        FourWays<int>& ways = mGridAdjacencies.emplace_back(cNone);
        for (size_t i = 0; i < std::min<size_t>(column._Values.size(), 4); i++)
            ways[std::array{Up, Right, Down, Left}[i]] = column._Values[i];
    }
    return true;
}

void AhmednagarBallPuzzleManager::LayOut() {
    mGridOccupancies = TokenPlaces(cPositions);
    mTakenFrom = cNone;
    for (int position = 0; position < cPositions; position++)
        if (int ball = mPuzzleData->_GridOccupanciesInit[position]; ball != cNone)
            mGridOccupancies.Put(ball, position);
}

void AhmednagarBallPuzzleManager::ShowSolved() {
    for (int i = 0; i < cBallsOfAColor; i++) {
        mGreenButtons[i]->SetLocalPosition(mPuzzleData->_GridPositions[i]);
        // The pink balls take the last four positions and the green ones the first four, which is
        // the arrangement that HaveChangedSides accepts.
        mPinkButtons[i]->SetLocalPosition(mPuzzleData->_GridPositions[cPositions - cBallsOfAColor + i]);
    }
}

// ---- Dragging ----

int AhmednagarBallPuzzleManager::PositionAt(Vec2 finger, int except) const {
    // Each position is the centre of a square. With a side length of 100, a finger up to 50 away
    // along both axes belongs to it.
    const float reach = mPuzzleData->_GridSideLength / 2;
    for (int position = 0; position < cPositions; position++)
        if (position != except && Box{{-reach, -reach}, {reach, reach}}.Contains(finger - mPuzzleData->_GridPositions[position]))
            return position;
    return cNone;
}

void AhmednagarBallPuzzleManager::OnBeginDragManager(Vec2 finger) {
    if (!TakesInput())
        return;
    int position = PositionAt(finger);
    // cNone must be ruled out first, since it is no position to look up.
    if (position == cNone || mGridOccupancies.IsFree(position))
        return;
    mTakenFrom = position;
    mBeginDragPosition = finger;
}

void AhmednagarBallPuzzleManager::OnDragManager(Vec2 finger) {
    if (mTakenFrom == cNone || !TakesInput())
        return;
    if (int target = TargetOf(finger); target != cNone)
        Schedule(ButtonMove(std::exchange(mTakenFrom, cNone), target)); // the rest of the drag moves nothing
}

// The hollow under the finger, or the one towards which it has swiped. Over a hollow that the ball can't get to, it is let go.
int AhmednagarBallPuzzleManager::TargetOf(Vec2 finger) {
    const FourWays<int>& ways = mGridAdjacencies[mTakenFrom];
    int target = PositionAt(finger, mTakenFrom);
    if (target == cNone) {
        const Vec2 way = finger - mBeginDragPosition;
        // A swipe counts once it is longer than a quarter of the side, so with a side of 100, more
        // than 25 from where the drag began.
        if (way.Length() > mPuzzleData->_GridSideLength / 4)
            target = ways[DirectionOfSwipe(way, 0)];
        // If that way is closed or occupied, the ball stays taken, and the player can still swipe
        // another way in the same drag.
        return target != cNone && mGridOccupancies.IsFree(target) ? target : cNone;
    }
    using enum SwipeDirection;
    bool isNext = std::ranges::any_of(std::array{Up, Right, Down, Left}, [&](SwipeDirection way) { return ways[way] == target; });
    if (isNext && mGridOccupancies.IsFree(target))
        return target;
    // Forgetting the ball makes the rest of this drag do nothing, so it can't slip on to a hollow
    // reached by a detour.
    mTakenFrom = cNone;
    return cNone;
}

Routine AhmednagarBallPuzzleManager::ButtonMove(int from, int to) {
    Lock busy = Busy();
    const int ball = mGridOccupancies.TokenOn(from);
    // The record changes before the animation, and the lock keeps input out until the ball has
    // arrived. Only then is the win checked, so the last move is seen to its end.
    mGridOccupancies.Put(ball, to);
    PlaySound(IsGreen(ball) ? mAudioClip1 : mAudioClip2);
    co_await Play(LocalMoveTo(BallOf(ball), mPuzzleData->_GridPositions[to], 0.25f, {.ease = Ease::Linear}));
    if (HaveChangedSides())
        Completed();
}

bool AhmednagarBallPuzzleManager::HaveChangedSides() const {
    for (int i = 0; i < cBallsOfAColor; i++) {
        // Works inwards from both ends: i = 0 compares the first and last positions, i = 3 the
        // fourth from each end. Only the colours matter, not which ball of a colour is where.
        int above = mGridOccupancies.TokenOn(i), below = mGridOccupancies.TokenOn(cPositions - 1 - i);
        if (above == cNone || !IsGreen(above) || below == cNone || IsGreen(below))
            return false;
    }
    return true;
}

} // namespace com::quarrow::bx::AhmednagarBallPuzzle
