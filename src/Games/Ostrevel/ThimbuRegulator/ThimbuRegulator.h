#pragma once
// A regulator ringed by eight lamps. Each button turns the dial by steps of its own, and the lamp at which the pointer stops is
// switched on or off. Solved when all eight are lit.
// "Thimbu-RegulatorPuzzle"
#include "Games/Mechanics/JudgedPuzzle.h"
#include "Games/Mechanics/Notches.h"

namespace Quarrow::Common {

class RegulatorPuzzleManager;

class RegulatorPuzzleBttn : public Piece<RegulatorPuzzleManager>, public PointerDownHandler {
public:
    float FIELD(sectorAngle, 0); // degrees by which it turns the dial
    int FIELD(stepSize, 0);      // lamps by which the pointer moves on then. Content has to make the two agree
    Ref<Collider> FIELD(myCollider);

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
};

class RegulatorPuzzleManager : public JudgedPuzzle {
public:
    Ref<Object> REQUIRED(dialObject);
    std::vector<Ref<Object>> REQUIRED(glowObjects); // the lit lamps, clockwise from where the pointer starts
    std::vector<Ref<Object>> FIELD(unGlowObjects);  // the dark lamps, in the same order
    std::vector<int> FIELD(initIndex);              // the lamps that are lit at the start
    Ref<SoundClip> FIELD(_TapSound);

    RegulatorPuzzleManager() : JudgedPuzzle({.id = "Thimbu-RegulatorPuzzle", .resetsAtOnce = false}) {}

    Event<bool> SetBttnColliderStatus;

    Routine RotateDial(float angle, int indexOfPointer);
    void SetLevelDesign();

private:
    bool SetUp() override;
    void LayOut() override;
    void Judge() override { CheckForWinningCondition(); }
    void ShowSolved() override;
    void Solved() override { SetBttnColliderStatus.Raise(false); }

    Routine ResetPuzzle();
    void SetGlowObject(int index, bool lit);
    void SetAllGlowObjects(bool lit);
    void CheckForWinningCondition();

    Notches mCurrentIndex = {.count = 8};
};

} // namespace Quarrow::Common
