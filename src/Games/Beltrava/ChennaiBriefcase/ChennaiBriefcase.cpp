/*
 * Lets the player draw a path through the cells of one level after another. A drag on a level's
 * collider yields places on the board; each that hits a neighbour of the path's head is offered to
 * the path, and a change redraws the whole picture from it. Lifting the finger on a full path
 * raises LEVEL_COMPLETED, which the LevelController answers with the next level or with COMPLETED.
 * Set-up runs from the controller down to the cells and must come first, since drawing relies on
 * the renderers, places and cell list it gathers.
 */
#include "ChennaiBriefcase.h"

namespace com::quarrow::bx::ChennaiBriefcasePuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Cell)
COMPONENT(Level)
COMPONENT(LevelController)

using enum MoveDirection;
static constexpr Color cFree{1, 1, 1};

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Chennai-BriefcasePuzzle", .nimbrelId = "Chennai-BriefcasePuzzle_NW", .resetsToStart = false},
                      {.replay = {PuzzleState::RE_START}}) {}

bool PuzzleStateController::SetUp() {
    Ref<LevelController> levels = Owner()->GetBelow<LevelController>();
    return levels ? levels->Init() : WrongData("it needs a LevelController");
}

// ---- A cell ----

bool Cell::Init(bool enable, int row, int column) {
    // The fill is needed and decides the result; a cell without a line still works, as
    // SetDirection then does nothing.
    if (Ref<Object> fill = Owner()->Child(0))
        mRenderer = fill->Get<SpriteRenderer>();
    if (Ref<Object> line = Owner()->Child(2))
        mDirectionLine = line->Get<SpriteRenderer>();
    mPlace = {column, row};
    Owner()->SetName(fmt::format("{}_{}", row, column));
    Owner()->SetActive(enable);
    return static_cast<bool>(mRenderer);
}

void Cell::SetColor(Color color, bool blink) {
    // A blink still running would go on writing its own colours over the new one.
    mBlink.Kill();
    // The blink loops until it is killed: with the default 0.4 it takes 0.4 s to the colour and
    // 0.28 s back to white.
    if (blink)
        mBlink = Play(Sequence({.loops = -1})
                          .Append(ColorTo(mRenderer, color, m_BlinkDuration))
                          .Append(ColorTo(mRenderer, cFree, 0.7f * m_BlinkDuration)));
    else
        mRenderer->_Color = color;
}

void Cell::SetDirection(MoveDirection direction, Ref<Sprite> sprite) {
    // Each step of -90 is a quarter turn clockwise from the sprite's upright pose, so a corner
    // open to the top and right becomes RIGHT_DOWN at -90. NONE has no entry, and at() would throw
    // for it.
    static const std::map<MoveDirection, float> angles = {{DOWN_TO_UP, 0},       {RIGHT_UP, 0},      {LEFT_TO_RIGHT, -90},
                                                          {RIGHT_DOWN, -90},     {UP_TO_DOWN, -180}, {LEFT_DOWN, -180},
                                                          {RIGHT_TO_LEFT, -270}, {LEFT_UP, -270}};
    if (!mDirectionLine)
        return;
    mDirectionLine->_Sprite = sprite;
    if (direction != NONE)
        mDirectionLine->Owner()->SetLocalAngle(angles.at(direction));
}

// ---- A level ----

bool Level::Init() {
    const std::vector<Ref<Cell>> slots = Owner()->GetAllBelow<Cell>(true);
    size_t slot = 0;
    for (int row = 0; row < std::ssize(grid); row++)
        for (int column = 0; column < std::ssize(grid[row].X); column++, slot++) {
            // A false entry uses up a Cell too, which Init switches off. In a grid with rows of 4,
            // column 1 of row 1 is therefore slot 5, whatever the first row leaves out.
            if (slot == slots.size() || !slots[slot]->Init(grid[row].X[column], row, column))
                return Game()->WrongData("{} needs a Cell with a fill for each slot of its grid", Owner()->Name());
            if (grid[row].X[column])
                mCells.push_back(slots[slot]);
        }
    mCollider = Get<Collider>();
    // The path begins at startCell and is won by its length against mCells, so the start has to be
    // one of them.
    if (!mCollider || !std::ranges::count(mCells, startCell))
        return Game()->WrongData("{} needs a collider, and a startCell of its grid", Owner()->Name());
    return true;
}

void Level::ResetCell() {
    mConnectedCells.Begin(startCell);
    DrawPath();
    mCollider->SetEnabled(true);
}

void Level::Skip() {
    mConnectedCells.Begin(startCell);
    // Solution cells that the grid leaves out are passed over.
    for (const Ref<Cell>& cell : m_SolutionCells)
        if (std::ranges::count(mCells, cell))
            mConnectedCells.Extend(cell);
    DrawPath();
    mCollider->SetEnabled(false);
}

void Level::Completed() {
    for (const Ref<Cell>& cell : mCells)
        cell->Completed(cellColor);
}

void Level::OnBeginDrag(PointerEvent& event) {
    // A drag that begins while the game takes no input is cancelled at once.
    event.cancelDrag = !Game()->TakesInput();
    mFinger.Begin(event.pressedBoard);
}

