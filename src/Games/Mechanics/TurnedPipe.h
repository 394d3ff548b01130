#pragma once
#include "Games/Base/StateController.h"

namespace Games {

// The base of a pipe that turns counter-clockwise by a quarter when it is tapped. Its position is a number of quarters.
class TurnedPipe : public Component, public PointerClickHandler {
public:
    float FIELD(m_RotationDuration, 0.2f); // seconds
    int FIELD(m_StartRotationIndex, 0);
    int FIELD(m_TotalRotation, 2);         // how many positions look different: 2 for a straight pipe
    bool FIELD(m_CrossPipe, false);        // whether every position is right
    bool FIELD(m_SolutionPipe, false);     // whether the flow passes here. The position of other pipes doesn't matter
    int FIELD(m_SolutionRotationIndex, 0); // the right position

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

// The base of a board with such pipes. It is solved when all pipes on the way of the flow are right.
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
            mPipes = this->Owner()->template GetAllBelow<Pipe>();
        for (const Ref<Pipe>& pipe : mPipes) {
            pipe->ResetPipe();
            if (pipe->m_SolutionPipe)
                pipe->OnRotationComplete = [this] { OnPipeRotationComplete(); };
        }
    }
    void Completed(bool skip) {
        for (const Ref<Pipe>& pipe : mPipes)
            if (pipe->m_SolutionPipe)
                pipe->Solve(skip);
    }
    void OnPipeRotationComplete() {
        if (std::ranges::all_of(mPipes, [](const Ref<Pipe>& pipe) { return !pipe->m_SolutionPipe || pipe->IsCorrectOrder(); }))
            this->Raise(State::COMPLETED);
    }

    std::vector<Ref<Pipe>> mPipes;
};

} // namespace Games
