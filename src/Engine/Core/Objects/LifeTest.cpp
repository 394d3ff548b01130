/*
 * Checks the order in which component hooks run, and that it holds when a hook itself changes the
 * tree, destroys objects or loads a scene. Diarist writes each hook into one shared text, and a
 * test can attach an act to a hook by its name. A test builds a tree, does something, and compares
 * Said with the expected sequence. Said also empties the text, so each check sees just what
 * happened since the one before. Further tests cover references, copies, look-ups and the change
 * of scenes.
 */
#include "Harness/EngineTest.h"

#include <algorithm>

using namespace Engine;

namespace {

// Notes each call of its hooks as "Name.hook". A test can let it do something there.
class Diarist : public Component {
public:
    int FIELD(_Number, 0);
    Ref<Object> FIELD(_Friend);
    std::vector<Ref<Diarist>> FIELD(_Diarists);
    // Not a FIELD, so a copy starts with 0 here while _Number is taken over.
    int mPrivate = 0;

    // Shared by all diarists, so that the text shows the order between objects and not just within
    // one. It also outlives a test, which is why LifeTest clears it.
    static inline std::string sSaid;
    static inline std::map<std::string, std::function<void(Diarist&)>> sActs;
    static std::string Said() { return std::exchange(sSaid, ""); }

    void Created() override { Note("created"); }
    void Enabled() override { Note("enabled"); }
    void Started() override { Note("started"); }
    void Frame() override { Note("frame"); }
    void LateFrame() override { Note("late"); }
    void FixedStep() override { Note("fixed"); }
    void Disabled() override { Note("disabled"); }
    void Destroyed() override { Note("destroyed"); }
    void AppFocus(bool focused) override { Note(focused ? "focus" : "no focus"); }
    void AppQuitting() override { Note("quitting"); }

private:
    // Writes the hook down before the act runs, so the hooks that the act sets off follow it in
    // the text. An act must not remove or replace its own entry in sActs, because that would
    // destroy the function while it runs.
    void Note(const char* hook) {
        std::string what = Owner()->Name() + "." + hook;
        sSaid += what + " ";
        if (auto act = sActs.find(what); act != sActs.end())
            act->second(*this);
    }
};
COMPONENT(Diarist)

class LifeTest : public EngineTest {
protected:
    LifeTest() {
        Diarist::sActs.clear();
        Diarist::sSaid.clear();
    }
    // Acts often hold references to variables of the test, which are gone by now. Hooks that run
    // while EngineTest is taken down must not find them.
    ~LifeTest() override { Diarist::sActs.clear(); }

    // A with the children B, which has C, and D.
    void Tree(const std::string& more = "") {
        // The extra text is put in the middle of the JSON object, so it has to end with a comma,
        // as in "active": false, followed by the children.
        Scene(R"({"name": "A", "Diarist": {}, )" + more + R"("children": [
            {"name": "B", "Diarist": {}, "children": [{"name": "C", "Diarist": {}}]}, {"name": "D", "Diarist": {}}]})");
    }
    // There is one act for each hook of each name, so a second call with the same hook replaces
    // the first.
    static void On(const std::string& hook, std::function<void(Diarist&)> act) { Diarist::sActs[hook] = std::move(act); }
};

TEST_F(LifeTest, HooksRunInHierarchyOrder) {
    Tree(R"("active": false, )");
    Ref<Object> a = play.Find("A");
    EXPECT_EQ(Diarist::Said(), "");
    // The whole tree is created before any of it is enabled, so Enabled can rely on the components
    // below. Started waits for the next frame.
    a->SetActive(true);
    EXPECT_EQ(Diarist::Said(), "A.created B.created C.created D.created A.enabled B.enabled C.enabled D.enabled ");
    // A frame of 0.02 is long enough for one fixed step. Other tests pass 0 to have none.
    play.Frame(0.02);
    EXPECT_EQ(Diarist::Said(), "A.started B.started C.started D.started A.fixed B.fixed C.fixed D.fixed "
                               "A.frame B.frame C.frame D.frame A.late B.late C.late D.late ");
    play.Find("A/B")->SetActive(false);
    // B and C went off with the line before, so this reaches just A and D. D keeps its own switch
    // on, which is why it comes back with A below, while B stays off.
    a->SetActive(false);
    EXPECT_EQ(Diarist::Said(), "B.disabled C.disabled A.disabled D.disabled ");
    EXPECT_TRUE(play.Find("A/D")->IsActiveSelf());
    a->SetActive(true);
    EXPECT_EQ(Diarist::Said(), "A.enabled D.enabled ");
    a->Destroy();
    // Disabled goes to those that were still enabled, but Destroyed goes to B and C as well, since
    // they had been created.
    EXPECT_EQ(Diarist::Said(), "A.disabled D.disabled A.destroyed B.destroyed C.destroyed D.destroyed ");
    EXPECT_FALSE(world.Find("A"));
}

