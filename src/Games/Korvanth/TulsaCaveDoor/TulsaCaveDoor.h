#pragma once
// A cave door with a grid of free cells, and pieces of several cells beside it. The player drags them onto the grid, where each
// needs free cells. Solved when all lie there.
// "Tulsa-CaveDoorJigsawpuzzle", and "Tulsa-CaveDoorJigsawpuzzle_NW" in all other games
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/Footprint.h"

namespace com::quarrow::ozc::TulsaJigsawPuzzle {

class TulsaJigsawPuzzleManager;

// A free cell of the door. It has a collider, and a tag.
class GridItem : public CellPlace {};

// A cell of a piece, where the player can take it.
class BlockCellItem : public Component {
public:
    Ref<Collider> FIELD(_Collider2D); // unless set, that of its own object

    Ref<Object> Place() const { return _Collider2D ? _Collider2D->Owner() : Owner(); }
};

// Its own place is the middle of one of its cells.
class JigsawBlockItem : public Piece<TulsaJigsawPuzzleManager, Draggable> {
public:
    Ref<SpriteRenderer> FIELD(itemSpriteRenderer);
    std::vector<Ref<BlockCellItem>> REQUIRED(CellList);

    void Reset();
    bool IsMissing() const { return Owner()->IsActive() && mCells.Places().empty(); } // it still has to come onto the grid

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
    bool IsOverDoor() const;
    bool TakeCells();

    Footprint mCells;
};

class TulsaJigsawPuzzleManager : public Puzzle {
public:
    std::vector<Ref<GridItem>> FIELD(gridItemsList); // only an overview for designers. A piece finds all cells of the board
    std::vector<Ref<JigsawBlockItem>> REQUIRED(blockItemsList);
    Ref<Object> FIELD(m_SkipPuzzleImage); // the solved picture
    Ref<SoundClip> FIELD(resetSound);
    Ref<SoundClip> FIELD(blockSelectSound);
    Ref<SoundClip> FIELD(blockPlacedSound);
    Ref<Object> FIELD(_LowerBoundT); // corners of the area in which pieces are dragged; without both, it has no end
    Ref<Object> FIELD(_UpperBoundT);

    TulsaJigsawPuzzleManager()
        : Puzzle({.id = "Tulsa-CaveDoorJigsawpuzzle", .nimbrelId = "Tulsa-CaveDoorJigsawpuzzle_NW", .idOnlyIn = GameMode::KH}) {}

    void PlayBlockSelectSound() { PlaySound(blockSelectSound); }
    void PlayBlockPlacedSound() { PlaySound(blockPlacedSound); }
    void PlayBlockResetSound() { PlaySound(resetSound); }
    void UpdateJigsawBlockItems(); // a piece has come onto the grid

private:
    void LayOut() override;
    void ShowSolved() override;
};

} // namespace com::quarrow::ozc::TulsaJigsawPuzzle
