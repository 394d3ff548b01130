#pragma once
// A switchboard of five by five circuit pieces, with a battery and eight bulbs. A tap turns a piece by a quarter, clockwise. A
// bulb lights when connector ends that meet lead from it to the battery. Solved when all eight are lit.
// "Visakhapatnam-Lightpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/OpenSides.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::BX::Puzzles::VishakapatnamLightPuzzle {

class GridHandler;

class GridCell : public Component {}; // the place of a piece

// An end of a piece's wires, on the side of the piece where it lies.
class CollisionDetection : public Component {};

class EnableConnectedBulb : public Component {
public:
    Ref<SpriteRenderer> FIELD(m_GlowingBulb);

    void EnableBulb() { SetDrawn(m_GlowingBulb, true); }
    void DisableBulb() { SetDrawn(m_GlowingBulb, false); }

    bool _IsBulbConnected = false; // whether it was connected at the last check
};

class PuzzlePieceController : public Piece<GridHandler>, public PointerDownHandler, public PointerUpHandler {
public:
    float FIELD(_fRotate_Value, 90); // degrees a tap

    void ResetClick() { mClick = Click::None; }
    OpenSides Sides() const;

private:
    enum class Click { None, Pressed, Settling };

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
    void Turn(float degrees) const { Owner()->SetLocalAngle(Owner()->LocalAngle() + degrees); }

    Click mClick = Click::None;
};

class GridHandler : public Puzzle {
public:
    Ref<Object> FIELD(_PuzzleArea);
    Ref<Object> FIELD(_SkipPuzzle); // the solved picture
    Ref<Object> REQUIRED(_GameObj_GridCell);
    std::vector<Ref<PuzzlePieceController>> REQUIRED(_GameObj_PuzzlePiece); // templates, by cell
    Ref<Object> REQUIRED(gridTransform);                                    // the grid's top left corner
    Ref<Object> REQUIRED(gridObjectsParentT);
    int FIELD(gridSize, 4); // cells a side; the bulbs need 5
    float FIELD(gridCellSize, 1.8f);
    Ref<SoundClip> FIELD(tapConnector);

    GridHandler() : Puzzle({.id = "Visakhapatnam-Lightpuzzle"}) {}

    void CheckBulbConnectedToBattery();
    bool CheckAllBulbsAreConnected();
    void DisableBulb();
    void DisableBulbStatus();
    void ResetPuzzle() { ResetGame(); }
    void OnPuzzleComplete() { Completed(); }
    void PlayPuzzleSound() { PlaySound(tapConnector); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override { ShowSolvedPicture(_PuzzleArea, _SkipPuzzle, true); }

    Grid mGrid;
    std::vector<Ref<PuzzlePieceController>> mPieces; // by cell
    std::vector<Ref<EnableConnectedBulb>> mBulbs;    // the bulbs in the order of their cells
};

} // namespace Quarrow::BX::Puzzles::VishakapatnamLightPuzzle
