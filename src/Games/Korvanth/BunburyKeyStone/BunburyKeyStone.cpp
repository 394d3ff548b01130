/*
 * Slides stones along their own axis on a grid until the key stone leaves through the exit, over
 * three levels. At the start of a drag, a stone measures its free run once; dragging only clamps
 * to that run, and letting go snaps the stone to a cell and enters it in the grid. The manager
 * keeps the starting grid of each level and one set of stone objects that the levels share. The
 * block number links a stone object, its place in the grid and its entry in the level data.
 */
#include "BunburyKeyStone.h"

namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle {

DATA_ASSET(UnblockLevelData)
COMPONENT(GridCell)
COMPONENT(StoneBlock)
COMPONENT(UnblockStoneManager, ResetPuzzle)

static constexpr int cLevels = 3, cStoneTypes = 3;
static constexpr float cExitReach = 0.2f; // how near to the end of its run the key stone is out

// ---- A stone ----

void StoneBlock::InitializeStone(int block, const UnblockLevelData::StoneData& data) {
    mBlock = block;
    mData = data;
    spriteRender->_Sprite = EntryOf(Game()->stoneSprites, data.stoneType);
    Owner()->SetName(fmt::format("StoneBlock{}", block));
    Owner()->SetLocalPosition(Game()->stones.PlaceOf(block));
    Owner()->SetLocalAngle(data.IsUpright() ? 90 : 0);
    // The box is sized as if the stone lay flat, since the angle turns it too: a stone of length 3
    // gets 3 by 1 cells, times colliderScale.
    if (Ref<BoxCollider> box = Owner()->GetBelow<BoxCollider>(true))
        box->SetSize(Vec2(data.Length(), 1) * Game()->gridCellSize * colliderScale);
    Owner()->SetActive(true);
}

void StoneBlock::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Game()->TakesInput();
    if (event.cancelDrag)
        return;
    Games::Puzzle::PlaySound(Game()->_MoveBlock);
    const GridBlocks& stones = Game()->stones;
    const Cell step = mData.rotate ? Cell{0, 1} : Cell{1, 0}, front = stones.CellsOf(mBlock).back();
    const Cell exit = stones.grid.CellOf(Game()->destinationIndex);
    int forwards = stones.FreeRun(mBlock, step), backwards = stones.FreeRun(mBlock, -step), toExit = exit.x - front.x;
    // Only a flat key stone in the exit's row can leave, and only if nothing stands between its
    // front and the exit. With the front in column 3, the exit in column 5 and 2 free cells,
    // toExit is 2 and it can; with 1 free cell it can't.
    mCanLeave = mData.IsKey() && !mData.rotate && front.y == exit.y && toExit >= 0 && toExit <= forwards;
    // One step more than the exit cell, here 3, lets the stone visibly slide out of the grid.
    if (mCanLeave)
        forwards = toExit + 1;
    Vec2 place = stones.PlaceOf(mBlock), way = step * stones.grid.pitch;
    // The box has no width across the stone's axis, so clamping to it also keeps the stone in its
    // row or column.
    mRun = Box{place, place}.Around(place + way * forwards).Around(place - way * backwards);
    // Keeps the distance between finger and stone, or the stone would jump to the finger.
    mGrip = place - Owner()->Parent()->ToLocal(event.pressedWorld);
}

void StoneBlock::OnDrag(PointerEvent& event) {
    Owner()->SetLocalPosition(Clamped(Owner()->Parent()->ToLocal(event.world) + mGrip, mRun));
    if (HasPassedTheExit()) {
        event.cancelDrag = true;
        Game()->CheckAndLoadNextLevel();
    }
}

void StoneBlock::OnEndDrag(PointerEvent& event) {
    // The grid isn't changed during a drag, so it still holds the cell where the stone set out.
    if (event.forced) {
        Owner()->SetLocalPosition(Game()->stones.PlaceOf(mBlock));
        return;
    }
    SnapBlockToNearestCell();
    // Checked after the snap, so the cell's place decides and not the point where the finger let
    // go.
    if (HasPassedTheExit())
        Game()->CheckAndLoadNextLevel();
}

