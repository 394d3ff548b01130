/*
 * Runs a guessing game on a keypad, driven by the puzzle's states. INIT connects the keys and the
 * screen to HackController, READY and RESET draw a new code, and COMPLETED locks the keypad. Each
 * key press goes through OnUserInput into mGuess, which holds both the code and the typed digits.
 * Enter has VerifyCode judge them, and a wrong guess moves on to the history or, at the last
 * attempt, brings a new code. Init has to run before the first GenerateCode, which relies on
 * mGuess being set up.
 */
#include "KolhapurNumberHack.h"

#include "Games/Mechanics/Guess.h"

namespace com::quarrow::bx::KolhapurNumberHackPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(KeyButton)
COMPONENT(Calculator)
COMPONENT(CodeEntry)
COMPONENT(WrongEntryController)
COMPONENT(HackController)

static constexpr size_t cLength = 4;
static constexpr float cBlinkDuration = 0.1f;

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Kolhapur-Numberhackpuzzle", .nimbrelId = "Kolhapur-NumberHackPuzzle"},
                      {.first = {PuzzleState::INIT, PuzzleState::READY}}) {}

bool PuzzleStateController::SetUp() {
    for (const Ref<KeyButton>& key : Owner()->GetAllBelow<KeyButton>(true)) {
        // OnPointerClick reads the digit from the name, so a key without exactly one would have no
        // clear value. The enter key and keys that are switched off are exempt.
        if (key->Owner()->IsActiveSelf() && !key->enterKey && DigitsOf(key->Owner()->Name()).size() != 1)
            return WrongData("the key {} isn't named for a digit", key->Owner()->Name());
        key->ShowLit(false); // not in Created, because the keypad may only appear in Ready
    }
    return true;
}

// ---- The keypad ----

void KeyButton::OnPointerClick(PointerEvent&) {
    // A key ignores taps while it blinks. OnKeyPressed is empty until Calculator::Init, and
    // calling an empty std::function throws.
    if (mBlink.IsRunning() || !OnKeyPressed)
        return;
    OnKeyPressed(enterKey ? cEnter : std::stoi(Owner()->Name()));
    ShowLit(true);
    auto putOut = [this] { ShowLit(false); };
    // The light goes out on both ways the timer can end, so a killed blink doesn't leave the key
    // lit.
    mBlink = Play(Timer(cBlinkDuration, {.complete = putOut, .kill = putOut}));
}

void KeyButton::ShowLit(bool lit) { SetColor(Owner()->GetBelow<SpriteRenderer>(true), lit ? Color() : Color{0, 0, 0, 0}); }

void Calculator::Init(const std::function<void(int)>& onKey) {
    // EnableKeys works on this list and has no effect before Init.
    mKeys = Owner()->GetAllBelow<KeyButton>(true);
    for (const Ref<KeyButton>& key : mKeys)
        key->OnKeyPressed = onKey;
}

void Calculator::EnableKeys(bool enabled) {
    for (const Ref<KeyButton>& key : mKeys)
        key->Area()->SetEnabled(enabled);
}

// ---- The screen ----

void CodeEntry::Show(const TypedCode& guess, TypedCode::Look look) {
    guess.Write(labelCodes, "-");
    for (const Ref<Label>& label : labelCodes)
        label->_Color = look == TypedCode::Look::Right ? colorValid : Color();
}

void WrongEntryController::Clear() {
    for (const Ref<Object>& row : Owner()->Children())
        row->Destroy();
}

// A digit that stands in its place isn't also reported where else it was typed.
void WrongEntryController::Add(const std::vector<int>& guess, const std::vector<int>& code) {
    // With the code 1 2 3 4 and the guess 1 1 5 2, the first 1 is in its place, so a second 1
    // reported as misplaced becomes invalid. The 2 stays misplaced, because place 1 of the code
    // wasn't guessed right. The search relies on the digits of the code being different.
    std::vector<Answer> answers = AnswersTo(guess, code);
    for (size_t place = 0; place < guess.size(); place++)
        if (answers[place] == Answer::InvalidPlace &&
            answers[std::ranges::find(code, guess[place]) - code.begin()] == Answer::Valid)
            answers[place] = Answer::Invalid;
    ShowGuess(Spawn(entryTemplate, Owner())->GetAllBelow<Label>(), guess, answers,
              {colorValidDigit, colorInvalidPlacement, colorInvalidDigit});
    UpdateEntries();
}

void WrongEntryController::UpdateEntries() {
    // The last row stands at 0 and older ones move away from it: with three rows and a gap of 1.24
    // they are at 2.48, 1.24 and 0.
    for (int newer = Owner()->ChildCount(); const Ref<Object>& row : Owner()->Children())
        row->SetLocalPosition({0, entriesGap * --newer});
}

// ---- The game ----

void HackController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::INIT: return Init();
    // COMPLETED switched the keys off, so a reset has to switch them on before it goes on as READY
    // does.
    case PuzzleState::RESET: calculator->EnableKeys(true); [[fallthrough]];
    case PuzzleState::READY: return Ready();
    case PuzzleState::COMPLETED: mGuess.Accept(); return calculator->EnableKeys(false);
    }
}

void HackController::Init() {
    // Just the length of this code counts; GenerateCode sets the one to be guessed.
    mGuess.SetUp(Game(), std::vector<int>(cLength), cLength, {.show = [this](auto look) { codeEntry->Show(mGuess, look); }});
    calculator->Init([this](int key) { OnUserInput(key); });
}

void HackController::Ready() {
    ShowAll(Owner()->Children(), true);
    GenerateCode();
}

void HackController::GenerateCode() {
    // Cutting down a shuffled row of ten numbers gives four that differ, as
    // WrongEntryController::Add needs.
    std::vector<int> digits = ShuffledNumbers(10);
    digits.resize(cLength);
    mGuess.SetCode(digits);
    mWrongAttempts = 0;
    wrongEntryController->Clear();
    SetText(labelAttempts, totalAttempts);
}

void HackController::OnUserInput(int key) {
    if (!Game()->TakesInput())
        return;
    // The digit is added even if there are no sounds, and the test for an empty list keeps the
    // remainder from dividing by zero. With three sounds the fourth digit plays the first again,
    // as 3 % 3 is 0.
    if (key == KeyButton::cEnter)
        VerifyCode();
    else if (mGuess.Add(key) && !sndsInput.empty())
        Puzzle::PlaySound(sndsInput[(mGuess.Typed().size() - 1) % sndsInput.size()]);
}

void HackController::VerifyCode() {
    // An incomplete guess costs no attempt.
    if (!mGuess.IsFull())
        return;
    if (mGuess.IsRight())
        return Raise(PuzzleState::COMPLETED);
    // With 5 attempts, the fourth wrong guess leaves 1 on the label and the fifth goes to the
    // other branch, without joining the history.
    if (++mWrongAttempts < totalAttempts) {
        Puzzle::PlaySound(sndVerify);
        SetText(labelAttempts, totalAttempts - mWrongAttempts);
        // The history reads the typed digits, so it has to come before Clear.
        wrongEntryController->Add(mGuess.Typed(), mGuess.Code());
        mGuess.Clear();
    } else {
        Puzzle::PlaySound(sndAttemptOver);
        // Also empties the history and restores the number of attempts.
        GenerateCode();
        After(0.3, [this] { Puzzle::PlaySound(sndReset); });
    }
}

} // namespace com::quarrow::bx::KolhapurNumberHackPuzzle
