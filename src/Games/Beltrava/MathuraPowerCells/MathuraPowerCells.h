#pragma once
// Two power cells, each with four numbers and three signs between them. A tap on a sign makes plus a minus, minus a division,
// and that a plus again. Solved when both totals are equal; they are calculated from the top down, without precedence.
// "Mathura-CellEquationPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Notches.h"

namespace Quarrow::Puzzles::MathuraCellEquationPuzzle {

class MathuraCellEquationPuzzleManager;

class MathOperator : public Piece<MathuraCellEquationPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(opDisplay);
    std::vector<Ref<Sprite>> REQUIRED(mathOps); // plus, minus, divide
    Ref<SoundClip> FIELD(m_SoundTap);

    int OpIndex() const { return mOp.at; }
    SHOWN(OpIndex);
    void SetOp(int index);

private:
    void OnPointerClick(PointerEvent&) override;

    Notches mOp = {.count = 3};
};

class MathuraCellEquationPuzzleManager : public Puzzle {
public:
    Ref<MathOperator> REQUIRED(mathOpTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the signs; the places below are in its units
    Ref<SpriteRenderer> REQUIRED(solnStatusLeft);
    Ref<SpriteRenderer> REQUIRED(solnStatusRight);
    Ref<Sprite> FIELD(unsolvedLight);
    Ref<Sprite> FIELD(solvedLight);
    Ref<Label> REQUIRED(leftTotalDisplay);
    Ref<Label> REQUIRED(rightTotalDisplay);
    float FIELD(opLHSXPos, -3.18f);
    float FIELD(opRHSXPos, 3.28f);
    float FIELD(opStartYPos, 2.45f); // the height of the uppermost one
    float FIELD(opSpacing, 2.07f);

    MathuraCellEquationPuzzleManager()
        : Puzzle({.id = "Mathura-CellEquationPuzzle", .nimbrelId = "Mathura-Cellequationpuzzle"}) {}

    void CalculateEquations();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void SetLights(Ref<Sprite> light);
    float Total(const std::array<int, 4>& numbers, int firstOp) const;

    std::vector<Ref<MathOperator>> mOps; // the left cell's, then the right one's, each from the top
};

} // namespace Quarrow::Puzzles::MathuraCellEquationPuzzle
