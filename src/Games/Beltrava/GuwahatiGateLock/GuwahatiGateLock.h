#pragma once
// A gate's lock of five by five cells. A lever button shifts the blocks of its row or column by one cell, but only when exactly
// three of them can move. Solved when exactly three blocks stand on their win cells.
// "Guwahati-GateLockPuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Grid.h"

namespace com::Quarrow::bx::GuwahatiGateLockPuzzle {

enum class PuzzleState { INIT, RESET, SKIP, COMPLETED };
enum class MoveDirection { LEFT, RIGHT, UP, DOWN };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.id = "Guwahati-GateLockPuzzle"}) {}
};

class Block : public Component {
public:
    int FIELD(m_StartX, 0);
    int FIELD(m_StartY, 0); // rows count upwards
    int FIELD(m_WinX, -1);  // -1: it has no win cell
    int FIELD(m_WinY, -1);
    Vec2 FIELD(m_CorrectPosition);      // after a skip
    float FIELD(m_MoveDistance, 1.25f); // units a cell
    float FIELD(m_MoveDuration, 0.25f); // seconds

    void ResetBlock();
    void Move(Cell step);

    Cell Place() const { return mCell; }
    bool IsCorrectPosition() const { return mCell == Cell{m_WinX, m_WinY}; }

private:
    Vec2 mStartPosition;
    Cell mCell;
};

class ControlButton : public Piece<PuzzleStateController>,
                      public PointerDownHandler,
                      public PointerUpHandler,
                      public PointerExitHandler {
public:
    using Request = std::function<bool(MoveDirection, int)>;

    MoveDirection FIELD(m_Direction, MoveDirection::LEFT);
    int FIELD(m_Index, 0); // its row or column
    Ref<Sprite> FIELD(m_NormalSprite);
    Ref<Sprite> FIELD(m_PressedSprite);
    Ref<Object> FIELD(m_Stick), FIELD(m_PairStick); // its lever, and another button's one that moves along
    float FIELD(m_MoveDistance, 1.25f);             // units a press
    float FIELD(m_MoveDuration, 0.25f);             // seconds

    void ResetButtons(Request request);
    void ShowSkipped();

private:
    void OnPointerDown(PointerEvent&) override { SetPressed(Game()->TakesInput()); }
    void OnPointerExit(PointerEvent&) override { SetPressed(false); }
    void OnPointerUp(PointerEvent& event) override;
    void SetPressed(bool pressed);
    void Move();

    Vec2 mStartPosition; // the start of its lever
    Request mWhenClicked;
    bool mIsPressed = false;
};

class BlockController : public StateListener<PuzzleState> {
public:
    std::vector<Ref<ControlButton>> REQUIRED(m_ControlButtons);
    std::vector<Ref<Block>> REQUIRED(m_Blocks);
    float FIELD(m_MoveDuration, 0.25f);                   // seconds until a move is judged
    std::vector<Ref<SoundClip>> FIELD(m_BlockMoveSounds); // taken in turn

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetBoard();
    void ShowSkipped();

    bool OnControlButtonClick(MoveDirection direction, int index);
    std::vector<Ref<Block>> MovableBlocks(Cell step, int index) const;
    Routine JudgeAfterMove();

    size_t mSoundIndex = 0;
};

} // namespace com::Quarrow::bx::GuwahatiGateLockPuzzle
