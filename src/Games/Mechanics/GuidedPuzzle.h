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
    std::optional<float> nextStepAfter = {}; // seconds from its completion; without them, the story asks for that step
};

// A puzzle in which a first chapter's tutorial shows the bar. While the scene is in tutorial mode it can't be reset or closed,
// and a timer has the hand point at the store, the hint and the skip in turn. At the first two, timer and board wait until
// the player has been there. Without a tutorial it is a puzzle like any other.
class GuidedPuzzle : public Puzzle {
public:
    void OnPuzzleHint() final;

    bool IsTutorialRunning() const { return mIsOnTutorialMode && !mEnableClickOnTutorial; } // the hand waits for the player
    bool TakesMoves() const { return TakesInput() && !IsTutorialRunning(); }

protected:
    explicit GuidedPuzzle(PuzzleRules rules, GuideRules guide = {});

    Ref<Tutorials::TutorialHandler> Guide() const; // none outside tutorial mode
    void ClearTutorialObjects();
    void EndHelp(); // the timer stops, and the board is the player's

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
    bool mIsOnTutorialMode = false, mEnableClickOnTutorial = true;
};

} // namespace Games
