#include "Engine/Content/ContentHost.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"
#include "Engine/Base/Sha256.h"
#include "Engine/Core/Assets/Listing.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Record.h"
#include "Engine/Data/Settings.h"

#include <algorithm>
#include <set>

namespace Engine {

static Catalogue Read(const std::string& text) {
    Catalogue catalogue = FromJson<Catalogue>(text).value_or(Catalogue());
    std::erase_if(catalogue.files, [](const auto& entry) {
        const auto& [path, file] = entry;
        bool sound = StaysInside(path) && file.size >= 0 && file.sha256.size() == 64 &&
                     file.sha256.find_first_not_of("0123456789abcdef") == std::string::npos;
        if (!sound)
            LogError("The catalogue's entry \"{}\" is refused", path);
        return !sound;
    });
    return catalogue;
}

ContentHost::ContentHost() {
    std::string address = Settings::Current().Text("content_host", "");
    std::error_code error;
    if (address.starts_with("http://") || address.starts_with("https://")) {
        mAddress = address.ends_with('/') ? address : address + "/";
        mCache = DataFolder::Current().PathOf("content").value();
        mCatalogue = Read(ReadFile(mCache / Catalogue::cFile).value_or("{}"));
        Assets::Current().AddNames(mCatalogue.names);
        Assets::Current().AddSource([this](const std::string& path) -> std::optional<std::filesystem::path> {
            auto file = mCatalogue.files.find(path);
            return file != mCatalogue.files.end() && IsHere(file->second) ? std::optional(InCache(file->second)) : std::nullopt;
        });
        Listing::Current().AddSource([this](const std::string& folder) { return mCatalogue.FilesIn(folder); });
    } else if (address == LocalContent::cAddress && LocalContent::sBehaviourOf) {
        mCatalogue = mStandIn.emplace().Offer();
    } else if (std::filesystem::is_directory(address, error)) {
        Assets::Current().AddFolder(address);
    }
}

Task<> ContentHost::Connect() {
    if (IsConnected())
        co_return;
    if (!mConnecting || !mConnecting->IsRunning())
        mConnecting = ReadCatalogue();
    co_await Task(*mConnecting);
}

// If the host doesn't answer, the catalogue of the last run is used.
Task<> ContentHost::ReadCatalogue() {
    WebTicket request = Fetch({.url = mAddress + Catalogue::cFile, .timeout = 5});
    WebResponse answer = co_await request;
    Catalogue offered = Read(answer.Ok() ? answer.body : "{}");
    if (offered.files.empty()) { // something else may have answered, such as the log-in page of a hotel
        LogWarning("The content host gives no catalogue");
    } else {
        mOldCatalogue = std::exchange(mCatalogue, std::move(offered));
        Assets::Current().AddNames(mCatalogue.names);
        CleanCache();
    }
    mHasConnected = !mCatalogue.files.empty();
}

void ContentHost::KeepCatalogue() {
    auto isReplaced = [this](const auto& old) {
        auto now = mCatalogue.files.find(old.first);
        return !IsCached(old.second) || now == mCatalogue.files.end() || IsCached(now->second);
    };
    if (mOldCatalogue && std::ranges::all_of(mOldCatalogue->files, isReplaced) &&
        ReplaceFile(mCache / Catalogue::cFile, ToJson(mCatalogue)))
        mOldCatalogue.reset();
}

// Deletes files that are in neither catalogue. The old one lists what is still in use.
void ContentHost::CleanCache() const {
    std::set<std::filesystem::path> known{mCache / Catalogue::cFile};
    for (const Catalogue* catalogue : {&*mOldCatalogue, &mCatalogue})
        for (const auto& [path, file] : catalogue->files)
            known.insert(InCache(file));
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(mCache, error))
        if (!known.contains(entry.path()))
            std::filesystem::remove(entry.path(), error);
}

bool ContentHost::IsHere(const Catalogue::File& file) const {
    if (mStandIn)
        return mStandIn->IsHere(file);
    if (!IsCached(file))
        return false;
    if (!mChecked.contains(file.sha256) && Sha256::OfFile(InCache(file)) == file.sha256)
        mChecked.insert(file.sha256);
    return mChecked.contains(file.sha256);
}

bool ContentHost::IsCached(const Catalogue::File& file) const {
    std::error_code error;
    return std::filesystem::file_size(InCache(file), error) == static_cast<uintmax_t>(file.size);
}

static bool IsFolderOfTheApp(const std::string& key) {
    return std::ranges::any_of(Assets::Current().Folders(), [&](const auto& folder) { return !IsMissing(folder / key); });
}

ContentHost::Need ContentHost::NeedOf(std::vector<std::string> keys) const {
    const auto& files = mCatalogue.files;
    Need need;
    std::set<std::string> seen;
    while (!keys.empty()) {
        std::string key = std::move(keys.back());
        keys.pop_back();
        key.resize(std::min(key.find('['), key.size())); // the file of the whole picture
        if (!seen.insert(key).second)
            continue;
        if (const std::vector<std::string>* named = Assets::Current().Named(key)) {
            keys.insert(keys.end(), named->begin(), named->end());
        } else if (key.ends_with('/')) {
            size_t others = keys.size();
            for (auto file = files.lower_bound(key); file != files.end() && file->first.starts_with(key); ++file)
                keys.push_back(file->first);
            if (keys.size() == others && !IsFolderOfTheApp(key))
                need.unknown = key;
        } else if (auto file = files.find(key); file != files.end()) {
            if (!IsHere(file->second))
                need.missing.push_back(file->second);
            keys.insert(keys.end(), file->second.uses.begin(), file->second.uses.end());
        } else if (!Assets::Current().FindFile(key)) {
            need.unknown = key;
        }
    }
    return need;
}

WebTicket ContentHost::Bring(const Catalogue::File& file) {
    std::erase_if(mOnTheWay, [](const auto& entry) { return !entry.second.ticket.IsRunning(); });
    Delivery& delivery = mOnTheWay[file.sha256];
    if (delivery.wanted++ == 0)
        delivery.ticket =
            Fetch({.url = mAddress + file.sha256, .file = InCache(file), .sha256 = file.sha256, .limit = file.size});
    return delivery.ticket;
}

void ContentHost::Abandon(const Catalogue::File& file) {
    if (auto delivery = mOnTheWay.find(file.sha256); delivery != mOnTheWay.end() && --delivery->second.wanted == 0)
        delivery->second.ticket.Cancel();
}

} // namespace Engine
