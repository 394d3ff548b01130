#pragma once
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Core/Objects/Operation.h"

namespace Engine {

// Plays a clip on a component's object and those below it. Its owner decides how fast, and what comes after the end.
class ClipPlayer {
public:
    ClipPlayer(Ref<AnimationClip> clip, const Component& owner);

    void Start(double time = 0);
    void MoveTo(double time); // later in the same pass
    void SkipToEnd();         // without the events on the way
    double Time() const { return mTime; }
    double Length() const { return mLength; }
    void Undo(); // puts all that the clip has set back to how it was when the player was made

    struct Event {
        double time;
        std::string name; // empty for a call
        WiredCall call;
    };
    const std::vector<Event>& Events() const { return mEvents; }
    const Event* NextEvent(); // that has come up since the start of the pass and wasn't given yet

private:
    struct Place {
        const AnimationTrack* track;
        Ref<Object> object;
        Ref<Component> component;
        std::shared_ptr<void> before;
        void Set(const void* value) const;
    };
    void AddPlace(const AnimationTrack& track, Object& root, const Reader& reader);
    void Show();

    std::shared_ptr<Asset> mClip;
    std::vector<std::shared_ptr<Asset>> mUses;
    std::vector<Place> mPlaces;
    std::vector<Event> mEvents;
    double mTime = 0, mLength = 0;
    size_t mNext = 0;
    bool mShown = false;
};

} // namespace Engine
