/*
 * Checks the two things in this puzzle that depend on limits and timing: that a trace ends even
 * where the light has no way out, and that a dragged mirror keeps pace at a low frame rate. The
 * first test builds a small board of its own, while the others start the puzzle by its id and feed
 * finger moves frame by frame.
 */
#include "LightRays.h"

#include "Harness/EngineTest.h"

namespace com::quarrow::KH2::KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle {

using LightRaysTest = EngineTest;

TEST_F(LightRaysTest, ABeamBetweenTwoMirrorsComesToAnEnd) {
    Scene(R"({ "name": "Board", "turn": 90, "Group": {}, "namespace": "com.quarrow.KH2.KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle",
        "templates": [ { "name": "Segment", "SpriteRenderer": {} } ],
        "KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Manager": { "Mirrors": ["./Mirror{0..1}"], "_LightRay": "./Beam", "ActiveCrystal": "./Beam",
            "LightRaysPuzzleData": { "MirrorData": [{}, {}] } },
        "children": [ { "name": "Beam", "LightRay": "Segment" }, { "repeat": 2, "row": 4, "name": "Mirror{i}", "Mirror": {},
            "children": [ { "name": "MirrorFront", "BoxCollider": { "_Size": [0.1, 2] } } ] } ] })");
    // Returns at all because of the limit on segments, and gives false since no finish point was
    // met.
    EXPECT_FALSE(play.Find("Beam")->Get<LightRay>()->DrawRay());
    EXPECT_TRUE(play.Find("Mirror0")->Get<Mirror>()->IsActive); // the one behind the source
}

TEST_F(LightRaysTest, AMirrorStaysUnderTheFingerOnASlowPhone) {
    play.RunText("puzzle KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle");
    Vec2 start = play.Find("Mirror0")->BoardPosition();
    play.Press("Mirror0");
    for (int moved = 1; moved <= 4; moved++) {
        Pointer::Current().Feed(TouchPhase::Moved, Pointer::Current().Screen() + Vec2{45, 0});
        play.Frame(0.1);
    }
    // Four moves of 45 make 180 on the screen, expected as 1.8 on the board, though each frame
    // lasts 0.1 seconds.
    EXPECT_NEAR(play.Find("Mirror0")->BoardPosition().x, start.x + 1.8f, 0.1f);
}

TEST_F(LightRaysTest, WithoutADistanceAMirrorIsAsFastOnASlowPhone) {
    std::vector<float> ways;
    for (int frames : {60, 10}) {
        play.RunText("puzzle KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle");
        auto data = play.Find("Board")->Get<Manager>()->LightRaysPuzzleData;
        // OnDrag raises this to 0.001, so the count of distances is large and the frame time sets
        // the pace.
        data->DragDistanceThreshold = 0;
        data->DragStep = 0.5f;
        Vec2 start = play.Find("Mirror0")->BoardPosition();
        play.Press("Mirror0");
        Vec2 finger = Pointer::Current().Screen();
        for (int moved = 0; moved < frames; moved++) {
            // Both rounds cover 300 in one second, as 60 moves of 5 or 10 moves of 30.
            Pointer::Current().Feed(TouchPhase::Moved, finger += Vec2{300.0f / frames, 0});
            play.Frame(1.0 / frames);
        }
        ways.push_back(play.Find("Mirror0")->BoardPosition().x - start.x);
        play.Release();
    }
    // Without this, a mirror that didn't move in either round would pass the comparison.
    EXPECT_GT(ways[0], 1);
    EXPECT_NEAR(ways[0], ways[1], 0.2f);
}

} // namespace com::quarrow::KH2::KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle
