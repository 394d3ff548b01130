#pragma once
// A lock of five rows of five blocks, which a tap selects or unselects. A cross, an L and a square each turn one of its switches,
// in any order, and stay found after a reset. Solved with the third.
// "Ludhiana-StoreroomLockPuzzle"
#include "Games/Mechanics/Grid.h"
#include "Games/Mechanics/Toggles.h"

namespace Quarrow::Puzzles::LudhianaStoreroomLockPuzzle {

class LudhianaStoreroomLockPuzzleManager;

class Block : public Piece<LudhianaStoreroomLockPuzzleManager, TogglePiece>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(blockRender);
    Ref<Sprite> FIELD(defaultColor);
    Ref<Sprite> FIELD(selectedColor);

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowState() override { blockRender->_Sprite = IsOn() ? selectedColor : defaultColor; }
};

class LudhianaStoreroomLockPuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(unsolvedSwitchTemplate); // covers the solved one
    Ref<Object> REQUIRED(solvedSwitchTemplate);
    Ref<Block> REQUIRED(blockTemplate);
    Ref<Object> REQUIRED(puzzleTransform);       // the parent of the switches
    Ref<Object> REQUIRED(blockGrid);             // the parent of the blocks
    std::vector<int> FIELD(patternIndexesCross); // counted row by row from the top left
    std::vector<int> FIELD(patternIndexesLShape);
    std::vector<int> FIELD(patternIndexesSquare);
    std::vector<Ref<Object>> FIELD(foundSigns); // by pattern, in the order above: shown once it has been found
    Ref<SoundClip> FIELD(tileClick);
    Ref<SoundClip> FIELD(levelComplete);
    int FIELD(switchCount, 3);
    float FIELD(switchStartXPos, -2.15f);
    float FIELD(switchSpacing, 2.15f);
    float FIELD(unsolvedSwitchYPos, 4.8f);
    float FIELD(solvedSwitchYPos, 4.64f);
    int FIELD(blockGridSize, 5);
    float FIELD(blockSpacing, 1.4f);

    LudhianaStoreroomLockPuzzleManager() : Puzzle({.id = "Ludhiana-StoreroomLockPuzzle", .resetsToStart = false}) {}

    void PlaySound(const std::string& name);
    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { mFound.clear(); } // needed for a replay

    void InitSwitches();
    void InitBlocks();
    void ShowSwitches();
    bool CheckPattern(const std::vector<int>& pattern) const;
    void ResetGridOrCompletePuzzle();
    Routine GridResetDelay();

    std::vector<std::vector<int>> mPatterns;
    std::set<size_t> mFound; // indexes in mPatterns
    std::vector<Ref<Object>> mUnsolvedSwitches;
    Toggles mBlocks;
};

} // namespace Quarrow::Puzzles::LudhianaStoreroomLockPuzzle
