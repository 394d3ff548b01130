/*
 * Turns the length of a press into a sign, signs into a digit and digits into the answer. The knob
 * times the press and hands the sign to the manager, which appends it to codeText. That label is
 * both display and buffer: once it is long enough, its text is looked up in morseCodes, and the
 * digit found goes to mAnswer.
 */
#include "KingaroyMorseKnob.h"

#include "Engine/Text/RichText.h"

namespace Quarrow::Puzzles::KingaroyMorseCodePuzzle {

COMPONENT(Knob)
COMPONENT(SceneSetter, DefaultState)
COMPONENT(KingaroyMorseCodePuzzleManager)

void Knob::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    mPressedAt = World::Current().Now();
    Tilt(knobRotationAngle);
    Puzzle::PlaySound(Game()->knobPressSound);
}

void Knob::OnPointerUp(PointerEvent& event) {
    Tilt(0);
    // Taking the time out lets a press give one sign at most, and none if the press was refused or
    // the release was forced. With a threshold of 0.25, 0.1 s is a tap and 0.3 s a hold; cSameTime
    // lets a press through that falls short by rounding.
    if (std::optional<double> began = std::exchange(mPressedAt, {}); began && !event.forced)
        Game()->AddSignal(World::Current().Now() - *began >= knobHoldThreshold - World::cSameTime);
}

void Knob::Tilt(float degrees) {
    if (knob)
        knob->Owner()->SetLocalAngle(degrees);
}

void SceneSetter::DefaultState() {
    for (const Ref<SpriteRenderer>& picture : {bg, ship, tide})
        if (picture)
            picture->_MaskInteraction = MaskInteraction::None;
}

bool KingaroyMorseCodePuzzleManager::SetUp() {
    if (maxLength < 1 || !AreIndexes(DigitsOf(targetCode), morseCodes.size()))
        return WrongData("it needs a maxLength, and an entry of morseCodes for each digit of targetCode");
    return mAnswer.SetUp(this, DigitsOf(targetCode), 4, {.show = [this](auto) { finalCodeText->_Text = mAnswer.Text(); }});
}

void KingaroyMorseCodePuzzleManager::LayOut() {
    codeText->_Text.clear();
    mAnswer.Clear();
}

void KingaroyMorseCodePuzzleManager::ShowSolved() {
    ClearSignal();
    mAnswer.Accept();
}

void KingaroyMorseCodePuzzleManager::AddSignal(bool isHold) {
    codeText->_Text += isHold ? holdText : tapText;
    // Counts the characters without markup, so that styled signs are no longer than plain ones.
    if (std::ssize(PlainText(codeText->_Text).characters) >= maxLength)
        DecodeSignal();
}

// Signs that are no digit leave the digits before them standing.
void KingaroyMorseCodePuzzleManager::DecodeSignal() {
    // Compares the text with its markup, so the codes have to be written just as tapText and
    // holdText are. The index of the entry is the digit.
    auto found = std::ranges::find(morseCodes, codeText->_Text);
    if (found == morseCodes.end()) {
        Schedule(ShowWrongMark());
        return;
    }
    ClearSignal();
    // The answer is judged only once its last digit is in; until then nothing is flashed.
    if (mAnswer.Add(found - morseCodes.begin()) && mAnswer.IsFull() && !mAnswer.Judge())
        Schedule(ShowWrongMark());
}

Routine KingaroyMorseCodePuzzleManager::ShowWrongMark() {
    Lock busy = Busy();
    SetShown(wrongDigitEffect, true);
    co_await Play(FadeTo(wrongDigitEffect, 0, 1));
    // The signs stay readable during the fade. Clearing also restores the mark's alpha, without
    // which the next mark would be shown but invisible.
    ClearSignal();
}

void KingaroyMorseCodePuzzleManager::ClearSignal() {
    codeText->_Text.clear();
    SetAlpha(wrongDigitEffect, 1);
    SetShown(wrongDigitEffect, false);
}

} // namespace Quarrow::Puzzles::KingaroyMorseCodePuzzle
