#pragma once
#include "Chapter/SceneObjects/SerializedSceneObject.h"
#include "Engine/Data/Record.h"

namespace Flow {
class Block;
}

namespace Quarrow::Common {

enum class StateOp { Increment, Decrement };

// Its box collider: other shapes beside it belong to something else. If there is no box, its first collider.
Ref<Collider> BoxColliderOf(const Object& object);

// Shows or hides a thing. If a zoom has hidden it for a while, the event tells the zoom how to leave it.
void ShowForGood(Object& object, bool shown);
Event<Ref<Object>, bool>& ShownForGood();

// A thing of a view that keeps a state of its own in the chapter's save.
class SceneObject : public Component {
public:
    virtual std::shared_ptr<Record> GetState() const = 0;
    virtual void LoadState(const Record& state) = 0; // ignores the state of another kind of object
    virtual void PutAwayIfUsed() {}                  // needed by the kinds that the player uses up
    const std::string& pUID() const;

    static void DoAction(const std::vector<ObjectAction>& actions);

protected:
    // A tap on any tappable thing, while this one is enabled and the story's ignore switch is off.
    virtual void OnObjectClicked(Ref<Flow::Clickable2D>) {}
    void Enabled() override;
    void Disabled() override;

    Ref<Flow::Clickable2D> OrOwn(Ref<Flow::Clickable2D> given) const;
    bool RefusesInteraction() const; // true while an item flies to the inventory. Says so in the log
};

} // namespace Quarrow::Common
