#include "Engine/Core/Assets/Reader.h"

#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Objects/World.h"

namespace Engine {

std::string Reader::Where() const {
    std::string where = mFile;
    if (mObject)
        where += ": " + mObject->Path();
    if (!mField.empty())
        where += ": " + mField;
    return where;
}

void Reader::Wrong(std::string_view what) const {
    mMistakes++;
    LogError("{}: {}", Where(), what);
}

void Reader::Later(std::function<void()> look) {
    mLater.push_back([this, look = std::move(look), object = mObject, field = mField] {
        mObject = object;
        mField = field;
        look();
    });
}

void Reader::Finish() {
    for (size_t i = 0; i < mLater.size(); i++) // a look-up may ask for another
        std::exchange(mLater[i], nullptr)();
    mLater.clear();
    mObject = nullptr;
    mField.clear();
}

Ref<Object> Reader::FindObject(std::string_view path) const {
    if (path.starts_with('#')) {
        auto id = mIds.find(path.substr(1));
        return id == mIds.end() ? nullptr : id->second;
    }
    if (path.starts_with('.')) {
        Ref<Object> object = mObject;
        while (object && path.starts_with('.')) {
            bool up = path.starts_with("..");
            if (up)
                object = object->Parent();
            path.remove_prefix(std::min(path.size(), size_t{up ? 3u : 2u}));
        }
        return !object || path.empty() ? object : object->Child(path);
    }
    if (mRoots.size() == 1)
        if (Ref<Object> found = mRoots.front()->Child(path))
            return found;
    return Object::Find(mRoots, path);
}

static std::vector<std::string>& CommonNamespaces() {
    static std::vector<std::string> names{"Engine"};
    return names;
}

bool Reader::AddCommonNamespace(std::string name) {
    CommonNamespaces().push_back(std::move(name));
    return true;
}

const ComponentType* Reader::FindComponentType(std::string_view name) const {
    if (const ComponentType* type = ComponentType::Find(name))
        return type;
    std::vector<std::string> spaces = mNamespaces;
    spaces.insert(spaces.end(), CommonNamespaces().begin(), CommonNamespaces().end());
    for (const std::string& space : spaces)
        if (const ComponentType* type = ComponentType::Find(space + "." + std::string(name)))
            return type;
    return nullptr;
}

Component& Reader::AddComponent(const ComponentType& type) { return *Component::Make(type, *mObject); }

void Reader::ReadComponent(Component& component, const Json& json) {
    const FieldList& fields = component.Type().fields();
    // A new one: the template's stays as it is.
    component.mOrigin = std::make_shared<Component::Origin>(component.mOrigin ? *component.mOrigin : Component::Origin());
    component.mOrigin->file = mFile;
    if (json.is_object()) {
        Json rest = json;
        if (auto enabled = rest.find("enabled"); enabled != rest.end()) {
            Codec<bool>::Read(component.mEnabledSelf, *enabled, *this);
            rest.erase("enabled");
        }
        ReadFields(&component, fields, rest, *this);
    } else if (fields.empty()) {
        Wrong("it has no fields to set: write {}");
    } else {
        In first(*this, fields.front().name);
        fields.front().type->read(fields.front().In(&component), json, *this);
    }
}

std::shared_ptr<Asset> Reader::Use(const std::string& typeName, const Json& json) {
    std::shared_ptr<Asset> asset;
    if (json.is_string()) {
        asset = Assets::Current().Load(typeName, json.get<std::string>(), Where());
    } else if (const AssetType* type = AssetType::Find(typeName); type && type->makeData && json.is_object()) {
        std::shared_ptr<DataAsset> data = type->makeData(); // written on the spot
        ReadFields(data.get(), type->fields(), json, *this);
        asset = data;
    } else {
        Wrong("expected the address of a file");
    }
    if (asset)
        Keep(asset);
    return asset;
}

} // namespace Engine
