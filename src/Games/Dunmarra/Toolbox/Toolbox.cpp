/*
 * Spawns a row of wheels from one template and compares their values with the code after each
 * drag. A value is an index into wheelSprites, for the wheels and for solutionSequence alike.
 * SetUp makes the wheels once, and LayOut only turns them back to 0.
 */
#include "Toolbox.h"

namespace com::quarrow::dq::ToolboxPuzzle {

COMPONENT(NumberWheel)
COMPONENT(ToolboxPuzzleManager)

void NumberWheel::Show(int value) {
    mSymbol = {static_cast<int>(Game()->wheelSprites.size()), value};
    wheelRender->_Sprite = Game()->wheelSprites[value];
}

void NumberWheel::OnBeginDrag(PointerEvent& event) {
    if (!Game()->TakesInput())
        return;
    float rise = event.board.y - event.pressedBoard.y;
    // With the default threshold, a rise of 0.08 passes -1, a fall of 0.08 passes 1, and a
    // sideways drag passes 0.
    Show(mSymbol.Beside(rise >= dragThreshold ? -1 : rise <= -dragThreshold ? 1 : 0));
    Puzzle::PlaySound(Game()->rotateNumberWheel);
    Game()->CheckSolution();
}

ToolboxPuzzleManager::ToolboxPuzzleManager() : Puzzle({.id = "DQ_CH2_SC1_PZ1_Tool_Box_Puzzle", .completion = cButtonsBackLast}) {}

bool ToolboxPuzzleManager::SetUp() {
    for (int i = 0; i < wheelCount; i++) {
        if (i >= std::ssize(solutionSequence) || !AreIndexes({solutionSequence[i]}, wheelSprites.size()))
            return WrongData("solutionSequence needs one of the wheelSprites for wheel {}", i);
        // By default the wheels stand at x = -2.04, -0.30, 1.44 and 3.18.
        mWheels.push_back(Spawn(numWheelTemplate, puzzleTransform, {wheelStartXPos + wheelSpacing * i, wheelStartYPos}));
    }
    return true;
}

void ToolboxPuzzleManager::LayOut() {
    for (const Ref<NumberWheel>& wheel : mWheels)
        wheel->Show(0);
}

void ToolboxPuzzleManager::ShowSolved() {
    for (int i = 0; const Ref<NumberWheel>& wheel : mWheels)
        wheel->Show(solutionSequence[i++]);
}

void ToolboxPuzzleManager::CheckSolution() {
    // Entries beyond wheelCount are cut off, because ranges of different length are never equal.
    if (std::ranges::equal(mWheels, solutionSequence | std::views::take(wheelCount), {}, &NumberWheel::wheelValue))
        Completed();
}

} // namespace com::quarrow::dq::ToolboxPuzzle