void StoneBlock::SnapBlockToNearestCell() {
    GridBlocks& stones = Game()->stones;
    stones.Put(mBlock, stones.grid.CellsUnder(Owner()->LocalPosition(), mData.Size()).front());
    Owner()->SetLocalPosition(stones.PlaceOf(mBlock));
}

// The run of a stone that can leave ends one cell past the exit: if that is at 3.0, it is out
// beyond 2.8. For other stones the end of the run means nothing.
bool StoneBlock::HasPassedTheExit() const { return mCanLeave && Owner()->LocalPosition().x > mRun.max.x - cExitReach; }

// ---- The levels ----

UnblockStoneManager::UnblockStoneManager()
    : Games::Puzzle({.id = "Bunbury-Unblockpuzzle",
                     .nimbrelId = "Bunbury-Unblockpuzzle_NW",
                     .idOnlyIn = GameMode::KH,
                     .resetsToStart = false}) {}

bool UnblockStoneManager::SetUp() {
    const Grid grid = Grid::FromCorner(gridSize, gridSize, Vec2(gridCellSize, -gridCellSize), _EntitiesParent->LocalPosition());
    if (levelData.size() < cLevels)
        return WrongData("levelData needs {} levels", cLevels);
    if (!AreIndexes({destinationIndex}, grid.Count()))
        return WrongData("destinationIndex has to be a cell");
    for (Cell cell : grid.Cells())
        Spawn(gridCellTemplate->Owner(), _EntitiesParent, grid.PlaceOf(cell))
            ->SetName(fmt::format("GridCell{}", grid.IndexOf(cell)));
    // Stops at the first level with wrong data, and the levels start only when all three are
    // added. Their order matters, as mStarts is read by level number.
    return std::ranges::all_of(levelData | std::views::take(cLevels),
                               [&](const Ref<UnblockLevelData>& level) { return AddLevel(grid, *level); }) &&
           mLevels.SetUp(this, cLevels, [this] { PlaceStoneBlocks(); }, currentPuzzleLevel);
}

bool UnblockStoneManager::AddLevel(const Grid& grid, const UnblockLevelData& level) {
    GridBlocks start(grid);
    for (const UnblockLevelData::StoneData& data : level.stoneDict)
        if (!AreIndexes({data.stoneType}, cStoneTypes) || !start.Add(grid.CellsUnder(data.defaultPosn, data.Size())))
            return WrongData("stone {} of level {} needs a stoneType from 0 to 2, and free cells", start.Count(), mStarts.size());
    mStarts.push_back(start);
    // The stones are shared, so only the largest level counts: levels with 8, 10 and 7 stones need
    // 10 objects.
    while (mStones.size() < level.stoneDict.size())
        mStones.push_back(Spawn(stoneTemplate, _EntitiesParent));
    return true;
}

void UnblockStoneManager::LayOut() {
    ShowSkipStateForLevel(false);
    mLevels.LayOut();
}

void UnblockStoneManager::ResetGame() {
    // A reset is ignored while one level gives way to the next.
    if (!mLevels.IsChanging())
        Games::Puzzle::ResetGame();
}

void UnblockStoneManager::PlaceStoneBlocks() {
    // Hides all first, since an earlier level may have used more stones. InitializeStone shows
    // those that are needed.
    ShowAll(mStones, false);
    // A copy, so that moves leave the starting grid as it was. It has to come before the loop,
    // because each stone reads its place from it.
    stones = mStarts[mLevels.Current()];
    for (int block = 0; block < stones.Count(); block++)
        mStones[block]->InitializeStone(block, levelData[mLevels.Current()]->stoneDict[block]);
}

void UnblockStoneManager::ShowSkipStateForLevel(bool shown) const {
    // Without exactly one picture for each level, the puzzle area stays as it is.
    if (_SkipLevelGO.size() != cLevels || !_PuzzleArea)
        return;
    _PuzzleArea->SetActive(!shown);
    for (int level = 0; level < cLevels; level++)
        SetShown(_SkipLevelGO[level], shown && level == mLevels.Current());
}

} // namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle
