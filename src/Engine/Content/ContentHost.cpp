#include "Engine/Content/ContentHost.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Background.h"
#include "Engine/Data/Record.h"
#include "Engine/Data/Settings.h"

#include <fstream>

namespace Engine {

ContentHost::ContentHost() {
    std::string address = Settings::Current().Text("content_host", "");
    if (address.starts_with("http://") || address.starts_with("https://")) {
        installed.ReadDownloads();
        return;
    }
    const LocalContent* standIn = LocalContent::Current();
    mOffer = mNewest = std::make_shared<Catalogue>(standIn ? standIn->Offer() : Catalogue());
    mIsOld = false;
}

// ---- The catalogue ----

bool ContentHost::IsAlone() const { return World::Current().UnscaledNow() < mAloneUntil; }
void ContentHost::LeaveAlone() { mAloneUntil = World::Current().UnscaledNow() + 60; }

Task<ContentHost::Offer> ContentHost::Ask(bool isUrgent) {
    if (mIsOld && (isUrgent || !IsAlone())) {
        if (!mReading || !mReading->IsRunning())
            mReading = ReadCatalogue(isUrgent);
        co_await Task(*mReading);
    }
    co_return isUrgent ? mOffer : Usable();
}

static ContentHost::Offer Read(std::string_view text) {
    text.remove_prefix(std::min(text.find('\n'), text.size()));
    auto catalogue = std::make_shared<Catalogue>(FromJson<Catalogue>(text).value_or(Catalogue()));
    std::erase_if(catalogue->files, [](const auto& entry) {
        const auto& [path, file] = entry;
        bool sound = StaysInside(path) && file.size >= 0 && file.sha256.size() == Catalogue::cHashLength &&
                     file.sha256.find_first_not_of("0123456789abcdef") == std::string::npos;
        if (!sound)
            LogError("The catalogue's entry \"{}\" is refused", path);
        return !sound;
    });
    return catalogue;
}

// After a publication, some places of a large host, and some caches, go on giving the old catalogue, for up to some days. It
// would bring back old chapters. But if it is still there a week after the publication, it is meant.
static bool IsBehind(const Catalogue& offer, const Catalogue& known) {
    TimeSpan age = WallClock::Current().Now() - known.published;
    return offer.published < known.published && abs(age) < std::chrono::weeks(1); // the publisher's clock may have been wrong
}

// It is saved below a line with its address and its ETag. If it has one, it comes again only if it has changed, or if the saved
// one is damaged.
Task<> ContentHost::ReadCatalogue(bool isUrgent) {
    std::error_code ignored;
    std::filesystem::remove(InstalledContent::PathOf(InstalledContent::cStarts), ignored);
    std::filesystem::path file = InstalledContent::PathOf(InstalledContent::cOffer);
    const std::string url = Content::UrlOf(Catalogue::cFile);
    std::ifstream saved(file);
    std::string origin, etag;
    const bool isSaved = saved >> origin && origin == url && std::getline(saved.ignore(), etag);
    mRequest = Fetch({.url = url,
                      .timeout = isUrgent ? 15.0 : 5.0, // without a network, nobody waits long for what he has
                      .attempts = isUrgent ? 3 : 2,
                      .etag = etag});
    const WebResponse& answer = co_await mRequest;
    const bool isUnchanged = answer.code == WebResponse::cUnchanged;
    Offer known = mNewest;
    if (!known && (isUnchanged || (answer.Ok() && isSaved)))
        known = co_await InBackground([=] { return Read(ReadFile(file).value_or("")); });
    Offer offer = known;
    if (!isUnchanged)
        offer = co_await InBackground([text = answer.Ok() ? "\n" + answer.body : ""] { return Read(text); });
    if (isUnchanged && offer->files.empty() && std::filesystem::remove(file, ignored)) {
        co_await ReadCatalogue(isUrgent);
        co_return;
    }
    if (offer->files.empty()) { // something else may have answered, such as the log-in page of a hotel
        LogWarning("The content host gives no catalogue: {}", answer.Ok() ? "something else has answered" : answer.Problem());
        LeaveAlone();
        co_return;
    }
    mNewest = known && IsBehind(*offer, *known) ? known : offer;
    if (!isUnchanged && mNewest == offer)
        co_await InBackground([=, text = url + " " + answer.etag + "\n" + answer.body] { return ReplaceFile(file, text); });
    if (!mOffer) { // later, other downloads may be running, and the host has lacked a file: it may have only older ones as yet
        offer = mNewest;
        co_await installed.DeleteAllBut(offer);
    }
    mOffer = offer;
    mIsOld = false;
}

// ---- Files ----

WebTicket ContentHost::Bring(const Catalogue::File& file) {
    std::erase_if(mOnTheWay, [](const auto& entry) { return !entry.second.ticket.IsRunning(); });
    Delivery& delivery = mOnTheWay[file.sha256];
    if (delivery.wanted++ == 0)
        delivery.ticket = Fetch({.url = Content::UrlOf(file.sha256),
                                 .file = InstalledContent::PathOf(file.sha256),
                                 .sha256 = file.sha256,
                                 .limit = file.size,
                                 .attempts = 3});
    return delivery.ticket;
}

void ContentHost::Abandon(const Catalogue::File& file) {
    if (auto delivery = mOnTheWay.find(file.sha256); delivery != mOnTheWay.end() && --delivery->second.wanted == 0)
        delivery->second.ticket.Cancel();
}

} // namespace Engine
