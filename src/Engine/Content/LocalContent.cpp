#include "Engine/Content/LocalContent.h"

#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Record.h"

namespace Engine {
namespace fs = std::filesystem;

using Paths = std::vector<std::string>;
static const std::string cFile = "content/arrived.json";

LocalContent::LocalContent() {
    Paths arrived = FromJson<Paths>(DataFolder::Current().Read(cFile).value_or("[]")).value_or(Paths());
    mArrived.insert(arrived.begin(), arrived.end());
}

void LocalContent::Arrive(const std::vector<Catalogue::File>& files) {
    for (const Catalogue::File& file : files)
        mArrived.insert(file.sha256);
    DataFolder::Current().Write(cFile, ToJson(Paths(mArrived.begin(), mArrived.end())));
}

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

Catalogue LocalContent::Offer() const {
    Catalogue catalogue;
    for (const fs::path& folder : Assets::Current().Folders())
        for (const auto& [name, keys] : Assets::ReadNames(folder))
            for (const std::string& key : keys)
                if (keys.size() > 1 || key.ends_with('/')) {
                    const Paths* named = Assets::Current().Named(key);
                    Add(catalogue, folder, folder / (named && named->size() == 1 ? named->front() : key));
                }
    return catalogue;
}

} // namespace Engine
