#pragma once
// The player drags a marker from dot to dot, along rows and columns, over gaps and over dots that are connected already. A drag
// back along the last connector undoes that move. The destination takes the marker last of all, and that wins the level.
#include "Games/Mechanics/DotLevel.h"
#include "Games/Mechanics/DrawnPath.h"
#include "Games/Mechanics/LevelRun.h"

namespace Games {

class OneLinePuzzle;

class LineDot : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(dotRender);

    void InitDotCell(int index, Ref<Sprite> sprite, Vec2 position);
};

// It lies in the same frame as the dots.
class LineMarker : public Piece<OneLinePuzzle>, public BeginDragHandler, public DragHandler {
public:
    float FIELD(lerpSpeed, 20);

    void InitializePlayerDot(Vec2 place);

private:
    void OnBeginDrag(PointerEvent&) override { mAheadOfFinger = {}; }
    void OnDrag(PointerEvent& event) override;
    Routine MoveDot();

    // The direction of its last move, until the finger has caught up. A long move leaves the finger far behind, which is no pull
    // back.
    Cell mAheadOfFinger;
    RoutineTicket mGlide;
};

class OneLinePuzzle : public Puzzle {
public:
    Ref<Object> REQUIRED(levelGrid); // the parent of dots and connectors; its own local position is also their middle within it
    Ref<LineDot> REQUIRED(dotTemplate);
    Ref<Object> REQUIRED(connectorTemplate); // it lies along x
    Ref<LineMarker> REQUIRED(playerDot);
    Ref<Sprite> FIELD(dotSprite);
    Ref<Sprite> FIELD(endSprite);
    int FIELD(gridIndexMin, 0); // no move goes to a lower row or column

    int CurrentLevel() const { return mLevels.Current(); }
    SHOWN(CurrentLevel);

protected:
    using Puzzle::Puzzle;

    bool SetUpLevels(std::vector<Ref<DotLevel>> levels, float spacing, int first = 0);
    virtual void InitializeLevel();
    void RemoveConnectors();

    virtual Ref<Sprite> StartSprite() const { return dotSprite; }
    virtual int LastIndex() const { return INT_MAX; } // no move goes to a higher row or column
    virtual float ConnectorScale(int steps) const = 0;
    virtual void MoveBegun() {}
    virtual void MarkerArrived() {}
    virtual void LevelPassed() = 0; // any but the last

    const DotLevel& Level() const { return *mLevelData[mLevels.Current()]; }
    Vec2 PlaceOf(Cell cell) const;
    Vec2 HeadPlace() const { return PlaceOf(mLine.Head()); }

    LevelRun mLevels;

private:
    friend class LineMarker;

    void LayOut() final { mLevels.LayOut(); }

    std::optional<Cell> Neighbor(Cell step) const;
    void ValidateMove(Cell dot);
    void RenderConnectionLine(Cell from, Cell to);
    void RollbackMostRecentMove();

    std::vector<Ref<DotLevel>> mLevelData;
    float mSpacing = 1;
    DrawnPath<Cell> mLine;
    std::vector<Ref<LineDot>> spawnedDots;
    std::vector<Ref<Object>> mConnectors; // one for each move
};

} // namespace Games
