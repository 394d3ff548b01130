#pragma once
// The open front of a circuit box. The player taps switches, drags loose parts into their places, turns knobs and moves sliders.
// Solved when every control is in its win state.
// "Salem-BoxCircuitPuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/Turnable.h"

namespace com::Quarrow::bx::SalemBoxCircuitPuzzle {

enum class PuzzleState { INIT, RESET, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.id = "Salem-BoxCircuitPuzzle"}) {}
};

class Control {
public:
    virtual ~Control() = default;
    virtual void ResetControl() = 0;
    virtual void Completed(bool skip) = 0;
    virtual bool CorrectState() const = 0;

    Event<> OnStateChange; // the player has just brought it to its win state
};

// It answers the player as long as its collider is on.
template <class Gesture> class ControlBy : public Piece<PuzzleStateController, Gesture>, public Control {
public:
    void ResetControl() override { SetAlive(true); }
    void Completed(bool) override { SetAlive(false); }

protected:
    void SetAlive(bool alive) { this->Area()->SetEnabled(alive); }
    void Judge() {
        if (CorrectState())
            OnStateChange.Raise();
    }
};

class ButtonControl : public ControlBy<Component>, public PointerClickHandler {
public:
    bool FIELD(m_InitialState);
    bool FIELD(m_WinState);
    Ref<SpriteRenderer> FIELD(m_OnComponent); // the switch, drawn on and off
    Ref<SpriteRenderer> FIELD(m_OffComponent);
    Ref<SoundClip> FIELD(m_ClickSound);

    void ResetControl() override;
    void Completed(bool skip) override;
    bool CorrectState() const override { return mIsOn == m_WinState; }

private:
    void OnPointerClick(PointerEvent&) override;
    void Switch(bool on);

    bool mIsOn = false;
};

// Once it lies in its place, it stays there.
class DragDropControl : public ControlBy<Draggable> {
public:
    Vec2 FIELD(m_WinPosition); // the place in the units of its parent
    float FIELD(m_ResetDuration, 0.2f);
    Ref<SoundClip> FIELD(m_DropSound);

    void ResetControl() override;
    void Completed(bool skip) override;
    bool CorrectState() const override { return Place() == m_WinPosition; }

private:
    bool Grip() override;
    void LetGo(bool forced) override;
};

class KnobControl : public ControlBy<Turnable> {
public:
    float FIELD(m_DefaultRotation);
    float FIELD(m_WinRotation); // where a skip turns it. It has to be near 0, because that is where every knob is right
    Ref<SoundClip> FIELD(m_RotateSound);

    void ResetControl() override;
    void Completed(bool skip) override;
    bool CorrectState() const override;

private:
    bool Grip() override { return Game()->TakesInput(); }
    void Turn(float degrees) override;
    void LetGo(bool forced) override;
};

// Moves up and down on its track.
class SliderControl : public ControlBy<Draggable> {
public:
    Vec2 FIELD(m_StartPosition); // the lower end, where it starts
    Vec2 FIELD(m_EndPosition);
    Vec2 FIELD(m_WinPosition);
    Ref<SoundClip> FIELD(m_SliderSound);

    void ResetControl() override;
    void Completed(bool skip) override;
    bool CorrectState() const override;

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void Dragged() override;
    void LetGo(bool forced) override;

    float mLastSoundY = 0;
};

class CircuitBox : public StateListener<PuzzleState> {
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnControlStateChanged();

    std::vector<Ref<Control>> mControls;
};

} // namespace com::Quarrow::bx::SalemBoxCircuitPuzzle
