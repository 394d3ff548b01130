#pragma once
// Four rows of seven lights, all dark at first, which a tap switches on or off. Solved when every row and every column has its
// number of lights on.
// "Kempsey-Colorsudokupuzzle" in Korvanth, and "Kempsey-Colorsudokupuzzle_NW" elsewhere
#include "Games/Mechanics/SolvedPicture.h"
#include "Games/Mechanics/Toggles.h"

namespace Quarrow::Puzzles::Kempsey_ColorSudokuPuzzle {

class ColorSudokuManager;

class LightCell : public Piece<ColorSudokuManager, TogglePiece>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(_SpR); // the light: its own picture, unless given

    void ResetLight() { Switch(false); }
    void ToggleLight() { Flip(); }

private:
    Ref<SpriteRenderer> Picture() const override { return _SpR ? _SpR : Piece::Picture(); }
    void OnPointerClick(PointerEvent&) override;
    void ShowState() override { SetDrawn(Picture(), IsOn()); }
};

class ColorSudokuManager : public Puzzle {
public:
    Ref<Object> FIELD(_ScalableParent);
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_SkipPuzzle); // the solved picture, which takes the place of _PuzzleBase at a skip
    std::vector<int> FIELD(rowTotals);
    std::vector<int> FIELD(columnTotals);
    int FIELD(gridRows, 4);
    int FIELD(gridColumns, 7);
    std::vector<Ref<LightCell>> FIELD(_AllEntities); // row by row. An empty entry is a gap
    Ref<SoundClip> FIELD(_TapSound);

    ColorSudokuManager()
        : Puzzle({.id = "Kempsey-Colorsudokupuzzle", .nimbrelId = "Kempsey-Colorsudokupuzzle_NW", .idOnlyIn = GameMode::KH}) {}

    void CheckIfNeedToScale();
    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override { mLights.Clear(); }
    void ShowSolved() override { ShowSolvedPicture(_PuzzleBase, _SkipPuzzle, true); }

    bool CheckRowsColumnsSum() const { return MeetsCounts(mLights.CellsOn(gridColumns), rowTotals, columnTotals); }

    Toggles mLights;
};

} // namespace Quarrow::Puzzles::Kempsey_ColorSudokuPuzzle
