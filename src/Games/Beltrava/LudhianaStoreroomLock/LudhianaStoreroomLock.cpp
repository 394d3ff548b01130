/*
 * Compares the blocks that are switched on with three patterns. A tap flips its block and has the
 * whole grid checked; a pattern found for the first time goes into mFound, from which the switches
 * and signs are redrawn. The earlier finds clear the grid after a pause, and the last one
 * completes the puzzle. mFound outlives a cleared grid and is emptied in Solved.
 */
#include "LudhianaStoreroomLock.h"

namespace Quarrow::Puzzles::LudhianaStoreroomLockPuzzle {

COMPONENT(Block)
COMPONENT(LudhianaStoreroomLockPuzzleManager, PlaySound)

using Manager = LudhianaStoreroomLockPuzzleManager;

void Block::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Game()->PlaySound("click");
    Flip();
    Game()->ValidateSolution();
}

bool Manager::SetUp() {
    InitSwitches();
    InitBlocks();
    mPatterns = {patternIndexesCross, patternIndexesLShape, patternIndexesSquare};
    for (const std::vector<int>& pattern : mPatterns)
        if (pattern.empty() || !AreIndexes(pattern, mBlocks.Count()))
            return WrongData("each of the three patterns needs blocks of the grid");
    return true;
}

void Manager::InitSwitches() {
    for (int index = 0; index < switchCount; index++) {
        // With the defaults the three stand at -2.15, 0 and 2.15.
        float x = switchStartXPos + switchSpacing * index;
        mUnsolvedSwitches.push_back(Spawn(unsolvedSwitchTemplate, puzzleTransform, {x, unsolvedSwitchYPos}));
        Spawn(solvedSwitchTemplate, puzzleTransform, {x, solvedSwitchYPos});
    }
}

// Boards allow for the place of blockGrid counting twice: as the parent's, and as the middle within it.
void Manager::InitBlocks() {
    Grid grid = Grid::Centred(blockGridSize, blockGridSize, {blockSpacing, -blockSpacing}, blockGrid->LocalPosition());
    for (Cell cell : grid.Cells())
        mBlocks.Add(Spawn(blockTemplate, blockGrid, grid.PlaceOf(cell)));
}

void Manager::LayOut() {
    mBlocks.Clear();
    ShowSwitches();
}

void Manager::ShowSolved() {
    std::vector<int> bars;
    // Three upright bars: in a grid of five, the first one is 0, 5, 10, 15 and 20.
    for (int index = 0; index < mBlocks.Count(); index++)
        if (int column = index % blockGridSize; column == 0 || column == 2 || column == 4)
            bars.push_back(index);
    mBlocks.SwitchOnly(bars);
    for (size_t pattern = 0; pattern < mPatterns.size(); pattern++)
        mFound.insert(pattern);
    ShowSwitches();
}

void Manager::ShowSwitches() {
    // Covers come off from the left by the number of finds, whichever patterns they were: after
    // two finds, index 2 is still covered. The signs tell which patterns they were.
    for (size_t index = 0; index < mUnsolvedSwitches.size(); index++)
        mUnsolvedSwitches[index]->SetActive(index >= mFound.size());
    for (size_t pattern = 0; pattern < foundSigns.size(); pattern++)
        SetShown(foundSigns[pattern], mFound.contains(pattern));
}

void Manager::PlaySound(const std::string& name) {
    if (name == "click")
        Puzzle::PlaySound(tileClick);
    else if (name == "levelComplete")
        Puzzle::PlaySound(levelComplete);
}

// The insertion tells whether a pattern is new, so making a found one again neither counts nor
// clears the grid.
void Manager::ValidateSolution() {
    for (size_t pattern = 0; pattern < mPatterns.size(); pattern++)
        if (CheckPattern(mPatterns[pattern]) && mFound.insert(pattern).second)
            return ResetGridOrCompletePuzzle();
}

bool Manager::CheckPattern(const std::vector<int>& pattern) const {
    // The first count rules out extra blocks, the second misplaced ones. For a pattern of five,
    // six blocks on fail at once, and five with one outside it give 4 against 5.
    return mBlocks.CountOn() == std::ssize(pattern) && mBlocks.CountOnAmong(pattern) == mBlocks.CountOn();
}

void Manager::ResetGridOrCompletePuzzle() {
    // Drawn before Completed, because Solved empties the set that the switches are drawn from.
    ShowSwitches();
    if (mFound.size() == mPatterns.size())
        Completed();
    else
        Schedule(GridResetDelay());
}

Routine Manager::GridResetDelay() {
    // Held until the routine ends, so it spans both the pause and the clearing.
    Lock busy = Busy();
    PlaySound("levelComplete");
    co_await Seconds(0.75f);
    mBlocks.Clear();
}

} // namespace Quarrow::Puzzles::LudhianaStoreroomLockPuzzle
