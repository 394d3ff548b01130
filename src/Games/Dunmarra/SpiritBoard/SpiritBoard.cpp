/*
 * Runs rounds of a memory puzzle: a word's labels light up in a shuffled order, and the tapped
 * letters are compared with that order. INIT or RESET schedules ShowPattern, which hands the
 * shuffled letters to mPattern and plays the lights. A tap that counts reaches Board through
 * onSelect; Point glides the planchette and enters the letter, and the one that fills mPattern
 * leads into ValidateSolution. That either raises COMPLETED or gives feedback and calls
 * ShowPattern again, with mCurrentLevel telling which symbol is asked.
 */
#include "SpiritBoard.h"

namespace com::Quarrow::DQ::OuijaBoardPuzzle {

using enum PuzzleState;

COMPONENT(PuzzleStateController)
COMPONENT(Alphabet)
COMPONENT(PatternSymbol)
COMPONENT(Board, OnAlphabetSelected)

PuzzleStateController::PuzzleStateController()
    : StateController(
          {.completion = cButtonsBackFirst, .hides = Buttons::Reset, .resetsToStart = false, .pausesUnder = cAnyCover}) {}

bool PuzzleStateController::SetUp() {
    Ref<Board> board = FindOnBoard<Board>(*Owner());
    if (!board)
        return WrongData("it needs a Board");
    const std::vector<Ref<Alphabet>> letters = Owner()->GetAllBelow<Alphabet>(true);
    for (const Ref<PatternSymbol>& symbol : board->m_PatternSymbols) {
        size_t count = symbol->m_Labels.size();
        // Letters are matched by index, so 'C' needs an Alphabet whose m_Index is 2. substr gives
        // the whole text when it is shorter than count, which is why the length is checked apart,
        // below. Shuffle relies on that length, as it reads one character for each label.
        bool isSpelled = std::ranges::all_of(symbol->m_Text.substr(0, count), [&](char letter) {
            return std::ranges::count(letters, letter - 'A', &Alphabet::m_Index);
        });
        if (symbol->m_Text.size() < count || !isSpelled)
            return WrongData("\"{}\" needs a letter for each label, and its letters on the board", symbol->m_Text);
    }
    return true;
}

void Alphabet::UpdateState(AlphabetState state) {
    // The sprites stand in the order of AlphabetState's values: NONE is 0 and picks the normal
    // one, WRONG is 3 and picks the last. A new order in the enum needs the same here.
    Owner()->Get<SpriteRenderer>()->_Sprite =
        std::array{m_NormalSprite, m_SelectedSprite, m_CorrectFeedbackSprite, m_WrongFeedbackSprite}[static_cast<size_t>(state)];
}

void Alphabet::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        onSelect.Raise(this);
}

std::vector<int> PatternSymbol::Shuffle() {
    // The order is kept for HighLight, which must light the labels as returned here. With "CAT"
    // and the indexes 2, 0, 1 the result is 19, 2, 0, for T, C, A.
    mIndices = ShuffledNumbers(m_Labels.size());
    std::vector<int> letters;
    for (int index : mIndices)
        letters.push_back(m_Text.at(index) - 'A');
    return letters;
}

Sequence PatternSymbol::HighLight() {
    // The callback's number counts steps, not labels; mIndices turns it into a label.
    return LightInTurn(EvenStarts(mIndices.size(), 2 * m_BlinkDuration, 2 * m_BlinkDuration), m_BlinkDuration,
                       [this](int number, bool lit) {
                           if (lit)
                               Puzzle::PlaySound(m_BlinkSound);
                           m_Labels[mIndices[number]]->_Color = lit ? m_HiglightColor : m_NormalColor;
                       });
}

void Board::OnPuzzleStateChanged(PuzzleState state) {
    // LEVEL_RESET needs nothing here, because ValidateSolution raises it and then calls
    // ShowPattern itself.
    if (state == INIT || state == RESET)
        ResetBoard(state == INIT);
    else if (state == SKIP || state == COMPLETED)
        Completed(state == SKIP);
}

void Board::ResetBoard(bool initialize) {
    // Read on INIT alone, so that a RESET in mid-glide doesn't take the planchette's current place
    // as its start.
    if (initialize)
        mPlanchetteStartPosition = m_Planchette->BoardPosition();
    m_Planchette->SetBoardPosition(mPlanchetteStartPosition);
    ShowAll(m_PatternSymbols, false);
    Schedule(ShowPattern());
}

Routine Board::ShowPattern() {
    Puzzle::Lock show = Game()->Showing();
    mSelectedLetters.clear();
    ShowLetters(m_Alphabets, AlphabetState::NONE);
    Ref<PatternSymbol> symbol = m_PatternSymbols.at(mCurrentLevel);
    symbol->Owner()->SetActive(true);
    mPattern.Ask(symbol->Shuffle());
    co_await Play(symbol->HighLight());
}

Routine Board::Point(Ref<Alphabet> letter) {
    // Both locks last until the routine ends. Since ValidateSolution is awaited below, they also
    // span the feedback and the next ShowPattern.
    Puzzle::Lock busy = Game()->Busy(), dead = Game()->DeadButtons();
    Puzzle::PlaySound(m_AlphabetSelectSound);
    co_await GlideTo(letter->Owner()->BoardPosition(), m_PlanchetteMovingSound);
    letter->UpdateState(AlphabetState::SELECTED);
    co_await GlideTo(mPlanchetteStartPosition, m_PlanchetteReturnSound);
    mSelectedLetters.push_back(letter);
    mPattern.Enter(letter->m_Index);
    if (mPattern.IsFull())
        co_await ValidateSolution();
}

Routine Board::GlideTo(Vec2 place, Ref<SoundClip> sound) {
    Game()->sounds.Loop(sound);
    co_await Play(BoardMoveTo(m_Planchette, place, m_MoveDuration));
    Game()->sounds.Stop(sound);
}

Routine Board::ValidateSolution() {
    bool isRight = mPattern.IsRight();
    ShowLetters(mSelectedLetters, isRight ? AlphabetState::CORRECT : AlphabetState::WRONG);
    // Tested before mCurrentLevel goes up: with 3 symbols, level 2 is the last, as 2 + 1 == 3. So
    // the index never runs past the symbols when ShowPattern uses it.
    if (isRight && mCurrentLevel + 1 == std::ssize(m_PatternSymbols)) {
        Raise(COMPLETED);
        Puzzle::PlaySound(m_CorrectFeedback);
        co_return;
    }
    // A wrong answer leaves mCurrentLevel as it is, so ShowPattern asks for the same word in a new
    // shuffle.
    if (isRight)
        m_PatternSymbols[mCurrentLevel++]->Owner()->SetActive(false);
    Puzzle::PlaySound(isRight ? m_CorrectFeedback : m_WrongFeedback);
    co_await Seconds(m_FeedbackDuration);
    Raise(LEVEL_RESET); // the row of letters takes another order
    co_await ShowPattern();
}

void Board::Completed(bool skip) {
    mCurrentLevel = 0; // needed for a replay
    if (!skip)
        return;
    m_Planchette->SetBoardPosition(mPlanchetteStartPosition);
    Ref<PatternSymbol> last = m_PatternSymbols.back();
    ShowOnly(m_PatternSymbols, last); // the letters are those of the last word
    Game()->RestoreLook(*last->Owner());
    // Letters lit before the skip go back to normal first, or they would stay lit beside the
    // correct ones.
    ShowLetters(m_Alphabets, AlphabetState::NONE);
    ShowLetters(m_CorrectAlphabets, AlphabetState::CORRECT);
}

void Board::ShowLetters(const std::vector<Ref<Alphabet>>& letters, AlphabetState state) {
    for (const Ref<Alphabet>& letter : letters)
        if (letter)
            letter->UpdateState(state);
}

} // namespace com::Quarrow::DQ::OuijaBoardPuzzle
