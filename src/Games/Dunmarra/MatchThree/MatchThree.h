#pragma once
// Dials of six colours. The player draws a finger over three or more neighbours of one colour; they vanish, those above fall, and
// new ones drop in. Each of three levels asks for so many dials of some colours, within so many moves. Solved after the third.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace com::Quarrow::DQ::Match3Puzzle {

class LevelController;
class MoveCounter;
class PuzzleStateController;
class SymbolCollect;

// Asks whether the player wants to be shown the game, and shows it on a layout of its own: the goals, a chain round a corner, a
// slanting one, and the moves.
class TutorialManager : public Piece<PuzzleStateController> {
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
    Routine GoToNext(); // after a guided chain
    void Paused(bool paused);
    void Abandon(); // called at a reset or a skip, because the board is another one then

    // ---- For its buttons ----
    void TutorialStart();
    void TutStage1To2();
    void TutorialEnd();

    bool _WhetherTutorialIsOn = false;
    int _TutStage = 0; // the question, the goals, two guided chains, the moves
    bool WantsChain() const { return _TutStage == 2 || _TutStage == 3; }

private:
    void GoTo(int stage);
    void ShowPanel(int stage);
    void ShowPointer(Ref<Object> pointer, const std::array<Vec2, 3>& way);

    RoutineTicket mPointerLoop;
};

class PuzzleStateController : public Puzzle {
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

    // ---- How a level begins ----
    void BeginLevel();                    // the present one, with new dials
    void BeginLevel1(bool afterTutorial); // the player has seen the tutorial to its end, or wants no more of it
    void JumpStartLevel1();               // ends its title at once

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

    // ---- Its parts, for each other ----
    Ref<LevelController> levels;
    Ref<SymbolCollect> goals;
    Ref<MoveCounter> moves;

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { Paused(false); }
    void Paused(bool paused) override;
    void Closed() override { Paused(true); }
    void ShowSolved() override;

    Routine ShowLevel1Title();

    RoutineTicket mLevel1Title; // a pause cuts it short
};

// A part of the board, which asks whether the tutorial is on.
class Part : public Piece<PuzzleStateController> {
protected:
    bool IsTutorialOn() const { return Game()->m_TutorialManager->_WhetherTutorialIsOn; }
};

} // namespace com::Quarrow::DQ::Match3Puzzle
