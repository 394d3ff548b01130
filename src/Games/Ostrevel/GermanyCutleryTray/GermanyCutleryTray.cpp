/*
 * Sets up a row of spoons for swapping and moves them all together on a reset or skip. The manager
 * leaves taps and swaps to mSpoons and raises events, to which each spoon answers by sliding or by
 * switching its collider.
 */
#include "GermanyCutleryTray.h"

namespace com::quarrow::ozc::germanycutlerypuzzle {

COMPONENT(GermanySpoon)
COMPONENT(GermanyPuzzleManager, ResetPuzzle)

void GermanySpoon::Created() {
    mEntityScale = Owner()->Scale();
    mInitPos = Owner()->LocalPosition().x;
    Game()->OnPuzzleComplete.Listen(this, &GermanySpoon::DisableMyCollider);
    Game()->OnPuzzleSkip.Listen(this, &GermanySpoon::SetFinalState);
    Game()->OnPuzzleReset.Listen(this, [this] { Schedule(SetInitialState()); });
}

bool GermanySpoon::IsRight() const {
    // Sibling indexes count from 0 and places from 1, so the third mark, index 2, means place 3.
    return _IsMultipleFinalId ? place == 2 || place == 12 : place == finalPosTransform->SiblingIndex() + 1;
}

void GermanySpoon::SetFinalState() { Play(LocalMoveXTo(Owner(), finalPosTransform->LocalPosition().x, 1)); }

Routine GermanySpoon::SetInitialState() {
    if (!Game()->IsOpening()) {
        // Each spoon holds its own lock until its glide ends. The y of 0 below is ignored, as
        // spoons move only in x.
        Puzzle::Lock busy = Game()->Busy();
        DisableMyCollider();
        co_await GlideTo({mInitPos, 0}, 1);
    }
    Put({mInitPos, 0});
    SetTouchable(myCollider, true);
}

bool GermanyPuzzleManager::SetUp() {
    for (const Ref<GermanySpoon>& spoon : _EntitySpoons)
        mSpoons.Add(spoon, spoon->initPosID);
    return mSpoons.SetUp(
        this,
        {.picking = {.on = PairPicker::On::Down, .firstSound = _TapSound, .secondSound = _TapSound, .againSound = _TapSound},
         .glideSound = _SwapSound});
}

void GermanyPuzzleManager::LayOut() {
    mSpoons.LayOut();
    OnPuzzleReset.Raise();
}

void GermanyPuzzleManager::ShowSolved() {
    mSpoons.Unchoose();
    OnPuzzleSkip.Raise();
}

} // namespace com::quarrow::ozc::germanycutlerypuzzle
