/*
 * Tests how an Animator moves between states and how a Skeleton plays named animations one at a
 * time. The tests build small scenes from JSON, let game time pass with play.Wait or play.Frame,
 * and compare poses, current states and the order of calls. In the Animator tests, Lid is the
 * component whose fields clips set and whose Say the events call. Said and Told return their log
 * and empty it, so a check sees just what has come since the one before.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/Skeleton.h"

#include "Harness/EngineTest.h"

namespace Engine {

// What clips animate and call here.
class Lid : public Component {
public:
    Color FIELD(_Color);
    std::string FIELD(_Text);
    int FIELD(_Order, 0);
    std::string FIELD(_Said);

    void Say(const std::string& what) { _Said += what + " "; }
};
COMPONENT(Lid, Say)

class AnimatorTest : public EngineTest {
protected:
    std::string Said() { return std::exchange(At<Lid>("Box")->_Said, ""); }
};

TEST_F(AnimatorTest, AClipMovesAndColoursWhatItNames) {
    File("clip.json", R"({
        "tracks": {
            ".": { "at": [[0, [1, 0]], [1, [3, 0]]], "Lid._Order": [[0, 2], [0.5, 4]], "Lid._Text": [[0, "shut"], [0.5, "open"]] },
            "Hinge/Top": { "turn": [[0.5, 10], [1, 370]], "scale": [[0, 1], [1, [3, 0]]], "Lid._Color": [[0, "#000000"], [1, "#ffffff00"]],
                           "active": [[0, true], [0.9, false]], "tilt": [[0, [0, 0]], [1, [0, 180]]] } } })");
    Scene(R"({ "name": "Box", "Lid": {}, "Animator": { "_States": { "name": "On", "clip": "clip.json" } },
        "children": [{ "name": "Hinge", "children": [{ "name": "Top", "Lid": {} }] }] })");
    auto box = At<Lid>("Box"), top = At<Lid>("Box/Hinge/Top");
    play.Wait(0.25);
    // A quarter of the way from 1 to 3 is 1.5. At 2 units a second, the tolerance allows the clip
    // to be 0.02 seconds off.
    EXPECT_NEAR(box->Owner()->Position().x, 1.5f, 0.04f);
    EXPECT_EQ(box->_Text, "shut");
    // An int isn't blended: before the key at 0.5 it stays 2, where a blend would show 3.
    EXPECT_EQ(box->_Order, 2);
    EXPECT_FLOAT_EQ(top->Owner()->LocalAngle(), 10); // before its first key
    play.Wait(0.5);
    EXPECT_EQ(box->_Text, "open");
    EXPECT_EQ(box->_Order, 4);
    // Halfway from 10 to 370 is 190, so a full turn is really made, though both ends look the
    // same.
    EXPECT_NEAR(top->Owner()->LocalAngle(), 190, 7);
    // The first key's 1 is read as [1, 1], so y runs from 1 to 0 and is now at 0.25.
    EXPECT_NEAR(top->Owner()->Scale().y, 0.25f, 0.02f);
    EXPECT_NEAR(top->_Color.r, 0.75f, 0.02f);
    // "#000000" names no alpha and counts as opaque, so alpha falls from 1 to 0.
    EXPECT_NEAR(top->_Color.a, 0.25f, 0.02f);
    EXPECT_NEAR(top->Owner()->Tilt().y, 135, 4);
    EXPECT_TRUE(top->Owner()->IsActive());
    play.Wait(1);
    EXPECT_FLOAT_EQ(box->Owner()->Position().x, 3); // it holds its end
    EXPECT_FALSE(top->Owner()->IsActive());
}

TEST_F(AnimatorTest, WrongClipsAreNamedAndTheRestPlays) {
    File("clip.json", R"json({
        "tracks": { ".": { "at": [[0, [1, 0]], [1, [3, 0]], [0.5, [2, 0]]], "colour": [[0, 1]], "turn": [[0, "left"]] },
                    "Handle": { "turn": [[0, 90]] } },
        "events": [[0.1, "Lamp -> Blink"], [0.1, "-> Say(one, two)"]] })json");
    for (const char* error :
         {"clip.json: tracks[\".\"][\"at\"][2]: the times have to rise",
          "clip.json: tracks[\".\"][\"colour\"]: there is no such property or component field",
          "clip.json: tracks[\".\"][\"turn\"][0]: expected a number", "clip.json: Box: there is no Handle to animate",
          "clip.json: Box: there is no object ./Lamp", "Animator on Box: there is no state Of to go to"})
        play.ExpectError(error);
    Scene(R"({ "name": "Box", "Lid": {},
               "Animator": { "_States": { "name": "On", "clip": "clip.json", "next": { "to": "Of" } } } })");
    play.Wait(1);
    // The key at 0.5 is refused because it follows the one at 1, so the movement still ends at 3.
    EXPECT_FLOAT_EQ(At<Lid>("Box")->Owner()->Position().x, 3);
    // The call on the absent Lamp doesn't keep the other event from running. Say takes one string,
    // so the text arrives whole, with its comma.
    EXPECT_EQ(Said(), "one, two ");
}

static const char* const cGuard = R"json({ "name": "Box", "Lid": {}, "Animator": {
    "_States": [
        { "name": "Idle", "clip": { "loop": true, "events": [[0, "-> Say(idle)"], [0.5, "-> Say(tick)"]] },
          "next": [{ "to": "Walk", "when": ["move=1", "!tired"] }, { "to": "Hit", "when": "hit" }] },
        { "name": "Walk", "clip": { "length": 1, "loop": true, "events": [[0, "-> Say(walk)"]] },
          "next": { "to": "Idle", "when": "move=0", "after": 1 } },
        { "name": "Hit", "clip": { "events": [[0, "-> Say(hit)"], [0.4, "-> Say(end)"]] }, "next": { "to": "Idle", "after": 1 } }],
    "_FromAny": { "to": "Hit", "when": "shot" } } })json";

TEST_F(AnimatorTest, StatesFollowTriggersValuesAndEnds) {
    Scene(cGuard);
    auto guard = At<Animator>("Box");
    play.Wait(1.1);
    // Rounds end at 0.5 and 1 second, and each time tick comes before the idle of the next round.
    EXPECT_EQ(Said(), "idle tick idle tick idle ");

    guard->SetInt("move", 1);
    guard->SetBool("tired", true);
    play.Wait(0.1);
    // All conditions of a transition have to hold, so move=1 alone doesn't lead to Walk.
    EXPECT_EQ(guard->State(), "Idle");
    guard->SetBool("tired", false);
    play.Wait(0.1);
    EXPECT_EQ(guard->State(), "Walk");
    play.Wait(1);
    guard->SetInt("move", 0); // it first walks to the end of the second round
    play.Wait(0.8);
    // Walk began up to 0.1 seconds before it was first checked. So at most 1.9 seconds have passed
    // here, and the second round ends during the next wait.
    EXPECT_EQ(guard->State(), "Walk");
    play.Wait(0.2);
    EXPECT_EQ(guard->State(), "Idle");
    EXPECT_EQ(Said(), "walk walk idle ");

    guard->SetTrigger("shot");
    play.Wait(0.2);
    guard->SetTrigger("shot"); // the end of the first hit is dropped
    play.Wait(0.3);
    // The second shot starts Hit over after 0.2 seconds. The new round is now 0.3 seconds old, and
    // its end at 0.4 is still to come.
    EXPECT_EQ(Said(), "hit hit ");
    play.Wait(0.2);
    EXPECT_EQ(Said(), "end idle ");
    play.Wait(0.4);
    EXPECT_EQ(guard->State(), "Idle"); // each trigger counts once

    // Idle has now run for about 0.5 seconds, so tick may or may not have been called. The log is
    // emptied to leave that out.
    Said();
    guard->SetTrigger("shot");
    // Twenty frames of 0.02 make up Hit's 0.4 seconds, and one more goes past them. The end has to
    // be called once, neither lost nor repeated.
    for (int frames = 0; frames < 21; frames++)
        play.Frame(0.02); // the last but one misses the clip's end by a rounding error
    EXPECT_EQ(Said(), "hit end idle ");
    // Play enters Walk without asking for move=1. As move is 0, only "after" keeps Walk from being
    // left at once.
    guard->Play("Walk");
    play.Frame();
    EXPECT_EQ(Said(), "walk ");
}

TEST_F(AnimatorTest, FrozenByItsSwitchAndAfreshAfterItsObject) {
    Scene(cGuard);
    auto guard = At<Animator>("Box");
    guard->SetTrigger("hit");
    play.Wait(0.2);
    Said();
    guard->SetEnabled(false);
    play.Wait(5);
    EXPECT_EQ(guard->State(), "Hit");
    guard->SetTrigger("shot"); // waits
    EXPECT_EQ(Said(), "");
    guard->SetEnabled(true);
    play.Wait(0.3);
    // The waiting shot starts Hit over, so its end at 0.4 isn't reached in 0.3 seconds. Had the
    // old round gone on from 0.2, "end" would be in the log.
    EXPECT_EQ(Said(), "hit ");

    // With _KeepState, Hit outlives the time its object is inactive; without it the Animator
    // begins again with Idle. Hit has about 0.1 seconds left, so the 5 seconds mustn't count, or
    // it would be over.
    for (bool keep : {true, false}) {
        guard->_KeepState = keep;
        guard->Owner()->SetActive(false);
        play.Wait(5);
        guard->Owner()->SetActive(true);
        play.Frame();
        EXPECT_EQ(guard->State(), keep ? "Hit" : "Idle");
    }
}

TEST_F(AnimatorTest, AStoppedClipFiresNothingMoreAndTheNextTriggerIsAnswered) {
    Scene(cGuard);
    auto guard = At<Animator>("Box");
    guard->SetTrigger("hit");
    guard->Stop(); // the trigger goes, and the first loop stays
    play.Wait(0.6);
    EXPECT_EQ(Said(), "idle tick idle ");

    guard->SetTrigger("hit");
    play.Wait(0.2);
    guard->Stop();
    play.Wait(2);
    // Stopped at 0.2, Hit neither calls its end at 0.4 nor goes back to Idle by itself.
    EXPECT_EQ(Said(), "hit ");
    EXPECT_FALSE(guard->IsOnItsWay());
    guard->SetInt("move", 1);
    play.Wait(0.1);
    // The next input frees the stopped state: Hit counts as ended and leads to Idle, and since
    // move=1 holds there, Walk follows within the same short wait.
    EXPECT_EQ(Said(), "idle walk ");
}

// Flare leads to Burn without any trigger, so the two are scenery that Stop has to leave running.
TEST_F(AnimatorTest, WhatLoopsByItselfGoesOn) {
    Scene(R"({ "name": "Fire", "Animator": { "_States": [
        { "name": "Flare", "clip": { "length": 1 }, "next": { "to": "Burn", "after": 1 } },
        { "name": "Burn", "clip": { "loop": true, "tracks": { ".": { "turn": [[0, 0], [1, 40]] } } } }] } })");
    for (int stops = 0; stops < 2; stops++) {
        At<Animator>("Fire")->Stop();
        play.Wait(1.25);
    }
    // After 2.5 seconds the loop of one second is halfway, at 20 of its 40 degrees. If the second
    // Stop had halted it at 1.25, it would show 10.
    EXPECT_NEAR(play.Find("Fire")->Angle(), 20, 2);
}

// Neither transition has a condition or a wait, so A and B lead to each other without any time
// passing. The frame must end with an error and not run forever.
TEST_F(AnimatorTest, StatesThatChaseEachOtherEndTheFrame) {
    play.ExpectError("go round in a circle");
    Scene(R"({ "name": "Box", "Animator": { "_States": [{ "name": "A", "next": { "to": "B" } },
                                                        { "name": "B", "next": { "to": "A" } }] } })");
    play.Frame();
}

TEST_F(AnimatorTest, AfreshMeansThePoseTooFromTheMomentOfActivation) {
    Scene(R"({ "name": "Box", "turn": 5, "Group": {}, "Animator": { "_States": [
        { "name": "Shut", "clip": { "tracks": { ".": { "scale": [[0, 2]] } } }, "next": { "to": "Open", "when": "open" } },
        { "name": "Open", "clip": { "tracks": { ".": { "active": [[0, true], [1, false]], "turn": [[0, 10], [1, 90]], "scale": [[0, 3]] } } } }] } })");
    auto animator = At<Animator>("Box");
    Ref<Object> box = animator->Owner();
    // Three ways to become inactive, and each has to lead to the same fresh start.
    const std::function<void()> ends[] = {
        [&] { box->SetActive(false); },
        [&] {
            // Switching the Animator off and on around its object's deactivation mustn't pass for
            // a mere pause of the Animator.
            animator->SetEnabled(false);
            box->SetActive(false);
            animator->SetEnabled(true);
        },
        [&] { play.Wait(1); }, // the clip switches it off
    };
    for (const auto& end : ends) {
        animator->SetTrigger("open");
        play.Wait(0.5);
        animator->HoldGroup(true);
        play.Wait(2);
        animator->HoldGroup(false);
        // Half a second into Open, the turn is halfway from 10 to 90. The two seconds in which the
        // group was held don't count.
        EXPECT_NEAR(box->Angle(), 50, 2);
        end();
        EXPECT_FALSE(box->IsActive());
        box->SetActive(true);
        // No frame runs between activation and these checks. Activation itself has to bring back
        // the scene's turn of 5 and apply Shut's scale of 2, or Open's last pose would be seen for
        // a moment.
        EXPECT_EQ(animator->State(), "Shut");
        EXPECT_EQ(box->Angle(), 5);
        EXPECT_EQ(box->Scale(), Vec2(2, 2));
    }
}

// A state chosen before the object was ever active has to be kept, or the first activation would
// begin with Shut.
TEST_F(AnimatorTest, PlayReachesItBeforeItsFirstActivation) {
    Scene(R"({ "name": "Lid", "active": false, "Animator": { "_States": [{ "name": "Shut" }, { "name": "Open" }] } })");
    At<Animator>("Lid")->Play("Open");
    play.Find("Lid")->SetActive(true);
    EXPECT_EQ(At<Animator>("Lid")->State(), "Open");
}

TEST_F(AnimatorTest, APanelMovesFromItsAnchorsAndGrowsWithItsContent) {
    Scene(R"({ "name": "Screen", "Canvas": {}, "children": [
        { "name": "Panel", "UIRect": { "_Anchors": "BottomRight" },
          "Animator": { "_States": { "clip": { "tracks": { ".": { "at": [[0, [9, 0]], [1, [-50, 30]]],
                                                                  "UIRect._Size": [[0, [0, 0]], [1, [300, 80]]] } } } } },
          "children": [{ "name": "End", "UIRect": { "_Anchors": "Right" } }] }] })");
    play.Wait(1.1);
    // "at" sets the position relative to the anchors, here the bottom right corner, and not the
    // one relative to the parent's origin.
    EXPECT_EQ(At<UIRect>("Screen/Panel")->AnchoredPosition(), Vec2(-50, 30));
    // The panel has grown to a width of 300, which puts its right edge 150 from the middle. End
    // follows it there.
    EXPECT_NEAR(play.Find("Screen/Panel/End")->LocalPosition().x, 150, 0.01);
}

TEST_F(AnimatorTest, ControlsShowWhatAClipSets) {
    Scene(R"({ "name": "Bar", "UIRect": [300, 20], "Slider": { "_Handle": "./Knob" }, "Toggle": { "_Mark": "./Knob" },
        "Animator": { "_States": { "clip": { "tracks": { ".": {
            "Slider._Value": [[0, 0], [1, 1]], "Toggle._IsOn": [[0, false], [1, true]] } } } } },
        "children": [{ "name": "Knob", "UIRect": {} }] })");
    // The Knob is also the Toggle's mark, so it is hidden while _IsOn is false.
    EXPECT_FALSE(play.Find("Bar/Knob")->IsActive());
    play.Wait(1.1);
    EXPECT_TRUE(play.Find("Bar/Knob")->IsActive());
    // A _Value of 1 puts the handle at the right end of the bar, half of 300 from its middle.
    EXPECT_NEAR(play.Find("Bar/Knob")->LocalPosition().x, 150, 0.01);
}

TEST_F(AnimatorTest, AColliderGrowsAtOnceAndAPictureIsSwitchedOff) {
    Scene(R"({ "name": "Blast", "CircleCollider": 1, "SpriteRenderer": {}, "Animator": { "_States": { "clip": { "tracks": {
        ".": { "CircleCollider._Radius": [[0, 1], [1, 5]], "SpriteRenderer.enabled": [[0, true], [1, false]] } } } } } })");
    EXPECT_FALSE(At<Collider>("Blast")->Contains({4, 0}));
    EXPECT_TRUE(At<SpriteRenderer>("Blast")->IsEnabled());
    play.Wait(1.1);
    EXPECT_TRUE(At<Collider>("Blast")->Contains({4, 0}));
    EXPECT_FALSE(At<SpriteRenderer>("Blast")->IsEnabled());
    play.Find("Blast")->SetActive(false);
    // The clip has switched the renderer off. Deactivating the object undoes that, so the clip
    // leaves no lasting change.
    EXPECT_TRUE(At<SpriteRenderer>("Blast")->IsEnabled());
}

// The test passes if Wait returns. In 0.1 seconds a loop of 1e-30 would make 1e29 rounds, and the
// two speeds of 1e38 multiply to more than a float can hold.
TEST_F(AnimatorTest, NoLengthOrSpeedHangsTheFrame) {
    for (const char* component :
         {R"("Animator": { "_States": { "clip": { "loop": true, "length": 1e-30 } } })",
          R"("Animator": { "_Speed": 1e38, "_States": { "speed": 1e38, "clip": { "loop": true, "length": 1 } } })",
          R"("Skeleton": { "_Animation": "a", "_Animations": { "a": { "length": 1e-30 } } })",
          R"("Skeleton": { "_Speed": 1e30, "_Animation": "a", "_Animations": { "a": { "length": 1 } } })"}) {
        Scene(std::string("{") + component + "}");
        play.Wait(0.1);
    }
}

TEST_F(AnimatorTest, WhatCanHaveNoEffectIsNamed) {
    // Pairs a component with part of the error it has to cause. A Skeleton takes looping from
    // _Loop or from the options of Set and Queue, so a "loop" inside its clip would do nothing.
    for (const auto& [component, error] : std::map<std::string, std::string>{
             {R"("Animator": { "_States": { "name": "On", "clip": { "events": [[0, "Say"]] } } })", "\"Say\" of On is no call"},
             {R"("Animator": { "_States": { "clip": { "length": 1, "events": [[2, "-> Say"]] } } })",
              "outside the clip's length"},
             {R"("Animator": { "_States": [{ "name": "On" }, { "name": "On" }] })", "two states are called On"},
             {R"("Skeleton": { "_Animations": { "idle": { "loop": true } } })", "\"loop\" in the clip idle"}}) {
        play.ExpectError(error);
        Scene("{" + component + "}");
    }
}

TEST_F(AnimatorTest, APlaySettlesWhenOnlyLoopsAreLeft) {
    for (const char* component :
         {R"("Animator": { "_States": [{ "clip": { "length": 2 }, "next": { "to": "A", "after": 1 } },
                                      { "name": "A", "clip": { "length": 1 }, "next": { "to": "B", "after": 1 } },
                                      { "name": "B", "clip": { "length": 1 }, "next": { "to": "A", "after": 1 } }] })",
          R"("Skeleton": { "_Animation": "a", "_Loop": false, "_Animations": { "a": { "length": 2 } } })"}) {
        Scene(std::string("{") + component + R"(, "children": [
            { "Skeleton": { "_Animation": "a", "_Animations": { "a": { "length": 1 } } } },
            { "Animator": { "_States": { "clip": { "length": 1, "loop": true } } } }] })");
        double start = world.Now();
        play.Settle();
        // Only the first 2 seconds come to an end. A and B follow each other forever and so count
        // as a loop, as do the two children.
        EXPECT_NEAR(world.Now() - start, 2, 0.1) << component;
    }
}

// ---- Skeletons ----

class SkeletonTest : public EngineTest {
protected:
    void SetUp() override {
        Scene(R"({ "name": "Guard", "Lid": {}, "Skeleton": {
            "_Animation": "idle",
            "_Animations": {
                "idle": { "tracks": { "Arm": { "turn": [[0, 5], [1, 10]] } } },
                "attack": { "tracks": { "Arm": { "turn": [[0, 50], [1, 90]] }, "Arm/Hand": { "at": [[0, [7, 0]]] } }, "events": [[0.5, "hit"]] },
                "die": { "length": 0.5 } } },
            "children": [{ "name": "Arm", "turn": 30, "children": [{ "name": "Hand", "at": [1, 0] }] }] })");
        skeleton = At<Skeleton>("Guard");
        // A plus marks a start, a minus a completion and an exclamation mark an event. The slash
        // is added once the handler has returned, so a report made during another would show
        // before that one's slash.
        auto tell = [this](const char* what) {
            return [this, what](const std::string& name) {
                told += what + name + " ";
                if (handler)
                    handler(what + name);
                told += "/ ";
            };
        };
        skeleton->_Started.Listen(skeleton, tell("+"));
        skeleton->_Completed.Listen(skeleton, tell("-"));
        skeleton->_Event.Listen(skeleton, tell("!"));
    }
    std::string Told() { return std::exchange(told, ""); }
    float Arm() { return play.Find("Guard/Arm")->LocalAngle(); }

    Ref<Skeleton> skeleton;
    std::string told;
    // A test sets this to act from within a report, for example to start the next animation. While
    // it is empty, reports are just logged.
    std::function<void(const std::string&)> handler;
};

TEST_F(SkeletonTest, OneAnimationAtATime) {
    play.Wait(2.1);
    // Each round reports its completion but no new start, and two rounds fit into 2.1 seconds.
    EXPECT_EQ(Told(), "-idle / -idle / "); // it loops
    skeleton->Set("attack", {.from = 0.25f});
    EXPECT_EQ(Told(), "+attack / "); // inside the call
    // The attack turns the arm from 50 to 90 in one second, so beginning at 0.25 shows 60 before
    // any frame has run.
    EXPECT_FLOAT_EQ(Arm(), 60);
    play.Wait(5);
    EXPECT_EQ(Told(), "!hit / -attack / ");
    EXPECT_FLOAT_EQ(Arm(), 90); // it holds its last pose
    EXPECT_EQ(skeleton->Current(), "attack");

    skeleton->Set("idle"); // what this one doesn't set is back in its place
    EXPECT_EQ(play.Find("Guard/Arm/Hand")->LocalPosition(), Vec2(1, 0));
    skeleton->Queue("attack", {.loop = true});
    play.Wait(1.5);
    skeleton->Queue("die"); // after the present loop
    play.Wait(1.1);
    // idle ends at 1 second. The waiting die lets the looping attack finish its round at 2 and
    // then ends at 2.5, within the 2.6 seconds waited.
    EXPECT_EQ(Told(), "+idle / -idle / +attack / !hit / -attack / +die / -die / ");
    skeleton->Queue("idle"); // nothing is left to wait for
    EXPECT_EQ(Told(), "+idle / ");

    skeleton->Set("attack");
    skeleton->Clear();
    play.Wait(1);
    EXPECT_EQ(skeleton->Current(), "");
    // Clear leaves the arm in the attack's first pose. It takes Rest to bring back the scene's 30.
    EXPECT_FLOAT_EQ(Arm(), 50);
    skeleton->Rest();
    EXPECT_FLOAT_EQ(Arm(), 30);
    // A cleared animation reports neither its events nor a completion, so code that waits for its
    // end hears nothing.
    EXPECT_EQ(Told(), "+attack / ");

    play.ExpectError("Skeleton on Guard has no animation fly");
    skeleton->Set("fly");
    play.Frame();
    EXPECT_EQ(Told(), "+fly / -fly / "); // who waits for its end goes on
}

// Both animations show the Torch, which is off in the scene. If the change put it back to off for
// a moment, its Animator would begin again with Lit.
TEST_F(SkeletonTest, WhatTwoAnimationsShowStaysOn) {
    Scene(R"({ "name": "Guard", "Skeleton": { "_Animation": "stand", "_Animations": {
        "stand": { "tracks": { "Torch": { "active": [[0, true]] } } },
        "wave": { "tracks": { "Torch": { "active": [[0, true]] } } } } }, "children": [
        { "name": "Torch", "active": false, "Animator": { "_States": [{ "name": "Lit" }, { "name": "Burning" }] } }] })");
    At<Animator>("Guard/Torch")->Play("Burning");
    At<Skeleton>("Guard")->Set("wave");
    EXPECT_EQ(At<Animator>("Guard/Torch")->State(), "Burning");
}

TEST_F(SkeletonTest, HandlersComeOneAfterAnother) {
    handler = [this](const std::string& what) {
        if (what == "!hit")
            skeleton->Set("die"); // so the attack never completes
        if (what == "-die")
            skeleton->Set("idle");
    };
    skeleton->Set("attack");
    play.Wait(1.2);
    // The slash of !hit comes before +die: an animation set inside a handler is reported after
    // that handler has returned.
    EXPECT_EQ(Told(), "+attack / !hit / +die / -die / +idle / ");
}

TEST_F(SkeletonTest, WhatIsQueuedAtAnEndComesAfterWhatWaitsAlready) {
    handler = [this](const std::string& what) {
        if (what == "-attack")
            skeleton->Queue("idle");
    };
    skeleton->Set("attack");
    skeleton->Queue("die");
    play.Wait(1.8);
    // die was queued first and starts when the attack ends at 1 second. idle, queued during that
    // report, has to wait until 1.5.
    EXPECT_EQ(Told(), "+attack / !hit / -attack / +die / -die / +idle / ");
}

TEST_F(SkeletonTest, SpeedAndSleep) {
    skeleton->_Speed = 0;
    skeleton->Set("attack");
    play.Wait(1);
    EXPECT_FLOAT_EQ(Arm(), 50); // frozen in its first pose
    skeleton->_Speed = 2;
    skeleton->Set("attack", {.speed = 0.25f});
    play.Wait(1);
    // The speeds multiply: 2 times 0.25 is half speed, so after a second the arm is halfway from
    // 50 to 90.
    EXPECT_NEAR(Arm(), 70, 1);
    // Unlike an Animator without _KeepState, a Skeleton keeps its place while its object is
    // inactive.
    skeleton->Owner()->SetActive(false);
    play.Wait(1);
    skeleton->Owner()->SetActive(true);
    play.Frame();
    EXPECT_NEAR(Arm(), 70, 1); // it goes on where it stood
    EXPECT_EQ(skeleton->Current(), "attack");
}

} // namespace Engine
