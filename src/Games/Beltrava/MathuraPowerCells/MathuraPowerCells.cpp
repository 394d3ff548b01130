/*
 * Works out two chains of numbers from the signs the player has chosen, and completes the puzzle
 * when their totals agree. SetUp spawns six signs into mOps, and a tap moves one of them on and
 * has both totals calculated again. LayOut and ShowSolved set the signs and then go through the
 * same calculation, so the displays always follow from mOps.
 */
#include "MathuraPowerCells.h"

namespace Quarrow::Puzzles::MathuraCellEquationPuzzle {

COMPONENT(MathOperator)
COMPONENT(MathuraCellEquationPuzzleManager)

enum Operation { Plus, Minus, Divide };

static constexpr std::array cLeft = {15, 5, 9, 2}, cRight = {8, 4, 7, 9};
static constexpr int cOpsOfCell = 3;
// The first three belong to the left cell: 15 / 5 = 3, + 9 = 12, - 2 = 10. The others belong to
// the right one: 8 + 4 = 12, + 7 = 19, - 9 = 10.
static constexpr std::array cSolution = {Divide, Plus, Minus, Plus, Plus, Minus}; // one of five: both give 10

void MathOperator::SetOp(int index) {
    mOp.at = index;
    opDisplay->_Sprite = mathOps[index];
}

void MathOperator::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    SetOp(mOp.Beside(1));
    Game()->CalculateEquations();
    Puzzle::PlaySound(m_SoundTap);
}

bool MathuraCellEquationPuzzleManager::SetUp() {
    // SetOp uses the index without a check, so a picture is needed for each of 0, 1 and 2.
    if (mathOpTemplate->mathOps.size() < 3)
        return WrongData("the mathOpTemplate needs three mathOps");
    // The column is the outer loop, which puts the right cell's signs at 3 to 5, where Total looks
    // for them. The default heights are 2.45, 0.38 and -1.69.
    for (float x : {opLHSXPos, opRHSXPos})
        for (int row = 0; row < cOpsOfCell; row++)
            mOps.push_back(Spawn(mathOpTemplate, puzzleTransform, {x, opStartYPos - opSpacing * row}));
    return true;
}

void MathuraCellEquationPuzzleManager::LayOut() {
    SetLights(unsolvedLight);
    // With plus throughout, the totals are 31 and 28, so the board doesn't start out solved.
    for (const Ref<MathOperator>& op : mOps)
        op->SetOp(Plus);
    CalculateEquations();
}

void MathuraCellEquationPuzzleManager::ShowSolved() {
    for (size_t i = 0; i < mOps.size(); i++)
        mOps[i]->SetOp(cSolution[i]);
    CalculateEquations();
}

void MathuraCellEquationPuzzleManager::CalculateEquations() {
    float left = Total(cLeft, 0), right = Total(cRight, cOpsOfCell);
    leftTotalDisplay->_Text = fmt::format("{:.7g}", left);
    rightTotalDisplay->_Text = fmt::format("{:.7g}", right);
    // Compared without a tolerance. The stored solution stays in whole numbers at each step, so
    // rounding can't part its totals.
    if (left != right)
        return;
    SetLights(solvedLight);
    Completed();
}

void MathuraCellEquationPuzzleManager::SetLights(Ref<Sprite> light) {
    solnStatusLeft->_Sprite = solnStatusRight->_Sprite = light;
}

float MathuraCellEquationPuzzleManager::Total(const std::array<int, 4>& numbers, int firstOp) const {
    // Each sign applies to the total so far: plus, divide, plus on the left is (15 + 5) / 9 + 2,
    // shown as 4.222222.
    float total = numbers[0];
    for (int i = 0; i < cOpsOfCell; i++) {
        float number = numbers[i + 1];
        switch (mOps[firstOp + i]->OpIndex()) {
        case Plus: total += number; break;
        case Minus: total -= number; break;
        case Divide: total /= number; break;
        }
    }
    return total;
}

} // namespace Quarrow::Puzzles::MathuraCellEquationPuzzle
