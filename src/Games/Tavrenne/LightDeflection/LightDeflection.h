#pragma once
// A hall with two grids on which mirrors stand. The player drags them to free cells, and a tap turns one to its next direction. A
// tap on the projector points it into the hall. Solved when its light, after a mirror or more, falls on one of the large ones at
// the wall, which throws it on a statue. Its id comes from content, as m_PuzzleId.
#include "Games/Mechanics/Beam.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::DQ::Puzzles::CH1::PZ4::LightDeflectionPuzzle {

class LightDeflectionPuzzleManager;

class MirrorGrids : public Component { // a cell
public:
    bool isOccupied = false;
};

struct BlockedPoints {
    int FIELD(x); // the row of a cell that takes no mirror
    int FIELD(y); // the column of this cell
};

using Angles = std::array<float, 3>; // degrees about x, y and z; only the last turns a mirror

class Mirrormanager : public Piece<LightDeflectionPuzzleManager, TapOrDrag> {
public:
    bool FIELD(isLargeMirror); // fixed at the wall
    Ref<Object> FIELD(m_MaxBound);
    Ref<Object> FIELD(m_minBound);
    Vec2 FIELD(targetPos); // the place in the solution, in its parent's units
    int FIELD(TargetAngle);
    Ref<Object> FIELD(m_blueLight);            // its glow
    std::vector<Angles> FIELD(m_MirrorAngles); // by direction
    std::vector<Angles> FIELD(m_LightAngels);  // the angles of the glow by direction
    Ref<Object> REQUIRED(Reflector);           // has the collider that reflects

    void StandOn(Ref<MirrorGrids> cell);
    void ResetMirror() { TurnTo(0); }
    void SetInitState();
    void SKipMirror();
    void ChangeReflectorZ() const;
    void ThrowLightOn(Ref<Object> statue, Vec2 from) const;

    Ref<MirrorGrids> initialGrid;

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void Dragged() override;
    void LetGo(bool forced) override;
    void Pressed() override;
    void Tapped() override;

    bool CanMove() const;
    void TurnTo(int direction);
    void checkforSnap();
    Routine Judge();

    int mDirection = 0;
    Ref<MirrorGrids> mCurrentGrid, mLastGrid; // where it stands, and where it has last been put
};

class GridManager : public Component {
public:
    Ref<MirrorGrids> REQUIRED(m_gridPrefab);
    int FIELD(GridXSize); // columns
    int FIELD(GridYSize); // rows
    Vec2 FIELD(startPoint);
    float FIELD(xDist);
    float FIELD(yDist);
    std::vector<Ref<Mirrormanager>> FIELD(M_Mirrors); // one for each column, where it starts in row 0
    std::vector<BlockedPoints> FIELD(ArrayGridToBlock);

    void initializegrid();

    std::vector<Ref<MirrorGrids>> Grids; // row by row
};

// It shines against its origin's y axis.
class LightManager : public Piece<LightDeflectionPuzzleManager>, public PointerDownHandler {
public:
    bool FIELD(isBlue); // mirrors reflect no other light
    Ref<Object> REQUIRED(rayOrigin);
    Ref<Object> FIELD(mLightBoundary);
    LayerMask FIELD(layer);
    int FIELD(val); // the least and the greatest depth that the light sees
    int FIELD(val2);
    std::vector<Ref<Mirrormanager>> REQUIRED(m_largeMirrors);
    Ref<Object> FIELD(LightSource); // the light while it meets no mirror
    Ref<Object> FIELD(mTargetStatue);
    Color FIELD(m_LineColor);
    Ref<SpriteRenderer> REQUIRED(M_LinePrefab);

    void ReflectionMethod(); // traces the light anew
    void ResetLight() { Area()->SetEnabled(true); }
    void SkipLight() { Owner()->SetLocalAngle(0); }
    void ChangeReflectorZ() const;

    bool isBlueReflected = false; // by a large mirror

private:
    void OnPointerDown(PointerEvent&) override;
    Routine Turn();

    Beam mBeam;
};

class LightDeflectionPuzzleManager : public Puzzle {
public:
    Ref<SoundClip> FIELD(m_tapSound);
    Ref<SoundClip> FIELD(m_RotateSound);
    Ref<GridManager> REQUIRED(m_gridManager1);
    Ref<GridManager> REQUIRED(m_gridManager2);
    std::vector<Ref<Mirrormanager>> REQUIRED(m_allMirrors);
    Ref<LightManager> REQUIRED(m_blueLightSource);

    LightDeflectionPuzzleManager() : Puzzle({.restAfterReset = 1.2f, .pausesUnder = cAnyCover}) {}

    std::vector<Ref<MirrorGrids>> FreeCells() const;
    void CheckForCompletion();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Ready() override;
    void ShowSolved() override;
    void Solved() override;

    void SetZPos() const;
};

} // namespace Quarrow::DQ::Puzzles::CH1::PZ4::LightDeflectionPuzzle
