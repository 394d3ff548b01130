/*
 * Turns the JSON of a scene or template into a tree of objects, and later hands that tree to the
 * world. Reading goes from Load through From to Read, where Open strips what a source says about
 * itself and Build makes each object: first the copy of its template, through Place, then its own
 * changes, through Change. Place calls Open and Build again, so templates nest, and each copy gets
 * a Reader scope of its own for names, ids and values. References wait until Read calls Finish.
 * Enter then gives the roots away, and Leave reduces what the file still holds.
 */
#include "Engine/Core/Assets/SceneFile.h"

#include "Engine/Core/Assets/Expansion.h"
#include "Engine/Core/Objects/LayerMask.h"
#include "Engine/Core/Objects/References.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>
#include <cmath>
#include <fmt/ranges.h>
#include <set>

namespace Engine {

ASSET(SceneFile,
      [](const std::string& address, const std::string&) -> std::shared_ptr<Asset> { return SceneFile::Load(address); })

static const char* const cWithForm = "a template or its copy has values: \"with\": { \"name\": value, ... }";

// Deletes the roots that were never entered. Enter empties the list, so the objects of an entered
// scene aren't deleted here.
SceneFile::~SceneFile() {
    for (Object* root : mRoots)
        delete root;
}

// Returns null only if the JSON can't be read. Mistakes in the content are logged, and the file is
// returned with what could be read, perhaps without roots.
std::shared_ptr<SceneFile> SceneFile::Load(const std::string& address) {
    std::optional<Json> json = Assets::Current().ReadJson(address, "the scene loader");
    return json ? From(address, std::move(*json)) : nullptr;
}

// The file must belong to a shared_ptr, because Enter calls shared_from_this.
std::shared_ptr<SceneFile> SceneFile::From(const std::string& address, Json json) {
    auto file = std::make_shared<SceneFile>();
    file->Read(address, std::move(json));
    return file;
}

void SceneFile::Enter() {
    // Activation may run code that destroys other roots, so they are watched through references
    // and checked before use.
    std::vector<Ref<Object>> roots(mRoots.begin(), mRoots.end());
    // The list is emptied before the first root is linked: from here on the destructor must not
    // delete these objects.
    for (Object* root : std::exchange(mRoots, {})) {
        root->SetFile(shared_from_this());
        root->Link(nullptr);
    }
    // A second loop, so that all roots are linked before the first one is activated.
    for (const Ref<Object>& root : roots)
        if (root)
            root->UpdateActive();
}

// Walks from the staying objects through children and component fields, and collects what the
// references lead to. The old lists are replaced only after the walk, because it still reads
// objects and assets that they keep alive.
void SceneFile::Leave(std::vector<Object*> staying) {
    std::set<std::shared_ptr<Asset>> assets;
    std::set<Object*> reached;
    auto follow = [&](AnyRef& reference, const std::string&) {
        auto* asset = dynamic_cast<Asset*>(reference.Life());
        auto* component = dynamic_cast<Component*>(reference.Life());
        // A reference may lead to a component or to an object deep in a tree. What is kept or
        // dropped is the whole tree, so it climbs to the root.
        Object* root = component ? component->Owner().Get() : dynamic_cast<Object*>(reference.Life());
        while (root && root->mParent)
            root = root->mParent;
        // An original of this file is walked like a staying object, so what its own fields refer
        // to is kept too. For an original of another file, that file is kept instead.
        if (root && root->mTemplateOf == this)
            staying.push_back(root);
        else if (root && root->mTemplateOf)
            asset = root->mTemplateOf;
        // The file must not own itself, or its count would never fall to zero.
        if (asset && asset != this)
            assets.insert(asset->weak_from_this().lock());
    };
    while (!staying.empty()) {
        Object* object = staying.back();
        staying.pop_back();
        // Originals may refer to each other in a circle. Without this check the walk wouldn't end.
        if (!reached.insert(object).second)
            continue;
        staying.insert(staying.end(), object->mChildren.begin(), object->mChildren.end());
        for (Component* component : object->mComponents)
            ForEachReference(component, component->Type().fields(), follow);
    }
    mOwned.assign(assets.begin(), assets.end());
    std::erase_if(mTemplates, [&](const auto& original) { return !reached.contains(original.get()); });
}

void SceneFile::Read(const std::string& address, Json json) {
    Reader reader(address, mOwned);
    reader.mScene = this;
    if (!json.is_object())
        return reader.Wrong("a scene or template is written as an object: { ... }");
    // Open moves values out of json, but the scope's templates point into it. So json has to live
    // until Finish has returned.
    Json body = Open(json, Json::object(), reader);
    // Open has already taken out namespace, templates and with, so these may stand beside
    // "objects".
    if (body.contains("objects") && (body.size() > 1 || !body["objects"].is_array()))
        reader.Wrong("a scene is written as { \"objects\": [ ... ] }, without properties or components beside them");
    Json objects = Json::array();
    if (body.contains("objects"))
        objects = std::move(body["objects"]);
    else
        objects.push_back(std::move(body));
    for (const Json& item : objects) {
        Object* root = mRoots.emplace_back(NewObject(nullptr));
        Build(*root, item, reader);
        reader.mScope->roots = mRoots;
        reader.mScope->rootName = root->mName;
    }
    // Only now do all objects and ids exist, so references to things written further down can be
    // found.
    reader.Finish();
}

// Reads what a file or template says about itself, such as its namespace and templates, into the reader's scope. Returns the rest
// with all short forms written out. If the source isn't const, the rest is moved out of it.
template <class Source> Json SceneFile::Open(Source& json, const Json& given, Reader& reader) {
    Reader::Scope& scope = *reader.mScope;
    Json body = Json::object(), with = Json::object();
    body.get_ref<Json::object_t&>().reserve(json.size()); // because growing copies everything
    // The given values come first, so that the source's own "with" can use them in its
    // expressions.
    scope.values.update(given);
    for (auto& [key, value] : json.items()) {
        if (key == "namespace") {
            Codec<std::vector<std::string>>::Read(scope.namespaces, value, reader);
        } else if (key == "templates") {
            // The scope keeps a pointer to each item, so this value isn't moved like the others.
            // Of two templates with the same name, the first stays.
            for (const Json& item : value)
                if (!item.contains("name") || !item["name"].is_string())
                    reader.Wrong("templates are a list of objects, each with a name");
                else if (!scope.templates.try_emplace(item["name"], Reader::Template{&item, &scope}).second)
                    reader.Wrong(fmt::format("two templates are called {}", item["name"].get<std::string>()));
        } else if (key == "with") {
            if (value.is_object())
                with = Expand(value, scope.values, reader);
            else
                reader.Wrong(cWithForm);
        } else {
            // For a const source this copies, which leaves a template intact for its next copy.
            body[key] = std::move(value);
        }
    }
    // Given values win over the source's own: with {"watts": 40} and given {"watts": 100}, watts
    // is 100.
    with.update(given);
    scope.values.update(with);
    body = Expand(std::move(body), scope.values, reader);
    if (body.contains("template"))
        body["with"] = std::move(with); // it is a copy of another template, which gets the values too
    return body;
}

// A child belongs to its parent's list at once. A root must be stored by the caller, and is marked
// with this file, by which Leave recognizes it.
Object* SceneFile::NewObject(Object* parent) {
    auto* object = new Object("Object");
    object->mParent = parent;
    object->mTemplateOf = parent ? nullptr : this;
    if (parent)
        parent->mChildren.push_back(object);
    return object;
}

// The template is placed before the object's own JSON is applied, so that the latter wins. If the
// template can't be placed, the changes are still read.
void SceneFile::Build(Object& object, const Json& json, Reader& reader) {
    Reader::In in(reader, &object);
    if (!json.is_object())
        return reader.Wrong("an object is written as { ... }");
    auto with = json.find("with"), original = json.find("template");
    if (with != json.end() && (!with->is_object() || original == json.end()))
        reader.Wrong(cWithForm);
    else if (std::string name; original != json.end()) {
        Codec<std::string>::Read(name, *original, reader);
        if (with == json.end())
            Place(object, name, Json::object(), reader);
        else
            Place(object, name, *with, reader);
    }
    Change(object, json, reader);
}

// ---- Templates ----

void SceneFile::Place(Object& object, const std::string& name, const Json& given, Reader& reader) {
    Reader::Scope scope;
    // A template named in the scopes is preferred to a file. It starts with the values and
    // namespaces of the place where it was written, while a file starts with none.
    if (Reader::Template* named = reader.FindTemplate(name)) {
        scope.source = named->json;
        scope.file = named->writtenIn->file;
        scope.values = named->writtenIn->values;
        scope.namespaces = named->writtenIn->namespaces;
    } else {
        scope.source = reader.ReadFile(name);
        scope.file = name;
    }
    if (!scope.source)
        return;
    if (!scope.source->is_object() || scope.source->contains("objects"))
        return reader.Wrong(fmt::format("{} isn't one object, so it can't be a template", name));
    // Comparing pointers is enough, because each file is read only once. Only the enclosing scopes
    // are searched, so the same template may be used twice side by side.
    for (const Reader::Scope* outer = reader.mScope; outer; outer = outer->outer)
        if (outer->source == scope.source)
            return reader.Wrong(fmt::format("the template {} contains itself", name));

    scope.outer = reader.mScope;
    scope.roots = {&object};
    // Scopes stay in the deque after the copy is built, because pending references and templates
    // point to them. A deque doesn't move its elements when it grows at the end.
    Reader::Scope& own = *(reader.mScope = &reader.mScopes.emplace_back(std::move(scope)));
    Build(object, Open(*own.source, given, reader), reader);
    // Taken before Build applies the copy's own name, so that paths in the template can go on
    // using the name written there.
    own.rootName = object.mName;
    own.outer->ids.insert(own.ids.begin(), own.ids.end()); // only ids that the file doesn't use itself
    reader.mScope = own.outer;
}

// The object to which a field refers when it names a template, so that code can copy it.
Object* SceneFile::OriginalOf(Reader::Template& named, Reader& reader) {
    // The pointer is set before the template is read, so that a request for it in the meantime
    // gets the same object.
    if (!named.original) {
        named.original = mTemplates.emplace_back(NewObject(nullptr)).get();
        if (named.writtenIn->roots.size() == 1)
            named.writtenIn->roots.front()->mTemplates.push_back(mTemplates.back());
        // The template's names mean what they mean where it was written, not where the field that
        // asks for it stands.
        Reader::Scope* asking = std::exchange(reader.mScope, named.writtenIn);
        Reader::In in(reader, named.original);
        Place(*named.original, (*named.json)["name"], Json::object(), reader);
        reader.mScope = asking;
    }
    return named.original;
}

// ---- Objects ----

// Changes what the JSON contains, in a new object or in the copy of a template. Everything else stays as it is.
void SceneFile::Change(Object& object, const Json& json, Reader& reader) {
    Reader::In in(reader, &object);
    // The name is read first, wherever it stands, so that the log names the object correctly for
    // every other key.
    if (auto name = json.find("name"); name != json.end())
        Codec<std::string>::Read(object.mName, *name, reader);
    for (const auto& [key, value] : json.get_ref<const Json::object_t&>()) {
        if (key == "name" || key == "template" || key == "with")
            continue;
        // Fixed keys and properties are tried before components, so a class with such a name can't
        // be reached by it.
        if (key == "id")
            ReadId(object, value, reader);
        else if (key == "children")
            ReadChildren(object, value, reader);
        else if (key == "change")
            ChangeChildren(object, value, reader);
        else if (!ReadProperty(object, key, value, reader))
            ReadComponent(object, key, value, reader);
    }
}

void SceneFile::ReadId(Object& object, const Json& json, Reader& reader) {
    std::string id = json.is_string() ? json.get<std::string>() : json.dump();
    // ids also holds what came from templates, ownIds only what this scope wrote. So an id may
    // replace a template's without complaint, while a second use in the same scope is logged and
    // the later object gets it.
    Object*& known = reader.mScope->ids[id];
    if (!reader.mScope->ownIds.insert(id).second && known != &object)
        reader.Wrong(fmt::format("{} has the id {} too", known->Path(), id));
    known = &object;
}

// Reads what every object has. Returns false if the key is none of that.
bool SceneFile::ReadProperty(Object& object, std::string_view key, const Json& json, Reader& reader) {
    Reader::In in(reader, key);
    auto read = [&](auto& target, const Json& value) { Codec<std::decay_t<decltype(target)>>::Read(target, value, reader); };
    // [1, 2, 5] is the position (1, 2) and the depth 5.
    if (key == "at" && json.is_array() && json.size() == 3) {
        read(object.mPosition, Json{json[0], json[1]});
        read(object.mDepth, json[2]);
    } else if (key == "at") {
        read(object.mPosition, json);
    } else if (key == "turn") {
        read(object.mAngle, json);
        object.mAngle = WrapAngle(std::round(object.mAngle * 1000) / 1000); // converted content may say 180.000015
    } else if (key == "scale") {
        // A single number scales both axes: 2 is read as [2, 2].
        read(object.mScale, json.is_number() ? Json{json, json} : json);
    } else if (key == "tilt") {
        read(object.mTilt, json);
    } else if (key == "active") {
        read(object.mActiveSelf, json);
    } else if (key == "tag") {
        read(object.mTag, json);
    } else if (key == "layer") {
        std::string layer = "Default";
        read(layer, json);
        object.SetLayer(LayerOf(layer));
    } else {
        return false;
    }
    return true;
}

void SceneFile::ReadChildren(Object& object, const Json& json, Reader& reader) {
    if (!json.is_array())
        return ChangeChildren(object, json, reader);
    // The child is in its parent's list before it is built, so its path is complete while it is
    // read.
    for (const Json& child : json)
        Build(*NewObject(&object), child, reader);
}

// { "Lid/Handle": { ... } } changes an object inside the copy of a template.
void SceneFile::ChangeChildren(Object& object, const Json& json, Reader& reader) {
    // Everything is checked before the first change, so one wrong value refuses the whole block.
    if (!json.is_object() || !std::ranges::all_of(json, &Json::is_object))
        return reader.Wrong("children are added as [ { ... } ] and changed as { \"path\": { ... } }");
    for (const auto& [path, changes] : json.items()) {
        if (Ref<Object> child = object.Child(path))
            Change(*child, changes, reader);
        else
            reader.Wrong(fmt::format("there is no child {}", path));
    }
}

// "Lamp": { "_Interval": 0.2 }, or "Lamp": 0.2 for its first field. "Lamp#2" is the object's second Lamp.
void SceneFile::ReadComponent(Object& object, std::string_view key, const Json& json, Reader& reader) {
    std::string_view name = key.substr(0, key.find('#'));
    const ComponentType* type = reader.FindComponentType(name);
    if (!type && reader.PassesOver(name))
        return;
    if (!type) {
        Reader::In in(reader, key);
        const std::vector<std::string> known = FullNames(name);
        return reader.Wrong("there is no such component or property" +
                            (known.empty() ? "" : fmt::format(", but in other namespaces: {}", fmt::join(known, ", "))));
    }
    // "Lamp#2" gives 2. "Lamp", "Lamp#" and "Lamp#x" give 1. atoi needs the terminating zero,
    // which the JSON key behind the view has.
    int number = key.size() > name.size() ? std::max(1, std::atoi(key.data() + name.size() + 1)) : 1;
    Component* component = nullptr;
    // Only components of exactly this class count down. If there are fewer than the number, one
    // new component is added, whatever the number was.
    for (Component* present : object.mComponents)
        if (&present->Type() == type && --number == 0)
            component = present;
    reader.mChanging = component != nullptr;
    if (!component)
        component = &reader.AddComponent(*type);
    // The first key is kept, so that later changes under another key are still logged under the
    // same one.
    Reader::In in(reader, reader.mKeys.try_emplace(component, key).first->second);
    reader.ReadComponent(*component, json);
    reader.mChanging = false;
}

} // namespace Engine
