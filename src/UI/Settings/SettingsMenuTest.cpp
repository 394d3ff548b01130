/*
 * Plays the settings menu, the language page and the support page by scripts of taps, then checks
 * the screen and what left it: events, links, the clipboard and the volumes. Each test loads its
 * scene first, through OpenMenu, Show or Scene. Scripts settle where a slide has to end, because
 * the menus drop taps that come during one.
 */
#include "App/Backend/PlayfabService.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Story/Texts/AddressedLocalization.h"
#include "Engine/Sound/Sounds.h"
#include "Engine/UI/ScrollView.h"
#include "Harness/App/MenuTest.h"

#include <fmt/format.h>

using namespace Quarrow;

class SettingsMenuTest : public MenuTest {
protected:
    void Show(const std::string& file) {
        Scene(R"({ "template": "ui/screen.json", "children": [ { "template": ")" + file + R"(" } ] })");
        play.Frame();
    }
    void OpenMenu() {
        Show("menus/settings_menu.json");
        play.RunText("tap Safe/Open\nsettle");
    }
    static std::string Language() { return LocalizationTable::Instance()->ActivelanguageCode; }
};

TEST_F(SettingsMenuTest, OneSubMenuIsOpenAtATimeAndNoneWhileASlideRuns) {
    OpenMenu();
    // After the first two taps the language menu slides out for 0.2 s while support slides in for
    // 0.3 s, by SlideMenu's defaults. At 0.22 s only support still moves, which is enough for the
    // next tap on Language to be dropped. The later tap on Support closes that menu, and its
    // button turns transparent while the icon in its caption stays opaque.
    play.RunText(R"(
        expect Safe/Open inactive
        expect Version _Text "V 1.0.0"
        tap Sheet/Language Sheet/Support
        wait 0.22                       # the one has gone, the other is still on its way
        expect Languages/Sheet inactive
        tap Sheet/Language
        settle
        expect Languages/Sheet inactive
        expect Help/Sheet active
        expect Sheet/Support _Color white
        tap Sheet/Support
        settle
        expect Help/Sheet inactive
        expect Sheet/Support _Color #00000000
        expect Sheet/Support/Caption/Icon _Color[3] 1
        tap Outside
        settle
        expect Main/Sheet inactive
        expect Outside inactive
        expect Safe/Open active)");
    // Support was tapped twice, but only the tap that opened the menu is reported.
    EXPECT_EQ(Reported(), Texts{"Support Tap=Tap"});
}

TEST_F(SettingsMenuTest, AButtonThatIsOnlyATextStaysVisible) {
    // The button's picture is pointed at its own text, so HighLightButton finds no Image and
    // leaves the colour alone. Opening support after language takes the highlight back, which
    // would otherwise set the text's alpha to 0.
    Scene(R"({ "template": "ui/screen.json", "children": [ { "template": "menus/settings_menu.json", "change": {
        "Safe/Main/Sheet/Language": { "Button": { "_Picture": "./Caption/Text" } } } } ] })");
    play.RunText("tap Safe/Open\nsettle\ntap Sheet/Language Sheet/Support\nexpect Sheet/Language/Caption/Text _Color[3] 1");
}

TEST_F(SettingsMenuTest, TheBackKeyClosesTheTopmostAndThenAsksToQuit) {
    OpenMenu();
    // The rounds share one scene and the settings menu stays open throughout. In each, one press
    // of the back key closes the popup or panel and nothing below it. The last round leaves the
    // support menu open for the script that follows.
    for (auto [taps, closed] : {std::pair{"Sheet/Quit", "QuitQuestion/Popup"},
                                {"Sheet/Tutorials", "TutorialQuestion/Popup"},
                                {"Sheet/Language German/Button", "LanguageQuestion/Popup"},
                                {"Sheet/Support Sheet/PlayerID", "Identity/Panel"}})
        play.RunText(
            fmt::format("tap {0}\nexpect {1} active\nback\nsettle\nexpect {1} inactive\nexpect Main/Sheet active", taps, closed));
    // Leaving the question by the back key counts as a refusal, though German was tapped.
    EXPECT_EQ(Language(), "en");
    // The first back comes while a finger is down and is dropped, so support stays open. The next
    // two close support and then settings, and only the one after them, with nothing left to
    // close, asks to quit.
    play.RunText(R"(
        press Sheet/Sound
        back
        release
        settle
        expect Help/Sheet active
        repeat 2: back; settle
        expect Main/Sheet inactive
        expect QuitQuestion/Popup inactive
        back
        expect QuitQuestion/Popup active)");
}

