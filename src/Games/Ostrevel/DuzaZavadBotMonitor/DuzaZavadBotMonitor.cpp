/*
 * Passes the characters of the tapped keys to mEntry, which judges them and reports back through
 * ShowEntry, the one place where typing, a wrong password and clearing become visible. The keys
 * stay at their pressed scale until a clear, which restores them from mPressedKeys. Password and
 * typed digits are both held as character codes, so they can be compared directly.
 */
#include "DuzaZavadBotMonitor.h"

namespace com::quarrow::ozc::botmonitorpuzzle {

COMPONENT(BotPuzzleNumberHander)
COMPONENT(BotPuzzleEnterButtonHandler)
COMPONENT(BotPuzzleGameManager)

void BotPuzzleNumberHander::OnPointerClick(PointerEvent&) { Game()->EnterNumber(this); }

void BotPuzzleEnterButtonHandler::OnPointerClick(PointerEvent&) { Game()->ResetInputTextBox(); }

BotPuzzleGameManager::BotPuzzleGameManager()
    : Puzzle({.id = "DuzaZavad-BotMonitorLockPuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset}) {}

bool BotPuzzleGameManager::SetUp() {
    std::vector<int> password;
    for (const std::string& digit : correctNumberList) {
        if (digit.size() != 1)
            return WrongData("\"{}\" in correctNumberList isn't one character", digit);
        // The character's code is kept, not its value: "5" becomes 53 in ASCII. EnterNumber adds
        // its characters in the same way.
        password.push_back(digit[0]);
    }
    return mEntry.SetUp(this, password, 5, {.show = [this](auto look) { ShowEntry(look); }, .wrongSound = _WrongFeedbackSound});
}

void BotPuzzleGameManager::ShowTexts() {
    // Typed characters stay when the texts are shown again; only an empty field gets the prompt.
    if (mEntry.IsEmpty())
        inputTextBox->_Text = _DefaultLocaleText.GetLocalized();
    SetText(clearButtonTMP, _ClearLocaleText.GetLocalized());
}

void BotPuzzleGameManager::ShowSolved() {
    mEntry.Accept();
    inputTextBox->_Text = answerText;
}

void BotPuzzleGameManager::EnterNumber(Ref<BotPuzzleNumberHander> key) {
    if (!TakesInput())
        return;
    if (key->numberShown.size() != 1) {
        LogWarning("{}: numberShown isn't one character", key->Who());
        // A key with unusable data also throws away what was typed before it.
        return mEntry.Clear();
    }
    PlaySound(_TapSound);
    key->Owner()->SetScale(key->mToScaleValue);
    // A key that is tapped twice is listed twice, which only sets its scale back twice.
    mPressedKeys.push_back(key);
    if (mEntry.Add(key->numberShown[0]) && mEntry.IsFull())
        mEntry.Judge();
}

// The clear button also works while a wrong password shakes, when the board is busy.
void BotPuzzleGameManager::ResetInputTextBox() {
    if (!IsRunning())
        return;
    if (inputTextBox->_Text != mDefaultInputText)
        PlaySound(_ClearButtonSound);
    mEntry.Clear();
}

void BotPuzzleGameManager::ShowEntry(TypedCode::Look look) {
    // Whatever the field shows next ends a running shake, so clearing during the feedback stops
    // the motion too.
    mShake.Kill();
    inputTextBox->_Text.assign(mEntry.Typed().begin(), mEntry.Typed().end());
    if (look == TypedCode::Look::Wrong) {
        ShowCodeEnterFeedback();
    } else if (look == TypedCode::Look::Cleared && !IsOpening()) {
        SetShown(clearInputText, true);
        ResetNumbersSprite();
        ShowTexts();
    }
}

void BotPuzzleGameManager::ResetNumbersSprite() {
    // The list is emptied as it is taken over, so the next entry starts with no pressed keys.
    for (const Ref<BotPuzzleNumberHander>& key : std::exchange(mPressedKeys, {}))
        key->Owner()->SetScale(mDefaultScaleValue);
}

// A digit is green only where the password has it for the first time, so a repeated one is red even when it is right.
void BotPuzzleGameManager::ShowCodeEnterFeedback() {
    const std::vector<int>& password = mEntry.Code();
    inputTextBox->_Text.clear();
    for (int place = 0; int digit : mEntry.Typed()) {
        // With the password 12134, a 1 typed in the third place is red: the search finds it at
        // place 0, not 2. A digit that the password lacks gives place 5, which no typed digit has.
        bool isGreen = std::ranges::find(password, digit) == password.begin() + place++;
        inputTextBox->_Text += fmt::format("<color={}>{:c}</color>", isGreen ? "green" : "red", digit);
    }
    mShake = Play(ShakePosition(inputTextParent, mShakeVec, 1, {.aSecond = 50}));
}

} // namespace com::quarrow::ozc::botmonitorpuzzle
