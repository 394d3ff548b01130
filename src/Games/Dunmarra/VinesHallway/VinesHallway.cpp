#include "VinesHallway.h"

#include "Games/Mechanics/Draggable.h"

namespace com::Quarrow::DQ::VinesHallwayPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(DummyScriptForOverlapDetection)
COMPONENT(Vines)
COMPONENT(Node)
COMPONENT(Board)
COMPONENT(LevelController)

static constexpr float cFadeSeconds = 1;

PuzzleStateController::PuzzleStateController()
    : StateController(
          {.completion = cButtonsBackLast, .hides = Buttons::Close, .resetsToStart = false, .pausesUnder = cAnyCover}) {}

bool PuzzleStateController::SetUp() {
    Ref<LevelController> levels = Owner()->GetBelow<LevelController>(true);
    if (!levels || levels->mBGsOFLevelToCome.size() + 1 < levels->m_Levels.size())
        return WrongData("it needs a LevelController, with an mBGsOFLevelToCome for each level but the first");
    return true;
}

// ---- Vines and their nodes ----

// It is mirrored while its first node is the one that moves.
void Vines::Lay(const Ref<Object>& movedNode) const {
    Draw({movedNode == m_Node1 ? -Length() : Length(), Width()});
    m_Collider->SetSize({Length(), Width()});
    Owner()->SetPosition(Middle());
    Owner()->TurnRightTowards(Way());
}

ColliderList Vines::UnderIt() const { return CollidersInBox(Middle(), {Way().Length(), Width() / 3}, Way().Angle()); }

void Node::ResetNode() {
    if (!m_DefaultPosition)
        m_DefaultPosition = Owner()->BoardPosition();
    Owner()->SetBoardPosition(*m_DefaultPosition);
}

// ---- A level ----

void Board::ResetBoard() const {
    for (const Ref<Node>& node : m_Nodes)
        node->ResetNode();
    for (const Ref<Vines>& vine : m_Vines)
        vine->UpdateSize(true);
    UpdateOverlapping();
}

void Board::SkipPuzzle() const { ShowUntangled(); }

Ref<TangleNode> Board::NodeAt(Vec2 world) const {
    for (const Ref<Collider>& hit : CollidersAt(world))
        if (Ref<Node> node = hit->Get<Node>(); node && node->Owner()->IsBelow(&*Owner()))
            return node;
    return nullptr;
}

void Board::DragNode(TangleNode& node, Vec2 world) {
    Ref<Object> frame = Owner()->Parent();
    node.MoveTo(frame->ToWorld(Clamped(frame->ToLocal(world), {m_BottomLeft, m_TopRight})));
}

// ---- The hallway ----

void LevelController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT)
        SetUp();
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        mRun.LayOut();
    if (state == PuzzleState::LEVEL_COMPLETED)
        LevelCompleted();
    if (state == PuzzleState::SKIP)
        SkipPuzzle();
    if (state == PuzzleState::SKIP || state == PuzzleState::COMPLETED)
        mRun.StartOver();
}

void LevelController::SetUp() {
    mRun.SetUp(&*Game(), m_Levels.size(), [this] { LayOutLevel(); });
    for (const Ref<Board>& level : m_Levels) // remembers all start positions now, because a skip may show the last level first
        for (const Ref<Node>& node : level->m_Nodes)
            node->ResetNode();
}

void LevelController::LayOutLevel() const {
    int current = mRun.Current();
    for (int level = 0; level < std::ssize(m_Levels); level++) {
        m_Levels[level]->Owner()->SetActive(level == current);
        ShowPlants(level, true);
        if (level > 0)
            ShowBackground(mBGsOFLevelToCome[level - 1], level <= current);
    }
    if (mDarkOverlay)
        ShowBackground(mDarkOverlay, current > 0 && mRun.IsLast());
    m_Levels[current]->ResetBoard();
}

void LevelController::ShowBackground(const Ref<SpriteRenderer>& picture, bool shown) {
    SetShown(picture, shown);
    picture->_Color.a = 1;
}

void LevelController::ShowPlants(int level, bool shown) const {
    for (const std::vector<Ref<Object>>* parents : {&mVinesParents, &mNodesParents})
        if (level < std::ssize(*parents))
            SetShown((*parents)[level], shown);
}

void LevelController::LevelCompleted() {
    ShowPlants(mRun.Current(), false);
    if (!mRun.IsLast())
        return mRun.Win(OpenTheWay(mRun.Current()));
    Raise(PuzzleState::COMPLETED);
}

Routine LevelController::OpenTheWay(int level) {
    Puzzle::PlaySound(m_LevelCompleteSound);
    if (mDarkOverlay && level == std::ssize(m_Levels) - 2)
        FadeIn(mDarkOverlay);
    FadeIn(mBGsOFLevelToCome[level]);
    co_await Seconds(cFadeSeconds);
}

void LevelController::FadeIn(const Ref<SpriteRenderer>& picture) {
    ShowBackground(picture, true);
    picture->_Color.a = 0;
    Play(FadeTo(picture, 1, cFadeSeconds));
}

void LevelController::SkipPuzzle() const {
    ShowOnly(m_Levels, m_Levels.back());
    m_Levels.back()->SkipPuzzle();
}

} // namespace com::Quarrow::DQ::VinesHallwayPuzzle
