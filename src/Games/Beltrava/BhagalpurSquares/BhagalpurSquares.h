#pragma once
// Three rows of three squares, which a tap marks or unmarks. Four marks are judged: the right four solve it, and after any others
// all squares look wrong for a second, and are cleared.
// "Bhagalpur-TapArrangementPuzzle"
#include "Games/Mechanics/Grid.h"
#include "Games/Mechanics/Toggles.h"

namespace Quarrow::Puzzles::BhagalpurTapArrangementPuzzle {

class BhagalpurTapArrangementPuzzleManager;

class Square : public Piece<BhagalpurTapArrangementPuzzleManager, TogglePiece>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(squareRender);
    Ref<SpriteRenderer> REQUIRED(selectionRender);
    Ref<Sprite> FIELD(defaultColor);
    Ref<Sprite> FIELD(solvedColor);
    Ref<Sprite> FIELD(incorrectColor);

    void ShowSolvedUnsolvedSquares(bool solved) { ShowFace(solved ? solvedColor : incorrectColor, false); }

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowState() override { ShowFace(defaultColor, IsOn()); }
    void ShowFace(Ref<Sprite> face, bool marked);
};

class BhagalpurTapArrangementPuzzleManager : public Puzzle {
public:
    Ref<Square> REQUIRED(squareTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the squares; the lengths below are in its units
    Ref<SoundClip> FIELD(correctSequence); // once for each right square of a judged four
    Ref<SoundClip> FIELD(wrongSequence);
    Ref<SoundClip> FIELD(puzzleComplete);
    int FIELD(gridSize, 3);
    float FIELD(rowSpacing, 2.53f);
    float FIELD(colSpacing, 2.53f);
    float FIELD(xOffset, -0.05f);
    float FIELD(yOffset, -0.01f);
    std::vector<int> FIELD(solutionSquares, {0, 2, 4, 6}); // counted row by row from the top left

    BhagalpurTapArrangementPuzzleManager() : Puzzle({.id = "Bhagalpur-TapArrangementPuzzle"}) {}

    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override { mMarks.Clear(); }
    void ShowSolved() override;

    Routine Reject();

    std::vector<Ref<Square>> mSquares;
    Toggles mMarks;
};

} // namespace Quarrow::Puzzles::BhagalpurTapArrangementPuzzle
