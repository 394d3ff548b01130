/*
 * Counts the dots that two turnable wheels and a fixed set put into each quadrant, and shows the
 * totals as lights. A DotWheel stores its dots only for the angle 0 and works out the present ones
 * from its angle. When a wheel is let go, it snaps and has the manager renew the lights and test
 * all four totals.
 */
#include "LithgowBasementDoor.h"

namespace Quarrow::Puzzles::LithgowBasementDoorPuzzle {

DATA_ASSET(WheelData)
COMPONENT(DotWheel)
COMPONENT(LithgowBasementDoorPuzzleManager)

static constexpr std::array cQuadrants = {0, 1, 2, 3};

// ---- A wheel ----

void DotWheel::InitializeWheel(const WheelData::WheelInfo& wheelData, int layer) {
    DressAsRing(wheelData.wheelSprite, layer, wheelData.wheelSize);
    mDotsUnturned = wheelData.wheelDotValues;
}

Dots DotWheel::DotValues() const {
    Dots dots = mDotsUnturned;
    // One step per quarter turn, so {1, 2, 3, 4} at 90 degrees becomes {2, 4, 1, 3}. The loop
    // relies on an angle that isn't negative.
    for (int quarters = RoundToInt(Owner()->LocalAngle() / 90); quarters > 0; quarters--)
        dots = {dots[1], dots[3], dots[0], dots[2]}; // counter-clockwise
    return dots;
}

bool DotWheel::Grip() { return Game()->TakesInput(); }

void DotWheel::LetGo(bool forced) {
    // A forced release makes no sound and doesn't test the solution.
    if (forced)
        return TurnBack();
    SnapToNearestQuadrant();
}

void DotWheel::SnapToNearestQuadrant() {
    Puzzle::PlaySound(Game()->wheelTurnSound);
    // Must come before the validation, which reads the angle. With steps of 90 degrees, 130 snaps
    // to 90 and 140 to 180.
    SnapTo(NearestMultiple(Owner()->LocalAngle(), symbolIntervalAngle));
    Game()->ValidateSolution();
}

// ---- The door ----

bool LithgowBasementDoorPuzzleManager::SetUp() {
    // TotalDots reads the first two wheels without a check.
    if (wheelDict->wheelData.size() < 2)
        return WrongData("wheelDict needs two wheels");
    for (int layer = 1; const WheelData::WheelInfo& info : wheelDict->wheelData)
        mWheels.emplace_back(Spawn(wheelPrefab, puzzleTransform, wheelPrefab->Owner()->LocalPosition()))
            ->InitializeWheel(info, layer++);
    for (int quadrant = 0; const Ref<Object>& parent : {quad1Rect, quad2Rect, quad3Rect, quad4Rect}) {
        for (Vec2 place : totalLightsDisplayPosns)
            mLights[quadrant].push_back(Spawn(totalLightPrefab, parent, place));
        quadrant++;
    }
    return true;
}

void LithgowBasementDoorPuzzleManager::LayOut() {
    for (const Ref<DotWheel>& wheel : mWheels)
        wheel->SnapTo(0);
    SetTotalLights();
}

void LithgowBasementDoorPuzzleManager::ShowSolved() {
    // Wheels were spawned in the order of wheelData, so the same index fits both.
    for (int i = 0; const Ref<DotWheel>& wheel : mWheels)
        wheel->SnapTo(wheelDict->wheelData[i++].solutionAngle);
    SetTotalLights();
}

int LithgowBasementDoorPuzzleManager::TotalDots(int quadrant) const {
    // With the default fixed dots and a goal of 8, the wheels together must bring 7, 6, 5 and 3.
    return fixedWheelDotValues[quadrant] + mWheels[0]->DotValues()[quadrant] + mWheels[1]->DotValues()[quadrant];
}

void LithgowBasementDoorPuzzleManager::SetTotalLights() {
    for (int quadrant : cQuadrants) {
        int total = TotalDots(quadrant);
        for (int i = 0; const Ref<SpriteRenderer>& light : mLights[quadrant]) {
            // A total of 5 shows lights 0 to 4. A total above the number of places shows no more
            // than there are places.
            SetShown(light, i++ < total);
            light->_Sprite = total == quadSolnTotal ? greenLight : orangeLight;
        }
    }
}

void LithgowBasementDoorPuzzleManager::ValidateSolution() {
    // Renewed first, so the winning turn also shows its lights.
    SetTotalLights();
    if (std::ranges::all_of(cQuadrants, [this](int quadrant) { return TotalDots(quadrant) == quadSolnTotal; }))
        Completed();
}

} // namespace Quarrow::Puzzles::LithgowBasementDoorPuzzle
