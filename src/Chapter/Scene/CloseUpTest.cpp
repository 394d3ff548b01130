/*
 * Plays through close-ups from opening to closing, with scripts that tap and compare, and story
 * blocks such as Read and Look that open the cards. A card closes by a tap beside it, by back, by
 * a change of view or by Hide. The checks after that are about what the close leaves behind: the
 * view, the spot, colliders and scene input.
 */
#include "Chapter/Scene/ChapterTest.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Scene/ScenePopUp.h"
#include "Chapter/SceneObjects/SerializedSceneObject.h"
#include "Engine/Drawing/Screen.h"
#include "Flow/SceneObjects.h"

using namespace Quarrow;

namespace {

using CloseUpTest = ChapterTest;

TEST_F(CloseUpTest, ItGrowsFromItsSpotAndATapBesideItClosesIt) {
    play.RunText(R"(tap Note
                    expect Letter/Card at 3,2 +- 0.5
                    settle
                    expect message 16000 Card
                    expect Letter/Card at 0,0
                    tap Letter/Card
                    expect Letter/Card scale 1
                    tap Gate@0,0
                    wait 0.1)");
    // Caught in the middle of closing: the card is still in the list, which only OnPopupClosed
    // clears after a tap, but it has no name any more because isPopupOpened() is already false.
    EXPECT_TRUE(GameScene::Instance()->IsPopupOpen());
    EXPECT_EQ(GameScene::Instance()->GetOpenPopupName(), "");
    play.RunText(
        "settle\nexpect Letter/Card inactive\nexpect view Hall\nexpect Note ClickEnabled true\ntap Key\nexpect Key inactive");
    EXPECT_EQ(Count("hidden"), 1);
    EXPECT_FALSE(GameScene::Instance()->IsPopupOpen());
}

TEST_F(CloseUpTest, ASmallOneLetsNoTapsPassEither) {
    play.Find("Photo")->SetScale(0.2f);
    Run("Look");
    play.RunText("settle\ntap Gate@0,0\nsettle\nexpect Photo/Card inactive\nexpect view Hall");
}

TEST_F(CloseUpTest, WhatContainsItTakesNoMoreTapsUnlessItIsASpot) {
    Ref<BoxCollider> around = play.Find("Letter")->Get<BoxCollider>();
    around->SetEnabled(true); // as its file may have it
    Run("Read");
    play.RunText("settle\ntap Gate@0,0\nsettle\nexpect Letter/Card inactive\nwait 1");
    // A plain collider around the card stays off after the close. In the second round the same
    // object is a Clickable2D, and there it must be on again.
    EXPECT_FALSE(around->IsEnabled());
    around->SetEnabled(true);
    around->Owner()->Add<Flow::Clickable2D>();
    Run("Read");
    play.RunText("settle\ntap Gate@0,0\nsettle\nexpect Letter/Card inactive");
    EXPECT_TRUE(around->IsEnabled());
}

TEST_F(CloseUpTest, ASpotThatTheStoryHasSwitchedOffMeanwhileStaysOff) {
    play.RunText("tap Note\nsettle");
    // The spot is switched off while its card is open, so the close must not simply put back the
    // state from before the opening.
    At<SerializedSceneObject>("Note")->UpdateState(SerializedSceneObject::Operation::DisableClick, ExecutionMode::Execute);
    play.RunText("tap Gate@0,0\nsettle\nexpect Letter/Card inactive\nexpect Note ClickEnabled false");
}

TEST_F(CloseUpTest, ARefusedOpeningLetsItsBlockGoOn) {
    Run("Read");
    play.Wait(0.6);
    Run("Look"); // too soon after the other card
    // Both blocks have gone on, though the second card never opens. A block left waiting for it
    // would give 1.
    EXPECT_EQ(Count("went_on"), 2);
    play.RunText("wait 2\nexpect Photo/Card inactive");
}

TEST_F(CloseUpTest, BackClosesTheUppermostAndLeavingTheViewAll) {
    play.RunText(R"(tap Note
                    wait 2
                    call Look Run
                    settle
                    expect Photo/Card active
                    back
                    settle
                    expect Photo/Card inactive
                    expect Letter/Card active
                    call Look Run
                    settle
                    call "To study" Run
                    settle
                    expect Photo/Card inactive
                    expect Letter/Card inactive)");
}

TEST_F(CloseUpTest, ACloseWaitsForTheOpeningAndLeavesInputAsTheStorySetsIt) {
    Run("Read");
    Run("Put away");
    // The close is asked for during the opening, yet at 0.9 the card is still there with its
    // message complete. By 1.2 it is gone.
    play.RunText("wait 0.9\nexpect message 16000 Card\nexpect Letter/Card active\nwait 0.3\nexpect Letter/Card inactive");
    EXPECT_EQ(Count("went_on"), 2);
    EXPECT_FALSE(Pointer::Current().HasSceneInput());
}

TEST_F(CloseUpTest, BackClosesItAndLeavesTheViewAlone) {
    play.RunText(
        "tap Door\nsettle\ncall Read Run\nsettle\ntap Safe/Back\nsettle\nexpect Letter/Card inactive\nexpect view Study");
}

TEST_F(CloseUpTest, ItCanShowWhatLiesElsewhereAndCloseOnlyByItsCross) {
    // Sheet has a path of its own outside Plan/Card, yet it must appear and go with the card.
    At<ScenePopUp>("Plan/Card")->Show(0.5f, {});
    play.RunText(R"(settle
                    expect Sheet scale 1
                    tap Gate@0,0
                    settle
                    expect Sheet active
                    tap Cross
                    settle
                    expect Plan/Card inactive
                    expect Sheet inactive)");
}

TEST_F(CloseUpTest, ItCanBeMadeToFitWideScreens) {
    Ref<ScenePopUp> card = At<ScenePopUp>("Letter/Card");
    card->_ScaleWithResolution = true;
    // At a height of 1000 these are the shapes 2, 1.5 and 1.333. The size changes before each
    // Show.
    for (auto [width, scale] : {std::pair{2000.f, 0.889f}, {1500.f, 0.84f}, {1333.f, 1.f}}) {
        Screen::Current().SetSize({width, 1000});
        card->Show(0.1f, {});
        play.Wait(1);
        EXPECT_NEAR(card->Owner()->Scale().x, scale, 0.001f);
        card->Hide();
        play.Wait(1);
    }
}

} // namespace
