/*
 * Moves values between memory and JSON through tables: a FieldList gives a member's offset and
 * ValueType, and the ValueType holds the functions for its type. Constructing a trial object under
 * a FieldRecorder fills the table; afterwards ReadFields, WriteFields and RelinkFields need just
 * an address. Reading passes through ReadValue, which decides what null means, into type.read,
 * which can come back through ReadFields, ReadItem or ReadEntries for nested values. Stored data
 * is treated more leniently than other content. Two thread-local variables, the current recorder
 * and WithTypeNames::sOn, change what happens while their scopes last.
 */
#include "Engine/Core/Objects/Field.h"

#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Objects/References.h"
#include "Engine/Core/Objects/Relinker.h"

#include <cctype>
#include <fmt/ranges.h>

#include <algorithm>
#include <ranges>
#include <set>

namespace Engine {

// ---- Names ----

// "... [T = Gallery::Lamp]"; nameless namespaces are left out.
std::string TypeNameIn(std::string_view signature) {
    // The order matters: "::" has to be replaced last, because the two longer patterns contain it
    // and would no longer match.
    static constexpr std::pair<std::string_view, std::string_view> cShorter[] = {
        {"(anonymous namespace)::", ""}, {"std::basic_string<char>", "std.string"}, {"::", "."}};
    size_t begin = signature.find("T = ") + 4;
    std::string name(signature.substr(begin, signature.find(']', begin) - begin));
    for (auto [written, shorter] : cShorter)
        for (size_t at = name.find(written); at != std::string::npos; at = name.find(written, at))
            name.replace(at, written.size(), shorter);
    return name;
}

// The result points into the list, so it is valid until the list is changed or destroyed. Null
// means that there is no such field.
const FieldInfo* FindField(const FieldList& fields, std::string_view name) {
    auto found = std::ranges::find(fields, name, &FieldInfo::name);
    return found == fields.end() ? nullptr : &*found;
}

// ---- Finding a type's fields ----

FieldRecorder::FieldRecorder(const void* owner) : mOwner(owner), mOuter(std::exchange(sCurrent, this)) {}
// Recorders nest like a stack, so they have to be destroyed in the reverse order of their
// construction.
FieldRecorder::~FieldRecorder() { sCurrent = mOuter; }

void FieldRecorder::Report(const void* owner, const std::string& declaredBy, std::string_view name, const void* member,
                           const ValueType& type, Need need) {
    FieldRecorder& recorder = *sCurrent;
    // Other objects with fields can be constructed during the trial, such as the entries of a
    // default list. They report here too, but from another address.
    if (owner != recorder.mOwner)
        return;
    // The distance from the owner is the same in all objects of the type, so FieldInfo::In can
    // apply it to any of them.
    FieldInfo field{name, &type, static_cast<const char*>(member) - static_cast<const char*>(owner), need};
    // The fields of base classes are constructed first, so each new class is nearer to the type itself.
    if (std::exchange(recorder.mClass, &declaredBy) != &declaredBy)
        recorder.mOfClass = 0;
    // If a base declares a and b, and the class itself c and d, the list grows as a; a, b; c, a,
    // b; c, d, a, b. Classes are told apart by the address of their name, which TypeName keeps
    // once per type.
    recorder.mFields.insert(recorder.mFields.begin() + recorder.mOfClass++, field);
}

// ---- Records ----

static const std::string cType = "$type", cValues = "$values";

static void ReadValue(void* value, const ValueType& type, const Json& json, Reader& reader) {
    if (!json.is_object()) // a record keeps the fields that aren't written
        reader.Replace();
    // Null in stored data means that it was never set: it keeps its default.
    if (!json.is_null() || type.takesNull || !reader.IsStored())
        type.read(value, json, reader);
}

// Empty entries at the end of a REQUIRED list are spare ones. Any other has to be set, because its number may matter.
static bool EndsWithSpare(const FieldInfo& field, const Json& list) {
    return field.need == Need::Required && list.is_array() && !list.empty() && list.back().is_null();
}

// Works on its own copy: [1, null, 2, null, null] becomes [1, null, 2]. The null in the middle
// stays, so 2 keeps its index.
static Json WithoutSpare(Json list) {
    while (!list.empty() && list.back().is_null())
        list.erase(list.size() - 1);
    return list;
}

void ReadFields(void* owner, const FieldList& fields, const Json& json, Reader& reader) {
    if (!json.is_object())
        return reader.Wrong("expected { \"field\": value, ... }");
    // The loop follows the written names and not the list of fields, so a field that isn't written
    // is left untouched.
    for (const auto& [name, value] : json.get_ref<const Json::object_t&>()) {
        Reader::In in(reader, name);
        const FieldInfo* field = FindField(fields, name);
        if (field && EndsWithSpare(*field, value))
            ReadValue(field->In(owner), *field->type, WithoutSpare(value), reader);
        else if (field)
            ReadValue(field->In(owner), *field->type, value, reader);
        else if (name != cType && !reader.IsStored()) // another version may know more
            reader.UnknownField(fields, name, json);
    }
}

void WriteFields(const void* owner, std::string_view type, const FieldList& fields, Json& json) {
    json = Json::object();
    json.get_ref<Json::object_t&>().reserve(fields.size() + 1); // because growing copies everything
    if (WithTypeNames::sOn)
        json[cType] = type;
    for (const FieldInfo& field : fields)
        field.type->write(field.In(owner), json[std::string(field.name)]);
}

void RelinkFields(void* owner, const FieldList& fields, const Relinker& relinker) {
    for (const FieldInfo& field : fields)
        if (field.type->relink)
            relinker.RelinkField(field, field.In(owner));
}

// Texts come out without quotes; lists, records and other values as JSON.
std::string TextOf(const void* value, const ValueType& type) {
    Json json;
    type.write(value, json);
    if (json.is_number_float())
        return fmt::format("{}", json.get<double>()); // 2, not 2.0
    return json.is_string() ? json.get<std::string>() : json.dump();
}

// ---- Plain values ----

// Whether an integer type can hold the number. 3 and 3.0 fit, but not 3.5 or a number that is too large.
template <class T> static bool Fits(const Json& number) {
    // Unsigned numbers have to be tested first: is_number_integer is true for them as well, and
    // those above the int64_t range would turn negative in the second branch.
    if (number.is_number_unsigned())
        return std::in_range<T>(number.get<uint64_t>());
    if (number.is_number_integer())
        return std::in_range<T>(number.get<int64_t>());
    double value = number.get<double>();
    // Below 2^53 a double holds whole numbers exactly, and the cast to int64_t is defined. NaN
    // fails the first comparison. For uint8_t, 300.0 passes the first two tests and fails the
    // last.
    return std::abs(value) < 0x1p53 && value == std::floor(value) && std::in_range<T>(static_cast<int64_t>(value));
}

// Returns whether the number is usable. On failure it reports the mistake and leaves the value as
// it was; a null in stored data also leaves it, but counts as a success.
template <class T> static bool ReadNumber(T& value, const Json& json, Reader& reader) {
    if (json.is_null() && reader.IsStored()) // NaN and infinity are written as null
        return true;
    bool fits = json.is_number();
    // The kind has to be known first, because get throws for a text. The finite test comes after
    // the conversion to T: 1e300 is finite as a double, but not as a float.
    if constexpr (std::is_integral_v<T>)
        fits = fits && Fits<T>(json);
    else
        fits = fits && std::isfinite(json.get<T>());
    if (fits)
        value = json.get<T>();
    else
        reader.Wrong(std::is_floating_point_v<T> ? "expected a number" : "expected a whole number");
    return fits;
}

// Exported tables hold nothing but texts: "3", "TRUE", and "" for an empty cell.
static Json ReadCell(std::string text) {
    // JSON knows just the lower-case "true" and "false". The letter is an unsigned char because
    // tolower isn't defined for negative values.
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return text.empty() ? Json() : ParseJson(text).value;
}

template <class T> static void ReadPlain(T& number, const Json& json, Reader& reader) { ReadNumber(number, json, reader); }

static void ReadPlain(bool& value, const Json& json, Reader& reader) {
    if (json.is_boolean())
        value = json.get<bool>();
    else
        reader.Wrong("expected true or false");
}

// A number is accepted as a text in its JSON spelling, so 12 becomes "12".
static void ReadPlain(std::string& text, const Json& json, Reader& reader) {
    if (json.is_string() || json.is_number())
        text = json.is_string() ? json.get<std::string>() : json.dump();
    else
        reader.Wrong("expected a text");
}

static void ReadPlain(Vec2& point, const Json& json, Reader& reader) {
    // Reading into a copy keeps the point whole if one of its numbers is wrong. It starts from the
    // present point, so in stored data [null, 4] turns (1, 2) into (1, 4).
    Vec2 read = point;
    float z = 0; // points can be written with three numbers, but z isn't used
    if (!json.is_array() || (json.size() != 2 && json.size() != 3))
        reader.Wrong("expected [x, y] or [x, y, z]");
    else if (ReadNumber(read.x, json[0], reader) && ReadNumber(read.y, json[1], reader) &&
             (json.size() == 2 || ReadNumber(z, json[2], reader)))
        point = read;
}

static void ReadPlain(Color& color, const Json& json, Reader& reader) {
    // Alpha stays 1 if only three numbers are written.
    float parts[4] = {0, 0, 0, 1};
    size_t count = 0;
    std::optional<Color> named = json.is_string() ? ParseColor(json.get<std::string>()) : std::nullopt;
    // The count is also the index of the next part. A wrong part doesn't raise it, so [1, "x", 0]
    // ends with 2 instead of 3 and is refused below.
    if (json.is_array() && (json.size() == 3 || json.size() == 4))
        for (const Json& part : json)
            count += ReadNumber(parts[count], part, reader);
    // The test for at least 3 is needed because an empty list has a count equal to its size, too.
    if (named)
        color = *named;
    else if (count >= 3 && count == json.size())
        color = {parts[0], parts[1], parts[2], parts[3]};
    else
        reader.Wrong("expected a colour: \"#rrggbb\", \"#rrggbbaa\" or [r, g, b, a]");
}

template <class T> void PlainCodec<T>::Read(T& value, const Json& json, Reader& reader) {
    // A cell goes back through ReadValue and not straight to ReadPlain, so that an empty one,
    // which ReadCell turns into null, keeps the default.
    if constexpr (std::is_arithmetic_v<T>)
        if (json.is_string() && reader.IsStored())
            return ReadValue(&value, TypeOf<T>(), ReadCell(json), reader);
    ReadPlain(value, json, reader);
}

// Writes 0.2 as 0.2. The nearest float is 0.20000000298.
static double Shortest(float value) { return std::stod(fmt::format("{}", value)); }

template <class T> void PlainCodec<T>::Write(const T& value, Json& json) {
    if constexpr (std::is_same_v<T, Vec2>)
        json = {Shortest(value.x), Shortest(value.y)};
    else if constexpr (std::is_same_v<T, Color>)
        json = {Shortest(value.r), Shortest(value.g), Shortest(value.b), Shortest(value.a)};
    else if constexpr (std::is_same_v<T, float>)
        json = Shortest(value);
    else
        json = value;
}

// The header only declares Read and Write of PlainCodec, so a type that gets its Codec from it
// also needs a line here, or it won't link.
template struct PlainCodec<bool>;
template struct PlainCodec<int>;
template struct PlainCodec<int64_t>;
template struct PlainCodec<uint32_t>;
template struct PlainCodec<uint8_t>;
template struct PlainCodec<float>;
template struct PlainCodec<double>;
template struct PlainCodec<std::string>;
template struct PlainCodec<Vec2>;
template struct PlainCodec<Color>;

// ---- Enums ----

// The signature contains the names of the values: "Values = <Kind::Round, Kind::Square, (Kind)2, ...>". Those without a name are
// casts.
EnumNames::EnumNames(std::string_view signature, std::initializer_list<int> values) {
    // The names stand in the signature in the same order as the numbers in values, so both are
    // walked in step.
    size_t begin = signature.find('<', signature.find("Values = ")), end = signature.rfind('>');
    const int* value = values.begin();
    for (auto part : std::views::split(signature.substr(begin + 1, end - begin - 1), std::string_view(", "))) {
        std::string_view name(part.begin(), part.end());
        // Leaves "Round" of "Kind::Round" and "2" of "(Kind)2". If neither character occurs, npos
        // + 1 is 0 and the whole name stays.
        name.remove_prefix(name.find_last_of(":)") + 1);
        // A digit or a minus sign marks a cast without a name. A value that is already known is
        // skipped, as when an enum lists one that the automatic range covers.
        if (!std::isdigit(name.front()) && name.front() != '-' && NameOf(*value).empty())
            mNames.emplace_back(*value, name);
        if (++value == values.end())
            break;
    }
}

std::string_view EnumNames::NameOf(int value) const {
    auto found = std::ranges::find(mNames, value, [](const auto& entry) { return entry.first; });
    return found == mNames.end() ? "" : found->second;
}

// Numbers are compared with the named values too, so a number without a name is unknown. The
// caller then gets back the present value.
int EnumNames::Read(int present, const Json& json, Reader& reader) const {
    for (const auto& [value, name] : mNames)
        if (json.is_string() ? json.get_ref<const std::string&>() == name : json == value)
            return value;
    if (reader.IsStored() && (json.is_string() || json.is_number())) // another version may know more
        LogWarning("{}: the value is unknown", reader.Where());
    else
        reader.Wrong(fmt::format("expected one of {}", fmt::join(mNames | std::views::values, ", ")));
    return present;
}

void EnumNames::Write(int value, Json& json) const {
    std::string_view name = NameOf(value);
    json = name.empty() ? Json(value) : Json(name);
}

// ---- Lists and maps ----

template <class List> static List& ItemsOf(List& list) {
    // Lists written with type names keep their entries under "$values"; anything else is taken as
    // it is.
    return list.is_object() && list.contains(cValues) ? list[cValues] : list;
}

// Null gives 0, [4, 5] gives 2, and a single 4 gives 1. ReadItem has to agree with this about what
// the one entry is.
size_t ListSize(const Json& json, Reader& reader) {
    reader.Replace();
    return json.is_null() ? 0 : ItemsOf(json).is_array() ? ItemsOf(json).size() : 1;
}

// Entries beyond the limit are dropped: of 5 entries for an array of 3, the first 3 are read.
// Stored data gets no message about it.
size_t ListSize(const Json& json, size_t atMost, Reader& reader) {
    size_t size = ListSize(json, reader);
    if (size > atMost && !reader.IsStored())
        reader.Wrong(fmt::format("expected at most {} items", atMost));
    return std::min(size, atMost);
}

// The header sees only a forward declaration of Json, so its templates can't ask this themselves.
bool IsNull(const Json& json) { return json.is_null(); }

void ReadItem(void* item, const ValueType& type, const Json& list, size_t index, Reader& reader) {
    Reader::In in(reader, fmt::format("[{}]", index));
    const Json& items = ItemsOf(list);
    ReadValue(item, type, items.is_array() ? items[index] : items, reader);
}

// A call with a null item starts the list and has to come first; the calls after it append. They
// recognise the form with type names by the list itself being an object.
void AddItem(const void* item, const ValueType& type, Json& list) {
    if (item) // with type names, the values come last
        type.write(item, (list.is_object() ? list.get_ref<Json::object_t&>().back().second : list).emplace_back());
    else if (WithTypeNames::sOn)
        list = Json(Json::object_t{{cType, "List"}, {cValues, Json::array()}});
    else
        list = Json::array();
}

void ReadEntries(const Json& json, Reader& reader, const ValueType& type, const std::function<void*(const Json&, Reader&)>& add) {
    reader.Replace();
    // Equal keys are found by the address that add returns. This needs a container whose entries
    // stay in place as it grows, like std::map.
    std::set<void*> places;
    auto read = [&](const Json& key, const Json& value) {
        Reader::In in(reader, fmt::format("[{}]", key.dump()));
        // The first value read for a place wins. With whole numbers as keys, [[1, 7], [1.0, 8]]
        // leads to one place twice: 7 stays and 8 is reported.
        if (void* place = add(key, reader); places.insert(place).second)
            ReadValue(place, type, value, reader);
        else if (!reader.IsStored())
            reader.Wrong("the key is written twice");
    };
    auto isList = [&json](const char* name) { return json.is_object() && json.contains(name) && ItemsOf(json[name]).is_array(); };
    if (isList("keyData") && isList("valueData")) {
        const Json &keys = ItemsOf(json["keyData"]), &values = ItemsOf(json["valueData"]);
        // With the keys a, b, a and the values 1, 2, 3, a gets 3, and its 1 is passed over. Keys
        // without a value are left out.
        for (size_t i = std::min(keys.size(), values.size()); i-- > 0;) // backwards, because the later value of a key counts
            read(keys[i], values[i]);
    } else if (json.is_object()) {
        for (const auto& [key, value] : json.items())
            if (key != cType)
                read(key, value);
    } else if (json.is_array()) {
        for (const Json& entry : json) {
            if (entry.is_array() && entry.size() == 2)
                read(entry[0], entry[1]);
            else
                reader.Wrong("expected [key, value]");
        }
    } else if (!json.is_null()) {
        reader.Wrong("expected { \"key\": value, ... } or [[key, value], ...]");
    }
}

// A JSON object that grows by itself copies everything in it, because its keys can't be moved.
static Json& AddTo(Json::object_t& entries, const std::string& key) {
    // The room at least doubles, through 1, 3 and 7, so the entries are seldom moved. The keys are
    // copied, but the values, which can be large, are moved.
    if (entries.size() == entries.capacity()) {
        Json::object_t larger;
        larger.reserve(2 * entries.size() + 1);
        for (auto& [known, value] : entries)
            larger.emplace_back(known, std::move(value));
        entries.swap(larger);
    }
    // Appends without looking for the key, so the caller must not add one twice. The reference
    // holds until the entries grow again.
    return entries.emplace_back(key, nullptr).second;
}

void AddEntry(const void* key, const ValueType& keyType, const void* value, const ValueType& type, Json& json) {
    if (!key) {
        // Comparing addresses is enough, because TypeOf keeps one ValueType per type. The choice
        // made here also tells later calls the form, and makes their cast of the key to a string
        // valid.
        json = &keyType == &TypeOf<std::string>() ? Json::object() : Json::array();
        if (json.is_object() && WithTypeNames::sOn)
            json[cType] = "Map";
        return;
    }
    if (json.is_object()) // json[key] would compare the key with all others
        return type.write(value, AddTo(json.get_ref<Json::object_t&>(), *static_cast<const std::string*>(key)));
    Json keyJson, valueJson;
    keyType.write(key, keyJson);
    type.write(value, valueJson);
    json.push_back(Json::array({keyJson, valueJson}));
}

// ---- References ----

void ReadReference(AnyRef& reference, const std::string& type, const Json& json, Reader& reader) {
    if (json.is_null() || json == "")
        return reference.Set(nullptr, nullptr);
    if (AssetType::Find(type)) {
        // Assets are fetched at once. If there is none, both pointers are null and the reference
        // is cleared.
        std::shared_ptr<Asset> asset = reader.Use(type, json);
        return reference.Set(dynamic_cast<void*>(asset.get()), asset.get());
    }
    if (!json.is_string())
        return reader.Wrong("expected the path of an object");
    auto path = json.get<std::string>();
    // The function refers to the reference, the type and the reader, so these must stay where they
    // are until it has run. Codec<std::vector> gives the list its full size before it reads the
    // items for this reason, too. The path is a local variable and is therefore copied.
    reader.Later([&reference, &type, &reader, path] {
        Ref<Object> object;
        // A path to a scene file means the template in that file; other paths are looked up by the
        // reader.
        if (path.ends_with(".json")) {
            if (auto file = std::dynamic_pointer_cast<SceneFile>(reader.Use(TypeName<SceneFile>(), path)))
                object = file->Template();
        } else {
            object = reader.FindObject(path);
        }
        if (!object)
            return reader.Wrong(fmt::format("there is no object {}", path));
        if (type == TypeName<Object>())
            return reference.Set(object.Get(), object);
        // Asked before the search, so that a class unknown to content isn't reported as a
        // component that the object lacks.
        if (!CanBeReferredTo(type))
            return reader.Wrong(
                fmt::format("content doesn't know the class {0}: if it is a base class, add INTERFACE({1}) to its source file",
                            type, type.substr(type.rfind('.') + 1)));
        // The first component that can be seen as the type is taken. Its address as that type can
        // differ from its own, so Set gets both.
        for (Component* component : object->Components())
            if (void* seen = component->SeenAs(type))
                return reference.Set(seen, component);
        reader.Wrong(fmt::format("{} has no {}", path, type));
    });
}

// A component is written as the path of its owner, and ReadReference finds it again by the type of
// the reference. A reference that is not set stays null.
void WriteReference(const AnyRef& reference, Json& json) {
    json = nullptr;
    if (auto* object = dynamic_cast<const Object*>(reference.Life()))
        json = object->Path();
    else if (auto* component = dynamic_cast<const Component*>(reference.Life()))
        json = component->Owner()->Path();
    else if (auto* asset = dynamic_cast<const Asset*>(reference.Life()))
        json = asset->Address();
}

void RelinkReference(AnyRef& reference, const Relinker& relinker) { relinker.Relink(reference); }

// Provides the one instantiation that the extern templates in the header rely on, so both have to
// use the same list.
ENGINE_USUAL_FIELDS(template)

} // namespace Engine
