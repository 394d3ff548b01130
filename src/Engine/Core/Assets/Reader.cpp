/*
 * Turns the JSON of content into the fields of components and data assets, and finds the classes,
 * objects and files that it names. The current scope, object, field and holder say where reading
 * stands: messages, lookups and the ownership of assets depend on them. What can't be resolved yet
 * is put off with Later, which stores that position, and Finish restores it before running each
 * function. Scopes are linked outwards, so names are sought in the innermost one first.
 */
#include "Engine/Core/Assets/Reader.h"

#include "Engine/Base/Spelling.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>
#include <fmt/ranges.h>

namespace Engine {

// ---- What content names in vain ----

// The fields of classes, and the classes themselves, of which the log has warned.
struct WarnedOf : std::set<std::pair<const FieldList*, std::string>> {};

Reader::~Reader() {
    if (!mMisspeltFields.empty())
        LogError("there are no such fields:\n  {}", fmt::join(mMisspeltFields, "\n  "));
}

// A name resembling a field that this JSON doesn't set counts as a mistake and is kept for the
// destructor, which logs them together. Other names get a warning, once per class and name in a
// World.
void Reader::UnknownField(const FieldList& fields, std::string_view name, const Json& beside) {
    auto meant = std::ranges::find_if(
        fields, [&](const FieldInfo& field) { return Resemble(name, field.name) && !beside.contains(field.name); });
    if (meant != fields.end()) {
        mMistakes++;
        mMisspeltFields.insert(fmt::format("{} (the class has {})", Where(), meant->name));
    } else if (World::Current().Part<WarnedOf>().emplace(&fields, name).second) {
        LogWarning("{}: nothing reads this field", Where());
    }
}

// Created at the first call, so it exists even if AddIdleClasses runs while other statics are
// being initialised. It stores views, so the names must live as long as it does, as literals do.
static std::set<std::string_view>& IdleClasses() {
    static std::set<std::string_view> names;
    return names;
}

bool Reader::AddIdleClasses(std::initializer_list<std::string_view> names) {
    IdleClasses().insert(names);
    return true;
}

bool Reader::PassesOver(std::string_view name) const {
    // Strips the namespace. Without a dot, rfind gives npos, and npos + 1 is 0, so the name stays
    // whole.
    name.remove_prefix(name.rfind('.') + 1);
    if (!IdleClasses().contains(name))
        return false;
    if (World::Current().Part<WarnedOf>().emplace(nullptr, name).second)
        LogWarning("{}: {} does nothing", Where(), name);
    return true;
}

// ---- Places ----

std::string Reader::Where() const {
    std::string where = mScope->file;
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

void Reader::Later(std::function<void()> look) { mLater.push_back({std::move(look), mScope, mObject, mField, mHolder}); }

void Reader::Finish() {
    for (size_t i = 0; i < mLater.size(); i++) { // a function may add further ones
        // Moved out before it runs, because a function that calls Later can make the vector
        // reallocate.
        Pending pending = std::exchange(mLater[i], {});
        mScope = pending.scope;
        mObject = pending.object;
        mField = pending.field;
        mHolder = pending.holder;
        if (pending.look)
            pending.look();
    }
}

// The component keeps the assets that its file names, because it may stay when the scene ends.
void Reader::Keep(std::shared_ptr<Asset> asset) {
    if (mHolder)
        mHolder->push_back(asset);
    mUses.push_back(std::move(asset));
}

// "Lamp._Colors[2]" is within "Lamp._Colors", and so is that itself, but not "Lamp._ColorsAtNight".
static bool IsWithin(std::string_view field, std::string_view outer) {
    if (!field.starts_with(outer))
        return false;
    std::string_view rest = field.substr(outer.size());
    return rest.empty() || rest.starts_with('.') || rest.starts_with('[');
}

// Drops postponed work for the field that is about to be set anew, and for anything inside it;
// otherwise Finish would run the old work after the new value was read. Entries are emptied rather
// than erased, so the index in Finish stays right.
void Reader::Replace() {
    if (!mChanging)
        return;
    for (Pending& pending : mLater)
        if (pending.object == mObject && IsWithin(pending.field, mField))
            pending.look = nullptr;
}

// A failed read is remembered as well, so asking again returns null without another attempt.
const Json* Reader::ReadFile(const std::string& address) {
    auto [file, isNew] = mFiles.try_emplace(address);
    if (isNew)
        file->second = Assets::Current().ReadJson(address, Where());
    return file->second ? &*file->second : nullptr;
}

// With a single root, its name may be left out: under the root "Lamp", both "Bulb" and "Lamp/Bulb"
// lead to the child Bulb. The path below the root is tried first, so a child named like the root
// wins over the root itself.
Ref<Object> Reader::Scope::Find(std::string_view path) const {
    if (path.starts_with('#')) {
        auto id = ids.find(path.substr(1));
        return id == ids.end() ? nullptr : id->second;
    }
    if (roots.size() != 1)
        return Object::Find(roots, path);
    if (Ref<Object> found = roots.front()->Child(path))
        return found;
    if (path == rootName)
        return roots.front();
    return path.starts_with(rootName + "/") ? roots.front()->Child(path.substr(rootName.size() + 1)) : nullptr;
}

Reader::Template* Reader::FindTemplate(std::string_view name) const {
    for (Scope* scope = mScope; scope; scope = scope->outer)
        if (auto found = scope->templates.find(name); found != scope->templates.end())
            return &found->second;
    return nullptr;
}

// Paths with leading dots start at the current object: "./Bulb" is its child, "../Bulb" its
// sibling, and climbing past the top gives null. Other paths are sought scope by scope outwards,
// and last among the templates, with or without "#".
Ref<Object> Reader::FindObject(std::string_view path) {
    if (path.starts_with('.')) {
        Ref<Object> object = mObject;
        while (object && path.starts_with('.')) {
            bool up = path.starts_with("..");
            if (up)
                object = object->Parent();
            // The minimum covers a path that ends without a slash, such as "..".
            path.remove_prefix(std::min(path.size(), size_t{up ? 3u : 2u}));
        }
        return !object || path.empty() ? object : object->Child(path);
    }
    for (const Scope* scope = mScope; scope; scope = scope->outer)
        if (Ref<Object> found = scope->Find(path))
            return found;
    Template* named = FindTemplate(path.substr(path.starts_with('#')));
    return named ? mScene->OriginalOf(*named, *this) : nullptr;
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
    std::string full;
    auto findIn = [&](const std::vector<std::string>& spaces) -> const ComponentType* {
        for (const std::string& space : spaces)
            if (const ComponentType* type = ComponentType::Find(full.assign(space).append(".").append(name)))
                return type;
        return nullptr;
    };
    // The order decides which class wins: the file's own namespaces, the common ones, then those
    // of the content. as_const gives the pointers one type, which the braced list needs.
    for (const auto* spaces :
         {&std::as_const(mScope->namespaces), &std::as_const(CommonNamespaces()), &Assets::Current().Namespaces()})
        if (const ComponentType* type = findIn(*spaces))
            return type;
    // The namespaces of the files that use the template come last. So if a puzzle has a Button of its own, the kit's templates
    // still get the engine's.
    for (const Scope* scope = mScope->outer; scope; scope = scope->outer)
        if (const ComponentType* type = findIn(scope->namespaces))
            return type;
    return ComponentType::Find(name); // classes without a namespace come last, so that a puzzle's own class is preferred
}

Component& Reader::AddComponent(const ComponentType& type) { return *Component::Make(type, *mObject); }

// Accepts an object with fields, or a bare value for the first field. While it reads, mHolder
// points to the component's own list, so that Keep stores the assets there; the previous holder
// returns at the end.
void Reader::ReadComponent(Component& component, const Json& json) {
    const FieldList& fields = component.Type().fields();
    if (!component.mOrigin)
        component.mOrigin = std::make_shared<Component::Origin>();
    auto* outer = std::exchange(mHolder, &component.mOrigin->uses);
    component.mOrigin->file = mScope->file;
    if (json.contains("enabled")) {
        // "enabled" belongs to the component itself, so it is taken out of a copy and ReadFields
        // sees just the rest.
        Json rest = json;
        Codec<bool>::Read(component.mEnabledSelf, rest["enabled"], *this);
        rest.erase("enabled");
        ReadFields(&component, fields, rest, *this);
    } else if (json.is_object()) {
        ReadFields(&component, fields, json, *this);
    } else if (fields.empty()) {
        Wrong("it has no fields to set: write {}");
    } else {
        In first(*this, fields.front().name);
        // Must come before the read, which may postpone new work for this same field.
        Replace();
        fields.front().type->read(fields.front().In(&component), json, *this);
    }
    mHolder = outer;
}

// A string is loaded as an address, while an object is read in place if the type can make data.
// Returns null, and keeps nothing, if no asset results.
std::shared_ptr<Asset> Reader::Use(const std::string& typeName, const Json& json) {
    std::shared_ptr<Asset> asset;
    if (json.is_string()) {
        asset = Assets::Current().Load(typeName, json.get<std::string>(), Where());
    } else if (const AssetType* type = AssetType::Find(typeName); type && type->makeData && json.is_object()) {
        std::shared_ptr<DataAsset> data = type->makeData(); // written directly into the field
        auto* outer = std::exchange(mHolder, &data->mUses);
        ReadFields(data.get(), type->fields(), json, *this);
        // Restored before Keep below: otherwise the data would be put into its own list and,
        // holding itself, never be freed.
        mHolder = outer;
        asset = data;
    } else {
        Wrong("expected the address of a file");
    }
    if (asset)
        Keep(asset);
    return asset;
}

} // namespace Engine
