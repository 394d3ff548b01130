/*
 * Builds a grid of turnable pieces and works out which bulbs have a way to the battery. A press
 * turns a piece at once; its release recomputes the connections from where the wire ends now lie,
 * and then asks whether all bulbs are connected. The result of the last check is kept in the
 * bulbs' flags, which the test for completion reads, so the flags must be refreshed before it.
 */
#include "VisakhapatnamLights.h"

namespace Quarrow::BX::Puzzles::VishakapatnamLightPuzzle {

COMPONENT(GridCell)
COMPONENT(CollisionDetection)
COMPONENT(EnableConnectedBulb, EnableBulb, DisableBulb)
COMPONENT(PuzzlePieceController, ResetClick)
COMPONENT(GridHandler, CheckBulbConnectedToBattery, DisableBulb, DisableBulbStatus, ResetPuzzle, OnPuzzleComplete,
          PlayPuzzleSound)

static constexpr std::array cBulbCells = {2, 3, 4, 6, 14, 15, 20, 22};
// The highest bulb cell is 22, so 23 cells are needed: four a side give 16, five give 25.
static constexpr int cBatteryCell = 7, cSmallestGrid = 5;
static constexpr float cSettleSeconds = 0.7f; // until the same piece can be turned again

// ---- A piece ----

OpenSides PuzzlePieceController::Sides() const {
    std::vector<int> open;
    for (const Ref<CollisionDetection>& end : Owner()->GetAllBelow<CollisionDetection>()) {
        Ref<Collider> collider = end->Get<Collider>();
        Vec2 place = collider ? collider->Bounds().Centre() : end->Owner()->Position();
        // Measured in the space of the parent, not of the piece itself, so that the direction
        // includes the piece's present turn.
        Vec2 way = Owner()->Parent()->ToLocal(place) - Owner()->LocalPosition();
        // An end on the right has angle 0 and gives side 0; one below has -90 and gives 1; one
        // above has 90 and gives -1.
        open.push_back(-RoundToInt(way.Angle() / 90)); // rows run downwards, so the sides go round clockwise
    }
    return {4, open};
}

void PuzzlePieceController::OnPointerDown(PointerEvent&) {
    // The flags still hold the last check's result here, so a board with all bulbs connected can't
    // be turned out of its solution.
    if (mClick != Click::None || !Game()->TakesInput() || Game()->CheckAllBulbsAreConnected())
        return;
    mClick = Click::Pressed;
    Turn(-_fRotate_Value);
    Game()->PlayPuzzleSound();
}

void PuzzlePieceController::OnPointerUp(PointerEvent& event) {
    if (mClick != Click::Pressed)
        return;
    // A forced release takes back the turn made by the press. The board is then as it was, so no
    // new check is needed.
    if (event.forced) {
        Turn(_fRotate_Value);
        return ResetClick();
    }
    mClick = Click::Settling;
    // Only this piece is blocked while it settles; the click state belongs to the piece, so others
    // can be turned meanwhile.
    After(cSettleSeconds, [this] { ResetClick(); });
    Play(PunchScale(Owner(), {-0.1f, -0.1f}, cSettleSeconds, {.aSecond = 3}));
    Game()->CheckBulbConnectedToBattery();
    Game()->CheckAllBulbsAreConnected();
}

// ---- The board ----

bool GridHandler::SetUp() {
    // The negative cell height makes the rows run downwards from the corner.
    mGrid = Grid::FromCorner(gridSize, gridSize, {gridCellSize, -gridCellSize}, gridTransform->LocalPosition());
    if (gridSize < cSmallestGrid || std::ssize(_GameObj_PuzzlePiece) < mGrid.Count())
        return WrongData("it needs a gridSize of at least {}, and a _GameObj_PuzzlePiece for each cell", cSmallestGrid);
    for (int index = 0; index < mGrid.Count(); index++) {
        Ref<Object> cell = Spawn(_GameObj_GridCell, gridObjectsParentT, mGrid.PlaceOf(mGrid.CellOf(index)));
        cell->SetName("GridCell" + std::to_string(index));
        mPieces.push_back(Spawn(_GameObj_PuzzlePiece[index], cell));
    }
    for (int cell : cBulbCells)
        mBulbs.push_back(mPieces[cell]->Get<EnableConnectedBulb>());
    return std::ranges::all_of(mBulbs, std::identity()) || WrongData("a bulb's piece has no EnableConnectedBulb");
}

void GridHandler::LayOut() {
    ShowSolvedPicture(_PuzzleArea, _SkipPuzzle, false);
    // Flags left from an earlier game would make the first press count the board as complete.
    DisableBulbStatus();
    std::ranges::for_each(mPieces, &PuzzlePieceController::ResetClick);
}

// At first, each piece is turned like its template. A reset turns it like its cell, which may be different.
void GridHandler::ShowReset() {
    DisableBulb();
    for (const Ref<PuzzlePieceController>& piece : mPieces)
        piece->Owner()->SetLocalAngle(0);
}

void GridHandler::DisableBulb() {
    for (const Ref<EnableConnectedBulb>& bulb : mBulbs)
        bulb->DisableBulb();
}

void GridHandler::DisableBulbStatus() {
    for (const Ref<EnableConnectedBulb>& bulb : mBulbs)
        bulb->_IsBulbConnected = false;
}

void GridHandler::CheckBulbConnectedToBattery() {
    if (mPieces.empty()) // a story can call it before the board is opened
        return;
    GridOf<OpenSides> sides(mGrid);
    for (Cell cell : mGrid.Cells())
        sides[cell] = mPieces[mGrid.IndexOf(cell)]->Sides();
    // The flood starts at the battery and steps only between neighbours that are joined, so one
    // pass answers for all bulbs.
    std::set<Cell> powered = Flood<Cell>({mGrid.CellOf(cBatteryCell)}, [&](Cell cell) { return JoinedNeighbours(sides, cell); });
    for (size_t index = 0; index < mBulbs.size(); index++) {
        // Bulb and cell share the index because SetUp filled mBulbs in the order of cBulbCells.
        mBulbs[index]->_IsBulbConnected = powered.contains(mGrid.CellOf(cBulbCells[index]));
        SetDrawn(mBulbs[index]->m_GlowingBulb, mBulbs[index]->_IsBulbConnected);
    }
}

bool GridHandler::CheckAllBulbsAreConnected() {
    if (!std::ranges::all_of(mBulbs, &EnableConnectedBulb::_IsBulbConnected))
        return false;
    Completed();
    return true;
}

} // namespace Quarrow::BX::Puzzles::VishakapatnamLightPuzzle
