#pragma once
// Vines block a hallway. The player drags their flowers until no vine crosses another or runs under a foreign flower;
// tangled vines show thorns. That opens the way to the next stretch of the hallway, and the last one ends it. The board gives
// the id.
#include "Games/Base/StateController.h"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/Tangle.h"

namespace com::Quarrow::DQ::VinesHallwayPuzzle {

enum class PuzzleState { INIT, RESET, PAUSE, RESUME, LEVEL_COMPLETED, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
};

class Vines : public TangleWire {
public:
    Ref<SpriteRenderer> REQUIRED(m_WrongSprite); // the tangled look
    Ref<BoxCollider> REQUIRED(m_Collider);

    void Lay(const Ref<Object>& movedNode) const override;
    void FitCollider() const { m_Collider->SetSize({Length(), Width()}); }

private:
    Ref<SpriteRenderer> WrongLook() const override { return m_WrongSprite; }
    ColliderList UnderIt() const override;
    float Width() const { return m_Renderer->DrawnSize().y; }
};

class Node : public TangleNode {
public:
    std::vector<Ref<Vines>> FIELD(m_ConnectedVines);

private:
    void Created() override { std::erase(m_ConnectedVines, nullptr); }
    std::vector<Ref<TangleWire>> Wires() const override { return {m_ConnectedVines.begin(), m_ConnectedVines.end()}; }
};

// One level.
class Board : public Piece<PuzzleStateController, TangleBoard> {
public:
    std::vector<Ref<Node>> REQUIRED(m_Nodes);
    std::vector<Ref<Vines>> REQUIRED(m_Vines);
    Vec2 FIELD(m_BottomLeft, {-7, -3.8f}); // where a node may be dragged, in the parent of this object
    Vec2 FIELD(m_TopRight, {7, 2.75f});

    void ResetBoard() const;
    void SkipPuzzle() const;

private:
    std::vector<Ref<TangleNode>> Nodes() const override { return {m_Nodes.begin(), m_Nodes.end()}; }
    std::vector<Ref<TangleWire>> Wires() const override { return {m_Vines.begin(), m_Vines.end()}; }
    bool TakesInput() const override { return Game()->TakesInput(); }
    Ref<TangleNode> NodeAt(Vec2 world) const override;
    void DragNode(TangleNode& node, Vec2 world) override;
    void Untangled() override { Game()->Raise(PuzzleState::LEVEL_COMPLETED); }
};

class LevelController : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Board>> REQUIRED(m_Levels);
    std::vector<Ref<SpriteRenderer>> FIELD(mBGsOFLevelToCome); // by the level before it
    std::vector<Ref<Object>> FIELD(mVinesParents);             // by level
    std::vector<Ref<Object>> FIELD(mNodesParents);
    Ref<SpriteRenderer> FIELD(mDarkOverlay); // lies over the backgrounds of the last level
    Ref<SoundClip> FIELD(m_LevelCompleteSound);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void LayOutLevel() const;
    void LevelCompleted();
    Routine OpenTheWay(int level);
    void FadeIn(const Ref<SpriteRenderer>& picture);
    void SkipPuzzle() const;
    static void ShowBackground(const Ref<SpriteRenderer>& picture, float alpha);
    Ref<SpriteRenderer> NextBackground(int level) const;

    LevelRun mRun;
};

} // namespace com::Quarrow::DQ::VinesHallwayPuzzle
