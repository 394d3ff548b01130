#pragma once
// A signalling knob. A short press is a dot and a long one a dash; five of them are a digit, and four digits the answer. Signs
// that are no digit, and a wrong answer, flash a mark and are cleared. Solved by the right answer.
// "Kingaroy-Morsecodepuzzle"
#include "Games/Mechanics/TypedCode.h"

namespace Quarrow::Puzzles::KingaroyMorseCodePuzzle {

class KingaroyMorseCodePuzzleManager;

class Knob : public Piece<KingaroyMorseCodePuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<SpriteRenderer> FIELD(knob);
    float FIELD(knobRotationAngle, -3.5f); // degrees, while it is pressed
    float FIELD(knobHoldThreshold, 0.25f); // seconds, of the shortest hold

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
    void Tilt(float degrees);

    std::optional<double> mPressedAt; // when the present press began
};

class SceneSetter : public Component {
public:
    Ref<SpriteRenderer> FIELD(bg), FIELD(ship), FIELD(tide);

    void DefaultState();
};

class KingaroyMorseCodePuzzleManager : public Puzzle {
public:
    std::string FIELD(targetCode);              // four digits
    std::vector<std::string> FIELD(morseCodes); // by digit
    Ref<SpriteRenderer> FIELD(wrongDigitEffect);
    int FIELD(maxLength); // characters of a digit's code
    Ref<Label> REQUIRED(codeText), REQUIRED(finalCodeText);
    std::string FIELD(tapText), FIELD(holdText);
    Ref<SoundClip> FIELD(knobPressSound);

    KingaroyMorseCodePuzzleManager() : Puzzle({.id = "Kingaroy-Morsecodepuzzle", .afreshEachOpening = true}) {}

    void AddSignal(bool isHold);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void DecodeSignal();
    Routine ShowWrongMark();
    void ClearSignal();

    TypedCode mAnswer;
};

} // namespace Quarrow::Puzzles::KingaroyMorseCodePuzzle
