/*
 * Draws lines, meshes, trails and particles into tiny pictures and compares them with rows of
 * signs divided by bars. A test describes its objects as JSON, lets time pass with play, and then
 * asks for the picture or for the state of the effect. The origin is in the middle and y points
 * up, so in a picture of 8 x 4 pixels the first sign stands for the pixel centred at (-3.5, 1.5).
 */
#include "Engine/Drawing/LineRenderer.h"
#include "Engine/Drawing/Particles.h"
#include "Engine/Drawing/PictureTest.h"

using namespace Engine;

namespace {

using EffectsTest = PictureTest;

TEST_F(EffectsTest, ATranslucentLineIsEvenWhereItBends) {
    Size(8, 8);
    // If the segments were simply drawn over each other, a corner would get an alpha of 1 - 0.5 *
    // 0.5 = 0.75 and look brighter. The same sign everywhere shows that each pixel is covered
    // once.
    EXPECT_EQ(Picture(R"({"name": "Line", "LineRenderer": {"_Points": [[-4, 3], [3, 3], [3, 0], [-3, 0], [-3, -4]], "_Width": 2,
                                                           "_Color": [1, 1, 1, 0.5]}})"),
              "--------|--------|......--|--------|--------|--......|--......|--......");
    EXPECT_EQ(Picture(R"({"name": "Line", "LineRenderer": {"_Points": [[-3, 3], [3, 3], [3, -3], [-3, -3]], "_Width": 2,
                                                           "_Closed": true, "_Color": [1, 1, 1, 0.5]}})"),
              "--------|--------|--....--|--....--|--....--|--....--|--------|--------");
    // Round ends reach half the width beyond the points: 2 + 4 / 2 = 4, the border of the picture.
    EXPECT_EQ(Picture(R"({"name": "Line", "LineRenderer": {"_Points": [[-2, 0], [2, 0]], "_Width": 4, "_RoundEnds": true}})"),
              "........|........|-wwwwww-|wwwwwwww|wwwwwwww|-wwwwww-|........|........");
}

TEST_F(EffectsTest, ALineChangesItsWidthAndColorOnTheWay) {
    // The line is 8 long, so its inner points lie at 3.9 / 8 = 0.4875 and 4.1 / 8 = 0.5125, just
    // outside the keys 0.49 and 0.51. The whole change falls between them, where the width drops
    // from 4 to 2.
    EXPECT_EQ(Picture(R"({"name": "Line", "LineRenderer": {"_Points": [[-4, 0], [-0.1, 0], [0.1, 0], [4, 0]], "_Width": 4,
        "_WidthAlong": [[0.49, 1], [0.51, 0.5]], "_ColorAlong": [[0.49, "red"], [0.51, "blue"]]}})"),
              "rrrr....|rrrrbbbb|rrrrbbbb|rrrr....");
}

TEST_F(EffectsTest, AMeshIsColoredFromPointToPoint) {
    // Triangles with points that don't exist aren't drawn.
    EXPECT_EQ(Picture(R"({"name": "Mesh", "MeshRenderer": {"_Triangles": [0, 1, 2, 0, 2, 3, 1, 2, 9], "_Points": [
        {"at": [-4, -2], "color": "white"}, {"at": [4, -2], "color": "black"},
        {"at": [4, 2], "color": "black"}, {"at": [-4, 2], "color": "white"}]}})"),
              "ww----..|ww----..|ww----..|ww----..");
}

TEST_F(EffectsTest, ATrailFollowsItsObjectAndFades) {
    Scene(R"({"name": "Comet", "at": [-3, 0], "TrailRenderer": {"_Time": 1, "_Width": 2}})");
    play.Frame();
    for (int x = -3; x <= 3; x++) {
        play.Find("Comet")->SetPosition({float(x), 0});
        play.Frame(0.1);
    }
    EXPECT_EQ(Picture(), "........|.wwwwww.|.wwwwww.|........");
    // The point at x = 0 is now about 0.3 + 0.75 = 1.05 seconds old and gone, the one at x = 1
    // about 0.95 seconds and still there. So the trail is left from 1 to 3.
    play.Wait(0.75);
    EXPECT_EQ(Picture(), "........|.....ww.|.....ww.|........");
    At<TrailRenderer>("Comet")->Clear();
    EXPECT_EQ(Picture(), "........|........|........|........");
}