TEST_F(LifeTest, HooksMayChangeTheTreeAndStillRunOnce) {
    struct Case {
        const char* hook;
        std::function<void(Diarist&)> act;
        const char* said;
    };
    // What is taken out or switched off before its Created gets no hooks at all: in the first case
    // neither B nor C appears. What is destroyed later gets the closing hooks it is due, so D has
    // no Disabled in the case of C.enabled, having never been enabled. Started follows the order
    // of enabling, not of the tree: E, enabled at once during B.created, starts before A.
    const Case cases[] = {
        {"A.created", [&](Diarist& a) { a.Owner()->Child("B")->Destroy(); },
         "A.created D.created A.enabled D.enabled A.started D.started "},
        {"A.created", [&](Diarist& a) { a.Owner()->Child("B")->SetActive(false); },
         "A.created D.created A.enabled D.enabled A.started D.started "},
        {"A.created", [&](Diarist& a) { a.Owner()->Child("B/C")->SetParent(nullptr); },
         "A.created B.created C.created D.created A.enabled B.enabled C.enabled D.enabled "
         "A.started B.started C.started D.started "},
        {"B.created",
         [&](Diarist& b) {
             // Switching D back on makes it ready at once, ahead of C and of the enabling of the
             // others. The pass that is under way must then leave D out, or it would be created
             // twice.
             b.Owner()->Parent()->Child("D")->SetActive(false);
             b.Owner()->Parent()->Child("D")->SetActive(true);
         },
         "A.created B.created D.created D.enabled C.created A.enabled B.enabled C.enabled "
         "D.started A.started B.started C.started "},
        {"B.created", [&](Diarist& b) { b.SetEnabled(true); }, // its own switch, before it is ready
         "A.created B.created C.created D.created A.enabled B.enabled C.enabled D.enabled "
         "A.started B.started C.started D.started "},
        {"A.enabled", [&](Diarist& a) { a.Owner()->SetActive(false); },
         "A.created B.created C.created D.created A.enabled A.disabled "},
        {"C.enabled", [&](Diarist& c) { c.Owner()->Parent()->Parent()->Destroy(); },
         "A.created B.created C.created D.created A.enabled B.enabled C.enabled "
         "A.disabled B.disabled C.disabled A.destroyed B.destroyed C.destroyed D.destroyed "},
        {"B.created", [&](Diarist& b) { Object::Create("E", b.Owner())->Add<Diarist>(); },
         "A.created B.created E.created E.enabled C.created D.created A.enabled B.enabled C.enabled D.enabled "
         "E.started A.started B.started C.started D.started "},
        {"A.started", [&](Diarist& a) { a.Owner()->Child("D")->Destroy(); },
         "A.created B.created C.created D.created A.enabled B.enabled C.enabled D.enabled "
         "A.started D.disabled D.destroyed B.started C.started "},
    };
    for (const Case& item : cases) {
        SCOPED_TRACE(item.hook);
        Diarist::sActs.clear();
        On(item.hook, item.act);
        Tree();
        play.Frame(0);
        std::string said = Diarist::Said();
        // Cuts the text from the first frame hook on. The 1 is for the name before the dot, which
        // is a single letter. Without a frame hook find gives npos, and std::min turns the huge
        // result into the size, so that nothing is cut.
        said.erase(std::min(said.size(), said.find(".frame") - 1));
        EXPECT_EQ(said, item.said);
        // The acts go first, so that the hooks run by ClearScene don't set them off again. Said
        // then throws away what those hooks wrote.
        Diarist::sActs.clear();
        world.ClearScene();
        Diarist::Said();
    }
}

TEST_F(LifeTest, LastHooksRunOnceHoweverTheyDestroy) {
    for (const char* hook : {"B.disabled", "B.destroyed", "C.disabled", "C.destroyed"})
        for (bool wholeObject : {false, true}) {
            SCOPED_TRACE(hook);
            Tree();
            Diarist::Said();
            // Destroys B again while it is being destroyed, and then its parent, from within a
            // last hook. Find may no longer give them, hence the checks.
            On(hook, [&](Diarist&) {
                if (Ref<Object> b = world.Find("A/B"))
                    b->Destroy();
                if (Ref<Object> a = world.Find("A"))
                    a->Destroy();
            });
            if (wholeObject)
                play.Find("A/B")->Destroy();
            else
                At<Diarist>("A/B")->Destroy();
            for (const char* once : {"A.disabled", "A.destroyed", "B.disabled", "B.destroyed", "D.disabled", "D.destroyed"}) {
                size_t found = Diarist::sSaid.find(once);
                // If just the component on B is destroyed, the hooks of C don't run, so its act
                // never gets to destroy A. Only the hooks of B are expected then. In the other
                // cases A and D end as well.
                bool reached = wholeObject || std::string_view(hook).starts_with('B');
                EXPECT_EQ(found != std::string::npos, reached || std::string_view(once).starts_with('B')) << once;
                // When nothing was found, npos + 1 wraps to 0 and the search starts over, which
                // finds nothing again.
                EXPECT_EQ(Diarist::sSaid.find(once, found + 1), std::string::npos) << once;
            }
            Diarist::sActs.clear();
            play.Frame();
            world.ClearScene();
            Diarist::Said();
        }
}

