#pragma once
#include "Engine/Core/Objects/Field.h"
#include "Engine/Core/Time/Routine.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// Something loaded from content, such as a sprite, a sound or a table of levels. All who use it share it, and nobody changes it.
// It exists as long as somebody has a shared_ptr to it, as objects do for everything that their file names. After that, a Ref to
// it is null.
class Asset : public Referable, public std::enable_shared_from_this<Asset> {
public:
    const std::string& Address() const { return mAddress; } // empty for data written inside another file
    // Does slow work, such as decoding a picture, before the first use. Content::Load waits for it.
    virtual Task<> Prepare() { co_return; }

private:
    friend class Assets;
    friend class Reader;
    std::string mAddress;
    std::vector<std::shared_ptr<Asset>> mUses; // the assets to which its fields refer
};

// The base of assets that consist only of FIELDs. Register it with DATA_ASSET(LevelData) in its source file.
class DataAsset : public Asset {};

struct AssetType {
    std::string name;
    // Null if it can't be loaded and there is no substitute for it. The loader logs the reason.
    std::shared_ptr<Asset> (*load)(const std::string& address, const std::string& askedBy);
    std::shared_ptr<DataAsset> (*makeData)() = nullptr;
    const FieldList& (*fields)() = nullptr;

    static const AssetType& Register(AssetType type);
    static const AssetType* Find(std::string_view name);
};

// Registers an asset class that has a loader of its own. Write it in the source file: ASSET(Sprite, LoadSprite)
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
// it, and freed when nobody uses it any more. To load something that may have to be downloaded first, use Content.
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
    // The content of a file. If it doesn't exist, nothing is returned, and the log names who asked for it.
    std::optional<std::string> ReadFile(const std::string& address, const std::string& askedBy) const;
    std::optional<Json> ReadJson(const std::string& address, const std::string& askedBy) const; // comments are allowed

    // names.json: { "ATTIC": "house/attic.json", "chapter_1": ["ATTIC", "house/hints/"] }. A name for one file is an
    // address; a name for several is a label, which can be downloaded. A path that ends with / stands for all files below that
    // folder.
    using Names = std::map<std::string, std::vector<std::string>>;
    static Names ReadNames(const std::filesystem::path& folder);
    void AddNames(const Names& names);
    const std::vector<std::string>* Named(const std::string& name) const;
    std::string PathOf(const std::string& address) const; // the address with the file's path in place of its name

    // The namespaces that content files can leave out. Each content folder may list some in its namespaces.json.
    const std::vector<std::string>& Namespaces() const { return mNamespaces; }

    std::shared_ptr<Asset> Load(const std::string& type, const std::string& address, const std::string& askedBy);
    template <class T> std::shared_ptr<T> Load(const std::string& address, const std::string& askedBy) {
        return std::dynamic_pointer_cast<T>(Load(TypeName<T>(), address, askedBy));
    }

private:
    std::shared_ptr<Asset> LoadData(const AssetType& type, const std::string& address, const std::string& askedBy);

    std::vector<Source> mSources;
    std::vector<std::filesystem::path> mFolders;
    Names mNames;
    std::vector<std::string> mNamespaces;
    std::map<std::pair<std::string, std::string>, std::weak_ptr<Asset>> mLoaded; // by type and path
    std::vector<std::pair<std::string, std::string>> mLoading; // by type and path. Each asset was needed by the one before it
};

} // namespace Engine
