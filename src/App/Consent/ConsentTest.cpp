/*
 * Plays through the consent popup as a user would and checks what is stored, which events are
 * reported and which links the phone opens. Open starts the popup for a first visit and OpenAgain
 * for a later one. The steps are scripts of taps and expectations, while Stored and Reported show
 * their outcome. Choices take effect at Save, and a new refusal must first be confirmed in the
 * warning.
 */
#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Consent/UserConsentSettingsSupport.h"
#include "App/Economy/AdsManager.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/UISystem.h"
#include "Harness/App/MenuTest.h"

#include <fmt/format.h>

using namespace Quarrow;

namespace {

class ConsentTest : public MenuTest {
protected:
    // Waits until the popup is active and at rest, so the steps that follow find their buttons in
    // place.
    void Open() {
        UISystem::Instance()->ShowPopup(1007);
        play.RunText("until UserConsent active\nsettle");
    }
    // With the question marked as answered, the popup starts at the choices, and tests can use the
    // switches at once.
    void OpenAgain() {
        Preferences::Current().Set("isFirstTime", 1);
        Open();
    }
    // In the first two places 1 means declined and 0 means allowed, so "0 1 1" is: ads allowed,
    // analytics declined, question asked.
    static std::string Stored() { // ads, analytics, asked; -1: not there
        const Preferences& stored = Preferences::Current();
        return fmt::format("{} {} {}", stored.Int("AdMobGdpr", -1), stored.Int("AnalyticsGdpr", -1),
                           stored.Int("isFirstTime", -1));
    }
    // Aims at the centre of the link's second glyph, which lies inside the link, and leaves the
    // finger down. The test itself decides when to release.
    void PressLink(const std::string& path, int link) {
        Ref<Label> text = At<Label>(path);
        Vec2 at = text->Layout().glyphs.at(text->Layout().links.at(link).first + 1).cell.Centre();
        play.Press(fmt::format("{}@{},{}", path, at.x, at.y));
    }
};

TEST_F(ConsentTest, AcceptingAtOnceDeclinesNothing) {
    Open();
    // Back does not get past the question. Accepting stores no choice for ads or analytics, so
    // both stay at -1 and just the asked mark is set.
    play.RunText("back\nexpect Choices inactive\ntap Question/Accept\nexpect UserConsent gone");
    EXPECT_EQ(Stored(), "-1 -1 1");
    EXPECT_EQ(AdsManager::Instance()->GetNpaValue(), 0);
    EXPECT_TRUE(MainApp::Instance()->GDPRFlowCompleted);
    EXPECT_EQ(Reported(), (Texts{"PermissionPopupShown Shown=Shown", "PermissionPopupOlmp Tap=Tap"}));
}

TEST_F(ConsentTest, ItsQuestionCanBeAnsweredWithoutALinkToTheTerms) {
    // The error is announced before the scene is loaded, as it is expected from the missing
    // button. The question has to work all the same.
    play.ExpectError("termsOfServiceButton: it has to be set");
    Scene(R"({ "template": "consent/consent.json", "change": {
        "First": { "active": true, "UserConsentSupport": { "termsOfServiceButton": null, "tosTMP": null } } } })");
    play.RunText("wait 0.1\ntap Question/Accept");
    EXPECT_EQ(Stored(), "-1 -1 1");
}

TEST_F(ConsentTest, TheRefusalOfAnalyticsIsTheLastEventThatLeaves) {
    Open();
    Ref<UserConsentSettingsSupport> choices = At<UserConsentSettingsSupport>("Choices");
    // Both panels now share one overlay. Closing the warning must not hide it while the choices
    // still need it.
    choices->warningBlackOverlay = choices->mainBlackOverlay;
    play.RunText("tap Question/Choose Analytics/Switch Save\nback\nexpect Warning active\nsettle\ntap Warning/Body/Back");
    EXPECT_TRUE(choices->mainBlackOverlay->IsActive());
    play.RunText("settle\ntap Save");
    // Save has led to the warning, and until that is confirmed nothing is stored.
    EXPECT_EQ(Stored(), "-1 -1 -1");
    play.RunText("settle\ntap Warning/Body/Sure\nexpect UserConsent gone");
    EXPECT_EQ(Stored(), "0 1 1");
    EXPECT_EQ(Reported(),
              (Texts{"PermissionPopupShown Shown=Shown", "PermissionPopupUc Source=GameStart",
                     "PermissionPopupLmf Source=GameStart", "PermissionPopupUcAccept AnalyticsConsent=OptOut Source=Settings"}));

    // The list is taken after the refusal, so the event posted next would show as a difference if
    // it were sent.
    Texts sent = SentEvents();
    Post(key_MiniGame_Started, std::string("Lock")); // goes to the analytics services and to the backend
    play.Wait(2);
    EXPECT_EQ(SentEvents(), sent);
    // The refusal has to be read back from the preferences, so it holds after a new start as well.
    Restart();
    AnalyticsManager::LogEvent(EventName::ChapterComplete, {{"Chapter", "1"}});
    EXPECT_EQ(Reported("ChapterComplete"), Texts{});
}

