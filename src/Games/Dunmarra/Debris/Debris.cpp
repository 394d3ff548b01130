#include "Debris.h"

namespace com::quarrow::Dunmarra::CH5::SC2::PZ7_Debris_Minigame_Puzzle {

COMPONENT(FloatingObject)
COMPONENT(DebrisManager)
COMPONENT(DebrisPuzzleManager)

static constexpr Vec2 cReach = {0.3f, 0.5f};
static constexpr float cDriftSeconds = 10, cFadeSeconds = 0.5f;
static constexpr int cPlacedOrder = 2, cDriftingOrder = 3, cHeldOrder = 4;

// ---- A piece ----

void FloatingObject::Drift() {
    PutOn(movePath1[0]);
    mDrift = Play(MoveAlong(Owner(), movePath1, cDriftSeconds, {.loops = -1}, {.fromFirstPoint = true, .local = true}));
}

void FloatingObject::SetPlaced(bool placed) {
    snapped = placed;
    parentSprite->SetEnabled(placed);
    parentSprite->_Color = {};
    Get<SpriteRenderer>()->SetEnabled(!placed);
    Owner()->GetBelow<Collider>(true)->SetEnabled(!placed);
}

bool FloatingObject::Grip() {
    if (!Game()->IsRunning())
        return false;
    RaiseOrder(Get<SpriteRenderer>(), cHeldOrder);
    Puzzle::PlaySound(Game()->board->m_pickUpSound);
    return true;
}

bool FloatingObject::Follows() const { return Game()->TakesInput(); }

void FloatingObject::Dragged() {
    mDrift.Pause();
    CheckPosition();
}

void FloatingObject::LetGo(bool forced) {
    Get<SpriteRenderer>()->_Order = snapped ? cPlacedOrder : cDriftingOrder;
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
    SetPlaced(true);
    Schedule(FadeIn());
    Puzzle::PlaySound(m_CorrectDropSound);
    Game()->board->CheckCondition();
}

Routine FloatingObject::FadeIn() {
    Puzzle::Lock busy = Game()->Busy();
    parentSprite->_Color.a = 0;
    co_await Play(FadeTo(parentSprite, 1, cFadeSeconds));
}

// ---- The board ----

void DebrisManager::ResetGame() {
    roof->_Color.a = referenceImg->_Color.a = 1;
    for (const Ref<FloatingObject>& piece : floatingObjects) {
        piece->SetPlaced(false);
        piece->Get<SpriteRenderer>()->_Order = cDriftingOrder;
        piece->Drift();
    }
}

void DebrisManager::SkipGame() {
    for (const Ref<FloatingObject>& piece : floatingObjects)
        piece->SetPlaced(true);
}

void DebrisManager::ClearUp() {
    Play(FadeTo(roof, 0, cFadeSeconds));
    Play(FadeTo(referenceImg, 0, cFadeSeconds));
    fog->SetActive(false);
}

void DebrisManager::CheckCondition() {
    if (std::ranges::all_of(floatingObjects, &FloatingObject::snapped))
        Game()->Completed();
}

bool DebrisPuzzleManager::SetUp() {
    board = Owner()->GetBelow<DebrisManager>(true);
    if (!board)
        return WrongData("the board needs a DebrisManager");
    for (const Ref<FloatingObject>& piece : board->floatingObjects)
        if (piece->movePath1.empty() || !piece->Get<SpriteRenderer>() || !piece->Owner()->GetBelow<Collider>(true))
            return WrongData("{} of floatingObjects needs a movePath1, a picture and a collider", piece->Owner()->Name());
    return true;
}

} // namespace com::quarrow::Dunmarra::CH5::SC2::PZ7_Debris_Minigame_Puzzle
