/*
 * Runs the number pad of a door. Digits go into mEntry, which calls ShowEntry back to show them; a
 * full entry is judged, and a right one turns the light green. A wrong one shows a message that
 * fades, and mHasFailed keeps that message as the prompt until the next LayOut.
 */
#include "NukuAlofaOfficeDoor.h"

namespace com::quarrow::ozc::nukualofaofficedoorpuzzle {

DATA_ASSET(NukuAlofaPuzzleDatabase)
COMPONENT(NukuAlofaOfficeDoorManager, OnNumbersClicked)

static constexpr float cFadeSeconds = 1.5f;

bool NukuAlofaOfficeDoorManager::SetUp() {
    return mEntry.SetUp(this, DigitsOf(outputSequence), 6,
                        {.show = [this](auto look) { ShowEntry(look); }, .wrongSeconds = cFadeSeconds});
}

void NukuAlofaOfficeDoorManager::LayOut() {
    // The flag and the entry are cleared before ShowTexts, which writes only for an empty entry
    // and picks its prompt by the flag.
    mHasFailed = false;
    mEntry.Clear();
    SetShown(outputText, true);
    ShowTexts();
    ShowLight("red");
}

void NukuAlofaOfficeDoorManager::ShowTexts() {
    if (mEntry.IsEmpty())
        outputText->_Text = (mHasFailed ? _invalidInputLocaleText : _otpSendLocaleText).GetLocalized();
}

void NukuAlofaOfficeDoorManager::OnNumbersClicked(int digit) {
    if (!TakesInput())
        return;
    PlayTapSound();
    if (mEntry.Add(digit) && mEntry.IsFull() && mEntry.Judge())
        ShowLight("green");
}

void NukuAlofaOfficeDoorManager::PlayTapSound() {
    if (mSilence.IsRunning())
        return;
    // Limits the sound to one in 0.3 seconds: of taps at 0, 0.2 and 0.4 seconds the second is
    // silent, though its digit still counts.
    mSilence = Play(Timer(0.3f));
    PlaySound(_numberTapSound);
}

void NukuAlofaOfficeDoorManager::ShowEntry(TypedCode::Look look) {
    // A fade still running from a wrong entry would go on lowering the alpha that is restored
    // below.
    mFade.Kill();
    if (!IsOpening())
        outputText->_Color.a = 1;
    outputText->_Text = mEntry.Text();
    if (look != TypedCode::Look::Wrong)
        return;
    mHasFailed = true;
    outputText->_Text = _invalidInputLocaleText.GetLocalized();
    mFade = Play(FadeTo(outputText, 0, cFadeSeconds));
}

void NukuAlofaOfficeDoorManager::ShowLight(const std::string& color) {
    SetPicture(highLighter, GetSpriteFromList(_PuzzleDatabase, &NukuAlofaPuzzleDatabase::_OfficeDoorSpriteDatas, color));
}

} // namespace com::quarrow::ozc::nukualofaofficedoorpuzzle
