#pragma once
// A server's log-in. For each person in a list, the player guesses a password: the first or last name joined with the day, month
// or year of birth, in either order. After a wrong guess the right characters stay; the fifth one locks the player out, and he
// begins again with the first person. Solved with everybody's password.
// "Lithuania-ServerMonitorLockPuzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/KeyBoard.h"
#include "Games/Mechanics/Letters.h"

namespace com::quarrow::ozc::lithuaniaservermonitorlockpuzzle {

class Keypad : public Games::Keypad {
public:
    Ref<Collider> FIELD(_Collider2D);

private:
    void Created() override { _Collider = _Collider2D; }
};

struct DetailsBox { // what the card shows
    std::string FIELD(_firstName);
    std::string FIELD(_lastName);
    std::string FIELD(_dob);
};

struct PasswordField { // the person of a DetailsBox, in the form that passwords need
    std::string FIELD(FirstName);
    std::string FIELD(LastName);
    std::string FIELD(DD);
    std::string FIELD(MM);
    std::string FIELD(YYYY);
};

class LithuniaServerMonitorPuzzleRandomStringGenerator : public Component {
public:
    std::vector<PasswordField> FIELD(passwordFields); // by level

    void GenerateRandomOutputString(int level); // keeps what it has for the same level
    const std::string& GetOutPutString() const { return Random::Pick(mPasswords); }

    using Parts = std::pair<std::string, std::string>;
    std::vector<Parts> GetWords(int level) const; // each name and date that make a password of 6 to "longest" characters

    size_t longest = 12; // characters of a password

private:
    std::vector<std::string> mPasswords;
    int mLastLevel = -1;
};

class LithuaniaServerMonitorLockManager : public Puzzle {
public:
    Ref<Label> REQUIRED(interactiveText);
    Ref<Label> REQUIRED(firstName);
    Ref<Label> REQUIRED(lastName);
    Ref<Label> REQUIRED(dOB);
    std::vector<DetailsBox> FIELD(details);      // by level
    std::vector<Ref<Label>> FIELD(passwordText); // a box for each character
    std::vector<Ref<Label>> FIELD(names);        // by level
    Ref<Label> REQUIRED(attemptsRemainingText);
    Ref<Games::KeyBoard> REQUIRED(keyBoard);
    Ref<LithuniaServerMonitorPuzzleRandomStringGenerator> REQUIRED(stringGen);
    Ref<Object> REQUIRED(textParent); // the parent of the boxes. It moves so that those in use are in the middle
    Ref<SoundClip> FIELD(btnTappingSound);
    Ref<SoundClip> FIELD(wrongFeedbackSound);
    Ref<SoundClip> FIELD(correctFeedbackSound);
    Ref<Object> FIELD(accessDeniedPanel);
    Ref<Object> FIELD(accessGrantedPanel);
    Ref<Object> FIELD(tryAgainBtnUnPressed);
    Ref<Object> FIELD(tryAgainBtnPressed);
    LocaleString FIELD(_AttemptsLocaleData); // {0} is the count

    LithuaniaServerMonitorLockManager() : Puzzle({.id = "Lithuania-ServerMonitorLockPuzzle"}) {}

    void OnTryAgainClicked();
    void PlayButtonTapSound() { PlaySound(btnTappingSound); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override { UpdateLocalization(); }
    void ShowSolved() override;

    void BeginLevel();
    void LightTheName();
    void EmptyTheBoxes();
    void UpdateLocalization();

    void AddChar(std::string character);
    void ClearLastChar();
    void CheckForOutput();
    void WinLevel();
    void Refuse();
    Routine ShowFeedback();
    void Tell(const std::string& feedback, Color color);
    Routine TryAgain();

    std::span<const Ref<Label>> Boxes() const { return std::span(passwordText).first(LettersOf(mPassword).size()); }

    int mCurrentLevel = 0;
    int mRemainingAttempts = 0;
    size_t mNextBox = 0;    // the box to type into next
    bool mHasTyped = false; // since the last guess
    std::string mPassword;
    TweenTicket mFading;
    SHOWN(mPassword);
    SHOWN(mCurrentLevel);
};

} // namespace com::quarrow::ozc::lithuaniaservermonitorlockpuzzle
