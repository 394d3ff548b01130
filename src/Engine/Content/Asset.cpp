/*
 * Finds files through a list of sources and turns them into assets, which are kept by type and
 * address. Load looks in mLoaded, then finds the AssetType by its name and calls its loader, or
 * LoadData if it has none. LoadData goes through ReadJson, ReadFile and FindFile and fills the
 * fields of a new object from the JSON.
 */
#include "Engine/Content/Asset.h"

#include "Engine/Base/Log.h"
#include "Engine/Content/Reader.h"
#include "Engine/Data/File.h"
#include "Engine/Objects/World.h"

#include <ranges>

namespace Engine {

// ASSET and DATA_ASSET register types while static variables are initialised, in no fixed order
// between source files, so the map is created on first use.
static std::map<std::string, AssetType, std::less<>>& Types() {
    static std::map<std::string, AssetType, std::less<>> types;
    return types;
}

const AssetType& AssetType::Register(AssetType type) {
    // Copied first, because the call below moves the type away.
    std::string name = type.name;
    return Types().insert_or_assign(name, std::move(type)).first->second;
}

const AssetType* AssetType::Find(std::string_view name) {
    auto entry = Types().find(name);
    return entry == Types().end() ? nullptr : &entry->second;
}

Assets& CurrentAssets() { return World::Current().Part<Assets>(); }

// ---- Files ----

void Assets::AddFolder(std::filesystem::path folder) {
    AddSource([folder = std::move(folder)](const std::string& address) -> std::optional<std::filesystem::path> {
        std::filesystem::path file = folder / address;
        std::error_code error;
        return std::filesystem::is_regular_file(file, error) ? std::optional(file) : std::nullopt;
    });
}

void Assets::AddSource(Source source) { mSources.push_back(std::move(source)); }

std::optional<std::filesystem::path> Assets::FindFile(const std::string& address) const {
    if (!StaysInside(address)) {
        LogError("The address \"{}\" leads out of the content folder", address);
        return {};
    }
    // A later source hides an earlier one. Each gets the address in its shortest form:
    // "a/./b/../c.png" as "a/c.png".
    for (const Source& source : mSources | std::views::reverse)
        if (auto file = source(std::filesystem::path(address).lexically_normal().generic_string()))
            return file;
    return {};
}

std::optional<std::string> Assets::ReadFile(const std::string& address, const std::string& askedBy) const {
    auto path = FindFile(address);
    // Without Engine:: this would find the member function.
    std::optional<std::string> text = path ? Engine::ReadFile(*path) : std::nullopt;
    if (!text)
        LogError("There is no file {}, asked for by {}", address, askedBy);
    return text;
}

std::optional<Json> Assets::ReadJson(const std::string& address, const std::string& askedBy) const {
    std::optional<std::string> text = ReadFile(address, askedBy);
    if (!text)
        return {};
    try {
        // The last two arguments let it throw, for the catch below, and skip comments.
        return Json::parse(*text, nullptr, true, true);
    } catch (const Json::exception& error) {
        LogError("{}: {}", address, error.what());
        return {};
    }
}

// ---- Assets ----

std::shared_ptr<Asset> Assets::Load(const std::string& type, const std::string& address, const std::string& askedBy) {
    auto known = mLoaded.find({type, address});
    if (known != mLoaded.end())
        return known->second;
    const AssetType* kind = AssetType::Find(type);
    if (!kind) {
        LogError("{} asks for {} as a {}, which is no kind of asset", askedBy, address, type);
        return nullptr;
    }
    std::shared_ptr<Asset> asset = kind->load ? kind->load(address, askedBy) : LoadData(*kind, address, askedBy);
    // A failure isn't remembered, so the next request tries again.
    if (asset) {
        asset->mAddress = address;
        mLoaded[{type, address}] = asset;
    }
    return asset;
}

std::shared_ptr<Asset> Assets::LoadData(const AssetType& type, const std::string& address, const std::string& askedBy) {
    std::optional<Json> json = ReadJson(address, askedBy);
    if (!json)
        return nullptr;
    std::shared_ptr<DataAsset> asset = type.makeData();
    Reader reader(address, asset->mUses);
    ReadFields(asset.get(), type.fields(), *json, reader);
    reader.Finish();
    return asset;
}

// A count of 1 means that only mLoaded owns the asset. If one is visited before the last asset
// that uses it, it still counts 2 and goes in the next round; a round that erases nothing ends the
// loop.
void Assets::ReleaseUnused() {
    // Letting one go may leave others without an owner.
    while (std::erase_if(mLoaded, [](const auto& entry) { return entry.second.use_count() == 1; }) > 0)
        continue;
}

} // namespace Engine
