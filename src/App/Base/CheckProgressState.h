#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::App {

// How far a step of the start-up is. The SceneHandler waits for a list of these.
class CheckProgressState : public Component {
public:
    enum class ProgressState { NoStarted, InProgress, Completed, Error };

    ProgressState FIELD(_State, ProgressState::NoStarted);
    bool FIELD(_StopOnError); // off: a step that failed counts as done

    void SetState(ProgressState state);
    bool IsDone() const { return _State == ProgressState::Completed || (_State == ProgressState::Error && !_StopOnError); }
};
using ProgressState = CheckProgressState::ProgressState;

// The state on a component's object. Where there is none, nothing is set and NoStarted is read.
inline namespace ProgressStateExtension {
bool CanCheckProgressState(const Component* step);
void SetProgressState(const Component* step, ProgressState state);
ProgressState GetProgressState(const Component* step);
} // namespace ProgressStateExtension

} // namespace Quarrow::App
