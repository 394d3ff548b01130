#pragma once
// The lock of a terrace door, with four cylinders. A tap sends the pick to a cylinder, where it tilts and pushes that one a step
// down. From full depth on, the taps lift it again step by step. Solved when all stand at their steps of the combination.
// "Victoria-Terracedoorpuzzle"
#include "Games/Mechanics/PinLock.h"

namespace Quarrow::Puzzles::VictoriaTerraceDoorPuzzle {

class VictoriaTerraceDoorPuzzleManager;

class LockPipe : public Piece<VictoriaTerraceDoorPuzzleManager, SteppedPin> {
public:
    Ref<Object> REQUIRED(lockCylinder);
    Ref<BoxCollider> REQUIRED(_Collider); // follows the cylinder
    float FIELD(_BufferSpace, 0.47f);     // the collider's offset above the cylinder

    LockPipe();

    void InitLockPipe() override;
    void Step();

    bool isReverse = false; // it is being lifted back

private:
    void OnPointerClick(PointerEvent&) override;
    Ref<Object> Cylinder() const override { return lockCylinder; }

    std::optional<Vec2> mDefaultColliderOffset;
};

// It turns about the keyhole, and its handle slides through that.
class LockPick : public Piece<VictoriaTerraceDoorPuzzleManager, SlidingPick> {
public:
    Ref<Object> REQUIRED(pickHandle);
    float FIELD(defaultLockPickScale, 1.285f); // the scale of the handle's length at rest
    float FIELD(lockSpacing, 1.85f);
    float FIELD(pickHandleLength, 12.53f); // the length of the handle at scale 1
    int FIELD(currentLockIndex, 0);        // the pipe at which it stands

    void Rest();
    Routine Work(Ref<LockPipe> pipe); // brings the cylinder to the pipe's new step

private:
    Routine Shift();
    Routine Rotate(float drop); // until the tip is so far down
    float HandleX() const;      // right only while the pick is level
};

class VictoriaTerraceDoorPuzzleManager : public PinLock {
public:
    Ref<LockPick> REQUIRED(lockPick);
    Ref<SoundClip> FIELD(lockPickPress);
    Ref<SoundClip> FIELD(lockPickReturn); // heard as the pick slides

    VictoriaTerraceDoorPuzzleManager() : PinLock({.id = "Victoria-Terracedoorpuzzle", .afreshEachOpening = true}) {}

    Routine Push(Ref<LockPipe> pipe);

private:
    bool SetUp() override { return SpawnLockPipes(); }
    void LayOut() override;
    void ShowSolved() override;
};

} // namespace Quarrow::Puzzles::VictoriaTerraceDoorPuzzle
