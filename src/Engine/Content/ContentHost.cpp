#include "Engine/Content/ContentHost.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Background.h"
#include "Engine/Data/Record.h"
#include "Engine/Data/Settings.h"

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
    if (mReading && mReading->IsRunning() && !mIsPatient)
        co_await Task(*mReading); // if it fails, whoever needs the catalogue asks again
    if (mIsOld && (isUrgent || !IsAlone())) {
        if (!mReading || !mReading->IsRunning()) {
            mIsPatient = isUrgent; // without a network, nobody waits long for what he has
            mReading = ReadCatalogue();
        }
        co_await Task(*mReading);
    }
    co_return isUrgent ? mOffer : Usable();
}

namespace {
// The newest catalogue that has come.
struct SavedOffer {
    std::string FIELD(url);
    std::string FIELD(etag);
    Catalogue FIELD(catalogue);
};
} // namespace

static ContentHost::Offer Read(const std::string& text) {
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
static bool IsBehind(const Catalogue& offer, const Catalogue& newest) {
    TimeSpan age = WallClock::Current().Now() - newest.published;
    return offer.published < newest.published && abs(age) < std::chrono::weeks(1); // the publisher's clock may have been wrong
}

Task<> ContentHost::ReadCatalogue() {
    std::error_code ignored;
    std::filesystem::remove(InstalledContent::PathOf(InstalledContent::cStarts), ignored);
    const std::filesystem::path file = InstalledContent::PathOf(InstalledContent::cOffer);
    const std::string url = Content::UrlOf(Catalogue::cFile);
    if (mNewest->files.empty()) {
        auto saved = co_await InBackground([file] { return FromJson<SavedOffer>(ReadFile(file).value_or("")); });
        if (saved && saved->url == url) { // a new version of the app may have another host
            mNewest = std::make_shared<Catalogue>(std::move(saved->catalogue));
            mETag = saved->etag;
        }
    }
    mRequest = Fetch({.url = url, .timeout = mIsPatient ? 15.0 : 5.0, .attempts = mIsPatient ? 3 : 2, .etag = mETag});
    const WebResponse& answer = co_await mRequest;
    Offer offer = mNewest;
    if (answer.code != WebResponse::cUnchanged)
        offer = co_await InBackground([text = answer.Ok() ? answer.body : ""] { return Read(text); });
    if (offer->files.empty()) { // something else may have answered, such as the log-in page of a hotel
        LogWarning("The content host gives no catalogue: {}", answer.Ok() ? "something else has answered" : answer.Problem());
        LeaveAlone();
        co_return;
    }
    if (offer != mNewest && !IsBehind(*offer, *mNewest)) {
        mNewest = offer;
        mETag = answer.etag;
        co_await InBackground([=, etag = mETag] { return ReplaceFile(file, ToJson(SavedOffer{url, etag, *offer})); });
    }
    if (!mOffer) // later, other downloads may be running
        co_await installed.DeleteAllBut(mNewest);
    // It is only asked for again if the host lacks the newest files. Then those that this place of it lists have to do.
    mOffer = mOffer ? offer : mNewest;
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
