/*
 * Builds one cell object for each cell of the current level, passes the finger's way to mLines and
 * redraws the board from what mLines holds. CreateGrid makes mLines and mGrid from the same Grid,
 * so a Cell means the same place in both. The drag and tap handlers change the lines in mLines,
 * and DrawLines then clears all tiles and paints them anew. Once all pairs are joined, LevelUpdate
 * raises the next state.
 */
#include "Games/Mechanics/PairBoard.h"

namespace Games {

INTERFACE(PairTile)
INTERFACE(PairBoard)

bool PairPuzzle::SetUp() {
    Ref<PairBoard> board = FindOnBoard<PairBoard>(*Owner());
    return board ? board->Init() : WrongData("it needs a board with levels");
}

// ---- A cell ----

void PairTile::SetTail(const TileDetail& detail) {
    mDetail = detail;
    if (detail.type != TileType::none) {
        spriteRenderer->_Sprite = detail.sprite;
        SetDrawn(spriteRenderer, true);
    }
    if (detail.type == TileType::endPoint)
        pipe->SetEnabled(false);
    if (detail.type == TileType::interseptor)
        MakeTwin();
}

void PairTile::MakeTwin() {
    Ref<Object> twin = Owner()->Copy(&*Owner());
    twin->SetLocalPosition({});
    mTwin = twin->Get<PairTile>();
    mTwin->spriteRenderer->SetEnabled(false);
    SetTouchable(twin->GetBelow<Collider>(true), false);
    mTwin->pipe->_Order += 5;
    mTwin->Shadow()->_Order += 5;
}

void PairTile::ResetTile() {
    // An empty sprite also marks the pipe as free: SetLine passes a line on to the twin if it
    // finds a sprite here. So each redraw has to start with a reset.
    pipe->_Sprite = Shadow()->_Sprite = nullptr;
    pipe->_Color = {};
    if (mTwin)
        mTwin->ResetTile();
}

// The picture leads left and up, and y counts the rows downwards. Left {-1, 0} and down {0, 1} add
// up to {-1, 1}, which needs a turn of 90 degrees.
static float CornerAngle(Cell bothSides) {
    if (bothSides.x < 0)
        return bothSides.y < 0 ? 0 : 90;
    return bothSides.y < 0 ? -90 : 180;
}

void PairTile::SetLine(Cell back, Cell on, Color color, Color shadowColor) {
    if (pipe->_Sprite && mTwin)
        return mTwin->SetLine(back, on, color, shadowColor);
    // Opposite steps cancel out, so a straight piece has the sum 0, 0. At either end of a line one
    // step is missing, and the sum is the other one.
    const Cell bothSides = back + on;
    if (back != Cell{} && on != Cell{} && bothSides != Cell{}) {
        SetPipe(Line::CORNER, color, shadowColor);
        pipe->Owner()->SetLocalAngle(CornerAngle(bothSides));
        return;
    }
    const Cell way = back == Cell{} ? on : back;
    if (way == Cell{})
        return;
    SetPipe(way.x != 0 ? Line::HORIZONTAL : Line::VERTICAL, color, shadowColor);
    if (bothSides != Cell{})
        ShowHead(way, color);
}

void PairTile::SetPipe(Line line, Color color, Color shadowColor) {
    const std::map<Line, std::pair<Ref<Sprite>, Ref<Sprite>>> pieces = {{Line::HORIZONTAL, {sprHorizonatl, sprHorizontalShadow}},
                                                                        {Line::VERTICAL, {sprVertical, sprVerticalShadow}},
                                                                        {Line::CORNER, {sprCorner, sprCornerShadow}}};
    std::tie(pipe->_Sprite, Shadow()->_Sprite) = pieces.at(line);
    pipe->_Color = color;
    Shadow()->_Color = shadowColor;
    // Removes the turn that a corner has left. SetLine therefore sets its angle after this call.
    pipe->Owner()->SetLocalAngle(0);
}

// ---- The levels ----

bool PairBoard::Init() {
    const std::vector<Ref<PairLevel>> levels = Levels();
    if (std::ranges::count(levels, nullptr))
        return Game()->WrongData("one of its levels isn't set");
    return mLevels.SetUp(&*Game(), levels.size(), [this] { CreateGrid(); });
}

void PairBoard::OnPuzzleStateChanged(PairState state) {
    switch (state) {
    case PairState::RESTART: mLevels.StartOver(); [[fallthrough]];
    case PairState::INIT:
    case PairState::RESET: return mLevels.LayOut();
    case PairState::SKIP: return CreateGrid();
    default: break;
    }
}

void PairBoard::ClearTheBoard() {
    for (const Ref<PairTile>& tile : mGrid.Values())
        if (tile)
            tile->Owner()->Destroy();
}

void PairBoard::CreateGrid() {
    ClearTheBoard();
    const Grid grid = {columns, rows, {Pitch(), -Pitch()}, refPos->LocalPosition()};
    const float distance = Pitch() * GridParent()->ToBoard().x.Length();
    // With a pitch of 1.9 and an unscaled parent, a tile width of 1.9 exceeds 1.881, and lines
    // join ahead. At a scale of 1.2 the limit is about 2.257, and they don't.
    mLines = {grid,
              Levels()[mLevels.Current()]->tiles,
              {.joinsAhead = m_TileWidth > 0.99f * distance, .breaksOutside = mBreaksOutside}};
    mGrid = GridOf<Ref<PairTile>>(grid);
    for (Cell cell : grid.Cells()) {
        Ref<PairTile> tile = mGrid[cell] = Spawn(gridCell, GridParent(), grid.PlaceOf(cell));
        tile->Owner()->SetName(fmt::format("{},{}", cell.y, cell.x));
        if (!GridParent()->GetAbove<PairBoard>()) // or else it would keep the finger from the board
            SetTouchable(tile->Owner()->GetBelow<Collider>(true), false);
        const TileDetail& detail = mLines.At(cell);
        // Dress comes before SetTail, which copies the cell if it is a crossing, so the twin gets
        // what Dress has changed. ResetTile then clears both.
        Dress(*tile, detail);
        tile->SetTail(detail);
        tile->ResetTile();
    }
}

void PairBoard::LevelUpdate() {
    // The last level raises only COMPLETED, so PairSolutions doesn't count it.
    if (mLevels.IsLast()) {
        Won();
        Raise(PairState::COMPLETED);
        return;
    }
    mLevels.Win(0);
    Raise(PairState::LEVEL_COMPLETED);
}

// ---- The finger ----

// Not by the cells' colliders: a finger would get stuck in the smallest gap between two of them.
Cell PairBoard::CellAt(Vec2 place) const { return mGrid.CellAt(GridParent()->ToLocal(Owner()->BoardToWorld(place))); }

void PairBoard::OnBeginDrag(PointerEvent& event) {
    // Begin is asked only if the game takes input, so a refused drag leaves no line behind. The
    // line starts where the finger went down.
    event.cancelDrag = !Game()->TakesInput() || !mLines.Begin(CellAt(event.pressedBoard));
    if (event.cancelDrag)
        return;
    mFinger.Begin(event.pressedBoard);
    Puzzle::PlaySound(colorSelected);
}

void PairBoard::OnDrag(PointerEvent& event) {
    for (Vec2 place : mFinger.MoveTo(event))
        mLines.MoveTo(CellAt(place));
    DrawLines();
}

void PairBoard::OnEndDrag(PointerEvent& event) {
    // A forced end skips Finish, and Drop then removes the line. After Finish, Drop finds nothing
    // left to do.
    const bool joins = !event.forced && mLines.Finish();
    mLines.Drop();
    DrawLines();
    if (!joins)
        return;
    Puzzle::PlaySound(colorConnected);
    if (mLines.AreAllJoined())
        AllJoined();
}

void PairBoard::OnPointerClick(PointerEvent& event) {
    const Cell cell = CellAt(event.board);
    const bool isTap = Game()->TakesInput() && !mLines.IsDrawing() && cell == CellAt(event.pressedBoard);
    if (isTap && mLines.EraseAt(cell))
        DrawLines();
}

// ---- The picture ----

void PairBoard::DrawLines() const {
    for (const Ref<PairTile>& tile : mGrid.Values())
        tile->ResetTile();
    // The lowest come first: on a shared crossing the later line finds the pipe in use and goes to
    // the twin above it.
    for (const PairLines::Line& line : mLines.Joined()) {
        DrawLine(line);
        // Has to follow DrawLine, which calls ShowHead for the same two cells.
        mGrid[line.cells.front()]->ShowJoined();
        mGrid[line.cells.back()]->ShowJoined();
    }
    DrawLine(mLines.Drawn());
}

void PairBoard::DrawLine(const PairLines::Line& line) const {
    for (size_t index = 0; index < line.cells.size(); index++) {
        const Cell here = line.cells[index];
        const Cell back = index == 0 ? Cell{} : line.cells[index - 1] - here;
        const Cell on = index + 1 == line.cells.size() ? Cell{} : line.cells[index + 1] - here;
        const PairTile& start = *mGrid[line.cells.front()];
        mGrid[here]->SetLine(back, on, start.GetColor(), start.GetShadowColor());
    }
}

// ---- The solutions ----

void PairSolutions::OnPuzzleStateChanged(PairState state) {
    switch (state) {
    case PairState::RESTART:
        mCurrentLevel = 0;
        ShowAll(Owner()->Children(), false);
        break;
    case PairState::LEVEL_COMPLETED:
        mCurrentLevel++;
        Puzzle::PlayNextLevelAudio();
        break;
    // The children have to be in the order of the levels, because the counter is their index.
    case PairState::SKIP: SetShown(Owner()->Child(mCurrentLevel), true); break;
    default: break;
    }
}

} // namespace Games
