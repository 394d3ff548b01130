/*
 * Drives a chapter with the views Hall, Study and Yard by taps, story blocks and direct calls, and
 * checks where the camera ends, which pictures and sounds remain and whether taps count. Many
 * tests break into a fade or a load with a short wait and then look for what it left behind.
 * IsIgnoring tells whether taps are being ignored, and Darkness how far the screen is faded.
 * Longer waits at the end give sounds and late pictures the time to show a mistake.
 */
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/MiniGames/PuzzleUtils.h"
#include "Chapter/Pictures/AddressedAssets.h"
#include "Chapter/Scene/ChapterTest.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Chapter/Views/GameView.h"
#include "Flow/Block.h"
#include "Flow/Views/CameraManager.h"

#include <fmt/format.h>

using namespace Quarrow;

namespace {

// Darkness is the alpha of the drawable beside the camera manager: 0 is a clear screen.
struct ViewsTest : ChapterTest {
    static float Darkness() { return Flow::CameraManager::Current()->Get<Drawable>()->_Color.a; }
};

TEST_F(ViewsTest, ASubSceneThatIsLeftLetsGoOfItsPicturesAlsoInTheMiddleOfItsLoad) {
    Ref<SpriteRenderer> study = At<SpriteRenderer>("Study/Backdrop"), yard = At<SpriteRenderer>("Yard/Backdrop");
    ASSERT_TRUE(study->_Sprite && PuzzleUtils::GetSpriteFromAddressedList(*At<AddressedSpriteList>("Tools"), "gift"));
    // Study's pictures have to go as soon as Yard is set. Hall is then set before Yard's load can
    // settle, which cuts that load off.
    GameScene::Instance()->SetView(At<GameView>("Yard"));
    EXPECT_FALSE(study->_Sprite);
    GameScene::Instance()->SetView(At<GameView>("Hall"));
    play.Settle();
    // A picture that was still on its way to Yard gets three seconds to turn up wrongly.
    play.Wait(3);
    EXPECT_FALSE(yard->_Sprite);
}

TEST_F(ViewsTest, AViewIsShownWithoutThePicturesThatFail) {
    play.ExpectError("trial/lost.svg");
    // The address leads to no picture, so Yard's load ends with a failure. The camera must arrive
    // at Yard all the same, and taps must count again.
    At<AddressedSprite>("Yard/Backdrop")->_SpriteReference = "trial/lost.svg";
    play.RunText("tap Gate\nsettle\nexpect Camera at 0,40");
    EXPECT_FALSE(IsIgnoring());
}

// Attic stands beside House, whose SubScene gathers only the views below itself. So no sub-scene
// loads Attic's backdrop, and yet it must be there and the loading screen must go.
TEST_F(ViewsTest, AViewOutsideAllSubScenesIsShownToo) {
    play.ExpectError("Attic is in no sub-scene");
    File("trial/house.json", R"({ "template": "chapter/chapter.json", "children": [
        { "template": "chapter/story.json",
          "children": [{ "name": "Up", "Block": [{ "ShowLoadingScreen": true }, { "FadeToGameView": "#attic" }] }] },
        { "name": "House", "SubScene": {}, "children": [{ "template": "chapter/view.json", "name": "Hall" }] },
        { "template": "chapter/view.json", "name": "Attic", "id": "attic", "with": { "backdrop": "trial/yard.svg" } }] })");
    play.RunText("chapter KH/0\ncall Up Run\nuntil LoadingScreen inactive within 5\nsettle\nexpect view Attic");
    EXPECT_TRUE(At<SpriteRenderer>("Attic/Backdrop")->_Sprite);
}

TEST_F(ViewsTest, AViewKeepsItsSoundThroughItsOwnLoadAndNoLonger) {
    auto ambience = VelloSoundManager::GetAmbienceMusicAudio(At<GameView>("Hall")->_AmbientClip);
    // Stopping is asked too, because a sound that is fading out may still be playing.
    EXPECT_TRUE(ambience->IsPlaying() && !ambience->Stopping());
    play.RunText("tap Door\nwait 3");
    EXPECT_FALSE(ambience->IsPlaying());
}

TEST_F(ViewsTest, AViewTakesTheFocusFromTheOneThatHasIt) {
    auto ambience = VelloSoundManager::GetAmbienceMusicAudio(At<GameView>("Hall")->_AmbientClip);
    // Called directly, without moving the camera, so that only the record of the focused view can
    // silence Hall.
    At<GameView>("Study")->InFocus();
    play.Wait(3);
    EXPECT_FALSE(ambience->IsPlaying());
}

// Hall's ambience clip also becomes the music of Hall and Study. After the third view no source
// may hold it, whether it was playing as ambience or as music, so all sources of the world are
// searched.
TEST_F(ViewsTest, TheMusicThatTwoViewsShareDoesntFollowIntoAThird) {
    Ref<SoundClip> music = At<GameView>("Hall")->_AmbientClip;
    At<GameView>("Hall")->_MusicClip = At<GameView>("Study")->_MusicClip = music;
    for (const char* block : {"To hall", "To study", "To yard"})
        Run(block);
    play.Wait(3);
    for (const Ref<SoundSource>& source : World::Current().FindComponents<SoundSource>())
        EXPECT_NE(source->_Clip, music);
}

