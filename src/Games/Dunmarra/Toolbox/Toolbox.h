#pragma once
// The combination lock of a toolbox. A flick up or down steps a wheel by one symbol. Solved as soon as all show the code.
// "DQ_CH2_SC1_PZ1_Tool_Box_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Notches.h"

namespace com::quarrow::dq::ToolboxPuzzle {

class ToolboxPuzzleManager;

class NumberWheel : public Piece<ToolboxPuzzleManager>, public BeginDragHandler {
public:
    Ref<SpriteRenderer> REQUIRED(wheelRender);
    float FIELD(dragThreshold, 0.05f); // units up or down

    int wheelValue() const { return mSymbol.at; }
    void Show(int value);

private:
    void OnBeginDrag(PointerEvent& event) override; // a press steps it once, however far it goes on

    Notches mSymbol;
};

class ToolboxPuzzleManager : public Puzzle {
public:
    Ref<NumberWheel> REQUIRED(numWheelTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the wheels; the places below are in its units
    Ref<SoundClip> FIELD(rotateNumberWheel);
    std::vector<Ref<Sprite>> FIELD(wheelSprites);
    int FIELD(wheelCount, 4);
    float FIELD(wheelStartXPos, -2.04f);
    float FIELD(wheelStartYPos, -2.58f);
    float FIELD(wheelSpacing, 1.74f);
    std::vector<int> FIELD(solutionSequence, {5, 3, 1, 7});

    ToolboxPuzzleManager();

    void CheckSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    std::vector<Ref<NumberWheel>> mWheels;
};

} // namespace com::quarrow::dq::ToolboxPuzzle
