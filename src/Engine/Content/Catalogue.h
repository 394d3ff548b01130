#pragma once
#include "Engine/Core/Assets/Asset.h"

#include <cstdint>

namespace Engine {

// What a content host offers.
struct Catalogue {
    struct File {
        std::string FIELD(sha256); // also its name on the host and in the cache
        int64_t FIELD(size);
        std::vector<std::string> FIELD(uses); // files that go with it
    };
    std::map<std::string, File> FIELD(files); // by path
    Assets::Names FIELD(names);

    std::vector<std::string> FilesIn(const std::string& folder) const; // right in "games/KH/0/cards/"

    static constexpr const char* cFile = "catalogue.json";
    // What lies in this folder of the content is served as it is: "host/news.txt" as "<host>/news.txt".
    static constexpr const char* cPlainFolder = "host";
};

// Writes a content folder's files into another one, as a host serves them: each under its hash, so that the host can keep
// those of earlier catalogues beside them. ("./run --publish TO" does it.) A file brings along what it mentions by path, and
// the ".json" beside it; what it mentions by name (Assets::Names) is downloaded on its own, as the scenes of other chapters
// are. False, with a line in the log, when something can't be read or written.
bool Publish(const std::filesystem::path& folder, const std::filesystem::path& to);

} // namespace Engine
