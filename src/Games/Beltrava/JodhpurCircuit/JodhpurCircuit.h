#pragma once
// Circuit tiles, blank ones and fixed plugs on a square board with gaps. A drag slides a tile by one cell. Light reaches from the
// plugs as far as the open sides of the tiles meet. Solved when each circuit tile is lit, on the cell where it belongs.
// "Jodhpur_CircuitLiningPuzzle", and "Jodhpur-CircuitLiningPuzzle" in the Nimbrel collection
#include "Games/Base/StateController.h"
#include "Games/Mechanics/OpenSides.h"
#include "Games/Mechanics/Swiped.h"

namespace com::quarrow::bx::JodhpurCircuitLiningPuzzle {

enum class PuzzleState { INIT, RESET, SKIP, COMPLETED };
enum class MoveDirection { NONE, LEFT, RIGHT, UP, DOWN };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController()
        : StateController({.id = "Jodhpur_CircuitLiningPuzzle", .nimbrelId = "Jodhpur-CircuitLiningPuzzle"}) {}

private:
    bool SetUp() override;
    void Solved() override { mRules.afreshEachOpening = true; } // once it was solved, no opening continues a game
};

// A tile or a plug. Its cell counts from the lower left.
class Circuit : public Piece<PuzzleStateController, Swiped<SwipeCounts::OnTheWay, Component>> {
public:
    Ref<Sprite> FIELD(m_OnSprite);
    Ref<Sprite> FIELD(m_OffSprite);
    float FIELD(m_DragDistance); // pixels of the screen
    bool FIELD(m_IsOn);          // whether it is on at the start. A plug that is off feeds nothing
    bool FIELD(m_IsPlug);
    bool FIELD(m_MultiplePlace);                             // it may end on either cell of MultipleLocationGrid
    std::vector<MoveDirection> FIELD(m_LightFlowDirections); // its open sides; none for a blank tile

    void Reset(Cell start);
    void Complete(Vec2 place);
    void SetLightOn(bool on);
    bool LightOn() const { return mIsLit; }
    bool NoFlow() const { return m_LightFlowDirections.empty(); }
    bool CarriesLight() const { return !m_IsPlug && !NoFlow(); }
    OpenSides Sides() const;

    Cell cell;

private:
    bool Grip() override { return Game()->TakesInput(); }
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int direction) override;

    bool mIsLit = false;
};

struct Row {                         // a column of the board, in spite of its name
    std::vector<int> FIELD(Columns); // its cells from the top; -1 is a gap
};

class PuzzleData : public DataAsset {
public:
    std::vector<Row> FIELD(Rows);                  // where something stands at the start, from the left
    std::vector<Vec2> FIELD(WinPositions);         // where a skip puts the tiles, without the plugs
    std::vector<Cell> FIELD(WinGrid);              // by circuit tile
    std::vector<Cell> FIELD(MultipleLocationGrid); // two cells

    bool IsCorrectLocation(const Circuit& tile, int index) const;
};

// Its children are the tiles and plugs, in the order in which they fill the cells from the top left.
class CircuitBoard : public StateListener<PuzzleState> {
public:
    int FIELD(m_BoardSize, 5);        // cells a side
    float FIELD(m_CircuitSize, 1.8f); // the distance from one cell to the next
    Ref<SoundClip> FIELD(m_SoundMove);
    Ref<PuzzleData> REQUIRED(m_LevelData);

    std::string WhatIsWrong() const; // tells what is wrong with its data. Empty if nothing is
    void Move(Circuit& tile, SwipeDirection direction);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetBoard();
    void Complete();
    bool IsGapAtStart(Cell cell) const { return m_LevelData->Rows[cell.x].Columns[m_BoardSize - 1 - cell.y] == -1; }
    std::vector<Ref<Circuit>> Circuits() const { return Owner()->GetAllBelow<Circuit>(); }
    void CheckAll();
    bool CheckAllLightsOn() const;

    GridOf<Ref<Circuit>> mCircuits;
};

} // namespace com::quarrow::bx::JodhpurCircuitLiningPuzzle
