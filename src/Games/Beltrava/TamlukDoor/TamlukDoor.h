#pragma once
// Discs stand on some of a door's nine holders, and lines join them in loops. The player drags the discs from holder to holder. A
// line glows while nothing crosses it. A level is won when the discs stand on the marked holders and the lines join them as in
// the solution. Then the lock opens. Solved after the third level. "Tamluk-DoorPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/TokenPlaces.h"

namespace com::quarrow::bx::TamlukDoorPuzzle {

class TamlukDoorPuzzleManager;

struct Column {
    std::vector<int> FIELD(values);
};

// A line of a level ends on the discs that stand at first on its two holders. Places are on the background.
class TamlukDoorPuzzleScriptableObject : public DataAsset {
public:
    float FIELD(_HolderRadius);
    float FIELD(_GreyLineLength, 1);    // the length of a line at scale 1
    Vec2 FIELD(_LockBGLeftCenterPoint); // where the last line of a level ends
    std::vector<Vec2> FIELD(_HoldersCoordinates);
    // By holder: where a disc slides while the finger is between holders. -1 is none.
    std::vector<Column> FIELD(_HoldersAdjacencies);
    // By level.
    std::vector<Column> FIELD(_LevelsInitHoldersOccupied); // by disc
    std::vector<Column> FIELD(_LevelsInitCircuitLinesIndex0);
    std::vector<Column> FIELD(_LevelsInitCircuitLinesIndex1);
    std::vector<Column> FIELD(_LevelsSolutionHoldersOccupied);
    std::vector<Column> FIELD(_LevelsSolutionCircuitLinesIndex0);
    std::vector<Column> FIELD(_LevelsSolutionCircuitLinesIndex1);
};

// What lies on the door at the start of a level, or when it is solved. The numbers are those of holders.
struct Arrangement {
    std::vector<int> discs;
    std::vector<std::array<int, 2>> lines;
};

class CircuitCircleTriggerScript : public Piece<TamlukDoorPuzzleManager>,
                                   public BeginDragHandler,
                                   public DragHandler,
                                   public EndDragHandler {
public:
    int _CircuitCircleID = 0;

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
};

class LineTriggerScript : public Piece<TamlukDoorPuzzleManager> {
public:
    Ref<Object> FIELD(_GreyLine), FIELD(_GlowLine);

    void ShowGlow(bool glows) const;
    bool EndsOn(int circle) const { return std::ranges::count(_CircuitsTouched, circle) > 0; }

    std::array<int, 2> _CircuitsTouched = {}; // its two discs
};

class TamlukDoorPuzzleManager : public Puzzle {
public:
    Ref<TamlukDoorPuzzleScriptableObject> REQUIRED(mPuzzleData);
    Ref<Object> REQUIRED(mBG); // stands at its parent's origin, where the pieces are made
    Ref<Object> FIELD(glowTemplate);
    Ref<CircuitCircleTriggerScript> REQUIRED(circleTemplate);
    Ref<LineTriggerScript> REQUIRED(lineTemplate);
    Ref<Object> FIELD(mLockClosed);
    Ref<Object> FIELD(mLockOpen);
    Ref<Object> FIELD(mUnlockGlow);
    Ref<SoundClip> FIELD(movement);
    Ref<SoundClip> FIELD(placement);
    Ref<SoundClip> FIELD(levelComplete);
    Ref<SoundClip> FIELD(lockUnlock);

    TamlukDoorPuzzleManager() : Puzzle({.id = "Tamluk-DoorPuzzle", .resetsToStart = false}) {}

    bool OnBeginDragManager(Vec2 pressed, int circle); // false refuses the drag. All points are in the world
    void OnDragManager(Vec2 finger);
    void OnEndDragManager(Vec2 finger, bool forced);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { mLevels.StartOver(); }

    // ---- The pieces ----
    bool ReadLevels(std::vector<Arrangement>& levels, const std::vector<Column>& discs, const std::vector<Column>& from,
                    const std::vector<Column>& to);
    void InitLevel(int level);
    void DrawSolution(int level);
    void DestroyObjects();
    void MakePieces(const Arrangement& arrangement);
    void PlaceLine(const Ref<LineTriggerScript>& line, Vec2 from, Vec2 to) const;
    void AddFinalLine();
    void ShowLock(const Ref<Object>& lock, bool glows) const;
    const Arrangement& Solution() const { return mSolutions[mLevels.Current()]; }
    Vec2 PlaceOf(int holder) const { return mPuzzleData->_HoldersCoordinates[holder]; }

    // ---- A move ----
    int FindHolderID(Vec2 finger) const;
    int HolderTowards(Vec2 way) const;
    int TargetOf(Vec2 finger) const;
    float Progress(Vec2 finger, int target) const;
    void HandleCircuitCirclePositionChange(Vec2 finger);
    void MoveCircle(int circle, Vec2 place) const;
    Routine Snap(int circle, int holder);

    // ---- What it leads to ----
    void UpdateGlow() const;
    void DarkenCircuitLines(int circle) const;
    bool IsLevelSolved() const;
    Routine OpenLock();
    Routine Blink();

    LevelRun mLevels;
    std::vector<Arrangement> mStarts, mSolutions; // by level
    TokenPlaces mHolders;                         // which disc stands on each
    std::vector<Ref<CircuitCircleTriggerScript>> mCircles;
    std::vector<Ref<LineTriggerScript>> mLines;
    std::vector<Ref<Object>> mGlows; // by marked holder
    Ref<LineTriggerScript> mFinalLine;

    static constexpr int cNone = TokenPlaces::cNone;
    int mCurrentHolder = cNone, mTargetHolder = cNone; // the holders of the disc that is dragged
    Vec2 mOffset;
};

} // namespace com::quarrow::bx::TamlukDoorPuzzle
