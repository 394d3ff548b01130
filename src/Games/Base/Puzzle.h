#pragma once
#include "App/GameList/GameMode.h"
#include "Chapter/MiniGames/MiniGameView.h"
#include "Games/Base/LastingSounds.h"
#include "Games/Base/Prelude.h"

#include <set>

namespace Games {

enum class Buttons { None, Reset, Close, Both }; // of the mini-game bar
enum class Cover { Screen, Hint, Walkthrough };  // what can lie over an open board
inline const std::set<Cover> cAnyCover = {Cover::Screen, Cover::Hint, Cover::Walkthrough};
enum class Announce { HudOff, Completed, CompletedAfterDelay, ButtonsBack, ButtonsAlive };
enum class BarButton { Close, Reset, Skip, Hint, Walkthrough, Store, Settings };

// The usual orders of completion. They differ in when the reset and close buttons are brought back.
inline const std::vector<Announce> cButtonsBackFirst = {Announce::ButtonsBack, Announce::HudOff, Announce::CompletedAfterDelay};
inline const std::vector<Announce> cButtonsBackBetween = {Announce::HudOff, Announce::ButtonsBack, Announce::CompletedAfterDelay};
inline const std::vector<Announce> cButtonsBackLast = {Announce::HudOff, Announce::CompletedAfterDelay, Announce::ButtonsBack};

struct ScaleTimes {
    std::optional<float> in = {}, out = {}; // seconds in which a board grows and shrinks; one that isn't given stays
};

struct PuzzleRules {
    std::string id = {};                   // none: content gives it, as m_PuzzleId
    std::string nimbrelId = {};            // in the Nimbrel collection, where that differs
    std::optional<GameMode> idOnlyIn = {}; // all other games know it by its nimbrelId too
    std::vector<Announce> completion = {Announce::HudOff, Announce::CompletedAfterDelay};
    Buttons hides = Buttons::None; // while it is open
    bool resets = true;            // whether the reset button does anything
    bool resetsWhileBusy = true;   // false: it does nothing during a move
    bool resetsToStart = true;     // false: its own ResetGame keeps something, such as the levels that are won
    bool afreshEachOpening = false;
    bool skipCompletes = true; // false: ShowSolved begins a last show, which calls Completed
    std::set<Cover> pausesUnder = {};
};

// The base of every puzzle's entry class, which sits on the root of its board.
//
// The board's clock stands while it is paused, and from the moment it closes until it is at full size again: tweens,
// scheduled routines and delayed calls go on where they stood. So a move that is started with Schedule always comes to its
// end, unless a reset or a skip cancels it, and a puzzle needs no code for being interrupted.
class Puzzle : public Component, public IMiniGame {
public:
    std::string FIELD(m_PuzzleId);
    std::string FIELD(hintJsonFile); // its address

    // ---- What the host calls ----
    std::string pId() const override;
    void Show() final;
    void Initialize() final {} // Show has set the board up already
    void ResetGame() override;
    void Skip() override;
    void Completed() final; // once an opening, whatever calls it
    void OnBack() final;
    void OnPuzzleHint() override;

    // ---- What its pieces ask ----
    bool IsRunning() const { return mPhase == Phase::Open && !mPaused && !mSolved; }
    bool TakesInput() const { return IsRunning() && !IsBusy(); }
    bool IsBusy() const { return Holds(Lock::Busy); }
    bool IsOpening() const { return mPhase == Phase::Opening; }
    bool IsSolved() const { return mSolved; }
    const PuzzleRules& Rules() const { return mRules; }

    // ---- The scene round the board ----
    static bool IsNimbrelGameMode();
    static bool IsTutorialMode();
    static bool IsOverCloseUp();
    static std::string CloseUpName();                                        // empty when none is open
    static void SetScaleTimes(Ref<MiniGameView> view, ScaleTimes times);     // nothing without a view
    static void SetBarAlive(bool alive);                                     // for a tutorial: all seven buttons,
    static void SetBarAlive(const std::set<BarButton>& buttons, bool alive); // or some
    void CatchBackKey(std::function<void()> closeClue); // the device's back key calls this, and leaves the board open,
    static void ReleaseBackKey();                       // until this call or the board's close

    // ---- Locks ----
    // Locals of the routine that needs them, released however it ends:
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
        enum Kind { Busy = 1, SceneInputOff = 2, ResetHidden = 4, CloseHidden = 8, ButtonsDead = 16 };
        Lock(Puzzle* puzzle, int kinds);

