/*
 * Plays the boat game through its board, with Helmsman as a player who looks ahead and steers. The
 * step "sail" lets a script use him to reach the ship. The tests cover what can go wrong around
 * the voyage: reopening in mid-wave, a bird lost at an awkward moment, sounds after a pause, and a
 * talk that ends too early. The last one checks the obstacle pool by itself, on a small scene of
 * its own.
 */
#include "Games/Tavrenne/FoggyBoat/FoggyBoat.h"

#include "App/Base/GameMessageKeys.h"
#include "Harness/EngineTest.h"

namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame {

// Somebody at the helm: follows the bird, but first lets pass what is beside the boat.
class Helmsman {
public:
    explicit Helmsman(Play& play) : mPlay(play), mSea(Play::Find("Sea")->Get<ObstaclesManager>()) {}

    // Has to run again and again, since it measures how fast each obstacle drifts sideways from
    // its x at the last look: from 1.0 to 1.1 in 0.05 seconds is 2 units a second. A new obstacle,
    // or a frame without time, counts as 0. Every obstacle gets its entry before Decide, which
    // relies on that.
    void Look() {
        const float time = World::Current().FrameTime();
        std::map<int64_t, float> places;
        for (const Ref<Obstacle>& obstacle : mSea->Owner()->GetAllBelow<Obstacle>()) {
            const int64_t id = obstacle->Owner()->Id();
            const float x = places[id] = obstacle->Owner()->LocalPosition().x;
            mDrifts[id] = mPlaces.contains(id) && time > 0 ? (x - mPlaces[id]) / time : 0;
        }
        mPlaces = places;
        // After a failure he takes the retry, so a lost wave only costs time.
        if (mSea->TakesSteering())
            Decide();
        else if (Play::Find("Defeat")->IsActive() && mSea->Owner()->GetAbove<Puzzle>()->TakesInput())
            mPlay.Tap("Defeat/Retry");
    }

private:
    void Decide() {
        const int bird = mSea->m_bird->currentLocation;
        // Steering left slides everything to the right, hence the positive 2.2. The side that
        // leads away from the bird gets 0 and so is never chosen.
        const float ahead = SecondsToHit(0), left = bird < 2 ? SecondsToHit(2.2f) : 0, right = bird > 0 ? SecondsToHit(-2.2f) : 0;
        // With the bird aside he follows it once that side is clear for more than 3.5 seconds.
        // Otherwise he turns only to avoid a hit within 1.5 seconds, and only if it helps: with
        // the bird in lane 1, ahead 1.2, left 4 and right 2, he steers left.
        if (bird == 0 && left > 3.5f)
            mPlay.Tap("SteerLeft");
        else if (bird == 2 && right > 3.5f)
            mPlay.Tap("SteerRight");
        else if (ahead < 1.5f && std::max(left, right) > ahead)
            mPlay.Tap(left > right ? "SteerLeft" : "SteerRight");
    }

    // If everything slides so far to the side now.
    float SecondsToHit(float slide) const {
        // Moves each obstacle on in steps of 0.05 seconds and returns the earliest hit, or 9 if
        // there is none. Later obstacles are followed only up to the earliest hit so far.
        static constexpr float cStep = 0.05f, cNever = 9;
        float first = cNever;
        for (const Ref<Obstacle>& obstacle : mSea->Owner()->GetAllBelow<Obstacle>()) {
            // A mirrored obstacle has its collider on the other side of its middle.
            const bool isMirrored = obstacle->Owner()->Tilt().y != 0;
            const float middle = obstacle->Get<BoxCollider>()->Offset().x * (isMirrored ? -1 : 1);
            // A little more than half the width, plus 0.95 for the boat: a collider 2 wide reaches
            // 2.11.
            const float reach = obstacle->Get<BoxCollider>()->Size().x * 0.58f + 0.95f;
            Vec2 place = obstacle->Owner()->LocalPosition();
            for (float time = 0; time < first && place.y > -5; time += cStep) {
                // The slide is spread over 0.6 seconds, so after 0.3 only 1.1 of 2.2 is done.
                const float x = place.x + mDrifts.at(obstacle->Owner()->Id()) * time + slide * std::min(time / 0.6f, 1.f);
                if (place.y < -2.3f && std::abs(x + middle) < reach)
                    first = time;
                // An obstacle gets faster on its way down: at y = -2.75 the wave's speed has grown
                // by 0.5 + 0.7. Wave() is 3 after the last wave, which has no speed of its own, so
                // it is held at 2.
                place.y -= (mSea->YSpeed[std::min(mSea->Wave(), 2)] - place.y / 5.5f + (place.y < -2 ? 0.7f : 0)) * cStep;
            }
        }
        return first;
    }

    Play& mPlay;
    Ref<ObstaclesManager> mSea;
    std::map<int64_t, float> mPlaces, mDrifts; // by obstacle: its x, and how fast that changes
};

PLAY_STEP("boat", "sail") {
    Helmsman helmsman(play);
    Ref<ObstaclesManager> sea = Play::Find("Sea")->Get<ObstaclesManager>();
    // The comma lets him look at each check, before the arrival is tested.
    play.Until([&] { return (helmsman.Look(), sea->HasArrived()); }, "the ship", 300);
}

class FoggyBoatTest : public EngineTest {
protected:
    // Waits until steering is taken, which is after the talk, the countdown and the first banner.
    void Depart() { play.RunText("repeat until Sea TakesSteering true: listen; wait 0.1"); }
    // Leaves the board and shows it again, then posts the start message itself.
    static void Reopen() {
        Ref<Puzzle> game = Play::Find("Board")->Get<Puzzle>();
        game->OnBack();
        game->Show();
        Post(key_MiniGame_Started, game->pId());
    }
    static size_t Afloat() { return Play::Find("Sea")->GetAllBelow<Obstacle>().size(); }
};

TEST_F(FoggyBoatTest, OpenedAgainInMidWaveItHasOneChainOfObstacles) {
    play.RunText("puzzle KH2_CH3_SC2_PZ5_Boat_MiniGame");
    Depart();
    play.Wait(5);
    Reopen();
    Depart();
    // The wave has begun anew with its first obstacle. If the old voyage still ran, more than one
    // would be added in the next 3.2 seconds.
    EXPECT_EQ(Afloat(), 1u);
    play.Wait(3.2);
    EXPECT_EQ(Afloat(), 2u);
}

TEST_F(FoggyBoatTest, OpenedAgainWhileTheBirdFliesAwayItForgetsThat) {
    play.RunText("puzzle KH2_CH3_SC2_PZ5_Boat_MiniGame");
    Depart();
    // Steering left over and over leaves the bird behind.
    play.RunText("repeat until Sea mPhase Wrecked: tap SteerLeft; wait 0.1");
    Reopen();
    play.Wait(2.5);
    // The defeat would show when the bird is out of sight; the new opening has to cancel that.
    EXPECT_FALSE(Play::Find("Defeat")->IsActive());
    Depart();
}

TEST_F(FoggyBoatTest, ALostBoatStaysSilentAfterAPause) {
    play.RunText("puzzle KH2_CH3_SC2_PZ5_Boat_MiniGame");
    Depart();
    auto engineRuns = [engine = Play::Find("Sea")->Get<ObstaclesManager>()->m_boatEngineSound] {
        return std::ranges::any_of(World::Current().FindComponents<SoundSource>(), [&](const Ref<SoundSource>& source) {
            return source->_Clip == engine && source->IsPlaying();
        });
    };
    // Without this check the silence expected below would prove nothing.
    EXPECT_TRUE(engineRuns());
    play.RunText("repeat until Defeat active: tap SteerLeft; wait 0.3");
    EXPECT_FALSE(engineRuns());
    // Ending a pause lets paused sounds go on, so the engine has to be stopped by then and not
    // just paused.
    play.RunText("post 13 true\nwait 0.2\npost 13 false\nwait 0.2");
    EXPECT_FALSE(engineRuns());
    play.RunText("tap Defeat/Retry\nuntil Sea TakesSteering true");
    EXPECT_TRUE(engineRuns());
}

TEST_F(FoggyBoatTest, ATalkThatEndsBeforeItIsOpenedBeginsNothing) {
    Scene(R"({ "template": "puzzles/Tavrenne/FoggyBoat/board.json" })");
    // The board is loaded but not opened, so Depart has to refuse the voyage.
    Play::Find("Sea")->Get<ObstaclesManager>()->CountDown();
    play.Wait(6);
    EXPECT_EQ(Afloat(), 0u);
}

TEST_F(FoggyBoatTest, TheBirdIsOverAFreeLaneWhateverComes) {
    play.RunText("puzzle KH2_CH3_SC2_PZ5_Boat_MiniGame with Sea.m_levelObstacleLimits [5, 13, 14] Sea/Boat/Bow.active false "
                 "Sea/Boat/Port.active false Sea/Boat/Starboard.active false");
    Depart();
    Ref<ObstaclesManager> sea = Play::Find("Sea")->Get<ObstaclesManager>();
    for (int moments = 0; sea->Wave() < 3; moments++) {
        ASSERT_FALSE(sea->m_bird->IsOccupied(sea->m_bird->currentLocation)) << "in wave " << sea->Wave();
        // Ends the test after about 200 seconds if the waves don't come to an end.
        ASSERT_LT(moments, 2000);
        play.Wait(0.1);
    }
}

TEST_F(FoggyBoatTest, ABirdThatIsLostAfterTheLastObstacleRepeatsTheLastWave) {
    // A limit of 0 still gives one obstacle in each wave, so the end comes soon.
    play.RunText("puzzle KH2_CH3_SC2_PZ5_Boat_MiniGame with Sea.m_levelObstacleLimits [0, 0, 0]");
    Depart();
    Ref<ObstaclesManager> sea = Play::Find("Sea")->Get<ObstaclesManager>();
    play.Until([&] { return sea->Wave() == 3; }, "the last wave's end"); // the ship comes a second later
    // Puts the bird in the last lane, so that a single turn to the left loses it in the second
    // before EndPoint.
    sea->m_bird->currentLocation = 2;
    play.RunText("tap SteerLeft\nuntil Defeat active within 4\ntap Defeat/Retry\nuntil Sea TakesSteering true");
    // The count stood at 3 when the bird was lost; ResetLevel has to bring it back to the last
    // real wave.
    EXPECT_EQ(sea->Wave(), 2);
    play.RunText("repeat until solved: listen; wait 0.2");
}

TEST_F(FoggyBoatTest, APoolHasTwoWrecksAtMost) {
    Scene(R"({ "name": "Board", "namespace": "Quarrow.KH2.Puzzles.CH3.PZ5.BoatMiniGame",
        "templates": [ { "name": "Rock", "Obstacle": {} }, { "name": "Wreck", "Obstacle": { "obsState": "wreck" } } ],
        "ObstaclePool": { "m_Parent": ".", "pools": [ { "tag": "near", "prefab": ["Wreck", "Wreck", "Wreck", "Rock"], "size": 9 },
                                                      { "tag": "far", "prefab": "Wreck", "size": 3 } ] } })");
    Ref<ObstaclePool> pool = Play::Find("Board")->Get<ObstaclePool>();
    pool->initialize();
    int wrecks = 0;
    // Three of the four prefabs are wrecks, yet only two of the nine obstacles may be.
    for (int i = 0; i < 9; i++)
        wrecks += pool->spawnFromPool("near")->Name() == "Wreck";
    EXPECT_EQ(wrecks, 2);
    EXPECT_FALSE(pool->spawnFromPool("near"));
    // This pool lists nothing but a wreck and is expected to give none, until an obstacle is put
    // into it below.
    EXPECT_FALSE(pool->spawnFromPool("far"));
    Ref<Object> rock = Play::Find("Board/Rock");
    pool->enqueueToPool("far", rock);
    EXPECT_EQ(pool->spawnFromPool("far"), rock);
}

} // namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame
