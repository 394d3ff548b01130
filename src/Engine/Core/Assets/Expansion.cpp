/*
 * Replaces the short forms in a file's JSON with what they stand for: formulas and ranges in
 * braces, and entries with "repeat", which may have a layout. Expander walks through the JSON
 * recursively and passes down the values that formulas can use; each repetition adds its own to
 * those from outside. Strings go through AddText and repeated entries through Repeat, and both
 * append to a list, because one entry can become none or many. One Expander serves a whole call of
 * Expand, so that its limit counts all repetitions together.
 */
#include "Engine/Core/Assets/Expansion.h"

#include "Engine/Core/Assets/Formula.h"
#include "Engine/Core/Assets/Listing.h"
#include "Engine/Core/Assets/Reader.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <numbers>

namespace Engine {
namespace {

constexpr int cMostEntries = 100'000; // counted in the whole file, because repetitions inside repetitions multiply

// A string is taken without the quotes that dump would add, so that it can be put into other text
// or become a key.
std::string TextOf(const Json& value) { return value.is_string() ? value.get<std::string>() : value.dump(); }

// Reads the numbers of a layout. "numbers" has their defaults. The first number must be written.
std::vector<double> NumbersOf(const Json& json, std::vector<double> numbers, const char* form, Reader& reader) {
    // A single number counts as a list of one: "row": 2 gives 2 and the default 0. If the form is
    // wrong, it is logged and all defaults stay.
    Json list = json.is_array() ? json : Json::array({json});
    if (list.empty() || list.size() > numbers.size() || !std::ranges::all_of(list, &Json::is_number))
        reader.Wrong(form);
    else
        std::copy(list.begin(), list.end(), numbers.begin());
    return numbers;
}

// Removes the layout (row, grid or ring) from a repeated entry, and computes the place of each entry. The middle of all is at 0,
// 0.
class Layout {
public:
    // Without a grid, all entries are in one row, so mColumns starts as the count.
    Layout(Json& entry, int count, Reader& reader) : mCount(count), mColumns(count) {
        if (entry.contains("row")) {
            auto step = NumbersOf(entry["row"], {0, 0}, "a row is written as a step: x or [x, y]", reader);
            mAcross = {float(step[0]), float(step[1])};
        } else if (entry.contains("grid")) {
            auto grid = NumbersOf(entry["grid"], {1, 1, NAN}, "a grid is written [columns, step] or [columns, x, y]", reader);
            // At least one column, because the place is computed by dividing by mColumns. Clamping
            // happens before the conversion, so a huge number can't overflow the int.
            mColumns = static_cast<int>(std::clamp<double>(grid[0], 1, std::max(count, 1)));
            mAcross.x = float(grid[1]);
            // NAN means that no third number was written, and the step across is used for both
            // directions. The sign is negative because y grows upwards and rows follow each other
            // downwards.
            mDown.y = -float(std::isnan(grid[2]) ? grid[1] : grid[2]);
        } else if (entry.contains("ring")) {
            mRing = NumbersOf(entry["ring"], {0, 0}, "a ring is written as a radius or [radius, degrees to the first]", reader);
        }
        // Stops at the first key it finds, in the same order as the choice above.
        mIsGiven = entry.erase("row") || entry.erase("grid") || entry.erase("ring");
    }

    void AddValues(int i, Json& values) const {
        // Only a grid sets mDown, so this tells it from a row.
        if (mDown != Vec2{})
            values.update({{"column", i % mColumns}, {"row", i / mColumns}});
        // Negative because Clockwise counts the other way round. In a ring of 4 that begins at 0,
        // entry 1 has the angle -90.
        if (!mRing.empty())
            values["angle"] = NumberAsJson(-Clockwise(i));
    }