TEST_F(LifeTest, AChildMovedOutOfADyingTreeSurvives) {
    Tree();
    // B is already in its last hook here, and C would be next. Moving C to the top of the scene
    // takes it out of the tree that dies.
    On("B.destroyed", [](Diarist& b) { b.Owner()->Child("C")->SetParent(nullptr); });
    Ref<Object> c = play.Find("A/B/C");
    play.Find("A")->Destroy();
    play.Frame();
    ASSERT_TRUE(c);
    EXPECT_TRUE(c->IsActive());
    EXPECT_TRUE(c->Get<Diarist>()->IsActive());
    EXPECT_EQ(world.Find("C"), c);
}

TEST_F(LifeTest, ReferencesToTheDestroyedReadAsNone) {
    Tree();
    Ref<Diarist> a = At<Diarist>("A"), b = At<Diarist>("A/B");
    a->_Friend = b->Owner();
    a->_Diarists = {b};
    b->Owner()->Destroy();
    EXPECT_FALSE(b);
    EXPECT_FALSE(a->_Friend);
    EXPECT_FALSE(a->_Diarists[0]);
    // Asking a reference whether it is set is allowed after the destruction, but a call through it
    // throws.
    EXPECT_THROW(b->SetEnabled(true), DestroyedReference);
    play.Frame();
    Object::Create("Other"); // may get the memory of B
    EXPECT_FALSE(a->_Friend);
    // An error that escapes a hook ends only that.
    play.ExpectError("Diarist on A: _Friend: a call on something that is destroyed");
    // The call on the destroyed friend throws out of this hook. In the text below D.frame and
    // A.late still come, so neither the other objects nor the later hooks of A are lost.
    On("A.frame", [](Diarist& diarist) { diarist._Friend->SetActive(true); });
    Diarist::Said();
    play.Frame(0.02);
    EXPECT_EQ(Diarist::Said(), "A.fixed D.fixed A.frame D.frame A.late D.late ");
}

TEST_F(LifeTest, ObjectsAndComponentsAreSwitchedApart) {
    Tree();
    Ref<Diarist> d = At<Diarist>("A/D");
    Diarist::Said();
    d->SetEnabled(false);
    d->Owner()->SetActive(false);
    // The component is on again but its object is off, so no hook runs yet. Enabled comes when
    // both switches are on, which leaves one Disabled and one Enabled in the text.
    d->SetEnabled(true);
    EXPECT_TRUE(d->IsEnabled());
    EXPECT_FALSE(d->IsActive());
    d->Owner()->SetActive(true);
    EXPECT_EQ(Diarist::Said(), "D.disabled D.enabled ");
}

TEST_F(LifeTest, ACopyHasTheDataAndItsOwnParts) {
    Scene(R"({"objects": [
        {"name": "Outside"},
        {"name": "A", "at": [1, 2, 3], "turn": 300, "scale": 2, "tag": "Piece", "Diarist": {"_Number": 4, "_Friend": "Outside"},
         "children": [{"name": "B", "active": false, "Diarist": {"_Friend": "A", "_Diarists": ["A", "A/B"]}}]}
    ]})");
    Ref<Diarist> a = At<Diarist>("A");
    // Changed after loading, to show that the copy takes the present data and not that of the
    // file.
    a->_Number = 5;
    a->mPrivate = 6;
    a->SetEnabled(false);
    Diarist::Said();
    Ref<Object> copy = a->Owner()->Copy();
    // Created runs although the component is switched off, but Enabled does not. B is inactive, so
    // its diarist gets no hook yet.
    EXPECT_EQ(Diarist::Said(), "A.created ");
    Ref<Diarist> inner = copy->Child("B")->Get<Diarist>();
    EXPECT_EQ(copy->Get<Diarist>()->_Number, 5);
    EXPECT_EQ(copy->Get<Diarist>()->mPrivate, 0);
    EXPECT_FALSE(copy->Get<Diarist>()->IsEnabled());
    EXPECT_EQ(copy->Get<Diarist>()->_Friend, play.Find("Outside"));
    // References to something inside the copied tree now lead to its counterpart in the copy.
    // Outside isn't part of the tree, so the reference to it stays as it was.
    EXPECT_EQ(inner->_Friend, copy);
    EXPECT_EQ(inner->_Diarists[0], copy->Get<Diarist>());
    EXPECT_EQ(inner->_Diarists[1], inner);
    EXPECT_FALSE(inner->Owner()->IsActive());
    EXPECT_EQ(std::tuple(copy->LocalAngle(), copy->Depth(), copy->Tag()), std::tuple(300, 3, "Piece"));
    // Ids are multiples of 16, so two different ones are at least 16 apart.
    EXPECT_GE(copy->Id(), a->Owner()->Id() + 16);
    EXPECT_EQ(copy->Id() % 16, 0);
}

