#include "Harness/Games/ContentChanges.h"

#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Objects/References.h"
#include "Games/Base/Prelude.h"

#include <cxxabi.h>
#include <fmt/format.h>

#include <set>

namespace {

// ---- Fields as JSON ----

// In the JSON, this sign and a number stand for a reference, and the sign alone for one that is unset. What is usually written
// for a reference can't be read back: several objects may have the same path, and data that is written in place has no address.
constexpr char cReference = '\1';
const std::string cUnset(1, cReference);

bool IsReference(const Json& value) { return value.is_string() && value.get_ref<const std::string&>().starts_with(cReference); }

struct Value {
    Json json;
    std::vector<AnyRef> references;
};

struct Field {
    void* owner;
    FieldInfo info;

    void* Place() const { return info.In(owner); }
    void ForEach(const std::function<void(AnyRef&)>& call) const {
        ForEachReference(owner, {info}, [&](AnyRef& reference, const std::string&) { call(reference); });
    }
    // Gives the field its present value again.
    std::function<void()> Restorer() const {
        std::shared_ptr<void> value = info.type->make();
        info.type->copy(value.get(), Place());
        return [*this, value] { info.type->copy(Place(), value.get()); };
    }
};

Value Write(const Field& field) {
    Value value;
    const std::function<void()> restore = field.Restorer();
    std::vector<Ref<Object>> signs;
    field.ForEach([&](AnyRef& reference) {
        const std::string number = reference.WasSet() ? std::to_string(value.references.size()) : "";
        signs.push_back(Object::Create(cReference + number));
        value.references.push_back(std::exchange(reference, signs.back()));
    });
    WithTypeNames tellListsFromPoints;
    field.info.type->write(field.Place(), value.json);
    restore();
    for (const Ref<Object>& sign : signs)
        sign->Destroy();
    return value;
}

// Replaces the signs with null, because then they can be read, and returns the references for which they stood.
void TakeReferences(Json& json, const std::vector<AnyRef>& all, std::vector<AnyRef>& taken) {
    if (IsReference(json)) {
        const std::string number = json.get<std::string>().substr(1);
        taken.push_back(number.empty() ? AnyRef() : all[std::stoul(number)]);
        json = nullptr;
    } else if (json.is_structured()) {
        for (Json& part : json)
            TakeReferences(part, all, taken);
    }
}

// False if the value doesn't fit, as when a list of a fixed length gets one entry more.
bool Read(const Field& field, Value value) {
    std::vector<AnyRef> references;
    TakeReferences(value.json, value.references, references);
    std::vector<std::shared_ptr<Asset>> uses;
    Reader reader("a changed board", uses);
    field.info.type->read(field.Place(), value.json, reader);
    size_t count = 0;
    field.ForEach([&](AnyRef& reference) {
        reference = count < references.size() ? references[count] : AnyRef();
        count++;
    });
    return reader.Mistakes() == 0 && count == references.size();
}

// ---- What can be wrong with a value ----

struct Spoilt {
    std::string part, what; // ".levels.balls", "one less"
    Json json;
};

const std::string cValues = "$values"; // the entries of a list

std::vector<Spoilt> Spoil(const Json& value);

void SpoilPart(const Json& whole, const std::string& name, const Json::json_pointer& place, std::vector<Spoilt>& all) {
    for (Spoilt& spoilt : Spoil(whole[place])) {
        Json json = whole;
        json[place] = std::move(spoilt.json);
        all.push_back({name + spoilt.part, spoilt.what, std::move(json)});
    }
}

// Of a list's entries only the first is spoilt, because the others are used in the same way.
std::vector<Spoilt> Spoil(const Json& value) {
    if (value.is_number_integer())
        return {{"", "-1", -1}, {"", "99", 99}};
    if (IsReference(value))
        return {{"", "null", cUnset}};
    std::vector<Spoilt> all;
    if (!value.is_object())
        return all;
    if (!value.contains(cValues)) {
        for (const auto& [name, part] : value.items())
            SpoilPart(value, "." + name, Json::json_pointer("/" + name), all);
        return all;
    }
    const Json& entries = value[cValues];
    if (entries.empty())
        return all;
    auto add = [&](const std::string& what) -> Json& { return all.emplace_back("", what, value).json[cValues]; };
    add("empty").clear();
    if (entries.size() > 1)
        add("one less").erase(entries.size() - 1);
    add("one more").push_back(entries.back());
    if (IsReference(entries[0]))
        add("an empty entry")[0] = cUnset;
    else
        SpoilPart(value, "[0]", Json::json_pointer("/" + cValues + "/0"), all);
    return all;
}

// ---- The parts of a board ----

std::string ShortName(const std::string& type) { return type.substr(type.rfind('.') + 1); }

const AssetType* TypeOf(const DataAsset& data) {
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(typeid(data).name(), nullptr, nullptr, nullptr),
                                                     &std::free);
    return AssetType::Find(TypeNameIn(fmt::format("T = {}]", name.get())));
}