TEST_F(SettingsMenuTest, ItDoesWithoutItsOptionalParts) {
    LeaveOutOptionalParts("menus/settings_menu.json");
    OpenMenu();
    // Choosing Off doesn't close the tutorial popup, so the first back closes the popup and the
    // second the settings menu.
    play.RunText(R"(
        tap Sheet/Tutorials Body/Off
        repeat 2: back; settle
        expect Main/Sheet inactive
        back
        expect QuitQuestion/Popup active)");
}

TEST_F(SettingsMenuTest, SoundAndTutorialsStayOffAfterARestart) {
    Preferences::Current().Set("GlobalSFXVolume", 0.5f); // by an older version of the app
    OpenMenu();
    play.RunText("tap Sheet/Sound Sheet/Tutorials Body/Off\nexpect TutorialQuestion/Popup active");
    EXPECT_EQ(VelloSoundManager::GlobalVolume(), 0);
    EXPECT_FALSE(MainApp::Instance()->IsTutorialEnabled);
    // On means muted in this event, so it belongs to switching the sound off.
    EXPECT_EQ(Reported(), Texts{"SoundStateChanged State=On"});
    WaitForRequests();
    Restart();
    EXPECT_TRUE(Sounds::Current().IsMuted());
    EXPECT_FALSE(MainApp::Instance()->IsTutorialEnabled);
    OpenMenu();
    // The sprite is expected on Body/Off because ShowState marks whichever option is chosen, and
    // Off was chosen before the restart.
    play.RunText(R"(
        expect Switch/Off active
        tap Sheet/Sound Sheet/Tutorials
        expect Body/Off/Caption/Icon _Sprite menus/picked.svg
        settle
        tap Body/On TutorialQuestion/Popup/Close
        expect TutorialQuestion/Popup inactive)");
    EXPECT_FALSE(Sounds::Current().IsMuted());
    EXPECT_TRUE(MainApp::Instance()->IsTutorialEnabled);
    // SwitchSound writes each of these separately; one left at 0 would keep its kind of sound
    // silent.
    for (float volume :
         {VelloSoundManager::GlobalVolume(), VelloSoundManager::GlobalMusicVolume(), Player()->_MainVolume,
          VelloSoundManager::GlobalSoundsVolume(), VelloSoundManager::GlobalUISoundsVolume(), Player()->_SfxVolume})
        EXPECT_EQ(volume, 1);
}

TEST_F(SettingsMenuTest, AConfirmedLanguageClosesTheMenus) {
    OpenMenu();
    play.RunText(R"(
        tap Sheet/Language Russian/Button
        expect LanguageQuestion/Popup/Body/Text _Text "Change the language to Russian?"
        settle
        tap LanguageQuestion/Popup/Body/Yes
        expect Main/Sheet inactive
        expect Languages/Sheet inactive
        tap Safe/Open Sheet/Language
        expect Main/Sheet/Title _Text Настройки
        expect Russian/Button _Interactable false
        expect English/Button _Interactable true)");
    EXPECT_EQ(Reported(), Texts{"LanguageSwitch To=Russian From=English SystemLanguage=" + EnumName(DeviceLanguage())});
}

class ManyLanguagesMenuTest : public SettingsMenuTest {
    void SetUp() override {
        // Makes 14 languages out of one pattern, enough for the list to need scrolling. It is
        // written before the base class sets up, so that the list is in place from the start.
        File("texts/languages.json",
             R"({"AvailableLanguages": {"repeat": 14, "_Language": "{i + 10}", "_DisplayText": "Number {i}"}})");
        SettingsMenuTest::SetUp();
    }
};

TEST_F(ManyLanguagesMenuTest, TheListScrolls) {
    OpenMenu();
    play.RunText(R"(
        tap Sheet/Language
        settle
        swipe Sheet/List up 6
        settle
        expect "Number 13/Label" _Text "Number 13"
        tap "Number 13/Button"
        expect LanguageQuestion/Popup active)");
}

TEST_F(SettingsMenuTest, TheChaptersPageMarksOnlyTheActiveLanguage) {
    File("story.csv", "Key,Description,Standard,de\nHELLO,,Hello,Hallo\n");
    Scene(R"({ "template": "ui/screen.json", "AddressedLocalization": "story.csv",
        "children": [ { "template": "menus/language_page.json" } ] })");
    play.Wait(1);
    // A tap turns the toggle on before the player has confirmed, so a refusal has to turn it off
    // again. After Yes the mark moves to German, and tapping German once more asks nothing, since
    // it is now the active language.
    play.RunText(R"(
        tap Items/ru
        back
        expect Items/ru _IsOn false
        expect Items/en _IsOn true
        tap Items/de Question/Yes
        expect Items/en _IsOn false
        expect Items/de _IsOn true
        tap Items/de
        expect Question inactive)");
    EXPECT_EQ(Language(), "de");
    // The story's texts must follow the switch too: HELLO is Hello in the Standard column and
    // Hallo in de.
    EXPECT_EQ(Storyflow::AddressedLocalization::GetLocalizedString("HELLO"), "Hallo");
    EXPECT_EQ(Reported(), Texts{"LanguageSwitch From=English To=Deutsch"});
}