TEST_F(LifeTest, LookUps) {
    Tree(R"("active": false, )");
    Ref<Object> a = play.Find("A"), c = play.Find("A/B/C");
    // Without the argument inactive objects are left out, and here that is the whole tree. With
    // true all four are found.
    EXPECT_TRUE(a->GetAllBelow<Diarist>().empty());
    EXPECT_EQ(a->GetAllBelow<Diarist>(true).size(), 4u);
    a->SetActive(true);
    a->Child("B")->SetActive(false);
    EXPECT_EQ(a->GetAllBelow<Diarist>(), (std::vector{At<Diarist>("A"), At<Diarist>("A/D")}));
    // The search begins with the object itself. It also finds C although B, and so C, is switched
    // off.
    EXPECT_EQ(c->GetAbove<Diarist>(), At<Diarist>("A/B/C"));
    EXPECT_EQ(c->Parent()->Parent()->GetAbove<Diarist>(), At<Diarist>("A"));
    // D moves to the front and pushes B from 0 to 1. An index past the last child gives none, as
    // the last check shows.
    a->Child("D")->SetSiblingIndex(0);
    EXPECT_EQ(a->Child(0)->Name(), "D");
    EXPECT_EQ(a->Child("B")->SiblingIndex(), 1);
    EXPECT_FALSE(a->Child(2));
}

TEST_F(LifeTest, ASceneReplacesTheOneBefore) {
    File("next.json", R"({"objects": [{"name": "Next", "Diarist": {}}]})");
    Scene(R"({"objects": [
        {"name": "Old", "Diarist": {}}, {"name": "Sounds", "Diarist": {}, "children": [{"name": "Inner", "Diarist": {}}]}
    ]})");
    // Takes Inner out of Sounds and puts it at the top, so it is found by its bare name afterwards
    // and doesn't go down with Sounds.
    play.Find("Sounds/Inner")->KeepAcrossScenes();
    Ref<Object> kept = play.Find("Inner");
    // Makes a new object while the scene is being left. It still belongs to the old scene and has
    // to be gone before the next one is created.
    On("Old.disabled", [](Diarist&) { Object::Create("Late")->Add<Diarist>(); });
    auto listener = kept->Get<Diarist>();
    world.SceneUnloaded.Listen(listener, [](const std::string& name) { Diarist::sSaid += name + " is left "; });
    world.SceneLoaded.Listen(listener, [](const std::string& name) { Diarist::sSaid += name + " is loaded "; });
    Diarist::Said();
    // A scene that can't be read leaves the present one as it is: no hook runs.
    EXPECT_FALSE(world.LoadScene("nowhere.json"));
    play.ExpectError("nowhere.json");
    EXPECT_EQ(Diarist::Said(), "");
    // The scene is left during a hook of one of its objects.
    On("Old.frame", [&](Diarist&) { world.LoadScene("next.json"); });
    play.Frame(0);
    // Next joins in the middle of the frame. It misses the frame hook, but is started before its
    // first late one. Inner was kept, so it gets no closing hooks and its frame goes on after the
    // change.
    EXPECT_EQ(Diarist::Said(), "Old.started Sounds.started Inner.started Old.frame Old.disabled Late.created Late.enabled "
                               "Old.destroyed Sounds.disabled Sounds.destroyed Late.disabled Late.destroyed "
                               "scene.json is left Next.created Next.enabled next.json is loaded Inner.frame "
                               "Next.started Inner.late Next.late ");
    play.Frame(0);
    EXPECT_EQ(Diarist::Said(), "Inner.frame Next.frame Inner.late Next.late ");
    EXPECT_EQ(world.Roots().size(), 2u);
    EXPECT_TRUE(kept);
}

TEST_F(LifeTest, TheAppTellsEveryActiveComponent) {
    Tree();
    // Switches off B and C, so neither may hear of the focus or of quitting.
    play.Find("A/B")->SetActive(false);
    Diarist::Said();
    world.SetFocus(false);
    world.Quit();
    // A second Quit must not tell the components again.
    world.Quit();
    EXPECT_EQ(Diarist::Said(), "A.no focus D.no focus A.quitting D.quitting ");
}

} // namespace
