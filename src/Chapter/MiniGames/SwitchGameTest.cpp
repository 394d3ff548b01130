/*
 * Notes the calls it gets, and answers some by posting messages or opening the hint panel.
 */
#include "Chapter/MiniGames/SwitchGameTest.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/MiniGames/PuzzleHint.h"

namespace Trial {

COMPONENT(SwitchGame, Completed)

void SwitchGame::Enabled() { Observe(key_MiniGame_Started, &SwitchGame::OnOpened); }

void SwitchGame::Show() {
    Note("Show");
    mScaleInShow = Owner()->Scale().x;
    if (_CompletesInShow)
        Completed();
}

void SwitchGame::Skip() {
    Note("Skip");
    Completed();
}

void SwitchGame::OnPuzzleHint() {
    Note("Hint");
    if (!hintJsonFile.empty())
        PuzzleHint::Instance()->ShowPuzzleHint(hintJsonFile, _Id);
}

void SwitchGame::Completed() {
    // The HUD message goes out before the completion, whose key depends on _CompletesAtOnce.
    Post(key_MiniGame_HudState, false);
    Post(_CompletesAtOnce ? key_MiniGame_Completed : key_MiniGame_Completed_After_Delay, _Id);
}

} // namespace Trial
