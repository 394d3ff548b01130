/*
 * Compares the app's version code with a number in a text file on the content host, and lets the
 * start-up go on only if they are equal. Check waits for the connection test, fetches the file and
 * hands the number to Compare, which either initialises the resources and the bootstrap or shows
 * the update box. A missing connection, a failed request and an unreadable number all end in
 * OfferRetry, whose callback runs Check again from the start. A separate label shows the build on
 * DEV and QA builds once the versions match.
 */
#include "App/Startup/AppVersionCheck.h"

#include "App/MainApp/MainApp.h"
#include "App/Network/NetworkManager.h"
#include "App/Resources/ResourceSystem.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "App/Screens/UISystem.h"
#include "App/Startup/BootstrapEntry.h"
#include "Engine/Content/Content.h"
#include "Engine/Device/Device.h"
#include "Services/LocalHost.h"

#include <sstream>

namespace Quarrow::App {

COMPONENT(AppVersionCheck)
COMPONENT(ForceUpdateMessageBox, OnUpdateButtonClick)

static std::string VersionFile() {
    // Each app version has its own file: with an Env of "live" and version 1.2 this gives
    // "live/Platform_Android/1.2/version.txt". Env is read before Compare calls the
    // ResourceSystem's Init, so it must be set by then.
    return fmt::format("{}/Platform_Android/{}/version.txt", ResourceSystem::Instance()->Env, Device::Current().AppVersion());
}

// Takes one number with nothing but white space around it: "57\n" gives 57, while "57 beta",
// "57.1", an empty text and a number too large for an int give nothing.
static std::optional<int> WholeNumber(const std::string& text) {
    std::istringstream in(text.substr(text.starts_with("\xEF\xBB\xBF") ? 3 : 0)); // without its byte order mark
    int number = 0;
    std::string rest;
    return in >> number && !(in >> rest) ? std::optional(number) : std::nullopt;
}

Routine AppVersionCheck::Check() {
    co_await Seconds(mDelay);
    NetworkManager::CheckConnection();
    // IsConnected is read only after this wait, so that it reflects the test just begun.
    co_await NetworkManager::UntilCheckFinished();
    if (!NetworkManager::Instance()->IsConnected())
        co_return OfferRetry("there is no connection");
    WebResponse file = co_await Services::Ask({.url = Content::UrlOf(VersionFile())});
    std::optional<int> version = file.Ok() ? WholeNumber(file.body) : std::nullopt;
    if (version)
        Compare(*version);
    else
        OfferRetry(fmt::format("{}: {}", VersionFile(), file.Ok() ? "this is no whole number" : file.Problem()));
}

void AppVersionCheck::Compare(int serverVersion) {
    Ref<MainApp> app = Get<MainApp>();
    // Only equality counts. With a code of 57, a server number of 58 brings up the box, and so
    // does 56. AppVersionDisplay waits for this flag.
    app->versionMatch = serverVersion == _VersionCode;
    if (!app->versionMatch) {
        LogInfo("This app has the version code {}, and the server asks for {}", _VersionCode, serverVersion);
        Ref<Object> box = Spawn(forceUpdateMessageBox, nullptr);
        UISystem::PutInFront(box);
        return box->GetBelow<ForceUpdateMessageBox>(true)->SetLinkAndText(_ForceUpdateTitleText.GetLocalized(),
                                                                          _ForceUpdateMessageText.GetLocalized(),
                                                                          _UpdateButtonText.GetLocalized(), googleStoreLink);
    }
    ResourceSystem::Instance()->Init();
    // A scene without a BootstrapEntry is allowed; then only the resources are initialised.
    if (Ref<BootstrapEntry> bootstrap = World::Current().FindComponent<BootstrapEntry>())
        bootstrap->Init();
}

void AppVersionCheck::OfferRetry(const std::string& problem) {
    LogWarning("Failed to get version from server: {}", problem);
    // The code is ignored: any answer that calls this repeats the whole check, delay included.
    auto retry = [this](int code) { RetryCallback(code); };
    Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
    errors->OfferRetry(this, "ver_chk", &NetworkErrorHandler::ShowErrorVersionFetchFailedMessage, {retry, nullptr});
}

void ForceUpdateMessageBox::SetLinkAndText(const std::string& title, const std::string& message, const std::string& button,
                                           const std::string& link) {
    titleText->_Text = title;
    messageText->_Text = message;
    buttonText->_Text = button;
    mLink = link;
}

// Content may connect the button too. A tap still opens the store only once.
void ForceUpdateMessageBox::OnUpdateButtonClick() {
    double now = World::Current().Now();
    // Two calls for one tap see the same time. At 12.5 the first exchange returns the old value
    // and opens the link; the second returns 12.5 and does nothing. A tap at a later time opens it
    // again.
    if (std::exchange(mOpened, now) != now && !mLink.empty())
        Device::Current().OpenLink(mLink);
}

// Tells developers and testers which build they have: "DEV - 57".
class AppVersionDisplay : public Component {
public:
    Ref<Label> REQUIRED(versionText);

    void Created() override { KeepAcrossScenes(Owner()); }
    void Started() override { Start(Show(MainApp::Instance())); }

private:
    Routine Show(Ref<MainApp> app) {
        if (app->_BuildType != BuildType::DEV && app->_BuildType != BuildType::QA)
            co_return Owner()->SetActive(false);
        // Until Compare has found a match, the label keeps its earlier text.
        co_await Until([app] { return app->versionMatch; });
        versionText->_Text = fmt::format("{} - {}", EnumName(app->_BuildType), app->Get<AppVersionCheck>()->_VersionCode);
    }
};
COMPONENT(AppVersionDisplay)

} // namespace Quarrow::App
