#pragma once
// A lock of four number wheels, each beside a row of symbols that are on a map. A swipe up or down steps a wheel. Solved when
// they show the combination.
// "Sandiego-maplockpuzzle"
#include "Games/Mechanics/Swiped.h"

namespace com::quarrow::kh::SanDiegoMapLockPuzzle {

class SymbolSequence : public DataAsset {
public:
    struct SymbolRow {
        std::vector<Ref<Sprite>> FIELD(symbols); // from the left
    };

    std::vector<SymbolRow> FIELD(symbolStrips);
};

class MapLockManager;

class NumberWheel : public Piece<MapLockManager, Swiped<SwipeCounts::AtFirstMove>> {
public:
    Ref<SpriteRenderer> REQUIRED(numDisplay);
    float FIELD(dragThreshold, 0.025f); // units

    void SetWheelNum(int digit) { Put(digit); }
    void InitializeNumWheel() { SetWheelNum(0); }

private:
    bool Grip() override;
    int StepOf(const PointerEvent& finger) const override { return StepUp(finger, dragThreshold); }
    void OnSwipe(int steps) override;
    void ShowFace() override;
};

class MapLockManager : public SteppingPuzzle {
public:
    Ref<SpriteRenderer> FIELD(symbolPrefab);
    Ref<NumberWheel> REQUIRED(numberScrollPrefab);
    std::vector<Ref<Object>> FIELD(symbolHolders);          // the parent of each row's symbols
    std::vector<Ref<Object>> REQUIRED(numberScrollHolders); // the parent of each wheel
    std::vector<Ref<Sprite>> FIELD(numSprites);             // by digit
    Ref<SymbolSequence> FIELD(symbolDict);
    Ref<SoundClip> FIELD(lockOpenSound), FIELD(numberRotateClip);

    MapLockManager() : SteppingPuzzle({.id = "Sandiego-maplockpuzzle", .afreshEachOpening = true}) {}

    void PlayPuzzleSound() { PlaySound(numberRotateClip); }

private:
    bool SetUp() override;
    void SpawnSymbols();
    void Solved() override { PlaySound(lockOpenSound); }
};

} // namespace com::quarrow::kh::SanDiegoMapLockPuzzle
