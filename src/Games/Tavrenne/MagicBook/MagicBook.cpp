/*
 * Runs a book whose pages are solved one after another by finding signs. A press on a sign goes to
 * its page, which counts it and starts FillCircle; that routine sends a trail to the next circle
 * and, when the page is complete, plays the page's ending and has the manager turn the leaf. The
 * last page reports the solution before these animations, so PlayPageTurningAnim asks IsSolved to
 * tell a change of page from the end of the book.
 */
#include "MagicBook.h"

#include "App/Base/GameMessageKeys.h"
#include "Games/Mechanics/Searching.h"

namespace com::quarrow::KH2::KH2_CH6_SC3_PZ7_Magic_Book_Puzzle {

DATA_ASSET(KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Data)
COMPONENT(MagicBookSymbol)
COMPONENT(MagicBookLevel)
COMPONENT(KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager)

// ---- A sign ----

void MagicBookSymbol::SetIsFound(bool found) {
    IsFound = found;
    SetShown(Owner()->Child(0), found);
}

void MagicBookSymbol::OnPointerDown(PointerEvent&) {
    // CurrentLevel is empty until the page's Initialize has run.
    if (!Game()->TakesInput() || IsFound || !CurrentLevel)
        return;
    // Marked before it is reported, so a second press on the same sign isn't counted.
    SetIsFound(true);
    CurrentLevel->OnSymbolFound(this);
}

// ---- A page ----

void MagicBookLevel::Initialize() {
    mFoundSymbols = 0;
    if (m_Text)
        m_Text->_VisibleCharacters = 0;
    for (const Ref<MagicBookSymbol>& symbol : m_Symbols) {
        symbol->CurrentLevel = this;
        symbol->SetIsFound(false);
    }
    for (const Ref<Object>& circle : m_CountCircles)
        SetShown(circle->Child(0), false);
    if (m_PageUiCircle) {
        m_PageUiCircle->SetLocalPosition(Game()->MagicBookPuzzleData->CircleInitialPos);
        m_PageUiCircle->SetScale(Game()->MagicBookPuzzleData->CircleInitialScale);
    }
}

void MagicBookLevel::OnSkip() {
    if (m_Text)
        m_Text->_VisibleCharacters = -1;
    for (const Ref<MagicBookSymbol>& symbol : m_Symbols)
        symbol->SetIsFound(true);
    for (const Ref<Object>& circle : m_CountCircles)
        SetShown(circle->Child(0), true);
    if (m_PageUiCircle) {
        m_PageUiCircle->SetLocalPosition(Game()->MagicBookPuzzleData->CircleFinalPos);
        m_PageUiCircle->SetScale(Game()->MagicBookPuzzleData->CircleFinalScale);
    }
}

void MagicBookLevel::OnSymbolFound(Ref<MagicBookSymbol> symbol) {
    // Uses the count before it goes up: the first find plays entry 0.
    Puzzle::PlaySound(EntryOf(Game()->SymbolClickClips, mFoundSymbols));
    mFoundSymbols++;
    if (LevelCompleted())
        Game()->CheckForCompletion(this);
    // Scheduled on the manager, because the page's own object is switched off when the leaf turns,
    // while this routine is still going on.
    Game()->Schedule(FillCircle(symbol));
}

Routine MagicBookLevel::FillCircle(Ref<MagicBookSymbol> symbol) {
    Ref<KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager> game = Game();
    Puzzle::Lock busy = game->Busy(), noInput = game->SceneInputOff();
    // The count has already gone up, so the third find fills circle 2. It is read here, before the
    // first wait.
    Ref<Object> circle = m_CountCircles[mFoundSymbols - 1], trail = game->TrailPartical;
    game->sounds.Play(game->ParticalClip);
    if (trail) {
        trail->SetBoardPosition(symbol->Owner()->BoardPosition());
        co_await FlyTrail(game, trail,
                          BoardMoveTo(trail, circle->BoardPosition(), game->MagicBookPuzzleData->TrailParticalDuration));
    }
    // The circle lights up once the trail has arrived, or at once if there is no trail.
    SetShown(circle->Child(0), true);
    if (!LevelCompleted())
        co_return;
    game->sounds.Stop(game->ParticalClip);
    co_await PlayCircleAnim();
    co_await PlayTextAnim();
    co_await game->PlayPageTurningAnim();
}

Routine MagicBookLevel::PlayCircleAnim() {
    Ref<KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Data> data = Game()->MagicBookPuzzleData;
    Game()->sounds.Play(Game()->SymbolTraverseClip);
    // Not awaited, so growing and moving run side by side; both take CircleAnimDuration, and
    // waiting for the move covers both.
    Play(ScaleTo(m_PageUiCircle, data->CircleFinalScale, data->CircleAnimDuration));
    co_await Play(LocalMoveTo(m_PageUiCircle, data->CircleFinalPos, data->CircleAnimDuration));
    Game()->sounds.Stop(Game()->SymbolTraverseClip);
}

Routine MagicBookLevel::PlayTextAnim() {
    if (!m_Text)
        co_return;
    Game()->sounds.Loop(Game()->TypewritingClip);
    int count = m_Text->Layout().characterCount;
    // Typing takes the count times the interval: 40 characters at 0.05 seconds need about 2
    // seconds.
    while (m_Text->_VisibleCharacters < count) {
        m_Text->_VisibleCharacters++;
        co_await Seconds(Game()->MagicBookPuzzleData->TextTypingInterval);
    }
    m_Text->_VisibleCharacters = -1;
    Game()->sounds.Stop(Game()->TypewritingClip);
    co_await Seconds(Game()->MagicBookPuzzleData->WaitAfterShowingText);
}

// ---- The book ----

KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager()
    : Puzzle({.resetsToStart = false}) { // it begins the open page anew
    m_PuzzleId = "KH2_CH6_SC3_PZ7_Magic_Book_Puzzle";
}

bool KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::SetUp() {
    std::erase(m_Levels, nullptr);
    if (m_Levels.empty())
        return WrongData("m_Levels needs pages");
    for (const Ref<MagicBookLevel>& level : m_Levels) {
        // Empty entries go first, or they would count in the comparison below and a page could
        // pass with too few signs.
        std::erase(level->m_Symbols, nullptr);
        std::erase(level->m_CountCircles, nullptr);
        if (level->m_CountCircles.empty() || level->m_Symbols.size() < level->m_CountCircles.size())
            return WrongData("{} needs m_CountCircles, and a symbol for each", level->Who());
    }
    return true;
}

void KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::LayOut() {
    // ShowSolved replaces this order, so it has to be set again for each new layout.
    mRules.completion = {Announce::ButtonsBack, Announce::HudOff, Announce::Completed};
    mIsSkipped = false;
    RunBlock(m_InitializeBookPageBlock);
    SetShown(m_StatuePiece, false);
    SetShown(TrailPartical, false);
    for (const Ref<MagicBookLevel>& level : m_Levels)
        level->Initialize();
    // Every page has been cleared above, but a reset stays on the open one.
    SetLevel(IsOpening() ? 0 : mCurrentLevel);
}

void KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::SetLevel(size_t LevelId) {
    mCurrentLevel = LevelId;
    ShowAll(Frames(), false); // a turn may have been cut short
    ShowOnly(m_Levels, static_cast<int>(LevelId));
}

std::vector<Ref<Object>> KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::Frames() const {
    return m_PageTurnObject ? m_PageTurnObject->Children() : std::vector<Ref<Object>>();
}

void KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::CheckForCompletion(Ref<MagicBookLevel> level) {
    // Earlier pages need nothing here, as their turn to the next page follows from FillCircle.
    if (level != m_Levels.back())
        return;
    RunBlock(m_UpdateBookPageBlock);
    Completed();
}

Routine KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::PlayPageTurningAnim() {
    Lock busy = Busy(), noInput = SceneInputOff();
    m_Levels[mCurrentLevel]->Owner()->SetActive(false);
    if (!IsSolved()) {
        // Stays within m_Levels, because completing the last page has already solved the puzzle.
        mCurrentLevel++;
        RunBlock(m_UpdateBookPageBlock);
    }
    PlaySound(m_PageTurnClip);
    SetShown(m_StatuePiece, IsSolved());
    const std::vector<Ref<Object>> frames = Frames();
    // The frames share the duration evenly: 1 second over 5 frames gives 0.2 each. Without frames
    // the loop, and with it the division, is passed over.
    for (const Ref<Object>& frame : frames)
        co_await ShowFor(frame, MagicBookPuzzleData->PageTurnDuration / frames.size());
    // Three ways out: an unsolved book opens the next page, one solved by play asks for the view
    // to close, and a skipped one does neither, since ShowSolved has set a delay for closing.
    if (!IsSolved())
        SetLevel(mCurrentLevel);
    else if (!mIsSkipped)
        Post(key_MiniGame_Close_Button);
}

void KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::ShowSolved() {
    // Set before the routine is scheduled, as the end of the page turn reads it.
    mIsSkipped = true;
    mRules.completion = cButtonsBackFirst;
    SetLevel(mCurrentLevel);
    m_Levels[mCurrentLevel]->OnSkip();
    Schedule(WaitBeforeFlippingPageOnSkip());
    // Covers the wait and the turn with half a second to spare: with 1 second for each, the view
    // closes after 2.5.
    m_MiniGameView->_AutoCloseDelay =
        MagicBookPuzzleData->PageTurnDuration + MagicBookPuzzleData->WaitDurationBeforeFlippingPageOnSkip + 0.5f;
}

Routine KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager::WaitBeforeFlippingPageOnSkip() {
    Lock noInput = SceneInputOff();
    co_await Seconds(MagicBookPuzzleData->WaitDurationBeforeFlippingPageOnSkip);
    co_await PlayPageTurningAnim();
}

} // namespace com::quarrow::KH2::KH2_CH6_SC3_PZ7_Magic_Book_Puzzle
