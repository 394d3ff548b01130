#pragma once
#include "Engine/Objects/Field.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// Something loaded from content: a sprite, a sound, a table of levels. Shared by reference and read-only while the game
// runs. A Ref to one reads as none once the last owner has let it go.
class Asset : public Referable, public std::enable_shared_from_this<Asset> {
public:
    const std::string& Address() const { return mAddress; } // empty for data written inside another file

private:
    friend class Assets;
    friend class Reader;
    std::string mAddress;
    std::vector<std::shared_ptr<Asset>> mUses; // what its own fields refer to
};

// An asset that is nothing but designer fields. Register it with DATA_ASSET(LevelData) in its source file.
class DataAsset : public Asset {};

struct AssetType {
    std::string name;
    // Null when it can't be loaded and there is nothing to show in its place; the loader has logged why.
    std::shared_ptr<Asset> (*load)(const std::string& address, const std::string& askedBy);
    std::shared_ptr<DataAsset> (*makeData)() = nullptr;
    const FieldList& (*fields)() = nullptr;

    static const AssetType& Register(AssetType type);
    static const AssetType* Find(std::string_view name);
};

// ASSET(Sprite, LoadSprite) in the source file of an asset class that has a loader of its own.
#define ASSET(Class, Load)                                                                 \
    [[maybe_unused]] static const ::Engine::AssetType& ENGINE_JOIN(sAssetType, __LINE__) = \
        ::Engine::AssetType::Register({::Engine::TypeName<Class>(), Load});
#define DATA_ASSET(Class)                                                                                                  \
    [[maybe_unused]] static const ::Engine::AssetType& ENGINE_JOIN(sAssetType, __LINE__) =                                 \
        ::Engine::AssetType::Register({::Engine::TypeName<Class>(), nullptr,                                               \
                                       []() -> std::shared_ptr<::Engine::DataAsset> { return std::make_shared<Class>(); }, \
                                       []() -> const ::Engine::FieldList& { return ::Engine::FieldsOf<Class>(); }});

// Finds and loads assets by address: a path below a content folder, "puzzles/doll/doll.png". Each is loaded once and
// stays until nobody owns it and ReleaseUnused is called.
class Assets {
public:
    // Where files come from. The folder or source added last is asked first.
    using Source = std::function<std::optional<std::filesystem::path>(const std::string& address)>;
    void AddFolder(std::filesystem::path folder);
    void AddSource(Source source);

    // An address that leads out of its folder is refused and logged.
    std::optional<std::filesystem::path> FindFile(const std::string& address) const;
    // The content of a file; none, with a line in the log that names who asked, when there is no such file.
    std::optional<std::string> ReadFile(const std::string& address, const std::string& askedBy) const;
    std::optional<Json> ReadJson(const std::string& address, const std::string& askedBy) const; // comments are allowed

    std::shared_ptr<Asset> Load(const std::string& type, const std::string& address, const std::string& askedBy);
    template <class T> std::shared_ptr<T> Load(const std::string& address, const std::string& askedBy) {
        return std::dynamic_pointer_cast<T>(Load(TypeName<T>(), address, askedBy));
    }
    void ReleaseUnused();

private:
    std::shared_ptr<Asset> LoadData(const AssetType& type, const std::string& address, const std::string& askedBy);

    std::vector<Source> mSources;
    std::map<std::pair<std::string, std::string>, std::shared_ptr<Asset>> mLoaded; // by type and address
};

Assets& CurrentAssets();

} // namespace Engine
