/*
 * Collects the JSON files of a folder from the content folders and the added sources, then drops
 * what Assets can't find. The set lists a file once even if several places have it.
 */
#include "Engine/Core/Assets/Listing.h"

#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/World.h"

namespace Engine {

Listing& Listing::Current() { return World::Current().Part<Listing>(); }

std::set<std::string> Listing::JsonFilesIn(const std::string& folder) const {
    std::set<std::string> files;
    std::error_code error;
    // With the error code, a folder that doesn't exist yields no entries instead of throwing.
    for (const std::filesystem::path& content : Assets::Current().Folders())
        for (const auto& entry : std::filesystem::directory_iterator(content / folder, error))
            files.insert(folder + entry.path().filename().string());
    for (const Source& source : mSources)
        for (const std::string& file : source(folder))
            files.insert(file);
    std::erase_if(files, [](const std::string& file) {
        const bool isHidden = file.find("/.") != std::string::npos; // some systems put a "._lock.json" beside "lock.json"
        return isHidden || !file.ends_with(".json") || !Assets::Current().FindFile(file);
    });
    return files;
}

} // namespace Engine
