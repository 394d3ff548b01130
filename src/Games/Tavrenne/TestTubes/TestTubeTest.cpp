/*
 * Builds a tube from a scene description, sends it angles and amounts, and reads the mesh back in
 * world space, to see that the surface is level and, at the pouring angle, as high as the lower
 * side of the lip.
 */
#include "TestTube.h"

#include "Harness/EngineTest.h"

using TestTubeTest = EngineTest;
using namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle;

// The lowest of its two colours is drawn last, so the mesh begins with the whole liquid.
static float TopOfMesh(const TubeLiquid& liquid, int& pointsThere) {
    std::vector<float> heights;
    for (const MeshPoint& point : liquid._Points)
        heights.push_back(liquid.Owner()->ToWorld(point.at).y);
    float top = std::ranges::max(heights);
    // Heights within 0.001 of the top count as equal to it. A level surface gives at least two
    // such points, the ends of its edge.
    pointsThere = static_cast<int>(std::ranges::count_if(heights, [top](float height) { return top - height < 0.001f; }));
    return top;
}

TEST_F(TestTubeTest, TheSurfaceStaysLevelAndReachesTheLipAsItPours) {
    Scene(R"({ "namespace": "KH2_CH5_SC3_PZ5_Test_Tube_Puzzle", "name": "Tube", "SortingGroup": {},
        "SingleTestTubeManager": { "m_TestTube": "./Glass", "m_LiquidMaterial": "./Glass/Liquid", "_LeftPoint": "./Glass/Left",
            "_RightPoint": "./Glass/Right", "_SurfacePointY": "./Glass/Surface" },
        "children": [ { "name": "Glass", "children": [ { "name": "Liquid", "TubeLiquid": {} }, { "name": "Left", "at": [-0.37, 0] },
            { "name": "Right", "at": [0.37, 0] }, { "name": "Surface" } ] } ] })");
    Ref<SingleTestTubeManager> tube = play.Find("Tube")->Get<SingleTestTubeManager>();
    tube->Init(0, {ColorID::RED, ColorID::BLUE});
    for (float amount : {2.0f, 1.5f, 0.5f})
        for (float side : {-1.0f, 1.0f}) {
            SCOPED_TRACE(fmt::format("{} layers, side {}", amount, side));
            int points = 0;
            tube->SendData(side * 40, amount);
            TopOfMesh(*tube->m_LiquidMaterial, points);
            EXPECT_GE(points, 2);
            // A negative angle lowers the right side of the lip and a positive one the left, so
            // the surface has to meet that side.
            tube->SendData(side * tube->PouringAngle(amount), amount);
            EXPECT_NEAR(TopOfMesh(*tube->m_LiquidMaterial, points),
                        (side < 0 ? tube->_RightPoint : tube->_LeftPoint)->Position().y, 0.01f);
        }
}
