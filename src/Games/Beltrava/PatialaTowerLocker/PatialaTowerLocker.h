#pragma once
// A locker with five towers, each with one of its five lights on. Their up and down buttons move the lights of one or more towers
// by a step, as a table says for each. Solved when every tower shows its middle light.
// "Patiala-Taplockerpuzzle", in Nimbrel "Patiala-Taplockerpuzzle_NW"
#include "Games/Base/Puzzle.h"

namespace Quarrow::Puzzles::PatialaTapLockerPuzzle {

class PatialaTapLockerPuzzleManager;

struct TowerControlInfo {
    int FIELD(towerIndex, 0);
    int FIELD(moveDir, 0); // if below 0, the light moves up. If above 0, it moves down
};

// What the two buttons of a tower move.
class TowerControls : public DataAsset {
public:
    std::vector<TowerControlInfo> FIELD(upButtonControls);
    std::vector<TowerControlInfo> FIELD(downButtonControls);
};

// It tells its two buttons apart by the name of the tapped object.
class Tower : public Piece<PatialaTapLockerPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(upButton); // the button up, as it looks when it is pressed
    Ref<SpriteRenderer> REQUIRED(downButton);
    Ref<Object> REQUIRED(lightColumnHolder);
    Ref<SpriteRenderer> REQUIRED(lightTemplate);
    float FIELD(yellowLightSpacing, 1.16f);
    float FIELD(lightStartYPosn, 2.32f);
    int FIELD(lightCount, 5);
    int FIELD(lightMinIndex, 0);
    int FIELD(lightMaxIndex, 4);

    void SpawnLights();
    void InitTower();
    void ShowLight(int index);

    int currLightIndex = 0; // the number of the light, from the top
    SHOWN(currLightIndex);

private:
    void OnPointerClick(PointerEvent& event) override;
    void Press(Ref<SpriteRenderer> button, const std::vector<TowerControlInfo>& controls);

    std::vector<Ref<SpriteRenderer>> mLights;
};

class PatialaTapLockerPuzzleManager : public Puzzle {
public:
    Ref<SpriteRenderer> REQUIRED(puzzleStateIndicator);
    Ref<Sprite> FIELD(puzzleNotSolved);
    Ref<Sprite> FIELD(puzzleSolved);
    Ref<Object> REQUIRED(towerGrid); // the towers' parent
    Ref<Tower> REQUIRED(towerTemplate);
    std::vector<Ref<TowerControls>> REQUIRED(towerControlData); // by tower
    float FIELD(towerSpacing, 2.675f); // the distance between the first three. The last two stand a little farther out
    float FIELD(towerStartXPosn, -5.45f);
    int FIELD(towerCount, 5);
    int FIELD(solnLightIndex, 2);
    Ref<SoundClip> FIELD(taparrowup); // heard at both buttons

    PatialaTapLockerPuzzleManager() : Puzzle({.id = "Patiala-Taplockerpuzzle", .nimbrelId = "Patiala-Taplockerpuzzle_NW"}) {}

    const TowerControls& ControlsOf(const Tower& tower) const;
    void ValidateSolution();

    std::vector<Ref<Tower>> lightTowers;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
};

} // namespace Quarrow::Puzzles::PatialaTapLockerPuzzle
