/*
 * Checks the layout components in small scenes written as JSON: the scaling components on three
 * screen shapes, the placing of grid cells, and the scrolling of labels by language. Each test
 * builds its scene, lets frames or time pass, and compares the resulting sizes and positions.
 */
#include "App/Localization/LocalizationTable.h"
#include "App/Screens/AspectRatio.h"
#include "App/Screens/UISystem.h"
#include "Engine/Drawing/Screen.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

namespace {

using LayoutTest = AppTest;

TEST_F(LayoutTest, ScalesFollowTheShapeOfTheScreen) {
    struct Case {
        Vec2 screen;
        bool fourByThree;
        float withResolution, tablet, scaler, filler, viewport;
    };
    // The shapes are 4:3 (2048 / 1536 = 1.33), 16:10 (1.6) and 2:1. Only the widest one narrows
    // the viewport.
    for (const Case& c :
         {Case{{2048, 1536}, true, 2.655f, 0.5f, 0.85f, 1.2f, 1}, Case{{2560, 1600}, false, 2.2125f, 1, 0.85f, 1, 1},
          Case{{2000, 1000}, false, 1.77f, 1, 0.93f, 1.08f, 0.9005f}}) {
        Screen::Current().SetSize(c.screen);
        Scene(R"({ "objects": [{ "name": "A", "scale": 2, "ScaleWithResolution": {}, "UIViewportScale": {} },
            { "name": "B", "TabletResolution": [0.5, 0.5] }, { "name": "C", "SpriteRenderer": "ui/art/fill.svg", "ScreenScaler": {} },
            { "name": "D", "SpriteRenderer": { "_Sprite": "ui/art/fill.svg", "_Size": [20, 12] }, "ScreenFiller": {} }] })");
        play.Frame();
        EXPECT_EQ(AspectRatioChecker::IsAspectRatioFourByThree(), c.fourByThree);
        EXPECT_NEAR(play.Find("A")->Scale().y, c.withResolution, 0.001);
        EXPECT_EQ(play.Find("B")->Scale().x, c.tablet);
        EXPECT_NEAR(play.Find("C")->Scale().x, c.scaler, 0.001);
        EXPECT_NEAR(play.Find("D")->Scale().x, c.filler, 0.001);
        EXPECT_NEAR(Camera::UI()->_ViewportSize.x, c.viewport, 0.001);
        // While a screen is shown, the camera takes the full width. Hiding it brings the centred
        // strip back: at a width of 0.9005 its corner lies at (1 - 0.9005) / 2 = 0.04975.
        UISystem::Instance()->EventShowScreen.Raise();
        EXPECT_EQ(Camera::UI()->Viewport().Size(), c.screen);
        UISystem::Instance()->EventHideScreen.Raise(true);
        EXPECT_NEAR(Camera::UI()->_ViewportCorner.x, (1 - c.viewport) / 2, 0.001);
        // The size changes while the scene is running, so the viewport has to follow without a new
        // scene.
        Screen::Current().SetSize({1080, 1080});
        play.Frame();
        EXPECT_EQ(Camera::UI()->Viewport().Size(), (Vec2{1080, 1080})); // of the unfolded phone
    }
}

TEST_F(LayoutTest, TheTenthCellOfTheGridBeginsAFourthRow) {
    Scene(R"({ "name": "Grid", "UIRect": { "_Size": [350, 200], "_Pivot": [0, 1] },
        "DynamicGridLayout": { "_Spacing": [10, 20], "_LowPadding": [30, 0], "_HighPadding": [0, 10] },
        "children": [{ "repeat": 10, "name": "{i}", "UIRect": {} }] })");
    play.Frame();
    // Width: (350 - 2 * 10 - 30) / 3 = 100. Height: (200 - 2 * 20 - 10) / 3 = 50.
    EXPECT_EQ(At<UIRect>("Grid/0")->Size(), (Vec2{100, 50}));
    // Index 5 is column 2, row 1. x = 30 + 2 * 110 + 50 = 300 and y = -60 - 70 + 25 = -105, where
    // 50 and 25 lead to the cell's central pivot.
    EXPECT_EQ(play.Find("Grid/5")->LocalPosition(), (Vec2{300, -105}));
    EXPECT_EQ(play.Find("Grid/9")->LocalPosition(), (Vec2{80, -245}));
}

TEST_F(LayoutTest, LabelsScrollOnlyInLanguagesWithLongWords) {
    Scene(R"({ "name": "Sign", "children": [{ "repeat": 3, "name": "{i}" }], "TextScroller": { "researchText": "./0",
        "reactorText": "./1", "rocketText": "./2", "rocketTextStart": [1, 0], "rocketTextEnd": [-0.25, 0] } })");
    // In Russian the label runs from 0 to about -0.25 in half a second, jumps to 1 and comes down
    // to about 0.75 in the other half. German comes after it to show that the label returns to
    // rest.
    for (const auto& [code, x] : {std::pair("en", 0.0), {"ru", 0.75}, {"de", 0.0}}) {
        LocalizationTable::Instance()->SetActiveLanguage(code);
        play.Wait(1);
        EXPECT_NEAR(play.Find("Sign/2")->LocalPosition().x, x, 0.03) << code;
    }
}

} // namespace
