#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

template <class State> struct StateRules {
    std::vector<State> first = {State::INIT};   // raised at the first opening
    bool firstAtFullSize = false;               // whether that is done only when the board has its full size
    std::vector<State> reset = {State::RESET};  // raised by the reset button, and by Restart
    std::vector<State> replay = {State::RESET}; // raised when a solved puzzle is opened again
    std::optional<State> skip = {};             // raised by a skip. If empty: SKIP, or COMPLETED if the enum has no SKIP
    bool completes = true;                      // false: COMPLETED starts a final animation that ends with Completed
};

// The base of the entry class of a puzzle whose parts all react to one state:
//
//     enum class PuzzleState { INIT, RESET, PAUSE, RESUME, PLAYER_CAUGHT, SKIP, COMPLETED };
//     class PuzzleStateController : public StateController<PuzzleState> { ... };
//     class Player : public StateListener<PuzzleState> { void OnPuzzleStateChanged(PuzzleState state) override; };
//
// The first opening, a reset, a pause or close, its end and a skip raise INIT, RESET, PAUSE, RESUME and SKIP, if the enum has
// them. COMPLETED completes the puzzle, whoever raises it, and a skip does so when all parts have heard SKIP, unless its rules
// say otherwise. The board's clock stops between PAUSE and RESUME, so a part needs these two only for what doesn't stop with
// the clock. At a close, the clock may still run while the board shrinks: see Puzzle.
template <class State> class StateController : public Puzzle {
public:
    Event<State> OnStateChange; // if a listener raises another state, all hear that one before the rest hear this one

    State CurrentState() const { return mCurrentState; }
    void Raise(State state) {
        OnPuzzleStateChanged(state); // the controller hears it first
        OnStateChange.Raise(state);
    }

protected:
    explicit StateController(PuzzleRules rules = {}, StateRules<State> states = {})
        : Puzzle(std::move(rules)), mStates(std::move(states)) {}

private:
    // A puzzle can't override these hooks. Its parts do that work when they hear the state.
    void LayOut() final {
        if (mIsInitialized)
            RaiseAll(IsOpening() ? mStates.replay : mStates.reset);
        else if (!mStates.firstAtFullSize)
            RaiseFirst();
    }
    void Ready() final {
        if (mIsInitialized)
            RaisePause(false);
        else
            RaiseFirst();
    }
    void Paused(bool paused) final { RaisePause(paused); }
    void Closed() final { RaisePause(true); }
    void ShowSolved() final { Raise(SkipState()); }

    void OnPuzzleStateChanged(State state) {
        mCurrentState = state;
        if (state == State::COMPLETED && mStates.completes)
            Completed();
    }
    State SkipState() const {
        if (mStates.skip)
            return *mStates.skip;
        if constexpr (requires { State::SKIP; })
            return State::SKIP;
        return State::COMPLETED;
    }
    void RaiseAll(const std::vector<State>& states) {
        for (State state : states)
            Raise(state);
    }
    void RaiseFirst() {
        mIsInitialized = true;
        RaiseAll(mStates.first);
    }
    // A close in a pause doesn't raise a second PAUSE.
    void RaisePause([[maybe_unused]] bool paused) {
        if constexpr (requires { State::PAUSE, State::RESUME; })
            if (std::exchange(mToldPause, paused) != paused)
                Raise(paused ? State::PAUSE : State::RESUME);
    }

    StateRules<State> mStates;
    State mCurrentState = State::INIT;
    bool mIsInitialized = false, mToldPause = false;
};

// The base of a part of such a puzzle. It hears every state, even while it is hidden.
template <class State, class Base = Component> class StateListener : public Piece<StateController<State>, Base> {
protected:
    virtual void OnPuzzleStateChanged(State state) = 0;
    void Raise(State state) { this->Game()->Raise(state); }

private:
    void Created() final { // a part does at INIT what has to be done once
        Base::Created();
        this->Game()->OnStateChange.Listen(this, &StateListener::OnPuzzleStateChanged);
    }
};

} // namespace Games
