#pragma once
// The base of a puzzle in which the player draws one line through all dots of a level. He drags a marker along rows and columns,
// past gaps and past dots that are connected already. A drag back along the last connector undoes that move. The line has to end
// at the destination, which can be reached only after all other dots.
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

// The marker. Its position is in the same units as those of the dots.
class LineMarker : public Piece<OneLinePuzzle>, public BeginDragHandler, public DragHandler {
public:
    float FIELD(lerpSpeed, 20);

    void InitializePlayerDot(Vec2 place);

private:
    void OnBeginDrag(PointerEvent&) override;
    void OnDrag(PointerEvent& event) override;
    Routine FollowFinger();
    void MoveTowards(Vec2 finger);

    std::vector<Vec2> mWay; // where the finger has been since the marker set out, because it may be quicker than the marker
    Cell mFingerBehind;     // the direction from the marker to a finger that hasn't caught up since the last move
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
    std::vector<Ref<LineDot>> mDots;
    std::vector<Ref<Object>> mConnectors; // one for each move
};

} // namespace Games
