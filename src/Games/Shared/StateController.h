#pragma once
#include "Games/Shared/Puzzle.h"

namespace Games {

// The entry class of a puzzle whose parts talk through one broadcast state:
//
//     enum class PuzzleState { INIT, RESET, PAUSE, RESUME, PLAYER_CAUGHT, SKIP, COMPLETED };
//     class PuzzleStateController : public StateController<PuzzleState> { ... };
//     class Player : public StateListener<PuzzleState> { void OnPuzzleStateChanged(PuzzleState state) override; };
//
// What the host asks becomes INIT, RESET, PAUSE, RESUME and SKIP, as far as the enum has them; without SKIP, a skip is
// COMPLETED. Both complete the puzzle, whoever raises them.
template <class State> class StateController : public Puzzle {
public:
    Event<State> OnStateChange; // in the order of subscription; one that is raised meanwhile is heard first

    State CurrentState() const { return m_CurrentState; }
    void Raise(State state) {
        m_CurrentState = state;
        if (Completes(state))
            Completed();
        OnStateChange.Raise(state);
    }

protected:
    using Puzzle::Puzzle;
    virtual bool Completes(State state) const { return state == SkipState() || state == State::COMPLETED; }

    void LayOut() override { Raise(std::exchange(m_IsInitDone, true) ? State::RESET : State::INIT); }
    void Ready() override { RaisePause(false); }
    void Paused(bool paused) override { RaisePause(paused); }
    void Closed() override { RaisePause(true); }
    void ShowSolved() override { Raise(SkipState()); }

private:
    static constexpr State SkipState() {
        if constexpr (requires { State::SKIP; })
            return State::SKIP;
        return State::COMPLETED;
    }
    // The two take turns, whatever mix of pauses and closings brings them.
    void RaisePause([[maybe_unused]] bool paused) {
        if constexpr (requires { State::PAUSE, State::RESUME; })
            if (std::exchange(mToldPause, paused) != paused)
                Raise(paused ? State::PAUSE : State::RESUME);
    }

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
