/*
 * Resolves asset paths to downloaded files, but hands out a file only once its size and SHA-256
 * match the catalogue. Lookups walk mInOrder, which holds the downloads opened for the scene and
 * then the installed ones, newest install first, and Change rebuilds it whenever either list is
 * replaced. ReadDownloads has to come first, then SetAppVersion. Install and Open build on the
 * same check of whether a download holds its keys, and the list is written to disk in the
 * background.
 */
#include "Engine/Content/InstalledContent.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Sha256.h"
#include "Engine/Core/Assets/Listing.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Background.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Record.h"

#include <algorithm>
#include <fstream>
#include <ranges>

namespace Engine {
namespace fs = std::filesystem;

fs::path InstalledContent::PathOf(const std::string& name) { return DataFolder::Current().PathOf("content").value() / name; }

static bool CameWithTheApp(const std::string& path) {
    return std::ranges::any_of(Assets::Current().Folders(), [&](const fs::path& folder) { return !IsMissing(folder / path); });
}

void InstalledContent::ReadDownloads() {
    List list = FromJson<List>(ReadFile(PathOf(cList)).value_or("")).value_or(List());
    // A mistake in a download can keep the app from starting, and so from getting the mended file. After two starts that never
    // asked the host, the app's own files count again, as after an update.
    std::ofstream(PathOf(cStarts), std::ios::app) << '.';
    // The stream above closes at its semicolon, so the new dot is already counted: a third start
    // in a row reads 3, and 3 > 2 empties mApp. SetAppVersion then sees a changed version.
    mApp = ReadFile(PathOf(cStarts)).value_or("").size() > 2 ? "" : list.app;
    for (Download& download : list.downloads)
        mInstalled.push_back(std::make_shared<Download>(std::move(download)));
    // Both sources and the scene handler keep this, so the object has to outlive their use.
    Assets::Current().AddSource([this](const std::string& path) -> std::optional<fs::path> {
        for (const auto& download : mInOrder) {
            // Where the app's own content was opened for the scene, downloads further back must
            // not override a file the app has. Paths the app lacks are still looked up in them.
            if (download == mOwn && CameWithTheApp(path))
                break; // Assets looks there next
            // If the file is missing or damaged, the loop goes on to the next download that lists
            // the path.
            if (auto file = download->content.files.find(path); file != download->content.files.end())
                if (auto place = Find(path, file->second))
                    return place;
        }
        return {};
    });
    Listing::Current().AddSource([this](const std::string& folder) {
        Keys files;
        for (const auto& download : mInOrder)
            std::ranges::copy(download->content.FilesIn(folder), std::back_inserter(files));
        return files;
    });
    // Ends what was opened for the old scene. The exchange spares downloads opened for the coming
    // scene just once, so the change after that drops them too.
    World::Current().On(Phase::SceneChange, [this] {
        if (!std::exchange(mIsNextScene, false))
            Change({}, mInstalled);
    });
}

void InstalledContent::SetAppVersion(const std::string& version) {
    if (std::exchange(mApp, version) != version)
        for (std::shared_ptr<const Download>& download : mInstalled) {
            // Downloads are shared as const and may also be in mOpen, so a reduced copy takes the
            // place of the old record.
            Download rest = *download;
            std::erase_if(rest.content.files, [](const auto& entry) { return CameWithTheApp(entry.first); });
            // A name goes only if the app has every file its own version of the name refers to.
            std::erase_if(rest.content.names, [](const auto& entry) {
                const Keys* own = Assets::Current().Named(entry.first);
                return own && std::ranges::all_of(*own, CameWithTheApp);
            });
            download = std::make_shared<Download>(std::move(rest));
            // Nothing new needs flushing here. A count above zero is what makes Save write the
            // list.
            mUnsaved = 1;
        }
    // Needed even if the version is the same: ReadDownloads fills only mInstalled, and the sources
    // look in mInOrder.
    Change(mOpen, mInstalled);
}

// Both lists are taken by value, so callers can pass mOpen and mInstalled themselves although
// these are overwritten here.
void InstalledContent::Change(Downloads open, Downloads installed) {
    mOpen = mInOrder = std::move(open);
    mInstalled = std::move(installed);
    std::ranges::copy(mInstalled, std::back_inserter(mInOrder));
    for (const auto& download : mInOrder | std::views::reverse)
        Assets::Current().AddNames(download->content.names);
}

// ---- Files ----

// Where undamaged ones are. A download is named by its hash. A file that came with the app has to be in its own place.
static InstalledContent::Places Search(const InstalledContent::Files& files, const std::vector<fs::path>& own,
                                       const fs::path& downloads) {
    // Works only on its arguments, so that Check can run it in the background.
    InstalledContent::Places sound;
    for (const auto& [path, file] : files) {
        std::vector<fs::path> places{downloads / file.sha256};
        for (const fs::path& folder : own)
            places.push_back(folder / path);
        // For a missing file, file_size sets the error and returns the largest uintmax_t, which
        // doesn't match the size. Comparing sizes first also spares hashing files of the wrong
        // length.
        std::error_code error;
        for (const fs::path& place : places)
            if (fs::file_size(place, error) == static_cast<uintmax_t>(file.size) && Sha256::OfFile(place) == file.sha256) {
                // The hash is part of the key because two downloads can list different contents
                // for one path.
                sound.emplace(std::pair(path, file.sha256), place);
                break;
            }
    }
    return sound;
}

std::optional<fs::path> InstalledContent::Find(const std::string& path, const Catalogue::File& file) const {
    if (mStandIn)
        return mStandIn->IsHere(file) ? std::optional(fs::path(path)) : std::nullopt;
    std::pair key(path, file.sha256);
    // Only successes are remembered. A file that wasn't found is searched for again on the next
    // call, so one that arrives later is noticed. Hashing happens within this call unless Check
    // has done it beforehand.
    if (!mSound.contains(key))
        mSound.merge(Search({{path, file}}, Assets::Current().Folders(), PathOf("")));
    auto place = mSound.find(key);
    return place == mSound.end() ? std::nullopt : std::optional(place->second);
}

Task<> InstalledContent::Check(Files files) {
    std::erase_if(files, [&](const auto& entry) { return mSound.contains({entry.first, entry.second.sha256}); });
    // The job gets copies and returns its own map, so mSound is touched only outside it.
    if (!files.empty() && !mStandIn)
        mSound.merge(co_await InBackground([files = std::move(files), own = Assets::Current().Folders(), downloads = PathOf("")] {
            return Search(files, own, downloads);
        }));
}

Task<> InstalledContent::CheckDownloads(Keys keys) {
    // Loops over a copy, since Change may replace mInOrder during the wait.
    for (const auto& download : Downloads(mInOrder))
        if (download->content.Lists(keys))
            co_await Check(download->content.PartFor(keys).files);
}

bool InstalledContent::HasRoomFor(int64_t bytes) {
    std::error_code error; // if the free space can't be found out, it counts as endless
    // The folder has to exist before its free space can be asked for.
    fs::create_directories(PathOf(""), error);
    return fs::space(PathOf(""), error).available > static_cast<uintmax_t>(bytes + cReserve);
}

Task<> InstalledContent::DeleteAllBut(std::shared_ptr<const Catalogue> offer) {
    SaveChanges();
    co_await Until([this] { return !mIsSaving; }); // if the list named a deleted file, its whole chapter wouldn't open next time
    // mInOrder includes the open downloads, so files of the current scene stay even if Install has
    // replaced their download. The captured pointers also keep alive the strings that the views in
    // known refer to.
    co_await InBackground([offer, downloads = mInOrder, folder = PathOf("")] {
        std::set<std::string_view> known = offer->Hashes();
        // cStarts isn't among the names kept, so its dots go too and the count of starts begins
        // anew.
        known.merge(std::set<std::string_view>{cOffer, cList});
        for (const auto& download : downloads)
            known.merge(download->content.Hashes());
        std::error_code error;
        for (const auto& entry : fs::directory_iterator(folder, error))
            if (!known.contains(entry.path().filename().string()))
                fs::remove(entry.path(), error);
        return true;
    });
}

// ---- Downloads ----

InstalledContent::Need InstalledContent::NeedOf(const Keys& keys, const Catalogue& version) const {
    Need need;
    for (const std::string& key : version.Reach(keys)) {
        if (auto file = version.files.find(key); file != version.files.end()) {
            if (!Find(key, file->second))
                need.missing.insert(*file);
        } else if (!version.Lists({key}) && !Assets::Current().Named(key) &&
                   !(key.ends_with('/') ? CameWithTheApp(key) : Assets::Current().FindFile(key).has_value())) {
            need.unknown = key; // what the version doesn't list has to come with the app
        }
    }
    return need;
}

bool InstalledContent::Holds(const Download& download, const Keys& keys) const {
    // Without Lists, a download that has nothing to do with the keys would pass whenever the app
    // itself has them.
    return download.content.Lists(keys) && NeedOf(keys, download.content).IsMet();
}

std::shared_ptr<const InstalledContent::Download> InstalledContent::Holder(const Keys& keys) const {
    auto holder = std::ranges::find_if(mInOrder, [&](const auto& download) { return Holds(*download, keys); });
    if (holder != mInOrder.end())
        return *holder;
    return NeedOf(keys, mOwn->content).IsMet() ? mOwn : nullptr;
}

bool InstalledContent::Has(const Keys& keys, const Catalogue* version) const {
    auto download = Holder(keys);
    // Without a version, any usable one will do. With one, the part for these keys has to be
    // equal, so an older download doesn't count.
    return download && (!version || download->content.PartFor(keys) == version->PartFor(keys));
}

void InstalledContent::Install(const Keys& keys, const Catalogue& version) {
    if (Has(keys, &version))
        return;
    Downloads installed{std::make_shared<Download>(keys, version.PartFor(keys))};
    // Old downloads whose keys the new one lists are dropped. The new one stands first, which both
    // lookups and Save rely on.
    std::ranges::copy_if(mInstalled, std::back_inserter(installed),
                         [&](const auto& old) { return !installed.front()->content.Lists(old->keys); });
    Change(mOpen, std::move(installed));
    // Counts the downloads at the front whose files aren't flushed yet. After two installs during
    // one save, the next round takes 2 and flushes the first two.
    mUnsaved++;
    SaveChanges();
}

void InstalledContent::SaveChanges() {
    // Only one Save runs at a time. One already running picks up later changes in its next round.
    if (!std::exchange(mIsSaving, true))
        Save();
}

// Downloaded files may still be on their way to the disk. They have to be there before the list, or after a power cut, neither
// their old nor their new versions could be used.
Task<> InstalledContent::Save() {
    // The count is reset before the wait, so an install during the writing raises it again and
    // leads to another round.
    while (int fresh = std::exchange(mUnsaved, 0))
        co_await InBackground([=, app = mApp, installed = mInstalled, folder = PathOf("")] {
            for (const auto& download : installed | std::views::take(fresh))
                for (std::string_view hash : download->content.Hashes())
                    FlushFile(folder / hash);
            List list{app, {}};
            for (const auto& download : installed)
                list.downloads.push_back(*download);
            return ReplaceFile(folder / cList, ToJson(list));
        });
    mIsSaving = false;
}

bool InstalledContent::Open(const Keys& keys, bool isNextScene) {
    auto download = Holder(keys);
    if (!download)
        return false;
    // For the next scene the list starts afresh. Within a scene the download goes in front of
    // those already open, so its files win.
    Downloads open = isNextScene ? Downloads() : mOpen;
    if (isNextScene || download != mOwn) // in the middle of a scene, the app's own files would replace those of the scene
        open.insert(open.begin(), download);
    Change(std::move(open), mInstalled);
    mIsNextScene = isNextScene;
    return true;
}

bool InstalledContent::IsOpen(const Keys& keys) const {
    return std::ranges::any_of(mOpen, [&](const auto& download) { return Holds(*download, keys); });
}

} // namespace Engine
