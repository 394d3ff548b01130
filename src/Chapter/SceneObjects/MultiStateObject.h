#pragma once
#include "Chapter/SceneObjects/SceneObject.h"

namespace Quarrow::Common {

// A thing whose states run actions. Loading sets only its number: what the actions changed is saved where they changed it.
class MultiStateObject : public SceneObject {
public:
    struct StateProperties {
        std::vector<ObjectAction> FIELD(_Actions);
        Ref<SoundClip> FIELD(_SoundClip);
        Ref<Flow::Block> FIELD(exeuteBlock);
    };
    struct MultiStateData : Record {
        int FIELD(state);
    };

    std::vector<StateProperties> FIELD(_StatesData);
    int FIELD(_CurrentState, 0);
    StateOp FIELD(_StateOpOnInteraction, StateOp::Increment);
    bool FIELD(_LoopState, false);

    int CurrentState() const { return _CurrentState; }
    void SetState(int index);
    void ToNextState(); // without a loop, nothing follows the last state
    void ExecuteState(const StateProperties& state);
    void OnSceneDataLoaded(int state) { _CurrentState = state; }

    std::shared_ptr<Record> GetState() const override;
    void LoadState(const Record& state) override;
};

} // namespace Quarrow::Common
