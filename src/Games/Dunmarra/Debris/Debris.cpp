/*
 * Lets loose pieces loop along their paths until the player drags each to the origin of its
 * parent. Laying out starts the loops, a drag pauses the piece's tween, and each step of the drag
 * tests whether the piece has arrived, so it snaps under the finger and not at the release. The
 * flag snapped is what the release and the board's check for the end both read.
 */
#include "Debris.h"

namespace com::quarrow::Dunmarra::CH5::SC2::PZ7_Debris_Minigame_Puzzle {

COMPONENT(FloatingObject)
COMPONENT(DebrisManager)
COMPONENT(DebrisPuzzleManager)

static constexpr Vec2 cReach = {0.3f, 0.5f};
static constexpr float cDriftSeconds = 10, cFadeSeconds = 0.5f;
static constexpr int cPlacedOrder = 2, cDriftingOrder = 3, cHeldOrder = 4;

// ---- A piece ----

void FloatingObject::Created() {
    if (!parentSprite)
        parentSprite = Owner()->Parent()->Get<SpriteRenderer>();
}

void FloatingObject::Drift() {
    snapped = false;
    // A piece without a path stays where it is, as there is no first point to put it on.
    if (movePath1.empty())
        return;
    PutOn(movePath1[0]);
    mDrift = Play(MoveAlong(Owner(), movePath1, cDriftSeconds, {.loops = -1}, {.fromFirstPoint = true, .local = true}));
}

// Swaps the loose picture for the parent's sprite and turns the collider off, so the piece takes
// no more drags. CheckPosition passes 0 and lets FadeIn raise the opacity; ShowSolved passes 1 to
// skip the fade.
void FloatingObject::Fix(float alpha) {
    snapped = true;
    SetDrawn(parentSprite, true);
    SetColor(parentSprite, {1, 1, 1, alpha});
    SetDrawn(Picture(), false);
    Area()->SetEnabled(false);
}

bool FloatingObject::Grip() {
    if (!Game()->IsRunning())
        return false;
    RaiseOrder(Picture(), cHeldOrder);
    Puzzle::PlaySound(Game()->board->m_pickUpSound);
    return true;
}

bool FloatingObject::Follows() const { return Game()->TakesInput(); }

void FloatingObject::Dragged() {
    mDrift.Pause();
    CheckPosition();
}

void FloatingObject::LetGo(bool forced) {
    // A drag may have snapped the piece already; then it goes below the drifting ones, and its
    // ended loop must not resume.
    Picture()->_Order = snapped ? cPlacedOrder : cDriftingOrder;
    if (snapped)
        return;
    mDrift.Resume();
    if (!forced)
        Puzzle::PlaySound(Game()->board->m_WrongDropSound);
}

void FloatingObject::CheckPosition() {
    if (Owner()->LocalAngle() != 0 || !IsNear(Vec2(), cReach))
        return;
    mDrift.Kill();
    PutOn(Vec2());
    Fix(0);
    Schedule(FadeIn());
    Puzzle::PlaySound(m_CorrectDropSound);
    // Fix has set snapped by now, so the last piece counts itself here.
    Game()->board->CheckCondition();
}

Routine FloatingObject::FadeIn() {
    // The lock is a local of the coroutine and so lasts until the fade has ended.
    Puzzle::Lock busy = Game()->Busy();
    co_await Play(FadeTo(parentSprite, 1, cFadeSeconds));
}

// ---- The board ----

void DebrisManager::ClearUp() {
    Play(FadeTo(roof, 0, cFadeSeconds));
    Play(FadeTo(referenceImg, 0, cFadeSeconds));
    SetShown(fog, false);
}

void DebrisManager::CheckCondition() {
    if (std::ranges::all_of(floatingObjects, &FloatingObject::snapped))
        Game()->Completed();
}

bool DebrisPuzzleManager::SetUp() {
    board = FindOnBoard<DebrisManager>(*Owner());
    if (!board)
        return WrongData("the board needs a DebrisManager");
    // Inactive pieces leave the list first, because CheckCondition waits for each piece in it.
    std::erase_if(board->floatingObjects, [](const Ref<FloatingObject>& piece) { return !piece->Owner()->IsActive(); });
    for (const Ref<FloatingObject>& piece : board->floatingObjects)
        if (!piece->Picture() || !piece->Area())
            return WrongData("{} of floatingObjects needs a picture and a collider", piece->Owner()->Name());
    return true;
}

void DebrisPuzzleManager::ShowSolved() {
    for (const Ref<FloatingObject>& piece : board->floatingObjects)
        piece->Fix(1);
}

} // namespace com::quarrow::Dunmarra::CH5::SC2::PZ7_Debris_Minigame_Puzzle
