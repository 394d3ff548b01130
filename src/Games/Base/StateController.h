#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

template <class State> struct StateRules {
    std::vector<State> first = {State::INIT};   // raised at the first opening,
    bool firstAtFullSize = false;               // before the board grows or afterwards
    std::vector<State> reset = {State::RESET};  // at the reset button, and by Restart
    std::vector<State> replay = {State::RESET}; // when it is opened again solved
    std::optional<State> skip = {};             // none: SKIP or, without that, COMPLETED
    bool completes = true;                      // false: COMPLETED begins a last show, which calls Completed
};

// The entry class of a puzzle whose parts talk through one broadcast state:
//
//     enum class PuzzleState { INIT, RESET, PAUSE, RESUME, PLAYER_CAUGHT, SKIP, COMPLETED };
//     class PuzzleStateController : public StateController<PuzzleState> { ... };
//     class Player : public StateListener<PuzzleState> { void OnPuzzleStateChanged(PuzzleState state) override; };
//
// What the host asks becomes INIT, RESET, PAUSE, RESUME and SKIP, as far as the enum has them; without SKIP, a skip is
// COMPLETED. Both complete the puzzle, whoever raises them, unless its rules say otherwise. The board's clock stands between
// PAUSE and RESUME, so a part needs those two only for what the clock doesn't hold.
template <class State> class StateController : public Puzzle {
public:
    Event<State> OnStateChange; // in the order of subscription; one that is raised meanwhile is heard first

    State CurrentState() const { return m_CurrentState; }
    void Raise(State state) {
        OnPuzzleStateChanged(state); // the controller hears it first
        OnStateChange.Raise(state);
    }

protected:
    explicit StateController(PuzzleRules rules = {}, StateRules<State> states = {})
        : Puzzle(std::move(rules)), mStates(std::move(states)) {}

private:
    // These are taken: what a puzzle would do in them, a part does when it hears the state.
    void LayOut() final {
        if (m_IsInitDone)
            RaiseAll(IsOpening() ? mStates.replay : mStates.reset);
        else if (!mStates.firstAtFullSize)
            RaiseFirst();
    }
    void Ready() final {
        if (m_IsInitDone)
            RaisePause(false);
        else
            RaiseFirst();
    }
    void Paused(bool paused) final { RaisePause(paused); }
    void Closed() final { RaisePause(true); }
    void ShowSolved() final { Raise(SkipState()); }

    void OnPuzzleStateChanged(State state) {
        m_CurrentState = state;
        if ((state == State::COMPLETED && mStates.completes) || (state == SkipState() && mRules.skipCompletes))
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
        m_IsInitDone = true;
        RaiseAll(mStates.first);
    }
    // The two take turns, whatever mix of pauses and closings brings them.
    void RaisePause([[maybe_unused]] bool paused) {
        if constexpr (requires { State::PAUSE, State::RESUME; })
            if (std::exchange(mToldPause, paused) != paused)
                Raise(paused ? State::PAUSE : State::RESUME);
    }

    StateRules<State> mStates;
    State m_CurrentState = State::INIT;
    bool m_IsInitDone = false, mToldPause = false;
};

// A part of such a puzzle. It hears every state from its creation to its destruction, hidden or not.
template <class State, class Base = Component> class StateListener : public Piece<StateController<State>, Base> {
protected:
    virtual void OnPuzzleStateChanged(State state) = 0;
    void Raise(State state) { this->Game()->Raise(state); }

private:
    void Created() final { // what a part needs done once, it does at INIT
        Base::Created();
        this->Game()->OnStateChange.Listen(this, &StateListener::OnPuzzleStateChanged);
    }
};

} // namespace Games
