#pragma once
#include "Games/Base/Puzzle.h"
#include "Harness/PlayFile.h"
#include "Harness/Sandbox.h"

namespace Games {

// A puzzle's play, taken apart: its board can be opened afresh, played, and stopped at any frame. What doesn't hold throws.
// Only the play's first round counts, from its first step "puzzle" up to the next one.
class BoardTrial {
public:
    explicit BoardTrial(const PlayFile& file);
    static bool OpensABoard(const PlayFile& file);

    void Open(Vec2 screen = {1920, 1080});
    void OpenAgain(); // after a close
    // The steps that begin with "first" are left out once the board has been reset or opened again.
    void PlayRound();
    void PlayPastTheFirstSteps();                           // up to the last of them
    void PlayRoundWith(const std::function<void()>& pause); // which comes between two steps, half way through
    bool PlayUntil(int frame);                              // false: the round was over before
    bool PlayUntil(int frame, const std::string& button);   // from that frame on, until the bar offers it; false: it never did

    // ---- As the last whole round of a first opening went ----
    std::vector<int> pressedFrames, movingFrames; // a finger was down; something was under way without one
    std::optional<int> startedFrame;              // the first in which a routine ran that a close would cut off
    int firstStepsEnd = 0;                        // the frame in which the last step with "first" was over
    bool wasBusy = false;
    using Gesture = std::vector<Vec2>; // where on the screen it was pressed, and moved to
    std::vector<Gesture> gestures;
    size_t GesturesMade() const; // in the present round

    // ---- The player ----
    bool Offers(const std::string& button) const;
    void Use(const std::string& button); // as soon as the bar offers it; a finger that is down is torn away first
    void Reset();                        // also where the bar doesn't offer it yet
    void Make(const Gesture& gesture);
    void Listen();                                                               // taps away what is said now
    void Until(const std::function<bool()>& condition, const std::string& what); // listening, in long frames, which cost less
    void UntilItTakesInput();                                                    // or is solved
    void ExpectOneCompletionAndTheScene();
    void ExpectSilence(); // after a close

    std::function<void()> watch; // called before each frame of a round, and of the waits after it

    Ref<Puzzle> Game() const;
    std::set<Component*> WithStartedRoutines() const; // its parts whose routines end when it is switched off
    bool HostIs(const std::string& state) { return play.Holds("minigame " + state); }

private:
    void KeepFiles();
    Ref<Object> BarButton(const std::string& name) const;
    void RunRound(const std::function<void(int frame)>& beforeEachFrame,
                  const std::function<void(size_t step)>& afterEachStep = {});
    void RecordRound();
    std::vector<Gesture> GesturesSince(size_t first) const;
    bool StopRound(const std::function<bool(int frame)>& isTheMoment);
    void ExpectTheFingerClearOfTheBar() const;

    Sandbox mSandbox;
    std::vector<PlayFile::Line> mOpening, mRound;
    std::vector<std::shared_ptr<Asset>> mFiles; // read once for all openings
    Ref<Object> mBar;
    std::string mDialoguePath;
    Ref<class CompletionCounter> mCounter;
    size_t mFirstTouch = 0;
    std::vector<size_t> mPressingSteps; // of the round
    bool mIsFirstOpening = true;

public:
    Engine::Play& play = mSandbox.play;
};

} // namespace Games
