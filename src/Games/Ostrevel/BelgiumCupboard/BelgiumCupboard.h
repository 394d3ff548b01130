#pragma once
// A cupboard with four digit wheels and a riddle. A swipe to the left shows a wheel's next digit, one to the right the digit
// before. Solved when they read the correct number.
// "Belgium-CupboardLockPuzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Swiped.h"

namespace Quarrow::OZC {

namespace BelgiumPuzzle {

class BelgiumPuzzle;

using BelgiumSpriteData = SpriteRecord;

class BelgiumPuzzleDatabase : public DataAsset {
public:
    std::vector<BelgiumSpriteData> FIELD(_BelgiumSpriteData); // "0" to "9"
};

} // namespace BelgiumPuzzle

class NumberRotate : public Piece<BelgiumPuzzle::BelgiumPuzzle, Swiped<SwipeCounts::AtRelease>> {
public:
    bool FIELD(_ShowSingleNumber, false);                   // whether it reports the digit that it shows
    float FIELD(_DragThreshould, 10);                       // pixels
    int FIELD(_DefaultSequence, 456);                       // its thousands are the first digit
    std::vector<Ref<SpriteRenderer>> FIELD(mNumberSprites); // the first one shows the digit
    Event<int> FIELD(OnSelectionChanged);
    Ref<SoundClip> FIELD(_RotateSound);

    int FirstDigit() const { return _DefaultSequence / 1000; }
    int SelectedNumber() const { return _ShowSingleNumber ? Face() : FirstDigit(); }

private:
    bool Grip() override;
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int steps) override { Schedule(RotateWheel(steps)); }
    Routine RotateWheel(int steps);
    void ShowFace() override;
    bool IsRight() const override { return SelectedNumber() == Target(); }
};

namespace BelgiumPuzzle {

class BelgiumPuzzle : public SteppingPuzzle {
public:
    Ref<BelgiumPuzzleDatabase> FIELD(_PuzzleDatabase);
    int FIELD(_CorrectNumber, 471); // the number as it is read from the left
    Ref<NumberRotate> REQUIRED(mWheelOne), REQUIRED(mWheelTwo), REQUIRED(mWheelThree), REQUIRED(mWheelFour);
    Ref<Label> FIELD(_ClueText);
    LocaleString FIELD(_Line1), FIELD(_Line2), FIELD(_Line3), FIELD(_Line4);

    BelgiumPuzzle() : SteppingPuzzle({.id = "Belgium-CupboardLockPuzzle"}) {}

    void ValueChanged(int) { CheckForWinningCondition(); }
    void UpdateClueText();

private:
    bool SetUp() override;
    void ShowTexts() override { UpdateClueText(); }
};

} // namespace BelgiumPuzzle
} // namespace Quarrow::OZC
