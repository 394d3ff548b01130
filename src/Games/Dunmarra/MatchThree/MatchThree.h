#pragma once
// Dials of six colours. The player draws a finger over three or more neighbours of one colour; they vanish, those above fall, and
// new ones drop in. Each of three levels asks for so many dials of some colours, within so many moves. Solved after the third.
// The board gives the id.
#include "Games/Base/StateController.h"

namespace com::Quarrow::DQ::Match3Puzzle {

enum class PuzzleState {
    INIT,
    RESET, // the present level begins again
    PAUSE,
    RESUME,
    NO_MORE_MOVES,
    LEVEL_FAILED,
    LEVEL_COMPLETED,
    SKIP,
    COMPLETED, // the last level is won: its show begins
    TUTORIAL_START,
    TUTORIAL_END,
    TUTORIAL_BOARD_RESET,
    TUTORIAL_GOTO_NEXT,
    TUTORIAL_MAKE_ALL_SWIPABLE, // the player ends the tutorial before its last step
    ACTIVATE_OBJECTIVES_OF_NEXT_LEVEL,
    MAKE_ALL_GEMS_SWIPABLE,
    MAKE_ALL_GEMS_NON_SWIPABLE,
    HIDE_MOVES_LEFT,
    SHOW_MOVES_LEFT,
};

// Asks whether the player wants to be shown the game, and shows it on a layout of its own: the goals, a chain round a corner, a
// slanting one, and the moves.
class TutorialManager : public StateListener<PuzzleState> {
public:
    Ref<Object> FIELD(_Tut0AskWhetherToStart);
    Ref<Object> FIELD(_Tut1Taskbar);
    Ref<Object> FIELD(_Tut2HoldAndDrag);
    Ref<Object> FIELD(_Tut3HorVerDia);
    Ref<Object> FIELD(_Tut4MovesLeft);
    Ref<Object> FIELD(mTutStage2Pointer); // a hand that shows the way of the chain, in its parent's units
    Vec2 FIELD(mTutStage2PointerPos0, {0.17f, -5.04f});
    Vec2 FIELD(mTutStage2PointerPos1, {2.06f, -5.04f});
    Vec2 FIELD(mTutStage2PointerPos2, {2.06f, -2.78f});
    Ref<Object> FIELD(mTutStage3Pointer);
    Vec2 FIELD(mTutStage3PointerPos0, {0.13f, -2.93f});
    Vec2 FIELD(mTutStage3PointerPos1, {1.97f, -1.1f});
    Vec2 FIELD(mTutStage3PointerPos2, {3.83f, 0.73f});

    void Initialize(bool isOffered);
    void TutMakePointerDisappear();
    void Abandon(); // called at a reset or a skip, because the board is another one then

    // ---- For its buttons ----
    void TutorialStart();
    void TutStage1To2();
    void TutorialEnd();

    bool _WhetherTutorialIsOn = false;
    int _TutStage = 0; // the question, the goals, two guided chains, the moves
    bool WantsChain() const { return _TutStage == 2 || _TutStage == 3; }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ShowOnly(Ref<Object> panel);
    void ShowPointer(Ref<Object> pointer, const std::array<Vec2, 3>& way);
    Routine GoToNext();

    RoutineTicket mPointerLoop;
};

class PuzzleStateController : public StateController<PuzzleState> {
public:
    Ref<Object> FIELD(mLevel1Text); // its child is the text
    Ref<TutorialManager> REQUIRED(m_TutorialManager);
    Ref<SoundClip> FIELD(m_TapSound);
    Ref<SoundClip> FIELD(m_SelectSound);
    Ref<SoundClip> FIELD(m_TrailEffectOnDialsMatchSound);
    Ref<SoundClip> FIELD(m_LevelFailedSound);
    Ref<SoundClip> FIELD(m_GemsShuffledSound);
    Ref<SoundClip> FIELD(m_PuzzleSolvedSound);
    Ref<SoundClip> FIELD(m_GemsHighlightCorrectMoveSound);
    Ref<SoundClip> FIELD(m_MovesLeftBlinkingSound);

    PuzzleStateController();

    void ResetGame() override; // also called by the button of a lost level
    void JumpStartLevel1();    // ends its title at once

    void PlayTapSound() const { PlaySound(m_TapSound); }
    void PlaySelectSound() const { PlaySound(m_SelectSound); }
    void PlayTrailEffectOnDialsMatchSound() const { PlaySound(m_TrailEffectOnDialsMatchSound); }
    void PlayLevelFailedSound() const { PlaySound(m_LevelFailedSound); }
    void PlayGemsShuffledSound() const { PlaySound(m_GemsShuffledSound); }
    void PlayPuzzleSolvedSound() const { PlaySound(m_PuzzleSolvedSound); }
    void PlayGemsHighlightCorrectMoveSound() const { PlaySound(m_GemsHighlightCorrectMoveSound); }
    void PlayMovesLeftBlinkingSound() const { PlaySound(m_MovesLeftBlinkingSound); }

    Routine ShowTitle(Ref<Object> title); // fades in and out

    int m_CurrentLevel = 0;         // from 0
    bool m_LevelTransition = false; // the level is won or lost, and takes no chain
    SHOWN(m_CurrentLevel);

private:
    void Created() override { OnStateChange.Listen(this, &PuzzleStateController::OnState); } // before all parts
    bool SetUp() override;
    void OnState(PuzzleState state);
    Routine ShowLevel1Title();

    RoutineTicket mLevel1Title; // a pause cuts it short
};

// A part of the board, which reaches the entry class and the tutorial.
class Part : public StateListener<PuzzleState> {
protected:
    Ref<PuzzleStateController> Manager() const { return Owner()->GetAbove<PuzzleStateController>(); }
    bool IsTutorialOn() const { return Manager()->m_TutorialManager->_WhetherTutorialIsOn; }
};

} // namespace com::Quarrow::DQ::Match3Puzzle
