/*
 * Runs the gas pipe boards through states that GasPuzzle raises and its parts listen to, all
 * reading one shared level number. A drag starts in PipeSource, whose subclasses take a piece from
 * the stock or from a cell and lay it on an empty one. They then raise m_OnPipePlaced, and
 * PipeController::OnPipePlaced traces every link of the level anew. When all are closed it raises
 * the level before it announces LEVEL_COMPLETE, and each part changes over after its own delay.
 */
#include "PipeGas.h"

namespace com::quarrow::bx::PipeGas {

static constexpr int cCross = 6;

// Gas that leaves a cell on its right comes into the next one on its left.
FlowDirection PairDirection(FlowDirection side) {
    switch (side) {
    case FlowDirection::LEFT: return FlowDirection::RIGHT;
    case FlowDirection::RIGHT: return FlowDirection::LEFT;
    case FlowDirection::UP: return FlowDirection::DOWN;
    case FlowDirection::DOWN: return FlowDirection::UP;
    default: return FlowDirection::NONE;
    }
}

static Cell StepTo(FlowDirection side) {
    using enum FlowDirection;
    // Rows count from below, so UP gives {0, 1} and DOWN {0, -1}. NONE stays in the cell.
    return {(side == RIGHT) - (side == LEFT), (side == UP) - (side == DOWN)};
}

// ---- A piece and its cell ----

Ref<Sprite> PipeData::BasePicture() const { return PipeTemplate->GetBelow<SpriteRenderer>(true)->_Sprite; }

bool PipeData::Joins(FlowDirection one, FlowDirection other) const {
    auto isOpen = [this](FlowDirection side) { return std::ranges::count(FlowDirections, side) > 0; };
    // In a cross, LEFT joins RIGHT but not UP, though all may be open. In other pieces every open
    // side joins every other.
    return isOpen(one) && isOpen(other) && (Index != cCross || one == other || one == PairDirection(other));
}

void Pipe::Init() {
    // The children are taken by number, so their order in the cell must not change. Clear needs
    // them all and comes last.
    mRenderer = Owner()->Child(0)->Get<SpriteRenderer>();
    mOnRenderer = Owner()->Child(1)->Get<SpriteRenderer>();
    mOnRenderer2 = Owner()->Child(2)->Get<SpriteRenderer>();
    mLock = Owner()->Child(3);
    Owner()->SetName(fmt::format("{}_{}", m_Row, m_Column));
    Clear();
}

void Pipe::SetData(const PipeData& data, bool fixed) {
    mData = data;
    mRenderer->_Sprite = data.BasePicture();
    Owner()->SetLocalAngle(data.Rotation());
    IsFixed = fixed;
    mLock->SetActive(fixed);
}

void Pipe::Clear() {
    mData = {};
    mRenderer->_Sprite = nullptr;
    Owner()->SetLocalAngle(0);
    // SetLight turns this overlay for a cross but never back, so the next piece would be lit askew
    // without this.
    mOnRenderer->Owner()->SetLocalAngle(0);
    mOnRenderer2->Owner()->SetLocalAngle(0);
    SetLight(false);
    SetShown(mOnRenderer2, true);
    Enable(true);
    IsFixed = false;
    mLock->SetActive(false);
}

void Pipe::Enable(bool shown) const {
    SetShown(mRenderer, shown);
    SetShown(mOnRenderer, shown);
}

// For a cross, LightDirection has to be set before the light goes on, and switching off resets it.
// Each channel has its own overlay, so both can be lit at once in different colours.
void Pipe::SetLight(bool on, int color) {
    IsLightOn = on;
    mColor = color;
    if (!on) {
        LightDirection = -1;
        mOnRenderer->_Sprite = mOnRenderer2->_Sprite = nullptr;
    } else if (mData.Index != cCross) {
        mOnRenderer->_Sprite = OnSprite();
    } else if (LightDirection == 0) {
        mOnRenderer->_Sprite = OnSprite();
        mOnRenderer->Owner()->SetLocalAngle(90);
    } else {
        mOnRenderer2->_Sprite = OnSprite();
    }
}

Ref<Sprite> Pipe::OnSprite() const { return EntryOf(mData.OnSprites, mColor); }

// ---- The board ----

GasPuzzle::GasPuzzle(std::string id, std::string nimbrelId)
    : StateController({.id = std::move(id), .nimbrelId = std::move(nimbrelId), .resetsToStart = false},
                      {.replay = {PuzzleState::RESTART, PuzzleState::RESET}}) {}

bool GasPuzzle::SetUp() {
    Ref<PipeController> board = FindOnBoard<PipeController>(*Owner());
    std::string wrong = board ? board->WhatIsWrong() : "there is no PipeController";
    return wrong.empty() || WrongData("{}", wrong);
}

std::string PipeController::WhatIsWrong() const {
    // Init takes the cells by index from the children, so there must be enough of them.
    if (Owner()->ChildCount() < m_BoardSize * m_BoardSize)
        return fmt::format("the board needs {} cells", m_BoardSize * m_BoardSize);
    if (m_TotalLevel < 1 || std::ssize(m_LevelData) < m_TotalLevel)
        return fmt::format("m_TotalLevel is {}, and m_LevelData has {} levels", m_TotalLevel, m_LevelData.size());
    auto isOutside = [this](int row, int column) { return !Grid{m_BoardSize, m_BoardSize}.Contains({column, row}); };
    for (const LevelData& level : m_LevelData | std::views::take(m_TotalLevel)) {
        for (const FixedPipe& pipe : level.FixedPipes)
            if (isOutside(pipe.Row, pipe.Column))
                return "a fixed pipe lies outside the board";
        for (const LevelLink& link : level.LevelLinks)
            if (isOutside(link.StartRow, link.StartColumn) || isOutside(link.EndRow, link.EndColumn))
                return "a link begins or ends outside the board";
    }
    return {};
}

void PipeController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::INIT: return Init();
    case PuzzleState::RESTART: Level() = 0; return; // a RESET follows
    case PuzzleState::RESET: return LayOutLevel();
    // Level() already names the next level here. The delay leaves the finished one lit for a
    // moment.
    case PuzzleState::LEVEL_COMPLETE: After(m_LevelChangeDelay, [this] { LayOutLevel(); }); return;
    case PuzzleState::SKIP: return ClearAll();
    case PuzzleState::COMPLETED: return;
    }
}

