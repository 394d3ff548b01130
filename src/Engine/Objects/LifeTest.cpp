/*
 * Checks when components' hooks run, in which order and how often, also when a hook changes the
 * tree, destroys part of it or loads a scene. A Witness writes each hook into one shared string
 * and then runs the act that the test has set for it. Tests build a small tree, do something, and
 * compare the string with the expected order. The string and the acts are static, so they must be
 * emptied between tests and between the cases of a loop.
 */
#include "Engine/Harness/EngineTest.h"

namespace {

// Notes each of its hooks as "Name.hook", and does there what the test says.
class Witness : public Component {
public:
    int FIELD(_Number, 0);
    Ref<Object> FIELD(_Friend);
    std::vector<Ref<Witness>> FIELD(_Witnesses);
    // Not a FIELD, so that the test of copies can show that it isn't copied.
    int mPrivate = 0;

    static inline std::string sSaid;
    static inline std::map<std::string, std::function<void(Witness&)>> sActs;
    // Also empties the string, so each check sees just the hooks since the last one.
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
    void Note(const char* hook) {
        std::string what = Owner()->Name() + "." + hook;
        // Written before the act runs, so hooks that the act sets off stand after the one that
        // caused them.
        sSaid += what + " ";
        if (auto act = sActs.find(what); act != sActs.end())
            act->second(*this);
    }
};
COMPONENT(Witness)

class LifeTest : public EngineTest {
protected:
    LifeTest() {
        Witness::sActs.clear();
        Witness::sSaid.clear();
    }
    // Acts may refer to local variables of a test that has ended. This runs before the base
    // class's destructor, so no hook called from there can reach them.
    ~LifeTest() override { Witness::sActs.clear(); }

    // A with the children B, which has C, and D.
    void Tree(const std::string& more = "") {
        // What is added goes in the middle of A's properties, so it must end with a comma.
        Scene(R"({"name": "A", "Witness": {}, )" + more + R"("children": [
            {"name": "B", "Witness": {}, "children": [{"name": "C", "Witness": {}}]}, {"name": "D", "Witness": {}}]})");
    }
    static void On(const std::string& hook, std::function<void(Witness&)> act) { Witness::sActs[hook] = std::move(act); }
};

TEST_F(LifeTest, HooksRunInHierarchyOrder) {
    Tree(R"("active": false, )");
    Ref<Object> a = play.Find("A");
    EXPECT_EQ(Witness::Said(), "");
    a->SetActive(true);
    // The whole tree is created before the first of it is enabled, so in Enabled a component can
    // count on the others below the same root.
    EXPECT_EQ(Witness::Said(), "A.created B.created C.created D.created A.enabled B.enabled C.enabled D.enabled ");
    play.Frame(0.02);
    EXPECT_EQ(Witness::Said(), "A.started B.started C.started D.started A.fixed B.fixed C.fixed D.fixed "
                               "A.frame B.frame C.frame D.frame A.late B.late C.late D.late ");
    // B goes first, so switching A off afterwards tells just A and D. B's own switch stays off,
    // which is why A's return doesn't bring back B and C.
    play.Find("A/B")->SetActive(false);
    a->SetActive(false);
    EXPECT_EQ(Witness::Said(), "B.disabled C.disabled A.disabled D.disabled ");
    EXPECT_TRUE(play.Find("A/D")->IsActiveSelf());
    a->SetActive(true);
    EXPECT_EQ(Witness::Said(), "A.enabled D.enabled ");
    a->Destroy();
    // B and C are already inactive, so they are destroyed without being disabled a second time.
    EXPECT_EQ(Witness::Said(), "A.disabled D.disabled A.destroyed B.destroyed C.destroyed D.destroyed ");
    EXPECT_FALSE(world.Find("A"));
}

TEST_F(LifeTest, HooksMayChangeTheTreeAndStillRunOnce) {
    struct Case {
        const char* hook;
        std::function<void(Witness&)> act;
        const char* said;
    };
    // Each case does one thing inside one hook, and lists the hooks up to the first frame. What is
    // destroyed or switched off before its turn is left out, what is moved to another parent keeps
    // its turn, and nothing is created, enabled or started twice.
    const Case cases[] = {
        {"A.created", [&](Witness& a) { a.Owner()->Child("B")->Destroy(); },
         "A.created D.created A.enabled D.enabled A.started D.started "},
        {"A.created", [&](Witness& a) { a.Owner()->Child("B")->SetActive(false); },
         "A.created D.created A.enabled D.enabled A.started D.started "},
        {"A.created", [&](Witness& a) { a.Owner()->Child("B/C")->SetParent(nullptr); },
         "A.created B.created C.created D.created A.enabled B.enabled C.enabled D.enabled "
         "A.started B.started C.started D.started "},
        {"B.created",
         [&](Witness& b) {
             // Switching D on again creates and enables it at once, before C has its turn. So D
             // also starts before A, and is skipped when the rest of the tree is enabled.
             b.Owner()->Parent()->Child("D")->SetActive(false);
             b.Owner()->Parent()->Child("D")->SetActive(true);
         },
         "A.created B.created D.created D.enabled C.created A.enabled B.enabled C.enabled "
         "D.started A.started B.started C.started "},
        {"B.created", [&](Witness& b) { b.SetEnabled(true); }, // its own switch, before it is ready
         "A.created B.created C.created D.created A.enabled B.enabled C.enabled D.enabled "
         "A.started B.started C.started D.started "},
        {"A.enabled", [&](Witness& a) { a.Owner()->SetActive(false); },
         "A.created B.created C.created D.created A.enabled A.disabled "},
        {"C.enabled", [&](Witness& c) { c.Owner()->Parent()->Parent()->Destroy(); },
         "A.created B.created C.created D.created A.enabled B.enabled C.enabled "
         "A.disabled B.disabled C.disabled A.destroyed B.destroyed C.destroyed D.destroyed "},
        {"B.created", [&](Witness& b) { Object::Create("E", b.Owner())->Add<Witness>(); },
         "A.created B.created E.created E.enabled C.created D.created A.enabled B.enabled C.enabled D.enabled "
         "E.started A.started B.started C.started D.started "},
        {"A.started", [&](Witness& a) { a.Owner()->Child("D")->Destroy(); },
         "A.created B.created C.created D.created A.enabled B.enabled C.enabled D.enabled "
         "A.started D.disabled D.destroyed B.started C.started "},
    };
    for (const Case& item : cases) {
        SCOPED_TRACE(item.hook);
        Witness::sActs.clear();
        On(item.hook, item.act);
        Tree();
        // A frame of no length has no fixed step, so the starts are followed directly by the first
        // frame hook.
        play.Frame(0);
        std::string said = Witness::Said();
        // Cuts from the one-letter name before the first ".frame". In "A.started A.frame " that is
        // found at 11, so 10 characters stay: "A.started ". If no frame hook ran, the position is
        // huge, the minimum is the string's size, and nothing is cut.
        said.erase(std::min(said.size(), said.find(".frame") - 1));
        EXPECT_EQ(said, item.said);
        // Clearing the scene calls hooks too. The acts must be gone before it, and what it adds to
        // the string is thrown away after it.
        Witness::sActs.clear();
        world.ClearScene();
        Witness::Said();
    }
}

TEST_F(LifeTest, LastHooksRunOnceHoweverTheyDestroy) {
    for (const char* hook : {"B.disabled", "B.destroyed", "C.disabled", "C.destroyed"})
        for (bool wholeObject : {false, true}) {
            SCOPED_TRACE(hook);
            Tree();
            Witness::Said();
            // Destroys B and A from inside a hook of B or C that is already on its way out. Either
            // may no longer be found, depending on how far that has come.
            On(hook, [&](Witness&) {
                if (Ref<Object> b = world.Find("A/B"))
                    b->Destroy();
                if (Ref<Object> a = world.Find("A"))
                    a->Destroy();
            });
            // Either the object B goes, with C below it, or just the component on B, which leaves
            // C alone.
            wholeObject ? play.Find("A/B")->Destroy() : At<Witness>("A/B")->Destroy();
            for (const char* once : {"A.disabled", "A.destroyed", "B.disabled", "B.destroyed", "D.disabled", "D.destroyed"}) {
                size_t found = Witness::sSaid.find(once);
                // Whether the act runs at all. If just B's component is destroyed, C's hooks
                // aren't called, so an act on "C.disabled" never destroys A, and only B's two
                // hooks are expected. In the other cases the act destroys A, and all six are.
                bool reached = wholeObject || std::string_view(hook).starts_with('B');
                EXPECT_EQ(found != std::string::npos, reached || std::string_view(once).starts_with('B')) << once;
                // If the hook wasn't found, found + 1 wraps around to 0, and the search runs over
                // the whole string again, with the same result.
                EXPECT_EQ(Witness::sSaid.find(once, found + 1), std::string::npos) << once;
            }
            Witness::sActs.clear();
            play.Frame();
            world.ClearScene();
            Witness::Said();
        }
}

