/*
 * Rolls strips of tiles and compares the current tile of each dial with the code. A dial times the
 * press in Grip, StepOf makes a step of it, and OnSwipe hands that to the manager's Roll, which
 * holds off input, moves the strip and judges the result. SetUp must have remembered the tiles'
 * places before a dial can roll.
 */
#include "TrunkDials.h"

#include "App/Sound/OptionalSound.h"

namespace com::quarrow::Dunmarra::CH7::SC2::PZ2::TrunkEquationPuzzle {

COMPONENT(Dial)
COMPONENT(TrunkPuzzleManager)

// ---- A dial ----

bool Dial::RememberPlaces() {
    std::vector<Vec2> places;
    for (const Ref<Object>& tile : mNumberDials)
        places.push_back(tile->LocalPosition());
    mStrip = RollingStrip(places, RollingStrip::Window::Within);
    return places.size() >= 4;
}

void Dial::SkipDial() {
    // The skip list must hold the same tiles as the dial, in whatever order; otherwise the dial
    // stays as it is.
    if (std::ranges::is_permutation(mNumberDials, mSkipNumbersList))
        mStrip.Put(mSkipNumbersList);
}

bool Dial::Grip() {
    mPressed = World::Current().Now();
    return Game()->TakesInput();
}

// A press that stands still is a tap, and rolls it up; a long one does nothing.
int Dial::StepOf(const PointerEvent& finger) const {
    float up = finger.screen.y - finger.pressed.y;
    // The slightest move up or down decides, however long it took. A purely sideways one counts as
    // standing still and is timed below.
    if (up != 0)
        return up > 0 ? 1 : -1;
    return World::Current().Now() - mPressed <= Game()->m_MaxTouchThreshHold ? 1 : 0;
}

void Dial::OnSwipe(int steps) {
    if (Game()->TakesInput())
        Schedule(Game()->Roll(this, steps));
}

void Dial::PlayDialSound() { PlayOnceUnlessPlaying(m_DialAudioSource, m_DialAudioClip); }

// ---- The trunk ----

bool TrunkPuzzleManager::SetUp() {
    for (size_t i = 0; i < mDials.size(); i++) {
        // The length is tested first, so the code isn't read past its end. The tile must be one of
        // this dial's own, or the code could not be reached.
        if (i >= _CorrectDialCode.size() || !std::ranges::count(mDials[i]->mNumberDials, _CorrectDialCode[i]))
            return WrongData("each of its mDials needs a tile of the _CorrectDialCode");
        if (!mDials[i]->RememberPlaces())
            return WrongData("{} needs four mNumberDials or more", mDials[i]->Who());
    }
    return true;
}

void TrunkPuzzleManager::LayOut() {
    for (const Ref<Dial>& dial : mDials)
        dial->ResetDial();
}

void TrunkPuzzleManager::Judge() {
    if (IsCodeRight())
        Completed();
}

Routine TrunkPuzzleManager::Roll(Ref<Dial> dial, int steps) {
    Lock busy = Busy(), noInput = SceneInputOff();
    dial->PlayDialSound();
    TweenTicket roll = Play(dial->Roll(steps));
    // Asked before the roll is awaited, so HudOff goes out while the last roll still runs. This
    // relies on CurrentDial giving the new tile as soon as Roll is called.
    if (IsCodeRight())
        Announce(Announce::HudOff);
    co_await roll;
    Judge();
}

void TrunkPuzzleManager::ShowSolved() {
    for (const Ref<Dial>& dial : mDials)
        dial->SkipDial();
}

bool TrunkPuzzleManager::IsCodeRight() const {
    // Surplus entries of the code are cut off, since a longer range would never be equal.
    return std::ranges::equal(mDials, _CorrectDialCode | std::views::take(mDials.size()), {}, &Dial::CurrentDial);
}

void TrunkPuzzleManager::Solved() {
    for (const Ref<Object>& slot : m_slots | std::views::take(mDials.size()))
        SetShown(slot, false);
    SetShown(m_PuzzleOpenState, true);
}

} // namespace com::quarrow::Dunmarra::CH7::SC2::PZ2::TrunkEquationPuzzle