void PipeController::Init() {
    mPipes = GridOf<Ref<Pipe>>(Grid{m_BoardSize, m_BoardSize});
    for (Cell cell : mPipes.Cells()) {
        mPipes[cell] = Owner()->Child(mPipes.IndexOf(cell))->Get<Pipe>();
        mPipes[cell]->Init();
    }
    LayOutLevel();
}

void PipeController::LayOutLevel() {
    ClearAll();
    for (const FixedPipe& pipe : m_LevelData[Level()].FixedPipes)
        mPipes[{pipe.Column, pipe.Row}]->SetData(pipe.PipeData, true);
}

void PipeController::ClearAll() { std::ranges::for_each(mPipes.Values(), &Pipe::Clear); }

void PipeController::HideAll() {
    for (const Ref<Pipe>& pipe : mPipes.Values())
        pipe->SetLight(false);
}

void PipeController::OnPipePlaced() {
    if (!Game()->TakesInput())
        return;
    // A moved piece may have broken a way that was lit, so all lights go out and the closed ways
    // are lit again.
    HideAll();
    int open = 0;
    for (const LevelLink& link : m_LevelData[Level()].LevelLinks)
        open += !LevelPipeLink(link);
    if (open > 0)
        return;
    // With three levels, 0 and 1 lead on to the next, and 2 completes the puzzle. The level stays
    // at 2, so it remains a valid index in m_LevelData.
    if (Level() + 1 == m_TotalLevel)
        return Raise(PuzzleState::COMPLETED);
    Level()++;
    Raise(PuzzleState::LEVEL_COMPLETE);
}

bool PipeController::LevelPipeLink(const LevelLink& link) {
    Route path;
    std::set<Flow> tried;
    if (!PipeLink({{link.StartColumn, link.StartRow}, link.StartDirection}, {{link.EndColumn, link.EndRow}, link.EndDirection},
                  path, tried))
        return false;
    for (const Flow& flow : path) {
        Pipe& pipe = *mPipes[flow.cell];
        // Set before SetLight, which reads it. A way that passes a cross twice has two entries for
        // that cell, and each lights its own channel.
        pipe.LightDirection = flow.from == FlowDirection::UP || flow.from == FlowDirection::DOWN;
        pipe.SetLight(true, link.Color);
    }
    return true;
}

// The way from here to the end, whose side is the one on which the gas leaves. A ring is followed once. Only in the first cell
// may the gas go on to the side from which it comes, because that may be a valve with a single opening.
bool PipeController::PipeLink(const Flow& at, const Flow& end, Route& path, std::set<Flow>& tried) const {
    // What is remembered is the cell with the side of entry, not the cell alone, so a way may use
    // both channels of a cross. Flows that failed stay in the set and aren't searched again.
    if (!tried.insert(at).second)
        return false;
    path.push_back(at);
    const PipeData& piece = mPipes[at.cell]->Data();
    // Reaching the last cell isn't enough: the gas must also get to the outlet's side. In a cross
    // it may have come by the other channel, and then the search goes on.
    if (at.cell == end.cell && piece.Joins(at.from, end.from))
        return true;
    bool isStart = path.size() == 1;
    for (FlowDirection side : piece.FlowDirections) {
        if (!piece.Joins(at.from, side) || (side == at.from && !isStart))
            continue;
        // Leaving {1, 2} by the RIGHT leads to {2, 2}, entered from the LEFT. That cell must lie
        // on the board, which is tested before it is read, and be open on that side.
        Flow next = {at.cell + StepTo(side), PairDirection(side)};
        if (mPipes.Contains(next.cell) && mPipes[next.cell]->IsOpen(next.from) && PipeLink(next, end, path, tried))
            return true;
    }
    // A dead end is taken off again, so that path holds just the closed way when the search
    // succeeds.
    path.pop_back();
    return false;
}

// ---- Dragging ----

