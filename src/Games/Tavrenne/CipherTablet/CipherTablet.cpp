#include "CipherTablet.h"

namespace Quarrow::KH2::Puzzles::CH2::PZ6::CipherPuzzleState2 {

DATA_ASSET(tabletlevelData)
COMPONENT(SymbolState)
COMPONENT(TabletHandler)
COMPONENT(MoveCipher)
COMPONENT(CipherStateTwoManager, PlayCipherOpen, PlayLevelChangeSound)

static constexpr int cGridSize = 5;
static constexpr size_t cLevels = 2;

// ---- A hole ----

Ref<SymbolState> TabletHandler::SymbolBelow() const { return PieceAt<SymbolState>(Owner()->Position()); }

bool TabletHandler::RaycastSymbol() const {
    Ref<SymbolState> symbol = SymbolBelow();
    return symbol && symbol->SymbolType == mType;
}

void TabletHandler::CheckRay(int level) {
    Ref<SymbolState> symbol = SymbolBelow();
    if (symbol == temp)
        return;
    ForgetSymbol();
    temp = symbol;
    if (temp && temp->Symbollevel == level)
        temp->CheckGlow(true);
}

void TabletHandler::ForgetSymbol() {
    if (Ref<SymbolState> symbol = std::exchange(temp, nullptr))
        symbol->CheckGlow(false);
}

// ---- The device ----

void MoveCipher::Reset() {
    BackToStart();
    m_GlowFeedback->SetActive(false);
    m_GlowFeedback2->SetActive(false);
    ShowAll(HighlightSymbols, false);
    m_level->Owner()->SetLocalPosition(m_BackPos->LocalPosition());
    SetLevel(0);
    Schedule(IntroLevel());
}

void MoveCipher::SetLevel(int level) {
    m_currentLevel = level;
    m_level->_Sprite = levelSprites[level];
    for (const Ref<TabletHandler>& hole : m_TabletSymbols)
        hole->Owner()->Destroy();
    m_TabletSymbols.clear();
    for (int cell = 0; cell < cGridSize * cGridSize; cell++) {
        int type = levelData->m_TypeLevels[cell].Types[level];
        if (type < 1)
            continue;
        Vec2 place = firstSymbolPos->LocalPosition() + Vec2(width * (cell % cGridSize), height * (cell / cGridSize));
        m_TabletSymbols.push_back(Spawn(prefabtabletSymbol, Owner(), place));
        m_TabletSymbols.back()->Expect(type);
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
    Ref<Object> glow = m_currentLevel == 0 ? m_GlowFeedback : m_GlowFeedback2;
    glow->SetActive(true);
    co_await Play(LocalMoveTo(m_level->Owner(), m_BackPos->LocalPosition(), 1));
}

// ---- Dragging it ----

bool MoveCipher::Grip() { return Game()->TakesInput(); }

Vec2 MoveCipher::Limit(Vec2 place) const { return Clamped(place, {PlaceOf(m_Minpos), PlaceOf(m_MaxPos)}); }

void MoveCipher::LetGo(bool forced) {
    if (forced)
        checkforSymbolGlow();
    else if (CheckforSymbols())
        Schedule(WinLevel());
}

void MoveCipher::checkforSymbolGlow() const {
    for (const Ref<TabletHandler>& hole : m_TabletSymbols)
        hole->CheckRay(m_currentLevel);
}

bool MoveCipher::CheckforSymbols() const { return std::ranges::all_of(m_TabletSymbols, &TabletHandler::RaycastSymbol); }

void MoveCipher::SymbolOff() const { std::ranges::for_each(m_TabletSymbols, &TabletHandler::ForgetSymbol); }

Routine MoveCipher::WinLevel() {
    Puzzle::Lock busy = Game()->Busy();
    bool isLast = m_currentLevel + 1 == cLevels;
    if (isLast)
        Game()->Announce(Announce::HudOff);
    SymbolOff();
    PutOn(m_finalPositions[m_currentLevel]);
    Ref<Object> highlight = HighlightSymbols[m_currentLevel];
    highlight->SetActive(true);
    Game()->PlayLevelChangeSound();
    co_await Seconds(1);
    highlight->SetActive(false);
    if (!isLast)
        Game()->PlayCipherOpen();
    co_await SlideOut();
    if (!isLast) {
        SetLevel(m_currentLevel + 1);
        co_await SlideIn();
    }
    m_GlowFeedback->SetActive(false);
    m_GlowFeedback2->SetActive(false);
    if (isLast)
        Game()->Completed();
}

void MoveCipher::SkippingGame() {
    SymbolOff();
    m_GlowFeedback->SetActive(false);
    m_GlowFeedback2->SetActive(false);
    m_level->Owner()->SetLocalPosition(Front()->LocalPosition());
    PutOn(m_finalPositions[m_currentLevel]);
    HighlightSymbols[m_currentLevel]->SetActive(true);
}

// ---- The board ----

bool CipherStateTwoManager::SetUp() {
    const std::vector<TabletLevel>& cells = m_cipher->levelData->m_TypeLevels;
    if (cells.size() < cGridSize * cGridSize ||
        !std::ranges::all_of(cells, [](const TabletLevel& cell) { return cell.Types.size() >= cLevels; }) ||
        std::min({m_cipher->levelSprites.size(), m_cipher->m_finalPositions.size(), m_cipher->HighlightSymbols.size()}) < cLevels)
        return WrongData("it needs 25 cells, and sheets, final positions and highlights for two levels");
    mClosedSprite = m_cipher->Get<SpriteRenderer>()->_Sprite;
    return true;
}

void CipherStateTwoManager::LayOut() {
    m_cipher->Get<SpriteRenderer>()->_Sprite = mClosedSprite;
    OpenState->SetActive(false);
    m_cipher->Reset();
}

void CipherStateTwoManager::Solved() {
    m_cipher->Get<SpriteRenderer>()->_Sprite = m_OpenCipherSprite;
    OpenState->SetActive(true);
}

} // namespace Quarrow::KH2::Puzzles::CH2::PZ6::CipherPuzzleState2
