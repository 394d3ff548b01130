/*
 * Builds a wall of face-down tiles and runs the search for pairs. SetUp spawns a tile for each
 * cell and takes its type and picture from the level data. A tap goes from the tile to the
 * handler, whose Open turns it over and either keeps it in mOpen as the first of a pair or passes
 * both to Check. Input stays locked until that is done.
 */
#include "DurgapurTiles.h"

namespace Quarrow::Chapter5::Durgapur_Puzzle {

DATA_ASSET(DurgapurLevelData)
COMPONENT(CodeHandler)
COMPONENT(Durgapur_Puzzle_Handler, OnClickReset, OnClickSkip)

void CodeHandler::OnInitValues(GridObjectData::ColorType colorType, Ref<Sprite> picture) {
    type = colorType;
    mPicture = picture;
    // Every turn returns to this scale, so SpawnTile has to set the tile's size before it calls
    // this.
    mStartScale = Owner()->Scale();
}

void CodeHandler::PutFaceDown() {
    isCracked = false;
    // A turn that was cut short may have left the tile narrowed.
    Owner()->SetScale(mStartScale);
    ShowFace(Game()->levelData->defaultsprite);
}

void CodeHandler::OnPointerClick(PointerEvent&) { Game()->OnTileTapped(this); }
TweenTicket CodeHandler::ResetCrackedCode() { return TurnTo(Game()->levelData->defaultsprite); }

TweenTicket CodeHandler::TurnTo(Ref<Sprite> face) {
    // The face is swapped while the tile has no width, so the change isn't seen. A turn takes 0.4
    // seconds in all.
    return Play(Sequence()
                    .Append(ScaleXTo(Owner(), 0, 0.2f))
                    .Append([this, face] { ShowFace(face); })
                    .Append(ScaleXTo(Owner(), mStartScale.x, 0.2f)));
}

bool Durgapur_Puzzle_Handler::SetUp() {
    for (int column = 0; column < width; column++)
        for (int row = 0; row < height; row++)
            if (!SpawnTile(Vec2(column, row)))
                return false;
    // A type with an odd count would leave a tile without a partner. Four of one type are fine:
    // any two of them match.
    for (const Ref<CodeHandler>& tile : mTiles)
        if (std::ranges::count(mTiles, tile->type, &CodeHandler::type) % 2)
            return WrongData("an odd number of tiles has the colorType {}", EnumName(tile->type));
    return !mTiles.empty() || WrongData("it needs a width and a height");
}

bool Durgapur_Puzzle_Handler::SpawnTile(Vec2 cell) {
    Ref<CodeHandler> tile = Spawn(tileTemplate, parent);
    // Half a cell is added to reach the centre: with a cellsize of 2, cell 0,0 lies 1,1 from the
    // corner.
    tile->Owner()->SetBoardPosition(origin_pos->BoardPosition() + (cell + Vec2(0.5f, 0.5f)) * cellsize);
    tile->Owner()->SetScale(cellsize / 2 - cellgap);
    mTiles.push_back(tile);
    for (const GridObjectData& pair : levelData->levelData | std::views::reverse) // the last one that names a cell counts
        if (int which = pair.firstObjectData == cell ? 0 : 1; which == 0 || pair.secondObjectData == cell) {
            tile->OnInitValues(pair.colorType, EntryOf(pair.objectSprite, which));
            return true;
        }
    return WrongData("levelData doesn't name the tile {},{}", cell.x, cell.y);
}

void Durgapur_Puzzle_Handler::LayOut() {
    mOpen = nullptr;
    std::ranges::for_each(mTiles, &CodeHandler::PutFaceDown);
}

void Durgapur_Puzzle_Handler::ShowSolved() { std::ranges::for_each(mTiles, &CodeHandler::ShowCodeValue); }

void Durgapur_Puzzle_Handler::OnTileTapped(Ref<CodeHandler> tile) {
    // The open tile is refused because it would match itself.
    if (TakesInput() && !tile->isCracked && tile != mOpen)
        Schedule(Open(tile));
}

Routine Durgapur_Puzzle_Handler::Open(Ref<CodeHandler> tile) {
    Lock busy = Busy();
    PlaySound(tapclip);
    co_await tile->ShowCodeValue();
    // With no tile waiting, this one is stored and nothing is checked. Otherwise mOpen is emptied
    // and the earlier tile comes back as first.
    if (Ref<CodeHandler> first = std::exchange(mOpen, mOpen ? nullptr : tile))
        co_await Check(first, tile);
}

Routine Durgapur_Puzzle_Handler::Check(Ref<CodeHandler> first, Ref<CodeHandler> second) {
    if (first->type == second->type) {
        PlaySound(correctclip);
        first->isCracked = second->isCracked = true;
        if (std::ranges::all_of(mTiles, &CodeHandler::isCracked))
            Completed();
        co_return;
    }
    co_await Seconds(0.5);
    PlaySound(wrongclip);
    // Not awaited, so that both tiles turn back together.
    first->ResetCrackedCode();
    co_await second->ResetCrackedCode();
}

} // namespace Quarrow::Chapter5::Durgapur_Puzzle
