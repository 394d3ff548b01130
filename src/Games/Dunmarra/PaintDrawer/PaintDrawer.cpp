#include "PaintDrawer.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ1::DrawerPuzzle {

COMPONENT(DrawerPuzzleManager)
COMPONENT(Movement)
COMPONENT(LockManager, ResetGame, SkipGame)

using enum PositionType;
static constexpr std::array<Answers, 4> answersArray = {
    {{First, Second, Third}, {Second, First, Second}, {First, Third, Third}, {Second, Third, First}}};

// ---- What the host calls ----

bool DrawerPuzzleManager::SetUp() {
    mBoard = Owner()->GetBelow<LockManager>(true);
    return (mBoard && mBoard->HasAllLocks()) || WrongData("needs a LockManager with four bolts, vertical_knobs and redmarks");
}

void DrawerPuzzleManager::LayOut() { mBoard->ResetGame(); }
void DrawerPuzzleManager::ShowSolved() { mBoard->SkipGame(); }

// ---- A slider ----

// A tap counts as a swipe to the right.
int Movement::StepOf(const PointerEvent& finger) const { return finger.screen.x < finger.pressed.x ? -1 : 1; }

void Movement::OnSwipe(int steps) {
    if (Game()->TakesInput() && CanMove(steps))
        Schedule(Game()->Board()->Slide(this, steps));
}

bool Movement::CanMove(int steps) const { return positionType != (steps > 0 ? Third : First); }

TweenTicket Movement::MoveTo(PositionType position, float seconds) {
    positionType = position;
    return Play(LocalMoveXTo(Owner(), X_diff * (static_cast<float>(position) + 1), seconds));
}

void Movement::ResetPosition() { MoveTo(First, positionType == Third ? 0.4f : 0.3f); }

// ---- The locks ----

bool LockManager::HasAllLocks() const {
    size_t count = answersArray.size();
    return bolts.size() == count && vertical_knobs.size() == count && redmarks.size() == count;
}

Routine LockManager::Slide(Ref<Movement> slider, int steps) {
    Puzzle::Lock busy = Game()->Busy();
    int lock = m_locksUnlocked;
    {
        Puzzle::Lock noButtons = Game()->Hide(Buttons::Both);
        Puzzle::PlaySound(m_dialSound);
        TweenTicket slide = slider->MoveTo(static_cast<PositionType>(static_cast<int>(slider->positionType) + steps), 0.8f);
        if (CheckCondition())
            Unlock_Locks();
        co_await slide;
    }
    if (m_locksUnlocked > lock)
        co_await UnLockAnim(lock);
}

bool LockManager::CheckCondition() const {
    return answersArray[m_locksUnlocked] == Answers{palette->positionType, brush->positionType, bucket->positionType};
}

// The last one solves the puzzle at once, while it still opens.
void LockManager::Unlock_Locks() {
    if (++m_locksUnlocked == std::ssize(answersArray))
        Game()->Completed();
}

Routine LockManager::UnLockAnim(int lock) {
    bolts[lock]->SetActive(false);
    Puzzle::PlaySound(m_lockSound);
    if (dustParticles)
        dustParticles->SetPosition(vertical_knobs[lock]->Position());
    SetShown(dustParticles, true);
    ShowGlows(true);
    co_await Play(TurnTo(vertical_knobs[lock], -90, 0.5f));
    redmarks[lock]->SetActive(true);
    Puzzle::PlaySound(m_clueSound);
    SetShown(dustParticles, false);
    ShowGlows(false);
}

void LockManager::ResetGame() {
    Game()->CancelPending();
    m_locksUnlocked = 0;
    for (size_t lock = 0; lock < answersArray.size(); lock++) {
        redmarks[lock]->SetActive(false);
        bolts[lock]->SetActive(true);
        vertical_knobs[lock]->SetAngle(0);
    }
    SetShown(dustParticles, false);
    ShowGlows(false);
    if (!Game()->IsOpening())
        Puzzle::PlaySound(m_dialSound);
    for (const Ref<Movement>& slider : {palette, brush, bucket})
        slider->ResetPosition();
}

void LockManager::SkipGame() {
    Game()->CancelPending();
    m_locksUnlocked = answersArray.size();
    Puzzle::PlaySound(m_lockSound);
    palette->MoveTo(answersArray.back().palettePos, 0.3f);
    brush->MoveTo(answersArray.back().brushPos, 0.4f);
    bucket->MoveTo(answersArray.back().bucketPos, 0.3f);
    ShowGlows(true);
    for (size_t lock = 0; lock < answersArray.size(); lock++) {
        redmarks[lock]->SetActive(true);
        bolts[lock]->SetActive(false);
        Play(TurnTo(vertical_knobs[lock], -90, 0.2f));
    }
    Game()->Completed();
}

void LockManager::ShowGlows(bool shown) { ShowAll(dails_Glows, shown); }

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ1::DrawerPuzzle
