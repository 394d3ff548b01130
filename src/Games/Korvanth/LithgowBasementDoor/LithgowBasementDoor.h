#pragma once
// A door of four quadrants, with two wheels of dots that the player turns by quarters, and a fixed one. Each quadrant shows a
// light for every dot that the wheels put into it. Solved when each has exactly eight. "Lithgow-Basementdoorpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::Puzzles::LithgowBasementDoorPuzzle {

class LithgowBasementDoorPuzzleManager;

using Dots = std::array<int, 4>; // by quadrant: top left, top right, bottom left, bottom right

class WheelData : public DataAsset {
public:
    struct WheelInfo {
        Ref<Sprite> FIELD(wheelSprite);
        float FIELD(wheelSize, 0);     // its diameter
        float FIELD(solutionAngle, 0); // degrees, for a skip
        Dots FIELD(wheelDotValues);    // the dots at the angle 0
    };
    std::vector<WheelInfo> FIELD(wheelData); // the hindmost first; the first two count
};

class DotWheel : public Piece<LithgowBasementDoorPuzzleManager, Turnable> {
public:
    float FIELD(symbolIntervalAngle, 90); // degrees

    void InitializeWheel(const WheelData::WheelInfo& wheelData, int layer);
    Dots DotValues() const; // the dots as the wheel stands

private:
    bool Grip() override;
    void LetGo(bool forced) override;
    void SnapToNearestQuadrant();

    Dots mDotsUnturned = {};
};

class LithgowBasementDoorPuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(puzzleTransform); // the wheels' parent
    Ref<DotWheel> REQUIRED(wheelPrefab);
    Ref<SpriteRenderer> REQUIRED(totalLightPrefab);
    Ref<Sprite> FIELD(orangeLight);
    Ref<Sprite> FIELD(greenLight); // shown in a quadrant with the right total
    Ref<WheelData> REQUIRED(wheelDict);
    std::vector<Vec2> FIELD(totalLightsDisplayPosns); // the places within a quadrant
    Ref<Object> REQUIRED(quad1Rect);                  // the parents of the lights
    Ref<Object> REQUIRED(quad2Rect);
    Ref<Object> REQUIRED(quad3Rect);
    Ref<Object> REQUIRED(quad4Rect);
    Ref<SoundClip> FIELD(wheelTurnSound);
    int FIELD(quadSolnTotal, 8);
    Dots FIELD(fixedWheelDotValues, {1, 2, 3, 5});

    LithgowBasementDoorPuzzleManager() : Puzzle({.id = "Lithgow-Basementdoorpuzzle", .afreshEachOpening = true}) {}

    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    int TotalDots(int quadrant) const;
    void SetTotalLights();

    std::vector<Ref<DotWheel>> mWheels;
    std::array<std::vector<Ref<SpriteRenderer>>, 4> mLights; // by quadrant
};

} // namespace Quarrow::Puzzles::LithgowBasementDoorPuzzle
