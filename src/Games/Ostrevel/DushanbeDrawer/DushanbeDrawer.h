#pragma once
// A drawer lock with pink blocks in the cells on the left, yellow ones on the right, and an empty cell in the middle. A tapped
// block slides into the empty cell beside it, or jumps there over one block of the other colour. Solved when the colours have
// changed sides. "Dushanbe-DrawerPuzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::dushanbedrawerpuzzle {

class HoppingBlocks;

class DrawerCell : public Piece<HoppingBlocks>, public PointerClickHandler {
public:
    int FIELD(_Index, 0);
    Vec2 FIELD(_InitialPosition);
    Ref<SpriteRenderer> REQUIRED(_Renderer);         // shows the block in it, or nothing
    std::vector<int> FIELD(_FirstPhaseNearbyCells);  // where its block may slide
    std::vector<int> FIELD(_SecondPhaseNearbyCells); // where it may jump, each over the cell at that place in the first list

private:
    void OnPointerClick(PointerEvent&) override;
};

// All but the id and the blocks' pictures, which the twin in the Nimbrel collection holds differently.
class HoppingBlocks : public Puzzle {
public:
    std::vector<Ref<DrawerCell>> REQUIRED(cells);
    Ref<DrawerCell> REQUIRED(currentEmptyCell); // the empty cell at the start
    Ref<SoundClip> FIELD(blockMovement);
    Ref<SoundClip> FIELD(blockSkip);

    void OnCellClicked(Ref<DrawerCell> cell);

protected:
    using Puzzle::Puzzle;

private:
    virtual Ref<Sprite> Pink() const = 0;
    virtual Ref<Sprite> Yellow() const = 0;

    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { Fill(Pink(), Yellow()); }
    void ShowSolved() override { Fill(Yellow(), Pink()); }

    bool CheckForNearbyCells(const DrawerCell& cell) const;
    bool CheckForSecondLevelCells(const DrawerCell& cell) const;
    Routine Move(Ref<DrawerCell> cell, Ref<SoundClip> sound, float seconds);
    void Fill(const Ref<Sprite>& left, const Ref<Sprite>& right);
    void ShowBlocks();

    bool CheckForWinCondition() const;

    std::vector<Ref<Sprite>> mBlocks; // by cell: its picture, or none
    int mEmpty = 0;
};

class DushanbeDrawerManager : public HoppingBlocks {
public:
    Ref<Sprite> REQUIRED(yellowSp);
    Ref<Sprite> REQUIRED(pinkSp);

    DushanbeDrawerManager() : HoppingBlocks({.id = "Dushanbe-DrawerPuzzle"}) {}

private:
    Ref<Sprite> Pink() const override { return pinkSp; }
    Ref<Sprite> Yellow() const override { return yellowSp; }
};

} // namespace com::quarrow::ozc::dushanbedrawerpuzzle
