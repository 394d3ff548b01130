/*
 * Tiles wait outside the grid until a tap on their button pushes one of them in and shifts its
 * line by a cell. SetUp checks the data of all levels first, and the later steps index into lists
 * on the strength of that. mOccupants is the truth about which tile is in which cell, while the
 * tweens only make the pictures follow. Each finished push ends in ValidateSolution, which hands a
 * filled level to mLevels.
 */
#include "SecretDoorTiles.h"

#include "Games/Mechanics/LineShift.h"

namespace com::quarrow::dq::SecretDoorPuzzle {

DATA_ASSET(SecretDoorPuzzleLevelData)
DATA_ASSET(SecretDoorPuzzleButtonData)
COMPONENT(GridCell)
COMPONENT(GridTile)
COMPONENT(GridButton)
COMPONENT(SecretDoorPuzzleManager)

static constexpr int cLevels = 3;

static Vec2 MarkerPlace(int index, int count) {
    // A row of two stands at -0.125 and 0.075, a row of three at -0.185, -0.015 and 0.155.
    float x = count == 1 ? -0.007f : count == 2 ? index * 0.2f - 0.125f : index * 0.17f - 0.185f;
    return {x, 0.044f};
}

// The way from the cell that a button feeds to the button.
static Vec2 ButtonOffset(Cell step, bool isLargeLevel) {
    float distance = step.x != 0 ? 1.4f : step.y > 0 ? 1.2f : 1.3f;
    // Rows count downwards but scene heights grow upwards, so only x changes its sign. A button
    // that pushes right, step (1, 0), stands 1.4 to the left; one that pushes down, step (0, 1),
    // stands 1.2 above.
    return Vec2(-step.x, step.y) * (isLargeLevel ? distance - 0.15f : distance);
}

Cell ButtonInfo::ReferenceCell(const Grid& grid) const {
    // The row decides if it is not negative. In a grid of four columns, row 2 with direction -1 is
    // fed at cell (3, 2).
    if (rowToControl >= 0)
        return {controlDirection > 0 ? 0 : grid.columns - 1, rowToControl};
    return {colToControl, controlDirection > 0 ? 0 : grid.rows - 1};
}

TweenTicket GridTile::MoveTile(Vec2 place) {
    Puzzle::PlaySound(Game()->moveTile);
    return Play(LocalMoveTo(Owner(), place, 1));
}

void GridButton::InitButton(const ButtonInfo& info, std::vector<Ref<GridTile>> tiles) {
    mInfo = info;
    mUsableTiles = std::move(tiles);
    Ref<SpriteRenderer> picture = Picture();
    // A button with more tiles than there are backgrounds keeps the picture of its template.
    if (picture && info.maxMovesAllowed <= std::ssize(Game()->gridButtonBG))
        picture->_Sprite = Game()->gridButtonBG[info.maxMovesAllowed - 1];
    for (int i = 0; i < info.maxMovesAllowed; i++) {
        mIndicators.push_back(Spawn(moveMarkerTemplate, Owner(), MarkerPlace(i, info.maxMovesAllowed)));
        mIndicators.back()->SetActive(false);
    }
    SetShown(buttonPressed, false);
}

void GridButton::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput() && !mUsableTiles.empty())
        Game()->Schedule(Game()->ShiftTiles(this, mInfo));
}

// There has to be a tile left, which OnPointerClick checks. The count after the removal picks the
// marker, so they appear from the last to the first: of three tiles, the first tap shows marker 2.
Ref<GridTile> GridButton::TakeTile() {
    Ref<GridTile> tile = mUsableTiles.back();
    mUsableTiles.pop_back();
    mIndicators[mUsableTiles.size()]->SetActive(true);
    SetShown(buttonPressed, mUsableTiles.empty());
    return tile;
}

void GridButton::ShowAllMarkers() { ShowAll(mIndicators, true); }

SecretDoorPuzzleManager::SecretDoorPuzzleManager()
    : Puzzle({.id = "DQ_CH8_SC3_PZ4_Secret_Door_Puzzle", .completion = cButtonsBackLast, .resetsToStart = false}) {}

bool SecretDoorPuzzleManager::SetUp() {
    if (std::min(levelGridDataDict.size(), levelButtonDict.size()) < cLevels)
        return WrongData("levelGridDataDict and levelButtonDict need three levels");
    for (int level = 0; level < cLevels; level++)
        if (!IsPlayable(level))
            return WrongData("in level {} of levelButtonDict, each button needs a line, and each tile a cell", level);
    return mLevels.SetUp(this, cLevels, [this] { BuildLevel(); }, currentPuzzleLevel);
}

bool SecretDoorPuzzleManager::IsPlayable(int level) const {
    if (!levelGridDataDict[level] || !levelButtonDict[level])
        return false;
    const DotLevel& cells = *levelGridDataDict[level];
    int tileCount = 0;
    for (const ButtonInfo& info : levelButtonDict[level]->buttonData) {
        if (std::abs(info.controlDirection) != 1 || !cells.HasDot(info.ReferenceCell(cells.Places())) || info.maxMovesAllowed < 1)
            return false;
        tileCount += info.maxMovesAllowed;
    }
    // With no tiles, ValidateSolution would find every level won at once; with more tiles than
    // cells, it and ShowSolved would run past the end of the cells.
    return tileCount > 0 && tileCount <= std::ssize(cells.Dots());
}

