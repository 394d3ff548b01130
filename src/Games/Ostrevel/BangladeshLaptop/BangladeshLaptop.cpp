/*
 * Handles the three events of a laptop's keyboard, which add a character, delete the last one or
 * submit the text. Each handler first asks TakesInput, then schedules a Rest that blocks the keys
 * for a moment, and only then edits or judges the text in passwordIF. A right text ends in
 * Completed, a wrong one in Refuse.
 */
#include "BangladeshLaptop.h"

#include "Chapter/MiniGames/PuzzleUtils.h"

namespace com::quarrow::ozc::bangladeshlaptoplockpatternpuzzle {

COMPONENT(BangladeshLaptopLockPatternManager)

constexpr int cLongest = 4;
constexpr double cKeyPressInterval = 0.05, cEnterPressInterval = 1; // seconds in which no key answers

bool BangladeshLaptopLockPatternManager::SetUp() {
    _LaptopPatternKeyBoard->Initialize();
    _LaptopPatternKeyBoard->_AddChar.Listen(this, &BangladeshLaptopLockPatternManager::AddChar);
    _LaptopPatternKeyBoard->_ClearLastChar.Listen(this, &BangladeshLaptopLockPatternManager::ClearLastChar);
    _LaptopPatternKeyBoard->_CheckForOutput.Listen(this, &BangladeshLaptopLockPatternManager::CheckForOutput);
    return true;
}

void BangladeshLaptopLockPatternManager::LayOut() {
    passwordIF->SetText("");
    passwordIFText->_Color = Color{};
}

void BangladeshLaptopLockPatternManager::AddChar(std::string character) {
    if (!TakesInput())
        return;
    Schedule(Rest(cKeyPressInterval));
    // The rest above is already scheduled, so a refused key blocks the others too. With four
    // characters shown, 4 >= 4 holds, and a fifth only shakes the field.
    if (passwordIFText->Layout().characterCount >= cLongest)
        return Shake();
    PlaySound(_TapSound);
    passwordIF->SetText(passwordIF->_Text + character);
}

void BangladeshLaptopLockPatternManager::ClearLastChar() {
    if (!TakesInput())
        return;
    Schedule(Rest(cKeyPressInterval));
    // Deleting from an empty field is silent, but still takes the rest.
    if (!passwordIF->_Text.empty())
        PlaySound(_TapSound);
    PuzzleUtils::ClearLastChar(*passwordIF);
}

void BangladeshLaptopLockPatternManager::CheckForOutput() {
    if (!TakesInput())
        return;
    // This rest of 1 second outlasts the 0.5 seconds that Refuse waits, so the wrong text is gone
    // before another key is taken.
    Schedule(Rest(cEnterPressInterval));
    if (passwordIF->_Text != outputText) {
        Schedule(Refuse());
        return;
    }
    PlaySound(_CorrectFeedbackSound);
    Completed();
}

Routine BangladeshLaptopLockPatternManager::Refuse() {
    PlaySound(_WrongFeedbackSound);
    Shake();
    Play(ColorTo(passwordIFText, {1, 0, 0}, 0.1f));
    co_await Seconds(0.5);
    Play(ColorTo(passwordIFText, Color{}, 0.1f));
    passwordIF->SetText("");
}

void BangladeshLaptopLockPatternManager::Shake() {
    for (const Ref<Object>& shaken : {passwordIF->_Placeholder, passwordIFText->Owner()})
        Play(ShakePosition(shaken, {0.1f, 0.1f}, 0.1f, {.aSecond = 12, .randomness = 0}));
}

void BangladeshLaptopLockPatternManager::Solved() {
    PlaySound(_SubmissionNotifySound);
    Play(ColorTo(passwordIFText, {0, 1, 0}, 0.25f));
}

} // namespace com::quarrow::ozc::bangladeshlaptoplockpatternpuzzle
