/*
 * Lets a knob be dragged along its track and snaps it to a slot on release. OnPointerDown records
 * the knob's place and its offset from the finger, which OnDrag and OnPointerUp rely on. The
 * manager turns solving, resetting and skipping into events that its knobs listen to, and counts
 * the knobs on their destinations at the start, after a release and after a glide back.
 */
#include "BaycoastCupboard.h"

namespace com::quarrow::ozc::adminroomcupboardlockpuzzle {

COMPONENT(AdminPuzzleKnob)
COMPONENT(AdminPuzzleManager)

static constexpr int cKnobs = 3;
static constexpr float cStray = 1; // how far above or below its track the finger may go

// ---- A knob ----

void AdminPuzzleKnob::Created() {
    Game()->OnPuzzleComplete.Listen(this, &AdminPuzzleKnob::SwitchOff);
    Game()->OnPuzzleReset.Listen(this, [this] { Schedule(GlideToStart()); });
    Game()->OnPuzzleSkip.Listen(this, &AdminPuzzleKnob::GoToDestination);
}

void AdminPuzzleKnob::OnPointerDown(PointerEvent& event) {
    Puzzle::PlaySound(knobMovingSound);
    mCanDrag = Game()->TakesInput();
    mTakenFrom = Owner()->LocalPosition();
    // With the knob at x 2 and the finger at 2.3 the offset is -0.3, so a drag to 3 puts the knob
    // at 2.7, and it doesn't jump to the finger.
    mOffset = mTakenFrom - Owner()->Parent()->ToLocal(event.world);
}

// Once the finger has strayed, the knob stays where it is until the next press.
void AdminPuzzleKnob::OnDrag(PointerEvent& event) {
    Vec2 place = Owner()->Parent()->ToLocal(event.world) + mOffset;
    mCanDrag = mCanDrag && std::abs(place.y - Owner()->LocalPosition().y) <= cStray;
    // std::clamp needs left <= right, so the order of the slots matters, and there must be at
    // least one.
    float left = pathObjectList.front()->LocalPosition().x, right = pathObjectList.back()->LocalPosition().x;
    if (mCanDrag)
        Owner()->SetLocalPosition({std::clamp(place.x, left, right), Owner()->LocalPosition().y});
}

void AdminPuzzleKnob::OnPointerUp(PointerEvent& event) {
    if (!Game()->TakesInput())
        return;
    if (event.forced)
        return Owner()->SetLocalPosition(mTakenFrom);
    auto distance = [this](const Ref<Object>& slot) { return std::abs(slot->LocalPosition().x - Owner()->LocalPosition().x); };
    auto fromTheRight = pathObjectList | std::views::reverse; // half way between two, the right one counts
    // min_element keeps the first of equals: between slots at 0 and 2, a knob at 1 goes to 2.
    Owner()->SetLocalPosition((*std::ranges::min_element(fromTheRight, {}, distance))->LocalPosition());
    Game()->CheckForWinningCondtion();
}

Routine AdminPuzzleKnob::GlideToStart() {
    {
        Puzzle::Lock busy = Game()->Busy();
        SwitchOff();
        co_await Play(LocalMoveXTo(Owner(), mInitX, 1));
        SetTouchable(myCollider, true);
    }
    Game()->CheckForWinningCondtion();
}

void AdminPuzzleKnob::GoToDestination() {
    SwitchOff();
    Play(LocalMoveXTo(Owner(), finalPos->LocalPosition().x, 1));
}

// ---- The cupboard ----

AdminPuzzleManager::AdminPuzzleManager()
    : Puzzle(
          {.id = "Baycoast-CupboardLockPuzzle", .completion = {Announce::HudOff, Announce::Completed}, .resetsAtOnce = false}) {}

bool AdminPuzzleManager::SetUp() {
    for (const Ref<AdminPuzzleKnob>& knob : Owner()->GetAllBelow<AdminPuzzleKnob>(true))
        knob->RememberStart();
    return true;
}

// The knobs may already stand on their destinations at the start, with no release to set off a
// check.
void AdminPuzzleManager::Ready() { CheckForWinningCondtion(); }

void AdminPuzzleManager::CheckForWinningCondtion() {
    if (IsRunning() &&
        std::ranges::count_if(Owner()->GetAllBelow<AdminPuzzleKnob>(), &AdminPuzzleKnob::IsOnDestination) == cKnobs)
        Completed();
}

} // namespace com::quarrow::ozc::adminroomcupboardlockpuzzle
