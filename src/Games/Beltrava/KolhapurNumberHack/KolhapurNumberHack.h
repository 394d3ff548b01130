#pragma once
// A code of four different digits, drawn by chance. The player types a guess and presses enter. A wrong one joins a history,
// whose colours tell which digits are in their place, elsewhere or not in the code; after the last attempt there is a new code.
// Solved by the right guess.
// "Kolhapur-Numberhackpuzzle", in Nimbrel "Kolhapur-NumberHackPuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::bx::KolhapurNumberHackPuzzle {

enum class PuzzleState { INIT, READY, COMPLETED, RESET };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
    void Solved() override { mRules.afreshEachOpening = true; } // once it was solved, no opening continues a game
};

// A digit key is named for its digit. The first picture on it or below it is the highlight, which blinks at a tap.
class KeyButton : public Piece<PuzzleStateController>, public PointerClickHandler, public TwoThumbs {
public:
    static constexpr int cEnter = -1;
    bool FIELD(enterKey);
    std::function<void(int)> OnKeyPressed;

    void ShowLit(bool lit);

private:
    void OnPointerClick(PointerEvent&) override;

    TweenTicket mBlink;
};

class Calculator : public Component {
public:
    void Init(const std::function<void(int)>& onKey);
    void EnableKeys(bool enabled);

private:
    std::vector<Ref<KeyButton>> mKeys;
};

// The row in which the guess is typed.
class CodeEntry : public Component {
public:
    std::vector<Ref<Label>> REQUIRED(labelCodes);
    Color FIELD(colorValid);

    void Show(const TypedCode& guess, TypedCode::Look look);
};

// The history: its children are the wrong guesses.
class WrongEntryController : public Component {
public:
    Ref<Object> REQUIRED(entryTemplate); // has a label for each digit
    Color FIELD(colorInvalidPlacement), FIELD(colorInvalidDigit), FIELD(colorValidDigit);
    float FIELD(entriesGap, 1.24f); // units

    void Clear();
    void Add(const std::vector<int>& guess, const std::vector<int>& code);

private:
    void UpdateEntries();
};

class HackController : public StateListener<PuzzleState> {
public:
    Ref<CodeEntry> REQUIRED(codeEntry);
    Ref<WrongEntryController> REQUIRED(wrongEntryController);
    Ref<Calculator> REQUIRED(calculator);
    Ref<Label> FIELD(labelAttempts);
    int FIELD(totalAttempts);
    std::vector<Ref<SoundClip>> FIELD(sndsInput); // heard at the first digit, the second one and so on
    Ref<SoundClip> FIELD(sndVerify), FIELD(sndAttemptOver), FIELD(sndReset);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Init();
    void Ready();
    void GenerateCode();

    void OnUserInput(int key);
    void VerifyCode();

    std::vector<int> Code() const { return mGuess.Code(); }
    SHOWN(Code);

    TypedCode mGuess;
    int mWrongAttempts = 0; // for this code
};

} // namespace com::quarrow::bx::KolhapurNumberHackPuzzle
