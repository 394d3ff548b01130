#pragma once
// A grid in a secret door, with buttons on its edges. Each button pushes its few tiles in, one a tap, and the tiles in their way
// move on, up to the first empty cell. A level is won when the tiles fill the grid. Solved with the last level.
// "DQ_CH8_SC3_PZ4_Secret_Door_Puzzle"
#include "Games/Mechanics/DotLevel.h"
#include "Games/Mechanics/LevelRun.h"

namespace com::quarrow::dq::SecretDoorPuzzle {

class SecretDoorPuzzleManager;

// Its dots are the cells that take a tile.
class SecretDoorPuzzleLevelData : public DotLevel {};

struct ButtonInfo {
    int FIELD(rowToControl, 0); // one of the two is negative
    int FIELD(colToControl, 0);
    int FIELD(controlDirection, 0); // 1 pushes right or down, -1 left or up
    int FIELD(maxMovesAllowed, 0);  // its tiles

    Cell Step() const { return rowToControl >= 0 ? Cell{controlDirection, 0} : Cell{0, controlDirection}; }
    Cell ReferenceCell(const Grid& grid) const; // the cell that it feeds
};

class SecretDoorPuzzleButtonData : public DataAsset {
public:
    std::vector<ButtonInfo> FIELD(buttonData);
};

class GridCell : public Component {};

class GridTile : public Piece<SecretDoorPuzzleManager> {
public:
    TweenTicket MoveTile(Vec2 place);
};

class GridButton : public Piece<SecretDoorPuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(moveMarkerTemplate); // one appears for each move that is used
    Ref<Object> FIELD(buttonPressed);         // shown when all moves are used

    void InitButton(const ButtonInfo& info, std::vector<Ref<GridTile>> tiles);
    Ref<GridTile> TakeTile();
    void ShowAllMarkers();

private:
    void OnPointerClick(PointerEvent&) override;

    ButtonInfo mInfo;
    std::vector<Ref<GridTile>> mUsableTiles;
    std::vector<Ref<Object>> mIndicators;
};

class SecretDoorPuzzleManager : public Puzzle {
public:
    Ref<GridCell> REQUIRED(cellTemplate);
    Ref<Object> FIELD(blockedCellTemplate);
    Ref<GridButton> REQUIRED(buttonTemplate);
    Ref<GridTile> REQUIRED(tileTemplate);
    std::vector<Ref<SecretDoorPuzzleLevelData>> FIELD(levelGridDataDict);
    std::vector<Ref<SecretDoorPuzzleButtonData>> FIELD(levelButtonDict);
    std::vector<Ref<Object>> FIELD(gridLayouts);  // backgrounds: of the first two levels, and of the third
    Ref<Object> REQUIRED(puzzleTransform);        // the parent of all that a level is made of
    std::vector<Ref<Sprite>> FIELD(gridButtonBG); // the background of a button with one tile, with two, and so on
    int FIELD(currentPuzzleLevel, 0);             // the level to begin with
    Ref<SoundClip> FIELD(moveTile);
    Ref<SoundClip> FIELD(buttonPress);
    float FIELD(gridWidthSpacing, 1.53f);
    float FIELD(gridHeightSpacing, 1.34f);

    SecretDoorPuzzleManager();

    Routine ShiftTiles(Ref<GridButton> button, ButtonInfo info);

private:
    bool SetUp() override;
    bool IsPlayable(int level) const;
    void LayOut() override { mLevels.LayOut(); }
    void ShowSolved() override;
    void Solved() override { mLevels.StartOver(); }

    void BuildLevel();
    void InitLevelGrid();
    void InitLevelButtons();
    std::vector<Ref<GridTile>> InitTiles(const ButtonInfo& info);

    const DotLevel& Level() const { return *levelGridDataDict[mLevels.Current()]; }
    bool IsLargeLevel() const { return mLevels.Current() == 2; }
    void ValidateSolution();
    Routine ShowFullGrid();

    LevelRun mLevels;
    GridOf<Ref<GridTile>> mOccupants;
    std::vector<Ref<GridTile>> mTiles;
    std::vector<Ref<GridButton>> mButtons;
    std::vector<Ref<Object>> mSpawned; // all that the level is made of
};

} // namespace com::quarrow::dq::SecretDoorPuzzle