Ref<Pipe> PipeSource::CellAt(Vec2 place) const { return PieceAt<Pipe>(place, {m_PipeLayer}); }

void PipeSource::OnBeginDrag(PointerEvent& event) {
    mDraggedPipe = Game()->TakesInput() ? TakePiece(event.pressedWorld) : nullptr;
    event.cancelDrag = !mDraggedPipe;
}

void PipeSource::OnDrag(PointerEvent& event) { mDraggedPipe->SetPosition(event.world); }

void PipeSource::OnEndDrag(PointerEvent& event) {
    if (!mDraggedPipe)
        return;
    // A forced end counts as a drop beside the board, so nothing is laid.
    Ref<Pipe> cell = event.forced ? nullptr : CellAt(event.world);
    if (cell && cell->IsEmpty())
        LayOn(*cell);
    // After a refused drop this lets the board selector show the piece in its old cell again. The
    // dragged copy goes in either case, as a filled cell has its own picture.
    EndOfDrag();
    mDraggedPipe->Destroy();
}

void PipeSelector::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::LEVEL_COMPLETE)
        After(m_LevelChangeDelay, [this] { ResetSelector(); });
    else if (state != PuzzleState::SKIP && state != PuzzleState::COMPLETED)
        ResetSelector();
}

void PipeSelector::ResetSelector() {
    // A selector without data for this level keeps the stock it has.
    if (Level() >= std::ssize(m_PipeLevelData))
        return;
    mPipeData = m_PipeLevelData[Level()];
    mPipeCount = mPipeData.Count;
    // The template is read only if there is something to offer.
    if (m_PipeIcon && mPipeCount > 0) {
        m_PipeIcon->_Sprite = mPipeData.BasePicture();
        m_PipeIcon->Owner()->SetLocalAngle(mPipeData.Rotation());
    }
    ShowCount();
}

void PipeSelector::ShowCount() const {
    SetText(m_LabelPipe, mPipeCount);
    SetShown(m_PipeIcon, mPipeCount > 0);
}

Ref<Object> PipeSelector::TakePiece(Vec2 place) {
    // Taking a piece doesn't lower the count. LayOn does, so a refused drop costs nothing.
    if (mPipeCount <= 0)
        return {};
    Ref<Object> piece = Spawn(mPipeData.PipeTemplate, Owner());
    piece->SetPosition(place);
    return piece;
}

void PipeSelector::LayOn(Pipe& cell) {
    cell.SetData(mPipeData, false);
    // The cell is filled before this, so the search sees the new piece. If it completes the level,
    // the new stock comes only after the delay, and the count below still belongs to the old one.
    m_OnPipePlaced.Raise();
    mPipeCount--;
    ShowCount();
    Puzzle::PlaySound(m_SoundDrop);
}

void PipeBoardSelector::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::LEVEL_COMPLETE)
        Schedule(Game()->Rest(m_LevelChangeDelay));
}

Ref<Object> PipeBoardSelector::TakePiece(Vec2 place) {
    mSelectedPipe = CellAt(place);
    if (!mSelectedPipe || mSelectedPipe->IsEmpty() || mSelectedPipe->IsFixed)
        return {};
    Ref<Object> piece = Spawn(mSelectedPipe->Data().PipeTemplate, Owner());
    piece->SetPosition(mSelectedPipe->Owner()->Position());
    if (mSelectedPipe->IsLightOn && mSelectedPipe->Data().Index != cCross) // the lit picture of a cross is one channel only
        piece->GetBelow<SpriteRenderer>()->_Sprite = mSelectedPipe->OnSprite();
    // Only hidden: the cell keeps its data and doesn't count as empty, so a drop on the piece's
    // own cell is refused and the piece reappears there.
    mSelectedPipe->Enable(false);
    return piece;
}

void PipeBoardSelector::LayOn(Pipe& cell) {
    cell.SetData(mSelectedPipe->Data(), false);
    // SetData has copied the data, so the old cell can be emptied. This must precede the event, or
    // the search would find the piece in both cells.
    mSelectedPipe->Clear();
    m_OnPipePlaced.Raise();
    Puzzle::PlaySound(m_SoundDrop);
}

// ---- What shows the level ----

void LevelIndicator::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::LEVEL_COMPLETE)
        After(m_LevelChangeDelay, [this] { ShowLevel(); });
    else if (state != PuzzleState::COMPLETED) // a skip may come before the next level is shown
        ShowLevel();
}

void LevelIndicator::ShowLevel() {
    // Held to the last entry of m_PipeFlows. At level 1 the lamps 0 and 1 are lit.
    int shown = std::min(Level(), static_cast<int>(m_PipeFlows.size()) - 1);
    ShowOnly(m_PipeFlows, shown);
    for (int level = 0; level < std::ssize(m_Indicators); level++)
        SetShown(m_Indicators[level], level <= shown);
}

// In any state but SKIP the index is -1, which matches no solution.
void LevelSolution::OnPuzzleStateChanged(PuzzleState state) { ShowOnly(m_Solutions, state == PuzzleState::SKIP ? Level() : -1); }

} // namespace com::quarrow::bx::PipeGas
