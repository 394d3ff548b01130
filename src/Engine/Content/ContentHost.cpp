#include "Engine/Content/ContentHost.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"
#include "Engine/Base/Sha256.h"
#include "Engine/Core/Assets/Listing.h"
#include "Engine/Core/Time/Background.h"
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
        mKept = Read(ReadFile(mCache / Catalogue::cFile).value_or("{}"));
        Assets::Current().AddSource([this](const std::string& path) -> std::optional<std::filesystem::path> {
            auto file = mKept.files.find(path);
            return file != mKept.files.end() && IsHere(file->second) ? std::optional(InCache(file->second)) : std::nullopt;
        });
        Listing::Current().AddSource([this](const std::string& folder) { return mKept.FilesIn(folder); });
    } else if (address == LocalContent::cAddress && LocalContent::sBehaviourOf) {
        mOffer = mStandIn.emplace().Offer();
    } else if (std::filesystem::is_directory(address, error)) {
        Assets::Current().AddFolder(address);
    }
}

static bool CameWithTheApp(const std::string& path) {
    return std::ranges::any_of(Assets::Current().Folders(), [&](const auto& folder) { return !IsMissing(folder / path); });
}

static void RemoveOwnFiles(Catalogue& catalogue) {
    std::erase_if(catalogue.files, [](const auto& entry) { return CameWithTheApp(entry.first); });
}

void ContentHost::SetAppVersion(const std::string& version) {
    if (std::exchange(mKept.app, version) != version) {
        RemoveOwnFiles(mKept);
        std::erase_if(mKept.names, [](const auto& entry) {
            const std::vector<std::string>* own = Assets::Current().Named(entry.first);
            return own && std::ranges::all_of(*own, CameWithTheApp);
        });
    }
    Assets::Current().AddNames(mKept.names);
}

// ---- The catalogue ----

Task<> ContentHost::Connect(std::vector<std::string> keys) {
    if (mAddress.empty() || (mOffer && !mAsks))
        co_return;
    if (!mAsks) {
        co_await Check(keys);
        if (NeedOf(keys).IsMet())
            co_return;
    }
    if (!mConnecting || !mConnecting->IsRunning())
        mConnecting = ReadCatalogue();
    co_await Task(*mConnecting);
}

// A lost request is repeated, but not a silent one: without a network, the player would wait longer for what he has already.
Task<> ContentHost::ReadCatalogue() {
    WebResponse answer;
    for (int attempt = 0; attempt < 3 && !answer.Ok() && answer.error != WebResponse::cTooLate; attempt++) {
        mRequest = Fetch({.url = mAddress + Catalogue::cFile, .timeout = 5});
        answer = co_await mRequest;
    }
    mAsks = false;
    Catalogue offered = Read(answer.Ok() ? answer.body : "{}");
    if (offered.files.empty()) { // something else may have answered, such as the log-in page of a hotel
        LogWarning("The content host gives no catalogue");
        co_return;
    }
    mOffer = std::move(offered);
    Assets::Names added = mOffer->names; // a name that is known keeps leading to its old file until the new one is here
    std::erase_if(added, [](const auto& entry) { return Assets::Current().Named(entry.first); });
    Assets::Current().AddNames(added);
    if (!std::exchange(mIsClean, true)) // later, other downloads may be running
        CleanCache();
}

// Deletes files that are in neither catalogue.
void ContentHost::CleanCache() const {
    std::set<std::string> known{Catalogue::cFile};
    for (const Catalogue* catalogue : {&mKept, &*mOffer})
        for (const auto& [path, file] : catalogue->files)
            known.insert(file.sha256);
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(mCache, error))
        if (!known.contains(entry.path().filename()))
            std::filesystem::remove(entry.path(), error);
}

