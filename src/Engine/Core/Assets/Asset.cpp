/*
 * Turns an address into a shared asset. Load replaces a name by its path, looks for a living asset
 * of that type and path, and otherwise calls the type's own loader or LoadData, which reads the
 * JSON, expands its short forms and fills the fields. Fields that refer to other assets can lead
 * back into Load, so mLoading keeps the chain of unfinished loads. Names and sources that were
 * added later win over earlier ones, so the order of AddFolder calls matters.
 */
#include "Engine/Core/Assets/Asset.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Expansion.h"
#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Objects/References.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/AtTheEnd.h"

#include <algorithm>
#include <fmt/ranges.h>
#include <ranges>

namespace Engine {

// Types register while static variables are initialized, in no fixed order between source files. A
// static inside a function exists as soon as the first of them asks for it.
static std::map<std::string, AssetType, std::less<>>& Types() {
    static std::map<std::string, AssetType, std::less<>> types;
    return types;
}

const AssetType& AssetType::Register(AssetType type) {
    // The name is copied first, because the type is moved into the map. References to map entries
    // stay valid when more types are added.
    std::string name = type.name;
    auto [entry, isNew] = Types().emplace(name, std::move(type));
    if (!isNew)
        EndForTwoOfOneName(name);
    return entry->second;
}

const AssetType* AssetType::Find(std::string_view name) {
    auto entry = Types().find(name);
    return entry == Types().end() ? nullptr : &entry->second;
}

Assets& Assets::Current() { return World::Current().Part<Assets>(); }

// ---- Files ----

static std::optional<Json> ParseJson(const std::string& text, const std::string& address) {
    ParsedJson json = ParseJson(text);
    if (json.value.is_discarded()) {
        LogError("{}: {}", address, json.mistake);
        return {};
    }
    // A key that is written twice is logged, but the value is still used.
    for (const std::string& key : json.keysTwice)
        LogError("{}: {} is written twice", address, key);
    return std::optional<Json>(std::move(json.value));
}

// Reads a file with settings of a content folder, such as names.json. It may be missing.
template <class T> static T ReadFromFolder(const std::filesystem::path& folder, const std::string& file) {
    // Stays empty if the file is missing or can't be parsed, so callers need no special case.
    T value;
    std::optional<std::string> text = ReadFile(folder / file);
    if (std::optional<Json> json = text ? ParseJson(*text, file) : std::nullopt) {
        std::vector<std::shared_ptr<Asset>> uses;
        Reader reader(file, uses);
        Codec<T>::Read(value, *json, reader);
    }
    return value;
}

void Assets::AddFolder(std::filesystem::path folder) {
    mFolders.push_back(folder);
    AddNames(ReadNames(folder));
    std::ranges::copy(ReadFromFolder<std::vector<std::string>>(folder, "namespaces.json"), std::back_inserter(mNamespaces));
    // This has to come last, since it moves the folder into the source.
    AddSource([folder = std::move(folder)](const std::string& path) -> std::optional<std::filesystem::path> {
        std::filesystem::path file = folder / path;
        std::error_code error;
        return std::filesystem::is_regular_file(file, error) ? std::optional(file) : std::nullopt;
    });
}

void Assets::AddSource(Source source) { mSources.push_back(std::move(source)); }

std::optional<std::filesystem::path> Assets::FindFile(const std::string& address) const {
    // Normalizing comes before the check: "a/../b.json" becomes "b.json" and is allowed, while
    // "../b.json" keeps its dots and is refused.
    std::string path = std::filesystem::path(PathOf(address)).lexically_normal().generic_string();
    if (!StaysInside(path)) {
        LogError("The address \"{}\" leads out of the content folder", address);
        return {};
    }
    for (const Source& source : mSources | std::views::reverse)
        if (auto file = source(path))
            return file;
    return {};
}

std::optional<std::string> Assets::ReadFile(const std::string& address, const std::string& askedBy) const {
    auto path = FindFile(address);
    std::optional<std::string> text = path ? Engine::ReadFile(*path) : std::nullopt;
    if (!text)
        LogError("There is no file {}, asked for by {}", address, askedBy);
    return text;
}

std::optional<Json> Assets::ReadJson(const std::string& address, const std::string& askedBy) const {
    std::optional<std::string> text = ReadFile(address, askedBy);
    return text ? ParseJson(*text, address) : std::nullopt;
}

// ---- Names ----

Assets::Names Assets::ReadNames(const std::filesystem::path& folder) { return ReadFromFolder<Names>(folder, "names.json"); }

void Assets::AddNames(const Names& names) {
    // A name that is known already gets the new keys in place of the old ones; the two lists
    // aren't joined.
    for (const auto& [name, keys] : names)
        mNames[name] = keys;
}

const std::vector<std::string>* Assets::Named(const std::string& name) const {
    auto entry = mNames.find(name);
    return entry == mNames.end() ? nullptr : &entry->second;
}

std::string Assets::PathOf(const std::string& address) const {
    // Only the text before the bracket is looked up. If DOLL stands for "toys.png", "DOLL[eye]"
    // becomes "toys.png[eye]". A label with several keys comes back unchanged, and a key that is
    // itself a name isn't looked up again.
    size_t part = std::min(address.find('['), address.size());
    const std::vector<std::string>* keys = Named(address.substr(0, part));
    return keys && keys->size() == 1 ? keys->front() + address.substr(part) : address;
}

// ---- Assets ----

std::shared_ptr<Asset> Assets::Load(const std::string& type, const std::string& address, const std::string& askedBy) {
    std::string path = PathOf(address);
    // The key has the path, so a name and its path share one asset. The reference stays valid
    // while nested loads add entries to the map.
    std::weak_ptr<Asset>& known = mLoaded[{type, path}];
    if (std::shared_ptr<Asset> asset = known.lock())
        return asset;
    const AssetType* kind = AssetType::Find(type);
    if (!kind) {
        LogError("{} asks for {} as a {}, which is no kind of asset", askedBy, address, type);
        return nullptr;
    }
    // Two assets that refer to each other would never be freed.
    if (std::ranges::count(mLoading, std::pair(type, path))) {
        LogError("{}: {} refers to itself, by way of {}", askedBy, path, fmt::join(mLoading | std::views::values, ", "));
        return nullptr;
    }
    mLoading.emplace_back(type, path);
    AtTheEnd forget([this] { mLoading.pop_back(); }); // also if a loader throws an exception
    std::shared_ptr<Asset> asset = kind->load ? kind->load(path, askedBy) : LoadData(*kind, path, askedBy);
    if (asset)
        asset->mAddress = path;
    // After a failure this is null, so the next call tries again.
    known = asset;
    return asset;
}

std::shared_ptr<Asset> Assets::LoadData(const AssetType& type, const std::string& address, const std::string& askedBy) {
    std::optional<Json> json = ReadJson(address, askedBy);
    if (!json)
        return nullptr;
    std::shared_ptr<DataAsset> asset = type.makeData();
    Reader reader(address, asset->mUses);
    ReadFields(asset.get(), type.fields(), Expand(std::move(*json), Json::object(), reader), reader);
    reader.Finish();
    // Unset fields are logged, but the asset is returned all the same.
    for (const std::string& field : UnsetFields(asset.get(), type.fields()))
        LogError("{}: {}: it has to be set", address, field);
    return asset;
}

} // namespace Engine
