/*
 * Gives play scripts two steps, one that brings the camera to the ghost and one that taps the
 * shutter in a wanted zone, and tests how ZoneAt ranks overlapping zones. The steps work on the
 * running game through its board, and ghost-snap needs the bar that ghost-find waits for.
 */
#include "CameraHandler.h"
#include "Harness/EngineTest.h"

namespace com::quarrow::dq::ch6::cameraminigame {

static Ref<CameraMiniGameManager> Game() { return Play::Find("Board")->Get<CameraMiniGameManager>(); }

// Drags the camera to the lights that float round the ghost.
PLAY_STEP("ghost-find") {
    Ref<CameraMiniGameManager> game = Game();
    Ref<CameraHandler> camera = game->Owner()->GetBelow<CameraHandler>();
    play.Until([&] { return game->TakesInput(); }, "the camera");
    if (!camera->target_bar->IsActive()) // if it is active, the ghost has come to it
        play.Drag({camera->Owner()->Position(), game->currentleveldata().targettocapture->Position()});
    play.Until([&] { return camera->target_bar->IsActive(); }, "the bar", 2);
}

// Taps when the pointer is well inside the zone. It would leave that while a person's finger is down.
PLAY_STEP("ghost-snap", "green | yellow | red") {
    static const std::map<std::string, TappedColors> cZones = {
        {"green", TappedColors::GREEN}, {"yellow", TappedColors::YELLOW}, {"red", TappedColors::RED}};
    // A missing or unknown word throws here, before anything is tapped.
    const TappedColors wanted = cZones.at(words.at(0));
    const BarLevelData bar = Game()->currentBardata();
    Ref<CameraHandler> camera = Game()->Owner()->GetBelow<CameraHandler>();
    auto isThere = [&] {
        // Both sides of the pointer must lie in the zone: in a green zone from 4 to 6, it counts
        // as there from 4.12 to 5.88.
        auto isWanted = [&, x = camera->pointer->BoardPosition().x](float beside) { return bar.ZoneAt(x + beside) == wanted; };
        return camera->takesnap->IsActive() && isWanted(-0.12f) && isWanted(0.12f);
    };
    play.Until(isThere, "the pointer", 10);
    play.Press(camera->takesnap);
    play.Wait(0.2);
    play.Release();
}

using GhostCameraTest = EngineTest;

// The marker named 4 stands at x = 4, and so on from 0 to 10. At 3 yellow covers red, at 4 all
// three zones meet and green wins, and 8 lies in the gap between the two yellow zones. The values
// 1, 4 and 6 show that a zone includes its ends.
TEST_F(GhostCameraTest, GreenGoesBeforeYellowAndThatBeforeRed) {
    Scene(R"({ "name": "Bar", "children": { "repeat": 11, "name": "{i}", "at": ["{i}", 0] } })");
    auto at = [](int x) { return Play::Find("Bar/" + std::to_string(x)); };
    BarLevelData bar;
    bar.startplaceforgreenbar = at(4);
    bar.endplaceforgreenbar = at(6);
    bar.startplaceforyellowbar = {at(3), at(9)};
    bar.endplaceforyellowbar = {at(7), at(10)};
    bar.startplaceforredbar = {at(1)};
    bar.endplaceforredbar = {at(5)};
    using enum TappedColors;
    for (const auto& [x, zone] : std::map<float, TappedColors>{
             {0.5f, NONE}, {1, RED}, {3, YELLOW}, {4, GREEN}, {6, GREEN}, {6.5f, YELLOW}, {8, NONE}, {9.5f, YELLOW}})
        EXPECT_EQ(bar.ZoneAt(x), zone) << x;
}

} // namespace com::quarrow::dq::ch6::cameraminigame
