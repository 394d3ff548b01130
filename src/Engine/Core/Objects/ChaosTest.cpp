/*
 * Stress test for objects, components, routines, tweens and messages that change each other while
 * they run. The hooks of an Imp call Act, which picks random objects and does one random thing
 * with them. That can call further hooks and callbacks, which act again, up to a fixed depth.
 * Flags in each Imp record which hooks have run, and the hooks check them. The test itself only
 * adds imps, clears the scene now and then and runs frames.
 */
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

// Changes the scene at random in each hook, callback, routine and message. It also checks that its hooks are called in a valid
// order.
class Imp : public Component {
public:
    // Both are shared by all imps: how many calls of Act are nested at the moment, and how many
    // actions were done in total.
    static inline int sDepth = 0, sDone = 0;

    void Created() override {
        EXPECT_FALSE(std::exchange(mCreated, true));
        Observe(1, &Imp::OnPost, Random::Chance(0.5f) ? Lifetime::Enabled : Lifetime::Destroyed);
        Act();
    }
    void Enabled() override {
        // exchange returns the old value, so this checks that the imp was off and marks it as on
        // in one step. The other hooks do the same with their flags.
        EXPECT_TRUE(mCreated && !mDestroyed && !std::exchange(mEnabled, true));
        Act();
    }
    void Started() override {
        EXPECT_TRUE(mEnabled && !std::exchange(mStarted, true));
        Act();
    }
    void Frame() override {
        EXPECT_TRUE(mEnabled && mStarted);
        if (Random::Chance(0.3f))
            Act();
    }
    void Disabled() override {
        EXPECT_TRUE(std::exchange(mEnabled, false));
        Act();
    }
    void Destroyed() override {
        EXPECT_TRUE(mCreated && !mEnabled && !std::exchange(mEnding, true));
        Act();
        // Set only after Act, because messages may still arrive while the last hook runs. OnPost
        // fails only if one comes after it.
        mDestroyed = true;
    }
    void OnPost() {
        EXPECT_FALSE(mDestroyed);
        Act();
    }

private:
    static void CollectBelow(const std::vector<Ref<Object>>& objects, std::vector<Ref<Object>>& all) {
        for (const Ref<Object>& object : objects) {
            all.push_back(object);
            CollectBelow(object->Children(), all);
        }
    }
    // Collects references rather than plain pointers, parents before their children. The list is a
    // snapshot that stays usable while actions change the scene.
    static std::vector<Ref<Object>> All() {
        const std::vector<Object*>& roots = World::Current().Roots();
        std::vector<Ref<Object>> all;
        CollectBelow({roots.begin(), roots.end()}, all);
        return all;
    }

    Routine Wander() {
        for (int i = 0; i < 5; i++) {
            co_await Seconds(Random::Float(0, 0.1f));
            Act();
            co_await Inner();
        }
    }
    Routine Inner() {
        co_await NextFrame();
        Act();
    }

    void Act() {
        std::vector<Ref<Object>> all = All();
        // Allows four nested calls, at depths 0 to 3. Without a limit, an action whose callback
        // acts again might never return.
        if (sDepth > 3 || all.empty())
            return;
        sDepth++;
        sDone++;
        auto act = [this] { Act(); };
        Ref<Object> some = Random::Pick(all), other = Random::Pick(all);
        // Empty if the object has no Imp, for example after case 10 has destroyed it. Cases 10 and
        // 11 check for this.
        Ref<Imp> imp = some->Get<Imp>();
        // The range reaches below zero on purpose of coverage: negative times have to be survived
        // as well.
        const float time = Random::Float(-0.02f, 0.1f);
        const TweenOptions options{.loops = Random::Int(-1, 3),
                                   .loop = static_cast<Loop>(Random::Int(0, 3)),
                                   .id = Random::Int(0, 3),
                                   .start = act,
                                   .eachLoop = act,
                                   .complete = act,
                                   .kill = act};
        // For a step inside the sequence of case 20: the same callbacks, but a fixed number of
        // loops instead of a random one that can be negative.
        TweenOptions item = options;
        item.loops = 2;
        switch (Random::Int(0, 25)) {
        case 0: some->Destroy(); break;
        case 1: some->SetActive(false); break;
        case 2:
        case 3: some->SetActive(true); break;
        case 4:
            // An object mustn't be moved below one of its own descendants, since that would close
            // a circle.
            if (!other->IsBelow(some))
                some->SetParent(other);
            break;
        case 5: some->SetParent(nullptr); break;
        case 6:
            // Copies and new objects stop at 40, or the scene could keep growing and the frames
            // would get slower and slower.
            if (all.size() < 40)
                some->Copy(other);
            break;
        case 7:
        case 8:
            if (all.size() < 40)
                Object::Create("Imp", other)->Add<Imp>();
            break;
        case 9: some->Add<Imp>(); break;
        case 10:
            if (imp)
                imp->Destroy();
            break;
        case 11:
            if (imp)
                imp->SetEnabled(Random::Chance(0.6f));
            break;
        case 12: After(time, act); break;
        case 13: mTicket = Every(0.01, act); break;
        case 14:
            if (Owner() && Owner()->IsActive())
                mTicket = Start(Wander());
            break;
        case 15: Schedule(Wander()); break;
        case 16: mTicket.Stop(); break;
        case 17:
            if (Random::Chance(0.5f))
                mTicket.Pause();
            else
                mTicket.Resume();
            break;
        case 18: mTween = Play(LocalMoveTo(some, {1, 1}, time, options)); break;
        case 19: mTween = Play(NumberTo(0, 1, time, [act](float) { act(); }, options)); break;
        case 20:
            mTween = Play(Sequence(options)
                              .Append(ScaleTo(some, 2, time, item))
                              .Append(act)
                              .Join(MoveAlong(other, {{1, 1}, {2, 2}}, 50, {.bySpeed = true, .complete = act}))
                              .Append(ShakeAngle(some, 20, 0.05f)));
            break;
        case 21:
            if (Random::Chance(0.5f))
                mTween.Restart();
            else
                mTween.Finish(Random::Chance(0.5f));
            break;
        case 22:
            if (Random::Chance(0.5f))
                TweensOf(some).Kill();
            else
                TweensOf(some).Finish();
            break;
        case 23: Post(1); break;
        case 24: some->SetSiblingIndex(Random::Int(-1, 5)); break;
        }
        // Each case has to leave the switch with break to get here. After four returns from within
        // it, the depth would stay at 4 and no imp would act any more.
        sDepth--;
    }

    bool mCreated = false, mEnabled = false, mStarted = false, mEnding = false, mDestroyed = false;
    RoutineTicket mTicket;
    TweenTicket mTween;
};
COMPONENT(Imp)

using ChaosTest = EngineTest;

// This passes if neither the sanitizers nor the checks in Imp find anything.
TEST_F(ChaosTest, WhateverHooksAndCallbacksDoTheSceneHolds) {
    for (int frame = 0; frame < 200; frame++) {
        if (frame % 10 == 0)
            Object::Create("Imp")->Add<Imp>();
        // Happens in frames 0, 50, 100 and 150, each time right after a new imp was added.
        if (frame % 50 == 0)
            world.ClearScene();
        play.Frame();
    }
    // Makes sure that the test didn't pass just because hardly anything happened.
    EXPECT_GT(Imp::sDone, 1000);
}

} // namespace
