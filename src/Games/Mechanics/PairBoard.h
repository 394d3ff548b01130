#pragma once
#include "Games/Base/StateController.h"
#include "Games/Mechanics/DrawnPath.h"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/PairLines.h"

namespace Games {

// The parts of a puzzle in which the player connects pairs on a grid, level after level. PairLines has the rules.
enum class PairState { INIT, RESET, RESTART, LEVEL_COMPLETED, SKIP, COMPLETED };

// The piece of a line that a cell shows.
enum class Line { HORIZONTAL, VERTICAL, CORNER };

class PairLevel : public DataAsset {
public:
    std::vector<TileDetail> FIELD(tiles); // cells that it doesn't name are plain
};

// One cell. A crossing holds a copy of itself, which shows the second line.
class PairTile : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(spriteRenderer); // what is on the cell
    Ref<SpriteRenderer> REQUIRED(pipe);           // its piece of a line. The picture of a corner leads to the left and upwards
    Ref<Sprite> FIELD(sprHorizonatl);
    Ref<Sprite> FIELD(sprHorizontalShadow);
    Ref<Sprite> FIELD(sprVertical);
    Ref<Sprite> FIELD(sprVerticalShadow);
    Ref<Sprite> FIELD(sprCorner);
    Ref<Sprite> FIELD(sprCornerShadow);

    void SetTail(const TileDetail& detail);
    virtual void ResetTile();
    void SetLine(Cell back, Cell on, Color color, Color shadowColor); // the steps to its neighbours on the line; 0, 0 is none
    virtual void ShowJoined() {}                                      // for both ends of a pair
    virtual Color GetShadowColor() const { return Shadow()->_Color; } // of a line from this end

    Color GetColor() const { return mDetail.color; }

protected:
    virtual Ref<SpriteRenderer> Shadow() const = 0;
    virtual void ShowHead(Cell back, Color color) = 0; // the last piece of a line, or an end that it has reached

    TileDetail mDetail;

private:
    void SetPipe(Line line, Color color, Color shadowColor);
    void MakeTwin();

    Ref<PairTile> mTwin;
};

// The grid. It handles the drags and taps on all its cells.
class PairBoard : public StateListener<PairState>,
                  public BeginDragHandler,
                  public DragHandler,
                  public EndDragHandler,
                  public PointerClickHandler {
public:
    int FIELD(rows, 0);
    int FIELD(columns, 0);
    Ref<Sprite> REQUIRED(refSprite); // its width tells how far the cells are apart
    Ref<PairTile> REQUIRED(gridCell);
    Ref<Object> REQUIRED(refPos);        // marks the place of the top left cell, in the parent of the cells
    Ref<SoundClip> FIELD(colorSelected); // a line begins
    Ref<SoundClip> FIELD(colorConnected);
    // If this is at least the distance between two cells on the board, a line that is let go one cell before its end takes the
    // end.
    float FIELD(m_TileWidth, 1.9f);

    virtual bool Init();
    int CurrentLevel() const { return mLevels.Current(); }
    SHOWN(CurrentLevel);

protected:
    explicit PairBoard(bool breaksOutside) : mBreaksOutside(breaksOutside) {}

    virtual std::vector<Ref<PairLevel>> Levels() const = 0;
    virtual Ref<Object> GridParent() const = 0; // of the current level
    virtual float Pitch() const { return refSprite->Size().x; }
    virtual void Dress(PairTile&, const TileDetail&) const {}
    virtual void AllJoined() { LevelUpdate(); }
    virtual void CreateGrid();
    virtual void Won() {} // the last level

    void LevelUpdate();

    LevelRun mLevels;

private:
    void OnPuzzleStateChanged(PairState state) override;
    void ClearTheBoard();

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    Cell CellAt(Vec2 place) const; // on the board

    void DrawLines() const;
    void DrawLine(const PairLines::Line& line) const;

    bool mBreaksOutside;
    PairLines mLines;
    GridOf<Ref<PairTile>> mGrid;
    FingerWay mFinger;
};

// The parent of the pictures of the solved levels. A skip shows that of the current level.
class PairSolutions : public StateListener<PairState> {
private:
    void OnPuzzleStateChanged(PairState state) override;

    int mCurrentLevel = 0;
};

class PairPuzzle : public StateController<PairState> {
protected:
    explicit PairPuzzle(PuzzleRules rules) : StateController(std::move(rules), {.replay = {PairState::RESTART}}) {}

private:
    bool SetUp() override;
};

} // namespace Games
