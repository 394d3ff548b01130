#pragma once
#include "App/Localization/LocaleString.h"

namespace Quarrow::App {

// Asks for an update. It can't be closed: its only button opens the app's page in the store.
class ForceUpdateMessageBox : public Component {
public:
    Ref<Button> REQUIRED(updateButton);
    Ref<Label> REQUIRED(titleText);
    Ref<Label> REQUIRED(messageText);
    Ref<Label> REQUIRED(buttonText);

    void SetLinkAndText(const std::string& title, const std::string& message, const std::string& button, const std::string& link);
    void OnUpdateButtonClick();
    void Created() override { updateButton->_Clicked.Listen(this, &ForceUpdateMessageBox::OnUpdateButtonClick); }

private:
    std::string mLink;
    double mOpened = -1; // when
};

// The first step of the start-up, beside the MainApp: only the build that the content host names may go on.
class AppVersionCheck : public Component {
public:
    int FIELD(_VersionCode);
    LocaleString FIELD(_ForceUpdateTitleText);
    LocaleString FIELD(_ForceUpdateMessageText);
    LocaleString FIELD(_UpdateButtonText);
    float FIELD(mDelay, 0.01f); // seconds
    std::string FIELD(googleStoreLink);
    Ref<Object> REQUIRED(forceUpdateMessageBox); // a template

    void GetVersion() { Start(Check()); }
    void RetryCallback(int) { GetVersion(); }

    void Started() override { GetVersion(); }

private:
    Routine Check();
    void Compare(int serverVersion);
    void OfferRetry(const std::string& problem);
};

} // namespace Quarrow::App
