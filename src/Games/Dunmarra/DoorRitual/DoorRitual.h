#pragma once
// The seal of a door. The player draws lines between like signs on a stone slab; when all pairs are joined, the slab sinks away,
// and the last one opens the door. "DQ_CH7_SC4_PZ8_Door_Ritual_Puzzle"
#include "Games/Mechanics/PairBoard.h"

namespace Quarrow::DQ::Puzzles::DQ_CH7_SC4_PZ8_Door_Ritual_Puzzle {

using PuzzleState = PairState;

// How the ends of a pair look when they are joined.
struct SpriteData {
    std::string FIELD(tileID);
    Ref<Sprite> FIELD(eyeGlow);
    Ref<Sprite> FIELD(nodeGlow);
    Color FIELD(pipeShadowColor);
};

class DoorRitualPuzzleLevel : public PairLevel {
public:
    std::vector<SpriteData> FIELD(spriteDatas);
};

class DoorRitualPuzzleTile : public PairTile {
public:
    Ref<SpriteRenderer> REQUIRED(selectionGlow); // shown at the head of a line
    Ref<SpriteRenderer> REQUIRED(shadow);
    Ref<SpriteRenderer> FIELD(eyeGlowSpriteRenderer);
    Ref<SpriteRenderer> FIELD(nodesGlowSpriteRenderer); // shown instead of it on a gem
    Ref<Sprite> FIELD(sprSelectionGlow);
    SpriteData FIELD(_SpriteModel);

    void ResetTile() override;
    void ShowJoined() override { SetFeedbackGlowSprites(true); }
    Color GetShadowColor() const override { return _SpriteModel.pipeShadowColor; }

private:
    Ref<SpriteRenderer> Shadow() const override { return shadow; }
    void ShowHead(Cell back, Color color) override;
    void SetFeedbackGlowSprites(bool on);
    void UpdateTileGlowFeedbacksSortingOrder(int above); // by how much they are raised above their first order

    int mRaisedBy = 0;
};

class DoorRitualPuzzleBoard : public PairBoard {
public:
    Ref<Object> REQUIRED(movingRefPos); // how low a finished slab sinks
    std::vector<Ref<DoorRitualPuzzleLevel>> REQUIRED(levels);
    std::vector<Ref<Object>> FIELD(levelGridParents); // by level
    Ref<SoundClip> FIELD(levelChange);

    DoorRitualPuzzleBoard() : PairBoard(false) {}
    bool Init() override;

private:
    void Disabled() override;

    std::vector<Ref<PairLevel>> Levels() const override { return {levels.begin(), levels.end()}; }
    Ref<Object> GridParent() const override { return levelGridParents.at(mLevels.Current()); }
    void CreateGrid() override;
    void Dress(PairTile& tile, const TileDetail& detail) const override;
    void AllJoined() override { mSlide = Schedule(OnLevelCompleteStartSequence()); }
    Routine OnLevelCompleteStartSequence();
    void Won() override { ShowAll(levelGridParents, false); }

    RoutineTicket mSlide;
};

class DoorRitualPuzzlePuzzleStateController : public PairPuzzle {
public:
    DoorRitualPuzzlePuzzleStateController();

private:
    void Solved() override;
};

} // namespace Quarrow::DQ::Puzzles::DQ_CH7_SC4_PZ8_Door_Ritual_Puzzle
