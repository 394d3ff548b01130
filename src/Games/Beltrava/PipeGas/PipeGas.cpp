#include "PipeGas.h"

namespace com::quarrow::bx::PipeGas {

static constexpr int cCross = 6;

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
    return {(side == RIGHT) - (side == LEFT), (side == UP) - (side == DOWN)};
}

// ---- A piece and its cell ----

Ref<Sprite> PipeData::BasePicture() const { return PipeTemplate->GetBelow<SpriteRenderer>(true)->_Sprite; }

bool PipeData::Joins(FlowDirection one, FlowDirection other) const {
    auto isOpen = [this](FlowDirection side) { return std::ranges::count(FlowDirections, side) > 0; };
    return isOpen(one) && isOpen(other) && (Index != cCross || one == other || one == PairDirection(other));
}

void Pipe::Init() {
    m_Renderer = Owner()->Child(0)->Get<SpriteRenderer>();
    m_OnRenderer = Owner()->Child(1)->Get<SpriteRenderer>();
    m_OnRenderer2 = Owner()->Child(2)->Get<SpriteRenderer>();
    m_Lock = Owner()->Child(3);
    Owner()->SetName(fmt::format("{}_{}", m_Row, m_Column));
    Clear();
}

void Pipe::SetData(const PipeData& data, bool fixed) {
    mData = data;
    m_Renderer->_Sprite = data.BasePicture();
    Owner()->SetLocalAngle(data.Rotation());
    IsFixed = fixed;
    m_Lock->SetActive(fixed);
}

void Pipe::Clear() {
    mData = {};
    m_Renderer->_Sprite = nullptr;
    Owner()->SetLocalAngle(0);
    m_OnRenderer->Owner()->SetLocalAngle(0);
    m_OnRenderer2->Owner()->SetLocalAngle(0);
    SetLight(false);
    SetShown(m_OnRenderer2, true);
    Enable(true);
    IsFixed = false;
    m_Lock->SetActive(false);
}

void Pipe::Enable(bool shown) const {
    SetShown(m_Renderer, shown);
    SetShown(m_OnRenderer, shown);
}

void Pipe::SetLight(bool on, int color) {
    IsLightOn = on;
    mColor = color;
    if (!on) {
        LightDirection = -1;
        m_OnRenderer->_Sprite = m_OnRenderer2->_Sprite = nullptr;
    } else if (mData.Index != cCross) {
        m_OnRenderer->_Sprite = OnSprite();
    } else if (LightDirection == 0) {
        m_OnRenderer->_Sprite = OnSprite();
        m_OnRenderer->Owner()->SetLocalAngle(90);
    } else {
        m_OnRenderer2->_Sprite = OnSprite();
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
    case PuzzleState::LEVEL_COMPLETE: After(m_LevelChangeDelay, [this] { LayOutLevel(); }); return;
    case PuzzleState::SKIP: return ClearAll();
    case PuzzleState::COMPLETED: return;
    }
}

void PipeController::Init() {
    m_CurrentBoard = GridOf<Ref<Pipe>>(Grid{m_BoardSize, m_BoardSize});
    for (Cell cell : m_CurrentBoard.Cells()) {
        m_CurrentBoard[cell] = Owner()->Child(m_CurrentBoard.IndexOf(cell))->Get<Pipe>();
        m_CurrentBoard[cell]->Init();
    }
    LayOutLevel();
}

void PipeController::LayOutLevel() {
    ClearAll();
    for (const FixedPipe& pipe : m_LevelData[Level()].FixedPipes)
        m_CurrentBoard[{pipe.Column, pipe.Row}]->SetData(pipe.PipeData, true);
}

void PipeController::ClearAll() { std::ranges::for_each(m_CurrentBoard.Values(), &Pipe::Clear); }

void PipeController::HideAll() {
    for (const Ref<Pipe>& pipe : m_CurrentBoard.Values())
        pipe->SetLight(false);
}

void PipeController::OnPipePlaced() {
    if (!Game()->TakesInput())
        return;
    HideAll();
    int open = 0;
    for (const LevelLink& link : m_LevelData[Level()].LevelLinks)
        open += !LevelPipeLink(link);
    if (open > 0)
        return;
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
        Pipe& pipe = *m_CurrentBoard[flow.cell];
        pipe.LightDirection = flow.from == FlowDirection::UP || flow.from == FlowDirection::DOWN;
        pipe.SetLight(true, link.Color);
    }
    return true;
}

