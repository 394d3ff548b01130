#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/HelpTimer.h"

namespace Tutorials {
class TutorialHandler;
}

namespace Games {

struct GuideRules {
    std::map<HelpTimer::Help, float> early = {{HelpTimer::Help::Store, 18}, {HelpTimer::Help::Hint, 11}};
    bool countsWhileOpening = false;
    float nextStepAfter = 1; // seconds from the completion to the tutorial's next step, unless the story begins it
};

// The base of a puzzle in which the tutorial of a game's first chapter explains the puzzle bar. In the scene's tutorial mode it
// can't be reset or closed, and after some time a hand points at the store, the hint and the skip, one after another. The board
// and the timer wait until the player has opened the store or the hint. Outside tutorial mode it is a normal puzzle.
class GuidedPuzzle : public Puzzle {
public:
    void OnPuzzleHint() final;

    bool IsTutorialRunning() const { return IsTutorialMode() && !mEnableClickOnTutorial; } // the hand waits for the player
    bool TakesMoves() const { return TakesInput() && !IsTutorialRunning(); }

protected:
    explicit GuidedPuzzle(PuzzleRules rules, GuideRules guide = {});

    Ref<Tutorials::TutorialHandler> Guide() const; // null outside tutorial mode
    void ClearTutorialObjects();
    void EndHelp(); // stops the timer, hides the hand, and lets the player go on

private:
    void Opened() final;
    void Paused(bool paused) final;
    void Solved() final;
    void Closed() final;
    void Frame() final;
    void OnTimerRunning(bool running);

    GuideRules mGuideRules;
    HelpTimer mTimer;
    Lock mNoWayOut;
    bool mEnableClickOnTutorial = true;
};

} // namespace Games
