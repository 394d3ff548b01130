#pragma once
// An electrical box with buttons marked 1, 2 or 3, locked cells and empty ones. A tap on a button lights the empty cells that lie
// exactly so many cells away, straight or diagonally. A tap on one of those moves the button there and locks it. Solved when no
// numbered button is left; when none of them can move, they blink red and the box starts over.
// "KH2_CH3_SC1_PZ4_Electrical_Box_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Grid.h"

namespace Quarrow::KH2::Chapter3::Electricboxpuzzle {

enum class GridType { EMPTY, ONE, TWO, THREE, LOCKED }; // a numbered kind jumps as far as its value

struct Buttondata {
    GridType FIELD(typeButton, GridType::EMPTY);
    Cell FIELD(gridPos); // x is the row from the bottom, y the column from the left
};

class ElectricBoxPuzzleLevelData : public DataAsset {
public:
    std::vector<Buttondata> FIELD(gridDatas);
    Ref<Sprite> FIELD(onenormalsprite);
    Ref<Sprite> FIELD(twonormalsprite);
    Ref<Sprite> FIELD(threenormalsprite);
    Ref<Sprite> FIELD(oneglowprite);
    Ref<Sprite> FIELD(oneredprite);
    Ref<Sprite> FIELD(twoglowsprite);
    Ref<Sprite> FIELD(tworedsprite);
    Ref<Sprite> FIELD(threeglowsprite);
    Ref<Sprite> FIELD(threeredprite);
    Ref<Sprite> FIELD(lockedsprite);
    Ref<Sprite> FIELD(lightsprite); // shown on an empty cell that the chosen button can reach
    Ref<Sprite> FIELD(emptysprite);

    struct Looks {
        Ref<Sprite> normal = {}, glow = {}, red = {};
    };
    Looks SpriteAccordingtoNumber(GridType kind) const;
    std::optional<GridType> KindAt(Cell cell) const;
};

class ElectricBoxpuzzlemanager;

// What fills a cell; an empty cell has one too.
class ElectricBoxButton : public Piece<ElectricBoxpuzzlemanager>, public PointerClickHandler {
public:
    int FIELD(targetsortingorder, 0); // its order while it slides
    int FIELD(startingsortingorder, 0);
    Ref<SpriteRenderer> REQUIRED(spriteRenderer);
    Ref<SpriteRenderer> REQUIRED(glowrenderer);
    // On the template, this is the type of the cells that gridDatas leaves out. They keep its look.
    GridType FIELD(gridType, GridType::EMPTY);

    void Initvalues(GridType kind, const ElectricBoxPuzzleLevelData& data);
    void SetSortingOrder(int order);
    void BlinkLight();
    bool IsNumbered() const { return gridType != GridType::EMPTY && gridType != GridType::LOCKED; }

    Cell gridpos;

private:
    void OnPointerClick(PointerEvent&) override;

    Ref<Sprite> mRedSprite;
};

class ElectricBoxpuzzlemanager : public Puzzle {
public:
    int FIELD(width, 0);  // rows
    int FIELD(height, 0); // columns
    float FIELD(cellGap, 0);
    float FIELD(cellsizeX, 0);
    float FIELD(cellSizeY, 0);
    Ref<ElectricBoxButton> REQUIRED(gridObjectprefab);
    Ref<Object> REQUIRED(parent);
    Ref<Object> REQUIRED(origin_pos); // half a cellGap below and left of the first cell's middle
    Ref<ElectricBoxPuzzleLevelData> REQUIRED(electricBoxPuzzleLevelData);
    Ref<ElectricBoxPuzzleLevelData> FIELD(electricBoxPuzzleLevelsolveData); // after a skip; cells it leaves out look locked
    int FIELD(blinkloopcount, 0);
    float FIELD(blinktime, 0); // seconds of one loop
    float FIELD(blinkstartdelay, 0);
    Ref<SoundClip> FIELD(tapsound);
    Ref<SoundClip> FIELD(movesound);
    Ref<SoundClip> FIELD(movehighlight);
    Ref<SoundClip> FIELD(settlesound);
    Ref<SoundClip> FIELD(possibelmoveleftsound); // when no move is left

    ElectricBoxpuzzlemanager();

    void OnCellTapped(Ref<ElectricBoxButton> button);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void ShowPossiblePaths(Ref<ElectricBoxButton> button);
    Routine SwapPosition(Ref<ElectricBoxButton> start, Ref<ElectricBoxButton> target);
    Routine BlinkAndStartOver();
    void Put(Ref<ElectricBoxButton> button, Cell cell);
    std::vector<Ref<ElectricBoxButton>> TargetsOf(Ref<ElectricBoxButton> button) const;

    bool CheckAllButtonLocked() const;
    bool Check_for_no_moves() const;

    std::vector<Ref<ElectricBoxButton>> mButtons; // in the order of the cells where they start
    GridOf<Ref<ElectricBoxButton>> mGrid;
    Ref<ElectricBoxButton> mSelectedButton;
};

} // namespace Quarrow::KH2::Chapter3::Electricboxpuzzle
