/*
 * A tap flips a square and then has the marks counted, so nothing is judged until a fourth one is
 * on. Right and wrong answers go through the same ValidateSolution, and so does a skip. The
 * manager's Toggles hold the marks, while a square only draws its own state.
 */
#include "BhagalpurSquares.h"

namespace Quarrow::Puzzles::BhagalpurTapArrangementPuzzle {

COMPONENT(Square)
COMPONENT(BhagalpurTapArrangementPuzzleManager)

using Manager = BhagalpurTapArrangementPuzzleManager;

constexpr int cSquaresToMark = 4;

void Square::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Flip();
    Game()->ValidateSolution();
}

void Square::ShowFace(Ref<Sprite> face, bool marked) {
    float scale = marked ? 0.8f : 1;
    squareRender->_Sprite = face;
    squareRender->Owner()->SetScale(scale);
    SetLit(selectionRender, marked);
}

bool Manager::SetUp() {
    // The corner lies one step left of and above the offsets, which puts the middle of three by
    // three on them. With the defaults the first square is at (-2.58, 2.52).
    Grid grid = {gridSize, gridSize, {colSpacing, -rowSpacing}, {xOffset - colSpacing, yOffset + rowSpacing}};
    // The set drops duplicates, so {0, 2, 4, 4} counts as three squares and fails.
    if (std::set(solutionSquares.begin(), solutionSquares.end()).size() != cSquaresToMark ||
        !AreIndexes(solutionSquares, grid.Count()))
        return WrongData("solutionSquares needs {} squares of the grid", cSquaresToMark);
    for (Cell cell : grid.Cells()) {
        mSquares.push_back(Spawn(squareTemplate, puzzleTransform, grid.PlaceOf(cell)));
        mMarks.Add(mSquares.back());
    }
    return true;
}

void Manager::ShowSolved() {
    mMarks.SwitchOnly(solutionSquares);
    ValidateSolution();
}

void Manager::ValidateSolution() {
    if (mMarks.CountOn() != cSquaresToMark)
        return;
    int matchCount = mMarks.CountOnAmong(solutionSquares);
    for (int match = 0; match < matchCount; match++)
        PlaySound(correctSequence);
    if (matchCount != cSquaresToMark) {
        Schedule(Reject());
        return;
    }
    PlaySound(puzzleComplete);
    for (int index : solutionSquares)
        mSquares[index]->ShowSolvedUnsolvedSquares(true);
    Completed();
}

Routine Manager::Reject() {
    // Held until the coroutine ends, thus until LayOut has cleared the marks.
    Lock busy = Busy();
    PlaySound(wrongSequence);
    for (const Ref<Square>& square : mSquares)
        square->ShowSolvedUnsolvedSquares(false);
    co_await Seconds(1);
    LayOut();
}

} // namespace Quarrow::Puzzles::BhagalpurTapArrangementPuzzle
