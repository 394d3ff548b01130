/*
 * Runs a guessing game for a code of digits. Keys pass their value to KeyTapped, which edits
 * mEntry or submits it once it is full. A wrong entry becomes a coloured row in mAttempts, and the
 * size of that list is the number of attempts used. LayOut empties the list and draws a new code,
 * also after the last failure. The other methods rely on the checks in SetUp.
 */
#include "BaysideAdminPassword.h"

namespace com::quarrow::ozc::adminsystempasswordpuzzle {

COMPONENT(Key)
COMPONENT(KeyHolder)
COMPONENT(Attempt)
COMPONENT(PasswordPuzzleHandler)

static constexpr int cLength = 4;

void Key::OnPointerDown(PointerEvent&) {
    Puzzle::PlaySound(keyTapSound);
    Game()->KeyTapped(keyVal);
}

void Key::ShowUsable(bool usable) {
    if (Ref<Sprite> look = usable ? normal : disabled)
        SetPicture(Picture(), look);
}

bool PasswordPuzzleHandler::SetUp() {
    if (allNumbers.empty() || allNumbers.front() < 0 || allNumbers.back() > 10 ||
        allNumbers.back() - allNumbers.front() < cLength)
        return WrongData("allNumbers has to span four digits before its last entry");
    if (maxNumberOfAttempts < 1 || std::ssize(atempPositions) < maxNumberOfAttempts)
        return WrongData("it needs an attempt, and an entry of atempPositions for each");
    for (const Ref<KeyHolder>& holder : keyHolders)
        if (Ref<Label> text = holder->Text())
            mPlaces.push_back(text);
    if (mPlaces.size() < cLength)
        return WrongData("it needs four keyHolders with a label each");
    mPlaces.resize(cLength);
    return mEntry.SetUp(this, std::vector<int>(cLength), cLength, {.show = [this](auto look) { ShowEntry(look); }});
}

void PasswordPuzzleHandler::LayOut() {
    for (const Ref<Attempt>& row : std::exchange(mAttempts, {}))
        row->Owner()->Destroy();
    SetRandomDigit();
    ShowTexts();
}

void PasswordPuzzleHandler::ShowTexts() {
    SetText(attempText, _AttemptsLocaleData.GetLocalized() + std::to_string(AttemptsLeft()));
}

void PasswordPuzzleHandler::SetRandomDigit() {
    // With 0 and 10 at the ends of allNumbers, this shuffles the digits 0 to 9 and keeps the first
    // four, so none repeats. SetUp's span of at least four keeps resize from padding the code with
    // zeros.
    std::vector<int> digits = ShuffledNumbers(allNumbers.back() - allNumbers.front(), allNumbers.front());
    digits.resize(cLength);
    mEntry.SetCode(digits);
}

void PasswordPuzzleHandler::ShowEntry(TypedCode::Look look) {
    mEntry.Write(mPlaces, "-");
    for (const Ref<Label>& place : mPlaces)
        if (look == TypedCode::Look::Right)
            place->_Color = correctColor;
        else if (mEntry.IsEmpty() && !IsOpening()) // until then, they have the colour that content gives them
            place->_Color = {};
    if (enterKey)
        enterKey->ShowUsable(mEntry.IsFull());
}

void PasswordPuzzleHandler::KeyTapped(Value key) {
    if (!TakesInput())
        return;
    // Digits rely on the order of Value: Seven is cast to 7. Enter does nothing while the entry is
    // incomplete.
    if (key == Value::Back)
        mEntry.Delete();
    else if (key != Value::Enter)
        mEntry.Add(static_cast<int>(key));
    else if (mEntry.IsFull())
        Submit();
}

void PasswordPuzzleHandler::Submit() {
    if (mEntry.IsRight())
        mEntry.Judge();
    else
        OnWrongAttempt();
}

void PasswordPuzzleHandler::OnWrongAttempt() {
    PlaySound(wrongFeedbackSound);
    mAttempts.push_back(Spawn(attemptPrefab, wrongAttemptParent));
    ShowGuess(mAttempts.back()->values, mEntry.Typed(), AnswersTo(mEntry.Typed(), mEntry.Code()),
              {correctColor, incorrectPlace, incorrectAnswer});
    // The newest row takes entry 0: after guesses A, B and C, C is at 0, B at 1 and A at 2. SetUp
    // made sure of an entry for each attempt.
    for (size_t slot = 0; const Ref<Attempt>& row : mAttempts | std::views::reverse)
        row->Owner()->SetBoardPosition(atempPositions[slot++]->BoardPosition());
    // Not earlier, as the colours above are worked out from the typed digits.
    mEntry.Clear();
    ShowTexts();
    if (AttemptsLeft() == 0)
        Schedule(StartOverSoon());
}

Routine PasswordPuzzleHandler::StartOverSoon() {
    // Held until the routine ends, so over the wait and the new layout alike.
    Lock busy = Busy();
    co_await Seconds(2);
    LayOut();
}

} // namespace com::quarrow::ozc::adminsystempasswordpuzzle
