#pragma once
// A lock of four number wheels between clotheslines whose washing hangs in Morse code. A swipe up or down steps a wheel. Solved
// when they show the solution from first to last.
// "KalyanDombivli-MorseCodePuzzle"
#include "Games/Mechanics/Swiped.h"

namespace Quarrow::Puzzles::KalyanDombivliMorseCodePuzzle {

class KalyanDombivliMorseCodePuzzleManager;

class NumberWheel : public Piece<KalyanDombivliMorseCodePuzzleManager, Swiped<SwipeCounts::AtFirstMove>> {
public:
    Ref<SpriteRenderer> REQUIRED(numDisplay);
    float FIELD(dragThreshold, 0.05f); // units
    int wheelIndex = 0;

    void SetDisplay(int value);

private:
    bool Grip() override;
    int StepOf(const PointerEvent& finger) const override { return StepUp(finger, dragThreshold); }
    void OnSwipe(int steps) override;
    void ShowFace() override { SetDisplay(Face()); }
};

class KalyanDombivliMorseCodePuzzleManager : public SteppingPuzzle {
public:
    Ref<NumberWheel> REQUIRED(wheelTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the wheels
    std::vector<Vec2> FIELD(wheelPositions);
    std::vector<Ref<SoundClip>> FIELD(wheelScrolls); // by wheel
    std::vector<Ref<Sprite>> FIELD(numSprites);      // by number
    int FIELD(wheelCount, 4);
    std::vector<int> FIELD(solutionValues, {3, 5, 7, 0});

    KalyanDombivliMorseCodePuzzleManager() : SteppingPuzzle({.id = "KalyanDombivli-MorseCodePuzzle"}) {}

    void PlayScrollSound(int wheel);

private:
    bool SetUp() override;
};

} // namespace Quarrow::Puzzles::KalyanDombivliMorseCodePuzzle
