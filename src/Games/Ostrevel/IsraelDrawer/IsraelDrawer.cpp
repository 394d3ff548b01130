/*
 * Scrolls symbol wheels by swipes and has the stepping puzzle keep their faces. SetUp stores each
 * wheel's resting place and registers its start and target. A swipe then runs MoveSymbol, which
 * steps the face, plays the scroll in two halves and has the result checked at the end.
 */
#include "IsraelDrawer.h"

namespace com::quarrow::ozc::isrealbedcupboardlockpuzzle {

DATA_ASSET(IsrealDatabase)
COMPONENT(IsrealSymbol)
COMPONENT(IsrealManager)

static constexpr int cWheels = 4;
static constexpr float cShortestSwipe = 11;        // pixels
static constexpr float cWayOut = 4.4f, cWayIn = 4; // the old symbol leaves that far, and the new one comes from so far
static constexpr float cScrollTime = 0.4f;         // seconds, for each of the two

// ---- A wheel ----

int IsrealSymbol::StepOf(const PointerEvent& finger) const {
    Vec2 way = finger.screen - finger.pressed;
    // A swipe that goes more sideways than up or down counts as no step.
    return std::abs(way.x) > std::abs(way.y) ? 0 : StepAlong(way.y, cShortestSwipe);
}

void IsrealSymbol::OnSwipe(int steps) {
    if (Game()->TakesInput())
        Schedule(MoveSymbol(steps));
}

Routine IsrealSymbol::MoveSymbol(int steps) {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(symbolScrollSound);
    // The face changes at once, but the new picture waits for ShowFace, when the old one has moved
    // out.
    Step(steps);
    co_await Play(LocalMoveYTo(Owner(), mInitPos.y + cWayOut * steps, cScrollTime));
    // For one step up from y = 0, the old symbol rises to 4.4, then the same object jumps to -4
    // with the new picture and rises to 0.
    Owner()->SetLocalPosition(mInitPos - Vec2(0, cWayIn * steps));
    ShowFace();
    co_await Play(LocalMoveYTo(Owner(), mInitPos.y, cScrollTime));
    Game()->CheckForWinningCondition();
}

int IsrealSymbol::FinalSpriteID() const {
    auto found = std::ranges::find(possibleSprites, FinalSprite());
    return found == possibleSprites.end() ? -1 : found - possibleSprites.begin();
}

void IsrealSymbol::SetFinalState() {
    Owner()->SetLocalPosition(mInitPos); // a skip may come in the middle of a scroll
    mySpriteRenderer->_Sprite = FinalSprite();
}

// ---- The drawer ----

bool IsrealManager::SetUp() {
    for (const Ref<IsrealSymbol>& wheel : Owner()->GetAllBelow<IsrealSymbol>()) {
        int count = wheel->possibleSprites.size();
        if (!AreIndexes({wheel->initSpriteID}, count))
            return WrongData("the initSpriteID of {} is none of its possibleSprites", wheel->Who());
        // Scrolling and SetFinalState both return to this position, so it is stored before any
        // wheel moves.
        wheel->RememberPlace();
        Add(wheel,
            {.count = count, .start = wheel->initSpriteID, .target = wheel->FinalSpriteID(), .collider = wheel->myCollider});
    }
    return NeedsRight(cWheels);
}

} // namespace com::quarrow::ozc::isrealbedcupboardlockpuzzle
