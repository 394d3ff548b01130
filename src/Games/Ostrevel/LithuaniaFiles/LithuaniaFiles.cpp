/*
 * Builds each level as a map from cells to entities with a marker on it, and moves the marker by
 * the rules of mSelectedCells, the path from the start cell. An arrow times its press and then
 * asks for one MovePlayerToEntity or for a Slide, which repeats that same move. The move reports
 * through mIsStopped whether a slide has to end. Clear() empties the map between two levels, and a
 * missing _playerEntity tells ResetGame and ShowSolved that the game is in that gap.
 */
#include "LithuaniaFiles.h"

namespace com::quarrow::ozc::lithuaniafilespuzzle {

DATA_ASSET(Lithuania_PuzzleDatabase)
COMPONENT(Lithuania_EntityClass)
COMPONENT(Lithuania_PlayerManager)
COMPONENT(Lithuania_GridClass)
COMPONENT(LithuaniaInputManager)
INTERFACE(FilesPuzzle)
COMPONENT(Lithuania_PuzzleManager)

static constexpr float cTick = 0.1f; // seconds between two looks at a press, and between two steps of a slide
// Six looks of 0.1 seconds: a press counts as long after 0.6 seconds.
static constexpr int cLongPressTicks = 6;

// ---- The cells and the marker ----

void Lithuania_EntityClass::SetData(const EntityData& model, const SpriteData& sprites) {
    _model = model;
    SetColor(_FeedbackSprite, {1, 0, 0});
    SetShown(_FeedbackSprite, false);
    // Hides the cell's sprite, so it must come before ShowAs, which enables it again for a
    // destination. Blockers stay hidden like free cells.
    SetEntityAsValidPoint(false);
    if (model._IsDestination)
        ShowAs(sprites._destinationSprite);
}

void Lithuania_EntityClass::ShowAs(Ref<Sprite> sprite) {
    _entitySpriteR->_Sprite = sprite;
    _entitySpriteR->SetEnabled(true);
}

void Lithuania_EntityClass::Flash() {
    mFlash.Stop();
    if (!_entitySpriteR->IsEnabled())
        mFlash = Schedule(ShowFor(_FeedbackSprite, 0.5));
}

void Lithuania_GridClass::GenerateGridEntity(const Lithuania_PuzzleDatabase& data, const LevelData& level) {
    const auto [columns, rows] = data.maxRowsColumns;
    for (int entry = 0; entry < columns * rows; entry++) {
        // The entries run down one column after another: with 4 rows, entry 6 is column 1, row 2.
        const Cell cell{entry / rows, entry % rows};
        Ref<Lithuania_EntityClass> entity = _allEntities[cell] = Spawn(_cellItemPrefab, _gridLevelParent);
        entity->Owner()->SetScale(1);
        // Rows count downwards but positions upwards, hence the -1. With a box of size 2, cell (1,
        // 2) lies 2 to the right of _startPos and 4 below it.
        entity->Owner()->SetLocalPosition(_startPos + cell * (entity->_boxCollder->Size() * Vec2(1, -1)));
        entity->Owner()->SetName(fmt::format("CellItem{}", entry));
        entity->SetData(level._entityInfo[entry], data._spriteInfo);
    }
}

void Lithuania_GridClass::GeneratePlayerEntity(Ref<Sprite> sprite, Cell start) {
    _playerEntity = Spawn(_playerPrefab, _allEntities.at(start)->Owner(), {});
    _playerEntity->Owner()->SetScale(1);
    _playerEntity->_entitySpriteR->_Sprite = sprite;
    _allEntities.at(start)->SetEntityAsValidPoint(true);
}

// The marker goes with its start cell.
void Lithuania_GridClass::Clear() {
    // The map is emptied before the cells are destroyed, so from here on no move finds a target.
    for (const auto& [cell, entity] : std::exchange(_allEntities, {}))
        entity->Owner()->Destroy();
}

// ---- The arrows ----

void LithuaniaInputManager::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        mPress = Schedule(GetPointerClickTime());
}

void LithuaniaInputManager::OnPointerUp(PointerEvent& event) {
    // A counter and not a flag, so a press that is still being timed notices its release even if
    // the next press has begun before its next look.
    mReleases++;
    if (event.forced)
        mPress.Stop();
}

Routine LithuaniaInputManager::GetPointerClickTime() {
    const int releases = mReleases;
    for (int tick = 0; tick < cLongPressTicks && mReleases == releases; tick++)
        co_await Play(Timer(cTick));
    // The game may have become busy since the press began.
    if (!Game()->TakesInput())
        co_return;
    if (mReleases == releases)
        Game()->Schedule(Game()->Slide(_Direction));
    else
        Game()->MovePlayerToEntity(_IndexToMove, _Direction);
}

// ---- The levels ----

bool FilesPuzzle::SetUp() {
    const Grid grid{_PuzzleDatabase->maxRowsColumns.x, _PuzzleDatabase->maxRowsColumns.y};
    // GenerateGridEntity reads an entry for each cell, and the marker is placed with at(), which
    // throws for a cell outside the grid.
    for (const auto& [start, entries] : _PuzzleDatabase->_levelInfo)
        if (std::ssize(entries) < grid.Count() || !grid.Contains(start))
            return WrongData("each level of _levelInfo needs {} cells, of which _playerStartIndex is one", grid.Count());
    return mLevels.SetUp(this, _PuzzleDatabase->_levelInfo.size(), [this] { GenerateEntities(); }, _levelNumber);
}

