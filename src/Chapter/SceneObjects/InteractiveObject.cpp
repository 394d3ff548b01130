/*
 * Steps an object through a list of looks and applies the one it has reached. DoInteraction moves
 * the number and shows the state, while UpdateState and SetState change the number, post a scene
 * change and leave the showing to ShowState. Apply does the work for showing, for loading and for
 * ShowAgain, which narrows it to what lies below one object. These three ways to change the number
 * are refused while a collected item is flying.
 */
#include "Chapter/SceneObjects/InteractiveObject.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Sound/OptionalSound.h"
#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Flow/SceneObjects.h"

namespace Quarrow::Common {

COMPONENT(InteractiveObject, DoInteraction, UpdateState, SetState, ShowState, MakeInteractive)
RECORD(InteractiveObject::InteractiveData)

// Without a loop it ends one past the last state, where there is nothing to show.
void InteractiveObject::UpdateObjectState() {
    int count = static_cast<int>(_StatesData.size());
    if (count < 2)
        return;
    // With three states and no loop, increments go 0, 1, 2, 3 and stay at 3, while decrements stop
    // at 0. With a loop, an increment takes 2 to 0, and a decrement takes 0 to 2.
    if (_StateOpOnInteraction == StateOp::Increment)
        _ObjectState = _ObjectState < count - 1 ? _ObjectState + 1 : _LoopState ? 0 : count;
    else
        _ObjectState = _ObjectState > 0 ? _ObjectState - 1 : _LoopState ? count - 1 : 0;
}

void InteractiveObject::DoInteraction() {
    if (RefusesInteraction())
        return;
    UpdateObjectState();
    ShowState();
}

void InteractiveObject::UpdateState() {
    if (CollectibleObject::InCollection())
        return;
    UpdateObjectState();
    Post(key_GameSceneChange);
}

void InteractiveObject::SetState(int state) {
    if (CollectibleObject::InCollection())
        return;
    _ObjectState = state;
    Post(key_GameSceneChange);
}

auto InteractiveObject::Properties() const -> const StateProperties* {
    return _ObjectState >= 0 && _ObjectState < std::ssize(_StatesData) ? &_StatesData[_ObjectState] : nullptr;
}

void InteractiveObject::ShowState() {
    const StateProperties* state = Properties();
    if (!state)
        return LogError("interactive object {}can't have more than {}states", Owner()->Name(), _StatesData.size());
    // This points into _StatesData, so that list must not be resized while the pointer is kept.
    mShown = state;
    Apply(*state);
    PlaySoundIfSet(state->_SoundClip);
}

void InteractiveObject::ShowAgain(const Object& part) {
    if (mShown)
        Apply(*mShown, &part);
}

// The part itself doesn't count, just what is below it.
static bool IsOn(const Object& part, const Object& thing) { return &thing != &part && thing.IsBelow(&part); }
static bool IsOn(const Object& part, const Component& thing) { return IsOn(part, *thing.Owner()); }

void InteractiveObject::Apply(const StateProperties& state, const Object* only) {
    auto forEach = [only](const auto& things, auto change) {
        for (const auto& thing : things)
            if (thing && (!only || IsOn(*only, *thing)))
                change(*thing);
    };
    // Hiding comes before showing, so a sprite in both lists ends up visible. For clickables and
    // objects, enabling wins in the same way.
    forEach(state._SpritesToHide, [](SpriteRenderer& renderer) { renderer.SetEnabled(false); });
    forEach(state._SpritesToShow, [](SpriteRenderer& renderer) { renderer.SetEnabled(true); });
    forEach(state._DisableClickObjects, [](Flow::Clickable2D& clickable) { clickable.ClickEnabled = false; });
    forEach(state._EnableClickObjects, [](Flow::Clickable2D& clickable) { clickable.ClickEnabled = true; });
    forEach(state._ObjectsToDisable, [this](Object& object) {
        // Its own object is passed over here. _DisableSelf puts it away at the very end, after the
        // calls that run the blocks.
        if (&object != Owner())
            ShowForGood(object, false);
    });
    forEach(state._ObjectsToEnable, [](Object& object) { ShowForGood(object, true); });
    if (!only) {
        if (state._DisableClick)
            MakeInteractive(false);
        if (!state._BlockName.empty())
            RunBlock(Flow::Flowchart::FindInAll(state._BlockName));
        RunBlock(state.exeuteBlock);
    }
    if (state._DisableSelf && (!only || IsOn(*only, *Owner())))
        ShowForGood(*Owner(), false);
}

void InteractiveObject::MakeInteractive(bool interactive) {
    if (Ref<Flow::Clickable2D> clickable = OrOwn(clickable2D))
        clickable->ClickEnabled = interactive;
}

// One that was stepped past its last state still shows that one.
void InteractiveObject::OnSceneDataLoaded(int state) {
    _ObjectState = state;
    // With three states, a saved 3 is shown as state 2, and a negative number shows nothing. This
    // way plays no sound and leaves mShown as it is, but it does run the state's blocks.
    if (!_StatesData.empty() && state >= 0)
        Apply(_StatesData[std::min<size_t>(state, _StatesData.size() - 1)]);
}

std::shared_ptr<Record> InteractiveObject::GetState() const {
    auto data = std::make_shared<InteractiveData>();
    data->state = _ObjectState;
    return data;
}

void InteractiveObject::LoadState(const Record& state) {
    if (auto* data = dynamic_cast<const InteractiveData*>(&state))
        OnSceneDataLoaded(data->state);
}

} // namespace Quarrow::Common