    // Adds the place to the "at" of an object. An entry that is no object becomes the point itself.
    void Place(int i, Json& entry, bool isPlain) const {
        if (!mIsGiven)
            return;
        // The place is added to an "at" that is written, and to 0, 0 if there is none.
        Json& at = isPlain ? entry : entry.emplace("at", Json{0, 0}).first.value();
        if (!at.is_array() || at.size() < 2 || !at[0].is_number() || !at[1].is_number())
            return; // the code that reads it will log the mistake
        at[0] = at[0].get<float>() + Offset(i).x;
        at[1] = at[1].get<float>() + Offset(i).y;
    }

private:
    double Clockwise(int i) const { return mRing[1] + 360.0 * i / mCount; }
    // In a ring, 0 degrees is at the top, hence sine for x and cosine for y. A grid of 6 entries
    // in 3 columns with step 2 has x at -2, 0 and 2 and y at 1 and -1. An incomplete last row
    // isn't centred by itself; it keeps the columns of the others.
    Vec2 Offset(int i) const {
        if (!mRing.empty()) {
            double angle = Clockwise(i) * std::numbers::pi / 180;
            return {float(mRing[0] * std::sin(angle)), float(mRing[0] * std::cos(angle))};
        }
        int row = i / mColumns, lastRow = (mCount - 1) / mColumns;
        return mAcross * (float(i % mColumns) - float(mColumns - 1) / 2) + mDown * (float(row) - float(lastRow) / 2);
    }

    int mCount, mColumns;
    Vec2 mAcross, mDown;
    // The radius and the degrees to the first entry; empty if there is no ring.
    std::vector<double> mRing;
    bool mIsGiven;
};

class Expander {
public:
    explicit Expander(Reader& reader) : mReader(reader) {}

    // Changes the JSON in place, because most of a file has no short forms.
    void SpellOut(Json& json, const Json& values) {
        if (MayBeSeveral(json)) {
            Json list = Json::array();
            // When Add returns false, it has added exactly one entry, so front exists. When it
            // returns true, the list itself is the value, even if it has one entry or none.
            json = Add(std::move(json), values, list) ? std::move(list) : std::move(list.front());
        } else if (json.is_array()) {
            SpellOutList(json, values);
        } else if (json.is_object()) {
            SpellOutRecord(json, values);
        }
    }

private:
    static bool IsPlain(const std::string& text) { return text.find('}') == std::string::npos; }
    static bool MayBeSeveral(const Json& json) {
        return json.is_string() ? !IsPlain(json.get_ref<const std::string&>()) : json.contains("repeat");
    }

    // Works on a copy, so that Repeat can use the same entry again with other values.
    Json Any(Json json, const Json& values) {
        SpellOut(json, values);
        return json;
    }

    // Adds the entry to the list, or all entries for which it stands. True in the second case.
    bool Add(Json entry, const Json& values, Json& list) {
        if (entry.is_string())
            return AddText(entry.get_ref<const std::string&>(), 0, values, list);
        bool isRepeated = entry.contains("repeat");
        if (isRepeated)
            Repeat(std::move(entry), values, list);
        else
            list.push_back(Any(std::move(entry), values));
        // Also true for a count of 1, so the result is a list whatever the count is.
        return isRepeated;
    }

    void SpellOutList(Json& list, const Json& values) {
        auto& entries = list.get_ref<Json::array_t&>();
        if (std::ranges::none_of(entries, MayBeSeveral))
            for (Json& entry : entries)
                SpellOut(entry, values);
        else
            for (Json& entry : std::exchange(entries, {}))
                Add(std::move(entry), values, list);
    }

    void SpellOutRecord(Json& record, const Json& values) {
        auto& members = record.get_ref<Json::object_t&>();
        auto spellOut = [&](const std::string& key, Json& value) {
            if (key != "templates") // templates get their values when they are placed
                SpellOut(value, values);
        };
        if (std::ranges::all_of(members, [](const auto& member) { return IsPlain(member.first); })) {
            for (auto& [key, value] : members)
                spellOut(key, value);
            return;
        }
        // Keys change, so the record is built anew. {"{A..C}": 5} becomes A, B and C, each with
        // its own copy of 5. If two keys turn out the same, the later value replaces the earlier
        // one.
        Json::object_t written;
        written.swap(members);
        for (const auto& [key, value] : written) {
            Json keys = Json::array();
            AddText(key, 0, values, keys);
            for (const Json& each : keys)
                spellOut(key, record[TextOf(each)] = value);
        }
    }

    // If the braces are the whole text, it becomes the value itself, such as a number, a list or a record.
    bool AddText(std::string text, size_t from, const Json& values, Json& list) {
        for (size_t close; (close = text.find('}', from)) != std::string::npos;) {
            // The last opening brace before the closing one, so the innermost pair comes first.
            // One that lies before "from" belongs to text that is done already and doesn't count.
            size_t open = text.rfind('{', close);
            bool isPair = open != std::string::npos && open >= from, isAll = open == 0 && close + 1 == text.size();
            from = close + 1;
            // A closing brace without a partner stays in the text.
            if (!isPair)
                continue;
            std::string inside = text.substr(open + 1, close - open - 1), before = text.substr(0, open),
                        after = text.substr(from);
            if (std::optional<Json> range = Range(inside, values)) {
                for (const Json& value : *range) {
                    if (isAll)
                        list.push_back(value);
                    else
                        AddText(before + TextOf(value) + after, open, values, list);
                }
                return true;
            }
            if (std::optional<Json> value = Evaluate(inside, values); value && isAll) {
                list.push_back(*value);
                return false;
            } else if (value) {
                text = before + TextOf(*value) + after;
                // Continues after the inserted value, so braces inside it aren't evaluated. If
                // there was no value, the braces stay as they are.
                from = text.size() - after.size();
            }
        }
        list.push_back(text);
        return false;
    }

    // A range includes both of its ends: "0..8", "count-1..0", "A..F".
    std::optional<Json> Range(const std::string& text, const Json& values) {
        size_t dots = text.find("..");
        if (dots == std::string::npos)
            return {};
        auto end = [&](const std::string& part) { return Evaluate(part, values).value_or(Json::parse(part, nullptr, false)); };
        Json first = end(text.substr(0, dots)), last = end(text.substr(dots + 2)), range = Json::array();
        // Letters count only if neither end has a value: "1..5" is as long as "A..F", but both of
        // its ends are numbers.
        bool isLetters = text.size() == 4 && dots == 1 && first.is_discarded() && last.is_discarded();
        if (!isLetters && !(first.is_number_integer() && last.is_number_integer()))
            return {};
        int64_t from = isLetters ? text[0] : first.get<int>(), to = isLetters ? text[3] : last.get<int>();
        // With a count of 3, "count-1..0" gives 2, 1, 0. Equal ends give one entry. The 64 bits
        // keep the distance between two ints from overflowing.
        for (int64_t i = 0, count = Allow(std::abs(to - from) + 1); i < count; i++) {
            int64_t value = from < to ? from + i : from - i;
            range.push_back(isLetters ? Json(std::string(1, static_cast<char>(value))) : Json(value));
        }
        return std::optional<Json>(std::in_place, range);
    }

    // Grants the whole count or nothing. After the first refusal mLeft is -1, so that all later
    // requests get 0 and the mistake is logged once. For 400 repetitions inside 400, the outer
    // ones take 400 and leave 99,600, which is enough for 249 inner ones; the next is refused.
    int64_t Allow(int64_t count) {
        if (count <= mLeft) {
            mLeft -= count;
            return count;
        }
        if (std::exchange(mLeft, -1) >= 0)
            mReader.Wrong(fmt::format("it repeats more than {} times", cMostEntries));
        return 0;
    }

