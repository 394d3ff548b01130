#pragma once
#include "App/GameList/GameMode.h"
#include "Chapter/Views/MiniGameView.h"
#include "Games/Base/Indexes.h"
#include "Games/Base/LastingSounds.h"
#include "Games/Base/Piece.h"
#include "Games/Base/StartLook.h"

#include <fmt/format.h>
#include <ranges>
#include <set>

namespace Games {

enum class Buttons { None, Reset, Close, Both }; // buttons of the puzzle bar
enum class Cover { Screen, Hint, Walkthrough };  // what can lie over an open board
extern const std::set<Cover> cAnyCover;
enum class Announce { HudOff, Completed, CompletedAfterDelay, ButtonsBack, ButtonsAlive };
enum class BarButton { Close, Reset, Skip, Hint, Walkthrough, Store, Settings };

// The usual orders of completion. They differ in when the reset and close buttons are brought back.
extern const std::vector<Announce> cButtonsBackFirst, cButtonsBackBetween, cButtonsBackLast;

struct ScaleTimes {
    std::optional<float> in = {}, out = {}; // seconds in which a board grows and shrinks. One that isn't given stays as it is
};

struct PuzzleRules {
    std::string id = {};                   // its id, unless content gives another in m_PuzzleId
    std::string nimbrelId = {};            // its id in the Nimbrel collection, if that is another one
    std::optional<GameMode> idOnlyIn = {}; // every game except this one uses the nimbrelId
    std::vector<Announce> completion = {Announce::HudOff, Announce::CompletedAfterDelay}; // what is posted when it is solved
    Buttons hides = Buttons::None;               // the buttons that are hidden while it is open
    bool resets = true;                          // whether the reset button does anything
    bool resetsWhileBusy = true;                 // whether it also works during a move
    bool resetsToStart = true;                   // false: a reset keeps something, such as the levels that are won
    bool resetsAtOnce = true;                    // false: at a reset, LayOut moves everything back from where it is
    float restAfterReset = 0;                    // seconds in which the board ignores input after a reset
    bool barRestsToo = false;                    // the bar ignores input as well in these seconds
    bool afreshEachOpening = false;              // whether it starts again each time it is opened
    bool skipCompletes = true;                   // false: ShowSolved starts a final animation that ends with Completed
    std::set<Cover> pausesUnder = {};            // which covers pause it
    ScaleTimes scaleTimes = {.in = 1, .out = 1}; // the times of its _MinigameView, if content names one
};

// The base of every puzzle's entry class, which sits on the root of its board.
//
// The board's clock stops while the puzzle is paused, and from the moment it closes until it has its full size again. Tweens,
// scheduled routines and delayed calls then continue where they stopped. So a move that is started with Schedule always comes to
// its end, unless a reset or a skip cancels it, and a puzzle needs no code for interruptions. If it closes during a
// move, the clock runs on until the move has ended or the board has shrunk, so that the winning move still wins.
class Puzzle : public Component, public IMiniGame {
public:
    std::string FIELD(m_PuzzleId);   // its id, if it isn't the puzzle's usual one
    std::string FIELD(hintJsonFile); // its address
    // The board's own view. If content names it here, the board grows and shrinks in the scaleTimes of the rules. If its
    // first opening is over a close-up, it still grows in the view's own time, so that it can appear at once.
    Ref<MiniGameView> FIELD(_MinigameView);

    // ---- What the host calls ----
    std::string pId() const override;
    void Show() final;
    void Initialize() final {} // Show has set the board up already
    void ResetGame() override;
    void Skip() override;
    void Completed() final; // the puzzle calls this too when it is solved. Further calls do nothing
    void OnBack() final;
    void OnPuzzleHint() override;
    bool HasPuzzleHint() const final { return !HintFile().empty(); }

    // ---- What its pieces ask ----
    bool IsRunning() const { return mPhase == Phase::Open && !mPaused && !mSolved; }
    bool TakesInput() const { return IsRunning() && !IsBusy(); } // whether the player may make a move
    bool IsBusy() const { return Holds(Lock::Busy); }
    bool IsOpening() const { return mPhase == Phase::Opening; }
    bool IsSolved() const { return mSolved; }
    const PuzzleRules& Rules() const { return mRules; }

    // ---- The scene round the board ----
    static bool IsNimbrelGameMode();
    static bool IsTutorialMode();
    static bool IsOverCloseUp();
    static std::string CloseUpName();                                    // empty when none is open
    static void SetScaleTimes(Ref<MiniGameView> view, ScaleTimes times); // the view may be null
    static void HideBackButtonOfView();                                  // from now on, the player can't leave the view below
    static void SetBarAlive(bool alive);                                 // enables or disables all seven buttons, for a tutorial
    static void SetBarAlive(const std::set<BarButton>& buttons, bool alive);
    // Until ReleaseBackKey, or until the board closes, the device's back key closes a clue instead of the board.
    void CatchBackKey(std::function<void()> closeClue);
    static void ReleaseBackKey();

