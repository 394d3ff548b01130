#pragma once
#include "Chapter/SceneObjects/SceneObject.h"

namespace Quarrow::Common {

// A thing that the story steps through its looks. Loading shows the saved state alone, so each state should say all that
// differs from the scene as it is written.
class InteractiveObject : public SceneObject {
public:
    struct StateProperties {
        std::vector<Ref<SpriteRenderer>> FIELD(_SpritesToHide);
        std::vector<Ref<SpriteRenderer>> FIELD(_SpritesToShow);
        bool FIELD(_DisableSelf, false);
        std::vector<Ref<Object>> FIELD(_ObjectsToDisable);
        std::vector<Ref<Object>> FIELD(_ObjectsToEnable);
        bool FIELD(_DisableClick, false);
        std::vector<Ref<Flow::Clickable2D>> FIELD(_EnableClickObjects);
        std::vector<Ref<Flow::Clickable2D>> FIELD(_DisableClickObjects);
        Ref<SoundClip> FIELD(_SoundClip);
        std::string FIELD(_BlockName); // the first block with this name, in any flowchart
        Ref<Flow::Block> FIELD(exeuteBlock);
    };
    struct InteractiveData : Record {
        int FIELD(state);
    };

    std::vector<StateProperties> FIELD(_StatesData);
    int FIELD(_ObjectState, 0);
    StateOp FIELD(_StateOpOnInteraction, StateOp::Increment);
    bool FIELD(_LoopState, false);
    Ref<Flow::Clickable2D> FIELD(clickable2D);

    void DoInteraction(); // goes on to the next number, and shows it
    void UpdateState();   // changes the number without showing it
    void SetState(int state);
    void ShowState();
    // Shows the last state again on what lies below a part of the scene, after that was put back. Runs no block.
    void ShowAgain(const Object& part);
    void MakeInteractive(bool interactive);
    void OnSceneDataLoaded(int state);

    std::shared_ptr<Record> GetState() const override;
    void LoadState(const Record& state) override;

private:
    void UpdateObjectState();
    const StateProperties* Properties() const; // null for a number outside the list
    void Apply(const StateProperties& state, const Object* only = nullptr);

    const StateProperties* mShown = nullptr; // during this visit
};

} // namespace Quarrow::Common
