#pragma once
#include "Engine/Core/Objects/Field.h"
#include "Engine/Core/Time/Routine.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// Something loaded from content: a sprite, a sound, a table of levels. Shared by reference and read-only while the game
// runs. It lives as long as somebody holds its shared_ptr, as objects do for all that their file refers to; a Ref reads as
// none afterwards.
class Asset : public Referable, public std::enable_shared_from_this<Asset> {
public:
    const std::string& Address() const { return mAddress; } // empty for data written inside another file
    // Does what would otherwise hold up the frame of its first use. Content::Load waits for it.
    virtual Task<> Prepare() { co_return; }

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

// Finds and loads what is on this device. An address is a path below a content folder, "puzzles/doll/doll.png", a part of
// such a file, "toys.png[doll]", or a name from a folder's names.json. Each asset is loaded once, shared by all who ask for
// it, and freed when the last of them lets it go. What may have to be downloaded first is loaded through Content.
class Assets {
public:
    static Assets& Current();
    // Where files come from. The folder or source added last is asked first.
    using Source = std::function<std::optional<std::filesystem::path>(const std::string& path)>;
    void AddFolder(std::filesystem::path folder);
    void AddSource(Source source);
    const std::vector<std::filesystem::path>& Folders() const { return mFolders; }

    // An address that leads out of its folder is refused and logged.
    std::optional<std::filesystem::path> FindFile(const std::string& address) const;
    // The content of a file; none, with a line in the log that names who asked, when there is no such file.
    std::optional<std::string> ReadFile(const std::string& address, const std::string& askedBy) const;
    std::optional<Json> ReadJson(const std::string& address, const std::string& askedBy) const; // comments are allowed

    // names.json: { "ATTIC": "house/attic.json", "chapter_1": ["ATTIC", "house/hints/"] }. A name for one file is an
    // address; a name for several is a label, which can be downloaded. What ends with / stands for all that is below it.
    using Names = std::map<std::string, std::vector<std::string>>;
    static Names ReadNames(const std::filesystem::path& folder);
    void AddNames(const Names& names);
    const std::vector<std::string>* Named(const std::string& name) const;

    // namespaces.json, a list in each folder: those that no content file has to name.
    const std::vector<std::string>& Namespaces() const { return mNamespaces; }

    std::shared_ptr<Asset> Load(const std::string& type, const std::string& address, const std::string& askedBy);
    template <class T> std::shared_ptr<T> Load(const std::string& address, const std::string& askedBy) {
        return std::dynamic_pointer_cast<T>(Load(TypeName<T>(), address, askedBy));
    }

private:
    std::string PathOf(const std::string& address) const;
    std::shared_ptr<Asset> LoadData(const AssetType& type, const std::string& address, const std::string& askedBy);

    std::vector<Source> mSources;
    std::vector<std::filesystem::path> mFolders;
    Names mNames;
    std::vector<std::string> mNamespaces;
    std::map<std::pair<std::string, std::string>, std::weak_ptr<Asset>> mLoaded; // by type and path
    std::vector<std::pair<std::string, std::string>> mLoading;                   // the same; each was asked for by the one before
};

} // namespace Engine
