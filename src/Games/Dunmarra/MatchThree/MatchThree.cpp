#include "MatchThree.h"

#include "Levels.h"

namespace com::Quarrow::DQ::Match3Puzzle {

using enum PuzzleState;

COMPONENT(PuzzleStateController, ResetGame)
COMPONENT(TutorialManager, TutorialStart, TutStage1To2, TutorialEnd)

PuzzleStateController::PuzzleStateController()
    : StateController({.completion = cButtonsBackFirst, .hides = Buttons::Both, .resetsToStart = false, .pausesUnder = cAnyCover},
                      {.replay = {INIT}, .completes = false}) {}

bool PuzzleStateController::SetUp() {
    Ref<LevelLoader> levels = Owner()->GetBelow<LevelLoader>();
    levels->m_BoardController->SetUp();
    for (const std::string& fault : {levels->m_LevelData->Fault(), Owner()->GetBelow<SymbolCollect>()->Fault()})
        if (!fault.empty())
            return WrongData("{}", fault);
    if (Owner()->GetBelow<MoveCounter>()->m_TurnCount->Count.size() < cLevels)
        return WrongData("Count needs three levels");
    m_TutorialManager->Initialize(levels->m_LevelData->HasTutorial());
    return true;
}

void PuzzleStateController::ResetGame() {
    m_TutorialManager->Abandon();
    StateController::ResetGame();
}

void PuzzleStateController::OnState(PuzzleState state) {
    if (state == INIT)
        m_CurrentLevel = 0;
    else if (state == TUTORIAL_END || state == TUTORIAL_MAKE_ALL_SWIPABLE)
        mLevel1Title = Schedule(ShowLevel1Title());
    else if (state == RESUME && mLevel1Title.IsRunning())
        JumpStartLevel1();
    else if (state == RESET || state == SKIP)
        SetShown(mLevel1Text, false);
}

Routine PuzzleStateController::ShowLevel1Title() {
    Lock busy = Busy();
    co_await Seconds(0.5);
    co_await ShowTitle(mLevel1Text);
    Raise(MAKE_ALL_GEMS_SWIPABLE);
}

void PuzzleStateController::JumpStartLevel1() {
    mLevel1Title.Stop();
    SetShown(mLevel1Text, false);
    Raise(MAKE_ALL_GEMS_SWIPABLE);
}

Routine PuzzleStateController::ShowTitle(Ref<Object> title) {
    Ref<Label> text = title ? title->GetBelow<Label>(true) : nullptr;
    Play(FadeTo(text, 0, 0));
    SetShown(title, true);
    co_await Play(FadeTo(text, 1, 1, {.ease = Ease::Linear}));
    co_await Seconds(0.5);
    co_await Play(FadeTo(text, 0, 1, {.ease = Ease::Linear}));
    SetShown(title, false);
}

// ---- The tutorial ----

static void SetHelpsAlive(bool alive) {
    using enum BarButton;
    Puzzle::SetBarAlive({Hint, Skip, Walkthrough, Settings, Store}, alive);
}

void TutorialManager::Initialize(bool isOffered) {
    _WhetherTutorialIsOn = true;
    _TutStage = 0;
    ShowOnly({});
    SetHelpsAlive(false);
    After(1.5, [this, isOffered] {
        if (isOffered && _Tut0AskWhetherToStart && _Tut1Taskbar && _Tut4MovesLeft)
            ShowOnly(_Tut0AskWhetherToStart);
        else
            TutorialEnd();
    });
}

// All puzzles share the bar, so its buttons work again while this board is closed.
void TutorialManager::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SKIP)
        Abandon();
    if (!_WhetherTutorialIsOn)
        return;
    if (state == PAUSE || state == RESUME)
        SetHelpsAlive(state == PAUSE);
    else if (state == TUTORIAL_GOTO_NEXT)
        Schedule(GoToNext());
}

void TutorialManager::TutorialStart() {
    Raise(TUTORIAL_START);
    Raise(HIDE_MOVES_LEFT);
    _TutStage = 1;
    ShowOnly(_Tut1Taskbar);
}

void TutorialManager::TutStage1To2() {
    ShowOnly(_Tut2HoldAndDrag);
    _TutStage = 2;
    Raise(TUTORIAL_BOARD_RESET);
    ShowPointer(mTutStage2Pointer, {mTutStage2PointerPos0, mTutStage2PointerPos1, mTutStage2PointerPos2});
}

Routine TutorialManager::GoToNext() {
    Puzzle::Lock busy = Game()->Busy();
    mPointerLoop.Stop();
    co_await Seconds(0.5);
    if (_TutStage == 2) {
        ShowOnly(_Tut3HorVerDia);
        _TutStage = 3;
        Raise(TUTORIAL_BOARD_RESET);
        ShowPointer(mTutStage3Pointer, {mTutStage3PointerPos0, mTutStage3PointerPos1, mTutStage3PointerPos2});
    } else {
        ShowOnly(_Tut4MovesLeft);
        Raise(SHOW_MOVES_LEFT);
        _TutStage = 4;
    }
}

void TutorialManager::TutorialEnd() {
    Abandon();
    Raise(_TutStage == 4 ? TUTORIAL_END : TUTORIAL_MAKE_ALL_SWIPABLE);
    Raise(MAKE_ALL_GEMS_NON_SWIPABLE);
    Raise(SHOW_MOVES_LEFT);
}

void TutorialManager::Abandon() {
    mPointerLoop.Stop();
    ShowOnly({});
    if (std::exchange(_WhetherTutorialIsOn, false))
        SetHelpsAlive(true);
}

void TutorialManager::ShowOnly(Ref<Object> panel) {
    Games::ShowOnly({_Tut0AskWhetherToStart, _Tut1Taskbar, _Tut2HoldAndDrag, _Tut3HorVerDia, _Tut4MovesLeft}, panel);
}

void TutorialManager::ShowPointer(Ref<Object> pointer, const std::array<Vec2, 3>& way) {
    mPointerLoop.Stop();
    mPointerLoop = Schedule([this, pointer, way]() -> Routine {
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
