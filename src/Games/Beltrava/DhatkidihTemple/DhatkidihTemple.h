#pragma once
// A temple's lock of four number wheels, each between its previous and its next symbol. A swipe up or down turns a wheel by one
// step. Solved when a swipe ends with all four on the solution: the door stands open.
// "Dhatkidih-Numberlockpuzzle"
#include "Games/Mechanics/SolvedPicture.h"
#include "Games/Mechanics/Swiped.h"

namespace Quarrow::Puzzles::Dhatkidih_NumberLockPuzzle {

class NumberCodeManager;

class NumberWheel : public Piece<NumberCodeManager, Swiped<SwipeCounts::OnTheWay>> {
public:
    Ref<SpriteRenderer> REQUIRED(_CurrNumberSpR);
    Ref<SpriteRenderer> FIELD(_PrevNumberSpR), FIELD(_NextNumberSpR), FIELD(_SolvedNumberSpR);
    float FIELD(mSwipeThreshold, 0.4f); // units

    void ShowSolvedNumber(); // shows it in place of the current one

private:
    bool Grip() override;
    int StepOf(const PointerEvent& finger) const override { return StepUp(finger, mSwipeThreshold); }
    void OnSwipe(int steps) override;
    void LetGo(const PointerEvent& finger) override;
    void ShowFace() override;
};

class NumberCodeManager : public SteppingPuzzle {
public:
    Ref<Object> FIELD(_PuzzleBase), FIELD(_SkipPuzzle);  // the board, and the solved picture in its place
    std::vector<Ref<Sprite>> FIELD(_NumberSprites);      // by value
    std::vector<Ref<Sprite>> FIELD(_FinalNumberSprites); // what each wheel shows in _SolvedNumberSpR
    std::vector<int> FIELD(mFinalValues, {9, 6, 3, 1});
    std::vector<Ref<NumberWheel>> FIELD(_AllEntities); // four. One that is missing counts as right
    Ref<SoundClip> FIELD(_ItemRotate);

    NumberCodeManager()
        : SteppingPuzzle(
              {.id = "Dhatkidih-Numberlockpuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {
    }

private:
    bool SetUp() override;
    void Solved() override;
};

} // namespace Quarrow::Puzzles::Dhatkidih_NumberLockPuzzle
