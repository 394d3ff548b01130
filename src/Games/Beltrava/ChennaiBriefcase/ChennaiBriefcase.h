#pragma once
// The lock of a briefcase. The player drags a path from a start cell to neighbouring cells, and back to undo a step. A level is
// won when the finger lifts and the path covers every cell. Solved with the last level. "Chennai-BriefcasePuzzle", in Nimbrel
// "Chennai-BriefcasePuzzle_NW"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Cell.h"
#include "Games/Mechanics/DrawnPath.h"
#include "Games/Mechanics/LevelRun.h"

namespace com::quarrow::bx::ChennaiBriefcasePuzzle {

enum class PuzzleState { INIT, RESET, LEVEL_COMPLETED, SKIP, COMPLETED, RE_START };
// The shape of a cell's line: straight, in a direction of travel, or a corner that joins two sides.
enum class MoveDirection { NONE, LEFT_TO_RIGHT, RIGHT_TO_LEFT, UP_TO_DOWN, DOWN_TO_UP, LEFT_UP, RIGHT_UP, LEFT_DOWN, RIGHT_DOWN };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
    void Solved() override { mRules.afreshEachOpening = true; } // once it was solved, no opening continues a game
};

// Its first child is its fill, and its third the line.
class Cell : public Component {
public:
    float FIELD(m_BlinkDuration, 0.4f); // seconds

    bool Init(bool enable, int row, int column); // false without a fill
    void SetColor(Color color, bool blink);
    void Completed(Color color) { SetColor(color, false); }
    void SetDirection(MoveDirection direction, Ref<Sprite> sprite);

    Games::Cell StepTo(const Cell& other) const { return other.mPlace - mPlace; }
    bool IsConnected(const Cell& other) const { return std::ranges::count(cSideSteps, StepTo(other)); }

private:
    Games::Cell mPlace; // rows grow downwards
    Ref<SpriteRenderer> mRenderer, mDirectionLine;
    TweenTicket mBlink;
};

struct BoolArray {
    std::vector<bool> FIELD(X); // true where the row has a cell
};

// Below it lies one Cell for each slot of its grid, row by row. Its own collider takes the drags.
class Level : public Piece<PuzzleStateController>, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    std::vector<BoolArray> FIELD(grid);
    Ref<Cell> REQUIRED(startCell);
    Color FIELD(cellColor);
    LayerMask FIELD(cellLayer);
    Ref<SoundClip> FIELD(sndCellSelect);
    Ref<Sprite> FIELD(m_LineSprite);               // upright
    Ref<Sprite> FIELD(m_StartLineSprite);          // an end of the path, open to the top
    Ref<Sprite> FIELD(m_CornerLineSprite);         // open to the top and the right
    std::vector<Ref<Cell>> FIELD(m_SolutionCells); // after the start cell

    bool Init();
    void ResetCell();
    void Skip();
    void Completed();

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Ref<Cell> GetCurrentCell(Vec2 place) const;
    void StepTo(Ref<Cell> cell);
    bool CoversAll() const { return mConnectedCells.Length() == std::ssize(mCells); }

    void DrawPath();
    void SetDirection(int index);

    std::vector<Ref<Cell>> mCells; // the cells that the grid has
    Ref<Collider> mCollider;
    DrawnPath<Ref<Cell>> mConnectedCells;
    FingerWay mFinger;
};

class LevelController : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Level>> REQUIRED(levels);
    Ref<SoundClip> FIELD(m_SoundLevelComplete);

    bool Init();

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ShowLevel();
    void LevelComplete();
    void Skip();
    void RestartPuzzle();

    Level& Current() const { return *levels[mLevels.Current()]; }

    LevelRun mLevels;
};

} // namespace com::quarrow::bx::ChennaiBriefcasePuzzle
