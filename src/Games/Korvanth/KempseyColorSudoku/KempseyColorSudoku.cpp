/*
 * Switches a light at each tap and then compares the whole grid with the totals of its rows and
 * columns. The cells form one list, row by row, so SetUp insists on its exact length before it
 * hands them to mLights.
 */
#include "KempseyColorSudoku.h"

#include "App/Screens/AspectRatio.h"

namespace Quarrow::Puzzles::Kempsey_ColorSudokuPuzzle {

COMPONENT(LightCell, ResetLight, ToggleLight)
COMPONENT(ColorSudokuManager, CheckIfNeedToScale)

void LightCell::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    ToggleLight();
    Puzzle::PlaySound(Game()->_TapSound);
    Game()->ValidateSolution();
}

bool ColorSudokuManager::SetUp() {
    // Gaps count as entries, since a cell's index gives its place: with 7 columns, index 9 is row
    // 1, column 2, counted from 0.
    if (gridRows < 1 || gridColumns < 1 || std::ssize(_AllEntities) != gridRows * gridColumns)
        return WrongData("_AllEntities needs {} rows of {} cells", gridRows, gridColumns);
    if (std::ssize(rowTotals) < gridRows || std::ssize(columnTotals) < gridColumns)
        return WrongData("each row and each column needs its total");
    // Longer lists of totals are allowed, and what exceeds the grid is cut off.
    rowTotals.resize(gridRows);
    columnTotals.resize(gridColumns);
    for (const Ref<LightCell>& cell : _AllEntities)
        mLights.Add(cell);
    return true;
}

void ColorSudokuManager::CheckIfNeedToScale() {
    if (_ScalableParent && Common::AspectRatioChecker::IsAspectRatioFourByThree())
        _ScalableParent->SetScale(0.65f);
}

void ColorSudokuManager::ValidateSolution() {
    if (CheckRowsColumnsSum())
        Completed();
}

} // namespace Quarrow::Puzzles::Kempsey_ColorSudokuPuzzle
