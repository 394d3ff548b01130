#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Time/WallClock.h"

#include <cstdint>
#include <set>

namespace Engine {

// The list of files that a content host offers.
struct Catalogue {
    struct File {
        std::string FIELD(sha256); // the hash is also its name on the host and in the cache
        int64_t FIELD(size);
        std::vector<std::string> FIELD(uses); // files that are downloaded together with it
        bool operator==(const File&) const = default;
    };
    std::map<std::string, File> FIELD(files); // by path
    Assets::Names FIELD(names);
    DateTime FIELD(published); // tells an old catalogue, which a cache still gives, from the new one
    bool operator==(const Catalogue&) const = default;

    std::vector<std::string> FilesIn(const std::string& folder) const;    // directly in the folder, such as "games/KH/0/cards/"
    std::vector<std::string> FilesBelow(const std::string& folder) const; // also in its folders
    // The keys and all for which they stand: names, folders, files, and what these files use.
    std::set<std::string> Reach(std::vector<std::string> keys) const;
    Catalogue PartFor(const std::vector<std::string>& keys) const; // the files and names among them
    std::set<std::string_view> Hashes() const;
    bool Lists(const std::vector<std::string>& keys) const; // each of them is a name, a file or a folder

    static constexpr const char* cFile = "catalogue.json";
    static constexpr size_t cHashLength = 64;
    // Files in this folder of the content are served unchanged under their own names: "host/news.txt" as "<host>/news.txt".
    static constexpr const char* cPlainFolder = "host";
};

// Writes the files of content folders to another folder, ready for a host. "./run --publish TO" calls it. If several folders have
// a file, the last one's counts, as in the app. Each file is named by its hash, so that the host can also keep the files of
// earlier catalogues, which it does for some weeks. When a file is downloaded, the files that it mentions by path, and the
// ".json" beside it, are downloaded too. Files that it mentions by name (Assets::Names) aren't: that is how a chapter refers to
// the next one. If something can't be read or written, or a JSON file has a mistake, the error is logged, and the result is
// false.
bool Publish(const std::vector<std::string>& folders, const std::filesystem::path& to);

} // namespace Engine
