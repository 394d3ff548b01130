#pragma once
#include "Games/Base/Puzzle.h"
#include "Harness/PlayFile.h"
#include "Harness/Sandbox.h"

namespace Games {

// Runs parts of a puzzle's play: it can open the board anew, play it, and stop at any frame. If something is wrong, it throws an
// exception. It only uses the first round of the play, from the first step "puzzle" up to the next one.
class BoardTrial {
public:
    explicit BoardTrial(const PlayFile& file);
    static bool OpensABoard(const PlayFile& file);

    void Open(Vec2 screen = {1920, 1080});
    void OpenAgain();                      // opens the board again after it was closed
    void OpenTheSolvedBoard(int seed = 1); // as the Nimbrel collection can
    // Once the board has been reset or opened again, the functions below leave out the steps that begin with "first".
    void PlayRound();
    void PlayPastTheFirstSteps();                           // plays up to the last step that begins with "first"
    void PlayRoundWith(const std::function<void()>& pause); // plays the round, and calls "pause" between two steps in its middle
    bool PlayUntil(int frame);                              // false if the round was over before this frame
    // Stops as soon as the button can be tapped, but not before this frame. False if there is no such moment.
    bool PlayUntil(int frame, const std::string& button);

    // ---- The course of the last whole round after a first opening ----
    // The frames in which a finger was down, and those in which only the puzzle was busy.
    std::vector<int> pressedFrames, movingFrames;
    std::vector<int> pressStarts;    // the frames before which a finger was put down
    std::optional<int> startedFrame; // the first frame with a running routine that a close would end
    int firstStepsEnd = 0;           // the frame at the end of the last step that begins with "first"
    bool wasBusy = false;
    using Gesture = std::vector<Vec2>; // the places on the screen where the finger was put down and moved to
    std::vector<Gesture> gestures;
    size_t GesturesMade() const; // how many gestures the present round has made

    // ---- The player ----
    bool Offers(const std::string& button) const;
    void LiftTheFinger(); // if it is down. The press counts as interrupted
    // Taps a button of the bar as soon as that is possible. A finger that is down is lifted first.
    void Use(const std::string& button);
    void Reset(); // resets the puzzle, also if the button can't be tapped yet
    void Make(const Gesture& gesture);
    void Listen();                // taps through what is being said
    void Linger(int frames = 15); // lets long frames pass
    // Waits for the condition, and taps through what is said. Uses long frames, which are faster.
    void Until(const std::function<bool()>& condition, const std::string& what);
    void UntilItTakesInput(); // also ends if the puzzle is solved
    void ExpectOneCompletionAndTheScene();
    void ExpectSilence(); // call it after a close

    std::function<void()> watch; // called before each frame of a round, and of the waits after the round

    Ref<Puzzle> Game() const;
    Object& Board() const { return *Game()->Owner(); }
    bool ResetsToStart() const { return Game()->Rules().resets && Game()->Rules().resetsToStart; }
    std::set<Component*> WithStartedRoutines() const; // the components with routines that end when the board is closed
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
    std::vector<std::shared_ptr<Asset>> mFiles; // kept loaded, so that opening the board again is fast
    Ref<Object> mBar;
    std::string mDialoguePath;
    Ref<class CompletionCounter> mCounter;
    size_t mFirstTouch = 0;
    std::vector<size_t> mPressingSteps; // the steps of the round that press something
    bool mIsFirstOpening = true;

public:
    Engine::Play& play = mSandbox.play;
};

} // namespace Games
