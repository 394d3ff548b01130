/*
 * Lays each shape at its start and, when the player lets go of it, either locks it on its spot or
 * sends it back. Only a fit makes the piece ask the manager for a check of the board. Shapes,
 * starts and spots belong together by index, so the order of the three lists matters.
 */
#include "ArlingtonShapes.h"

namespace com::quarrow::ozc::arlingtonshapepuzzle {

COMPONENT(ShapePiece)
COMPONENT(ShapeManager, PlayResetSound, PlayTileShapePlacedSound, PlayTileShapeResetSound, PlayTileShapeSelectSound)

static constexpr float cReach = 0.2f; // the distance is measured on the board
static constexpr int cRestingOrder = 1, cHeldOrder = 2;

// ---- A shape ----

void ShapePiece::LayOut(Ref<Object> start, Ref<Object> spot) {
    mStartPosition = start ? PlaceOf(start) : Place();
    mSolutionPosition = PlaceOf(spot);
    PutOn(mStartPosition);
    IsLocked = false;
    SetOrder(Picture(), cRestingOrder);
}

bool ShapePiece::Grip() {
    if (IsLocked || !Game()->TakesInput())
        return false;
    Game()->PlayTileShapeSelectSound();
    RaiseOrder(Picture(), cHeldOrder);
    return true;
}

void ShapePiece::LetGo(bool forced) {
    if (forced)
        return;
    RestoreOrder();
    // The lock has to be set before CheckSolution runs, because an unlocked piece still counts as
    // missing there.
    IsLocked = IsNear(mSolutionPosition, FromBoardUnits(cReach));
    PutOn(IsLocked ? mSolutionPosition : mStartPosition);
    if (!IsLocked)
        return Game()->PlayTileShapeResetSound();
    Game()->PlayTileShapePlacedSound();
    Game()->CheckSolution();
}

// ---- The picture ----

bool ShapeManager::SetUp() {
    // A short list is filled up with null so that LayOut can index it for each shape: with 5
    // shapes and 3 starts, the last two get null.
    initialPosition.resize(shapes.size());
    return finalPosition.size() >= shapes.size() || WrongData("finalPosition needs an entry for each of shapes");
}

void ShapeManager::LayOut() {
    for (size_t i = 0; i < shapes.size(); i++)
        shapes[i]->LayOut(initialPosition[i], finalPosition[i]);
}

void ShapeManager::Ready() {
    // The flag is read and set in one step, so only the first call resets and later ones leave the
    // pieces where they lie.
    if (!std::exchange(mHasReset, true))
        ResetGame();
}

void ShapeManager::ResetGame() {
    Puzzle::ResetGame();
    if (!IsSolved())
        PlayResetSound(); // not before: the reset ends what sounds
}

void ShapeManager::ShowSolved() {
    for (const Ref<ShapePiece>& shape : shapes)
        if (shape->finalPos)
            shape->PutOn(shape->finalPos);
}

void ShapeManager::CheckSolution() {
    if (std::ranges::none_of(shapes, &ShapePiece::IsMissing))
        Completed();
}

} // namespace com::quarrow::ozc::arlingtonshapepuzzle
