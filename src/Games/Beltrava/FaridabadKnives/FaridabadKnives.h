#pragma once
// Four knives, each with a switch and an indicator. A right switch stays pressed and lights its knife; a wrong one releases them
// all. Solved when all four have been pressed in the one right order.
// "Faridabad-KnifePuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/CodeEntry.h"

namespace Quarrow::Puzzles::FaridabadKnifePuzzle {

class FaridabadKnifePuzzleManager;

class Switch : public Piece<FaridabadKnifePuzzleManager>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> REQUIRED(switchRender);
    Ref<Sprite> FIELD(switchUp);
    Ref<Sprite> FIELD(switchPressed);

    void InitSwitch(int index);
    void ReleaseSwitch();

private:
    void OnPointerDown(PointerEvent&) override;

    int mKnifeIndex = 0;
    bool mIsPressed = false;
};

class FaridabadKnifePuzzleManager : public Puzzle {
public:
    Ref<Switch> REQUIRED(switchTemplate);
    std::vector<Ref<SpriteRenderer>> FIELD(knifeIndicators); // by knife
    Ref<Object> REQUIRED(puzzleTransform);                   // the switches' parent
    Ref<SoundClip> FIELD(rightSelection);
    Ref<SoundClip> FIELD(wrongSelection);

    FaridabadKnifePuzzleManager() : Puzzle({.id = "Faridabad-KnifePuzzle"}) {}

    void ValidateSolution(int knifeIndex);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ShowIndicators(true); }

    Routine ReleaseAll();
    void ShowIndicators(bool shown);

    std::vector<Ref<Switch>> mSwitches; // by knife
    CodeEntry mEntry{{2, 3, 1, 0}};
};

} // namespace Quarrow::Puzzles::FaridabadKnifePuzzle
