#pragma once
// A gem on a net of studs and paths. A tap on the next stud moves it there; the path that it took turns green, and all others of
// the stud that it left burn. Neither can be taken again. Solved when the gem stands on its goal and no path is left; a gem that
// can't go on slides back, and everything begins anew. The board gives the id.
#include "Games/Base/StateController.h"

#include <set>

namespace com::Quarrow::DQ::BriefcaseLockPuzzle {

enum class PuzzleState { INIT, RESET, PAUSE, RESUME, GEM_MOVED, PUZZLE_FAILED, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.pausesUnder = cAnyCover}) {}

private:
    bool SetUp() override;
};

class Node;

class Path : public Component {
public:
    std::vector<Ref<Node>> REQUIRED(m_ConnectedNodes); // its two ends
    Ref<Sprite> REQUIRED(m_Green);                     // taken
    Ref<Sprite> REQUIRED(m_Red);                       // burnt
    Ref<Object> FIELD(m_HighLight);                    // the gem can't get there any more

    void ResetPath();
    void Close(Ref<Sprite> look) { Get<SpriteRenderer>()->_Sprite = look; }
    bool IsTraveled() const { return Get<SpriteRenderer>()->_Sprite != nullptr; } // a path that has either colour is closed
    Ref<Node> GetNodeFromOtherEnd(const Node* node) const;
};

class Node : public Piece<StateController<PuzzleState>>, public PointerClickHandler {
public:
    std::vector<Ref<Path>> FIELD(m_Paths);
    float FIELD(m_GemMoveDuration, 0.3f); // seconds
    Ref<SoundClip> FIELD(m_MoveSound);
    Ref<Object> FIELD(m_HighLight); // the gem can come here in one step

    Ref<Object> Gem; // the gem while it stands here

    void ResetNode();
    void HighLightDestinations(bool shown) const;
    std::vector<Ref<Path>> OpenPaths() const;

private:
    void OnPointerClick(PointerEvent&) override;
    Routine MoveGem(Ref<Path> path);
    void CheckDeadLock();
};

class Board : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Node>> REQUIRED(m_Nodes);
    std::vector<Ref<Path>> REQUIRED(m_Paths);
    Ref<Node> REQUIRED(m_SourceNode);
    Ref<Node> REQUIRED(m_DestinationNode);
    Ref<Object> REQUIRED(m_Gem);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetBoard();
    void GemMoved();
    std::set<Ref<Node>> NodesInReach() const; // the nodes that the gem can reach over open paths
    Routine PuzzleFailed();
};

} // namespace com::Quarrow::DQ::BriefcaseLockPuzzle
