#pragma once
// A cupboard door of tiles with grooves in them, one fewer than there are places. A swipe slides a tile into the gap. The knob
// runs in the grooves: a swipe takes it to the next tile where the two meet, and else slides the tile that it stands on. Solved
// when it is on the last tile. "Comoros-CupboardPuzzle"
#include "Games/Mechanics/OpenSides.h"
#include "Games/Mechanics/SolvedPicture.h"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Swiped.h"

namespace com::quarrow::ozc::comoroscupboardpuzzle {

class CupboardDoor;

enum class TileType { Nil, OnePoint, Line, Angular, Player }; // the last names the knob's picture

struct Comoros_TileInfo {
    TileType FIELD(_tileType);
    std::vector<int> FIELD(inOutAngles); // where its grooves lead while it is unturned: 0 to the right, 90 up
};

struct Comoros_GridItemData {
    Cell FIELD(_tileCellIndex); // column and row, from the top left
    TileType FIELD(_tileType);
    int FIELD(_initialRotation); // degrees, in quarters, counter-clockwise
    bool FIELD(_isFixed);
    bool FIELD(_isEmpty); // the gap, together with the type Nil
    bool FIELD(_isStartTile);
    bool FIELD(_isEndTile);

    bool HasPipe() const { return _tileType != TileType::Nil || _isStartTile || _isEndTile; }
    bool IsMovablePipe() const { return _tileType != TileType::Nil && !IsPartOfPicture(); }
    bool IsGap() const { return _tileType == TileType::Nil && _isEmpty && !_isFixed; }
    bool IsPartOfPicture() const { return _isFixed || _isEmpty || _isStartTile || _isEndTile; } // the board shows it
};

struct Comoros_LevelData {
    std::vector<Comoros_GridItemData> FIELD(_gridInfo); // by tile
};

class CupboardData : public DataAsset {
public:
    Cell FIELD(maxRowsColumns); // columns and rows
    Comoros_LevelData FIELD(_levelInfo);
    std::vector<Comoros_TileInfo> FIELD(_tileData);
};

class ComorosPuzzleDatabase : public CupboardData {
public:
    std::vector<SpriteRecord> FIELD(_spriteList); // by the name of the type
};

// The tiles stand at first as their data say. A slide takes no time.
class ComorosTileItem : public Piece<CupboardDoor, Swiped<SwipeCounts::OnTheWay, Component>> {
public:
    std::vector<int> FIELD(_orientedInOutAngles); // where its grooves lead, if the data have no entry for its type

    void Rewind(const Comoros_GridItemData& data, const std::vector<Comoros_TileInfo>& types, Ref<Sprite> picture);

    Comoros_GridItemData _model; // its cell is where it is now
    OpenSides sides;

private:
    bool Grip() override;
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int direction) override;
};

class ComorosPlayerManager : public Piece<CupboardDoor, Swiped<SwipeCounts::AtRelease, Component>> {
public:
    void PutOn(Ref<ComorosTileItem> tile);

    Ref<ComorosTileItem> _currentPlayerParent; // the tile that it stands on

private:
    bool Grip() override;
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int direction) override;
};

// All but the pictures and the id, in which the twin in the Nimbrel collection differs.
class CupboardDoor : public Puzzle {
public:
    Ref<SoundClip> FIELD(gridBlockMovingSound); // a slide plays this and the next
    Ref<SoundClip> FIELD(gridWithPinMovingSound);
    Ref<SoundClip> FIELD(pinMovingSound);
    std::vector<Ref<ComorosTileItem>> REQUIRED(_gridElements); // one for each cell, the gap too
    Ref<ComorosPlayerManager> REQUIRED(_playerPrefab);

    void PuzzleReset() { ResetGame(); }
    void MoveTileEntity(Ref<ComorosTileItem> tile, SwipeDirection direction);
    void MovePlayerTileEntity(SwipeDirection direction);

    template <class T> static void SwapEntities(T& lhs, T& rhs) { std::swap(lhs, rhs); }

protected:
    using Puzzle::Puzzle;
    virtual Ref<CupboardData> Data() const = 0;
    virtual Ref<Sprite> PictureOf(TileType type) const = 0;

    void LayOut() override;

private:
    bool SetUp() override;

    Ref<Sprite> FindPicture(TileType type) const;
    bool AreConnected(Cell from, Cell to) const;

    GridOf<Ref<ComorosTileItem>> mTiles;
    Ref<ComorosPlayerManager> mPlayer;
};

class ComorosPuzzleManager : public CupboardDoor {
public:
    Ref<ComorosPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    Ref<Object> FIELD(solvedstate); // shown at a skip, in place of playingstate
    Ref<Object> FIELD(playingstate);

    ComorosPuzzleManager() : CupboardDoor({.id = "Comoros-CupboardPuzzle"}) {}

private:
    Ref<CupboardData> Data() const override { return _PuzzleDatabase; }
    Ref<Sprite> PictureOf(TileType type) const override;
    void ShowSolved() override { ShowSolvedPicture(playingstate, solvedstate, true); }
};

} // namespace com::quarrow::ozc::comoroscupboardpuzzle
