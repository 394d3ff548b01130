/*
 * Runs a device with a perforated sheet through two levels over a tablet of symbols. SetLevel
 * makes the holes from the data, dragging lights the symbols below them, and letting go compares
 * types. When all are right, WinLevel puts the device in its final place and slides the sheet out,
 * then either brings in the next or completes the puzzle. mCurrentLevel selects sprite, holes and
 * places, so it has to change before the next sheet slides in.
 */
#include "CipherTablet.h"

namespace Quarrow::KH2::Puzzles::CH2::PZ6::CipherPuzzleState2 {

DATA_ASSET(tabletlevelData)
COMPONENT(SymbolState)
COMPONENT(TabletHandler)
COMPONENT(MoveCipher)
COMPONENT(CipherStateTwoManager, PlayCipherOpen, PlayLevelChangeSound)

static constexpr int cGridSize = 5, cCells = cGridSize * cGridSize;
// SetUp checks the data against this number, and SetLevel and WinLevel then index without checks.
static constexpr size_t cLevels = 2;

// ---- A hole ----

Ref<SymbolState> TabletHandler::SymbolBelow() const { return PieceAt<SymbolState>(Owner()->Position()); }

bool TabletHandler::RaycastSymbol() const {
    Ref<SymbolState> symbol = SymbolBelow();
    return symbol && symbol->SymbolType == mType;
}

void TabletHandler::CheckRay(int level) {
    Ref<SymbolState> symbol = SymbolBelow();
    if (!symbol || symbol->Symbollevel != level)
        return;
    // Kept because the hole moves on with the device: ForgetSymbol has to darken this symbol, not
    // the one below the hole by then.
    mGlowingSymbol = symbol;
    symbol->CheckGlow(true);
}

void TabletHandler::ForgetSymbol() {
    if (Ref<SymbolState> symbol = std::exchange(mGlowingSymbol, nullptr))
        symbol->CheckGlow(false);
}

// ---- The device ----

void MoveCipher::LayOut() {
    // The level comes first, since the slide's goal depends on it.
    SetLevel(0);
    Schedule(IntroLevel());
}

void MoveCipher::SetLevel(int level) {
    mCurrentLevel = level;
    m_level->_Sprite = EntryOf(levelSprites, level);
    for (const Ref<TabletHandler>& hole : mHoles)
        hole->Owner()->Destroy();
    mHoles.clear();
    for (int cell = 0; cell < cCells; cell++) {
        int type = levelData->m_TypeLevels[cell].Types[level];
        if (type < 1)
            continue;
        // Cell 7 is in column 2 of row 1, so its hole is 1.88 to the right of the first place and
        // 0.8 above it.
        Vec2 place = firstSymbolPos->LocalPosition() + Vec2(width * (cell % cGridSize), height * (cell / cGridSize));
        mHoles.push_back(Spawn(prefabtabletSymbol, Owner(), place));
        mHoles.back()->Expect(type);
    }
}

Routine MoveCipher::IntroLevel() {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(1);
    co_await SlideIn();
}

Routine MoveCipher::SlideIn() {
    Game()->PlayCipherOpen();
    co_await Play(LocalMoveTo(m_level->Owner(), Front()->LocalPosition(), 1));
}

Routine MoveCipher::SlideOut() {
    SetShown(mCurrentLevel == 0 ? m_GlowFeedback : m_GlowFeedback2, true);
    co_await Play(LocalMoveTo(m_level->Owner(), m_BackPos->LocalPosition(), 1));
}

// ---- Dragging it ----

bool MoveCipher::Grip() { return Game()->TakesInput(); }

Vec2 MoveCipher::Limit(Vec2 place) const {
    // Without both corners the drag has no limit.
    return m_Minpos && m_MaxPos ? Clamped(place, {PlaceOf(m_Minpos), PlaceOf(m_MaxPos)}) : place;
}

void MoveCipher::LetGo(bool forced) {
    // A forced release only refreshes the glow and can't win the level, even in the right place.
    if (forced)
        checkforSymbolGlow();
    else if (CheckforSymbols())
        Schedule(WinLevel());
}

void MoveCipher::checkforSymbolGlow() const {
    // All go dark before any is lit. Done hole by hole, one hole could darken a symbol that
    // another had just lit.
    SymbolOff();
    for (const Ref<TabletHandler>& hole : mHoles)
        hole->CheckRay(mCurrentLevel);
}

// An empty list would pass, so a level needs at least one hole.
bool MoveCipher::CheckforSymbols() const { return std::ranges::all_of(mHoles, &TabletHandler::RaycastSymbol); }

void MoveCipher::SymbolOff() const { std::ranges::for_each(mHoles, &TabletHandler::ForgetSymbol); }

Routine MoveCipher::WinLevel() {
    Puzzle::Lock busy = Game()->Busy();
    // Kept from before the level changes: after SetLevel(1) the same test would be true, and the
    // first win would complete the puzzle.
    bool isLast = mCurrentLevel + 1 == cLevels;
    if (isLast)
        Game()->Announce(Announce::HudOff);
    SymbolOff();
    PutOn(m_finalPositions[mCurrentLevel]);
    ShowOnly(HighlightSymbols, mCurrentLevel);
    Game()->PlayLevelChangeSound();
    co_await Seconds(1);
    ShowAll(HighlightSymbols, false);
    if (!isLast)
        Game()->PlayCipherOpen();
    co_await SlideOut();
    if (!isLast) {
        // The sheet changes while it is out at the back, and SlideIn then takes the new level's
        // resting place.
        SetLevel(mCurrentLevel + 1);
        co_await SlideIn();
    }
    // The feedback that SlideOut showed stays until the next sheet has come in.
    ShowAll({m_GlowFeedback, m_GlowFeedback2}, false);
    if (isLast)
        Game()->Completed();
}

void MoveCipher::SkippingGame() {
    SymbolOff();
    ShowAll({m_GlowFeedback, m_GlowFeedback2}, false);
    // Goes straight to the end of the current level, whichever it is, without slides or sounds.
    m_level->Owner()->SetLocalPosition(Front()->LocalPosition());
    PutOn(m_finalPositions[mCurrentLevel]);
    ShowOnly(HighlightSymbols, mCurrentLevel);
}

// ---- The board ----

bool CipherStateTwoManager::SetUp() {
    const std::vector<TabletLevel>& cells = m_cipher->levelData->m_TypeLevels;
    auto hasTypes = [](const TabletLevel& cell) { return cell.Types.size() >= cLevels; };
    // The size is tested first, because all_of would also pass a list that is too short.
    return (cells.size() >= cCells && std::ranges::all_of(cells | std::views::take(cCells), hasTypes) &&
            m_cipher->m_finalPositions.size() >= cLevels) ||
           WrongData("it needs {} cells, and types and final positions for two levels", cCells);
}

void CipherStateTwoManager::Solved() {
    SetShown(OpenState, true);
    m_cipher->Picture()->_Sprite = m_OpenCipherSprite;
}

} // namespace Quarrow::KH2::Puzzles::CH2::PZ6::CipherPuzzleState2
