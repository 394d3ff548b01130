/*
 * Runs a search for letters over two pages on one sliding board. A tapped letter marks itself as
 * found and raises an event; the board then checks whether the letters of the current page are all
 * found, and slides on or raises COMPLETED. The page number decides which letters count, so reset,
 * skip and check all work on the page in play.
 */
#include "Noticeboard.h"

namespace com::Quarrow::DQ::NoticeboardPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Symbol)
COMPONENT(Crow)
COMPONENT(Noticeboard, OnSymbolSelected, OnCrowSelected)

PuzzleStateController::PuzzleStateController() : StateController({.resetsToStart = false}, {.replay = {PuzzleState::INIT}}) {}

bool PuzzleStateController::SetUp() {
    Ref<Noticeboard> board = FindOnBoard<Noticeboard>(*Owner());
    auto hasLetters = [](std::vector<Ref<Symbol>>& page) {
        // Removes empty entries from the board's own lists, so that later loops can use each
        // letter unchecked. A page without letters is refused: the check runs only after a tap on
        // a letter, so such a page could never be finished.
        std::erase(page, nullptr);
        return !page.empty();
    };
    return (board && hasLetters(board->m_SymbolsOnBoard1) && hasLetters(board->m_SymbolsOnBoard2)) ||
           WrongData("it needs a Noticeboard with letters on both pages");
}

void Symbol::SetFound() {
    m_Link->SetActive(true);
    Get<SpriteRenderer>()->_Sprite = m_SelectedSprite;
}

void Symbol::ResetSymbol() {
    // The first call stores the normal picture, so it has to come before any SetFound, or the
    // selected picture would be stored.
    if (!mNormalSprite)
        mNormalSprite = Get<SpriteRenderer>()->_Sprite;
    Get<SpriteRenderer>()->_Sprite = mNormalSprite;
    m_Link->SetActive(false);
}

void Symbol::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput() || IsFound())
        return;
    // Marked before the event, because the board's check counts the marks, this letter's included.
    SetFound();
    onSelect.Raise(Owner());
}

void Crow::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Owner()->SetActive(false);
    onSelect.Raise(Owner());
}

void Noticeboard::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::SKIP)
        Skip();
    else if (state != PuzzleState::COMPLETED)
        ResetPuzzle(state == PuzzleState::INIT);
}

// A reset keeps the page that is in play.
void Noticeboard::ResetPuzzle(bool initialize) {
    if (initialize)
        mCurrentBoard = 1;
    ShowCurrentBoard();
    // When the second page is in play, the letters of the first stay found.
    for (const Ref<Symbol>& letter : Letters())
        letter->ResetSymbol();
    // The loop above has done page 1, as INIT has just chosen it. Page 2 needs its reset now too,
    // so that its letters store their normal pictures before one is tapped.
    if (initialize)
        std::ranges::for_each(m_SymbolsOnBoard2, &Symbol::ResetSymbol);
    else
        for (const auto* crows : {&m_CrowsOnBoard1, &m_CrowsOnBoard2})
            ShowAll(*crows, true);
}

void Noticeboard::Skip() {
    // Puts the board in its final place first, in case the skip comes during the slide.
    ShowCurrentBoard();
    for (const Ref<Symbol>& letter : Letters())
        letter->SetFound();
}

void Noticeboard::OnCrowSelected(Ref<Object> crow) {
    Puzzle::PlaySound(m_SoundCrowSelect);
    // The effect is optional; without it the crow just goes with its sound.
    if (!m_CrosSelectEffect)
        return;
    m_CrosSelectEffect->Owner()->SetPosition(crow->Position());
    m_CrosSelectEffect->Play();
}

void Noticeboard::OnSymbolSelected(Ref<Object>) {
    Puzzle::PlaySound(m_SoundLetterSelect);
    ValidateSolution();
}

void Noticeboard::ValidateSolution() {
    if (!std::ranges::all_of(Letters(), &Symbol::IsFound))
        return;
    if (mCurrentBoard == 1)
        Schedule(SlideToSecondPage());
    else
        Raise(PuzzleState::COMPLETED);
}

// Letters that can be reached already count meanwhile.
Routine Noticeboard::SlideToSecondPage() {
    ShowAll(m_LabelLookForLetters, true);
    // Changed before the first wait, so a reset during the slide stays on page 2. Both labels are
    // shown until the slide ends, one second later with the default duration.
    mCurrentBoard = 2;
    Puzzle::PlaySound(m_SoundPageSlide);
    co_await Seconds(0.3);
    co_await Play(LocalMoveXTo(Owner(), m_BoardMoveDistance, m_BoardMoveDuration));
    ShowOnly(m_LabelLookForLetters, 1);
}

// At once, also when a slide was cut short.
void Noticeboard::ShowCurrentBoard() {
    if (mCurrentBoard == 2)
        Owner()->SetLocalPosition({m_BoardMoveDistance, Owner()->LocalPosition().y});
    // Labels are counted from 0 and pages from 1, so page 2 shows entry 1.
    ShowOnly(m_LabelLookForLetters, mCurrentBoard - 1);
}

} // namespace com::Quarrow::DQ::NoticeboardPuzzle