    Json FilesIn(const std::string& folder) {
        Json list = Json::array();
        for (const std::string& address : Listing::Current().JsonFilesIn(folder))
            if (const Json* file = mReader.ReadFile(address))
                list.push_back(*file);
        return list;
    }

    // A count, a list, a list in another file ("prices.json", "chapter.json[puzzles]"), or the files of a folder ("cards/").
    Json ValuesToRepeat(const Json& what) {
        Json list = what;
        if (what.is_number_integer() && what >= 0) {
            list = Json::array();
            for (int64_t i = 0, count = Allow(what.get<int64_t>()); i < count; i++)
                list.push_back(i);
            // Returns here because Allow has counted these entries already, and the end of the
            // method would count them again.
            return list;
        }
        if (what.is_string() && what.get_ref<const std::string&>().ends_with('/')) {
            list = FilesIn(what);
        } else if (what.is_string()) {
            std::string address = what;
            size_t bracket = address.ends_with(']') ? address.find('[') : std::string::npos;
            const Json* file = mReader.ReadFile(address.substr(0, bracket));
            // Nothing is repeated then, and the message about a wrong list is left out.
            if (!file)
                return Json::array();
            // Without the two brackets: "chapter.json[puzzles]" has 21 characters and its bracket
            // at 12, so 7 remain. If there is no bracket, the key isn't used.
            std::string key = address.substr(bracket + 1, address.size() - bracket - 2);
            list = bracket == std::string::npos ? *file : file->contains(key) ? (*file)[key] : Json();
        }
        if (!list.is_array())
            mReader.Wrong(fmt::format("repeat takes a count, a list or the address of one, which {} isn't", what.dump()));
        return list.is_array() && Allow(std::ssize(list)) ? list : Json::array();
    }

    void Repeat(Json entry, const Json& outer, Json& list) {
        Json all = ValuesToRepeat(Any(entry["repeat"], outer));
        std::string name = entry.contains("as") ? TextOf(entry["as"]) : "value";
        // These must go before the entry is expanded below, where "repeat" would start the same
        // repetition again without end.
        entry.erase("repeat");
        entry.erase("as");
        int count = static_cast<int>(all.size());
        Json forLayout = outer;
        forLayout["count"] = count;
        // A layout is computed once for all entries, so it can use the count but not this
        // repetition's own i.
        for (const char* key : {"row", "grid", "ring"})
            if (entry.contains(key))
                entry[key] = Any(entry[key], forLayout);
        Layout layout(entry, count, mReader);
        bool isPlain = entry.contains("each");
        // Layout has removed its key by now, so only "each" may be left.
        if (isPlain && entry.size() > 1)
            mReader.Wrong("beside \"each\" there is only \"repeat\", \"as\" and a layout");
        for (int i = 0; i < count; i++) {
            Json own = {{"i", i}, {"count", count}}, values = outer;
            layout.AddValues(i, own);
            // Later values win: the members of a record replace i, count and those of the layout,
            // and the name from "as" replaces all of these. Together they hide outer values of the
            // same name.
            if (all[i].is_object())
                own.update(all[i]);
            own[name] = all[i];
            values.update(own);
            Json made = Any(isPlain ? entry["each"] : entry, values);
            layout.Place(i, made, isPlain);
            // A template is expanded only when it is placed, so it gets this repetition's values
            // by way of "with".
            if (!isPlain && made.contains("template"))
                HandOn(own, made["with"]);
            list.push_back(std::move(made));
        }
    }

    static void HandOn(const Json& values, Json& with) {
        if (with.is_null() || with.is_object())
            for (const auto& [name, value] : values.items())
                with.emplace(name, Json(value));
    }

    Reader& mReader;
    // How many entries may still be made; -1 once the limit was exceeded.
    int64_t mLeft = cMostEntries;
};

} // namespace

Json Expand(Json json, const Json& values, Reader& reader) {
    Expander(reader).SpellOut(json, values);
    return json;
}

} // namespace Engine
