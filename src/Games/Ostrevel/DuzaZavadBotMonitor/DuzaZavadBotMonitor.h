#pragma once
// A monitor with a password field, number keys and a clear button. The fifth digit is judged at once: a wrong password shows
// each digit green or red, shakes and is cleared. Solved by the right one, which turns green.
// "DuzaZavad-BotMonitorLockPuzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::ozc::botmonitorpuzzle {

class BotPuzzleGameManager;

class BotPuzzleNumberHander : public Piece<BotPuzzleGameManager>, public PointerClickHandler, public TwoThumbs {
public:
    std::string FIELD(numberShown);               // one character
    Vec2 FIELD(mToScaleValue, {1.2285f, 1.365f}); // its scale from its tap until the field is cleared

private:
    void OnPointerClick(PointerEvent&) override;
};

// The clear button.
class BotPuzzleEnterButtonHandler : public Piece<BotPuzzleGameManager>, public PointerClickHandler, public TwoThumbs {
    void OnPointerClick(PointerEvent&) override;
};

class BotPuzzleGameManager : public Puzzle {
public:
    std::string FIELD(mDefaultInputText, "Enter Password"); // a field that says this is cleared without a sound
    Ref<Label> FIELD(clearButtonTMP);
    std::vector<std::string> FIELD(correctNumberList); // the password, one character an entry
    Ref<Label> REQUIRED(inputTextBox);
    Ref<Object> FIELD(clearInputText); // shown whenever the field is cleared
    Ref<Object> FIELD(inputTextParent);
    std::string FIELD(answerText); // what a skip shows
    Vec2 FIELD(mShakeVec, {0.1f, 0});
    Vec2 FIELD(mDefaultScaleValue, {1.35f, 1.5f}); // the scale of a number key at rest
    Ref<SoundClip> FIELD(_TapSound), FIELD(_ClearButtonSound), FIELD(_WrongFeedbackSound);
    LocaleString FIELD(_DefaultLocaleText), FIELD(_ClearLocaleText);

    BotPuzzleGameManager();

    void EnterNumber(Ref<BotPuzzleNumberHander> key);
    void ResetInputTextBox();

private:
    bool SetUp() override;
    void LayOut() override { mEntry.Clear(); }
    void ShowTexts() override;
    void ShowSolved() override;
    void Solved() override { inputTextBox->_Color = {0, 1, 0}; }

    void ShowEntry(TypedCode::Look look);
    void ResetNumbersSprite();
    void ShowCodeEnterFeedback();

    TypedCode mEntry;                                     // the typed characters
    std::vector<Ref<BotPuzzleNumberHander>> mPressedKeys; // the keys that were pressed since the field was last cleared
    TweenTicket mShake;
};

} // namespace com::quarrow::ozc::botmonitorpuzzle