void FilesPuzzle::LayOut() {
    if (!IsOpening())
        SetShown(_puzzleCompletePanel, false);
    // A stop left over from before would swallow the next slide.
    mIsStopped = false;
    if (mSelectedCells.Length() == 0) // only the very first level comes without a pause
        mLevels.LayOut();
    else
        Schedule(InitNewLevel());
}

void FilesPuzzle::ResetGame() {
    // Without a marker the next level is still to be built, and a reset would start building it a
    // second time.
    if (_GridClass->_playerEntity)
        Puzzle::ResetGame();
}

// A skip between two levels cancels what would build the next one.
void FilesPuzzle::ShowSolved() {
    if (!_GridClass->_playerEntity)
        mLevels.LayOut();
}

Routine FilesPuzzle::InitNewLevel() {
    Lock busy = Busy();
    _GridClass->Clear();
    co_await Seconds(1);
    mLevels.LayOut();
}

void FilesPuzzle::GenerateEntities() {
    const LevelData& level = _PuzzleDatabase->_levelInfo[mLevels.Current()];
    // The cells come first, because the marker is spawned below its start cell.
    _GridClass->GenerateGridEntity(*_PuzzleDatabase, level);
    _GridClass->GeneratePlayerEntity(_PuzzleDatabase->_spriteInfo._playerSprite, level._playerStartIndex);
    mSelectedCells.Begin(level._playerStartIndex);
}

// ---- The moves ----

// A slide has at most as many steps as the grid has rows, also if it goes sideways.
Routine FilesPuzzle::Slide(int direction) {
    Lock busy = Busy();
    // An arrow's 0 means up, while an angle of 0 points right, hence the 90. Direction 0 gives (0,
    // 1) and so the step (0, -1), one row up; -90 gives (1, 0), one column right. Rounding removes
    // the small remainders of sine and cosine.
    const Vec2 way = Direction(direction + 90);
    const Cell step{RoundToInt(way.x), -RoundToInt(way.y)};
    for (int steps = 0; steps < _PuzzleDatabase->maxRowsColumns.y; steps++) {
        // Reading the flag also clears it, so one stop ends one slide. After a win the map is
        // empty, which ends the slide as well.
        if (std::exchange(mIsStopped, false) || !_GridClass->_allEntities.contains(mSelectedCells.Head() + step))
            break;
        MovePlayerToEntity(step, direction);
        co_await Seconds(cTick);
    }
}

void FilesPuzzle::MovePlayerToEntity(Cell step, int direction) {
    const Cell target = mSelectedCells.Head() + step;
    // Leaving the grid or crossing the path is ignored without a sound, and mIsStopped stays as it
    // was.
    if (!CheckIfValidEntityToMove(target))
        return;
    Ref<Lithuania_EntityClass> entity = _GridClass->_allEntities[target];
    if (entity->_model.IsFree()) {
        _GridClass->_playerEntity->Owner()->SetBoardPosition(entity->Owner()->BoardPosition());
        _GridClass->_playerEntity->Owner()->SetLocalAngle(direction);
        AddSelectedEntityToList(target);
        PlaySound(arrowTapSound);
        mIsStopped = false;
    } else if (entity->_model._IsDestination && !entity->_model._IsMovable) {
        PlaySound(arrowTapSound);
        // Flashes before the check, since a win destroys the cells.
        ShowEntityFeedback();
        // A destination reached too early stops the slide. After a win, StopsAtAWin() decides.
        mIsStopped = !CheckForLevelComplete() || StopsAtAWin();
    } else {
        PlaySound(wrongBlockSound);
        entity->ShowAs(_PuzzleDatabase->_spriteInfo._invalidSprite);
        mIsStopped = true;
    }
}

bool FilesPuzzle::CheckIfValidEntityToMove(Cell target) const {
    // On the path A, B, C the marker at C may go back to B but not to A.
    return _GridClass->_allEntities.contains(target) && (!mSelectedCells.Contains(target) || mSelectedCells.IsStepBack(target));
}

void FilesPuzzle::AddSelectedEntityToList(Cell target) {
    mSelectedCells.StepTo(target);
    // All marks are set anew because a step back takes a cell off the path. Only free cells are
    // touched, so the destination and bumped blockers stay visible.
    for (const auto& [cell, entity] : _GridClass->_allEntities)
        if (entity->_model.IsFree())
            entity->SetEntityAsValidPoint(mSelectedCells.Contains(cell));
}

void FilesPuzzle::ShowEntityFeedback() {
    for (const auto& [cell, entity] : _GridClass->_allEntities)
        entity->Flash();
}

bool FilesPuzzle::CheckForLevelComplete() {
    // Blockers and the destination don't count, as they never join the path.
    for (const auto& [cell, entity] : _GridClass->_allEntities)
        if (entity->_model.IsFree() && !mSelectedCells.Contains(cell))
            return false;
    PlaySound(levelCompleteSound);
    _GridClass->Clear();
    if (mLevels.IsLast())
        After(1, [this] { SetShown(_puzzleCompletePanel, true); });
    mLevels.Win(BetweenLevels());
    return true;
}

// ---- Ostrevel's own ----

Lithuania_PuzzleManager::Lithuania_PuzzleManager()
    : FilesPuzzle({.id = "Lithuania-FilesPuzzle",
                   .completion = {Announce::HudOff, Announce::ButtonsAlive, Announce::CompletedAfterDelay},
                   .resetsToStart = false}) {}

Routine Lithuania_PuzzleManager::BetweenLevels() {
    // Held until the wait of the base class is over, so the buttons stay dead all that time.
    Lock dead = DeadButtons();
    co_await FilesPuzzle::BetweenLevels();
}

} // namespace com::quarrow::ozc::lithuaniafilespuzzle
