#pragma once
#include "GuardedHallway.h"

namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle {

struct GuardsPathData {
    Ref<Object> FIELD(_GuardToMoveTransform);
    std::vector<Ref<Object>> FIELD(_GuardsPathList); // share the guard's parent
    float FIELD(_Duration);                          // seconds for the whole path
    std::array<float, 3> FIELD(_DefaultRotation);    // before a try; the third is its turn
};

// One guard: walks along its path, waits, walks back, waits, and so on. Its picture looks to the right.
class GuardMovement : public Piece<HallwayPuzzleManager> {
public:
    Ref<Object> FIELD(m_ObjectToRotate);                                 // a part that swings to and fro while the guard walks
    std::array<float, 3> FIELD(m_StartingAngle), FIELD(m_RotatingAngle); // the third is its turn
    float FIELD(m_RotatingDuration);                                     // seconds from one to the other

    void MoveGuards(GuardsPathData record, float delay);
    void KillTween();
    bool IsWalking() const { return mWalk.IsRunning(); }

private:
    Routine Patrol(GuardsPathData record, float delay);
    void RoatateObjectInLoop();
    void EndRotation();

    RoutineTicket mPatrol;
    TweenTicket mWalk, mRotation;
};

class GuardsManager : public Piece<HallwayPuzzleManager> {
public:
    std::vector<GuardsPathData> FIELD(_GuardsPathDatas);
    std::vector<Ref<GuardMovement>> FIELD(_GuardMovementArray); // one for each of _GuardsPathDatas
    float FIELD(_Delay);                                        // seconds that a guard waits at each end of its path
    Ref<Animator> FIELD(m_Animator); // moves all guards: its "move" is 1 while any walks. If none is set, its own object's
    Color FIELD(m_DefaultFlashColor), FIELD(m_CaughtFlashColor);
    float FIELD(m_ResetDelay, 0.5f); // seconds from a catch to its message
    std::vector<Ref<SpriteRenderer>> FIELD(m_Flashes);

    void BeginPatrols(float delay);                               // after so many seconds
    void KillGuardsMovementTween();                               // they stop where they are
    void PutGuardsAtStart();                                      // puts them on their first points
    Routine ShowFailState(Ref<Object> flash, Ref<Object> figure); // who has caught whom
    void UpdateWalking();

private:
    void Created() override;
};

// The light of a guard. When it has caught the pair, its parent turns towards them.
class PlayerDetection : public Piece<HallwayPuzzleManager>, public OverlapHandler {
public:
    void OnOverlapEnter(const Overlap& overlap) override;
};

} // namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle
