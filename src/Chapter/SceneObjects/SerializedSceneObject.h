#pragma once
#include "App/Base/Namespaces.h"

#include <set>

namespace Flow {
class Clickable2D;
}

namespace Quarrow::Common {

// Execute applies a change at once; Update only records it, so that it shows when the chapter is next loaded.
enum class ExecutionMode { Execute, Update };

// A passive thing of a view whose switches are set by actions and kept in the chapter's save. The parts that aren't given
// are those of its own object.
class SerializedSceneObject : public Component {
public:
    enum class Operation {
        EnableCollider,
        DisableCollider,
        Hide,
        UnHide,
        Remove, // changes nothing
        EnableClick,
        DisableClick,
        PlayAudio,
        StopAudio,
        AlphaFadeOut,
        AlphaFadeIn,
        ObjectActive,
        ObjectDeActive,
    };

    using State = std::array<int, 6>;

    uint8_t FIELD(AlphaMin, 0);
    uint8_t FIELD(AlphaMax, 255);
    float FIELD(AlphaFadeDuration, 1); // seconds
    Ref<SpriteRenderer> FIELD(sprenderer);
    Ref<SoundClip> FIELD(audioClip);
    Ref<Flow::Clickable2D> FIELD(clickable);
    Ref<Collider> FIELD(boxCollider);

    // Not used. An editor writes here how the object was when it got this component, and a designer may have changed it since
    // then. In a fresh chapter, a thing begins as it stands in the scene.
    bool FIELD(activeState, false), FIELD(rendrerState, false), FIELD(clickState, false), FIELD(colliderState, false),
        FIELD(audioState, false);
    int FIELD(alphaFadeState, 0);

    void UpdateState(Operation op, ExecutionMode mode);
    bool IsStill(Operation op) const; // whether it is as this operation leaves it
    void ShowAgain(); // what actions have changed, after something else has put the object back. Sounds go on as they are

    const std::string& pUID() const;
    void AwakeEx(); // finds its parts and records their first states, once
    State GetStateValue();
    void LoadState(const State& state);

private:
    enum Part { cCollider, cClick, cRenderer, cAudio, cFade, cActive }; // the order of the save
    enum Fade { cNoFade, cFadedIn, cFadedOut };

    static std::optional<std::pair<Part, int>> ChangeOf(Operation op);
    void Apply(Part part, float fadeSeconds);
    void ApplyAudio(bool playing);

    State mRawStateData{};
    std::set<Part> mChanged; // by actions during this visit
    bool mAwake = false;
    int mAudioID = -1;
    TweenTicket mFade;
};

struct ObjectAction {
    SerializedSceneObject::Operation FIELD(op);
    ExecutionMode FIELD(mode, ExecutionMode::Execute);
    Ref<SerializedSceneObject> FIELD(target);
};

} // namespace Quarrow::Common
