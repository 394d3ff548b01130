#pragma once
#include "Engine/Core/Assets/Reader.h"

namespace Engine {

// A content file that holds objects: a scene, or a template whose copies others place. Its format is described in
// content/README.md.
class SceneFile : public Asset {
public:
    ~SceneFile() override;
    static std::shared_ptr<SceneFile> Load(const std::string& address); // reads the file each time, because Enter uses it up
    static std::shared_ptr<SceneFile> From(const std::string& address, Json json);
    // The tree that is copied. It is never active itself.
    Ref<Object> Template() const { return mRoots.empty() ? nullptr : mRoots.front(); }
    // Adds the file's objects to the scene and activates them.
    void Enter();
    // Call it when the scene has been left. Only the assets and templates that the staying objects refer to are kept.
    void Leave(std::vector<Object*> staying);

private:
    friend class Assets;
    friend class Reader;
    void Read(const std::string& address, Json json);
    template <class Source> Json Open(Source& json, const Json& given, Reader& reader);
    Object* NewObject(Object* parent);
    void Build(Object& object, const Json& json, Reader& reader);
    void Place(Object& object, const std::string& name, const Json& given, Reader& reader);
    Object* OriginalOf(Reader::Template& named, Reader& reader);
    void Change(Object& object, const Json& json, Reader& reader);
    void ReadId(Object& object, const Json& json, Reader& reader);
    bool ReadProperty(Object& object, std::string_view key, const Json& json, Reader& reader);
    void ReadComponent(Object& object, std::string_view key, const Json& json, Reader& reader);
    void ReadChildren(Object& object, const Json& json, Reader& reader);
    void ChangeChildren(Object& object, const Json& json, Reader& reader);

    std::vector<Object*> mRoots;
    std::vector<std::shared_ptr<Object>> mTemplates; // the templates to which fields refer
    std::vector<std::shared_ptr<Asset>> mOwned;
};

} // namespace Engine
