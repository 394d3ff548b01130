/*
 * Runs the screen system in a small app: screens, their popups, message boxes, the back key and
 * the exit question. SetUp writes three screen files and enters a scene that registers them under
 * the ids 1 to 3. The tests then open and close screens through ui and compare the stack, written
 * as text, with what they expect. Answers of boxes gather in one string, so that their order is
 * checked along with their results.
 */
#include "App/Base/CheckProgressState.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Loading/LoadingScreen.h"
#include "App/Screens/ConfirmationPopup.h"
#include "App/Screens/UISystem.h"
#include "Engine/Input/BackKey.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

namespace {

class ScreensTest : public AppTest {
protected:
    // The app has to run before UISystem has an instance, and the files have to exist before the
    // scene that names them is entered.
    void SetUp() override {
        StartApp();
        ui = UISystem::Instance();
        for (std::string name : {"A", "B", "C"})
            File(name + ".json", R"({ "template": "ui/screen.json", "UIScreen": {}, "name": ")" + name + "\" }");
        Enter(0);
    }
    // Loads a scene that registers A, B and C as 1, 2 and 3 and shows the screen with the id
    // first; 0 shows none. The doubled braces are format's escapes, while the list of screens is
    // an argument and keeps its single ones.
    void Enter(int first) {
        Scene(fmt::format(R"({{ "name": "UI", "CheckProgressState": {{}}, "UIData": {{ "_ShowOnAwake": {}, "_Screens": {} }} }})",
                          first, R"({ "repeat": ["A", "B", "C"], "_ScreenId": "{i+1}", "_TemplateReference": "{value}.json" })"));
        play.Frame();
    }
    // "1@50(2@51)": ids and orders, popups in brackets.
    static std::string Text(const std::vector<Ref<UIScreen>>& screens) {
        // Popups are written by the same function, so popups of popups would get brackets of their
        // own.
        std::string text;
        for (const Ref<UIScreen>& screen : screens) {
            text += fmt::format("{}{}@{}", text.empty() ? "" : " ", screen->pId(), screen->Get<Canvas>()->_Order);
            if (!screen->ChildScreens().empty())
                text += "(" + Text(screen->ChildScreens()) + ")";
        }
        return text;
    }
    std::string Stack() const { return Text(ui->GetActiveScreens()); }
    // An answer is noted as title and result, so OK on box "a" adds "a1 ".
    Ref<GenericMessageBox> Box(const std::string& title, bool back = false, int64_t type = UISystem::MB_OK) {
        auto note = [this, title](int result) { answers += fmt::format("{}{} ", title, result); };
        return ui->ShowModalMessageBox(title, "Text", type, "OK", "No", note, 100, back);
    }
    void Tap(Ref<Button> button) {
        play.Frame();
        play.Tap(button->Owner());
    }

    Ref<UISystem> ui;
    std::string answers;
};

