#pragma once
// The lock of a phone box: three wheels of symbols round one centre. The player turns them, and each snaps to its nearest sector.
// When all stand as the present step asks, a lamp lights, the next clue appears and a bar turns on. Solved with the last step.
// "Liberia-PhoneBoxLockPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::ozc::liberiaphoneboxlockpuzzle {

class LiberiaPhoneBoxLockManager;

using LiberiaSpriteData = SpriteRecord; // its id is the symbol's number on its wheel

class LiberiaPuzzleDatabase : public DataAsset {
public:
    std::vector<LiberiaSpriteData> FIELD(_SmallSpriteData);
    std::vector<LiberiaSpriteData> FIELD(_MediumSpriteData);
    std::vector<LiberiaSpriteData> FIELD(_BigSpriteData);

    Ref<Sprite> Symbol(int spriteType, int number) const; // none when it is missing
};

class SymbolRotationWheels : public Piece<LiberiaPhoneBoxLockManager, Turnable> {
public:
    std::vector<Ref<SpriteRenderer>> FIELD(renderers); // its symbols, which stay upright
    int FIELD(spriteType, 0);                          // 0 small, 1 medium, 2 big
    float FIELD(sectorAngle, 0);                       // degrees
    Ref<Object> FIELD(glowCircle);                     // shown while it is held
    Ref<SoundClip> FIELD(dialRotateSound);

    void ResetWheel(float seconds);

private:
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;

    void SnapToNearestCheckPoint();
    void SetSymbolsUprightFor(float wheelAngle);
};

class LiberiaPhoneBoxLockManager : public Puzzle {
public:
    Ref<LiberiaPuzzleDatabase> FIELD(_PuzzleDatabase);
    std::vector<Ref<SymbolRotationWheels>> REQUIRED(symbolRotationWheels);
    std::vector<std::string> FIELD(outputSequence); // by step: whole degrees of the three wheels, "45|0|270"
    Ref<Object> FIELD(bar);
    std::vector<Ref<Object>> FIELD(greenGlowSprites); // by step
    std::vector<Ref<Object>> FIELD(textBoxes);        // by step
    Ref<SoundClip> FIELD(barRotatingSound);
    Ref<SoundClip> FIELD(levelCompleteSound);

    LiberiaPhoneBoxLockManager()
        : Puzzle({.id = "Liberia-PhoneBoxLockPuzzle",
                  .completion = {Announce::HudOff, Announce::Completed},
                  .resetsAtOnce = false}) {}

    void CheckForWinCondition();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Ready() override { TellStory("OnPhoneBoxPuzzleStarted"); }

    void BeginStep(int step);

    std::vector<std::array<int, 3>> mSteps;
    int mStep = 0;
};

} // namespace com::quarrow::ozc::liberiaphoneboxlockpuzzle