void ContentHost::Keep(const std::vector<std::string>& keys) {
    if (mStandIn || !mOffer)
        return;
    std::set<std::string> before = mKept.Reach(keys), now = mOffer->Reach(keys);
    bool changes = mKept.files.empty();
    if (changes) { // also without the host, a folder of which only a part came isn't complete
        mKept.files = mOffer->files;
        RemoveOwnFiles(mKept);
    }
    auto update = [&](auto& kept, const auto& offered) { changes = std::exchange(kept, offered) != offered || changes; };
    for (const std::string& path : now)
        if (auto file = mOffer->files.find(path); file != mOffer->files.end())
            update(mKept.files[path], file->second);
    for (const auto& [name, named] : mOffer->names)
        if (std::ranges::all_of(named, [&](const std::string& key) { return now.contains(key); }))
            update(mKept.names[name], named);

    // Files that the host no longer offers go, unless something that wasn't fetched anew uses them.
    std::erase_if(before, [&](const std::string& path) { return !mKept.files.contains(path) || mOffer->files.contains(path); });
    if (!before.empty()) {
        std::vector<std::string> others;
        for (const auto& [path, file] : mKept.files)
            if (!before.contains(path))
                others.push_back(path);
        std::set<std::string> used = mKept.Reach(others);
        for (const std::string& path : before)
            changes = (!used.contains(path) && mKept.files.erase(path)) || changes;
    }
    if (!changes)
        return;
    Assets::Current().AddNames(mKept.names);
    mUnsaved.merge(now);
    if (!mSaving || !mSaving->IsRunning())
        mSaving = SaveKept();
}

bool ContentHost::GoBack(const std::vector<std::string>& keys) {
    if (mStandIn)
        return false;
    std::optional<Catalogue> offer = std::exchange(mOffer, {});
    Catalogue old = mKept;
    if (old.files.empty() && offer) { // only what came with the app is whole, and needs no new files
        old = *offer;
        RemoveOwnFiles(old);
    }
    // If a downloaded file is damaged, the app may have come with an older one.
    auto isHere = [&](const std::string& key) { return !old.files.contains(key) || Assets::Current().FindFile(key); };
    if (!NeedOf(keys).unknown.empty() || !std::ranges::all_of(old.Reach(keys), isHere)) {
        mOffer = std::move(offer);
        return false;
    }
    mAsks = false;
    return true;
}

// Downloaded files may still be on their way to the disk. They have to be there before the catalogue, or after a power cut,
// neither their old nor their new versions could be used.
Task<> ContentHost::SaveKept() {
    while (!mUnsaved.empty())
        co_await InBackground([kept = mKept, paths = std::exchange(mUnsaved, {}), cache = mCache] {
            for (const std::string& path : paths)
                if (auto file = kept.files.find(path); file != kept.files.end())
                    FlushFile(cache / file->second.sha256);
            return ReplaceFile(cache / Catalogue::cFile, ToJson(kept));
        });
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

Task<> ContentHost::Check(std::vector<std::string> keys) {
    std::vector<std::string> hashes;
    for (const std::string& path : Known().Reach(std::move(keys)))
        if (auto file = Known().files.find(path); file != Known().files.end() && !mStandIn)
            if (!mChecked.contains(file->second.sha256) && IsCached(file->second))
                hashes.push_back(file->second.sha256);
    if (hashes.empty())
        co_return;
    std::set<std::string> sound = co_await InBackground([hashes = std::move(hashes), cache = mCache] {
        std::set<std::string> found;
        std::ranges::copy_if(hashes, std::inserter(found, found.end()),
                             [&](const std::string& hash) { return Sha256::OfFile(cache / hash) == hash; });
        return found;
    });
    mChecked.merge(sound);
}

bool ContentHost::IsCached(const Catalogue::File& file) const {
    std::error_code error;
    return std::filesystem::file_size(InCache(file), error) == static_cast<uintmax_t>(file.size);
}

ContentHost::Need ContentHost::NeedOf(const std::vector<std::string>& keys) const {
    const Catalogue& known = Known();
    Need need;
    for (const std::string& key : known.Reach(keys)) {
        if (auto file = known.files.find(key); file != known.files.end()) {
            if (!IsHere(file->second))
                need.missing.push_back(file->second);
            auto kept = mKept.files.find(key);
            need.isKept = need.isKept && (mStandIn || (kept != mKept.files.end() && kept->second == file->second));
        } else if (const std::vector<std::string>* named = Assets::Current().Named(key)) {
            auto offered = known.names.find(key);
            need.isKept = need.isKept && (offered == known.names.end() || offered->second == *named);
        } else if (key.ends_with('/') ? known.FilesBelow(key).empty() && !CameWithTheApp(key)
                                      : !Assets::Current().FindFile(key)) {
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
