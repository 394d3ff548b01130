/*
 * Builds a level's dials from its layout, turns the finger's way into dials for the board's chain,
 * and runs the passage from a won level to the next. Deal loads the present level again until the
 * board has a move. WinLevel clears the board and, unless the level was the last, raises the level
 * number and calls the game's BeginLevel, which leads back to Deal.
 */
#include "Levels.h"

namespace com::Quarrow::DQ::Match3Puzzle {

COMPONENT(LevelLoader)
COMPONENT(SwipeController)
COMPONENT(LevelController)

// ---- A level's dials ----

void LevelLoader::LoadLevel() {
    const int index = Game()->m_CurrentLevel;
    // This destroys whatever hangs under the dials' parent, so it has to run before the new dials
    // are made.
    ClearDials();
    ShowOnly(m_Grids, index);
    InitDials(m_LevelData->GetLevelDataItem(index));
    // A level without an entry in these lists keeps the place or scale the parent already has,
    // even if the level before set it.
    if (index < std::ssize(m_LevelData->_SymbolsParentPos))
        m_DialParent->SetLocalPosition(m_LevelData->_SymbolsParentPos[index]);
    if (index < std::ssize(m_LevelData->_SymbolsParentScale))
        m_DialParent->SetScale(m_LevelData->_SymbolsParentScale[index]);
}

void LevelLoader::InitDials(const LevelDataItem& level) {
    Games::Grid places = level.Grid;
    places.pitch = {m_GridTileSize, -m_GridTileSize};
    // With the default offset and tile size, 5 columns and 4 rows give (1 - 5, -1 + 4) / 2 = (-2,
    // 1.5). The columns then run from -2 to 2 and the rows from 1.5 down to -1.5.
    places.first = (m_OffsetPosition + Vec2(-places.columns, places.rows)) * (m_GridTileSize / 2);
    m_BoardController->ActiveDials = GridOf<Ref<Dial>>(places);
    m_BoardController->MaxColor = level.MaxColor;
    for (Cell cell : places.Cells()) {
        const int code = level.Grid[cell];
        // These two codes ask for a random colour, which is added to them: 10 and a drawn 3 make
        // 13, colour 3 in vines.
        const bool isRandom = code == static_cast<int>(DialType::NORMAL) || code == static_cast<int>(DialType::VINE);
        m_BoardController->ActiveDials[cell] =
            m_BoardController->MakeDial(isRandom ? code + Random::Int(0, level.MaxColor) : code, cell);
    }
}

void LevelLoader::ClearDials() {
    // Emptied first, so that the board keeps no reference to a dial that is being destroyed.
    m_BoardController->ActiveDials = {};
    for (const Ref<Object>& dial : m_DialParent->Children())
        dial->Destroy();
}

void LevelLoader::DeactivateAllGrids() { ShowAll(m_Grids, false); }

void LevelLoader::SetSwipable(bool swipable) {
    for (const Ref<Dial>& dial : m_BoardController->ActiveDials.Values())
        dial->_IsSwipable = swipable;
}

// The second level shows its wildcards before it takes a chain.
Routine LevelLoader::ScaleUpMultiColored() {
    const LevelDataItem level = m_LevelData->GetLevelDataItem(Game()->m_CurrentLevel);
    for (Cell cell : level.Grid.Cells())
        if (level.Grid[cell] == static_cast<int>(DialType::MULTI_COLOR)) {
            Ref<Object> dial = m_BoardController->ActiveDials[cell]->Owner();
            dial->SetSiblingIndex(m_DialParent->ChildCount() - 1); // draws it in front of its neighbours
            Play(Sequence().Append(ScaleTo(dial, 1.5f, 0.5f)).Interval(0.5f).Append(ScaleTo(dial, 1, 0.5f)));
        }
    // The wildcards swell at the same time, each for 0.5 + 0.5 + 0.5 seconds, so one wait covers
    // them.
    co_await Seconds(1.5);
}

// Only the dials of the guided chain can be joined.
void LevelLoader::ResetLevelForTutorial(int stage) {
    // Cells are column, row. Stage 2 joins {2, 4}, {3, 4} and {3, 3}, and stage 3 the slanting {2,
    // 3}, {3, 2} and {4, 1}. The ways of the pointers in TutorialManager follow the same dials, so
    // change them together.
    static const std::map<int, std::set<Cell>> cGuided = {{2, {{3, 3}, {2, 4}, {3, 4}}}, {3, {{4, 1}, {3, 2}, {2, 3}}}};
    const GridOf<int> codes = m_LevelData->GetLevelDataItem(cTutorialLayout).Grid;
    // The loop passes over rocks and over dials outside a smaller tutorial grid, so they are
    // barred here first. Stage 1 has no guided chain, and leaves them all barred.
    SetSwipable(false);
    for (Cell cell : codes.Cells())
        if (codes[cell] != static_cast<int>(DialType::ROCK)) {
            Ref<Dial> dial = m_BoardController->ActiveDials[cell];
            dial->Init(codes[cell], cell);
            dial->_IsSwipable = cGuided.contains(stage) && cGuided.at(stage).contains(cell);
        }
}

// ---- The finger ----

// The finger is followed even while the board takes no touches: a press during a fall may draw a chain once the dials have
// settled.
void SwipeController::OnPointerDown(PointerEvent& event) {
    mFinger.Begin(event.board);
    // Forgotten at each press, so that a new press on the dial touched last selects it again.
    mTouched = {};
    Touch(event.board);
}

void SwipeController::OnDrag(PointerEvent& event) {
    for (Vec2 place : mFinger.MoveTo(event))
        Touch(place);
}

void SwipeController::OnPointerUp(PointerEvent& event) {
    // A forced end drops the chain even while the board takes no touches; a finger lifted by the
    // player is passed on only when it does.
    if (event.forced)
        m_BoardScript->DropChain();
    else if (m_BoardScript->TakesTouches())
        m_BoardScript->OnSwipeExit();
}

void SwipeController::Touch(Vec2 place) {
    // Returning before mTouched is set matters: a dial under a waiting finger still counts as new
    // once the board is ready.
    if (!m_BoardScript->TakesTouches())
        return;
    Ref<Dial> dial = DialAt(place);
    // A gap between dials leaves mTouched alone, so sliding off a dial and back onto it selects it
    // once. Going from one dial to another and back does select the first again.
    if (dial && std::exchange(mTouched, dial) != dial)
        m_BoardScript->OnSwipeItemSelect(dial);
}

Ref<Dial> SwipeController::DialAt(Vec2 place) const {
    const Ref<Object> parent = m_LevelLoaderScript->m_DialParent;
    const Vec2 local = parent->ToLocal(Owner()->BoardToWorld(place));
    // At scale 1 and tile size 1, the circles of side neighbours overlap a little, and the first
    // cell found wins. The corner where four dials meet is 0.71 from each and stays free, so a
    // slanting stroke from middle to middle doesn't catch the dials beside it.
    const float radius = std::max(parent->Scale().x, parent->Scale().y) * 0.58f;
    const GridOf<Ref<Dial>>& dials = m_BoardScript->ActiveDials;
    for (Cell cell : dials.Cells())
        if (Distance(dials.PlaceOf(cell), local) <= radius)
            return dials[cell];
    return {};
}

// ---- From level to level ----

void LevelController::Deal() {
    // A layout may leave no room for a move, and without a limit the loop would then never end.
    static constexpr int cMostDeals = 100;
    for (int deals = 0; deals < cMostDeals; deals++) {
        m_LevelLoader->LoadLevel();
        if (m_BoardController->ResetBaord())
            return;
    }
    LogError("{}: the layout of level {} never has a move", Who(), Game()->m_CurrentLevel + 1);
}

void LevelController::PutShowAway() {
    ShowAll({mLevelCompleteMessageGraphic, mLevelCompleteEffect, Game()->mLevel1Text, mLevel2TextParent, mLevel3TextParent},
            false);
    m_BoardController->PutEffectsAway();
}

Routine LevelController::WinLevel() {
    // A coroutine keeps its locals across each co_await, so this is held until ShowNextLevel has
    // ended too.
    Puzzle::Lock busy = Game()->Busy();
    const bool isLast = Game()->m_CurrentLevel + 1 == cLevels;
    Game()->m_LevelTransition = true;
    if (isLast)
        Game()->moves->StopBlinking();
    co_await Seconds(m_ProgressBarChangeDelay);
    if (!isLast)
        Game()->PlayPuzzleSolvedSound();
    co_await ShowFor(mLevelCompleteMessageGraphic, 1.5);
    m_BoardController->HighlightAllGemsOnGrid();
    co_await Seconds(0.8);
    m_LevelLoader->ClearDials();
    m_LevelLoader->DeactivateAllGrids();
    SetShown(mLevelCompleteEffect, true);
    if (!isLast)
        m_BoardController->m_SymbolCollect->HideLevel();
    co_await Seconds(1);
    SetShown(mLevelCompleteEffect, false);
    if (isLast)
        Game()->Completed();
    else
        co_await ShowNextLevel();
}

Routine LevelController::ShowNextLevel() {
    // Raised before BeginLevel, because Deal loads the layout of the present number. It counts
    // from 0, so 1 is the second level.
    const int level = ++Game()->m_CurrentLevel;
    Game()->BeginLevel();
    co_await Game()->ShowTitle(level == 1 ? mLevel2TextParent : mLevel3TextParent);
    if (level == 1) {
        co_await Seconds(1);
        co_await m_LevelLoader->ScaleUpMultiColored();
    }
}

} // namespace com::Quarrow::DQ::Match3Puzzle