TEST_F(ScreensTest, ScreensAndPopupsStackAndClose) {
    std::string told;
    // Notes each message as a sign and an id: "+2" for screen 2 shown, "-2" for it hidden.
    Messages::Current().SetTap([&](int key, const PayloadTypes&, void* const* values) {
        if (key == key_ShowHideUIScreen.number)
            told += fmt::format("{}{}", *static_cast<bool*>(values[0]) ? '+' : '-', *static_cast<int*>(values[1]));
    });
    // An "s" is a showing, "h" a hiding after which screens are left, and "H" the hiding of the
    // last one.
    ui->EventShowScreen.Listen(ui, [&] { told += "s"; });
    ui->EventHideScreen.Listen(ui, [&](bool left) { told += left ? "h" : "H"; });
    // Each step has an action, the stack after it and the events it causes. With 2 on top, Show(3)
    // and ShowPopup(3) both add popups to it and send no message. HideScreen(true) then takes only
    // the box, the newest popup, and returns 2, the screen still on top. HideScreen(false) takes
    // screen 2 with both popups, which gives "hh-2h", and returns 1.
    const std::tuple<std::function<void()>, std::string, std::string> steps[] = {
        {[&] { EXPECT_EQ(ui->HidePopup(), -1); }, "", ""},
        {[&] { ui->Show(1); }, "1@50", "s+1"},
        {[&] { ui->Show(1), ui->ShowScreen(1); }, "1@50", ""},
        {[&] { ui->ShowScreen(2); }, "1@50 2@51", "s+2"},
        {[&] { ui->Show(3), ui->ShowPopup(3); }, "1@50 2@51(3@52 3@53)", "ss"},
        {[&] { Box("a"); }, "1@50 2@51(3@52 3@53 9999@102)", "s"},
        {[&] { EXPECT_EQ(ui->HideScreen(true), 2); }, "1@50 2@51(3@52 3@53)", "h"},
        {[&] { EXPECT_EQ(ui->HideScreen(false), 1); }, "1@50", "hh-2h"},
        {[&] { EXPECT_EQ(ui->HideScreen(true), 0); }, "", "-1H"},
        {[&] { Box("b"); }, "9999@100", "+9999"},
        {[&] { ui->HideScreen(true), ui->HideScreen(true); }, "", "-9999H"},
    };
    for (const auto& [act, stack, heard] : steps) {
        act();
        play.Frame();
        EXPECT_EQ(Stack(), stack);
        // Emptied here, so that the next step is compared with its own events alone.
        EXPECT_EQ(std::exchange(told, ""), heard) << stack;
    }
    // Closed screens are gone from the world, not just hidden.
    EXPECT_TRUE(world.FindComponents<UIScreen>(true).empty());
    // The tap refers to told, which ends with this test.
    Messages::Current().SetTap({});
}

TEST_F(ScreensTest, NoTapGetsThroughAScreenAlsoBesideWhatItShows) {
    ui->Show(1);
    play.Frame();
    EXPECT_EQ(Pointer::Current().Under({960, 540}), ui->GetActiveScreens().front()->Owner());
}

TEST_F(ScreensTest, ASceneBringsItsScreensAndTakesThemAway) {
    Enter(2);
    EXPECT_EQ(Stack(), "2@50");
    EXPECT_EQ(GetProgressState(At<UIData>("UI")), ProgressState::Completed);
    UIData::ScreenEntry other;
    other._ScreenId = 1;
    other._TemplateReference = "C.json";
    // Registering a known id is an error and changes nothing, so screen 1 still comes from A.json.
    // UpdateTemplateReference does replace the entry, and the next Show takes C.json.
    play.ExpectError("already registered 1");
    ui->RegisterScreenMappings({other});
    ui->Show(1);
    EXPECT_TRUE(world.Find("A"));
    ui->UpdateTemplateReference({other});
    ui->Show(1);
    EXPECT_TRUE(world.Find("C"));
    // The ids go with the scene that brought them, so 2 is unknown afterwards.
    Scene("{}");
    play.ExpectError("No screen is registered with the id 2");
    ui->Show(2);
    EXPECT_EQ(Stack(), "");
}

TEST_F(ScreensTest, AFirstScreenThatCannotBeLoadedIsTriedAgainFromOverTheLoadingScreen) {
    // A file without a UIScreen can't become a screen.
    File("A.json", "{}");
    play.ExpectError("Screen 1 can't be loaded");
    LoadingScreen::Instance()->Show();
    Enter(1);
    EXPECT_NE(AnswerBox(), "");
    // Mended only after the first answer, whose retry failed on the old file and brought the
    // second box. The answer to that one finds the good file.
    File("A.json", R"({ "template": "ui/screen.json", "UIScreen": {} })");
    EXPECT_NE(AnswerBox(), "");
    EXPECT_EQ(Stack(), "1@50");
}

