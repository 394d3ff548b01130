#pragma once
// A password screen that hides four different digits, drawn by chance. The player types four and presses enter. A wrong attempt
// joins a history, whose colours tell which digits are in their place, elsewhere or not in the code; after the last attempt
// there is a new code. Solved by the right one.
// "Bayside-Kr-AdminSystemPasswordPuzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/Guess.h"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::ozc::adminsystempasswordpuzzle {

enum class Value { Zero, One, Two, Three, Four, Five, Six, Seven, Eight, Nine, Enter, Back };

class PasswordPuzzleHandler;

class Key : public Piece<PasswordPuzzleHandler>, public PointerDownHandler {
public:
    Value FIELD(keyVal);
    Ref<Sprite> FIELD(normal), FIELD(disabled); // only the enter key changes its look
    Ref<SoundClip> FIELD(keyTapSound);

    void ShowUsable(bool usable);

private:
    void OnPointerDown(PointerEvent&) override;
};

class KeyHolder : public Component {
public:
    Ref<Label> Text() const { return Owner()->GetBelow<Label>(true); }
};

class Attempt : public Component {
public:
    std::vector<Ref<Label>> REQUIRED(values);
};

class PasswordPuzzleHandler : public Puzzle {
public:
    Color FIELD(correctColor), FIELD(incorrectAnswer), FIELD(incorrectPlace);
    std::vector<Ref<KeyHolder>> REQUIRED(keyHolders);
    Ref<Key> FIELD(enterKey);           // its look tells whether the entry is complete
    std::vector<int> FIELD(allNumbers); // digits are drawn from its first up to, but without, its last
    Ref<Attempt> REQUIRED(attemptPrefab);
    Ref<Object> REQUIRED(wrongAttemptParent);
    std::vector<Ref<Object>> REQUIRED(atempPositions); // the places of the history's rows, the newest first
    Ref<Label> FIELD(attempText);
    Ref<SoundClip> FIELD(correctFeedbackSound), FIELD(wrongFeedbackSound);
    int FIELD(maxNumberOfAttempts);
    LocaleString FIELD(_AttemptsLocaleData); // stands before the number of attempts that are left

    PasswordPuzzleHandler() : Puzzle({.id = "Bayside-Kr-AdminSystemPasswordPuzzle"}) {}

    void KeyTapped(Value key);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void ShowSolved() override { mEntry.Accept(); }
    void Solved() override { PlaySound(correctFeedbackSound); }

    void SetRandomDigit();
    void ShowEntry(TypedCode::Look look);
    void Submit();
    void OnWrongAttempt();
    Routine StartOverSoon();

    int AttemptsLeft() const { return maxNumberOfAttempts - static_cast<int>(mAttempts.size()); }
    std::vector<int> Code() const { return mEntry.Code(); }
    SHOWN(Code);

    TypedCode mEntry;
    std::vector<Ref<Label>> mPlaces;     // the holders' labels
    std::vector<Ref<Attempt>> mAttempts; // the oldest first
};

} // namespace com::quarrow::ozc::adminsystempasswordpuzzle