    // ---- Locks ----
    // A routine keeps its locks in local variables. They are released when it ends, also when it is cancelled:
    //
    //     Lock busy = Busy(), noClose = Hide(Buttons::Close);
    class [[nodiscard]] Lock {
    public:
        Lock() = default;
        Lock(Lock&& other) noexcept { *this = std::move(other); }
        Lock& operator=(Lock&& other) noexcept;
        ~Lock();

    private:
        friend class Puzzle;
        enum Kind { Busy = 1, SceneInputOff = 2, ResetHidden = 4, CloseHidden = 8, ButtonsDead = 16, Showing = 32 };
        Lock(Puzzle* puzzle, int kinds);

        Ref<Puzzle> mPuzzle;
        int mKinds = 0;
    };
    Lock Busy() { return {this, Lock::Busy}; } // the board ignores input: TakesInput is false
    // Busy with something that the player has to see, such as a path to repeat. A close stops it at once.
    Lock Showing() { return {this, Lock::Busy | Lock::Showing}; }
    Lock SceneInputOff() { return {this, Lock::SceneInputOff}; } // the whole screen ignores input, also the bar
    Lock Hide(Buttons buttons) { return {this, KindsOf(buttons)}; }
    Lock DeadButtons() { return {this, Lock::ButtonsDead}; } // reset and close stay visible, but are disabled
    Routine Rest(double seconds, Lock more);                 // keeps the board busy: Schedule(Rest(1, SceneInputOff()))
    Routine Rest(double seconds) { return Rest(seconds, Lock()); }

    // ---- For the game's own steps ----
    void CancelPending(); // all tweens, routines, delayed calls and clips. A routine that calls it ends at its next co_await
    void Restart();       // does the same as a reset, for a game that is lost. Does nothing once the puzzle is solved
    // Restores the look of the first opening, on the whole board or on a part of it, such as a level. Restart does this itself.
    void RestoreLook() { RestoreLook(*Owner()); }
    void RestoreLook(const Object& part);
    // For a ResetGame that keeps a part of the game: ends the player's press, and cancels what is pending. False if no game is
    // running, so that there is nothing to reset.
    bool BeginReset();
    // The clip may be null. One of more than a second ends when the player resets, skips or closes the board. The sounds of a win
    // or a defeat are heard to their end.
    static int PlaySound(Ref<SoundClip> clip, float volume = 1);
    static void PlayNextLevelAudio();
    static void TellStory(const std::string& message);
    void Announce(Games::Announce what); // posts it before the completion, such as HudOff when the last move begins
    LastingSounds sounds;                // sounds.Loop(_Hum)
    Event<> WasSolved;                   // at a win or a skip, after Solved: for the mechanics that the puzzle uses

    // For SetUp: logs what is wrong with the content, and returns false.
    template <class... Args> bool WrongData(fmt::format_string<Args...> what, Args&&... args) const {
        LogError("{}: {}", Who(), fmt::format(what, std::forward<Args>(args)...));
        return false;
    }

protected:
    explicit Puzzle(PuzzleRules rules = {});
    ~Puzzle() override;

    // ---- Hooks, in the order in which they are called ----
    virtual bool SetUp() { return true; } // once. Returns WrongData(...) if the puzzle can't be played with its content
    // At the first opening, at a reset, and when a solved puzzle is opened again: the start. What content has placed, turned,
    // drawn and shown is already as it was at the first opening.
    virtual void LayOut() {}
    virtual void ShowReset() {}  // at a reset, after LayOut: in what it differs from the first opening
    virtual void Opened() {}     // at each opening, before the board grows
    virtual void ShowTexts() {}  // at each opening, after Opened, and when the language changes
    virtual void Ready() {}      // at each opening, when the board has its full size
    virtual void Paused(bool) {} // at a pause and its end, for what doesn't stop with the board's clock
    virtual void ShowSolved() {} // at a skip
    virtual void Solved() {}     // at a win or a skip, before the host is told. Closed may have come before
    virtual void Closed() {}     // before the board shrinks

    virtual std::string HintFile() const { return hintJsonFile; } // for a puzzle whose hint depends on where the player is

    PuzzleRules mRules; // SetUp may change those that depend on the game mode

private:
    enum class Phase { Closed, Opening, Open };

    static int KindsOf(Buttons buttons);
    bool Holds(Lock::Kind kind) const;
    bool IsInMove() const { return IsBusy() && !Holds(Lock::Showing); }
    void ApplyLocks(int kinds);

    void Disabled() final;
    void Open();
    void StartAgain();
    void ShowIfSet(void (Puzzle::*hook)());
    void CallAtOpening(void (Puzzle::*hook)());
    void OnPuzzleStart(std::string);
    void OnShowUIScreen(bool shown, int id);
    void OnPuzzleHintShown(bool isClosed);
    void OnWalkthroughStartClose(bool shown) { OnUIOrPuzzleHintShown(Cover::Walkthrough, 0, shown); }
    void OnUIOrPuzzleHintShown(Cover kind, int id, bool shown);
    void UpdatePause();

    Phase mPhase = Phase::Closed;
    bool mWasSetUp = false, mIsPlayable = false; // the latter is what SetUp has returned
    bool mWasReady = false, mPaused = false, mSolved = false;
    StartLook mStart;
    std::multiset<int> mLocks;
    std::set<std::pair<Cover, int>> mCovers;
};

} // namespace Games
