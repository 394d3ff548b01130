/*
 * Runs the loading and waiting screens inside the app and checks what is visible by the names of
 * the active objects. The cases cover the look chosen for each game, screens that their files hide
 * at first, the order in which a scene creates covers and the app, and taps while the scene's
 * input is off.
 */
#include "App/Loading/LoadingScreen.h"

#include "App/Loading/WaitingScreen.h"
#include "App/MainApp/MainApp.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

namespace {

using LoadingScreenTest = AppTest;
using enum LoadingScreen::LoadingType;

// Joins the names of the active children in their order, each followed by a space. Children of a
// hidden parent don't count, so a hidden screen gives an empty text.
std::string Seen(Ref<Object> parent) {
    std::string names;
    for (const Ref<Object>& child : parent->Children())
        if (child->IsActive())
            names += child->Name() + " ";
    return names;
}

TEST_F(LoadingScreenTest, ShowsWhatIsAskedForInTheLookOfTheGame) {
    Ref<LoadingScreen> screen = LoadingScreen::Instance();
    for (GameMode mode : {GameMode::OZ, GameMode::KH, GameMode::BX, GameMode::NW, GameMode::DQ, GameMode::KH2}) {
        MainApp::Instance()->SelectedGameMode = mode;
        screen->Show(Main, false);
        EXPECT_EQ(Seen(screen->mainPanel), GameIdOf(mode) + " Tip ");
        EXPECT_NE(screen->loadingText->_Text, "");
    }
    // With a panel of its own for sub scenes, the names tell the two types apart. They also show
    // that the bar and the black backdrop exclude each other.
    screen->subScenePanel = Object::Create("Subscene", screen->Owner());
    for (const auto& [type, black, seen] : {std::tuple(Main, false, "Main Bar "),
                                            {Main, true, "Black Main "},
                                            {Subscene, false, "Bar Subscene "},
                                            {Subscene, true, "Black Subscene "}}) {
        screen->Show(type, black);
        EXPECT_EQ(Seen(screen->Owner()), seen);
    }
    // Two games now share one background. It must survive the hiding of the other looks, whichever
    // of the two is selected.
    screen->mBgImage_NW = screen->mBgImage_KH;
    for (GameMode mode : {GameMode::NW, GameMode::KH}) {
        MainApp::Instance()->SelectedGameMode = mode;
        screen->Show();
        EXPECT_EQ(Seen(screen->mainPanel), "KH Tip ");
    }
    // One missing background is enough to bring up the shell's. The one of KH stays visible from
    // the last call, because in this case no game's background is switched off.
    screen->mBgImage_NW = nullptr;
    screen->Show();
    EXPECT_EQ(Seen(screen->mainPanel), "Hexmoor KH Tip ");
    screen->mBgImage_NW = screen->mBgImage_KH;
    MainApp::Instance()->SelectedGameMode = GameMode::KH2;
    // Without tips the tip's root is hidden, but the game's own bar must still be the one that
    // moves.
    screen->loadingTipsData_TQ = nullptr;
    screen->Show(Main, false);
    screen->UpdateProgress(0.4f);
    EXPECT_EQ(screen->mProgressSlider_TQ->_Value, 0.4f);
    EXPECT_EQ(Seen(screen->mainPanel), "KH2 ");
    screen->Hide();
    EXPECT_EQ(Seen(screen->Owner()), "");
}

// Puts both screens into files that hide them. The files have to be written before StartApp, and
// every "." points to the object itself, so one object serves as all parts of the loading screen.
struct HiddenScreensTest : AppTest {
    void SetUp() override {
        File("ui/waiting_screen.json", R"({"name": "Spinner", "active": false, "WaitingScreen": {}})");
        File("ui/loading_screen.json", R"({"name": "Curtain", "active": false, "Label": {}, "LoadingScreen": {"loadingText": ".",
            "loadingTextRoot": ".", "mainPanel": ".", "subScenePanel": ".", "blackOverlayBG": "."}})");
        StartApp();
    }
};

TEST_F(HiddenScreensTest, AreThereWhenTheyAreNeeded) {
    Scene("{}");
    EXPECT_TRUE(LoadingScreen::Instance() && WaitingScreen::Instance());
    EXPECT_FALSE(WaitingScreen::Instance()->IsActive());
}

// MainApp is the scene's last object here, so the spinner and the film exist before it. Its
// switching on of covers mustn't bring back what has already hidden itself.
TEST_F(EngineTest, WhatHidesItselfStaysHiddenIfTheAppIsCreatedAfterIt) {
    Scene(R"({"objects": [
        {"name": "Spinner", "WaitingScreen": {}},
        {"name": "Film", "VideoPlayer": {}, "Button": {}, "InGameVideoPlayer": {"player": ".", "ui": ".", "closeButton": "."}},
        {"name": "App", "MainApp": {}}]})");
    for (const char* cover : {"Spinner", "Film"})
        EXPECT_FALSE(world.Find(cover)->IsActive()) << cover;
}

TEST_F(LoadingScreenTest, NoTapGetsThroughWhileTheScenesInputIsOff) {
    // This picture has LiveInput as well, so it could take the tap if a cover didn't lie in front
    // of it.
    Scene(R"({"name": "Screen", "Canvas": {}, "Image": {}, "LiveInput": {}})");
    Pointer::Current().SetSceneInput(false);
    for (const Ref<Object>& cover : {LoadingScreen::Instance()->Owner(), WaitingScreen::Instance()->Owner()}) {
        cover->SetActive(true);
        play.Frame();
        EXPECT_TRUE(Pointer::Current().Under({960, 540})->IsBelow(cover.Get()));
        cover->SetActive(false);
    }
}

} // namespace
