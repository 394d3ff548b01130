#pragma once
// A hallway seen from above. The player taps a room, and a pair walks there past three guards. Whoever walks into a guard's light
// is caught and begins again; who stands still isn't seen. Solved when the pair reaches the final door with the key.
// "KH2_CH2_SC1_PZ3_Hallway_Puzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle {

class GuardsManager;
class PlayerManager;
class SelectionTrigger;
class UIElements;

enum class SelectionNodes { None = -1, S_00, S_01, S_02, S_03, S_04, S_05, S_06, S_07 };
inline constexpr SelectionNodes cFinalDoor = SelectionNodes::S_04, cKeyRoom = SelectionNodes::S_05;

struct Paths {
    std::vector<Ref<Object>> FIELD(_PathNodesList); // the waypoints; none: there is no way
};

struct PathData {
    std::vector<Paths> FIELD(_Paths); // the paths to each node
};

// The way from everywhere to everywhere. Its waypoints share the pair's parent.
class PathDatabase : public Component {
public:
    PathData FIELD(_StartingPathData);                        // the paths from the start point
    std::vector<PathData> FIELD(_PathData);                   // the paths from each node
    std::vector<SelectionNodes> FIELD(_IgnoreSelectionNodes); // nodes whose doors stay closed
    Ref<Object> FIELD(_FinalDestinationTransform);            // where a skip puts the pair

    std::vector<Vec2> GetMovablePathNodes(SelectionNodes from, SelectionNodes to) const;
    bool IsClosed(SelectionNodes node) const { return std::ranges::count(_IgnoreSelectionNodes, node) > 0; }
};

class HallwayPuzzleManager : public Puzzle {
public:
    Ref<PathDatabase> REQUIRED(_PathDatabase);
    Ref<PlayerManager> REQUIRED(_PlayerManager);
    Ref<GuardsManager> FIELD(_GuardManager);
    Ref<UIElements> REQUIRED(_UIElements);
    bool FIELD(_WasClicked, false); // true: no hand points at a node after the first message
    Ref<SoundClip> FIELD(_RoomSelectionAudio), FIELD(_CaughtAudio);
    Ref<SoundClip> FIELD(_GuardWalkingAudio), FIELD(_PlayerWalkingAudio); // looped

    Event<> OnPlayerReached; // a walk has ended

    HallwayPuzzleManager();
    void ResetGame() override;

    void MovePlayerToNode(Ref<SelectionTrigger> room); // if there is a way
    void CheckForMinigameComplete();
    void Catch(Ref<Object> flash); // if the pair walks
    void BeginNextTry();           // the player has tapped the message that follows a catch
    void ShowWalking(Ref<Animator> animator, Ref<SoundClip> steps, bool walking); // does nothing without an animator

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void Ready() override;
    void ShowSolved() override;
    void Solved() override;
    void Closed() override;
    void BeginTry(float delay);         // the guards stand for so many seconds
    Routine LoseTry(Ref<Object> flash); // the light that has caught the pair. Null at a reset

    bool mIsCaught = false; // the pair has been caught, and the next try not begun
    SHOWN(mIsCaught);
};

// The pair, which moves as one. Its picture looks down.
class PlayerManager : public Piece<HallwayPuzzleManager> {
public:
    Ref<Object> REQUIRED(m_StartPoint);
    std::array<float, 3> FIELD(m_StartAngle); // the third is its turn
    float FIELD(_Duration);                   // its speed, in units a second
    Ref<Animator> FIELD(m_Animator);          // its "move" is 1 while the pair walks. If none is set, its own object's
    Ref<Object> FIELD(m_PlayerOne), FIELD(m_PlayerTwo);

    void ResetToStart();
    void MovePlayer(std::vector<Vec2> waypoints, SelectionNodes target);
    void KillTweenOnSkip(); // it stops where it is
    void SetAnimationState(bool walking);
    bool IsWalking() const { return mWalk.IsRunning(); }
    SelectionNodes CurrentNode() const { return mSelectedNode; }
    Ref<Object> NearestTo(Vec2 world) const; // returns one of the two

private:
    Routine Walk(std::vector<Vec2> waypoints, SelectionNodes target);

    SelectionNodes mSelectedNode = SelectionNodes::None;
    SHOWN(mSelectedNode);
    RoutineTicket mWalk;
};

// Marks a room to which the pair can be sent.
class SelectionTrigger : public Piece<HallwayPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(m_SpriteRenderer); // lit while the pair walks here; if not set, its own object's
    SelectionNodes FIELD(_SelectionNode, SelectionNodes::None);

    void SetChosen(bool chosen) { SetDrawn(m_SpriteRenderer, chosen); }

private:
    void Created() override;
    void OnPointerClick(PointerEvent&) override { Game()->MovePlayerToNode(this); }
};

} // namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle
