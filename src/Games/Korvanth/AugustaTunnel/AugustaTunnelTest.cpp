/*
 * Checks which pieces the light search leaves lit on small boards with forks, dead ends and rings.
 * Each test describes its pieces as rows of text, and LitPieces builds a scene from them, starts
 * the search and returns the names of the lit pieces. The distances between the ends decide what
 * the light can reach, so moving a place by a tenth may change what a test covers.
 */
#include "AugustaTunnel.h"

#include "Harness/EngineTest.h"

namespace Quarrow::Puzzles::AugustaTunnelLightPuzzle {

class TunnelSearchTest : public EngineTest {
protected:
    // Each piece has two ends: a place and the way that it faces. The light leads from Start to one goal after another.
    std::string LitPieces(const std::string& pieces, const std::string& priority = "UP",
                          const std::string& goals = R"("./Goal")") {
        // The repeat makes one piece from each row: name, place and way of End1, then place and
        // way of End2. The goals go in as raw text with their quotes, so that one argument can
        // hold several. Every Light starts inactive, so one that is active later was lit by the
        // search.
        Scene(R"({ "name": "Board", "Group": {}, "namespace": "Quarrow.Puzzles.AugustaTunnelLightPuzzle",
            "AugustaTunnelLightPuzzleManager": {},
            "children": [ { "name": "Way", "ConnectionController": { "LightConnectins": ["./Start", )" +
              goals + R"(], "priorityDirections": [")" + priority + R"(", ")" + priority +
              R"("] }, "children": [ { "repeat": [)" + pieces +
              R"(], "name": "{value.0}",
                "Connection": { "spriteRenderer": "./Light", "point1": "./End1", "point2": "./End2" }, "children": [
                    { "name": "Light", "active": false, "SpriteRenderer": {} },
                    { "name": "End1", "at": "{value.1}", "layer": "End", "CircleCollider": 0.04, "ControlPoint": "{value.2}" },
                    { "name": "End2", "at": "{value.3}", "layer": "End", "CircleCollider": 0.04, "ControlPoint": "{value.4}" }
                ] } ] } ] })");
        play.Find("Way")->Get<LightSearch::ConnectionController>()->ShowWay();
        // The game runs on for a moment, so that what ShowWay starts can take effect before the
        // lights are read.
        play.Wait(0.2);
        std::string lit;
        // Names are collected in the order of the rows, not in that of the light, and each is
        // followed by a blank. Expected strings therefore end in a blank too.
        for (const Ref<Object>& piece : play.Find("Way")->Children())
            if (piece->Child("Light")->IsActive())
                lit += piece->Name() + " ";
        return lit;
    }
};

// Both branches begin to the right of the source: one leads up to nowhere, the other down to the goal.
static const std::string cFork = R"(["Start", [0, 0], "RIGHT", [-1, 0], "LEFT"], ["Up", [0.25, 0], "LEFT", [1, 1], "UP"],
    ["Down", [0.38, 0], "LEFT", [1, -1], "DOWN"])";

TEST_F(TunnelSearchTest, FromADeadEndItGoesBackToTheFork) {
    // Up comes first by priority but ends at [1, 1]. Down ends at [1, -1], 0.3 above the goal's
    // first end, and Up must be dark again.
    EXPECT_EQ(LitPieces(cFork + R"(, ["Goal", [1, -1.3], "UP", [1, -2], "DOWN"])"), "Start Down Goal ");
}

TEST_F(TunnelSearchTest, WithoutAWayTheLightRunsToTheLastDeadEnd) {
    std::string goal = R"(, ["Goal", [5, 5], "UP", [5, 4], "DOWN"])";
    // The branch that has priority is tried first and given up, so the other one stays lit.
    EXPECT_EQ(LitPieces(cFork + goal, "UP"), "Start Down ");
    EXPECT_EQ(LitPieces(cFork + goal, "DOWN"), "Start Up ");
    EXPECT_EQ(LitPieces(R"(["Start", [0, 0], "RIGHT", [-1, 0], "LEFT"])" + goal), "Start ");
}

TEST_F(TunnelSearchTest, TheLightStopsShortOfAPieceWhoseTurnIsLater) {
    // Last lies on the way to Goal but is listed after it, so the light ends at Down although the
    // way through Last and More would lead on.
    EXPECT_EQ(LitPieces(cFork + R"(, ["Last", [1, -1.3], "UP", [1, -2], "DOWN"], ["More", [1, -2.3], "UP", [1, -3], "DOWN"],
        ["Goal", [1, -3.3], "UP", [1, -4], "DOWN"])",
                        "UP", R"("./Goal", "./Last")"),
              "Start Down ");
}

// From the goal, a way leads back to the beginning.
TEST_F(TunnelSearchTest, FromAGoalItRunsOnButNotThroughLitPieces) {
    std::string ring = R"(["Start", [0, 0], "RIGHT", [-1, 0], "LEFT"], ["There", [0.3, 0], "LEFT", [2, 0], "RIGHT"],
        ["Goal", [2.3, 0], "LEFT", [0.6, 0], "LEFT"], ["Side", [2.38, 0], "LEFT", [4, 1], "UP"],
        ["Last", [9, 9], "UP", [9, 8], "DOWN"])";
    // The goal's far end at 0.6 faces back to There and Start, which are lit already, so the light
    // ends with the goal.
    EXPECT_EQ(LitPieces(ring, "UP", R"("./Goal", "./Last")"), "Start There Goal ");
    // Out begins at 0.45, between the goal's far end at 0.6 and the lit piece at 0.3, and gives
    // the light a way on.
    EXPECT_EQ(LitPieces(ring + R"(, ["Out", [0.45, 0], "LEFT", [3, 1], "UP"])", "LEFT", R"("./Goal", "./Last")"),
              "Start There Goal Out ");
}

TEST_F(TunnelSearchTest, ARingComesToAnEndWhereItCloses) {
    std::string ring = R"(["Start", [0, 0], "RIGHT", [-1, 0], "LEFT"], ["There", [0.3, 0], "LEFT", [2, 0], "RIGHT"],
        ["Back", [2.3, 0], "LEFT", [0.3, 0.3], "DOWN"])";
    // Back ends at [0.3, 0.3] and faces down on the end of There at [0.3, 0]. With the ring
    // closed, not even Start stays lit.
    EXPECT_EQ(LitPieces(ring + R"(, ["Goal", [5, 5], "UP", [5, 4], "DOWN"])"), "");
    // A goal just 0.1 beyond the point where the ring closes makes no difference.
    EXPECT_EQ(LitPieces(ring + R"(, ["Goal", [0.3, -0.1], "UP", [0.3, -2], "DOWN"])"), "");
}

TEST_F(TunnelSearchTest, FromARingItFindsTheWayOut) {
    // Back begins at 2.3 and leads round to the start, while Exit begins behind it at 2.45. The
    // search has to drop Back and take Exit, so Back is not among the lit pieces.
    EXPECT_EQ(LitPieces(R"(["Start", [0, 0], "RIGHT", [-1, 0], "LEFT"], ["There", [0.3, 0], "LEFT", [2, 0], "RIGHT"],
        ["Back", [2.3, 0], "LEFT", [0.2, 0], "LEFT"], ["Exit", [2.45, 0], "LEFT", [3, 1], "UP"],
        ["Goal", [3, 1.3], "DOWN", [3, 3], "UP"])"),
              "Start There Exit Goal ");
}

// The first branch of each fork is a dead end, and the second one leads round.
TEST_F(TunnelSearchTest, ItGivesUpARingOfForks) {
    // Round ends at [2, 0], where Side at 2.25 is a dead end and the far end of Start at 2.38
    // closes the ring. What stays lit is the first dead end, Up.
    EXPECT_EQ(LitPieces(R"(["Start", [0, 0], "RIGHT", [2.38, 0], "LEFT"], ["Up", [0.25, 0], "LEFT", [1, 1], "UP"],
        ["Round", [0.38, 0], "LEFT", [2, 0], "RIGHT"], ["Side", [2.25, 0], "LEFT", [3, 1], "UP"],
        ["Goal", [5, 5], "UP", [5, 4], "DOWN"])"),
              "Start Up ");
}

} // namespace Quarrow::Puzzles::AugustaTunnelLightPuzzle
