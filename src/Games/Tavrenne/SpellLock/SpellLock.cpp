/*
 * Judges a set of switched-on symbols against the IDs wanted by the current level. A tap flips its
 * button and calls CheckActiveSymbols, which waits until the number of symbols is right and then
 * starts one of the routines for a wrong set, a won level or the last level. mSymbols holds what
 * is on, by position in m_SymbolButtons, and mLevels holds the progress. Both are filled in SetUp,
 * after the buttons have found their highlights.
 */
#include "SpellLock.h"

namespace com::quarrow::KH2::KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle {

DATA_ASSET(KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Data)
COMPONENT(SymbolButton, DeactivateSelectionRing)
COMPONENT(KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Manager)

using Manager = KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Manager;

void SymbolButton::Initialize(size_t levels) {
    // A list that is too short is replaced as a whole: with 2 entries for 3 levels, all are read
    // from the children again.
    if (LevelHighlightSymbol.size() < levels && Owner()->Child(1)) {
        LevelHighlightSymbol.clear();
        for (const Ref<Object>& level : Owner()->Child(1)->Children()) {
            LevelSymbols& symbols = LevelHighlightSymbol.emplace_back();
            symbols.BlueSymbol = level->Child(0);
            symbols.RedSymbol = level->Child(1);
        }
    }
    if (!m_ActiveState)
        m_ActiveState = Owner()->Child(0);
}

void SymbolButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->SymbolTapClip);
    Flip();
    Game()->CheckActiveSymbols();
}

void SymbolButton::ShowState() {
    SetShown(m_ActiveState, IsOn());
    ShowHighlights(IsOn(), false);
}

void SymbolButton::ShowVerdict(bool isWrong) {
    DeactivateSelectionRing();
    ShowHighlights(false, IsOn() && isWrong);
}

void SymbolButton::ShowHighlights(bool blue, bool red) {
    // Every level's highlights go out first, so none from the level before stays lit.
    for (const LevelSymbols& symbols : LevelHighlightSymbol) {
        SetShown(symbols.BlueSymbol, false);
        SetShown(symbols.RedSymbol, false);
    }
    const LevelSymbols current = EntryOf(LevelHighlightSymbol, Game()->CurrentLevel());
    SetShown(current.BlueSymbol, blue);
    SetShown(current.RedSymbol, red);
}

static void ShowGlow(Ref<Object> clue, bool shown) {
    if (clue)
        SetShown(clue->Child(1), shown);
}

bool Manager::SetUp() {
    // The smaller count wins, so that a level number fits both lists: 5 clues with 4 sets of data
    // make 4 levels.
    size_t levels = std::min(m_LevelSymbolClues.size(), _SpellLockPuzzleData->_LevelData.size());
    // This also finds buttons that m_SymbolButtons leaves out.
    for (const Ref<SymbolButton>& button : Owner()->GetAllBelow<SymbolButton>(true))
        button->Initialize(levels);
    for (const Ref<SymbolButton>& button : m_SymbolButtons)
        mSymbols.Add(button);
    return mLevels.SetUp(this, levels, [this] { LayOutLevel(); });
}

void Manager::LayOut() {
    mLevels.LayOut();
    ShowPage(nullptr);
}

void Manager::ShowSolved() {
    mLevels.StartOver(static_cast<int>(m_LevelSymbolClues.size()));
    LayOut();
    // Comes after the layout, because laying out a level clears the symbols. The verdict then puts
    // out the rings and lights the clue.
    mSymbols.SwitchOnly(RightButtons());
    ShowVerdict(false);
}

void Manager::LayOutLevel() {
    SetShown(m_CorrectHighlight, false);
    SetShown(m_WrongHighlight, false);
    ShowOnly(m_LevelSymbolClues, CurrentLevel());
    for (const Ref<Object>& clue : m_LevelSymbolClues)
        ShowGlow(clue, false);
    mSymbols.Clear();
}

void Manager::ShowPage(Ref<Object> shown) { ShowOnly(m_Pages, shown); }

void Manager::ShowVerdict(bool isWrong) {
    for (const Ref<SymbolButton>& button : m_SymbolButtons)
        button->ShowVerdict(isWrong);
    ShowGlow(m_LevelSymbolClues[CurrentLevel()], !isWrong);
    SetShown(m_CorrectHighlight, !isWrong);
    SetShown(m_WrongHighlight, isWrong);
}

// Gives positions in m_SymbolButtons, not IDs. If the buttons have the IDs 7, 4, 9 and the level
// wants 9 and 7, the result is 0 and 2.
std::vector<int> Manager::RightButtons() const {
    std::vector<int> numbers;
    for (int number = 0; number < mSymbols.Count(); number++)
        if (std::ranges::count(_SpellLockPuzzleData->_LevelData[CurrentLevel()].CorrectSymbolIDs, m_SymbolButtons[number]->ID))
            numbers.push_back(number);
    return numbers;
}

void Manager::CheckActiveSymbols() {
    auto wanted = std::ssize(_SpellLockPuzzleData->_LevelData[CurrentLevel()].CorrectSymbolIDs);
    // Nothing is judged until as many symbols are on as are wanted. With three wanted and three
    // on, of which two are right, the second count is 2 and the set is wrong. A level can be won
    // only if at least as many buttons match as there are IDs.
    if (mSymbols.CountOn() != wanted)
        return;
    if (mSymbols.CountOnAmong(RightButtons()) != wanted) {
        Schedule(WrongSequence());
    } else if (mLevels.IsLast()) {
        Completed();
        Schedule(Glow());
    } else {
        Schedule(CorrectSequence());
    }
}

Routine Manager::Glow() {
    co_await Seconds(0.25f);
    ShowVerdict(false);
    PlaySound(m_SymbolCorrectClip);
}

Routine Manager::CorrectSequence() {
    Lock busy = Busy(), noInput = SceneInputOff();
    mLevels.StartOver(CurrentLevel() + 1); // the level stays won, whatever cuts this show short
    co_await Glow();
    co_await Seconds(0.5f);
    mLevels.LayOut();
    PlaySound(m_PageTurnClip);
    for (Ref<Object> page : m_Pages) {
        ShowPage(page);
        // The frames share the duration: 1 second over 4 frames gives 0.25 each. Without frames
        // the loop is skipped, and with it the division.
        co_await Seconds(_SpellLockPuzzleData->CorrectSequenceDuration / m_Pages.size());
    }
    ShowPage(nullptr);
}

Routine Manager::WrongSequence() {
    Lock busy = Busy(), noInput = SceneInputOff();
    co_await Seconds(0.25f);
    PlaySound(m_SymbolIncorrectClip);
    ShowVerdict(true);
    co_await Seconds(_SpellLockPuzzleData->WrongSequenceDuration);
    // Clears the symbols and the red highlight but keeps the level, so the player tries the same
    // clue again.
    LayOutLevel();
}

} // namespace com::quarrow::KH2::KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle
