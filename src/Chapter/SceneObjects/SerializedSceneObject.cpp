/*
 * Keeps six numbers, one for each part of an object, and brings the object's components in line
 * with them. An operation is translated by ChangeOf into a part and its new value, written to the
 * array, and then shown by Apply unless it is only to be recorded. Loading a save and showing
 * changes again go through the same Apply, but without fade time. AwakeEx has to run before the
 * array is read or replaced, since it fills in the first values.
 */
#include "Chapter/SceneObjects/SerializedSceneObject.h"

#include "App/Sound/VelloSoundManager.h"
#include "Chapter/SceneObjects/SceneObject.h"
#include "Chapter/SceneObjects/UUID.h"
#include "Flow/SceneObjects.h"

namespace Quarrow::Common {

COMPONENT(SerializedSceneObject)

const std::string& SerializedSceneObject::pUID() const { return UUID::Of(*this); }

void SerializedSceneObject::AwakeEx() {
    // The flag is set before the work, so a later call can't overwrite recorded changes with the
    // present look of the object.
    if (std::exchange(mAwake, true))
        return;
    if (!sprenderer)
        sprenderer = Get<SpriteRenderer>();
    if (!clickable)
        clickable = Get<Flow::Clickable2D>();
    if (!boxCollider)
        boxCollider = BoxColliderOf(*Owner());
    // A missing part is recorded as 0. Fade and audio keep their initial 0, which for the fade is
    // cNoFade: loading such a state leaves the sprite's alpha alone.
    mRawStateData[cActive] = Owner()->IsActiveSelf();
    mRawStateData[cCollider] = boxCollider && boxCollider->IsEnabled();
    mRawStateData[cRenderer] = sprenderer && sprenderer->IsEnabled();
    mRawStateData[cClick] = clickable && clickable->ClickEnabled;
}

auto SerializedSceneObject::ChangeOf(Operation op) -> std::optional<std::pair<Part, int>> {
    switch (op) {
    case Operation::EnableCollider: return {{cCollider, 1}};
    case Operation::DisableCollider: return {{cCollider, 0}};
    case Operation::Hide: return {{cRenderer, 0}};
    case Operation::UnHide: return {{cRenderer, 1}};
    case Operation::EnableClick: return {{cClick, 1}};
    case Operation::DisableClick: return {{cClick, 0}};
    case Operation::PlayAudio: return {{cAudio, 1}};
    case Operation::StopAudio: return {{cAudio, 0}};
    case Operation::AlphaFadeOut: return {{cFade, cFadedOut}};
    case Operation::AlphaFadeIn: return {{cFade, cFadedIn}};
    case Operation::ObjectActive: return {{cActive, 1}};
    case Operation::ObjectDeActive: return {{cActive, 0}};
    default: return {};
    }
}

void SerializedSceneObject::UpdateState(Operation op, ExecutionMode mode) {
    AwakeEx();
    auto change = ChangeOf(op);
    if (!change)
        return;
    mRawStateData[change->first] = change->second;
    // A change that is only recorded stays out of mChanged, as nothing of it has been shown.
    if (mode == ExecutionMode::Update)
        return;
    mChanged.insert(change->first);
    Apply(change->first, AlphaFadeDuration);
}

// Compares recorded values, so a change made with Update counts too. An operation without a
// change, such as Remove, gives false.
bool SerializedSceneObject::IsStill(Operation op) const {
    auto change = ChangeOf(op);
    return change && mRawStateData[change->first] == change->second;
}

// Audio is left out because applying it again would call PlayMusic a second time.
void SerializedSceneObject::ShowAgain() {
    for (Part part : mChanged)
        if (part != cAudio)
            Apply(part, 0);
}

void SerializedSceneObject::Apply(Part part, float fadeSeconds) {
    int state = mRawStateData[part];
    if (part == cActive) {
        ShowForGood(*Owner(), state == 1);
    } else if (part == cCollider && boxCollider) {
        boxCollider->SetEnabled(state == 1);
    } else if (part == cClick && clickable) {
        clickable->ClickEnabled = state == 1;
    } else if (part == cRenderer && sprenderer) {
        sprenderer->SetEnabled(state == 1);
    } else if (part == cAudio && audioClip) {
        ApplyAudio(state == 1);
    } else if (part == cFade && sprenderer && (state == cFadedIn || state == cFadedOut)) {
        // The running fade ends first, or two of them would pull at the same alpha. The limits are
        // bytes: 255 becomes 1 and 0 stays 0.
        mFade.Kill();
        mFade = Play(FadeTo(sprenderer, static_cast<float>(state == cFadedIn ? AlphaMax : AlphaMin) / 255, fadeSeconds));
    }
}

void SerializedSceneObject::ApplyAudio(bool playing) {
    if (playing)
        mAudioID = VelloSoundManager::PlayMusic(audioClip);
    else if (auto audio = VelloSoundManager::GetMusicAudio(mAudioID))
        audio->Stop();
}

SerializedSceneObject::State SerializedSceneObject::GetStateValue() {
    AwakeEx();
    return mRawStateData;
}

// Waking comes first; otherwise the first later call of AwakeEx would replace the loaded values
// with those of the scene.
void SerializedSceneObject::LoadState(const State& state) {
    AwakeEx();
    mRawStateData = state;
    for (Part part : {cActive, cCollider, cRenderer, cClick, cFade, cAudio})
        Apply(part, 0);
}

} // namespace Quarrow::Common
