#pragma once
#include "Engine/Core/Objects/Object.h"

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Engine {

// The places in a frame where the parts of the engine do their work, in this order. Between them run the components'
// hooks: Started before Input and before Animation, FixedStep before Overlaps, Frame before Animation, LateFrame before
// Drawing. SceneChange is no part of each frame: it comes between the end of one scene and the beginning of the next.
// Nor is Leaving: it comes after the hooks when the app loses focus or quits, and may be the last that the app does.
enum class Phase { Arrivals, Input, Overlaps, Animation, Drawing, SceneChange, Leaving };

// All that lives while the app runs: the scene, the clock and the parts of the engine. Tests make one of their own and
// drive its clock.
class World {
public:
    World();
    ~World();
    static World& Current();

    // One frame, after so many real seconds.
    void Step(double seconds);
    void RunUntilQuit(); // by the real clock, asleep between the frames
    void Quit();
    bool HasQuit() const { return mQuit; }
    void SetFocus(bool focused);

    // ---- Time, in seconds ----
    double Now() const { return mNow; }                 // game time: the same all through a frame
    float FrameTime() const { return mFrameTime; }      // at most 0.1
    double UnscaledNow() const { return mUnscaledNow; } // real time, as frames saw it
    float UnscaledFrameTime() const { return mUnscaledFrameTime; }
    int64_t FrameCount() const { return mFrameCount; }
    float TimeScale() const { return mTimeScale; }
    void SetTimeScale(float scale) { mTimeScale = scale; }
    // Frames a second. They never come faster, whatever the display could show: some things move by the frame.
    int TargetFrameRate() const { return mTargetFrameRate; }
    void SetTargetFrameRate(int rate) { mTargetFrameRate = rate > 0 ? rate : cUsualFrameRate; }
    static constexpr int cUsualFrameRate = 60;
    // Whether a play drives the clock: frames then come as fast as they can, and sounds and videos keep to game time.
    bool IsPlayed() const { return mPlayed; }
    void SetPlayed() { mPlayed = true; }
    static constexpr float cFixedStep = 0.02f, cLongestFrame = 0.1f;
    // Moments closer than this are the same, so that a wait of 0.3 ends together with a tween of 0.3f.
    static constexpr double cSameTime = 1e-5;

    // ---- The scene ----
    const std::vector<Object*>& Roots() const { return mRoots; }
    Ref<Object> Find(std::string_view path) const { return Object::Find(mRoots, path); } // "Board/Slots/Slot2", inactive ones too
    template <class T> Ref<T> FindComponent(bool inactiveToo = false) const;
    template <class T> std::vector<Ref<T>> FindComponents(bool inactiveToo = false) const;
    // Replaces every object but those that are kept across scenes. False, and the old scene stays, when it can't be read.
    bool LoadScene(const std::string& address);
    void ClearScene();
    bool IsClearing() const { return mClearing; } // while the objects of the scene that is left get their last hooks
    const std::string& SceneName() const { return mSceneName; } // the address or name by which it was loaded
    Event<std::string> SceneLoaded, SceneUnloaded;              // with its name, after its first or its last hooks

    // ---- The parts of the engine ----
    // Each part exists once a world, from its first use on.
    template <class T> T& Part();
    // Work that a part does in each frame. Parts live as long as the world.
    void On(Phase phase, std::function<void()> work) { mWork[static_cast<int>(phase)].push_back(std::move(work)); }
    // From any thread: runs at the start of the next frame.
    void RunNextFrame(std::function<void()> call);

private:
    friend class Object;
    friend class Component;
    enum : uint8_t { cStartedHook = 1, cFrameHook = 2, cLateFrameHook = 4, cFixedStepHook = 8 };
    struct AnyPart {
        virtual ~AnyPart() = default;
    };
    template <class T> struct PartHolder;

    void Run(Phase phase);
    void RunStarted();
    void AddHooks(Component& component);
    void RunHook(std::vector<Ref<Component>>& list, uint8_t hook, void (Component::*function)());
    void RunFixedSteps();
    void FreeDestroyed();

    std::string mSceneName;
    std::weak_ptr<class SceneFile> mSceneFile;
    std::vector<Object*> mRoots;
    std::vector<std::unique_ptr<Object>> mDestroyedObjects;
    std::vector<std::unique_ptr<Component>> mDestroyedComponents;
    std::vector<Ref<Component>> mToStart, mFrame, mLateFrame, mFixedStep;
    std::deque<std::function<void()>> mWork[7]; // work that runs may add more
    std::unordered_map<std::type_index, std::unique_ptr<AnyPart>> mParts;
    std::vector<AnyPart*> mPartOrder;
    struct Incoming;
    std::unique_ptr<Incoming> mIncoming;
    int64_t mNextId = 16, mFrameCount = 0, mFixedSteps = 0;
    double mNow = 0, mUnscaledNow = 0;
    float mFrameTime = 0, mUnscaledFrameTime = 0, mTimeScale = 1;
    int mTargetFrameRate = cUsualFrameRate;
    bool mQuit = false, mClearing = false, mPlayed = false;
};

template <class T> struct World::PartHolder : AnyPart {
    T part;
};

template <class T> T& World::Part() {
    std::unique_ptr<AnyPart>& holder = mParts[typeid(T)];
    if (!holder) {
        auto made = std::make_unique<PartHolder<T>>();
        mPartOrder.push_back(made.get());
        mParts[typeid(T)] = std::move(made);
    }
    return static_cast<PartHolder<T>&>(*mParts[typeid(T)]).part;
}

template <class T> Ref<T> World::FindComponent(bool inactiveToo) const {
    for (const Object* root : mRoots)
        if (Ref<T> found = root->GetBelow<T>(inactiveToo))
            return found;
    return {};
}

template <class T> std::vector<Ref<T>> World::FindComponents(bool inactiveToo) const {
    std::vector<Ref<T>> all;
    for (const Object* root : mRoots)
        for (Ref<T> found : root->GetAllBelow<T>(inactiveToo))
            all.push_back(found);
    return all;
}

} // namespace Engine
