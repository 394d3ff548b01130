/*
 * Each tap on an arrow turns one of two rows of five patterns by a cell, then compares the middles
 * with the pair of the current level; the fifth match wins, and the clock running out loses.
 * mTopPatterns and mBottomPatterns hold the order, while the tests read the cells, so ShowPatterns
 * has to follow a change of order. mIsTimeUp divides the taps: StartPuzzle needs it set, the
 * arrows need it clear. InitGame lays the asked rows before the turning ones, because the latter
 * are tested against the former.
 */
#include "ZagrebAlarm.h"

namespace Quarrow::OZC::ZagrebHackingPuzzle {

COMPONENT(PatternItem)
COMPONENT(ArrowClickEventHandler)
COMPONENT(HackingPuzzleStartHandler)
INTERFACE(HackingRace)
COMPONENT(ZagrebHackingPuzzleManager, StartPuzzle)

static constexpr size_t cPatterns = 5, cMiddle = 2; // patterns in a row
static constexpr int cLevels = 5;
static constexpr Color cGreen = {0, 1, 0, 1}, cGrey = {0.5f, 0.5f, 0.5f, 1};

// ---- The parts ----

void PatternItem::Created() {
    if (!m_PatternSprite)
        m_PatternSprite = Get<SpriteRenderer>();
}

void PatternItem::SetData(int index, Ref<Sprite> sprite) {
    m_Index = index;
    m_PatternSprite->_Sprite = sprite;
    m_PatternSprite->SetEnabled(true);
}

void PatternItem::SetBorderColor(bool isEnabled) { SetColor(m_BorderSprite, isEnabled ? Color() : cGrey); }

void ArrowClickEventHandler::OnPointerClick(PointerEvent&) { Game()->OnArrowClicked(m_CurrentArrow); }

void ArrowClickEventHandler::Created() {
    // Frame darkens from this kept colour. Multiplying the picture's present colour instead would
    // make it darker with each frame.
    if (Ref<SpriteRenderer> picture = Picture())
        mColor = picture->_Color;
}

void ArrowClickEventHandler::Frame() { SetColor(Picture(), Game()->CanMove() ? mColor : mColor * cGrey); }

void HackingPuzzleStartHandler::OnPointerClick(PointerEvent&) { Game()->StartPuzzle(); }

// ---- A game begins ----

HackingRace::HackingRace(PuzzleRules rules) : Puzzle(std::move(rules)) {
    mRules.completion = {Announce::HudOff, Announce::Completed};
    mRules.pausesUnder = cAnyCover;
}

bool HackingRace::SetUp() {
    for (Patterns* row : {&m_TopInteractableItems, &m_BottomInteractableItems, &m_TopResultItems, &m_BottomResultItems}) {
        if (row->size() < cPatterns)
            return WrongData("needs {} cells in each row", cPatterns);
        // ShowPatterns takes a pattern for each cell, so a longer row would read past the five.
        row->resize(cPatterns);
    }
    std::set<int> indexes; // no game has the same pattern twice
    // The set finds the repeats and counts what is left: indexes 1, 2, 2, 3 leave three patterns,
    // too few for a game. The first of each index stays.
    std::erase_if(m_ReferencePatternSpriteList,
                  [&](const Ref<PatternItem>& pattern) { return !indexes.insert(pattern->m_Index).second; });
    if (indexes.size() < cPatterns)
        return WrongData("needs {} or more patterns that differ in their m_Index", cPatterns);
    return true;
}

// The start screen comes only once. A reset, and a new opening after a win, begin a game at once.
void HackingRace::LayOut() {
    if (IsOpening() && !mIsReplay) {
        mIsTimeUp = true;
        ShowStartRoot(_PuzzleStartScreen);
    } else {
        InitGame();
    }
}

void HackingRace::ShowStartRoot(Ref<Object> screen) {
    SetShown(_PuzzleStartRoot, !!screen);
    _PuzzleStartScreen->SetActive(screen == _PuzzleStartScreen);
    _PuzzleFailedScreen->SetActive(screen == _PuzzleFailedScreen);
}

void HackingRace::StartPuzzle() {
    if (TakesInput() && mIsTimeUp)
        InitGame();
}

void HackingRace::InitGame() {
    ShowStartRoot(nullptr);
    SetShown(_GreenOverlay, false);
    Random::Shuffle(m_ReferencePatternSpriteList);
    mTopPatterns.assign(m_ReferencePatternSpriteList.begin(), m_ReferencePatternSpriteList.begin() + cPatterns);
    mBottomPatterns = mTopPatterns;
    // Set before the rows are laid: after a win the level is five, and IsRight would look past the
    // last cell.
    mCurrentLevel = 0;
    LoadResultBlocks();
    LoadInteractableBlocks();
    SetBorders();
    mIsTimeUp = false;
    mTimer = Play(NumberTo(1, 0, _timerDuration, [this](float value) { SetFillBar(value); },
                           {.ease = Ease::Linear, .complete = [this] { Schedule(PuzzleFailed()); }}));
}

// ---- Rows ----

static void ShowPatterns(const HackingRace::Patterns& patterns, const HackingRace::Patterns& cells) {
    for (size_t cell = 0; cell < cells.size(); cell++)
        cells[cell]->SetData(patterns[cell]->m_Index, patterns[cell]->m_Sprite);
}

// The list is shuffled in place, but the cells keep their own index and sprite. So the asked rows
// stay when the same lists are shuffled again for the turning rows.
static void SetPatternData(HackingRace::Patterns& patterns, const HackingRace::Patterns& cells) {
    Random::Shuffle(patterns);
    ShowPatterns(patterns, cells);
}

// The two rows are never the same.
void HackingRace::LoadResultBlocks() {
    SetPatternData(mTopPatterns, m_TopResultItems);
    do
        SetPatternData(mBottomPatterns, m_BottomResultItems);
    while (mBottomPatterns == mTopPatterns);
}

// The two rows differ here too, and the lower one doesn't begin with the pattern that is asked for.
void HackingRace::LoadInteractableBlocks() {
    SetPatternData(mTopPatterns, m_TopInteractableItems);
    // IsRight reads the cells, so each try is shown before it is tested. With five different
    // patterns, 96 of the 120 orders have another one in the middle, and the loop soon ends.
    do
        SetPatternData(mBottomPatterns, m_BottomInteractableItems);
    while (mBottomPatterns == mTopPatterns || IsRight(m_BottomInteractableItems, m_BottomResultItems));
}

// At level 2, cells 0 and 1 are green and faint, cell 2 is at full strength, and 3 and 4 are grey
// and faint. At level 5 all are green and faint.
void HackingRace::SetBorders() {
    for (int level = 0; level < cLevels; level++) {
        const bool isCurrent = level == mCurrentLevel;
        m_TopResultItems[level]->SetBorderColor(isCurrent);
        if (level < mCurrentLevel)
            SetColor(m_TopResultItems[level]->m_BorderSprite, cGreen);
        m_TopResultItems[level]->SetPatternAlpha(isCurrent ? 1 : 0.25f);
        m_BottomResultItems[level]->SetPatternAlpha(isCurrent ? 1 : 0.25f);
    }
}

// ---- A tap ----

void HackingRace::OnArrowClicked(Arrows arrow) {
    if (!CanMove())
        return;
    PlaySound(_arrowTapSound);
    Schedule(Rest(0.5));
    RotateArray(arrow);
    CheckLevelStatus();
}

void HackingRace::RotateArray(Arrows arrow) {
    const bool isTop = arrow == Arrows::TopLeft || arrow == Arrows::TopRoght;
    const bool isLeft = arrow == Arrows::TopLeft || arrow == Arrows::BottomLeft;
    Patterns& patterns = isTop ? mTopPatterns : mBottomPatterns;
    // The given cell becomes the first: A B C D E turns left into B C D E A, and right into E A B
    // C D.
    std::ranges::rotate(patterns, isLeft ? patterns.begin() + 1 : patterns.end() - 1);
    ShowPatterns(patterns, isTop ? m_TopInteractableItems : m_BottomInteractableItems);
}

bool HackingRace::IsRight(const Patterns& row, const Patterns& results) const {
    return row[cMiddle]->m_Index == results.at(mCurrentLevel)->m_Index;
}

void HackingRace::CheckLevelStatus() {
    if (!IsRight(m_TopInteractableItems, m_TopResultItems) || !IsRight(m_BottomInteractableItems, m_BottomResultItems))
        return;
    // A second match can come while the light still shows. The older routine is stopped, or it
    // would let the clock run on before the newer light is out.
    mFlash.Stop();
    mFlash = Schedule(DelayForCorrectMatch());
    mCurrentLevel++;
    SetBorders();
    if (mCurrentLevel < cLevels)
        LoadInteractableBlocks();
    else
        Completed();
}

// The clock stops while the green light shows, but the player can already turn the rows for the next pair.
Routine HackingRace::DelayForCorrectMatch() {
    PlaySound(_levelCompleteSound);
    mTimer.Pause();
    co_await ShowFor(_GreenOverlay, 1);
    mTimer.Resume();
}

Arrows HackingRace::Wanted() const {
    // Left turns alone are enough: a pattern in cell 1 reaches cell 2 after four. The upper row
    // comes first, and turning the lower one doesn't disturb it.
    return IsRight(m_TopInteractableItems, m_TopResultItems) ? Arrows::BottomLeft : Arrows::TopLeft;
}

// ---- The clock ----

void HackingRace::SetFillBar(float value) {
    static constexpr Color cCyan = {0, 1, 1, 1}, cYellow = {1, 0.92156863f, 0.015686275f, 1}, cRed = {1, 0, 0, 1};
    if (m_FillImage)
        m_FillImage->SetScale({m_FillImage->Scale().x, value * (m_FullFillImage ? m_FullFillImage->Scale().y : 1)});
    // With 40 seconds the bar turns yellow when 20 are left and red when 10 are left.
    SetColor(m_FillSprite, value > 0.5f ? cCyan : value > 0.25f ? cYellow : cRed);
}

Routine HackingRace::PuzzleFailed() {
    // Set before the wait, so that the arrows are dead during the second before the failed screen.
    mIsTimeUp = true;
    PlaySound(_failSound);
    co_await Seconds(1);
    ShowStartRoot(_PuzzleFailedScreen);
}

void HackingRace::ShowSolved() {
    ShowStartRoot(nullptr);
    mCurrentLevel = cLevels;
    SetBorders();
}

void HackingRace::Solved() {
    // A clock that ran on would end in PuzzleFailed after the win.
    mTimer.Kill();
    mIsReplay = true;
}

} // namespace Quarrow::OZC::ZagrebHackingPuzzle
