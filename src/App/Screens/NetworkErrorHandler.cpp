/*
 * Collects network failures with their retries and reports them through a single message box. The
 * public methods pick the texts, put the retry into mCallbackMap and then open a box or leave the
 * open one in place. Its answer empties the list and the box reference together, and RetryAll
 * waits for the box to go before it calls one function of each failure. The retry has to be stored
 * before OpenBox, which chooses the button's text and the back key's effect by what the list
 * holds.
 */
#include "App/Screens/NetworkErrorHandler.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/Owned.h"
#include "App/GameList/AppState.h"
#include "App/Screens/UISystem.h"
#include "Services/Connectivity.h"

#include <algorithm>

namespace Quarrow::App {

COMPONENT(NetworkErrorHandler)

// ---- Which box ----

void NetworkErrorHandler::OfferRetry(Component* owner, const std::string& tag, Message message, Retry retry) {
    // The lambda may capture by reference, as it runs before this call returns. The same retry
    // serves whichever box is chosen.
    ShowErrorPopupBasedOnResponseCode(owner, tag, retry, [&] { (this->*message)(owner, tag, retry); });
}

void NetworkErrorHandler::ShowErrorPopupBasedOnResponseCode(Component* owner, const std::string& tag, Retry retry,
                                                            const std::function<void()>& popupToShow) {
    // Only the 404 branch stores the retry given here. Otherwise popupToShow has to register its
    // own, and an empty one means that no box appears and nothing is kept.
    const Services::Connectivity& checker = Services::Connectivity::Current();
    if (!checker.LastError().empty())
        LogInfo("NetworkErrorHandler :: {}", checker.LastError());
    if (checker.LastErrorCode() == 404)
        ShowErrorServerIssueMessage(owner, tag, std::move(retry));
    else if (popupToShow)
        popupToShow();
}

void NetworkErrorHandler::ShowErrorServerIssueMessage(Component* owner, const std::string& tag, Retry retry) {
    Show(m_ServerIssueTitleText, m_ServerIssueMainText, m_OkText, {owner, tag, retry});
}

void NetworkErrorHandler::ShowErrorConnectionFailedMessage(Component* owner, const std::string& tag, Retry retry) {
    // This goes through ShowErrorMessage and so logs the analytics event, which the boxes opened
    // through Show don't.
    ShowErrorMessage(m_ConnectionFailedTitle.GetLocalized(), m_ConnectionFailedMessage.GetLocalized(), m_OkText.GetLocalized(),
                     owner, tag, retry);
}

void NetworkErrorHandler::ShowErrorVersionFetchFailedMessage(Component* owner, const std::string& tag, Retry retry) {
    Show(m_VersionFetchFailTitleText, m_VersionFetchFailMsgText, m_VersionOkStringText, {owner, tag, retry});
}

void NetworkErrorHandler::ShowErrorDownloadFailedMessage(Component* owner, const std::string& tag, Retry retry) {
    Show(m_DonwloadFailedTitleText, m_DonwloadFailedMessageText, m_DonwloadFailedOkText, {owner, tag, retry});
}

void NetworkErrorHandler::ShowAssetDownloadFailedMessage(Component* owner, const std::string& tag, Retry retry) {
    Show(m_DonwloadFailedTitleText, m_AssetsDonwloadFailedMessageText, m_DonwloadFailedOkText, {owner, tag, retry});
}

void NetworkErrorHandler::ShowStoreDataFetchFailedMessage(Component* owner, const std::string& tag, Retry retry) {
    Show(m_StoreDataFetchFailTitleText, m_StoreDataFetchFailMsgText, m_StoreOkText, {owner, tag, retry});
}

void NetworkErrorHandler::ShowErrorMessage(const std::string& title, const std::string& message, const std::string& okText,
                                           Component* owner, const std::string& tag, Retry retry) {
    AddRetryCallBack(owner, tag, std::move(retry));
    OpenBox(title, message, okText);
    AnalyticsManager::LogEvent(EventName::ConnectionError, {{"Shown", "Shown"}});
}

void NetworkErrorHandler::Show(const LocaleString& title, const LocaleString& message, const LocaleString& ok, Pending failure) {
    AddRetryCallBack(failure.owner, failure.tag, std::move(failure.retry));
    OpenBox(title.GetLocalized(), message.GetLocalized(), ok.GetLocalized());
}

void NetworkErrorHandler::OpenBox(const std::string& title, const std::string& message, const std::string& ok) {
    // One failure that can be tried again is enough for the caller's button text; the leave text
    // appears only if no entry has an again.
    bool triesAgain = std::ranges::any_of(mCallbackMap, [](const Pending& each) { return each.retry.again != nullptr; });
    // An open box keeps the texts of its first failure, and later ones just join the list. A box
    // lost with its scene leaves mBox null, so the next failure opens a new one for the old
    // entries too.
    if (!mBox)
        mBox = UISystem::Instance()->ShowModalMessageBox(
            title, message, UISystem::MB_OK, triesAgain ? ok : m_LeaveText.GetLocalized(), "",
            Owned(this, [this](int code) { OnRetry(code); }), AppState::Instance()->popupIndex);
    // Checked for a box that is already open as well: a later failure with a leave makes the back
    // key work on a box that ignored it before.
    if (mBox && std::ranges::any_of(mCallbackMap, [](const Pending& each) { return each.retry.leave != nullptr; }))
        mBox->LetBackKeyCancel();
}

// ---- Retries ----

void NetworkErrorHandler::AddRetryCallBack(Component* owner, const std::string& tag, Retry retry) {
    // A replaced retry keeps its place in the list, and so its turn when all are called.
    auto known = std::ranges::find_if(mCallbackMap, [&](const Pending& each) { return each.owner == owner && each.tag == tag; });
    if (known == mCallbackMap.end())
        mCallbackMap.push_back({owner, tag, std::move(retry)});
    else
        known->retry = std::move(retry);
}

// An open box stays even if this empties the list; answering it then calls nothing.
void NetworkErrorHandler::OnCalledDestroy(const Component* owner, const std::string& tag) {
    std::erase_if(mCallbackMap, [&](const Pending& each) { return each.owner == owner && each.tag == tag; });
}

// Whatever fails from here on, a retry too, belongs to the next box.
void NetworkErrorHandler::OnRetry(int code) {
    // Both are cleared before anything is retried. Otherwise a new failure would join the answered
    // box and never be shown.
    Start(RetryAll(std::exchange(mCallbackMap, {}), std::exchange(mBox, nullptr), code));
}

Routine NetworkErrorHandler::RetryAll(std::vector<Pending> failures, Ref<GenericMessageBox> box, int code) {
    // The box runs its callback before it closes, so a retry called at once would still find it on
    // the stack.
    co_await Until([box] { return !box; });
    LogInfo("Retry ALL");
    for (const Pending& failure : failures) {
        const auto& [again, leave] = failure.retry;
        // Leave is chosen if it exists and either the box was cancelled or there is no again. With
        // both set, OK calls again and cancel calls leave; with only one set, that one is called
        // for either result.
        const Answer& answer = leave && (code != UISystem::IDOK || !again) ? leave : again;
        // The owner is checked at its turn, since an earlier retry in this loop may have destroyed
        // it.
        if (failure.owner && answer)
            Guard(failure.owner, [&] { answer(code); });
    }
}

} // namespace Quarrow::App