void SecretDoorPuzzleManager::ShowSolved() {
    std::vector<Cell> cells = Level().Dots();
    for (int i = 0; const Ref<GridTile>& tile : mTiles)
        tile->Owner()->SetLocalPosition(mOccupants.PlaceOf(cells[i++]));
    for (const Ref<GridButton>& button : mButtons)
        button->ShowAllMarkers();
}

void SecretDoorPuzzleManager::BuildLevel() {
    ShowOnly(gridLayouts, IsLargeLevel() ? 1 : 0);
    for (const Ref<Object>& part : std::exchange(mSpawned, {}))
        part->Destroy();
    mTiles.clear();
    mButtons.clear();
    // The grid comes first, because buttons and tiles take their places from mOccupants.
    InitLevelGrid();
    InitLevelButtons();
}

void SecretDoorPuzzleManager::InitLevelGrid() {
    Vec2 pitch = {gridWidthSpacing, -gridHeightSpacing}, middle = {0, IsLargeLevel() ? 0.095f : 0};
    mOccupants = GridOf<Ref<GridTile>>(Grid::Centred(Level().columns, Level().rows, pitch, middle));
    for (Cell cell : mOccupants.Cells())
        if (Ref<Object> look = Level().HasDot(cell) ? cellTemplate->Owner() : blockedCellTemplate)
            mSpawned.push_back(Spawn(look, puzzleTransform, mOccupants.PlaceOf(cell)));
}

void SecretDoorPuzzleManager::InitLevelButtons() {
    for (const ButtonInfo& info : levelButtonDict[mLevels.Current()]->buttonData) {
        Vec2 place = mOccupants.PlaceOf(info.ReferenceCell(mOccupants)) + ButtonOffset(info.Step(), IsLargeLevel());
        Ref<GridButton> button = Spawn(buttonTemplate, puzzleTransform, place);
        if (IsLargeLevel())
            button->Owner()->SetScale(0.7f);
        button->InitButton(info, InitTiles(info));
        mButtons.push_back(button);
        mSpawned.push_back(button->Owner());
    }
}

std::vector<Ref<GridTile>> SecretDoorPuzzleManager::InitTiles(const ButtonInfo& info) {
    for (int i = 0; i < info.maxMovesAllowed; i++) {
        // All tiles of a button wait on one spot, a step before the cell that it feeds: for cell
        // (0, 2) and a push to the right, that is (-1, 2).
        mTiles.push_back(Spawn(tileTemplate, puzzleTransform, mOccupants.PlaceOf(info.ReferenceCell(mOccupants) - info.Step())));
        mSpawned.push_back(mTiles.back()->Owner());
    }
    return {mTiles.end() - info.maxMovesAllowed, mTiles.end()};
}

// Both parameters are copies, since the routine goes on after the click handler has returned.
Routine SecretDoorPuzzleManager::ShiftTiles(Ref<GridButton> button, ButtonInfo info) {
    std::vector<Cell> line = LineThrough(mOccupants, info.ReferenceCell(mOccupants), info.Step());
    auto gap = std::ranges::find_if(line, [this](Cell cell) { return !mOccupants[cell]; });
    // A full line has no gap, and a blocked cell is a gap that takes no tile. Either way the tap
    // ends before TakeTile, so it costs no move.
    if (gap == line.end() || !Level().HasDot(*gap))
        co_return;
    Lock busy = Busy(), dead = DeadButtons();
    PlaySound(buttonPress);
    Ref<GridTile> pushed = button->TakeTile();
    TweenTicket move;
    // Each swap puts the pushed tile into the cell and picks up the one that was there. With A, B
    // and a gap, the new tile goes to the first cell, A to the second and B to the third; the gap
    // then leaves pushed empty. All moves last equally long, so awaiting the last is enough.
    for (Cell cell : std::ranges::subrange(line.begin(), gap + 1)) {
        move = pushed->MoveTile(mOccupants.PlaceOf(cell));
        std::swap(pushed, mOccupants[cell]);
    }
    co_await move;
    ValidateSolution();
}

// Where there are more cells than tiles, the tiles have to fill the first cells in reading order.
void SecretDoorPuzzleManager::ValidateSolution() {
    std::vector<Cell> cells = Level().Dots();
    if (std::all_of(cells.begin(), cells.begin() + mTiles.size(), [this](Cell cell) { return bool(mOccupants[cell]); }))
        mLevels.Win(ShowFullGrid());
}

Routine SecretDoorPuzzleManager::ShowFullGrid() {
    Lock dead = DeadButtons();
    // The locks of ShiftTiles end with that routine, so this one holds the buttons itself while
    // the full grid is seen.
    co_await Seconds(1);
}

} // namespace com::quarrow::dq::SecretDoorPuzzle
