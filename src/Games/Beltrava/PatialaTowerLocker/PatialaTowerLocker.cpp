/*
 * SetUp checks the tables, then spawns the towers from left to right. A tower's index in
 * lightTowers is also its index in towerControlData, and ControlsOf relies on that to find its
 * moves. A tap goes from OnPointerClick to Press, which moves the lights of the towers in the
 * table and has ValidateSolution compare them all.
 */
#include "PatialaTowerLocker.h"

namespace Quarrow::Puzzles::PatialaTapLockerPuzzle {

DATA_ASSET(TowerControls)
COMPONENT(Tower)
COMPONENT(PatialaTapLockerPuzzleManager)

// ---- A tower ----

void Tower::SpawnLights() {
    // Light 0 is the top one. With the default fields the five stand at 2.32, 1.16, 0, -1.16 and
    // -2.32.
    for (int i = 0; i < lightCount; i++)
        mLights.push_back(Spawn(lightTemplate, lightColumnHolder, {0, lightStartYPosn - yellowLightSpacing * i}));
}

void Tower::InitTower() {
    upButton->SetEnabled(false);
    downButton->SetEnabled(false);
    ShowLight(0);
}

void Tower::ShowLight(int index) {
    currLightIndex = index;
    for (int i = 0; const Ref<SpriteRenderer>& light : mLights)
        light->SetEnabled(i++ == currLightIndex);
}

void Tower::OnPointerClick(PointerEvent& event) {
    if (!Game()->TakesInput())
        return;
    if (event.hit->Name() == upButton->Owner()->Name())
        Press(upButton, Game()->ControlsOf(*this).upButtonControls);
    else if (event.hit->Name() == downButton->Owner()->Name())
        Press(downButton, Game()->ControlsOf(*this).downButtonControls);
}

// A step beyond the first or the last light is dropped.
void Tower::Press(Ref<SpriteRenderer> button, const std::vector<TowerControlInfo>& controls) {
    button->SetEnabled(true);
    // Only the sign of moveDir counts, and 0 moves nothing. The entries apply in order to the
    // current index, so a tower listed twice moves two steps.
    for (const TowerControlInfo& control : controls) {
        Ref<Tower> tower = Game()->lightTowers[control.towerIndex];
        if (control.moveDir < 0 && tower->currLightIndex > lightMinIndex)
            tower->ShowLight(tower->currLightIndex - 1);
        else if (control.moveDir > 0 && tower->currLightIndex < lightMaxIndex)
            tower->ShowLight(tower->currLightIndex + 1);
    }
    Game()->ValidateSolution();
    // The lambda holds its own copy of the Ref, because the parameter is gone when it runs.
    After(0.25f, [button] { button->SetEnabled(false); });
    Puzzle::PlaySound(Game()->taparrowup);
}

// ---- The locker ----

bool PatialaTapLockerPuzzleManager::SetUp() {
    if (towerCount < 1 || std::ssize(towerControlData) < towerCount)
        return WrongData("needs a tower or more, and towerControlData for each");
    // Press indexes lightTowers with towerIndex unchecked, so a bad one has to be refused here.
    for (const Ref<TowerControls>& controls : towerControlData | std::views::take(towerCount))
        for (const std::vector<TowerControlInfo>& moves : {controls->upButtonControls, controls->downButtonControls})
            for (const TowerControlInfo& move : moves)
                if (!AreIndexes({move.towerIndex}, towerCount))
                    return WrongData("towerControlData has the towerIndex {}, which is no tower", move.towerIndex);
    for (int i = 0; i < towerCount; i++) {
        // From the fourth tower on the spacing grows, and it counts for the whole distance from
        // the first: tower 3 stands at -5.45 + 2.685 * 3 = 2.605, tower 4 at -5.45 + 2.695 * 4 =
        // 5.33.
        float spacing = towerSpacing + 0.01f * std::max(i - 2, 0);
        lightTowers.push_back(Spawn(towerTemplate, towerGrid, {towerStartXPosn + spacing * i, 0}));
        lightTowers.back()->SpawnLights();
    }
    return true;
}

void PatialaTapLockerPuzzleManager::LayOut() {
    puzzleStateIndicator->_Sprite = puzzleNotSolved;
    for (const Ref<Tower>& tower : lightTowers)
        tower->InitTower();
}

void PatialaTapLockerPuzzleManager::ShowSolved() {
    LayOut(); // a button may still be pressed
    for (const Ref<Tower>& tower : lightTowers)
        tower->ShowLight(solnLightIndex);
    // LayOut has set the unsolved picture. With all lights in place, this call swaps it and
    // reports completion.
    ValidateSolution();
}

// The tower must be one of lightTowers, as the result of the search isn't checked.
const TowerControls& PatialaTapLockerPuzzleManager::ControlsOf(const Tower& tower) const {
    return *towerControlData[std::ranges::find(lightTowers, &tower) - lightTowers.begin()];
}

void PatialaTapLockerPuzzleManager::ValidateSolution() {
    for (const Ref<Tower>& tower : lightTowers)
        if (tower->currLightIndex != solnLightIndex)
            return;
    puzzleStateIndicator->_Sprite = puzzleSolved;
    Completed();
}

} // namespace Quarrow::Puzzles::PatialaTapLockerPuzzle
