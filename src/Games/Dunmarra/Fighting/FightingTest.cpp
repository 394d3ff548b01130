/*
 * Tests the draw of numbers and the turning effects, the latter in small scenes built from text,
 * once for each of two namespaces and their component names. This also shows that the registered
 * names lead to working components.
 */
#include "Games/Dunmarra/Fighting/Effects.h"
#include "Games/Dunmarra/Fighting/Fight.h"

#include "Harness/EngineTest.h"

using FightingTest = EngineTest;

TEST_F(FightingTest, ADrawTakesWhatFitsAndRelaxesWhenNothingDoes) {
    struct Case {
        std::set<int> fits, willDo, drawn;
    };
    // The first case has numbers that fit, so 0 is never drawn though it would do; the second
    // falls back on those that will do; the third takes any of the four.
    for (const Case& given : {Case{{1, 3}, {0, 1}, {1, 3}}, Case{{}, {0, 2}, {0, 2}}, Case{{}, {}, {0, 1, 2, 3}}}) {
        auto fits = [&](int number) { return given.fits.contains(number); };
        auto willDo = [&](int number) { return given.willDo.contains(number); };
        std::set<int> drawn;
        // Enough draws that each possible number turns up almost surely: with four equally likely
        // ones, a given number is missed about once in 100000 runs.
        for (int i = 0; i < 40; i++)
            drawn.insert(Games::Fighting::Draw("symbol", 4, fits, willDo));
        EXPECT_EQ(drawn, given.drawn);
    }
}

TEST_F(FightingTest, EffectsTurnTheirObjects) {
    for (auto [fight, ending] : {std::pair("com.quarrow.dunmarra.ch3.fightingminigame", "fightingminigame"),
                                 std::pair("DQ_CH8_SC3_PZ7_Boss_MiniGame", "")}) {
        Scene(fmt::format(R"({{ "name": "Board", "namespace": "{0}", "children": [
            {{ "name": "Wheel", "rotation{1}": {{ "zRotation": 1 }} }},
            {{ "name": "Spark", "randomParticleRotation{1}": {{ "z": true }} }},
            {{ "name": "Dome", "ReverseNormals{1}": {{}},
               "MeshRenderer": {{ "_Points": [{{}}, {{}}, {{}}], "_Triangles": [0, 1, 2] }} }} ] }})",
                          fight, ending));
        // One second holds about 60 steps, and starting adds one at once, hence 61. The second
        // wait shows that the wheel stands still after clickOff.
        play.RunText("wait 1\ncall Wheel clickOff\nwait 1\nexpect Wheel angle 61 +- 2\nexpect Dome _Triangles 1,0,2");
        Ref<Object> spark = play.Find("Spark");
        float first = spark->LocalAngle();
        spark->SetActive(false);
        spark->SetActive(true);
        EXPECT_NE(spark->LocalAngle(), first);
        // Only z is switched on, so neither activation may tilt the spark.
        EXPECT_EQ(spark->Tilt(), Vec2());
    }
}
