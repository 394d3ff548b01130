/*
 * Checks the message bus and the events of single components by what their listeners say. The
 * fixture makes objects A, B and C, each with a Hearer that observes the same key without values.
 * The handlers append the object's name and the received values to one shared text, which so shows
 * who was called, in which order and with what.
 */
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

constexpr int key_Door = 100;

class Hearer : public Component {
public:
    static inline std::string sSaid;
    // Reading also empties the text, so each check sees only what was said since the last one.
    static std::string Said() { return std::exchange(sSaid, ""); }

    void Say(const std::string& what) { sSaid += Owner()->Name() + what + " "; }
    void OnDoor() {
        Say("");
        if (mAct)
            mAct();
    }
    void OnNumber(int number) { Say(std::to_string(number)); }
    void OnText(const std::string& text) { Say(text); }
    void OnView(std::string_view text, bool flag) { Say(std::string(text) + (flag ? "+" : "-")); }

    std::function<void()> mAct;
};
COMPONENT(Hearer)

class MessagesTest : public EngineTest {
protected:
    MessagesTest() {
        for (const char* name : {"A", "B", "C"}) {
            ears.push_back(Object::Create(name)->Add<Hearer>());
            ears.back()->Observe(key_Door, &Hearer::OnDoor);
        }
        // The text is static and would otherwise carry leftovers from one test into the next.
        Hearer::Said();
    }
    std::vector<Ref<Hearer>> ears;
};

TEST_F(MessagesTest, KeyAndTypesMakeAChannel) {
    ears[0]->Observe(key_Door, &Hearer::OnNumber);
    ears[1]->Observe(key_Door, &Hearer::OnText);
    ears[2]->Observe(key_Door, &Hearer::OnView);
    Post(key_Door, 7);
    Post(key_Door, "open");
    Post(key_Door, std::string("open"), true);
    // Neither this float nor the key 101 below has an observer, so they add nothing to the text.
    Post(key_Door, 7.0f);
    Post(key_Door + 1, 7);
    EXPECT_EQ(Hearer::Said(), "A7 Bopen Copen+ ");
}

TEST_F(MessagesTest, TheLastOneAddedHearsItFirstAndOnce) {
    ears[0]->Observe(key_Door, &Hearer::OnDoor); // a second time
    Post(key_Door);
    EXPECT_EQ(Hearer::Said(), "C B A ");
    ears[1]->StopObserving(key_Door, &Hearer::OnDoor);
    Post(key_Door);
    EXPECT_EQ(Hearer::Said(), "C A ");
}

TEST_F(MessagesTest, ObserversMayComeGoAndPostMeanwhile) {
    struct Case {
        std::function<void()> act;
        const char *first, *second;
    };
    int posts = 0;
    Ref<Hearer> d = Object::Create("D")->Add<Hearer>();
    // The cases build on each other, so their order matters: D observes from the first case on and
    // stops in the second, B is switched off in the fifth, A destroyed in the sixth and C in the
    // last.
    const Case cases[] = {
        {[&] { d->Observe(key_Door, &Hearer::OnDoor); }, "C B A ", "D C B A "},
        {[&] { d->StopObserving(key_Door, &Hearer::OnDoor); }, "D C B A ", "C B A "},
        {[&] {
             // C posts again from within its handler, twice in all. So C speaks three times before
             // B and A hear the innermost message, and then the two outer ones.
             if (posts++ < 2)
                 Post(key_Door);
         },
         "C C C B A B A B A ", "C B A "},
        {[&] { throw std::runtime_error("deaf"); }, "C B A ", "C B A "},
        {[&] { ears[1]->SetEnabled(false); }, "C A ", "C A "},
        {[&] {
             // The second post runs this again, when A is already destroyed and its reference is
             // empty.
             if (ears[0])
                 ears[0]->Owner()->Destroy();
         },
         "C ", "C "},
        {[&] { ears[2]->Owner()->Destroy(); }, "C ", ""},
    };
    play.ExpectError("Hearer on C: deaf");
    for (const Case& item : cases) {
        ears[2]->mAct = item.act;
        Post(key_Door);
        EXPECT_EQ(Hearer::Said(), item.first);
        Post(key_Door);
        EXPECT_EQ(Hearer::Said(), item.second);
    }
}

TEST_F(MessagesTest, AnObserverLivesWhileItsComponentIsEnabledUnlessItAsksForLonger) {
    ears[0]->StopObserving(key_Door, &Hearer::OnDoor);
    ears[0]->Observe(key_Door, &Hearer::OnDoor, Lifetime::Destroyed);
    for (const Ref<Hearer>& ear : ears)
        ear->Owner()->SetActive(false);
    Post(key_Door);
    // B and C lost their observers when they were deactivated. A asked for Lifetime::Destroyed and
    // still hears.
    EXPECT_EQ(Hearer::Said(), "A ");
    ears[0]->Owner()->Destroy();
    Post(key_Door);
    EXPECT_EQ(Hearer::Said(), "");
}

TEST_F(MessagesTest, OneThatIsAddedOnAnInactiveObjectHearsFromItsActivationOn) {
    ears[0]->Owner()->SetActive(false);
    ears[0]->Observe(key_Door, &Hearer::OnNumber);
    Post(key_Door, 1);
    ears[0]->Owner()->SetActive(true);
    Post(key_Door, 2);
    EXPECT_EQ(Hearer::Said(), "A2 ");
}

TEST_F(MessagesTest, APostThatMissesOnlyByItsTypesWarns) {
    std::string warned;
    LogListener log([&](LogLevel, const std::string& line) { warned += line; });
    Post(key_Door, 7); // nobody waits for one value
    // Now there is a channel for one value. The int below is heard, and the double after it has
    // the right count but the wrong type, which gives the warning.
    ears[0]->Observe(key_Door, &Hearer::OnNumber);
    Post(key_Door, 7);
    Post(key_Door, 0.5);
    EXPECT_EQ(warned, "Nobody hears message 100 with (double), but Hearer on A waits for it with (int)");
}

// ---- A component's own events ----

TEST_F(MessagesTest, AnEventReachesItsListenersInOrderAndHiddenOnesToo) {
    Event<int> turned;
    for (const Ref<Hearer>& ear : ears)
        turned.Listen(ear.Get(), &Hearer::OnNumber);
    ears[0]->Owner()->SetActive(false);
    bool inner = false;
    turned.Listen(ears[0], [&](int number) {
        if (std::exchange(inner, true))
            return;
        ears[1]->Destroy();
        turned.Listen(ears[2].Get(), &Hearer::OnNumber);
        // This inner raise reaches A, C and the C just added, but no longer B. The outer raise
        // then calls neither B nor the new listener, so there is no second "C1".
        turned.Raise(number + 1);
        Hearer::sSaid += "| ";
    });
    turned.Listen(ears[1].Get(), &Hearer::OnNumber);
    turned.Raise(1);
    EXPECT_EQ(Hearer::Said(), "A1 B1 C1 A2 C2 C2 | ");
}

} // namespace
