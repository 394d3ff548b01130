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
    mOffer = std::make_shared<Catalogue>(standIn ? standIn->Offer() : Catalogue());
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

// It is saved below a line with its ETag, and comes again only if it has changed, or if the saved one is damaged.
Task<> ContentHost::ReadCatalogue(bool isUrgent) {
    std::error_code ignored;
    std::filesystem::remove(InstalledContent::PathOf(InstalledContent::cStarts), ignored);
    std::filesystem::path file = InstalledContent::PathOf(InstalledContent::cOffer);
    std::string etag;
    std::ifstream(file) >> etag;
    mRequest = Fetch({.url = Content::UrlOf(Catalogue::cFile),
                      .timeout = isUrgent ? 15.0 : 5.0, // without a network, nobody waits long for what he has
                      .attempts = isUrgent ? 3 : 2,
                      .etag = etag});
    const WebResponse& answer = co_await mRequest;
    bool isUnchanged = answer.code == WebResponse::cUnchanged, isNew = answer.Ok() && !answer.etag.empty();
    std::string text = answer.Ok() ? answer.etag + "\n" + answer.body : "";
    Offer offer = co_await InBackground([=, text = std::move(text)] {
        Offer read = Read(isUnchanged ? ReadFile(file).value_or("") : text);
        if (isNew && !read->files.empty())
            ReplaceFile(file, text);
        return read;
    });
    if (isUnchanged && offer->files.empty() && std::filesystem::remove(file, ignored)) {
        co_await ReadCatalogue(isUrgent);
        co_return;
    }
    if (offer->files.empty()) { // something else may have answered, such as the log-in page of a hotel
        LogWarning("The content host gives no catalogue: {}", answer.Ok() ? "something else has answered" : answer.Problem());
        LeaveAlone();
        co_return;
    }
    if (!mOffer) // later, other downloads may be running
        co_await installed.DeleteAllBut(offer);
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
