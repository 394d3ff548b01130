#pragma once
#include "Engine/Core/Objects/Object.h"

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <typeinfo>
#include <unordered_map>
#include <vector>

namespace Engine {

// The times in a frame when the parts of the engine do their work, in this order. The components' hooks run between them: Started
// before Input and before Animation, FixedStep before Overlaps, Frame before Animation, LateFrame before Drawing. Two phases
// aren't part of each frame. SceneChange comes between the end of one scene and the beginning of the next. Leaving comes before a
// scene ends, and when the app loses focus or quits, after the components' hooks. It may be the last thing that the app does.
enum class Phase { Arrivals, Input, Overlaps, Animation, Drawing, SceneChange, Leaving };

// Everything that exists while the app runs: the scene, the clock and the parts of the engine. A test creates a world of its own,
// and moves its clock with Step.
class World {
public:
    World();
    ~World();
    static World& Current();

    // Runs one frame. "seconds" is the real time since the last one.
    void Step(double seconds);
    void RunUntilQuit(); // runs frames by the real clock, and sleeps between them
    void Quit();
    bool HasQuit() const { return mQuit; }
    void SetFocus(bool focused);
    bool HasFocus() const { return mFocused; } // not while the player is in another app

    // ---- Time, in seconds ----
    double Now() const { return mNow; }                 // game time. It doesn't change during a frame
    float FrameTime() const { return mFrameTime; }      // at most 0.1, unless the time scale is above 1
    double UnscaledNow() const { return mUnscaledNow; } // real time at the beginning of the frame, but not that in the background
    float UnscaledFrameTime() const { return mUnscaledFrameTime; }
    int64_t FrameCount() const { return mFrameCount; }
    float TimeScale() const { return mTimeScale; }
    void SetTimeScale(float scale) { mTimeScale = scale; }
    // The most frames in a second, also if the display could show more, because some things move a step in each frame.
    int TargetFrameRate() const { return mTargetFrameRate; }
    void SetTargetFrameRate(int rate) { mTargetFrameRate = rate > 0 ? rate : cUsualFrameRate; }
    static constexpr int cUsualFrameRate = 60;
    // Whether a play moves the clock. Then frames run as fast as possible, and sounds and videos follow the game time.
    bool IsPlayed() const { return mPlayed; }
    void SetPlayed() { mPlayed = true; }
    static constexpr float cFixedStep = 0.02f, cLongestFrame = 0.1f;
    // Times that differ by less count as equal, so that a wait of 0.3 ends together with a tween of 0.3f.
    static constexpr double cSameTime = 1e-5;

    // ---- The scene ----
    const std::vector<Object*>& Roots() const { return mRoots; }
    // Finds an object by its path, such as "Board/Slots/Slot2". Also finds inactive objects.
    Ref<Object> Find(std::string_view path) const { return Object::Find(mRoots, path); }
    template <class T> Ref<T> FindComponent(bool inactiveToo = false) const;
    template <class T> std::vector<Ref<T>> FindComponents(bool inactiveToo = false) const;
    // Replaces all objects, except those that are kept across scenes. If the file can't be read, the old scene stays, and the
    // result is false.
    bool LoadScene(const std::string& address);
    void ClearScene();
    bool IsClearing() const { return mClearing; }               // true while the hooks at the end of the old scene are called
    const std::string& SceneName() const { return mSceneName; } // the address or name by which it was loaded
    // Raised with the scene's name, after the first hooks of its objects, and after the last.
    Event<std::string> SceneLoaded, SceneUnloaded;

    // ---- The parts of the engine ----
    // Returns the world's only object of this class. It is created at the first call.
    template <class T> T& Part();
    // Adds work of a part of the engine. Parts exist as long as the world.
    void On(Phase phase, std::function<void()> work) { mWork[phase].push_back(std::move(work)); }
    // Calls the function at the start of the next frame. Can be used on any thread, also after the app has ended.
    static void RunNextFrame(std::function<void()> call);

private:
    friend class Object;
    friend class Component;
    enum : uint8_t { cStartedHook = 1, cFrameHook = 2, cLateFrameHook = 4, cFixedStepHook = 8 };
    struct AnyPart {
        virtual ~AnyPart() = default;
    };
    template <class T> struct PartHolder;
    AnyPart& Part(std::type_index type, std::unique_ptr<AnyPart> (*make)());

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
    std::unordered_map<Phase, std::deque<std::function<void()>>> mWork; // a deque, because work may add more work while it runs
    std::unordered_map<std::type_index, std::unique_ptr<AnyPart>> mParts;
    std::vector<AnyPart*> mPartOrder;
    int64_t mNextId = 16, mFrameCount = 0, mFixedSteps = 0;
    double mNow = 0, mUnscaledNow = 0;
    float mFrameTime = 0, mUnscaledFrameTime = 0, mTimeScale = 1;
    int mTargetFrameRate = cUsualFrameRate;
    bool mFocused = true, mQuit = false, mClearing = false, mPlayed = false;
};

template <class T> struct World::PartHolder : AnyPart {
    T part;
};

template <class T> T& World::Part() {
    AnyPart& holder = Part(typeid(T), [] { return std::unique_ptr<AnyPart>(new PartHolder<T>()); });
    return static_cast<PartHolder<T>&>(holder).part;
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
