#include "Engine/Core/Objects/World.h"

#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Time/Scheduler.h"
#include "Engine/Core/Time/Tweens.h"

#include <algorithm>
#include <chrono>
#include <mutex>
#include <thread>

namespace Engine {

static World* sCurrent = nullptr;
static constexpr float cFastest = 100; // the highest time scale. With more, the fixed steps of a frame would take too long

// The calls for the next frame. They are never destroyed, because other threads may still add some when the app has ended.
struct Incoming {
    std::mutex mutex;
    std::vector<std::function<void()>> calls;

    std::vector<std::function<void()>> Take() {
        std::lock_guard lock(mutex);
        return std::exchange(calls, {});
    }
};
static Incoming& sIncoming = *new Incoming;

World::World() { sCurrent = this; }

World::~World() {
    mClearing = true;
    // The scene is destroyed first, because its last hooks may use objects that are kept across scenes.
    while (!mRoots.empty()) {
        auto ofScene = std::ranges::find(mRoots, false, &Object::mKept);
        (ofScene == mRoots.end() ? mRoots.back() : *ofScene)->Destroy();
    }
    FreeDestroyed();
    while (!mPartOrder.empty()) {
        std::erase_if(mParts, [&](const auto& part) { return part.second.get() == mPartOrder.back(); });
        mPartOrder.pop_back();
    }
    sIncoming.Take();
    sCurrent = nullptr;
}

World& World::Current() { return *sCurrent; }
Messages& Messages::Current() { return World::Current().Part<Messages>(); }

World::AnyPart& World::Part(std::type_index type, std::unique_ptr<AnyPart> (*make)()) {
    auto known = mParts.find(type);
    if (known == mParts.end()) {
        std::unique_ptr<AnyPart> made = make(); // this may make other parts
        mPartOrder.push_back(made.get());
        known = mParts.emplace(type, std::move(made)).first;
    }
    return *known->second;
}

// ---- A frame ----

void World::Step(double seconds) {
    // When the app returns from the background, one frame has lasted for hours. If they counted, all timeouts would be over.
    seconds = std::min(seconds, 1.0);
    mFrameCount++;
    mUnscaledFrameTime = static_cast<float>(seconds);
    mUnscaledNow += seconds;
    mFrameTime = std::min(mUnscaledFrameTime, cLongestFrame) * std::clamp(mTimeScale, 0.0f, cFastest);
    mNow += mFrameTime;

    for (const auto& call : sIncoming.Take())
        Guard(nullptr, call);
    Run(Phase::Arrivals);
    RunStarted();
    Run(Phase::Input);
    RunFixedSteps();
    RunStarted();
    RunHook(mFrame, cFrameHook, &Component::RunFrame);
    Run(Phase::Animation);
    Part<Tweens>().Step();
    Scheduler::Current().RunDue();
    RunStarted(); // what has appeared since then isn't drawn unfinished
    RunHook(mLateFrame, cLateFrameHook, &Component::RunLateFrame);
    Scheduler::Current().RunEndOfFrame();
    Run(Phase::Drawing);
    FreeDestroyed();
}

void World::RunUntilQuit() {
    using Clock = std::chrono::steady_clock;
    for (Clock::time_point last = Clock::now(), due = last; !mQuit;) {
        std::this_thread::sleep_until(due);
        Clock::time_point now = Clock::now();
        Step(std::chrono::duration<double>(now - std::exchange(last, now)).count());
        // A small delay doesn't lower the frame rate. But if whole frames were lost, they aren't repeated.
        Clock::duration period = Clock::duration(std::chrono::seconds(1)) / mTargetFrameRate;
        due = (now - due < period / 4 ? due : now) + period;
    }
}

void World::Run(Phase phase) {
    auto& work = mWork[phase];
    for (size_t i = 0; i < work.size(); i++)
        work[i]();
}

void World::RunNextFrame(std::function<void()> call) {
    std::lock_guard lock(sIncoming.mutex);
    sIncoming.calls.push_back(std::move(call));
}

void World::AddHooks(Component& component) {
    auto add = [&](bool has, uint8_t hook, std::vector<Ref<Component>>& list) {
        if (!has || component.mHookLists & hook)
            return;
        component.mHookLists |= hook;
        list.push_back(&component);
    };
    const ComponentType& type = component.Type();
    add(!component.mStarted, cStartedHook, mToStart);
    add(type.frame, cFrameHook, mFrame);
    add(type.lateFrame, cLateFrameHook, mLateFrame);
    add(type.fixedStep, cFixedStepHook, mFixedStep);
}

void World::RunStarted() {
    while (!mToStart.empty()) {
        std::vector<Ref<Component>> due = std::exchange(mToStart, {});
        for (const Ref<Component>& component : due) {
            if (!component)
                continue;
            component->mHookLists &= ~cStartedHook;
            if (component->mEnabled && !std::exchange(component->mStarted, true))
                Guard(component, [&] { component->Started(); });
        }
    }
}

void World::RunHook(std::vector<Ref<Component>>& list, uint8_t hook, void (Component::*function)()) {
    // Components that are enabled meanwhile are left out. Their Started comes first.
    for (size_t i = 0, count = list.size(); i < count; i++)
        if (Component* component = list[i]; component && component->mEnabled && component->mStarted)
            Guard(component, [&] { (component->*function)(); });
    std::erase_if(list, [&](const Ref<Component>& component) {
        if (component && component->mEnabled)
            return false;
        if (component)
            component->mHookLists &= ~hook;
        return true;
    });
}

void World::RunFixedSteps() {
    for (; static_cast<double>(mFixedSteps + 1) * cFixedStep <= mNow; mFixedSteps++) {
        RunHook(mFixedStep, cFixedStepHook, &Component::FixedStep);
        Run(Phase::Overlaps);
        Scheduler::Current().RunFixedStep();
    }
}

void World::FreeDestroyed() {
    // Destructors may destroy further objects.
    while (!mDestroyedObjects.empty() || !mDestroyedComponents.empty()) {
        auto components = std::exchange(mDestroyedComponents, {});
        auto objects = std::exchange(mDestroyedObjects, {});
    }
}

// ---- The app ----

void World::SetFocus(bool focused) {
    mFocused = focused;
    for (const Ref<Component>& component : FindComponents<Component>())
        if (component && component->mEnabled)
            Guard(component, [&] { component->BaseAppFocus(focused), component->AppFocus(focused); });
    if (!focused)
        Run(Phase::Leaving);
}

void World::Quit() {
    if (std::exchange(mQuit, true))
        return;
    for (const Ref<Component>& component : FindComponents<Component>())
        if (component && component->mEnabled)
            Guard(component, [&] { component->AppQuitting(); });
    Run(Phase::Leaving);
}

// ---- The scene ----

bool World::LoadScene(const std::string& address) {
    std::shared_ptr<SceneFile> file = SceneFile::Load(Assets::Current().PathOf(address)); // the path is for the log
    if (!file)
        return false;
    std::string name = address; // a copy, because the text may belong to an object of the old scene
    Run(Phase::Leaving);
    ClearScene();
    Run(Phase::SceneChange);
    mSceneName = name;
    mSceneFile = file;
    file->Enter();
    SceneLoaded.Raise(name);
    return true;
}

void World::ClearScene() {
    bool wasClearing = std::exchange(mClearing, true);
    // Objects that the last hooks create are destroyed too. The limit is for hooks that always create new ones.
    for (int round = 0; round < 10; round++)
        for (const Ref<Object>& root : std::vector<Ref<Object>>(mRoots.begin(), mRoots.end()))
            if (root && !root->mKept)
                root->Destroy();
    mClearing = wasClearing;
    if (std::shared_ptr<SceneFile> file = std::exchange(mSceneFile, {}).lock())
        file->Leave(mRoots);
    if (!mSceneName.empty())
        SceneUnloaded.Raise(std::exchange(mSceneName, ""));
}

} // namespace Engine
