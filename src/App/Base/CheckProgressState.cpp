/*
 * Keeps the state of a start-up step in a component, which others read and set through any
 * component on the same object.
 */
#include "App/Base/CheckProgressState.h"

namespace Quarrow::App {

COMPONENT(CheckProgressState, SetState)

void CheckProgressState::SetState(ProgressState state) {
    // A step that goes back to InProgress, say after Error, is logged too, but the new state is
    // set all the same.
    if (state == ProgressState::InProgress && _State != ProgressState::NoStarted)
        LogInfo("Jumped to InProgress Skipped [NoStarted]");
    _State = state;
}

bool ProgressStateExtension::CanCheckProgressState(const Component* step) { return step && step->Get<CheckProgressState>(); }

void ProgressStateExtension::SetProgressState(const Component* step, ProgressState state) {
    if (CanCheckProgressState(step))
        step->Get<CheckProgressState>()->SetState(state);
}

ProgressState ProgressStateExtension::GetProgressState(const Component* step) {
    return CanCheckProgressState(step) ? step->Get<CheckProgressState>()->_State : ProgressState::NoStarted;
}

} // namespace Quarrow::App