TEST_F(ConsentTest, TheFirstSaveReportsBothChoices) {
    Open();
    // No switch is touched here, yet Save stores 0 for both, unlike Accept, which leaves them at
    // -1.
    play.RunText("tap Question/Choose\nback\nexpect Question active\ntap Question/Choose Save\nexpect UserConsent gone");
    EXPECT_EQ(Stored(), "0 0 1");
    EXPECT_EQ(Reported("PermissionPopupUcAccept"),
              Texts{"PermissionPopupUcAccept AdConsent=OptIn AnalyticsConsent=OptIn Source=GameStart"});
}

TEST_F(ConsentTest, OnlyWhatIsNewlyDeclinedIsWarnedOf) {
    OpenAgain();
    // The drag runs 90 units to the left across the switch and turns it off, as a tap would. As
    // this is a new refusal, the warning has to be confirmed.
    play.RunText("drag Ads/Switch@30,0 to Ads/Switch@-60,0\ntap Save Warning/Body/Sure");
    EXPECT_EQ(AdsManager::Instance()->GetNpaValue(), 1);
    EXPECT_EQ(Reported("PermissionPopupIu"), Texts{"PermissionPopupIu AdConsent=OptOut Source=Settings"});

    // Ads are already off when the popup opens again, so Save closes it without a warning.
    // Allowing them again needs none either, and takes the value back to 0.
    Open();
    play.RunText("expect Ads/Switch _Value 0\ntap Save\nexpect UserConsent gone");
    EXPECT_EQ(Stored(), "1 0 1");
    Open();
    play.RunText("tap Ads/Switch Save\nexpect UserConsent gone");
    EXPECT_EQ(AdsManager::Instance()->GetNpaValue(), 0);
}

TEST_F(ConsentTest, ItDoesNotCloseOverUnsavedChanges) {
    OpenAgain();
    // The first tap makes a change, so closing brings up the notice. The second tap restores the
    // old value, the notice goes away and Back can close the popup with nothing new stored.
    play.RunText(R"(tap Ads/Switch Choices/Popup/Close
                    expect Unsaved active
                    tap Ads/Switch
                    expect Unsaved inactive
                    back
                    expect UserConsent gone)");
    EXPECT_EQ(Stored(), "-1 -1 1");
}

TEST_F(ConsentTest, InTheBootSceneTheMenusFollow) {
    // Small scenes stand in for the real ones, since the test needs no more than the change from
    // the boot scene to the home scene.
    File("boot.json", R"({"name": "Waiting"})");
    File("home/home.json", R"({"name": "Home"})");
    world.LoadScene("Bootstrap");
    OpenAgain();
    play.RunText("back\nuntil Home active");
}

TEST_F(ConsentTest, LinksOpenAfterTheirClick) {
    Open();
    // The tap alone must not open the page yet. It is there after the wait.
    play.Tap("Question/Terms");
    EXPECT_EQ(phone.links, Texts{});
    play.Wait(1);
    PressLink("Question/Sheet/Text", 0);
    // Losing the focus cancels the press, so the release that follows does nothing. The same link
    // pressed and released without a break leads to the choices.
    play.RunText("focus lost\nfocus gained\nrelease\nexpect Choices inactive");
    PressLink("Question/Sheet/Text", 0);
    play.RunText("release\nsettle");
    play.Find("List/Policies")->Get<UIRect>()->_IsTouchable = false; // the page takes the press all the same
    for (int link : {0, 1}) {
        PressLink("List/Policies", link);
        play.RunText("release\nwait 1");
    }
    play.RunText("tap Partners/flurry\nwait 1");
    EXPECT_EQ(phone.links, (Texts{"https://www.example.com/terms", "https://www.example.com/privacy",
                                  "https://www.example.com/terms", "https://www.example.com/partners/flurry"}));
    // The terms were opened twice, from the question and from the list, and the privacy page once.
    // The partner's page adds to neither count.
    EXPECT_EQ(Reported("PermissionPopupTos"), Texts(2, "PermissionPopupTos Source=GameStart"));
    EXPECT_EQ(Reported("PermissionPopupPp"), Texts{"PermissionPopupPp Source=GameStart"});
}

TEST_F(ConsentTest, TheTextWithTheLinkMayLieElsewhere) {
    // The text lies beside the question instead of inside it, and textToClick points to it by its
    // id.
    File("consent/consent.json", R"({ "template": "ui/screen.json", "name": "UserConsent",
        "UIUserConsent": { "userConsentRoot": "./First", "userConsentSettingRoot": "./Choices" }, "children": [
            { "template": "consent/question.json", "UserConsentSupport": { "textToClick": "#words" } },
            { "template": "consent/choices.json" },
            { "template": "ui/text.json", "id": "words", "with": { "text": 1751 }, "at": [0, 460],
              "UIRect": { "_Size": [960, 120], "_IsTouchable": true } }
        ] })");
    Open();
    PressLink("UserConsent/Text", 0);
    // The finger going down is not enough: the choices open on the release.
    play.RunText("expect Choices inactive\nrelease\nexpect Choices active");
}

} // namespace
