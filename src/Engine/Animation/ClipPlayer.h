#pragma once
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Core/Objects/Operation.h"

namespace Engine {

// Plays a clip on a component's object and the objects below it. The component decides how fast, and what follows.
class ClipPlayer {
public:
    ClipPlayer(Ref<AnimationClip> clip, const Component& owner);

    void Start(double time = 0);
    void MoveTo(double time); // goes to a later time of the same pass
    void SkipToEnd();         // leaves out the events on the way
    double Time() const { return mTime; }
    double Length() const { return mLength; }
    bool IsShown() const { return mShown; } // it has set its properties, and nothing has undone that
    // Gives all properties of the clip the values that they had when the player was made. Leaves out those that the next clip
    // sets.
    void Undo(const ClipPlayer* next = nullptr);

    struct Event {
        double time;
        std::string name; // empty for a call
        WiredCall call;
    };
    const std::vector<Event>& Events() const { return mEvents; }
    const Event* NextEvent(); // the next that is due and wasn't returned yet in this pass; null if there is none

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
