/*
 * Spawns a row of switches and hands each press to mEntry, which judges it against the order 2, 3,
 * 1, 0. A switch marks itself as pressed before it reports, and a right one stays so. A wrong one
 * leads to ReleaseAll, which waits and then calls LayOut, so a mistake ends in the same state as a
 * new start.
 */
#include "FaridabadKnives.h"

namespace Quarrow::Puzzles::FaridabadKnifePuzzle {

COMPONENT(Switch)
COMPONENT(FaridabadKnifePuzzleManager)

constexpr int cKnifeCount = 4;
constexpr float cSwitchStartXPos = -4.57f, cSwitchStartYPos = -1.83f, cSwitchSpacing = 3.03f;
constexpr float cWrongSeconds = 0.3f; // a wrong switch stays in for so long, or nobody would see that it was pressed

void Switch::InitSwitch(int index) {
    mKnifeIndex = index;
    ReleaseSwitch();
}

void Switch::ReleaseSwitch() {
    mIsPressed = false;
    switchRender->_Sprite = switchUp;
}

void Switch::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput() || mIsPressed)
        return;
    mIsPressed = true;
    switchRender->_Sprite = switchPressed;
    Game()->ValidateSolution(mKnifeIndex);
}

bool FaridabadKnifePuzzleManager::SetUp() {
    // With these numbers the switches stand at x = -4.57, -1.54, 1.49 and 4.52.
    for (int i = 0; i < cKnifeCount; i++)
        mSwitches.push_back(Spawn(switchTemplate, puzzleTransform, {cSwitchStartXPos + cSwitchSpacing * i, cSwitchStartYPos}));
    return true;
}

void FaridabadKnifePuzzleManager::LayOut() {
    mEntry.Clear();
    ShowIndicators(false);
    for (int i = 0; const Ref<Switch>& knife : mSwitches)
        knife->InitSwitch(i++);
}

void FaridabadKnifePuzzleManager::ValidateSolution(int knifeIndex) {
    CodeEntry::Verdict verdict = mEntry.Enter(knifeIndex);
    if (verdict == CodeEntry::Verdict::Wrong) {
        PlaySound(wrongSelection);
        // The indicators go dark at once; the switches follow when ReleaseAll gets to LayOut.
        ShowIndicators(false);
        Schedule(ReleaseAll());
        return;
    }
    SetShown(EntryOf(knifeIndicators, knifeIndex), true);
    PlaySound(rightSelection);
    if (verdict == CodeEntry::Verdict::Complete)
        Completed();
}

Routine FaridabadKnifePuzzleManager::ReleaseAll() {
    // Lives until the routine ends, so it covers LayOut as well as the wait.
    Lock busy = Busy();
    co_await Seconds(cWrongSeconds);
    LayOut();
}

void FaridabadKnifePuzzleManager::ShowIndicators(bool shown) { ShowAll(knifeIndicators, shown); }

} // namespace Quarrow::Puzzles::FaridabadKnifePuzzle