// Stops a zoom and a change of view in the middle of their fades. Within a second the screen must
// be clear and taps must count, with the camera at the place where the block was leading.
TEST_F(ViewsTest, AStoppedBlockLeavesNeitherTheSwitchOnNorTheScreenDark) {
    for (auto [block, place] : {std::pair{"Zoom", "-3,2"}, {"To study", "40,0"}}) {
        Run(block);
        play.Wait(0.4);
        // Makes sure that the stop falls into the fade. Otherwise the checks after it would prove
        // nothing.
        ASSERT_TRUE(IsIgnoring() && Darkness() > 0.5f) << block;
        At<Flow::Block>(block)->Stop();
        play.Wait(1);
        EXPECT_FALSE(IsIgnoring()) << block;
        EXPECT_EQ(Darkness(), 0) << block;
        play.RunStep(std::string("expect Camera at ") + place);
    }
}

// Alone, the first block would lead to 40,0. The zoom starts 0.3 seconds later and has to win, so
// the camera must end at -3,2 with the screen clear.
TEST_F(ViewsTest, ALaterMoveOfTheCameraTakesOverFromAnEarlierOne) {
    Run("To study");
    play.Wait(0.3);
    Run("Zoom");
    play.RunText("wait 2\nexpect Camera at -3,2");
    EXPECT_EQ(Darkness(), 0);
}

TEST_F(ViewsTest, AChapterThatIsLeftInAFadeComesBackClearAndListening) {
    Run("To study");
    play.Wait(0.4);
    // The scene is replaced in the middle of the fade, and the darkness must be gone at once. The
    // tap on Key afterwards shows that taps count again when the chapter returns.
    Scene("{}");
    EXPECT_EQ(Darkness(), 0);
    play.RunText("chapter KH/0\nexpect view Hall\ntap Key\nexpect Key inactive");
}

// At 1.3 seconds Hall is in view, yet taps must still be ignored: the end of one fade must not
// switch back on what a later one has switched off.
TEST_F(ViewsTest, AFadeDoesNotUndoWhatTheNextOneHasSwitched) {
    Run("Through");
    play.RunText("wait 1.3\nexpect view Hall\nexpect HUD/Safe/Back inactive");
    EXPECT_TRUE(IsIgnoring());
}

TEST_F(ViewsTest, NothingTakesTapsOnTheWayBack) {
    // Note now lies at Study's place, so that the tap just after Back would hit it if taps counted
    // on the way.
    play.Find("Hall/Note")->SetPosition(play.Find("Study")->Position());
    play.RunText("tap Door\nsettle\ntap Safe/Back\nwait 0.1\ntap Note\nsettle\nexpect view Hall\nexpect Letter/Card inactive");
    // Shows that taps count again after the way back, so that the check above isn't met by a game
    // that has gone deaf.
    play.RunText("tap Key\nexpect Key inactive");
}

// All three objects are handed to SetZoomView, and each changes during the zoom: the key is
// collected, the secret appears and the drawer opens. The way back must not restore them to how
// they stood before.
TEST_F(ViewsTest, WhatChangesDuringAZoomStaysSoAfterIt) {
    GameScene::Instance()->SetZoomView(At<Flow::View>("Near"), {}, {},
                                       {play.Find("Hall/Key"), play.Find("Secret"), play.Find("Drawer/Open")});
    play.RunText("wait 0.1\ncall Drawer DoInteraction");
    At<CollectibleObject>("Key")->CollectItem(); // its action shows the secret
    GameScene::Instance()->GetPreviousView();
    play.RunText("expect Hall/Key inactive\nexpect Secret active\nexpect Drawer/Open active");
}

TEST_F(ViewsTest, ContentCanNarrowAWideScreenToTheReferenceShape) {
    // A screen of 1024 by 768 is narrower than 1920 by 1080 and keeps its full width. One of 2400
    // by 1080 is wider and is cut to 1080 * 1920 / 1080 = 1920.
    for (auto [screen, width] : {std::pair{"1024 768", 1024}, {"2400 1080", 1920}}) {
        play.RunText(fmt::format("screen {}\ncall Chapter AdjustViewportRect", screen));
        EXPECT_NEAR(Camera::Main()->Viewport().Size().x, width, 1);
        EXPECT_NEAR(Camera::UI()->Viewport().Size().x, width, 1);
    }
    // The screen is still 2400 wide, so the full width must return once the chapter is gone.
    Scene("{}");
    EXPECT_EQ(Camera::UI()->Viewport().Size().x, 2400) << "the home page has the chapter's bars";
}

// Saves the id of a view that doesn't exist. The next start of the chapter must report it and open
// Hall instead.
TEST_F(ViewsTest, ASavedViewThatIsGoneLeadsToTheStart) {
    play.ExpectError("View with uid Attic not found");
    GameScene::Instance()->SetViewId("Attic");
    play.RunText("quit\nchapter KH/0\nexpect view Hall");
}

TEST_F(ViewsTest, TheChaptersEndIsRecordedAndTheSceneListensNoMore) {
    play.ExpectError("No screen is registered with the id 77");
    // No screen has this id, so the chapter's end runs into an error. The chapter must be recorded
    // as completed even so, and the tap on Key must do nothing.
    GameScene::Instance()->_ChapterCompleteScreenID = 77;
    GameScene::Instance()->OnChapterComplete();
    play.RunText("wait 2\nexpect MessageBox active");
    UISystem::Instance()->HideScreen(); // it offers a retry, and would take the tap
    play.RunText("tap Key\nexpect Key active");
    EXPECT_EQ(UserGameData::Instance()->pProgression().completedChapters, std::vector{0});
}

} // namespace
