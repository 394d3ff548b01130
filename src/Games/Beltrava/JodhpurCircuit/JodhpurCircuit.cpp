/*
 * Runs a sliding puzzle in which light spreads from plugs through touching open sides. The board
 * lays out its circuits on INIT and RESET, and a swipe on a tile reaches CircuitBoard::Move, which
 * shifts it, works out the light afresh and tests for the solution. A tile's cell and its entry in
 * mCircuits describe the same thing and must change together. The order of the board's children
 * ties tiles to their start cells, WinGrid and WinPositions, so reordering them changes the
 * puzzle.
 */
#include "JodhpurCircuit.h"

namespace com::quarrow::bx::JodhpurCircuitLiningPuzzle {

DATA_ASSET(PuzzleData)
COMPONENT(PuzzleStateController)
COMPONENT(Circuit)
COMPONENT(CircuitBoard)

bool PuzzleStateController::SetUp() {
    Ref<CircuitBoard> board = FindOnBoard<CircuitBoard>(*Owner());
    std::string wrong = board ? board->WhatIsWrong() : "there is no CircuitBoard";
    return wrong.empty() || WrongData("{}", wrong);
}

// ---- A tile ----

void Circuit::Reset(Cell start) {
    // The light at the start comes from the data; it isn't worked out until the first call of
    // Move.
    cell = start;
    SetLightOn(m_IsOn);
}

void Circuit::Complete(Vec2 place) {
    Owner()->SetLocalPosition(place);
    if (!NoFlow())
        SetLightOn(true);
}

void Circuit::SetLightOn(bool on) {
    mIsLit = on;
    SetPicture(Picture(), on ? m_OnSprite : m_OffSprite);
}

// Sides are numbered counterclockwise from the right, so opposite sides differ by two: right is 0
// and left is 2.
OpenSides Circuit::Sides() const {
    std::vector<int> open;
    for (MoveDirection side : m_LightFlowDirections)
        switch (side) {
        case MoveDirection::RIGHT: open.push_back(0); break;
        case MoveDirection::UP: open.push_back(1); break;
        case MoveDirection::LEFT: open.push_back(2); break;
        case MoveDirection::DOWN: open.push_back(3); break;
        case MoveDirection::NONE: break;
        }
    return {4, open};
}

int Circuit::StepOf(const PointerEvent& finger) const {
    return static_cast<int>(DirectionOfSwipe(finger.screen - finger.pressed, m_DragDistance));
}

void Circuit::OnSwipe(int direction) { Owner()->GetAbove<CircuitBoard>()->Move(*this, static_cast<SwipeDirection>(direction)); }

// The index counts the tiles that carry light, in child order. A tile with m_MultiplePlace ignores
// it but still uses up a number, so WinGrid needs an entry for it too. Two such tiles may stand
// either way round.
bool PuzzleData::IsCorrectLocation(const Circuit& tile, int index) const {
    if (tile.m_MultiplePlace)
        return tile.cell == MultipleLocationGrid[0] || tile.cell == MultipleLocationGrid[1];
    return tile.cell == WinGrid[index];
}

// ---- The board ----

std::string CircuitBoard::WhatIsWrong() const {
    const auto& rows = m_LevelData->Rows;
    auto isShort = [this](const Row& row) { return std::ssize(row.Columns) < m_BoardSize; };
    // This has to come first, because IsGapAtStart below reads Rows without checking its bounds.
    if (std::ssize(rows) < m_BoardSize || std::ranges::any_of(rows, isShort))
        return fmt::format("Rows needs {0} rows of {0} cells", m_BoardSize);
    auto circuits = Circuits();
    auto cells = Grid{m_BoardSize, m_BoardSize}.Cells();
    // ResetBoard hands out one circuit for each cell that isn't a gap. With more cells than
    // circuits it would run past the end of the list, with fewer some circuits would get no cell.
    if (std::ranges::count_if(cells, [this](Cell cell) { return !IsGapAtStart(cell); }) != std::ssize(circuits))
        return fmt::format("Rows needs {} cells that aren't -1, one for each tile and plug", circuits.size());
    if (std::ranges::count_if(circuits, &Circuit::CarriesLight) > std::ssize(m_LevelData->WinGrid))
        return "WinGrid needs a cell for each tile that carries light";
    if (std::ranges::count(circuits, true, &Circuit::m_MultiplePlace) && m_LevelData->MultipleLocationGrid.size() < 2)
        return "MultipleLocationGrid needs two cells";
    return {};
}

void CircuitBoard::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        ResetBoard();
    else if (state == PuzzleState::SKIP)
        Complete();
}