TEST_F(ScreensTest, AKeptScreenIsHiddenAndComesBack) {
    ui->ShowScreen(1);
    Ref<UIScreen> kept = At<UIScreen>("A");
    // The second round checks that a screen which has come back can be hidden and shown once more.
    kept->pDonotDestroyOnPop = true;
    for (int round = 0; round < 2; round++) {
        ui->HideScreen(true);
        EXPECT_FALSE(kept->IsActive());
        ui->ShowScreen(1);
        EXPECT_TRUE(ui->GetActiveScreens().at(0) == kept && kept->IsActive());
    }
}

TEST_F(ScreensTest, BoxesWaitTheirTurnAndAnswerWithSceneInputOff) {
    // Boxes have to take taps even while the scene's own input is off.
    Pointer::Current().SetSceneInput(false);
    Ref<GenericMessageBox> first = Box("a"), second = Box("b", false, UISystem::MB_YESNO), third = Box("c");
    // The second box exists but stays inactive until the first is answered. A plain OK box shows
    // neither of its other buttons.
    EXPECT_FALSE(second->IsActive() || first->buttonNoCancel->IsActive() || first->buttonClose->IsActive());
    Tap(first->buttonOkYes);
    Tap(second->buttonNoCancel);
    // The 7 is IDNO, which the second button gives in a yes-or-no box; in other types it gives
    // IDCANCEL.
    EXPECT_EQ(answers, "a1 b7 ");
    // Entering a new scene destroys the third box, though it was still unanswered, while the
    // persistent one stays and can be tapped.
    Ref<GenericMessageBox> lasting = ui->ShowPersistentModalMessageBox("d", "", 0, "OK", "", {}, 0);
    Enter(1);
    play.Frame();
    EXPECT_FALSE(third);
    Tap(lasting->buttonOkYes);
    EXPECT_EQ(Stack(), "1@50");
}

TEST_F(ScreensTest, ABoxNeedsNoMoreThanItsOKButtonWhichEachShowingSwitchesOn) {
    // The template's OK button starts inactive, so it is Show that has to switch it on. The other
    // button and both texts are absent.
    Scene(R"({ "template": "ui/message_box.json",
               "GenericMessageBox": { "buttonNoCancel": null, "titleTextUI": null, "messageTextUI": null },
               "change": { "Popup/Body/Buttons/OK": { "active": false } } })");
    Ref<GenericMessageBox> box = At<GenericMessageBox>("MessageBox");
    box->buttonOkYes->Owner()->Child("Text")->Destroy(); // there are templates whose buttons have icons
    box->Show({});
    EXPECT_TRUE(box->buttonOkYes->IsActive());
}

TEST_F(ScreensTest, ABoxWhoseFileNamesNoPlaceLiesOverTheLoadingScreen) {
    // Clears the layer and the order in the box's template, so that the system has to find a place
    // for it. The loop tries this with no screen open, then with one.
    ui->GenericModalDialogBox[0]->Get<Canvas>()->_SortingLayer = SortingLayer();
    ui->GenericModalDialogBox[0]->Get<Canvas>()->_Order = 0;
    LoadingScreen::Instance()->Show();
    for (int screens : {0, 1}) {
        Box("a");
        EXPECT_NE(AnswerBox(), "") << screens;
        ui->ShowScreen(1);
    }
}

// Builds on EngineTest, as the scene brings its own UISystem. Box and button are one object here,
// and there is no canvas.
TEST_F(EngineTest, ABoxMayDoWithoutACanvas) {
    File("box.json", R"({"Button": {}, "GenericMessageBox": {"buttonOkYes": "."}})");
    Scene(R"({"UISystem": {"GenericModalDialogBox": "box.json"}})");
    EXPECT_TRUE(UISystem::Instance()->ShowModalMessageBox("Title", "Text", UISystem::MB_OK, "OK", "", {}, 0)->IsActive());
}

