/*
 * Keeps the digits in a list by place and changes that list once the matching animation has ended.
 * The ring asks for a turn in its frame step while it is held, and a swap button asks for one swap
 * per press. Both moves run as routines of the puzzle, which holds the busy lock through the
 * animation, updates the list and then compares it with the correct order.
 */
#include "ClockDigits.h"

#include "App/Sound/OptionalSound.h"
#include "Games/Mechanics/CarryRound.h"

namespace com::quarrow::Dunmarra::CH7::SC3::PZ5::ClockPuzzle {

COMPONENT(ClockDigit)
COMPONENT(ClockRotate)
COMPONENT(SwapDigits)
COMPONENT(ClockPuzzleManger)

constexpr std::array cHours = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11};

void ClockRotate::Frame() {
    // The pointer handlers of this button only set the flag, so its pressed look is brought up to
    // date here.
    ShowPressed(mIsButtonHold);
    if (mIsButtonHold && Game()->TakesInput())
        Game()->Schedule(Game()->Rotate());
}

Routine ClockRotate::Turn(std::vector<Ref<ClockDigit>> digits) {
    // A turn is 30 degrees, a twelfth of the circle, and takes one second. The digits are set
    // upright at each step of it, or they would tilt with the ring.
    PlayOnceUnlessPlaying(m_ClockRotateAudio, m_ClockRotateAudioClip);
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() - 30, 1,
                              {.update = [digits] { std::ranges::for_each(digits, &ClockDigit::DigitRotation); }}));
}

void SwapDigits::OnPointerDown(PointerEvent& event) {
    ClockButton::OnPointerDown(event);
    if (Game()->TakesInput())
        Game()->Schedule(Game()->Swap(this));
}

Routine SwapDigits::Swap(Ref<ClockDigit> first, Ref<ClockDigit> second) {
    PlayOnceUnlessPlaying(m_DialSwapAudio, m_DialSwapAudioClip);
    OnTop firstOnTop(first->Owner()), secondOnTop(second->Owner());
    // The first move isn't awaited, so both run together. The second target is read after the
    // first move is started, and needs the first digit to be still at its old place.
    Play(LocalMoveTo(first->Owner(), second->Owner()->LocalPosition(), 0.5f));
    co_await Play(LocalMoveTo(second->Owner(), first->Owner()->LocalPosition(), 0.5f));
}

bool ClockPuzzleManger::SetUp() {
    // _CorrectDigits may be longer than twelve, but only its first twelve count, here as in Judge.
    if (mClockRotate->_Digits.size() != cHours.size() ||
        !std::ranges::is_permutation(mClockRotate->_Digits, mClockRotate->_CorrectDigits | std::views::take(cHours.size())))
        return WrongData("_Digits and _CorrectDigits need the same twelve digits");
    for (const Ref<SwapDigits>& button : Owner()->GetAllBelow<SwapDigits>(true))
        if (!AreIndexes({button->mindex1, button->mindex2}, cHours.size()))
            return WrongData("{} needs two places from 0 to 11", button->Owner()->Name());
    return true;
}

void ClockPuzzleManger::ShowReset() {
    // A list that doesn't hold the same digits, such as an empty one, is passed over, and the
    // current order stays.
    if (std::ranges::is_permutation(mCurrentDigits, mDigitsOnIntialState))
        mCurrentDigits = mDigitsOnIntialState;
    std::ranges::for_each(mCurrentDigits, &ClockDigit::DigitRotation);
}

void ClockPuzzleManger::ShowSolved() {
    RestoreLook();
    std::vector<Vec2> places;
    // Place i is where _Digits[i] stands, so all places are noted before the first digit is moved.
    // If the correct digit for place 0 stands at place 5, it goes to places[0].
    for (const Ref<ClockDigit>& digit : mClockRotate->_Digits)
        places.push_back(digit->Owner()->LocalPosition());
    for (int place : cHours) {
        const auto& digits = mDigitsInCorrectOrder.empty() ? mClockRotate->_CorrectDigits : mDigitsInCorrectOrder;
        digits.at(place)->Owner()->SetLocalPosition(places[place]);
        digits[place]->DigitRotation();
    }
}

Routine ClockPuzzleManger::Rotate() {
    Lock busy = Busy();
    co_await mClockRotate->Turn(mCurrentDigits);
    CarryRound(mCurrentDigits, cHours);
    Judge();
}

Routine ClockPuzzleManger::Swap(Ref<SwapDigits> button) {
    Lock busy = Busy();
    // These are references into the list, held across the wait, so the list must not be resized
    // before the swap.
    Ref<ClockDigit>&first = mCurrentDigits[button->mindex1], &second = mCurrentDigits[button->mindex2];
    co_await button->Swap(first, second);
    std::swap(first, second);
    Judge();
}

void ClockPuzzleManger::Judge() {
    if (std::ranges::equal(mCurrentDigits, mClockRotate->_CorrectDigits | std::views::take(cHours.size())))
        Completed();
}

} // namespace com::quarrow::Dunmarra::CH7::SC3::PZ5::ClockPuzzle
