/*
 * Follows the states of a puzzle with several levels: INIT and RESET lay a level out,
 * LEVEL_COMPLETED opens the way to the next, and SKIP shows the last one untangled. A Board moves
 * its nodes and raises LEVEL_COMPLETED once it is untangled, which comes back to LevelController.
 * There mRun holds the current level, and boards, backgrounds and parents are looked up by its
 * index.
 */
#include "VinesHallway.h"

#include "Games/Mechanics/Draggable.h"

namespace com::Quarrow::DQ::VinesHallwayPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT_AS(DummyScriptForOverlapDetection, TangleMark)
COMPONENT(Vines)
COMPONENT(Node)
COMPONENT(Board)
COMPONENT(LevelController)

static constexpr float cFadeSeconds = 1;

PuzzleStateController::PuzzleStateController()
    : StateController(
          {.completion = cButtonsBackLast, .hides = Buttons::Close, .resetsToStart = false, .pausesUnder = cAnyCover}) {}

bool PuzzleStateController::SetUp() { return FindOnBoard<LevelController>(*Owner()) || WrongData("it needs a LevelController"); }

// ---- Vines and their nodes ----

// It is mirrored while its first node is the one that moves.
void Vines::Lay(const Ref<Object>& movedNode) const {
    Draw({movedNode == m_Node1 ? -Length() : Length(), Width()});
    FitCollider();
    Owner()->SetPosition(Middle());
    Owner()->TurnRightTowards(Way());
}

// The box is a third as high as the vine: with a width of 0.9 it is 0.3, so what touches just the
// vine's edge doesn't count as under it.
ColliderList Vines::UnderIt() const { return CollidersInBox(Middle(), {Way().Length(), Width() / 3}, Way().Angle()); }

// ---- A level ----

void Board::ResetBoard() const {
    Game()->RestoreLook(*Owner());
    for (const Ref<Vines>& vine : m_Vines)
        vine->FitCollider(); // its size isn't part of the look
    UpdateOverlapping();
}

void Board::SkipPuzzle() const { ShowUntangled(); }

Ref<TangleNode> Board::NodeAt(Vec2 world) const {
    // Hits that aren't nodes of this board are passed over, so a node can be grabbed even where a
    // vine lies on it.
    for (const Ref<Collider>& hit : CollidersAt(world))
        if (Ref<Node> node = hit->Get<Node>(); std::ranges::count(m_Nodes, node))
            return node;
    return nullptr;
}

void Board::DragNode(TangleNode& node, Vec2 world) {
    Ref<Object> frame = Owner()->Parent();
    // The limits hold in the parent's space, so the point is clamped there and turned back. With
    // the default corners, a drag to (9, -5) in that space stops at (7, -3.8).
    node.MoveTo(frame->ToWorld(Clamped(frame->ToLocal(world), {m_BottomLeft, m_TopRight})));
}

// ---- The hallway ----

void LevelController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT)
        mRun.SetUp(&*Game(), m_Levels.size(), [this] { LayOutLevel(); });
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        mRun.LayOut();
    if (state == PuzzleState::LEVEL_COMPLETED)
        LevelCompleted();
    if (state == PuzzleState::SKIP)
        SkipPuzzle();
    if (state == PuzzleState::SKIP || state == PuzzleState::COMPLETED)
        mRun.StartOver();
}

// The first level looks as the board shows it.
void LevelController::LayOutLevel() const {
    int current = mRun.Current();
    ShowOnly(m_Levels, current);
    // With three levels, level 1 shows background 0 and hides background 1; level 2 is the last
    // and shows background 1 and the dark overlay.
    if (current > 0) {
        ShowBackground(NextBackground(current - 1), 1); // its fade may have been cut short
        if (mRun.IsLast())
            ShowBackground(mDarkOverlay, 1);
        else
            SetShown(NextBackground(current), false);
    }
    m_Levels[current]->ResetBoard();
}

Ref<SpriteRenderer> LevelController::NextBackground(int level) const { return EntryOf(mBGsOFLevelToCome, level); }

void LevelController::ShowBackground(const Ref<SpriteRenderer>& picture, float alpha) {
    SetShown(picture, true);
    SetAlpha(picture, alpha);
}

void LevelController::LevelCompleted() {
    ShowAll({EntryOf(mVinesParents, mRun.Current()), EntryOf(mNodesParents, mRun.Current())}, false);
    if (!mRun.IsLast())
        return mRun.Win(OpenTheWay(mRun.Current()));
    Raise(PuzzleState::COMPLETED);
}

Routine LevelController::OpenTheWay(int level) {
    Puzzle::PlaySound(m_LevelCompleteSound);
    // With four levels this is level 2, whose successor is the last one, so the overlay fades in
    // together with its background.
    if (level == std::ssize(m_Levels) - 2)
        FadeIn(mDarkOverlay);
    FadeIn(NextBackground(level));
    // The fades aren't awaited, so this wait keeps the routine from ending before they are
    // through.
    co_await Seconds(cFadeSeconds);
}

void LevelController::FadeIn(const Ref<SpriteRenderer>& picture) {
    ShowBackground(picture, 0);
    Play(FadeTo(picture, 1, cFadeSeconds));
}

void LevelController::SkipPuzzle() const {
    ShowOnly(m_Levels, m_Levels.back());
    m_Levels.back()->SkipPuzzle();
}

} // namespace com::Quarrow::DQ::VinesHallwayPuzzle
