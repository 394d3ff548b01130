// How plays find objects and check their fields.
#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Objects/ForPlays.h"
#include "Harness/PlayWords.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <regex>
#include <set>

namespace Engine {

using namespace PlaySteps;
using Objects = std::vector<Ref<Object>>;

// ---- Fields ----

bool PlaySteps::IsOfType(const Component& component, const std::string& type) {
    // A type can be given by its full name or by the part after its last dots. The dot belongs to
    // the compared ending, so "Toy" matches "Games.Toy" but not "BigToy".
    return component.Type().name == type || component.Type().name.ends_with("." + type);
}

// Goes through the components in their order, and the first one with such a name wins. A type
// before the last dot, as in "Toy._Value", leaves out the components of other types.
static std::optional<std::string> WholeValue(const Object& object, const std::string& field) {
    size_t dot = field.rfind('.');
    // Without a dot, npos + 1 wraps round to 0, so the whole text is the name.
    std::string name = field.substr(dot + 1);
    for (const Component* component : object.Components()) {
        if (dot != std::string::npos && !IsOfType(*component, field.substr(0, dot)))
            continue;
        // In each component, a field goes before a shown value of the same name.
        if (const FieldInfo* info = FindField(component->Type().fields(), name))
            return TextOf(info->In(component), *info->type);
        if (std::optional<std::string> text = Shown::TextIn(*component, name))
            return text;
    }
    return {};
}

// "_Code", or a part of it: "_Code[2]", "_Levels[0][time]"
static std::optional<std::string> ValueOf(const Object& object, const std::string& field) {
    // The last bracket is taken off first. For "_Levels[0][time]", the calls go down to "_Levels",
    // then [0] is applied to the whole and [time] to that result.
    size_t open = field.rfind('[');
    if (open == std::string::npos || !field.ends_with(']'))
        return WholeValue(object, field);
    // With false as its last argument, parse returns a discarded value instead of throwing. Such a
    // value contains no key, so a part of something that isn't JSON counts as missing.
    Json whole = Json::parse(ValueOf(object, field.substr(0, open)).value_or(""), nullptr, false);
    // A pointer token is an index in a list and a key in an object, so the same brackets serve
    // both. For [2,0], "_Code[1]" gives "0", and "_Code[2]" is past the end and gives nothing.
    Json::json_pointer key = Json::json_pointer() / field.substr(open + 1, field.size() - open - 2);
    if (!whole.contains(key))
        return {};
    const Json& part = whole[key];
    // A text loses its JSON quotes here, so that it equals the plain word in a play.
    return part.is_string() ? part.get<std::string>() : part.is_number_float() ? fmt::to_string(part.get<double>()) : part.dump();
}

std::string Play::FieldText(const std::string& path, const std::string& field) const {
    std::optional<std::string> text = ValueOf(*Find(path), field);
    if (!text)
        FailPlay(fmt::format("{} has no {}", path, field));
    return *text;
}

// "=" and "!=" compare texts, so "3" isn't "3.0". The other operators need numbers on both sides
// and fail the play without them.
bool PlaySteps::Compares(const std::string& found, std::string_view op, const std::string& wanted) {
    if (op == "=" || op == "!=")
        return (found == wanted) == (op == "=");
    std::optional<double> a = ToNumber(found), b = ToNumber(wanted);
    if (!a || !b)
        FailPlay(fmt::format("{} {} {} takes two numbers", found, op, wanted));
    // Equal numbers satisfy only "<=" and ">=". Otherwise the direction decides: for 3 and 5, *a <
    // *b is true, so "<" and "<=" hold and ">" and ">=" don't.
    return *a == *b ? op.ends_with('=') : (*a < *b) == op.starts_with('<');
}

// ---- Paths ----

// The place of the first of these characters that isn't in brackets. The size of the text if there is none.
static size_t FindOutside(std::string_view text, std::string_view characters) {
    // A character is compared before its bracket changes the depth, so an opening bracket can
    // itself be searched for. In "A[x/y]/B", the slash at 3 is skipped and the result for "/" is
    // 6.
    size_t i = 0;
    for (int depth = 0; i < text.size() && (depth > 0 || characters.find(text[i]) == std::string::npos); i++)
        depth += (text[i] == '[') - (text[i] == ']');
    return i;
}

// "2" keeps only the third object, and "_Value=3" or "_Value<3" those with such a value.
static Objects Filtered(Objects objects, const std::string& filter) {
    // An index outside the list gives no objects instead of a failure, so the search simply finds
    // nothing.
    if (std::optional<double> index = ToNumber(filter))
        return *index >= 0 && *index < static_cast<double>(objects.size()) ? Objects{objects[static_cast<size_t>(*index)]}
                                                                           : Objects();
    // "_Code[0]>=2" has its operator at 8 and its value at 10, because the brackets of the field
    // are skipped. If nothing follows the operator, find_first_not_of returns npos, and min makes
    // that an empty value.
    size_t op = FindOutside(filter, "=!<>"), value = std::min(filter.find_first_not_of("=!<>", op), filter.size());
    if (op == filter.size())
        FailPlay("objects are picked like this: Card*[2], Card*[_Value=3], Card*[_Value>3][0]");
    // Objects without the field drop out quietly, because a pattern such as "*" may match objects
    // of many kinds.
    std::erase_if(objects, [&](const Ref<Object>& object) {
        std::optional<std::string> found = ValueOf(*object, filter.substr(0, op));
        return !found || !Compares(*found, filter.substr(op, value - op), filter.substr(value));
    });
    return objects;
}

// The first part of the path is matched against these objects, and the rest against the children
// of those that are left. Filters work from left to right, each on the result of the one before:
// with the values 3, 5 and 8, "*[_Value>3][1]" leaves 5 and 8 and then takes 8.
static Objects Matches(Objects among, std::string_view path) {
    size_t slash = FindOutside(path, "/");
    std::string_view part = path.substr(0, slash), name = part.substr(0, FindOutside(part, "["));
    std::erase_if(among, [&](const Ref<Object>& object) {
        return name.ends_with('*') ? !object->Name().starts_with(name.substr(0, name.size() - 1)) : object->Name() != name;
    });
    for (part.remove_prefix(name.size()); !part.empty();) {
        // The search starts after the opening bracket, so it ends at the matching closing one.
        // Both brackets are then removed with the filter: for "[2][0]", length is 1 and 3
        // characters go. The min keeps an unclosed bracket from removing too much.
        size_t length = FindOutside(part.substr(1), "]");
        among = Filtered(std::move(among), std::string(part.substr(1, length)));
        part.remove_prefix(std::min(length + 2, part.size()));
    }
    if (slash == path.size())
        return among;
    Objects children;
    for (const Ref<Object>& object : among)
        std::ranges::copy(object->Children(), std::back_inserter(children));
    return Matches(std::move(children), path.substr(slash + 1));
}

// Puts a parent before its children, which decides what "first match" means in Search.
static void AddWithAllBelow(Objects& all, const Ref<Object>& object) {
    all.push_back(object);
    for (const Ref<Object>& child : object->Children())
        AddWithAllBelow(all, child);
}

// Prefers active objects. For a pattern, returns the first match. For a plain name, there must be only one.
static Ref<Object> Search(const Objects& tops, std::string_view path) {
    // Every object at any depth is a candidate for the start of the path, so "Cards/Card0" is
    // found without its root.
    Objects all;
    for (const Ref<Object>& top : tops)
        AddWithAllBelow(all, top);
    Objects found = Matches(std::move(all), path);
    // Inactive objects stay only if no active one matches. After this, the state of found[0] is
    // that of all of them, which the next check relies on: several inactive matches are no
    // failure.
    if (std::ranges::any_of(found, &Object::IsActive))
        std::erase_if(found, [](const Ref<Object>& object) { return !object->IsActive(); });
    if (found.size() > 1 && found[0]->IsActive() && path.find_first_of("*[") == std::string::npos)
        FailPlay(fmt::format("{} may be {} or {}", path, found[0]->Path(), found[1]->Path()));
    return found.empty() ? nullptr : found[0];
}

// Holds one function, so a later registration replaces an earlier one. It is asked at each search,
// because the place may change. The null is set before any code runs at start-up, so it can't
// overwrite what a hook in another source file has registered.
static Ref<Object> (*sFirstPlace)() = nullptr;
bool PlaySteps::LookFirstOn(Ref<Object> (*place)()) { return sFirstPlace = place; }

// Tries the exact path, then the first place, then everything below the roots. Returns null if
// nothing matches, but a plain name with several active matches still fails the play.
Ref<Object> Play::TryFind(std::string_view path) {
    World& world = World::Current();
    Ref<Object> object = world.Find(path);
    if (Ref<Object> place = sFirstPlace ? sFirstPlace() : nullptr; !object && place)
        object = Search({place}, path);
    return object ? object : Search(Objects(world.Roots().begin(), world.Roots().end()), path);
}

// Never returns null, so callers use the result at once. Code that can do without the object calls
// TryFind.
Ref<Object> Play::Find(std::string_view path) {
    Ref<Object> object = TryFind(path);
    return object ? object : throw Missing(fmt::format("there is no object {}", path));
}

// ---- Conditions ----

const char* const PlaySteps::cObjectConditions =
    "OBJECT active | OBJECT inactive | OBJECT gone | OBJECT enabled COMPONENT | OBJECT at PLACE | OBJECT angle DEGREES | "
    "OBJECT scale NUMBER | OBJECT FIELD VALUE... | OBJECT FIELD < NUMBER | OBJECT FIELD NUMBER +- TOLERANCE";

// The first component of this type decides. Having none is a failure and not "disabled", so a
// misspelt type can't pass for a switched off one.
static bool IsEnabled(const Object& object, const std::string& type) {
    for (const Component* component : object.Components())
        if (IsOfType(*component, type))
            return component->IsEnabled();
    FailPlay(fmt::format("{} has no {}", object.Path(), type));
}

// A single number stands for both x and y.
static Vec2 AsPoint(std::string text) {
    std::erase_if(text, [](char c) { return c == '[' || c == ']'; });
    // "3" becomes "3,3", which lets one comparison serve numbers and points.
    std::optional<Vec2> point = ToPoint(text.find(',') == std::string::npos ? text + "," + text : text);
    if (!point)
        FailPlay(text + " is neither a number nor a point");
    return *point;
}

// Without a tolerance, the value is compared as text. With one, it is compared as a number or
// point.
struct Reading {
    std::string text;
    std::optional<double> tolerance = {};
};

static Reading Read(const Play& play, const std::string& path, const std::string& what) {
    Ref<Object> object = play.Find(path);
    auto text = [](Vec2 point) { return fmt::format("{:.3f},{:.3f}", point.x, point.y); };
    if (what == "at")
        return {text(object->Position()), 0.05};
    if (what == "angle")
        return {fmt::to_string(object->LocalAngle()), 0.5};
    // An even scale is told as one number, which is how a play writes it: "scale 0.5".
    if (Vec2 scale = object->Scale(); what == "scale")
        return {scale.x == scale.y ? fmt::to_string(scale.x) : text(scale), 0.01};
    return {play.FieldText(path, what)};
}

// The place of an object, "Slot", or of a point in its units, "Slot@0,1".
static Vec2 PlaceInWorld(const std::string& place) {
    // Without "@", the zero offset gives the object's own origin.
    size_t at = place.rfind('@');
    return Play::Find(place.substr(0, at))->ToWorld(at == std::string::npos ? Vec2() : AsPoint(place.substr(at + 1)));
}

// A list may be written without its brackets, and a colour as in content.
static bool IsWrittenAs(const std::string& found, const std::string& written) {
    if (found == written || found == "[" + written + "]")
        return true;
    Color seen;
    // All four numbers must have been read before ParseColor is asked, so a shorter list is never
    // taken for a colour.
    return std::sscanf(found.c_str(), "[%f,%f,%f,%f]", &seen.r, &seen.g, &seen.b, &seen.a) == 4 && ParseColor(written) == seen;
}

// Sets found before it compares, so that a failure can tell the value. The words are a copy,
// because they are shortened below.
static bool HasValue(const Play& play, Play::Words words, std::string& found) {
    auto [text, tolerance] = Read(play, words[0], words[1]);
    found = std::regex_replace(text, std::regex("\u00a0"), " "); // nobody sees in a play which spaces break
    if (words.size() == 4 && std::set<std::string>{"<", ">", "<=", ">="}.contains(words[2]))
        return Compares(found, words[2], words[3]);
    // A written tolerance replaces the one from Read. "Card0 mDragged 1,3 +- 0.5" is cut to three
    // words and then goes the same way as "at" and "scale".
    if (words.size() == 5 && words[3] == "+-") {
        tolerance = words.Number(4);
        words.resize(3);
    }
    if (!tolerance)
        return IsWrittenAs(found, words.Joined(2));
    if (words.size() != 3)
        throw Miswritten();
    // Angles that differ by whole turns are the same, so 90 meets a wanted -270.
    if (words[1] == "angle")
        return std::abs(ShortestTurn(AsPoint(found).x, static_cast<float>(words.Number(2)))) <= *tolerance;
    // After "at", anything that isn't a point is taken as a place. The larger of the two offsets
    // must be within the tolerance, and the tiny addition forgives rounding.
    Vec2 off = AsPoint(found) - (words[1] == "at" && !ToPoint(words[2]) ? PlaceInWorld(words[2]) : AsPoint(words[2]));
    return std::max(std::abs(off.x), std::abs(off.y)) <= *tolerance + 1e-6;
}

// Relies on the forms having been checked before: with two words, anything but "gone" and "active"
// is read as "inactive". Only "gone" accepts a missing object, because the others use Find, which
// throws.
bool PlaySteps::HoldsForObject(Play& play, const Play::Words& words, std::string& found) {
    const std::string &path = words[0], &what = words[1];
    if (words.size() == 2)
        return what == "gone" ? !play.TryFind(path) : play.Find(path)->IsActive() == (what == "active");
    if (what == "enabled" && words.size() == 3)
        return IsEnabled(*play.Find(path), words[2]);
    return HasValue(play, words, found);
}

} // namespace Engine