// The way from here to the end, whose side is the one on which the gas leaves. A ring is followed once. Only in the first cell
// may the gas go on to the side from which it comes, because that may be a valve with a single opening.
bool PipeController::PipeLink(const Flow& at, const Flow& end, Route& path, std::set<Flow>& tried) const {
    if (!tried.insert(at).second)
        return false;
    path.push_back(at);
    const PipeData& piece = m_CurrentBoard[at.cell]->Data();
    if (at.cell == end.cell && piece.Joins(at.from, end.from))
        return true;
    bool isStart = path.size() == 1;
    for (FlowDirection side : piece.FlowDirections) {
        if (!piece.Joins(at.from, side) || (side == at.from && !isStart))
            continue;
        Flow next = {at.cell + StepTo(side), PairDirection(side)};
        if (m_CurrentBoard.Contains(next.cell) && m_CurrentBoard[next.cell]->IsOpen(next.from) &&
            PipeLink(next, end, path, tried))
            return true;
    }
    path.pop_back();
    return false;
}

// ---- Dragging ----

Ref<Pipe> PipeSource::CellAt(Vec2 place) const { return PieceAt<Pipe>(place, {m_PipeLayer}); }

void PipeSource::OnBeginDrag(PointerEvent& event) {
    m_TempPipe = Game()->TakesInput() ? TakePiece(event.pressedWorld) : nullptr;
    event.cancelDrag = !m_TempPipe;
}

void PipeSource::OnDrag(PointerEvent& event) { m_TempPipe->SetPosition(event.world); }

void PipeSource::OnEndDrag(PointerEvent& event) {
    if (!m_TempPipe)
        return;
    Ref<Pipe> cell = event.forced ? nullptr : CellAt(event.world);
    if (cell && cell->IsEmpty())
        LayOn(*cell);
    EndOfDrag();
    m_TempPipe->Destroy();
}

void PipeSelector::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::LEVEL_COMPLETE)
        After(m_LevelChangeDelay, [this] { ResetSelector(); });
    else if (state != PuzzleState::SKIP && state != PuzzleState::COMPLETED)
        ResetSelector();
}

void PipeSelector::ResetSelector() {
    if (Level() >= std::ssize(m_PipeLevelData))
        return;
    m_PipeData = m_PipeLevelData[Level()];
    m_PipeCount = m_PipeData.Count;
    if (m_PipeIcon && m_PipeCount > 0) {
        m_PipeIcon->_Sprite = m_PipeData.BasePicture();
        m_PipeIcon->Owner()->SetLocalAngle(m_PipeData.Rotation());
    }
    ShowCount();
}

void PipeSelector::ShowCount() const {
    SetText(m_LabelPipe, m_PipeCount);
    SetShown(m_PipeIcon, m_PipeCount > 0);
}

Ref<Object> PipeSelector::TakePiece(Vec2 place) {
    if (m_PipeCount <= 0)
        return {};
    Ref<Object> piece = Spawn(m_PipeData.PipeTemplate, Owner());
    piece->SetPosition(place);
    return piece;
}

void PipeSelector::LayOn(Pipe& cell) {
    cell.SetData(m_PipeData, false);
    m_OnPipePlaced.Raise();
    m_PipeCount--;
    ShowCount();
    Puzzle::PlaySound(m_SoundDrop);
}

void PipeBoardSelector::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::LEVEL_COMPLETE)
        Schedule(Game()->Rest(m_LevelChangeDelay));
}

Ref<Object> PipeBoardSelector::TakePiece(Vec2 place) {
    m_SelectedPipe = CellAt(place);
    if (!m_SelectedPipe || m_SelectedPipe->IsEmpty() || m_SelectedPipe->IsFixed)
        return {};
    Ref<Object> piece = Spawn(m_SelectedPipe->Data().PipeTemplate, Owner());
    piece->SetPosition(m_SelectedPipe->Owner()->Position());
    if (m_SelectedPipe->IsLightOn && m_SelectedPipe->Data().Index != cCross) // the lit picture of a cross is one channel only
        piece->GetBelow<SpriteRenderer>()->_Sprite = m_SelectedPipe->OnSprite();
    m_SelectedPipe->Enable(false);
    return piece;
}

void PipeBoardSelector::LayOn(Pipe& cell) {
    cell.SetData(m_SelectedPipe->Data(), false);
    m_SelectedPipe->Clear();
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
    int shown = std::min(Level(), static_cast<int>(m_PipeFlows.size()) - 1);
    ShowOnly(m_PipeFlows, shown);
    for (int level = 0; level < std::ssize(m_Indicators); level++)
        SetShown(m_Indicators[level], level <= shown);
}

void LevelSolution::OnPuzzleStateChanged(PuzzleState state) { ShowOnly(m_Solutions, state == PuzzleState::SKIP ? Level() : -1); }

} // namespace com::quarrow::bx::PipeGas
