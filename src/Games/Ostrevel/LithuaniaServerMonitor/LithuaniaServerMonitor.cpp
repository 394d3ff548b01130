/*
 * Makes a password from a name and a part of a date, takes guesses from a keyboard and judges
 * them. BeginLevel prepares the password, the person's details, the boxes and the attempts, then
 * the keyboard's signals, connected in SetUp, call AddChar, ClearLastChar and CheckForOutput. The
 * labels of the boxes are themselves the guess, with cFree marking an empty one. A wrong guess
 * keeps the characters that were right, and a right one leads to the next person.
 */
#include "LithuaniaServerMonitor.h"

namespace com::quarrow::ozc::lithuaniaservermonitorlockpuzzle {

COMPONENT_AS(KeyBoard, Games::KeyBoard, SetActiveKeys, AddingCharacter, ClearingLastCharacter, CheckingForOutput)
COMPONENT(Keypad)
COMPONENT(LithuniaServerMonitorPuzzleRandomStringGenerator)
COMPONENT(LithuaniaServerMonitorLockManager, OnTryAgainClicked, PlayButtonTapSound)

constexpr int cAttempts = 5;
constexpr size_t cShortest = 6;
constexpr float cBoxHalf = 0.2f; // half the way from box to box
constexpr Color cGreen = {0, 1, 0}, cRed = {1, 0, 0}, cWhite = {};
static const std::string cFree = "*"; // what an empty box shows

// ---- The passwords ----

auto LithuniaServerMonitorPuzzleRandomStringGenerator::GetWords(int level) const -> std::vector<Parts> {
    // Joins both names with each of the three date parts, six pairs at most, and keeps those of a
    // fitting length. The length is counted in letters, since each takes a box: four letters and
    // "07" make 6 and fit, three letters and "07" are too short.
    const PasswordField& person = passwordFields[level];
    std::vector<Parts> fitting;
    for (const std::string& name : {person.FirstName, person.LastName})
        for (const std::string& date : {person.DD, person.MM, person.YYYY})
            if (size_t length = LettersOf(name + date).size(); length >= cShortest && length <= longest)
                fitting.emplace_back(name, date);
    return fitting;
}

void LithuniaServerMonitorPuzzleRandomStringGenerator::GenerateRandomOutputString(int level) {
    // A restart on the same level keeps its passwords. They are picked anew when the level differs
    // from the last one.
    if (std::exchange(mLastLevel, level) == level)
        return;
    auto [name, date] = Random::Pick(GetWords(level));
    // The same pair in both orders, so either the name or the date may come first.
    mPasswords = {name + date, date + name};
}

// ---- A level ----

bool LithuaniaServerMonitorLockManager::SetUp() {
    if (details.empty() || stringGen->passwordFields.size() < details.size())
        return WrongData("stringGen needs passwordFields for each of the details, of which there is one at least");
    // A password can't be longer than the row of boxes. This has to be set before GetWords is
    // asked below, which reads it.
    stringGen->longest = std::min(stringGen->longest, passwordText.size());
    // Each level must offer at least one pair, or there would be nothing to pick from later.
    for (int level = 0; level < std::ssize(details); level++)
        if (stringGen->GetWords(level).empty())
            return WrongData("person {} needs a password of {} to {} characters", level, cShortest, stringGen->longest);
    keyBoard->Initialize();
    keyBoard->_AddChar.Listen(this, &LithuaniaServerMonitorLockManager::AddChar);
    keyBoard->_ClearLastChar.Listen(this, &LithuaniaServerMonitorLockManager::ClearLastChar);
    keyBoard->_CheckForOutput.Listen(this, &LithuaniaServerMonitorLockManager::CheckForOutput);
    return true;
}

void LithuaniaServerMonitorLockManager::LayOut() {
    mCurrentLevel = 0;
    interactiveText->_Text.clear();
    BeginLevel();
}

// The verdict on the last guess may still be shown.
void LithuaniaServerMonitorLockManager::ShowSolved() {
    interactiveText->_Text.clear();
    SetShown(accessDeniedPanel, false);
    EmptyTheBoxes();
}

void LithuaniaServerMonitorLockManager::BeginLevel() {
    stringGen->GenerateRandomOutputString(mCurrentLevel);
    mPassword = stringGen->GetOutPutString();
    LightTheName();
    const DetailsBox& person = details[mCurrentLevel];
    firstName->_Text = person._firstName;
    lastName->_Text = person._lastName;
    dOB->_Text = person._dob;
    EmptyTheBoxes();
    mRemainingAttempts = cAttempts;
    UpdateLocalization();
}

void LithuaniaServerMonitorLockManager::LightTheName() {
    // The names stand in the order of the levels. Those already won turn white again.
    for (int level = 0; const Ref<Label>& name : names)
        Play(ColorTo(name, level++ == mCurrentLevel ? cGreen : cWhite, 0.5f));
}

void LithuaniaServerMonitorLockManager::EmptyTheBoxes() {
    mNextBox = 0;
    mHasTyped = false;
    // Every label is blanked first, so the ones this password doesn't need show nothing, not even
    // cFree.
    for (const Ref<Label>& box : passwordText) {
        box->_Text.clear();
        box->_Color = cWhite;
    }
    for (const Ref<Label>& box : Boxes())
        box->_Text = cFree;
    // Half a box to the right for each unused one keeps the row centred: with 10 labels and 7 in
    // use it moves by 3 * 0.2 = 0.6.
    textParent->SetLocalPosition({float(passwordText.size() - Boxes().size()) * cBoxHalf, 0});
}

void LithuaniaServerMonitorLockManager::UpdateLocalization() {
    attemptsRemainingText->_Text = _AttemptsLocaleData.Format(mRemainingAttempts);
}

// ---- Typing ----

void LithuaniaServerMonitorLockManager::AddChar(std::string character) {
    if (!TakesInput())
        return;
    // If boxes 0 and 1 were kept from the last guess, the first character goes into box 2 and
    // mNextBox becomes 3. With no free box left, the key does nothing.
    for (size_t box = mNextBox; box < Boxes().size(); box++)
        if (Boxes()[box]->_Text == cFree) { // the others keep what an earlier guess had right
            PlayButtonTapSound();
            Boxes()[box]->_Text = character;
            mNextBox = box + 1;
            mHasTyped = true;
            return;
        }
}

void LithuaniaServerMonitorLockManager::ClearLastChar() {
    if (!TakesInput() || mNextBox == 0)
        return;
    PlayButtonTapSound();
    // mNextBox stands one past the box to empty: at 3, box 2 becomes free and takes the next
    // character.
    Boxes()[--mNextBox]->_Text = cFree;
}

// ---- A guess ----

void LithuaniaServerMonitorLockManager::CheckForOutput() {
    // The flag is cleared with each guess, so confirming again without typing costs no attempt.
    if (!TakesInput() || !std::exchange(mHasTyped, false))
        return;
    std::string guess;
    // A free box adds its "*", so an unfinished guess is refused like a wrong one.
    for (const Ref<Label>& box : Boxes())
        guess += box->_Text;
    if (guess == mPassword)
        WinLevel();
    else
        Refuse();
}

void LithuaniaServerMonitorLockManager::WinLevel() {
    // After the last person this must return before BeginLevel, which would read past the end of
    // details.
    if (++mCurrentLevel == std::ssize(details)) {
        SetShown(accessGrantedPanel, true);
        Completed();
        return;
    }
    BeginLevel();
    Tell("Correct |de| Richtig |ru| Верно", cGreen);
    PlaySound(correctFeedbackSound);
}

void LithuaniaServerMonitorLockManager::Refuse() {
    PlaySound(wrongFeedbackSound);
    // The counter stays at 1 here: four wrong guesses bring it down from 5, and the fifth opens
    // the panel.
    if (mRemainingAttempts == 1) {
        Tell("Failed |de| Gescheitert |ru| Неудача", cRed);
        SetShown(accessDeniedPanel, true);
        return;
    }
    Tell("Wrong |de| Falsch |ru| Неверно", cRed);
    mRemainingAttempts--;
    UpdateLocalization();
    Schedule(ShowFeedback());
}

Routine LithuaniaServerMonitorLockManager::ShowFeedback() {
    Lock busy = Busy();
    // Typing starts again from the left and skips the boxes that were right.
    mNextBox = 0;
    for (int letter = 0; const std::string& right : LettersOf(mPassword)) {
        Ref<Label> box = Boxes()[letter++];
        // Compared place by place: for "ABCD07", the guess "ABCD70" gets four green boxes and two
        // red ones.
        box->_Color = box->_Text == right ? cGreen : cRed;
    }
    co_await Seconds(1);
    for (const Ref<Label>& box : Boxes()) {
        // The colour remembers the verdict during the wait: red boxes are freed, green ones keep
        // their character.
        if (box->_Color == cRed)
            box->_Text = cFree;
        box->_Color = cWhite;
    }
}

void LithuaniaServerMonitorLockManager::Tell(const std::string& feedback, Color color) {
    // The fade of an earlier message would otherwise go on and take the new one with it.
    mFading.Kill();
    interactiveText->_Text = LocaleString{-1, feedback}.GetLocalized();
    interactiveText->_Color = color;
    mFading = Play(FadeTo(interactiveText, 0, 3));
}

// ---- Locked out ----

void LithuaniaServerMonitorLockManager::OnTryAgainClicked() {
    if (TakesInput())
        Schedule(TryAgain());
}

Routine LithuaniaServerMonitorLockManager::TryAgain() {
    // The lock makes OnTryAgainClicked refuse a second click while the pressed button is shown.
    Lock busy = Busy();
    SetShown(tryAgainBtnUnPressed, false);
    SetShown(tryAgainBtnPressed, true);
    co_await Seconds(0.3);
    Restart();
}

} // namespace com::quarrow::ozc::lithuaniaservermonitorlockpuzzle
