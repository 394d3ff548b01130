#pragma once
#include "App/Base/Singleton.h"
#include "App/Localization/LocaleString.h"
#include "App/Screens/GenericMessageBox.h"

namespace Quarrow::App {

// Tells the player of network failures, in one box at a time. Once its OK has closed the box, all that failed meanwhile is
// tried again. A retry is kept by its owner and a tag, the later in place of the earlier, and goes with its owner.
//
//     errors->OfferRetry(this, "boot", &NetworkErrorHandler::ShowErrorConnectionFailedMessage, {retry, leave});
class NetworkErrorHandler : public AppSingleton<NetworkErrorHandler> {
public:
    using Answer = std::function<void(int code)>; // the box's result
    // What follows the box. The back key leaves it; where nothing lies behind it, as during the start, leave is null. Where
    // nothing is tried again, as after a broken video, again is null, and the button leaves too.
    struct Retry {
        Retry(Answer again, Answer leave) : again(std::move(again)), leave(std::move(leave)) {}
        Answer again, leave;
    };
    using Message = void (NetworkErrorHandler::*)(Component* owner, const std::string& tag, Retry retry);

    LocaleString FIELD(m_ConnectionFailedTitle);
    LocaleString FIELD(m_ConnectionFailedMessage);
    LocaleString FIELD(m_OkText);
    LocaleString FIELD(m_ServerIssueTitleText);
    LocaleString FIELD(m_ServerIssueMainText);
    LocaleString FIELD(m_DonwloadFailedTitleText);
    LocaleString FIELD(m_DonwloadFailedMessageText);
    LocaleString FIELD(m_AssetsDonwloadFailedMessageText);
    LocaleString FIELD(m_DonwloadFailedOkText);
    LocaleString FIELD(m_VersionFetchFailTitleText);
    LocaleString FIELD(m_VersionFetchFailMsgText);
    LocaleString FIELD(m_VersionOkStringText);
    LocaleString FIELD(m_StoreDataFetchFailTitleText);
    LocaleString FIELD(m_StoreDataFetchFailMsgText);
    LocaleString FIELD(m_StoreOkText);
    LocaleString FIELD(m_LeaveText, {-1, "OK"}); // for the button of a box that tries nothing again

    // Shows this message, or that the server has a problem.
    void OfferRetry(Component* owner, const std::string& tag, Message message, Retry retry);
    // The server-issue box when the last connection check was answered with 404; else it calls popupToShow at once.
    void ShowErrorPopupBasedOnResponseCode(Component* owner, const std::string& tag, Retry retry,
                                           const std::function<void()>& popupToShow);
    void ShowErrorServerIssueMessage(Component* owner, const std::string& tag, Retry retry);
    void ShowErrorConnectionFailedMessage(Component* owner, const std::string& tag, Retry retry);
    void ShowErrorVersionFetchFailedMessage(Component* owner, const std::string& tag, Retry retry);
    void ShowErrorDownloadFailedMessage(Component* owner, const std::string& tag, Retry retry);
    void ShowAssetDownloadFailedMessage(Component* owner, const std::string& tag, Retry retry);
    void ShowStoreDataFetchFailedMessage(Component* owner, const std::string& tag, Retry retry);
    // Shows texts of the caller's own. It counts as a connection error.
    void ShowErrorMessage(const std::string& title, const std::string& message, const std::string& okText, Component* owner,
                          const std::string& tag, Retry retry);

    void AddRetryCallBack(Component* owner, const std::string& tag, Retry retry);
    void OnCalledDestroy(const Component* owner, const std::string& tag); // drops that retry

private:
    struct Pending {
        Ref<Component> owner;
        std::string tag;
        Retry retry;
    };
    void Show(const LocaleString& title, const LocaleString& message, const LocaleString& ok, Pending failure);
    void OpenBox(const std::string& title, const std::string& message, const std::string& ok);
    void OnRetry(int code);
    static Routine RetryAll(std::vector<Pending> failures, Ref<GenericMessageBox> box, int code);

    std::vector<Pending> mCallbackMap;
    Ref<GenericMessageBox> mBox; // on screen, or waiting its turn, and not yet answered
};

} // namespace Quarrow::App
