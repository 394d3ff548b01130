/*
 * Spawns the rings from one template, sets them to their start angles and judges them after each
 * turn that isn't cut short. A win shows the signs, while a skip swaps the whole picture; LayOut
 * takes back both.
 */
#include "DarwinDial.h"

namespace Quarrow::Puzzles::Darwin_DialPuzzle {

COMPONENT(Ring)
COMPONENT(DialManager, ShowSkipState, ShowSolvedSprites, HideSolvedSprites)

// ---- A ring ----

bool Ring::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(Game()->_Rotate);
    return true;
}

void Ring::LetGo(bool forced) {
    if (forced)
        return TurnBack();
    // The snap has to come first, as the check reads the angle it leaves. With steps of 36
    // degrees, a ring let go at 50 goes to 36, and one at 55 to 72.
    SnapToNearestSymbol();
    Game()->ValidateSolution();
}

// ---- The dial ----

bool DialManager::SetUp() {
    // The shortest list decides, because all three are indexed by ring; surplus entries do no
    // harm.
    int entries = std::min({ringSizes.size(), defaultAngles.size(), solutionAngles.size()});
    if (entries < ringCount)
        return WrongData("ringSizes, defaultAngles and solutionAngles need an entry for each of the {} rings", ringCount);
    for (int i = 0; i < ringCount; i++) {
        mRings.push_back(Spawn(ringTemplate, _EntitiesParent, ringTemplate->Owner()->LocalPosition()));
        mRings[i]->DressAsRing(EntryOf(ringSprites, i), mStartSortingOrder + i, ringSizes[i]);
    }
    return true;
}

void DialManager::LayOut() {
    ShowSkipState(false);
    HideSolvedSprites();
    for (int i = 0; i < ringCount; i++)
        mRings[i]->SnapTo(defaultAngles[i]);
}

void DialManager::SetSolvedSpritesShown(bool shown) {
    for (const Ref<Object>& sign : solvedSprites | std::views::take(mRings.size()))
        SetShown(sign, shown);
}

void DialManager::ValidateSolution() {
    for (int i = 0; i < ringCount; i++)
        if (!IsNearAngle(mRings[i]->Owner()->LocalAngle(), solutionAngles[i], 0.5f))
            return;
    ShowSolvedSprites();
    Completed();
}

} // namespace Quarrow::Puzzles::Darwin_DialPuzzle
