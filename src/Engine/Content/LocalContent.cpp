/*
 * Offers the files behind labels as a catalogue and imitates their download, so that no real host
 * is needed. The constructor fills mOffer from the names of each content folder, and mArrived from
 * what earlier runs saved. Download waits frame by frame, then adds to mArrived and saves the
 * whole set. Add uses a file's path as its hash, so the hashes given to Download have to be such
 * paths for IsHere to find them.
 */
#include "Engine/Content/LocalContent.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Record.h"
#include "Engine/Data/Settings.h"

namespace Engine {
namespace fs = std::filesystem;

using Paths = std::vector<std::string>;
static const std::string cFile = "content/arrived.json";

// Takes a file or a folder. For a file the iterator only sets the error and the loop is empty;
// file_size then sets the error anew.
static void Add(Catalogue& catalogue, const fs::path& folder, const fs::path& place) {
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(place, error))
        Add(catalogue, folder, entry.path());
    if (uintmax_t size = fs::file_size(place, error); !error) {
        std::string path = place.lexically_relative(folder).generic_string();
        catalogue.files[path].sha256 = path;
        catalogue.files[path].size = static_cast<int64_t>(size);
    }
}

LocalContent::LocalContent() {
    Paths arrived = FromJson<Paths>(DataFolder::Current().Read(cFile).value_or("[]")).value_or(Paths());
    mArrived.insert(arrived.begin(), arrived.end());
    for (const fs::path& folder : Assets::Current().Folders())
        for (const auto& [name, keys] : Assets::ReadNames(folder))
            for (const std::string& key : keys)
                if (keys.size() > 1 || key.ends_with('/')) {
                    const Paths* named = Assets::Current().Named(key);
                    Add(mOffer, folder, folder / (named && named->size() == 1 ? named->front() : key));
                }
}

LocalContent* LocalContent::Current() {
    bool isUsed = sBehaviourOf && Settings::Current().Text("content_host", "") == cAddress;
    return isUsed ? &World::Current().Part<LocalContent>() : nullptr;
}

Task<bool> LocalContent::Download(std::string link, std::vector<std::string> hashes, std::function<bool(double)> progress) {
    double begin = World::Current().UnscaledNow();
    const auto [seconds, fails] = sBehaviourOf(link);
    for (double way = 0; way < 1;) {
        co_await NextFrame();
        way = seconds > 0 ? std::min(1.0, (World::Current().UnscaledNow() - begin) / seconds) : 1;
        // With 2 seconds, a failure comes in the first frame after 1 second. Nothing is recorded
        // before the loop ends, so a download that stops leaves mArrived as it was.
        if ((way >= 0.5 && fails) || !progress(way))
            co_return false;
    }
    mArrived.insert(hashes.begin(), hashes.end());
    DataFolder::Current().Write(cFile, ToJson(Paths(mArrived.begin(), mArrived.end())));
    co_return true;
}

} // namespace Engine
