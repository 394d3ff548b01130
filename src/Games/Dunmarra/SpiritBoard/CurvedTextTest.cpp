/*
 * A bent text is compared with a straight one of the same letters and size, so the differences
 * come from WarpText alone.
 */
#include "CurvedText.h"

#include "Harness/EngineTest.h"

using CurvedTextTest = EngineTest;

TEST_F(CurvedTextTest, EachLetterStandsOnTheLineAndLeansWithIt) {
    Scene(R"({ "namespace": "com.Quarrow.DQ.OuijaBoardPuzzle", "objects": [
        { "name": "Straight", "Label": { "_Text": "OOO", "_FontSize": 1 } },
        { "name": "Bent", "Label": { "_Text": "OOO", "_FontSize": 1 }, "WarpText": { "CurveScale": 3, "VertexCurve": [[0, 0], [0.75, 1], [1, 1]] } } ] })");
    const TextLayout& straight = play.Find("Straight")->Get<Label>()->Layout();
    const TextLayout& bent = play.Find("Bent")->Get<Label>()->Layout();
    auto edge = [](const Glyph& glyph) { return glyph.corners[3] - glyph.corners[0]; };
    auto foot = [](const Glyph& glyph) { return (glyph.corners[0] + glyph.corners[3]) / 2; };
    // The curve reaches 1 at 0.75 of the width, and the scale makes that 3, so the slope is 3 /
    // 0.75 = 4 per width. The middle letter, at 0.5, is lifted by 0.5 / 0.75 * 3 = 2.
    float slope = 4 / straight.bounds.Size().x;
    EXPECT_NEAR(foot(bent.glyphs[1]).y - foot(straight.glyphs[1]).y, 2, 0.05); // half way: two thirds of the slope's height
    EXPECT_NEAR(edge(bent.glyphs[1]).y / edge(bent.glyphs[1]).x, slope, 0.05 * slope);
    EXPECT_NEAR(foot(bent.glyphs[2]).y - foot(straight.glyphs[2]).y, 3, 0.01); // beyond it, the line is level
    EXPECT_NEAR(edge(bent.glyphs[2]).y, 0, 0.01);
}