        Ref<Puzzle> mPuzzle;
        int mKinds = 0;
    };
    Lock Busy() { return {this, Lock::Busy}; }                   // the board takes no input
    Lock SceneInputOff() { return {this, Lock::SceneInputOff}; } // nor does the bar
    Lock Hide(Buttons buttons) { return {this, KindsOf(buttons)}; }
    Lock DeadButtons() { return {this, Lock::ButtonsDead}; } // reset and close are seen, but don't answer

    // ---- For the game's own steps ----
    void
    CancelPending(); // every tween, routine, delayed call and clip of the board; a routine that calls it ends at its next wait
    void Restart();  // cancels, rewinds the clips, and lays out; nothing once it is solved
    static int PlaySound(Ref<SoundClip> clip, float volume = 1); // none is silence
    static void PlayNextLevelAudio();
    static void TellStory(const std::string& message);
    void Announce(Games::Announce what); // ahead of the completion, such as HudOff when the last move begins
    LastingSounds sounds;                // sounds.Loop(_Hum)

    template <class... Args> bool WrongData(fmt::format_string<Args...> what, Args&&... args) const { // for SetUp
        LogError("{}: {}", Who(), fmt::format(what, std::forward<Args>(args)...));
        return false;
    }

protected:
    explicit Puzzle(PuzzleRules rules = {}) : mRules(std::move(rules)) {}

    // ---- Hooks, in the order in which they first come ----
    virtual bool SetUp() { return true; } // once. False, after a line in the log, for data that no game can be made of
    virtual void LayOut() {}              // the start position: at first, at a reset, and when it is opened again solved
    virtual void Opened() {}              // each opening, before the board grows
    virtual void ShowTexts() {}           // each opening, after Opened, and at each change of language
    virtual void Ready() {}               // each opening, at full size
    virtual void Paused(bool) {}          // for what the clock doesn't hold
    virtual void ShowSolved() {}          // at a skip
    virtual void Solved() {}              // at a win or a skip, before the host is told
    virtual void Closed() {}              // as it begins to shrink

    PuzzleRules mRules; // SetUp may change those that depend on the game mode

private:
    enum class Phase { Closed, Opening, Open };

    static int KindsOf(Buttons buttons);
    bool Holds(Lock::Kind kind) const;
    void ApplyLocks(int kinds);

    void Disabled() final;
    void OnPuzzleStart(std::string);
    void OnShowUIScreen(bool shown, int id);
    void OnPuzzleHintShown(bool isClosed);
    void OnWalkthroughStartClose(bool shown) { OnUIOrPuzzleHintShown(Cover::Walkthrough, 0, shown); }
    void OnUIOrPuzzleHintShown(Cover kind, int id, bool shown);
    void UpdatePause();

    Phase mPhase = Phase::Closed;
    std::optional<bool> mIsSound; // what SetUp has said
    bool mPaused = false, mSolved = false;
    std::multiset<int> mLocks;
    std::set<std::pair<Cover, int>> mCovers;
};

// A part of a board that belongs to a puzzle: class Book : public Piece<BookshelfPuzzleManager>
template <class Entry, class Base = Component> class Piece : public Base {
protected:
    Ref<Entry> Game() const { return this->Owner()->template GetAbove<Entry>(); }
};

// For SetUp: whether each of the designer's numbers is from 0 to count - 1.
inline bool AreIndexes(const std::vector<int>& numbers, size_t count) {
    return std::ranges::all_of(numbers, [count](int number) { return number >= 0 && static_cast<size_t>(number) < count; });
}

// The same, and each of them once.
inline bool IsPermutation(const std::vector<int>& numbers, size_t count) {
    return numbers.size() == count && AreIndexes(numbers, count) && std::set(numbers.begin(), numbers.end()).size() == count;
}

// An active copy of a template, at a place in its parent.
Ref<Object> Spawn(Ref<Object> original, Ref<Object> parent, Vec2 place = {});
template <std::derived_from<Component> T> Ref<T> Spawn(Ref<T> original, Ref<Object> parent, Vec2 place = {}) {
    return Spawn(original->Owner(), parent, place)->template Get<T>();
}

// The pieces of one kind that a collider lies on now, the front-most first: where a dragged thing is dropped.
template <class T> std::vector<Ref<T>> Touching(const Collider& collider) {
    std::vector<Ref<T>> pieces;
    for (const Ref<Collider>& other : CollidersTouching(collider))
        if (Ref<T> piece = other->Get<T>())
            pieces.push_back(piece);
    return pieces;
}

} // namespace Games
