/*
 * Tests the HUD inside a running chapter, with short scripts of taps, waits, posted messages and
 * expectations. The fixture adds to ChapterTest a reader for the star counter and a way to
 * register a screen under an id. Several waits are chosen to fall just before or just after the
 * end of an animation, so a changed duration in the HUD or the banner means changing them too.
 */
#include "Chapter/HUD/GameHUD.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/Screens/UISystem.h"
#include "Chapter/Scene/ChapterTest.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Views/GameView.h"
#include "Engine/UI/LayoutGroup.h"

using namespace Quarrow;

namespace {

struct GameHUDTest : ChapterTest {
    int ShownStars() { return std::stoi(GameHUD::Instance()->starCount->_Text); }
    void RegisterScreen(int id) {
        File("screen.json", R"({"template": "ui/screen.json", "UIScreen": {}})");
        UIData::ScreenEntry entry;
        entry._ScreenId = id;
        entry._TemplateReference = "screen.json";
        UISystem::Instance()->UpdateTemplateReference({entry});
    }
};

TEST_F(GameHUDTest, EachFeedbackIsAnsweredOnce) {
    // The letters show the order of the answers: b at once, because a is still up, then a at its
    // end, then c after it is closed.
    std::string answers;
    auto show = [&](std::string name) { GameScene::Instance()->ShowFeedback(name, [&answers, name] { answers += name; }); };
    show("a");
    show("b"); // isn't shown
    // A banner takes 0.5 to come, 2 to stay and 0.5 to leave, 3 in all. So a is still there at 2.9
    // and has answered by 3.1.
    play.RunText("wait 2.9\nexpect Feedback/Text _Text a");
    EXPECT_EQ(answers, "b");
    play.Wait(0.2);
    show("c");
    // At 0.6 c has fully come in. It is then closed twice over, which must still give one answer,
    // and the quick slide of 0.1 is done within the 0.2 that follow.
    play.RunText("wait 0.6\ntap Feedback");
    GameScene::Instance()->OnFeedbackCloseButtonClick();
    play.RunText("wait 0.2\nexpect Feedback inactive");
    EXPECT_EQ(answers, "bac");
    // Longer than a whole showing, so a leftover sequence would have answered again by now.
    play.Wait(4);
    EXPECT_EQ(answers, "bac");
}

TEST_F(GameHUDTest, AFeedbackAndTheNameOfAnItemAreReadTogether) {
    GameScene::Instance()->ShowFeedback("Somebody lost it.");
    play.RunText("post 1004 Coin false\nwait 0.6");
    // The panel's upper edge may not lie above the banner's lower one, or one would cover the
    // other's text.
    EXPECT_LE(At<UIRect>("Info/Panel")->WorldBounds().max.y, At<UIRect>("Feedback")->WorldBounds().min.y);
}

TEST_F(GameHUDTest, AGainIsShownWhenItHasFlownInAndASpendingAtOnce) {
    int before = ShownStars();
    EconomyManager::Instance()->Wallet_AddStars(10);
    Post(key_UI_StoreClosed, true);
    // With the default delay of 3 and flight of 1, the stars land at about 4: the first check
    // comes at 3.7, the second at 4.3.
    play.Wait(3.7);
    EXPECT_EQ(ShownStars(), before);
    play.Wait(0.6);
    EXPECT_EQ(ShownStars(), before + 10);
    EconomyManager::Instance()->Wallet_ConsumeStars(3);
    EXPECT_EQ(ShownStars(), before + 7);
    play.RunText("expect Spent active\nwait 1.1\nexpect Stars/Star active");
}

TEST_F(GameHUDTest, TheHintsBoxFitsATextOfItsOwnSizeEachTime) {
    Ref<UIRect> box = At<UIRect>("Hints/Safe/Box"), text = At<UIRect>("Hints/Safe/Box/Text");
    text->_Anchors = {};
    text->SetSize({620, 84});
    auto height = [&](const char* hint) {
        GameHUD::Instance()->ShowHintText(hint);
        play.Frame();
        return box->Size().y;
    };
    float first = height("Look into the old chest by the door");
    // A short hint in between must leave no trace in the size of the next one.
    height("Here");
    EXPECT_EQ(height("Look into the old chest by the door"), first);
    Ref<LayoutGroup> layout = box->Owner()->Add<LayoutGroup>();
    // The padding is the box's size less the text's, so the margin round the text stays as it was.
    layout->_HighPadding = box->Size() - text->Size();
    layout->_FitsContent = true;
    EXPECT_GT(height("Look into the old chest by the door, and if you find nothing there, under the bed"), first);
}

TEST_F(GameHUDTest, ItStepsAsideOnlyForAScreenThatOpens) {
    EconomyManager::Instance()->_StoreScreenId = 71;
    GameHUD::Instance()->settingsScreenId = 72;
    // Neither screen is registered yet, so neither opens and the HUD has to stay visible.
    play.ExpectError("No screen is registered");
    play.RunText("tap Plus Settings\nwait 2\nexpect HUD _Alpha 1");
    for (auto [id, button, closed] : {std::tuple{71, "Plus", "post 1003 false"}, {72, "Settings", "post 1006"}}) {
        RegisterScreen(id);
        play.Tap(button);
        play.RunStep("until HUD _Alpha 0 within 2");
        UISystem::Instance()->HideScreen();
        play.RunStep(closed);
        play.RunStep("expect HUD _Alpha 1");
    }
}

TEST_F(GameHUDTest, BlockedItAnswersNothing) {
    // Study is entered first because a back tap that got through would show there as a change of
    // view.
    play.RunText("tap Door\nsettle");
    GameScene::Instance()->BlockAllIteraction(true);
    play.RunText("tap Safe/Back Hint\nsettle\nexpect view Study");
    EXPECT_EQ(Count("hints"), 0);
    GameScene::Instance()->BlockAllIteraction(false);
    play.RunText("tap Safe/Back\nsettle\nexpect view Hall");
}

TEST_F(GameHUDTest, AfterABoardTheWayBackIsThereAgain) {
    auto expectAfterBoard = [&](const std::string& back) {
        Run("Play");
        play.RunText("until minigame open\nexpect Safe/Back inactive\npost 15008\nuntil minigame closed");
        play.RunStep("expect Safe/Back " + back);
    };
    Ref<GameView> hall = At<GameView>("Hall");
    expectAfterBoard("inactive"); // this view has none
    hall->_AllowBackButton = true;
    expectAfterBoard("active");
    hall->_AllowBackButton = false;
    play.RunText("tap Clock\nsettle"); // but from a closer look, it is the only way out
    expectAfterBoard("active");
}

TEST_F(GameHUDTest, AnInfoStaysUnlessItHidesItself) {
    // The second info must outlive the hiding planned for the first. The third needs 0.3 + 0.8 +
    // 0.3 = 1.4 with the defaults, so it is gone after 1.6.
    play.RunText(R"(post 1004 first true
                    wait 1
                    post 1004 second false
                    wait 3
                    expect HUD/Info active
                    expect Info/Text _Text second
                    post 1004 third true
                    wait 1.6
                    expect HUD/Info inactive)");
}

} // namespace