TEST_F(EffectsTest, ParticlesComeAndGo) {
    Scene(R"({"name": "Effect", "Particles": {"_PlayWhenEnabled": false, "_Rate": 0, "_Loop": false}, "children": [
        {"name": "Flash", "at": [-2, 0], "Particles": {"_Sprite": "white.svg", "_PlayWhenEnabled": false, "_Loop": false,
            "_Duration": 0.5, "_Rate": 0, "_Bursts": [[0.2, 5]], "_Life": [0.5, 0.5], "_Speed": [0, 0], "_Size": [4, 4]}}]})");
    const std::string none = "........|........|........|........", flash = "rrrr....|rrrr....|rrrr....|rrrr....";
    Ref<Particles> effect = At<Particles>("Effect"), child = At<Particles>("Effect/Flash");
    play.Wait(1);
    EXPECT_EQ(Picture(), none);

    child->_Color = {1, 0, 0};
    effect->Play();
    EXPECT_TRUE(child->IsEmitting());
    // The burst is due 0.2 seconds after Play: it is still missing at 0.1, and there at 0.3.
    play.Wait(0.1);
    EXPECT_EQ(Picture(), none);
    play.Wait(0.2);
    child->_Color = {0, 1, 0}; // for new particles only
    EXPECT_EQ(Picture(), flash);

    effect->Pause();
    // This is longer than the particles live. They can only be left if pausing the parent has
    // stopped the time of the child too.
    play.Wait(2);
    EXPECT_EQ(Picture(), flash);
    EXPECT_FALSE(child->IsEmitting());
    effect->Resume();
    // Without the pause, 0.1 + 0.2 + 0.3 = 0.6 seconds have been played. The particles came at 0.2
    // and live until 0.7.
    play.Wait(0.3);
    EXPECT_FALSE(child->IsEmitting()); // its 0.5 seconds are over, while its particles still live
    EXPECT_EQ(Picture(), flash);
    effect->Stop();
    play.Wait(0.3);
    EXPECT_EQ(Picture(), none);
}

TEST_F(EffectsTest, ParticlesFlyAsTheyAreTold) {
    // One particle comes at once, flying to the right at 10 pixels a second and falling.
    Scene(
        R"({"name": "Shot", "at": [-3.5, 1.5], "Particles": {"_Sprite": "white.svg", "_Rate": 0, "_Bursts": [[0, 1]], "_Loop": false, 
        "_Direction": 0, "_Spread": 0, "_Speed": [10, 10], "_Gravity": [0, -24], "_Life": [5, 5]}})");
    play.Frame(0.001);
    EXPECT_EQ(Picture(), "w.......|........|........|........");
    // After 0.5 seconds, x is -3.5 + 10 * 0.5 = 1.5 and y is 1.5 - 24 * 0.5 * 0.5 / 2 = -1.5,
    // which is the sixth pixel of the bottom row. Short frames keep the flight close to this
    // curve.
    for (int i = 0; i < 50; i++)
        play.Frame(0.01);
    EXPECT_EQ(Picture(), "........|........|........|.....w..");
}

TEST_F(EffectsTest, PlayBeginsAgainAndResumeDoesnt) {
    Scene(R"({"name": "Puff", "Particles": {"_Rate": 0, "_Loop": false, "_Duration": 0.5, "_Bursts": [[0, 3]]}})");
    Ref<Particles> puff = At<Particles>("Puff");
    play.Wait(0.4);
    // The effect is 0.4 seconds old here. Only if its time starts at 0 again does it still emit
    // after 0.4 more, as 0.8 would be past its duration.
    puff->Play();
    play.Wait(0.4);
    EXPECT_TRUE(puff->IsEmitting());
    play.Wait(0.2);
    // At 0.6 seconds the effect has ended by itself, and Resume must not revive it.
    puff->Pause();
    puff->Resume();
    EXPECT_FALSE(puff->IsEmitting());
}

TEST_F(EffectsTest, LooksTakeNothingFromTheGamesChance) {
    Scene(R"({"name": "Sparks", "Particles": {"_Shape": "Circle"}})");
    // This copies the whole state of the generator, so the comparison at the end reveals even a
    // single number taken from it.
    const std::mt19937_64 before = Random::Source();
    At<Particles>("Sparks")->Component::Play(ShakePosition(play.Find("Sparks"), {1, 1}, 1));
    play.Wait(1);
    EXPECT_TRUE(Random::Source() == before);
}

TEST_F(EffectsTest, TrailsAndParticlesShrinkAndStandWithTheirBoard) {
    for (std::string effect :
         {R"("TrailRenderer": {"_Time": 1, "_Width": 4})",
          R"("Particles": {"_Sprite": "white.svg", "_InWorld": true, "_Rate": 10, "_Speed": [0, 0], "_Size": [4, 4]})"}) {
        Scene(R"({"name": "Board", "Group": {}, "children": [{"name": "Comet", )" + effect + "}]}");
        Ref<Drawable> comet = At<Drawable>("Board/Comet");
        for (float x : {-2.0f, 0.0f, 2.0f}) {
            comet->Owner()->SetPosition({x, 0});
            play.Frame(0.1);
        }
        const Box full = comet->WorldBounds();
        // The trail has to outlast the 2 seconds below, although its points live for 1, and to
        // shrink with the board.
        comet->HoldGroup(true);
        play.Find("Board")->SetScale(0.5f);
        play.Wait(2);
        EXPECT_LT(Distance(comet->WorldBounds().Size(), full.Size() * 0.5f), 1e-4) << effect;
        // Half of the width 4 is 2, so the top row is empty now, and only the two middle rows are
        // covered.
        EXPECT_TRUE(Picture().starts_with("........|") && Picture().find("ww") != std::string::npos) << Picture();
    }
}

} // namespace
