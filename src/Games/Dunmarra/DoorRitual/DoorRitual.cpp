/*
 * Fits the shared pair puzzle to a row of stone slabs, one for each level. The board builds its
 * grid on the slab of the current level and gives the tiles the sprites for their id; once all
 * pairs are joined, a coroutine sinks the slab and then calls LevelUpdate. Input to the GUI is
 * disabled as the last slab starts to sink, and both Solved and Disabled enable it again.
 */
#include "DoorRitual.h"

#include "App/Base/GameMessageKeys.h"

namespace Quarrow::DQ::Puzzles::DQ_CH7_SC4_PZ8_Door_Ritual_Puzzle {

DATA_ASSET(DoorRitualPuzzleLevel)
COMPONENT(DoorRitualPuzzleTile)
COMPONENT(DoorRitualPuzzleBoard)
COMPONENT_AS(DoorRitualPuzzleSolutionPath, PairSolutions)
COMPONENT(DoorRitualPuzzlePuzzleStateController)

DoorRitualPuzzlePuzzleStateController::DoorRitualPuzzlePuzzleStateController()
    : PairPuzzle({.id = "DQ_CH7_SC4_PZ8_Door_Ritual_Puzzle",
                  .completion = {Announce::CompletedAfterDelay},
                  .resetsWhileBusy = false,
                  .resetsToStart = false}) {}

void DoorRitualPuzzlePuzzleStateController::Solved() {
    Announce(Announce::HudOff);
    Post(key_disable_gui_input, false); // it was disabled while the last slab sank
}

// ---- A cell ----

void DoorRitualPuzzleTile::ResetTile() {
    // ShowHead shifts and stretches the pipe, so both are undone here. The glow only loses its
    // sprite, because ShowHead sets its place and scale anew.
    PairTile::ResetTile();
    pipe->Owner()->SetLocalPosition({});
    pipe->Owner()->SetScale(1);
    selectionGlow->_Sprite = nullptr;
    SetFeedbackGlowSprites(false);
}

// Half a piece, from the middle of the cell a little way into the one before.
void DoorRitualPuzzleTile::ShowHead(Cell back, Color color) {
    // The y of a cell is flipped for the local position: a back of (0, 1) puts the pipe at (0,
    // -0.3225) with scale (1, 0.65). A pipe one unit long then reaches from the middle to about
    // 0.65 below it.
    const Vec2 side = back * Vec2(1, -1);
    auto stretched = [&](float by) { return back.x != 0 ? Vec2(by, 1) : Vec2(1, by); };
    SetDrawn(pipe, true); // the pipe of an end is off until a line reaches it
    pipe->Owner()->SetLocalPosition(side * 0.3225f);
    pipe->Owner()->SetScale(stretched(0.65f));
    if (mDetail.type == TileType::endPoint && eyeGlowSpriteRenderer && nodesGlowSpriteRenderer)
        UpdateTileGlowFeedbacksSortingOrder(10); // the line begins under the end
    if (mDetail.type != TileType::none)
        return;
    // The glow sits on the side away from back, half a unit ahead of the middle.
    selectionGlow->_Sprite = sprSelectionGlow;
    selectionGlow->_Color = color;
    selectionGlow->Owner()->SetLocalPosition(side * -0.5f);
    selectionGlow->Owner()->SetScale(stretched(1.6f));
}

void DoorRitualPuzzleTile::SetFeedbackGlowSprites(bool on) {
    if (!eyeGlowSpriteRenderer || !nodesGlowSpriteRenderer)
        return;
    eyeGlowSpriteRenderer->_Sprite = _SpriteModel.eyeGlow;
    nodesGlowSpriteRenderer->_Sprite = _SpriteModel.nodeGlow;
    SetShown(eyeGlowSpriteRenderer, on && !mDetail.isGem);
    SetShown(nodesGlowSpriteRenderer, on && mDetail.isGem);
    UpdateTileGlowFeedbacksSortingOrder(on ? 5 : 0);
}

void DoorRitualPuzzleTile::UpdateTileGlowFeedbacksSortingOrder(int above) {
    // Adds only the difference to the last raise, so going from 10 to 5 lowers each part by 5 and
    // a repeated value changes nothing. Both callers test the two glow renderers first, as the
    // loop uses them untested.
    for (const Ref<SpriteRenderer>& part : {spriteRenderer, eyeGlowSpriteRenderer, nodesGlowSpriteRenderer})
        part->_Order += above - mRaisedBy;
    mRaisedBy = above;
}

// ---- The slabs ----

bool DoorRitualPuzzleBoard::Init() {
    // GridParent looks the slab up by level, so the first levels.size() entries must be set;
    // further ones may be null.
    if (levelGridParents.size() < levels.size() ||
        std::ranges::count(levelGridParents | std::views::take(levels.size()), nullptr))
        return Game()->WrongData("each of its levels needs one of the levelGridParents");
    return PairBoard::Init();
}

void DoorRitualPuzzleBoard::CreateGrid() {
    if (mLevels.Current() > 0)
        SetShown(levelGridParents[mLevels.Current() - 1], false);
    GridParent()->SetLocalPosition({}); // it may have sunk
    PairBoard::CreateGrid();
}

void DoorRitualPuzzleBoard::Dress(PairTile& tile, const TileDetail& detail) const {
    // The last look with a matching id wins; without a match the tile keeps the model it has.
    for (const SpriteData& look : levels[mLevels.Current()]->spriteDatas)
        if (look.tileID == detail.tileId)
            static_cast<DoorRitualPuzzleTile&>(tile)._SpriteModel = look;
}

Routine DoorRitualPuzzleBoard::OnLevelCompleteStartSequence() {
    Puzzle::Lock busy = Game()->Busy();
    if (mLevels.IsLast())
        Post(key_disable_gui_input, true);
    // GridParent depends on the current level, so the slab has to sink before LevelUpdate.
    co_await Play(LocalMoveYTo(GridParent(), movingRefPos->LocalPosition().y, 1));
    Puzzle::PlaySound(levelChange);
    LevelUpdate();
}

void DoorRitualPuzzleBoard::Disabled() {
    if (mSlide.IsRunning()) // closed on the way: the scene needs its input
        Post(key_disable_gui_input, false);
}

} // namespace Quarrow::DQ::Puzzles::DQ_CH7_SC4_PZ8_Door_Ritual_Puzzle
