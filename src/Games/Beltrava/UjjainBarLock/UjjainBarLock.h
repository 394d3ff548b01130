#pragma once
// A bar lock with four pins. Each tap calls the pick, which pushes that pin a notch deeper; after the last notch it springs back.
// The "screw" above a pin sits the lower, the more pushes that pin needs. On our board it is a strip of figures behind a window.
// "Ujjain-Barlockpuzzle"
#include "Games/Mechanics/PinLock.h"

namespace Quarrow::Puzzles::UjjainBarLockPuzzle {

class UjjainBarLockPuzzleManager;

struct LockPickPositionData {
    Vec2 FIELD(pickPosn);
    float FIELD(rotationAngle); // degrees
};

class LockPick : public SlidingPick {
public:
    Vec2 FIELD(defaultPosn, {7.5f, 0.56f});

    void Rest();
    Routine GoTo(LockPickPositionData pose);
};

class LockPipe : public Piece<UjjainBarLockPuzzleManager, SteppedPin> {
public:
    LockPipe();

private:
    void OnPointerClick(PointerEvent&) override;
};

class UjjainBarLockPuzzleManager : public PinLock {
public:
    Ref<Object> FIELD(screwPrefab);
    Ref<LockPick> REQUIRED(lockPick);
    // Where the pick goes for each pipe, by its count of pushes.
    std::vector<LockPickPositionData> FIELD(LockPipe1PositionData), FIELD(LockPipe2PositionData);
    std::vector<LockPickPositionData> FIELD(LockPipe3PositionData), FIELD(LockPipe4PositionData);
    Ref<SoundClip> FIELD(rodclicksound);
    float FIELD(screwRefYPos, 4.56f); // the height of a screw whose pipe needs no push
    float FIELD(screwOffset, 0.37f);  // lower for each push

    UjjainBarLockPuzzleManager();

    Routine Push(Ref<LockPipe> pipe);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ShowCombination(); }

    void InitScrews();
    std::array<std::span<const LockPickPositionData>, 4> PickPoses() const;
};

} // namespace Quarrow::Puzzles::UjjainBarLockPuzzle