TEST_F(LifeTest, AChildMovedOutOfADyingTreeSurvives) {
    Tree();
    // C is still B's child while B's last hook runs, so this is the last moment at which it can be
    // taken out.
    On("B.destroyed", [](Witness& b) { b.Owner()->Child("C")->SetParent(nullptr); });
    Ref<Object> c = play.Find("A/B/C");
    play.Find("A")->Destroy();
    play.Frame();
    ASSERT_TRUE(c);
    EXPECT_TRUE(c->IsActive());
    EXPECT_TRUE(c->Get<Witness>()->IsActive());
    EXPECT_EQ(world.Find("C"), c);
}

TEST_F(LifeTest, ReferencesToTheDestroyedReadAsNone) {
    Tree();
    Ref<Witness> a = At<Witness>("A"), b = At<Witness>("A/B");
    a->_Friend = b->Owner();
    a->_Witnesses = {b};
    b->Owner()->Destroy();
    // Only B's object was destroyed, but references to its component become empty with it, as do
    // those in fields and lists.
    EXPECT_FALSE(b);
    EXPECT_FALSE(a->_Friend);
    EXPECT_FALSE(a->_Witnesses[0]);
    EXPECT_THROW(b->SetEnabled(true), DestroyedReference);
    play.Frame();
    Object::Create("Other"); // may lie where B lay
    EXPECT_FALSE(a->_Friend);
    // An error that escapes a hook ends only that.
    play.ExpectError("Witness on A: a call on something that is destroyed");
    // The call through the empty reference throws. A's frame hook ends there, but D's frame and
    // A's late hook still run.
    On("A.frame", [](Witness& witness) { witness._Friend->SetActive(true); });
    Witness::Said();
    play.Frame(0.02);
    EXPECT_EQ(Witness::Said(), "A.fixed D.fixed A.frame D.frame A.late D.late ");
}

TEST_F(LifeTest, ObjectsAndComponentsAreSwitchedApart) {
    Tree();
    Ref<Witness> d = At<Witness>("A/D");
    Witness::Said();
    // Both switches must be on for the component to be active. The first one off disables it, and
    // the last one on enables it; the two changes between them call no hook.
    d->SetEnabled(false);
    d->Owner()->SetActive(false);
    d->SetEnabled(true);
    EXPECT_TRUE(d->IsEnabled());
    EXPECT_FALSE(d->IsActive());
    d->Owner()->SetActive(true);
    EXPECT_EQ(Witness::Said(), "D.disabled D.enabled ");
}

TEST_F(LifeTest, ACopyHasTheDataAndItsOwnParts) {
    Scene(R"({"objects": [
        {"name": "Outside"},
        {"name": "A", "at": [1, 2, 3], "turn": 300, "scale": 2, "tag": "Piece", "Witness": {"_Number": 4, "_Friend": "Outside"},
         "children": [{"name": "B", "active": false, "Witness": {"_Friend": "A", "_Witnesses": ["A", "A/B"]}}]}
    ]})");
    Ref<Witness> a = At<Witness>("A");
    a->_Number = 5;
    a->mPrivate = 6;
    a->SetEnabled(false);
    Witness::Said();
    Ref<Object> copy = a->Owner()->Copy();
    // A's component is switched off but its object is active, so it is created and not enabled.
    // B's object is inactive, so nothing is heard from it.
    EXPECT_EQ(Witness::Said(), "A.created ");
    Ref<Witness> inner = copy->Child("B")->Get<Witness>();
    EXPECT_EQ(copy->Get<Witness>()->_Number, 5);
    EXPECT_EQ(copy->Get<Witness>()->mPrivate, 0);
    EXPECT_FALSE(copy->Get<Witness>()->IsEnabled());
    // References to something outside the copied tree stay as they are. Those to something inside
    // it lead to the matching part of the copy, here from the inner B to the new A.
    EXPECT_EQ(copy->Get<Witness>()->_Friend, play.Find("Outside"));
    EXPECT_EQ(inner->_Friend, copy);
    EXPECT_EQ(inner->_Witnesses[0], copy->Get<Witness>());
    EXPECT_EQ(inner->_Witnesses[1], inner);
    EXPECT_FALSE(inner->Owner()->IsActive());
    EXPECT_EQ(std::tuple(copy->LocalAngle(), copy->Depth(), copy->Tag()), std::tuple(300, 3, "Piece"));
    EXPECT_GE(copy->Id(), a->Owner()->Id() + 16);
    EXPECT_EQ(copy->Id() % 16, 0);
}

TEST_F(LifeTest, LookUps) {
    Tree(R"("active": false, )");
    Ref<Object> a = play.Find("A"), c = play.Find("A/B/C");
    // Inactive objects are left out unless asked for. The search includes the object itself, hence
    // four with A.
    EXPECT_TRUE(a->GetAllBelow<Witness>().empty());
    EXPECT_EQ(a->GetAllBelow<Witness>(true).size(), 4u);
    a->SetActive(true);
    a->Child("B")->SetActive(false);
    EXPECT_EQ(a->GetAllBelow<Witness>(), (std::vector{At<Witness>("A"), At<Witness>("A/D")}));
    // This search also begins at the object itself, and finds the component although B, which is
    // switched off, makes C inactive.
    EXPECT_EQ(c->GetAbove<Witness>(), At<Witness>("A/B/C"));
    EXPECT_EQ(c->Parent()->Parent()->GetAbove<Witness>(), At<Witness>("A"));
    a->Child("D")->SetSiblingIndex(0);
    EXPECT_EQ(a->Child(0)->Name(), "D");
    EXPECT_EQ(a->Child("B")->SiblingIndex(), 1);
    EXPECT_FALSE(a->Child(2));
}

TEST_F(LifeTest, ASceneReplacesTheOneBefore) {
    File("next.json", R"({"objects": [{"name": "Next", "Witness": {}}]})");
    Scene(R"({"objects": [
        {"name": "Old", "Witness": {}}, {"name": "Sounds", "Witness": {}, "children": [{"name": "Inner", "Witness": {}}]}
    ]})");
    // From here on Inner is a root and no longer below Sounds, so it outlives Sounds when the
    // scene goes.
    play.Find("Sounds/Inner")->KeepAcrossScenes();
    Ref<Object> kept = play.Find("Inner");
    // An object made while the scene is being cleared belongs to the old scene, and must go with
    // it.
    On("Old.disabled", [](Witness&) { Object::Create("Late")->Add<Witness>(); });
    Witness::Said();
    // A scene that can't be loaded leaves the present one untouched, so no hook is called.
    EXPECT_FALSE(world.LoadScene("nowhere.json"));
    play.ExpectError("nowhere.json");
    EXPECT_EQ(Witness::Said(), "");
    // From inside a hook of the scene that goes.
    On("Old.frame", [&](Witness&) { world.LoadScene("next.json"); });
    play.Frame(0);
    // The change happens within the frame. Sounds gets no frame hook any more, Inner still gets
    // its own, and Next is created and enabled but starts in the next frame.
    EXPECT_EQ(Witness::Said(), "Old.started Sounds.started Inner.started Old.frame Old.disabled Late.created Late.enabled "
                               "Old.destroyed Sounds.disabled Sounds.destroyed Late.disabled Late.destroyed "
                               "Next.created Next.enabled Inner.frame Inner.late ");
    play.Frame(0);
    EXPECT_EQ(Witness::Said(), "Next.started Inner.frame Next.frame Inner.late Next.late ");
    EXPECT_EQ(world.Roots().size(), 2u);
    EXPECT_TRUE(kept);
}

TEST_F(LifeTest, TheAppTellsEveryActiveComponent) {
    Tree();
    play.Find("A/B")->SetActive(false);
    Witness::Said();
    world.SetFocus(false);
    world.Quit();
    // The second call must not tell the components again.
    world.Quit();
    EXPECT_EQ(Witness::Said(), "A.no focus D.no focus A.quitting D.quitting ");
}

} // namespace