void CircuitBoard::ResetBoard() {
    mCircuits = GridOf<Ref<Circuit>>(Grid{m_BoardSize, m_BoardSize});
    auto circuits = Circuits();
    auto next = circuits.begin();
    // Here column is the height and row the distance from the left. On a board of 5 the first cell
    // is (0, 4), which IsGapAtStart looks up as Rows[0].Columns[0].
    for (int column = m_BoardSize - 1; column >= 0; column--)
        for (int row = 0; row < m_BoardSize; row++)
            if (Cell cell = {row, column}; !IsGapAtStart(cell)) {
                mCircuits[cell] = *next;
                (*next++)->Reset(cell);
            }
}

void CircuitBoard::Move(Circuit& tile, SwipeDirection direction) {
    Cell step = mCircuits.StepOf(direction), to = tile.cell + step;
    // A swipe off the board or onto another tile moves nothing, but still refreshes the light.
    // Contains must be asked before the cell is read.
    if (!mCircuits.Contains(to) || mCircuits[to])
        return CheckAll();
    tile.Owner()->SetLocalPosition(tile.Owner()->LocalPosition() + step * Vec2(m_CircuitSize, m_CircuitSize));
    // The target is empty, so the swap leaves a gap behind. It needs the tile's old cell and
    // therefore comes before the next line.
    std::swap(mCircuits[to], mCircuits[tile.cell]);
    tile.cell = to;
    CheckAll();
    // Reads the lights that CheckAll has just set, so the order matters.
    if (CheckAllLightsOn())
        Raise(PuzzleState::COMPLETED);
    Puzzle::PlaySound(m_SoundMove);
}

// Light comes from the plugs alone, so a ring that has lost them goes dark.
void CircuitBoard::CheckAll() {
    GridOf<OpenSides> sides(mCircuits);
    std::vector<Cell> plugs;
    for (const Ref<Circuit>& circuit : Circuits()) {
        sides[circuit->cell] = circuit->Sides();
        // A plug that is off starts no light, but its sides are in the grid, so light from another
        // plug can pass through it and turn it on.
        if (circuit->m_IsPlug && circuit->m_IsOn)
            plugs.push_back(circuit->cell);
    }
    std::set<Cell> lit = Flood<Cell>(plugs, [&](Cell cell) { return JoinedNeighbours(sides, cell); });
    for (const Ref<Circuit>& circuit : Circuits())
        if (!circuit->NoFlow())
            circuit->SetLightOn(lit.contains(circuit->cell));
}

bool CircuitBoard::CheckAllLightsOn() const {
    int index = 0;
    return std::ranges::all_of(Circuits(), [&](const Ref<Circuit>& circuit) {
        // The index moves on just for tiles that carry light. An unlit one ends the search at
        // once, so no number is skipped.
        return !circuit->CarriesLight() || (circuit->LightOn() && m_LevelData->IsCorrectLocation(*circuit, index++));
    });
}

void CircuitBoard::Complete() {
    // Blank tiles count here, unlike in CheckAllLightsOn. With the children plug, blank, circuit,
    // the circuit takes WinPositions[1] but WinGrid[0].
    for (int index = 0; const Ref<Circuit>& circuit : Circuits())
        if (!circuit->m_IsPlug)
            circuit->Complete(m_LevelData->WinPositions.at(index++));
}

} // namespace com::quarrow::bx::JodhpurCircuitLiningPuzzle