TEST_F(SettingsMenuTest, TheSupportMenuOpensThePoliciesAndCopiesTheId) {
    OpenMenu();
    play.RunText("tap Sheet/Support Sheet/Privacy");
    // Set between the two links so that both sources occur: Privacy reports GameStart before it,
    // Terms reports Settings after it.
    Preferences::Current().Set("isFirstTime", 1);
    // The last tap lands on the explanation below the id, outside the link, so nothing is copied.
    // The tap at 66 hits the id's line.
    play.RunText("tap Sheet/Terms Sheet/Share Sheet/PlayerID Panel/Popup/Body/Text@0,-70");
    EXPECT_EQ(phone.copied, "");
    play.RunText("tap Panel/Popup/Body/Text@0,66");
    EXPECT_EQ(phone.copied, PlayfabService::Instance().PlayFabId);
    play.RunText("tap Identity/Panel/Popup/Close Sheet/Consent\nuntil Choices active\nback\nuntil UserConsent gone");
    EXPECT_EQ(phone.links, (Texts{"https://www.example.com/privacy", "https://www.example.com/terms"}));
    EXPECT_EQ(Reported(), (Texts{"Support Tap=Tap", "PermissionPopupPp Source=GameStart", "PermissionPopupTos Source=Settings",
                                 "FbShare Share=Tap", "PlayerID Tap=Tap"}));
}

TEST_F(SettingsMenuTest, LanguagesThatAreKeptBackAreNotOffered) {
    Scene(R"({ "template": "ui/screen.json", "children": [
        { "template": "menus/language_item.json", "name": "Item", "active": false },
        { "template": "menus/language_page.json", "SettingsLanguage": { "_LanguagesKeptBack": 1, "languageItem": "Item" } } ] })");
    play.RunText("wait 0.1\nexpect Items/de active\nexpect Items/ru gone");
}

TEST_F(SettingsMenuTest, NothingInAMailsTextCanChangeItsLink) {
    Show("menus/support_page.json");
    play.RunText("tap Links/Feedback");
    std::string blankLines;
    for (int i = 0; i < 16; i++)
        blankLines += "%20%0A";
    // Characters with a meaning in a link must arrive percent-encoded, or they would end the body
    // or start a new field. The model "A&bcc=x#1 100%" becomes A%26bcc%3Dx%231%20100%25, and the
    // one letter Ö becomes the two bytes %C3%96.
    EXPECT_EQ(phone.links,
              Texts{"mailto:support@example.com?subject=Hexmoor%20-%20Feedback%20Report%20%20-%20Android&body=" + blankLines +
                    "%0A%20" + std::string(66, '-') +
                    "%0A%20Please%20do%20not%20remove%20this%20information.This%20information%20will%20help%20us%20to%20resolve"
                    "%20the%20issue%20.Hexmoor%20%20pID%20%3A%20" +
                    PlayfabService::Instance().PlayFabId +
                    "%20%20Version%20%3A1.0.0%20%20Device%20Model%20%3A%20A%26bcc%3Dx%231%20100%25"
                    "%20%20Operating%20System%20%3A%20%C3%96l%207%20%0A"});
}

TEST_F(SettingsMenuTest, TheCreditsRollFromTheTopEachTime) {
    Show("menus/support_page.json");
    Ref<ScrollView> roll = play.Find("Credits/Window")->Get<ScrollView>();
    // The second round shows that the roll starts at the top again and not at the 0.5 where the
    // first one left it.
    for (int time = 0; time < 2; time++) {
        play.RunText("tap Links/Credits\nwait 0.9");
        EXPECT_NEAR(roll->Position().y, 0, 0.001);
        play.Wait(15.1);
        EXPECT_NEAR(roll->Position().y, 0.5, 0.01);
        play.RunText("tap Credits/Back");
    }
}

TEST_F(SettingsMenuTest, TheSupportPageComesBackWithItsButtonsAlone) {
    Show("menus/support_page.json");
    play.RunText("tap Links/PlayerID\nexpect Links inactive");
    EXPECT_TRUE(play.FieldText("SupportPage/PlayerID/Text", "_Text").starts_with(PlayfabService::Instance().PlayFabId + "\n"));
    Ref<Object> page = play.Find("SupportPage");
    // Leaves the page while the id is shown; on its return the links must be back and the id
    // hidden.
    page->SetActive(false);
    page->SetActive(true);
    play.RunText("expect Links active\nexpect SupportPage/PlayerID inactive\ntap Links/Consent\nuntil UserConsent active");
}
