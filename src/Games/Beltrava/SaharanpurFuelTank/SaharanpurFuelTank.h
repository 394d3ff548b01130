#pragma once
// The lid of a fuel tank, held by seven bolts that stand out of their holes. A tapped bolt slides in; one out of order is marked
// with a red line, and slides out again with all the others. Solved when all are in: the lid opens.
// "Saharanpur-Fuelrotationpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/CodeEntry.h"

namespace com::quarrow::bx::SaharanpurFuelTankRotationPuzzle {

class SaharanpurFuelTankRotationPuzzleManager;

class BoltTouchResponseScript : public Piece<SaharanpurFuelTankRotationPuzzleManager>, public PointerClickHandler {
public:
    int FIELD(mBoltID, 1); // its place in the manager's lists, from 1

private:
    void OnPointerClick(PointerEvent&) override;
};

class SaharanpurFuelTankRotationPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Object>> REQUIRED(mBolts); // each in a holder of its own
    std::vector<Ref<Object>> FIELD(mRedLines);
    Ref<Object> FIELD(mLidOpen);
    std::vector<int> FIELD(mCorrectOrder); // the bolts' numbers; the first seven count
    float FIELD(mBoltOutsideYPosition);    // the height in its holder
    float FIELD(mBoltInsideYPosition);
    Ref<SoundClip> FIELD(boltinclip);
    Ref<SoundClip> FIELD(boltoutclip);

    SaharanpurFuelTankRotationPuzzleManager() : Puzzle({.id = "Saharanpur-Fuelrotationpuzzle"}) {}

    void DragBoltInAndOut(int boltID);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    Routine BringBoltIn(int boltID);
    Routine TakeBoltOut(std::vector<int> boltIDs);
    TweenTicket Slide(int boltID, float y);
    void PutAll(float y);

    CodeEntry mEntry;
};

} // namespace com::quarrow::bx::SaharanpurFuelTankRotationPuzzle
