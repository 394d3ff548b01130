#include "BhiwandiBoxTower.h"

namespace com::quarrow::bx::BhiwandiTowerOfHanoiPuzzle {

DATA_ASSET(BhiwandiTowerOfHanoiDataAsset)
COMPONENT(BoxShiftingScript)
COMPONENT(BhiwandiTowerOfHanoiPuzzleManager)

static constexpr int cStacks = 3, cBoxes = 5, cGoal = 2;

// ---- A box ----

void BoxShiftingScript::SetOrder(int order) { Engine::SetOrder(Picture(), order); }

bool BoxShiftingScript::Grip() {
    if (!Game()->TakesInput() || !Game()->TellIfBoxIsTopOfStack(mBoxID))
        return false;
    RaiseOrder(Picture(), 6);
    return true;
}

Vec2 BoxShiftingScript::Limit(Vec2 place) const {
    Ref<BhiwandiTowerOfHanoiDataAsset> data = Game()->mPuzzleData;
    Vec2 half = Shape()->Size() / 2;
    place = Clamped(
        place, {Vec2{data->_BoxLeftLimit, data->_BoxBottomLimit} + half, Vec2{data->_BoxRightLimit, data->_BoxTopLimit} - half});
    return Game()->BoxPlacementAboveStack(mBoxID, place, Place());
}

void BoxShiftingScript::LetGo(bool forced) {
    Game()->EndCatchingUp();
    if (!forced)
        Game()->OnDragBoxEnded(mBoxID, Place());
}

// ---- The board ----

bool BhiwandiTowerOfHanoiPuzzleManager::SetUp() {
    if (mBoxesTransform.size() < cBoxes || mPuzzleData->_ABCXLocalPositions.size() < cStacks)
        return WrongData("it needs {} boxes and {} places", cBoxes, cStacks);
    for (const std::vector<float>* lengths :
         {&mPuzzleData->_BoxHeightsForStack, &mPuzzleData->_BoxRealHeights, &mPuzzleData->_BoxWidthsForStack})
        if (lengths->size() < cBoxes)
            return WrongData("mPuzzleData needs two heights and a width for each box");
    for (int id = 1; id <= cBoxes; id++)
        if (Box(id)->mBoxID != id)
            return WrongData("{} needs the mBoxID {}", Box(id)->Owner()->Name(), id);
    mStacks = {cStacks, std::less<>()};
    return true;
}

void BhiwandiTowerOfHanoiPuzzleManager::StackOn(int stack, bool movable) {
    EndCatchingUp();
    mStacks.Clear();
    for (int id = cBoxes; id > 0; id--) {
        mStacks.Put(id, stack);
        Box(id)->Owner()->SetLocalPosition(Slot(id, stack));
        Box(id)->Shape()->SetEnabled(movable);
        Box(id)->SetOrder(6 - id);
    }
}

// The top box of a stack, not counting the box itself. 0 if there is none.
int BhiwandiTowerOfHanoiPuzzleManager::BoxUnder(int box, int stack) const {
    int under = 0;
    for (int id : mStacks.On(stack))
        if (id != box)
            under = id;
    return under;
}

// The place of the box's middle when it stands on a stack. If it isn't part of the stack yet, it would stand on top.
Vec2 BhiwandiTowerOfHanoiPuzzleManager::Slot(int box, int stack) const {
    float base = mPuzzleData->_ABCBaseHeight;
    for (int id : mStacks.On(stack)) {
        if (id == box)
            break;
        base += mPuzzleData->_BoxHeightsForStack[id - 1];
    }
    return {mPuzzleData->_ABCXLocalPositions[stack], base + mPuzzleData->_BoxRealHeights[box - 1] / 2};
}

// ---- A drag ----

std::optional<float> BhiwandiTowerOfHanoiPuzzleManager::TopOfStackUnder(int box, float x) const {
    const std::vector<float>& widths = mPuzzleData->_BoxWidthsForStack;
    for (int stack = 0; stack < cStacks; stack++)
        if (int under = BoxUnder(box, stack);
            under && std::abs(x - mPuzzleData->_ABCXLocalPositions[stack]) < (widths[box - 1] + widths[under - 1]) / 2)
            return Slot(box, stack).y;
    return {};
}

// A box that comes down on a stack stops there. One that comes from the side, below the top of the stack, can pass.
Vec2 BhiwandiTowerOfHanoiPuzzleManager::BoxPlacementAboveStack(int box, Vec2 finger, Vec2 current) {
    Vec2 place = finger;
    std::optional<float> top = TopOfStackUnder(box, finger.x);
    if (top && finger.y < *top && current.y >= *top - 0.05f) {
        place.y = *top;
        mHasBeenStuck = true;
    }
    mBoxFinalPosition = place;
    if (!top && mHasBeenStuck && !mCatchUp.Exists())
        BoxRepositioningAfterStuck(box, current);
    return mCatchUp.Exists() ? current : place;
}

// Past the edge of the stack, the box glides after the finger instead of jumping down to it.
void BhiwandiTowerOfHanoiPuzzleManager::BoxRepositioningAfterStuck(int box, Vec2 from) {
    auto follow = [this, from, moved = Box(box)->Owner()](float t) { moved->SetLocalPosition(Lerp(from, mBoxFinalPosition, t)); };
    mCatchUp = Play(NumberTo(0, 1, 0.2f, follow, {.ease = Ease::Linear, .complete = [this] { mHasBeenStuck = false; }}));
}

void BhiwandiTowerOfHanoiPuzzleManager::EndCatchingUp() {
    mCatchUp.Kill();
    mHasBeenStuck = false;
}

// ---- A drop ----

// A drop counts for a stack if it is at least as high as the stack's top box. Otherwise the box stays on its own stack.
int BhiwandiTowerOfHanoiPuzzleManager::StackAt(int box, Vec2 drop) const {
    for (int stack = 0; stack < cStacks; stack++) {
        int under = BoxUnder(box, stack);
        float lowest =
            under ? Slot(under, stack).y : mPuzzleData->_ABCBaseHeightForEmptyStack + mPuzzleData->_BoxRealHeights[box - 1] / 2;
        if (std::abs(drop.x - mPuzzleData->_ABCXLocalPositions[stack]) <= mPuzzleData->_ABCWidth / 2 && drop.y >= lowest)
            return stack;
    }
    return mStacks.StackOf(box);
}

void BhiwandiTowerOfHanoiPuzzleManager::OnDragBoxEnded(int box, Vec2 drop) {
    if (int stack = StackAt(box, drop); mStacks.Takes(stack, box))
        mStacks.Put(box, stack);
    Schedule(BoxRepositioningAfterDrag(box));
}

Routine BhiwandiTowerOfHanoiPuzzleManager::BoxRepositioningAfterDrag(int box) {
    Lock busy = Busy();
    PlaySound(boxmovesopund);
    co_await Play(LocalMoveTo(Box(box)->Owner(), Slot(box, mStacks.StackOf(box)), 0.25f, {.ease = Ease::Linear}));
    Box(box)->SetOrder(6 - box);
    if (mStacks.On(cGoal).size() == cBoxes)
        Completed();
}

} // namespace com::quarrow::bx::BhiwandiTowerOfHanoiPuzzle
