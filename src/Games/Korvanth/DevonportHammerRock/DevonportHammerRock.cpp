/*
 * Keeps the rocks as blocks in a grid of cells and lets their pictures glide after it. Each drag
 * event asks for at most one step; if the grid grants it, the block changes cells at once, and
 * MoveTo brings the picture along while further drags of that rock are ignored. The handler has to
 * find and set up the manager first, since layout and drags go through it.
 */
#include "DevonportHammerRock.h"

#include "Games/Mechanics/ApproachPlace.h"

namespace quarrow::puzzles::devonportunblockpuzzle {

COMPONENT(GridCell)
COMPONENT(Stone)
COMPONENT(UnblockRockManager, ResetPuzzle)
COMPONENT(StoneBlockPuzzleHandler, ResetPuzzle, OnComplete)

static constexpr std::array<Cell, 3> cSizeOfType = {{{1, 1}, {2, 1}, {2, 2}}};
static constexpr float cColliderScale = 0.61f, cDepth = 30;

void Stone::OnBeginDrag(PointerEvent& event) {
    // Keeps the offset of the press, so that the rock doesn't try to centre itself under the
    // finger.
    mGrip = Owner()->LocalPosition() - Owner()->Parent()->ToLocal(event.pressedWorld);
}

void Stone::OnDrag(PointerEvent& event) {
    if (!isMoving && Game()->TakesInput())
        Game()->manager->DragTo(*this, Owner()->Parent()->ToLocal(event.world) + mGrip);
}

Routine Stone::MoveTo(Vec2 targetPosn) {
    isMoving = true;
    co_await ApproachPlace(Owner(), targetPosn, lerpSpeed, 1e-5f);
    isMoving = false;
}

bool StoneBlockPuzzleHandler::SetUp() {
    manager = FindOnBoard<UnblockRockManager>(*Owner());
    return manager ? manager->SetUp() : WrongData("its board needs an UnblockRockManager");
}

bool UnblockRockManager::SetUp() {
    // The negative height makes rows count downwards from the top. At 1.8 a cell, the corner lies
    // 3.6 to the left of gridTransform's local position and 3.6 above it.
    const Vec2 pitch = {gridCellSize, -gridCellSize};
    mPit = GridBlocks(Grid::FromCorner(gridSize, gridSize, pitch, gridTransform->LocalPosition() - pitch * 2));
    for (Cell cell : mPit.grid.Cells())
        Spawn(gridCellTemplate->Owner(), gridTransform, mPit.grid.PlaceOf(cell))
            ->SetName(fmt::format("GridCell{}", mPit.grid.IndexOf(cell)));
    gridTransform->SetLocalDepth(cDepth);
    return std::ranges::all_of(stoneDict, [this](const StoneData& data) { return InitializeStone(data); });
}

bool UnblockRockManager::InitializeStone(const StoneData& data) {
    // Taken before the block is added, the count is its number in mPit, mStones and stoneDict
    // alike.
    const int block = mPit.Count();
    if (!AreIndexes({data.stoneType}, cSizeOfType.size()))
        return Game()->WrongData("stone {} of stoneDict needs a stoneType from 0 to 2", block);
    const Cell size = cSizeOfType[data.stoneType];
    const bool isUpright = data.stoneType == 1 && data.rotate;
    if (!mPit.Add(mPit.grid.CellsUnder(data.defaultPosn, isUpright ? Cell{1, 2} : size)))
        return Game()->WrongData("stone {} of stoneDict needs free cells at its defaultPosn", block);

    Ref<Stone> stone = mStones.emplace_back(Spawn(stoneTemplate, gridTransform));
    stone->block = block;
    stone->spriteRender->_Sprite = EntryOf(stoneSprites, data.stoneType);
    stone->Owner()->SetName(fmt::format("Stone{}", block));
    stone->Owner()->SetLocalDepth(cDepth);
    if (isUpright)
        stone->Owner()->SetLocalAngle(90);
    // The size is that of the unturned rock, since the angle turns the box with it: at 1.8 a cell,
    // two cells get 2.196 by 1.098, upright or not.
    if (Ref<BoxCollider> box = stone->Owner()->GetBelow<BoxCollider>(true); box && data.stoneType != 0)
        box->SetSize(size * Vec2(gridCellSize, gridCellSize) * cColliderScale);
    if (data.stoneType == 2)
        SetShown(stone->hammer, true);
    return true;
}

void UnblockRockManager::InitializePuzzle() {
    mPit.LayOut();
    PutStonesOnTheirCells();
}

void UnblockRockManager::ResetPuzzle() { Game()->ResetGame(); }

void UnblockRockManager::PutStonesOnTheirCells() {
    for (const Ref<Stone>& stone : mStones) {
        stone->isMoving = false;
        stone->Owner()->SetLocalPosition(mPit.PlaceOf(stone->block));
    }
}

// The finger has to pull by more than a unit. Sideways goes first, even where that way is blocked.
void UnblockRockManager::DragTo(Stone& stone, Vec2 place) {
    // Measured from where the rock is now, so a long pull goes on step by step: 2.9 to the right
    // moves it by 1.8, and the 1.1 left over is enough for another step.
    Vec2 way = place - stone.Owner()->LocalPosition();
    Cell step = mPit.grid.StepOf(DirectionOfSwipe(std::abs(way.x) > 1 ? Vec2(way.x, 0) : way, 1));
    // The way out is tested before Slide, because it ends in column -1, outside the grid.
    if (LeavesThePit(stone.block, step)) {
        mPit.Put(stone.block, mPit.CellOf(stone.block) + step);
        Game()->Completed();
    } else if (!mPit.Slide(stone.block, step)) {
        return;
    }
    Schedule(stone.MoveTo(mPit.PlaceOf(stone.block)));
}

bool UnblockRockManager::LeavesThePit(int block, Cell step) const {
    // Rows 2 and 3 are the lowest in a pit of four, and the block must fill all four cells, so
    // only a rock of type 2 can match.
    return step == Cell{-1, 0} && mPit.CellsOf(block) == CellsOfRectangle({0, 2}, {2, 2});
}

} // namespace quarrow::puzzles::devonportunblockpuzzle
