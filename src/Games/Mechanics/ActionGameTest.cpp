/*
 * Tests the countdown, the health bars and the retry offer on one small board that the fixture
 * builds for each test. The tests start a routine or change a value, let play time pass, and then
 * compare what the board shows.
 */
#include "Games/Mechanics/Countdown.h"
#include "Games/Mechanics/HealthBar.h"
#include "Games/Mechanics/RetryOffer.h"

#include "Harness/EngineTest.h"

class ActionGameTest : public EngineTest {
protected:
    ActionGameTest() {
        Scene(R"({ "name": "Board", "children": [
            { "name": "Digit", "Label": {} }, { "name": "Screen", "active": false },
            { "name": "Bar", "SpriteRenderer": { "_Size": [4, 1] }, "BoxCollider": { "_Size": [1, 1] } } ] })");
        label = play.Find("Digit")->Get<Label>();
        bar = play.Find("Bar")->Get<SpriteRenderer>();
        screen = play.Find("Screen");
    }

    Ref<Label> label;
    Ref<SpriteRenderer> bar;
    Ref<Object> screen;
};

// "3" stands from 0.5 to 1.7, "2" from 1.95 to 3.15 and "1" from 3.4 to 4.6. The last check, at
// 4.7, thus also shows that no further gap of 0.25 follows the last word.
TEST_F(ActionGameTest, ACountdownKeepsItsPace) {
    RoutineTicket count = label->Schedule(ShowCountdown(label, {.before = 0.5f, .each = 1.2f, .between = 0.25f}));
    double now = 0;
    for (auto [time, text] : std::map<double, std::string>{{0.4, ""}, {0.6, "3"}, {1.8, ""}, {2.1, "2"}, {4.5, "1"}}) {
        // The map is sorted by time, so each wait is the step from the previous entry, such as 0.2
        // from 0.4 to 0.6.
        play.Wait(time - std::exchange(now, time));
        EXPECT_EQ(label->_Text, text) << time;
    }
    play.Wait(0.2);
    EXPECT_TRUE(count.IsFinished());
}

TEST_F(ActionGameTest, ACountdownThatIsStoppedLeavesNothing) {
    label->SetEnabled(false); // as a file may have it
    RoutineTicket count = label->Schedule(ShowCountdown(label, {.with = {screen}, .words = {"Fight"}}));
    EXPECT_EQ(label->_Text, "Fight");
    EXPECT_TRUE(screen->IsActive() && label->IsActive());
    count.Stop();
    EXPECT_EQ(label->_Text, "");
    EXPECT_FALSE(screen->IsActive());
}

TEST_F(ActionGameTest, EachKindOfBarFollowsItsHealthToEmptyAndBack) {
    struct Case {
        HealthBar health;
        float hit, full;
        std::function<float()> drawn;
    };
    // Each hit is a fifth of the full health, so the fifth empties the bar and the sixth must not
    // take it below 0. After two hits, the filled bar has to show 0.9 * 3 / 5 = 0.54.
    for (Case given : {Case{HealthBar::Filled(bar, 1, 0.9f), 0.2f, 0.9f, [&] { return bar->_FillAmount; }},
                       Case{HealthBar::Sized(bar, 5, 4), 1, 4, [&] { return bar->_Size.x; }},
                       Case{HealthBar::Scaled(bar->Owner(), 100), 20, 1, [&] { return bar->Owner()->Scale().x; }}}) {
        given.health.Refill();
        for (int hits = 1; hits <= 6; hits++) {
            given.health.Lose(given.hit);
            // Checked before Follow runs: the health is empty at once, while the picture takes 0.1
            // seconds to get there.
            EXPECT_EQ(given.health.IsEmpty(), hits >= 5);
            bar->Play(given.health.Follow(0.1f));
            play.Wait(0.2);
            EXPECT_NEAR(given.drawn(), given.full * std::max(5 - hits, 0) / 5, 1e-5);
        }
        given.health.Refill();
        // No time passes after Refill, so it has to redraw the bar itself.
        EXPECT_EQ(given.drawn(), given.full);
    }
}

TEST_F(ActionGameTest, AnOfferIsTakenOnceAndOnlyWhileItStands) {
    Ref<Collider> area = bar->Get<Collider>();
    RetryOffer offer(screen, area);
    EXPECT_FALSE(offer.Accept());
    offer.Make();
    EXPECT_TRUE(screen->IsActive() && area->IsEnabled());
    EXPECT_TRUE(offer.Accept());
    EXPECT_FALSE(screen->IsActive() || area->IsEnabled());
    EXPECT_FALSE(offer.Accept());
}
