/*
 * Leads the puzzle from its tutorial through its levels. LayOut deals the present level, and an
 * accepted tutorial recolours those dials stage by stage. However the tutorial ends by itself or
 * by its button, TutorialEnd goes on to BeginLevel1, which frees the dials and shows the first
 * title. A reset or a skip abandons the tutorial instead.
 */
#include "MatchThree.h"

#include "Levels.h"

namespace com::Quarrow::DQ::Match3Puzzle {

COMPONENT(PuzzleStateController, ResetGame)
COMPONENT(TutorialManager, TutorialStart, TutStage1To2, TutorialEnd)

PuzzleStateController::PuzzleStateController()
    : Puzzle({.completion = cButtonsBackFirst, .hides = Buttons::Both, .resetsToStart = false, .pausesUnder = cAnyCover}) {}

bool PuzzleStateController::SetUp() {
    levels = FindOnBoard<LevelController>(*Owner());
    goals = FindOnBoard<SymbolCollect>(*Owner());
    moves = FindOnBoard<MoveCounter>(*Owner());
    levels->m_BoardController->SetUp();
    const Ref<LevelData> layouts = levels->m_LevelLoader->m_LevelData;
    // The first fault that isn't empty refuses the board.
    for (const std::string& fault : {layouts->Fault(), goals->Fault()})
        if (!fault.empty())
            return WrongData("{}", fault);
    if (moves->m_TurnCount->Count.size() < cLevels)
        return WrongData("Count needs three levels");
    // This switches off buttons of the shared bar, so it waits until the data have passed their
    // checks.
    m_TutorialManager->Initialize(layouts->HasTutorial());
    return true;
}

void PuzzleStateController::ResetGame() {
    m_TutorialManager->Abandon();
    Puzzle::ResetGame();
}

void PuzzleStateController::LayOut() {
    // Only an opening goes back to the first level. A reset keeps m_CurrentLevel, so a lost level
    // is played again.
    if (IsOpening())
        m_CurrentLevel = 0;
    else
        levels->PutShowAway();
    BeginLevel();
}

// Also called at each opening and at a close.
void PuzzleStateController::Paused(bool paused) {
    m_TutorialManager->Paused(paused);
    if (paused)
        return;
    // A title that was running when the pause came isn't resumed: it ends here, and the level can
    // start.
    if (mLevel1Title.IsRunning())
        JumpStartLevel1();
    levels->m_BoardController->EndPause();
}

void PuzzleStateController::ShowSolved() {
    m_TutorialManager->Abandon();
    levels->PutShowAway();
    goals->Skip();
    moves->PutAway();
}

// ---- How a level begins ----

void PuzzleStateController::BeginLevel() {
    levels->Deal();
    goals->Reset(false);
    moves->ResetPuzzle();
}

// After the whole tutorial, its dials stay, and the first blue ones count.
void PuzzleStateController::BeginLevel1(bool afterTutorial) {
    if (afterTutorial)
        goals->Reset(true);
    // Unless the tutorial was seen to its end, new dials are dealt at once. After it, ResetBaord
    // is asked first, and new dials come only if those left have no move.
    if (!afterTutorial || !levels->m_BoardController->ResetBaord())
        levels->Deal();
    // The guided stages barred the dials outside their chains, so dials that stay must be freed.
    levels->m_LevelLoader->MakeAllSwipable();
    moves->ShowLabel(true);
    mLevel1Title = Schedule(ShowLevel1Title());
}

Routine PuzzleStateController::ShowLevel1Title() {
    Lock busy = Busy();
    co_await Seconds(0.5);
    co_await ShowTitle(mLevel1Text);
}

void PuzzleStateController::JumpStartLevel1() {
    mLevel1Title.Stop();
    // A stopped routine doesn't reach the line of ShowTitle that hides the title, so it is done
    // here.
    SetShown(mLevel1Text, false);
}

Routine PuzzleStateController::ShowTitle(Ref<Object> title) {
    Ref<Label> text = title ? title->GetBelow<Label>(true) : nullptr;
    // Made transparent before the title is switched on, or the text would flash up with the alpha
    // it had.
    Play(FadeTo(text, 0, 0));
    SetShown(title, true);
    co_await Play(FadeTo(text, 1, 1, {.ease = Ease::Linear}));
    co_await Seconds(0.5);
    co_await Play(FadeTo(text, 0, 1, {.ease = Ease::Linear}));
    SetShown(title, false);
}

// ---- The tutorial ----

static constexpr int cNoPanel = -1;

static void SetHelpsAlive(bool alive) {
    using enum BarButton;
    Puzzle::SetBarAlive({Hint, Skip, Walkthrough, Settings, Store}, alive);
}

void TutorialManager::Initialize(bool isOffered) {
    _WhetherTutorialIsOn = true;
    _TutStage = 0;
    ShowPanel(cNoPanel);
    SetHelpsAlive(false);
    After(1.5, [this, isOffered] {
        // Without an offer, or without one of these panels, the tutorial counts as refused:
        // _TutStage is still 0, so TutorialEnd calls BeginLevel1(false).
        if (isOffered && _Tut0AskWhetherToStart && _Tut1Taskbar && _Tut4MovesLeft)
            ShowPanel(0);
        else
            TutorialEnd();
    });
}

// All puzzles share the bar, so its buttons work again while this board is closed.
void TutorialManager::Paused(bool paused) {
    if (_WhetherTutorialIsOn)
        SetHelpsAlive(paused);
}

void TutorialManager::TutorialStart() { GoTo(1); }
void TutorialManager::TutStage1To2() { GoTo(2); }

Routine TutorialManager::GoToNext() {
    mPointerLoop.Stop();
    co_await Seconds(0.5);
    GoTo(_TutStage + 1);
}

void TutorialManager::GoTo(int stage) {
    _TutStage = stage;
    ShowPanel(stage);
    Game()->moves->ShowLabel(stage == 4);
    // Stage 4 only points at the moves. It leaves the dials as the last guided chain left them,
    // for BeginLevel1 to go on with.
    if (stage < 4)
        Game()->levels->m_LevelLoader->ResetLevelForTutorial(stage);
    if (stage == 2)
        ShowPointer(mTutStage2Pointer, {mTutStage2PointerPos0, mTutStage2PointerPos1, mTutStage2PointerPos2});
    if (stage == 3)
        ShowPointer(mTutStage3Pointer, {mTutStage3PointerPos0, mTutStage3PointerPos1, mTutStage3PointerPos2});
}

void TutorialManager::TutorialEnd() {
    // The tutorial must be off before the level begins, since the parts of the board ask for it.
    // Abandon leaves _TutStage as it is, so 4 still tells that the last stage was reached.
    Abandon();
    Game()->BeginLevel1(_TutStage == 4);
}

void TutorialManager::Abandon() {
    mPointerLoop.Stop();
    ShowPanel(cNoPanel);
    // The exchange wakes the buttons only if the tutorial was on, so a later reset or skip leaves
    // the bar alone.
    if (std::exchange(_WhetherTutorialIsOn, false))
        SetHelpsAlive(true);
}

void TutorialManager::ShowPanel(int stage) {
    // The stage is the index into this list, so the order counts; cNoPanel matches none and hides
    // them all.
    ShowOnly(std::vector{_Tut0AskWhetherToStart, _Tut1Taskbar, _Tut2HoldAndDrag, _Tut3HorVerDia, _Tut4MovesLeft}, stage);
}

void TutorialManager::ShowPointer(Ref<Object> pointer, const std::array<Vec2, 3>& way) {
    mPointerLoop.Stop();
    // The lambda copies the way, because the loop runs on after the caller's array is gone. One
    // round takes 0.75 + 0.75 + 0.5 = 2 seconds.
    mPointerLoop = Schedule([this, pointer, way]() -> Routine {
        // Shown once, outside the loop, so that a pointer hidden by TutMakePointerDisappear stays
        // hidden while the loop goes on moving it.
        SetShown(pointer, true);
        for (;;) {
            Play(LocalMoveTo(pointer, way[0], 0));
            for (Vec2 corner : {way[1], way[2]})
                co_await Play(LocalMoveTo(pointer, corner, 0.75f, {.ease = Ease::Linear}));
            co_await Seconds(0.5);
        }
    });
}

void TutorialManager::TutMakePointerDisappear() {
    if (WantsChain())
        SetShown(_TutStage == 2 ? mTutStage2Pointer : mTutStage3Pointer, false);
}

} // namespace com::Quarrow::DQ::Match3Puzzle
