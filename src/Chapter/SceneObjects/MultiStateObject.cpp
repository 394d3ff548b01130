/*
 * Runs the actions, sound and block of a numbered state. ToNextState picks a number and hands it
 * to SetState, which checks it and refuses while a collected item is flying.
 */
#include "Chapter/SceneObjects/MultiStateObject.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Sound/OptionalSound.h"
#include "Flow/Block.h"

namespace Quarrow::Common {

COMPONENT(MultiStateObject, SetState, ToNextState)
RECORD(MultiStateObject::MultiStateData)

void MultiStateObject::SetState(int index) {
    if (RefusesInteraction())
        return;
    if (index < 0 || index >= std::ssize(_StatesData))
        return LogError("{} has no state {}", Who(), index);
    // The number changes first, so a block that calls ToNextState goes on from the new state.
    _CurrentState = index;
    ExecuteState(_StatesData[index]);
    Post(key_GameSceneChange);
}

void MultiStateObject::ToNextState() {
    int last = static_cast<int>(_StatesData.size()) - 1;
    if (last < 1)
        return;
    // With three states and no loop, a decrement at 0 runs state 0 again, while an increment at 2
    // does nothing. With a loop, they go to 2 and to 0.
    if (_StateOpOnInteraction == StateOp::Decrement)
        SetState(_CurrentState > 0 ? _CurrentState - 1 : _LoopState ? last : 0);
    else if (_CurrentState < last)
        SetState(_CurrentState + 1);
    else if (_LoopState)
        SetState(0);
}

void MultiStateObject::ExecuteState(const StateProperties& state) {
    DoAction(state._Actions);
    PlaySoundIfSet(state._SoundClip);
    RunBlock(state.exeuteBlock);
}

std::shared_ptr<Record> MultiStateObject::GetState() const {
    auto data = std::make_shared<MultiStateData>();
    data->state = _CurrentState;
    return data;
}

void MultiStateObject::LoadState(const Record& state) {
    if (auto* data = dynamic_cast<const MultiStateData*>(&state))
        OnSceneDataLoaded(data->state);
}

} // namespace Quarrow::Common
