/*
 * Three sliders are moved by swipes, and four locks open in a fixed order as the sliders reach
 * each lock's answer. DrawerPuzzleManager finds the LockManager in SetUp and hands it the host's
 * later calls. A swipe goes from Movement::OnSwipe to LockManager::Slide, which moves the slider,
 * compares all three with the answer of the first shut lock, and plays the opening. The places and
 * mUnlockedLocks change at once, and the animations follow.
 */
#include "PaintDrawer.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ1::DrawerPuzzle {

COMPONENT(DrawerPuzzleManager)
COMPONENT(Movement)
COMPONENT(LockManager, ResetGame, SkipGame)

using enum PositionType;
// By lock, in the order in which they open. The length also sets how many locks there are.
static constexpr std::array<Answers, 4> cAnswers = {
    {{First, Second, Third}, {Second, First, Second}, {First, Third, Third}, {Second, Third, First}}};

// ---- What the host calls ----

bool DrawerPuzzleManager::SetUp() {
    mBoard = FindOnBoard<LockManager>(*Owner());
    if (!mBoard)
        return WrongData("the board needs a LockManager");
    mBoard->SetUp();
    return true;
}

void DrawerPuzzleManager::LayOut() { mBoard->LayOut(); }
void DrawerPuzzleManager::ShowReset() { mBoard->ShowReset(); }
void DrawerPuzzleManager::ShowSolved() { mBoard->ShowSolved(); }

// ---- A slider ----

// A tap counts as a swipe to the right.
int Movement::StepOf(const PointerEvent& finger) const { return finger.screen.x < finger.pressed.x ? -1 : 1; }

void Movement::OnSwipe(int steps) {
    if (Game()->TakesInput() && CanMove(steps))
        Schedule(Game()->Board()->Slide(this, steps));
}

// Looks only at the last place in the direction of the swipe. That is enough because StepOf gives
// -1 or 1; two steps from Second would lead beyond Third.
bool Movement::CanMove(int steps) const { return positionType != (steps > 0 ? Third : First); }

TweenTicket Movement::MoveTo(PositionType position, float seconds) {
    // Set before the slide has run, so that Slide can check the answer straight away. Third lies 2
    // * 4.195 = 8.39 to the right of the first place, unless content changes X_diff.
    positionType = position;
    return Play(LocalMoveXTo(Owner(), mFirstX + X_diff * static_cast<float>(position), seconds));
}

// From Third the way back is twice as long as from Second, so it gets a little more time.
void Movement::ResetPosition() { MoveTo(First, positionType == Third ? 0.4f : 0.3f); }

// ---- The locks ----

// A lock may lack any of its parts.
void LockManager::SetUp() {
    // Fills a short list with empty entries and cuts a long one, so that lock numbers 0 to 3 can
    // index all three.
    for (std::vector<Ref<Object>>* parts : {&redmarks, &bolts, &vertical_knobs})
        parts->resize(cAnswers.size());
}

Routine LockManager::Slide(Ref<Movement> slider, int steps) {
    Puzzle::Lock busy = Game()->Busy();
    // Taken before Unlock_Locks can raise the count. It tells afterwards whether this slide opened
    // a lock, and which.
    int lock = mUnlockedLocks;
    {
        // Ends with this block, when the slider has arrived, while busy lasts until the lock's
        // animation is over too.
        Puzzle::Lock noButtons = Game()->Hide(Buttons::Both);
        Puzzle::PlaySound(m_dialSound);
        TweenTicket slide = slider->MoveTo(static_cast<PositionType>(static_cast<int>(slider->positionType) + steps), 0.8f);
        if (CheckCondition())
            Unlock_Locks();
        co_await slide;
    }
    if (mUnlockedLocks > lock)
        co_await UnLockAnim(lock);
}

bool LockManager::CheckCondition() const {
    // Needs a lock that is still shut: mUnlockedLocks must be below 4.
    return cAnswers[mUnlockedLocks] == Answers{palette->positionType, brush->positionType, bucket->positionType};
}

// The last one solves the puzzle at once, while it still opens.
void LockManager::Unlock_Locks() {
    if (++mUnlockedLocks == std::ssize(cAnswers))
        Game()->Completed();
}

// Gets the lock's number from Slide, because mUnlockedLocks already points to the next one. The
// red mark appears only after the knob's half second.
Routine LockManager::UnLockAnim(int lock) {
    SetShown(bolts[lock], false);
    Puzzle::PlaySound(m_lockSound);
    if (dustParticles && vertical_knobs[lock])
        dustParticles->SetPosition(vertical_knobs[lock]->Position());
    SetShown(dustParticles, true);
    ShowGlows(true);
    co_await Play(TurnTo(vertical_knobs[lock], -90, 0.5f));
    SetShown(redmarks[lock], true);
    Puzzle::PlaySound(m_clueSound);
    SetShown(dustParticles, false);
    ShowGlows(false);
}

void LockManager::LayOut() {
    // The next answer to meet is the first again. Marks, bolts and knobs are put back in
    // ShowReset.
    mUnlockedLocks = 0;
    for (const Ref<Movement>& slider : {palette, brush, bucket})
        slider->ResetPosition();
}

void LockManager::ShowReset() {
    Puzzle::PlaySound(m_dialSound);
    ShowAll(redmarks, false);
    ShowAll(bolts, true);
    SetShown(dustParticles, false);
    ShowGlows(false);
    for (const Ref<Object>& knob : vertical_knobs)
        Play(TurnTo(knob, 0, 0));
}

void LockManager::ShowSolved() {
    Puzzle::PlaySound(m_lockSound);
    // A solved board shows the last answer: the palette at Second, the brush at Third and the
    // bucket at First.
    palette->MoveTo(cAnswers.back().palettePos, 0.3f);
    brush->MoveTo(cAnswers.back().brushPos, 0.4f);
    bucket->MoveTo(cAnswers.back().bucketPos, 0.3f);
    ShowGlows(true);
    ShowAll(redmarks, true);
    ShowAll(bolts, false);
    for (const Ref<Object>& knob : vertical_knobs)
        Play(TurnTo(knob, -90, 0.2f));
}

void LockManager::ShowGlows(bool shown) { ShowAll(dails_Glows, shown); }

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ1::DrawerPuzzle
