#pragma once
#include "Games/Base/StateController.h"

namespace Games {

// A pipe that a tap turns by a quarter, counter-clockwise, one at a time on the whole board. Positions are quarters from 0.
class TurnedPipe : public Component, public PointerClickHandler {
public:
    float FIELD(m_RotationDuration, 0.2f); // seconds
    int FIELD(m_StartRotationIndex, 0);
    int FIELD(m_TotalRotation, 2);         // then it counts from 0 again: 2 for what looks the same after half a turn
    bool FIELD(m_CrossPipe, false);        // right in every position
    bool FIELD(m_SolutionPipe, false);     // on the way of the flow; the others turn, but never count
    int FIELD(m_SolutionRotationIndex, 0); // of such a pipe

    void ResetPipe();
    virtual void Solve(bool skip) = 0;
    bool IsCorrectOrder() const { return m_CrossPipe || mRotationIndex == m_SolutionRotationIndex; }

    std::function<void()> OnRotationComplete;

protected:
    virtual void ShowFlow(bool shown) = 0;
    virtual Ref<SoundClip> TakeTurnSound() = 0;
    void TurnTo(int index) const { Owner()->SetLocalAngle(90 * index); }
    int RotationIndex() const { return mRotationIndex; }

private:
    void OnPointerClick(PointerEvent&) override;
    Routine Turn();

    int mRotationIndex = 0;
};

// The board of such pipes. The flow runs when all of its way stands right at the end of a turn there.
template <class State, class Pipe> class PipeBoard : public StateListener<State> {
protected:
    void OnPuzzleStateChanged(State state) override {
        if (state == State::INIT || state == State::RESET)
            ResetPuzzle(state == State::INIT);
        else
            Completed(state == State::SKIP);
    }
    virtual void ResetPuzzle(bool initialize) {
        if (initialize)
            m_Pipes = this->Owner()->template GetAllBelow<Pipe>();
        for (const Ref<Pipe>& pipe : m_Pipes) {
            pipe->ResetPipe();
            if (pipe->m_SolutionPipe)
                pipe->OnRotationComplete = [this] { OnPipeRotationComplete(); };
        }
    }
    void Completed(bool skip) {
        for (const Ref<Pipe>& pipe : m_Pipes)
            if (pipe->m_SolutionPipe)
                pipe->Solve(skip);
    }
    void OnPipeRotationComplete() {
        if (std::ranges::all_of(m_Pipes, [](const Ref<Pipe>& pipe) { return !pipe->m_SolutionPipe || pipe->IsCorrectOrder(); }))
            this->Raise(State::COMPLETED);
    }

    std::vector<Ref<Pipe>> m_Pipes;
};

} // namespace Games