TEST_F(ScreensTest, ABoxClosesItselfWhateverItsCallbackDoes) {
    // The callback runs while its box is still on the stack, so a screen opened from it gets the
    // order 51 instead of 50, and a box 101 instead of 100. Closing the old box must then leave
    // the new one alone.
    const std::pair<std::function<void(int)>, std::string> cases[] = {
        {[&](int) { ui->ShowScreen(1); }, "1@51"},
        {[&](int) { ui->Show(1); }, "1@51"},
        {[&](int) { Box("again"); }, "9999@101"},
        {[&](int) { Scene("{}"); }, ""},
    };
    for (const auto& [callback, stack] : cases) {
        Enter(0);
        play.Wait(0.5); // after the tap on the last box
        // No file is called "none", so that icon stays as it is and only the header's changes.
        Ref<GenericMessageBox> box = ui->ShowModalMessageBoxWithIcons("", "", 0, "OK", "", "ui/icons/lock.svg", "none", callback);
        EXPECT_EQ(box->headerIcon->_Sprite->Address(), "ui/icons/lock.svg");
        Tap(box->buttonOkYes);
        EXPECT_FALSE(box);
        EXPECT_EQ(Stack(), stack);
    }
}

TEST_F(ScreensTest, TheBackKeyReachesOnlyTheNewest) {
    // This observer stands for the scene beneath all screens; it notes the key and reports it as
    // handled.
    BackKey::Current().Observe(ui, [&] { return answers += "scene ", true; });
    ui->Show(1);
    Box("a", true);
    Ref<GenericMessageBox> deaf = Box("b");
    Box("c", true);
    // The first press answers "c". The second meets "b", which ignores the key and doesn't pass it
    // on to "a".
    play.Back();
    play.Back();
    EXPECT_EQ(answers, "c1 ");
    Tap(deaf->buttonOkYes);
    // With "b" gone, the first press answers "a". The second stops at screen 1, and the scene
    // hears the key only once that is hidden.
    play.Back();
    play.Back();
    EXPECT_EQ(answers, "c1 b1 a1 ");
    ui->HideScreen(true);
    play.Back();
    EXPECT_EQ(answers, "c1 b1 a1 scene ");
}

TEST_F(ScreensTest, TheExitPopupTellsOfNoAndQuitsOnYes) {
    Scene(R"({ "template": "ui/screen.json", "children": [{ "template": "ui/confirmation.json", "ExitConfirmationPopup": {
        "m_Overlay": "./Dimmer", "m_Popup": "./Popup", "m_YesButton": "./Popup/Body/Yes", "m_NoButton": "./Popup/Body/No" } }] })");
    Ref<ConfirmationPopup> popup = At<ConfirmationPopup>("Screen/Confirmation");
    popup->Show([&](bool yes) { answers += yes ? "yes" : "no"; });
    EXPECT_EQ(At<Label>("Screen/Confirmation/Popup/Body/No/Text")->_Text, "No");
    // At 0.3 seconds the panel still lets taps through to the dimmer, which it does for 0.4. The
    // 0.2 seconds below take it past that.
    play.Wait(0.3);
    EXPECT_ANY_THROW(Tap(popup->m_NoButton)) << "too soon: it was meant for what the question covers";
    play.Wait(0.2);
    Tap(popup->m_NoButton);
    EXPECT_EQ(answers, "no");
    EXPECT_FALSE(popup->m_Popup->IsActive() || popup->m_Overlay->IsActive());
    // An empty callback will do: the exit popup's Yes goes to the quit scene without calling it.
    popup->Show({});
    play.Wait(0.5);
    // The quit has to come within the 1 second allowed below, though a download would take 5; so
    // the quit scene can't be waiting for one.
    play.RunStep("service delay 5"); // what a download would take
    Tap(popup->m_YesButton);
    EXPECT_FALSE(world.HasQuit());
    play.Until([&] { return world.HasQuit(); }, "the end", 1);
}

} // namespace