void Level::OnDrag(PointerEvent& event) {
    // One event may give several places. The head is read anew for each, so a quick stroke can add
    // cell after cell.
    for (Vec2 place : mFinger.MoveTo(event))
        if (Ref<Cell> cell = GetCurrentCell(place); cell && cell->IsConnected(*mConnectedCells.Head()))
            StepTo(cell);
}

void Level::OnEndDrag(PointerEvent& event) {
    // An unfinished path stays as drawn, and the next drag goes on from its head.
    if (event.forced || !CoversAll())
        return;
    mCollider->SetEnabled(false);
    Game()->Raise(PuzzleState::LEVEL_COMPLETED);
}

Ref<Cell> Level::GetCurrentCell(Vec2 place) const { return PieceAt<Cell>(Owner()->BoardToWorld(place), {cellLayer}); }

void Level::StepTo(Ref<Cell> cell) {
    using enum DrawnPath<Ref<Cell>>::Step;
    // A step back redraws without a sound; a refused one changes nothing.
    const auto step = mConnectedCells.StepTo(cell);
    if (step != Refused)
        DrawPath();
    if (step == Forward)
        Puzzle::PlaySound(sndCellSelect);
}

// ---- The picture of its path ----

static MoveDirection Towards(Games::Cell step) {
    if (step.x != 0)
        return step.x > 0 ? LEFT_TO_RIGHT : RIGHT_TO_LEFT;
    return step.y > 0 ? UP_TO_DOWN : DOWN_TO_UP;
}

// The sum of the steps to both neighbours is diagonal at a corner: from the left (-1, 0) and on
// downwards (0, 1) give (-1, 1), so LEFT_DOWN.
static MoveDirection CornerOf(Games::Cell bothSides) {
    if (bothSides.y < 0)
        return bothSides.x < 0 ? LEFT_UP : RIGHT_UP;
    return bothSides.x < 0 ? LEFT_DOWN : RIGHT_DOWN;
}

void Level::DrawPath() {
    // Every cell is cleared first, because one that a step back took off the path still has its
    // colour and line. The head starts from white, and its blink is set after the loop.
    for (const Ref<Cell>& cell : mCells) {
        const bool isHead = cell == mConnectedCells.Head();
        cell->SetColor(mConnectedCells.Contains(cell) && !isHead ? cellColor : cFree, false);
        cell->SetDirection(NONE, nullptr);
    }
    mConnectedCells.Head()->SetColor(cellColor, true);
    // A lone start cell has no neighbour to point its line at, and SetDirection reads path[1] for
    // index 0.
    if (mConnectedCells.Length() > 1)
        for (int index = 0; index < mConnectedCells.Length(); index++)
            SetDirection(index);
}

void Level::SetDirection(int index) {
    const std::vector<Ref<Cell>>& path = mConnectedCells.Stops();
    Cell& cell = *path[index];
    if (index == 0) {
        cell.SetDirection(Towards(cell.StepTo(*path[1])), m_StartLineSprite);
        return;
    }
    const bool isHead = path[index] == path.back();
    // The head has no next cell, so it is drawn as if the path went straight on: entered from the
    // left, back is (-1, 0) and on is (1, 0). On a full path it gets the end sprite instead, open
    // towards the cell before it.
    const Games::Cell back = cell.StepTo(*path[index - 1]), on = isHead ? -back : cell.StepTo(*path[index + 1]);
    if (isHead && CoversAll())
        cell.SetDirection(Towards(back), m_StartLineSprite);
    else if (on == -back)
        cell.SetDirection(Towards(on), m_LineSprite);
    else
        cell.SetDirection(CornerOf(back + on), m_CornerLineSprite);
}

// ---- The levels ----

bool LevelController::Init() {
    return std::ranges::all_of(levels, &Level::Init) && mLevels.SetUp(Game(), levels.size(), [this] { ShowLevel(); });
}

void LevelController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::INIT:
    case PuzzleState::RESET: return mLevels.LayOut();
    case PuzzleState::LEVEL_COMPLETED: return LevelComplete();
    case PuzzleState::SKIP: return Skip();
    case PuzzleState::COMPLETED: return Current().Completed();
    case PuzzleState::RE_START: return RestartPuzzle();
    }
}

void LevelController::ShowLevel() {
    ShowOnly(levels, &Current());
    Current().ResetCell();
}

void LevelController::LevelComplete() {
    // The last level is finished by way of COMPLETED, which comes back to OnPuzzleStateChanged and
    // ends the blinking there.
    if (mLevels.IsLast()) {
        Raise(PuzzleState::COMPLETED);
        return;
    }
    Current().Completed(); // ends its blinking
    mLevels.Win(0);
    Puzzle::PlaySound(m_SoundLevelComplete);
}

// Level::Skip leaves the head of the solution blinking; Completed gives it the steady colour of
// the others.
void LevelController::Skip() {
    Current().Skip();
    Current().Completed();
}

// Unlike a RESET, which only lays out, this starts the run of levels over first.
void LevelController::RestartPuzzle() {
    mLevels.StartOver();
    mLevels.LayOut();
}

} // namespace com::quarrow::bx::ChennaiBriefcasePuzzle
