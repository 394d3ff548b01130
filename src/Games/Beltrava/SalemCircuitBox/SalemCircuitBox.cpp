#include "SalemCircuitBox.h"

namespace com::Quarrow::bx::SalemBoxCircuitPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(ButtonControl)
COMPONENT(DragDropControl)
COMPONENT(KnobControl)
COMPONENT(SliderControl)
COMPONENT(CircuitBox)

// ---- A switch ----

void ButtonControl::ResetControl() {
    ControlBy::ResetControl();
    Switch(m_InitialState);
}

void ButtonControl::Switch(bool on) {
    mIsOn = on;
    SetShown(m_OnComponent, on);
    SetShown(m_OffComponent, !on);
}

void ButtonControl::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Switch(!mIsOn);
    Puzzle::PlaySound(m_ClickSound);
    Judge();
}

void ButtonControl::Completed(bool skip) {
    ControlBy::Completed(skip);
    if (skip)
        Switch(m_WinState);
}

// ---- A loose part ----

void DragDropControl::ResetControl() {
    ControlBy::ResetControl();
    BackToStart();
}

bool DragDropControl::Grip() {
    if (!Game()->TakesInput())
        return false;
    SetColor(Picture(), Color());
    RaiseOrder(Picture());
    return true;
}

void DragDropControl::LetGo(bool forced) {
    if (forced)
        return;
    RestoreOrder();
    SetAlive(false);
    if (IsNear(m_WinPosition, 0.5f)) {
        PutOn(m_WinPosition);
        Puzzle::PlaySound(m_DropSound);
        Judge();
    } else {
        Play(LocalMoveTo(Owner(), StartPlace(), m_ResetDuration, {.complete = [this] { SetAlive(true); }}));
    }
}

void DragDropControl::Completed(bool skip) {
    ControlBy::Completed(skip);
    if (!skip)
        return;
    PutOn(m_WinPosition);
    SetColor(Picture(), Color());
}

// ---- A knob ----

void KnobControl::ResetControl() {
    ControlBy::ResetControl();
    SnapTo(m_DefaultRotation);
}

void KnobControl::Turn(float degrees) {
    Turnable::Turn(degrees);
    if (HasTurnedBy(10))
        Puzzle::PlaySound(m_RotateSound);
}

void KnobControl::LetGo(bool forced) {
    if (forced)
        TurnBack();
    else
        Judge();
}

bool KnobControl::CorrectState() const {
    float fromTop = ShortestTurn(0, Owner()->LocalAngle());
    return fromTop > -15 && fromTop < 25;
}

void KnobControl::Completed(bool skip) {
    ControlBy::Completed(skip);
    if (skip)
        SnapTo(m_WinRotation);
}

// ---- A slider ----

void SliderControl::ResetControl() {
    ControlBy::ResetControl();
    PutOn(m_StartPosition);
}

bool SliderControl::Grip() {
    mLastSoundY = Place().y;
    return Game()->TakesInput();
}

Vec2 SliderControl::Limit(Vec2 place) const { return {Place().x, std::clamp(place.y, m_StartPosition.y, m_EndPosition.y)}; }

void SliderControl::Dragged() {
    if (std::abs(Place().y - mLastSoundY) <= 0.12f)
        return;
    mLastSoundY = Place().y;
    Puzzle::PlaySound(m_SliderSound);
}

void SliderControl::LetGo(bool forced) {
    if (forced || !CorrectState())
        return;
    PutOn(m_WinPosition);
    Judge();
}

bool SliderControl::CorrectState() const { return std::abs(Place().y - m_WinPosition.y) < 0.3f; }

void SliderControl::Completed(bool skip) {
    ControlBy::Completed(skip);
    PutOn(m_WinPosition);
}

// ---- The box ----

void CircuitBox::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT) {
        mControls = Owner()->GetAllBelow<Control>();
        for (const Ref<Control>& control : mControls)
            control->OnStateChange.Listen(this, &CircuitBox::OnControlStateChanged);
    }
    for (const Ref<Control>& control : mControls)
        if (state == PuzzleState::INIT || state == PuzzleState::RESET)
            control->ResetControl();
        else
            control->Completed(state == PuzzleState::SKIP);
}

void CircuitBox::OnControlStateChanged() {
    if (std::ranges::all_of(mControls, &Control::CorrectState))
        Raise(PuzzleState::COMPLETED);
}

} // namespace com::Quarrow::bx::SalemBoxCircuitPuzzle
