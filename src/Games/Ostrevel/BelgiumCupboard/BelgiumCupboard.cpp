/*
 * Turns digit wheels by swipes and tests the lock after each turn. RotateWheel steps a wheel,
 * redraws its digit and raises OnSelectionChanged, which SetUp has bound to the puzzle's winning
 * check.
 */
#include "BelgiumCupboard.h"

namespace Quarrow::OZC {

using BelgiumPuzzle::BelgiumPuzzleDatabase;

COMPONENT(NumberRotate)

bool NumberRotate::Grip() { return Game()->TakesInput(); }

int NumberRotate::StepOf(const PointerEvent& finger) const {
    // A finger that moves left gives a negative distance, so the sign is turned to make that a
    // step forward.
    return -StepAlong(finger.screen.x - finger.pressed.x, _DragThreshould);
}

Routine NumberRotate::RotateWheel(int steps) {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(0.1f);
    Step(steps);
    ShowFace();
    Puzzle::PlaySound(_RotateSound);
    OnSelectionChanged.Raise(SelectedNumber());
}

void NumberRotate::ShowFace() {
    if (!mNumberSprites.empty() && mNumberSprites.front())
        mNumberSprites.front()->_Sprite =
            GetSpriteFromList(Game()->_PuzzleDatabase, &BelgiumPuzzleDatabase::_BelgiumSpriteData, Face());
}

namespace BelgiumPuzzle {

DATA_ASSET(BelgiumPuzzleDatabase)
COMPONENT(BelgiumPuzzle, UpdateClueText)

bool BelgiumPuzzle::SetUp() {
    int digits = _CorrectNumber;
    // Wheel four comes first because % 10 takes the last digit: 471 gives the targets 1, 7, 4 and
    // 0, so the wheels read 0471.
    for (const Ref<NumberRotate>& wheel : {mWheelFour, mWheelThree, mWheelTwo, mWheelOne}) {
        wheel->OnSelectionChanged.Listen(this, &BelgiumPuzzle::ValueChanged);
        Add(wheel, {.start = wheel->FirstDigit(), .target = digits % 10});
        digits /= 10;
    }
    return NeedsAllRight();
}

void BelgiumPuzzle::UpdateClueText() {
    SetText(_ClueText, fmt::format("{}<br>{}<br>{}<br>{}", _Line1.GetLocalized(), _Line2.GetLocalized(), _Line3.GetLocalized(),
                                   _Line4.GetLocalized()));
}

} // namespace BelgiumPuzzle
} // namespace Quarrow::OZC
