/*
 * Runs a sliding board on which a knob travels through grooves. SetUp checks that the data fill
 * the board exactly once and spawns the knob; LayOut then deals the data to the tiles and sets the
 * knob on the start tile. Swipes come in through the tiles and the knob, which turn them into
 * directions and hand them to the door. A knob's swipe first tries to carry it over to the
 * neighbour, and falls back on sliding the tile beneath it. Both ways read mTiles and the cell
 * that each tile keeps in its _model, so these two must agree after every slide.
 */
#include "ComorosCupboard.h"

namespace com::quarrow::ozc::comoroscupboardpuzzle {

DATA_ASSET(ComorosPuzzleDatabase)
COMPONENT(ComorosTileItem)
COMPONENT(ComorosPlayerManager)
COMPONENT(ComorosPuzzleManager, PuzzleReset)

static constexpr float cTileBand = 0.3f, cKnobBand = 0.5f; // how far a swipe may be off its axis, as a part of its length

// The swipe is scaled to length 1, so its smaller part tells how far it leans off an axis. A swipe
// along (0.96, 0.28) passes for a tile, as 0.28 is below 0.3; one along (0.9, 0.44) passes only
// for the knob, whose band is 0.5.
static int SwipeWithin(float band, const PointerEvent& finger) {
    Vec2 way = (finger.screen - finger.pressed).Normalized();
    bool isStraight = std::min(std::abs(way.x), std::abs(way.y)) < band;
    return static_cast<int>(isStraight ? DirectionOfSwipe(way, 0) : SwipeDirection::None);
}

// ---- A tile ----

void ComorosTileItem::Rewind(const Comoros_GridItemData& data, const std::vector<Comoros_TileInfo>& types, Ref<Sprite> picture) {
    // This is a copy. A slide changes the cell in it and leaves the data alone, so that the next
    // Rewind finds the start cell again.
    _model = data;
    auto type = std::ranges::find(types, data._tileType, &Comoros_TileInfo::_tileType);
    std::vector<int> open;
    // A groove at 90 (up) on a tile turned by 90 gives -(90 + 90) / 90 = -2, two quarters from the
    // right, which is left. A type without an entry takes the tile's own angles.
    for (int angle : type == types.end() ? _orientedInOutAngles : type->inOutAngles)
        open.push_back(-(angle + data._initialRotation) / 90); // sides go round clockwise
    sides = {4, open};
    Owner()->SetLocalAngle(static_cast<float>(data._initialRotation));
    if (Ref<SpriteRenderer> shown = Picture()) {
        shown->_Color = Color();
        if (picture)
            shown->_Sprite = picture;
        if (data.IsPartOfPicture())
            shown->SetEnabled(false);
    }
}

bool ComorosTileItem::Grip() { return Game()->TakesInput(); }
int ComorosTileItem::StepOf(const PointerEvent& finger) const { return SwipeWithin(cTileBand, finger); }
void ComorosTileItem::OnSwipe(int direction) { Game()->MoveTileEntity(this, static_cast<SwipeDirection>(direction)); }

// ---- The knob ----

void ComorosPlayerManager::PutOn(Ref<ComorosTileItem> tile) {
    // As a child of the tile, the knob rides along when that tile slides, and MoveTileEntity needs
    // no step for it.
    _currentPlayerParent = tile;
    Owner()->SetParent(tile->Owner());
    Owner()->SetLocalPosition({});
    Owner()->SetScale(1);
}

bool ComorosPlayerManager::Grip() { return Game()->TakesInput(); }
int ComorosPlayerManager::StepOf(const PointerEvent& finger) const { return SwipeWithin(cKnobBand, finger); }
void ComorosPlayerManager::OnSwipe(int direction) { Game()->MovePlayerTileEntity(static_cast<SwipeDirection>(direction)); }

// ---- The door ----

bool CupboardDoor::SetUp() {
    // A reference, so the cut below shortens the data themselves. LayOut walks the same list and
    // relies on that to stay within _gridElements.
    auto& cells = Data()->_levelInfo._gridInfo;
    mTiles = GridOf<Ref<ComorosTileItem>>(Grid{Data()->maxRowsColumns.x, Data()->maxRowsColumns.y, {1, -1}});
    cells.resize(std::min<size_t>(cells.size(), mTiles.Count())); // spare ones belong to no tile
    std::set<Cell> taken;
    for (const Comoros_GridItemData& cell : cells)
        if (mTiles.Contains(cell._tileCellIndex))
            taken.insert(cell._tileCellIndex);
    // A set drops duplicates, so the first two tests together ask for each cell exactly once. On a
    // board of 3 by 3, nine entries of which two share a cell give only eight taken cells, and are
    // refused.
    if (std::ssize(taken) != mTiles.Count() || taken.size() != cells.size() || _gridElements.size() < taken.size())
        return WrongData("_gridInfo and _gridElements need one entry for each of the {} cells", mTiles.Count());
    // LayOut puts the knob down where it meets a start tile, and MovePlayerTileEntity uses the
    // knob's tile without a check.
    if (std::ranges::count(cells, true, &Comoros_GridItemData::_isStartTile) != 1)
        return WrongData("_gridInfo needs one start tile");
    mPlayer = Spawn(_playerPrefab, Owner());
    return true;
}

// Pairs tiles and data by their order: the first tile gets the first entry, whatever cell that
// names. Each entry of mTiles is written anew, which undoes the order that earlier slides left.
void CupboardDoor::LayOut() {
    for (size_t index = 0; const Comoros_GridItemData& data : Data()->_levelInfo._gridInfo) {
        const Ref<ComorosTileItem>& tile = _gridElements[index++];
        tile->Rewind(data, Data()->_tileData, FindPicture(data._tileType));
        mTiles[data._tileCellIndex] = tile;
        if (data._isStartTile)
            mPlayer->PutOn(tile);
    }
    if (Ref<SpriteRenderer> knob = mPlayer->Picture())
        if (Ref<Sprite> picture = FindPicture(TileType::Player))
            knob->_Sprite = picture;
}

// A missing picture is logged and comes back as null. The callers then keep the sprite that is
// already there.
Ref<Sprite> CupboardDoor::FindPicture(TileType type) const {
    Ref<Sprite> picture = PictureOf(type);
    if (!picture)
        LogError("{}: No Such Sprite {}", Who(), EnumName(type));
    return picture;
}

// Two fixed tiles are never connected, so the knob can only go where the player has laid a way.
bool CupboardDoor::AreConnected(Cell from, Cell to) const {
    // Both need a pipe and at least one must be movable. The gap has none, unless it is marked as
    // start or end, so a swipe towards it slides the tile.
    const Comoros_GridItemData &here = mTiles[from]->_model, &there = mTiles[to]->_model;
    if (!here.HasPipe() || !there.HasPipe() || !(here.IsMovablePipe() || there.IsMovablePipe()))
        return false;
    // The place of the step in cSideSteps is the number of the side. This holds only for
    // neighbouring cells: for any other step, find runs to the end and gives no side.
    auto side = std::ranges::find(cSideSteps, to - from) - cSideSteps.begin();
    return mTiles[from]->sides.Joins(static_cast<int>(side), mTiles[to]->sides);
}

// Slides a tile only into a neighbouring gap; a fixed tile, the edge or an occupied cell ends it
// silently. A slide changes three things for both tiles: the board position, the entry in mTiles
// and the cell in _model. If one were left out, the next swipe would start from a wrong cell.
void CupboardDoor::MoveTileEntity(Ref<ComorosTileItem> tile, SwipeDirection direction) {
    Cell from = tile->_model._tileCellIndex, to = from + mTiles.StepOf(direction);
    if (tile->_model._isFixed || !mTiles.Contains(to) || !mTiles[to]->_model.IsGap())
        return;
    PlaySound(gridBlockMovingSound);
    // A Ref of its own, because mTiles[to] holds the moved tile after the exchange below.
    Ref<ComorosTileItem> gap = mTiles[to];
    Vec2 place = tile->Owner()->BoardPosition(), gapPlace = gap->Owner()->BoardPosition();
    SwapEntities(place, gapPlace);
    tile->Owner()->SetBoardPosition(place);
    gap->Owner()->SetBoardPosition(gapPlace);
    SwapEntities(mTiles[from], mTiles[to]);
    SwapEntities(tile->_model._tileCellIndex, gap->_model._tileCellIndex);
    PlaySound(gridWithPinMovingSound);
}

void CupboardDoor::MovePlayerTileEntity(SwipeDirection direction) {
    Ref<ComorosTileItem> tile = mPlayer->_currentPlayerParent;
    Cell from = tile->_model._tileCellIndex, to = from + mTiles.StepOf(direction);
    // A direction without a step ends here, so AreConnected gets two different cells.
    if (to == from || !mTiles.Contains(to))
        return;
    const Comoros_GridItemData& next = mTiles[to]->_model;
    // AreConnected would let the knob pass from a movable tile onto a fixed one. This keeps it off
    // fixed tiles other than the start and the end.
    if (next._isFixed && !next._isStartTile && !next._isEndTile)
        return;
    // Where the grooves don't meet, the swipe counts for the tile under the knob. MoveTileEntity
    // makes its own checks, so nothing happens if there is no gap on that side.
    if (!AreConnected(from, to))
        return MoveTileEntity(tile, direction);
    mPlayer->PutOn(mTiles[to]);
    PlaySound(pinMovingSound);
    if (next._isEndTile)
        Completed();
}

// ---- Ostrevel's own ----

Ref<Sprite> ComorosPuzzleManager::PictureOf(TileType type) const {
    // The table is searched by the enumerator's name, so a renamed TileType needs its record
    // renamed too.
    return GetSpriteFromList(_PuzzleDatabase->_spriteList, EnumName(type));
}

} // namespace com::quarrow::ozc::comoroscupboardpuzzle
