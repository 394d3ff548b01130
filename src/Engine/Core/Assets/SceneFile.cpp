#include "Engine/Core/Assets/SceneFile.h"

#include "Engine/Core/Objects/LayerMask.h"
#include "Engine/Core/Objects/Relinker.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>

namespace Engine {

ASSET(SceneFile,
      [](const std::string& address, const std::string&) -> std::shared_ptr<Asset> { return SceneFile::Load(address); })

SceneFile::~SceneFile() {
    for (Object* root : mRoots)
        delete root;
    for (Object* root : mTemplates)
        delete root;
}

std::shared_ptr<SceneFile> SceneFile::Load(const std::string& address) {
    std::optional<Json> json = Assets::Current().ReadJson(address, "the scene loader");
    return json ? From(address, *json) : nullptr;
}

std::shared_ptr<SceneFile> SceneFile::From(const std::string& address, const Json& json) {
    auto file = std::make_shared<SceneFile>();
    file->Read(address, json);
    return file;
}

void SceneFile::Enter() {
    std::vector<Ref<Object>> roots(mRoots.begin(), mRoots.end());
    for (Object* root : std::exchange(mRoots, {})) {
        root->SetFile(shared_from_this());
        root->Link(nullptr);
    }
    for (const Ref<Object>& root : roots)
        if (root)
            root->UpdateActive();
}

void SceneFile::Read(const std::string& address, const Json& json) {
    Reader reader(address, mOwned);
    if (!json.is_object())
        return reader.Wrong("a scene or template is written as an object: { ... }");
    if (auto spaces = json.find("namespace"); spaces != json.end())
        Codec<std::vector<std::string>>::Read(reader.mNamespaces, *spaces, reader);
    if (auto templates = json.find("templates"); templates != json.end())
        for (const Json& item : *templates) {
            Object* object = ReadObject(item, nullptr, reader);
            mTemplates.push_back(object);
            reader.mIds[object->Name()] = object;
            reader.mRoots = {object};
            reader.Finish();
            reader.mRoots.clear();
        }
    if (auto objects = json.find("objects"); objects != json.end()) {
        for (const Json& item : *objects)
            mRoots.push_back(ReadObject(item, nullptr, reader));
    } else {
        mRoots.push_back(ReadObject(json, nullptr, reader));
    }
    reader.mRoots = mRoots;
    reader.Finish();
}

Object* SceneFile::ReadObject(const Json& json, Object* parent, Reader& reader) {
    Object* object = nullptr;
    if (!json.is_object())
        reader.Wrong("an object is written as { ... }");
    else if (auto source = json.find("template"); source != json.end() && source->is_string()) {
        auto address = source->get<std::string>();
        Ref<Object> original = reader.FindObject("#" + address);
        if (!original)
            if (auto file = std::dynamic_pointer_cast<SceneFile>(reader.Use(TypeName<SceneFile>(), *source)))
                original = file->Template();
        if (original) {
            Relinker relinker;
            object = original->CopyTree(relinker);
            object->Relink(relinker);
        }
    }
    if (!object)
        object = new Object("Object");
    object->mParent = parent;
    object->mTemplateOf = parent ? nullptr : this;
    if (parent)
        parent->mChildren.push_back(object);
    if (json.is_object())
        Change(*object, json, reader);
    return object;
}

// Sets what is written, and leaves the rest of the object as it is: new, or as its template has it.
void SceneFile::Change(Object& object, const Json& json, Reader& reader) {
    if (auto name = json.find("name"); name != json.end() && name->is_string())
        object.mName = *name;
    Reader::In in(reader, &object);
    auto read = [&](std::string_view key, const Json& value, auto& target) {
        Reader::In field(reader, key);
        Codec<std::decay_t<decltype(target)>>::Read(target, value, reader);
    };
    for (const auto& [key, value] : json.items()) {
        if (key == "name" || key == "template" || key == "templates" || key == "namespace" || key == "objects")
            continue;
        if (key == "id")
            reader.mIds[value.is_string() ? value.get<std::string>() : value.dump()] = &object;
        else if (key == "at" && value.is_array() && value.size() == 3) {
            read(key, Json{value[0], value[1]}, object.mPosition);
            read(key, value[2], object.mDepth);
        } else if (key == "at")
            read(key, value, object.mPosition);
        else if (key == "turn") {
            read(key, value, object.mAngle);
            object.mAngle = WrapAngle(object.mAngle);
        } else if (key == "scale" && value.is_number())
            read(key, Json{value, value}, object.mScale);
        else if (key == "scale")
            read(key, value, object.mScale);
        else if (key == "tilt")
            read(key, value, object.mTilt);
        else if (key == "active")
            read(key, value, object.mActiveSelf);
        else if (key == "tag")
            read(key, value, object.mTag);
        else if (key == "layer") {
            std::string layer = "Default";
            read(key, value, layer);
            object.SetLayer(LayerOf(layer));
        } else if (key == "children")
            ReadChildren(object, value, reader);
        else
            ReadComponent(object, key, value, reader);
    }
}

// A list adds children; { "Lid/Handle": { ... } } changes those that a template brought along.
void SceneFile::ReadChildren(Object& object, const Json& json, Reader& reader) {
    if (json.is_array()) {
        for (const Json& child : json)
            ReadObject(child, &object, reader);
        return;
    }
    for (const auto& [path, changes] : json.items()) {
        if (Ref<Object> child = object.Child(path))
            Change(*child, changes, reader);
        else
            reader.Wrong(fmt::format("there is no child {}", path));
    }
}

// "Lamp": { "_Interval": 0.2 }, or "Lamp": 0.2 for its first field. What follows a # tells two of a kind apart.
void SceneFile::ReadComponent(Object& object, std::string_view key, const Json& json, Reader& reader) {
    Reader::In in(reader, key);
    std::string_view name = key.substr(0, key.find('#'));
    const ComponentType* type = reader.FindComponentType(name);
    if (!type)
        return reader.Wrong("there is no such component or property");
    int number = key.size() > name.size() ? std::max(1, std::atoi(key.data() + name.size() + 1)) : 1;
    Component* component = nullptr;
    for (Component* present : object.mComponents)
        if (&present->Type() == type && --number == 0)
            component = present;
    reader.ReadComponent(component ? *component : reader.AddComponent(*type), json);
}

} // namespace Engine