class Changes {
public:
    explicit Changes(const Object& board) {
        AddTree(board);
        for (const Ref<Object>& child : board.Children())
            for (const Ref<Component>& part : child->GetAllBelow<Component>(true))
                if (IsOfAGame(part->Type().name) && mSeen.insert(&part->Type()).second)
                    AddSwitchedOff(*part);
    }
    std::vector<ContentChange> all;

private:
    void AddTree(const Object& root) {
        if (mSeen.insert(&root).second)
            for (const Ref<Component>& part : root.GetAllBelow<Component>(true))
                AddPart(part.Get(), part->Type().name, part->Type().fields());
    }

    // Also adds what the fields refer to: the templates of pieces, and data.
    void AddPart(void* owner, const std::string& type, const FieldList& fields) {
        for (const FieldInfo& field : fields)
            if (IsOfAGame(type) && !mSeen.contains(&field) && AddField({owner, field}, ShortName(type)))
                mSeen.insert(&field);
        ForEachReference(owner, fields, [&](AnyRef& reference, const std::string&) { AddTarget(reference.Life()); });
    }

    void AddTarget(Referable* target) {
        if (auto* data = dynamic_cast<DataAsset*>(target); data && mSeen.insert(data).second)
            if (const AssetType* type = TypeOf(*data))
                AddPart(data, type->name, type->fields());
        auto* part = dynamic_cast<Component*>(target);
        Ref<Object> root = part ? part->Owner() : Ref<Object>(dynamic_cast<Object*>(target));
        while (root && root->Parent())
            root = root->Parent();
        if (root)
            AddTree(*root);
    }

    // False if nothing in it can be changed. It may be set in another part of this class.
    bool AddField(const Field& field, const std::string& type) {
        if (field.info.type->name.starts_with("Engine.Event<")) // its calls can't be read back
            return false;
        const Value value = Write(field);
        const std::function<void()> undo = field.Restorer();
        const size_t before = all.size();
        for (const Spoilt& spoilt : Spoil(value.json)) {
            const Value other{spoilt.json, value.references};
            if (Read(field, other))
                all.push_back(
                    {fmt::format("{}.{}{}", type, field.info.name, spoilt.part), spoilt.what, [=] { Read(field, other); }, undo});
            undo();
        }
        return all.size() > before;
    }

    void AddSwitchedOff(const Component& part) {
        Ref<Object> piece = part.Owner();
        const std::string name = ShortName(part.Type().name);
        if (piece->IsActiveSelf())
            all.push_back({name, "switched off", [=] { piece->SetActive(false); }, [=] { piece->SetActive(true); }});
        auto spare = std::make_shared<Ref<Object>>();
        all.push_back({name, "a spare one, switched off and without any references", [=] { *spare = BlankCopy(*piece); },
                       [=] { (*spare)->Destroy(); }});
    }

    static Ref<Object> BlankCopy(Object& piece) {
        Ref<Object> copy = piece.Copy(piece.Parent());
        copy->SetActive(false);
        for (const Ref<Component>& part : copy->GetAllBelow<Component>(true))
            if (IsOfAGame(part->Type().name))
                ForEachReference(part.Get(), part->Type().fields(),
                                 [](AnyRef& reference, const std::string&) { reference = AnyRef(); });
        return copy;
    }

    std::set<const void*> mSeen; // trees, data, classes and their fields
};

} // namespace

std::vector<ContentChange> Games::ChangesOfContent(Object& board) { return Changes(board).all; }

bool Games::IsOfAGame(const std::string& type) {
    return std::ranges::none_of(std::array{"Engine.", "Flow.", "Quarrow.App.", "Quarrow.Common."},
                                [&](const char* layer) { return type.starts_with(layer); });
}
