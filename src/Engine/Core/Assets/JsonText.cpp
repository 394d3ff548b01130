#include "Engine/Core/Assets/JsonText.h"

#include <algorithm>
#include <cctype>

namespace Engine {

namespace {
// The library's own builder doesn't limit the depth, and copies the content of a record each time the record grows. This one
// creates each list and record only once, at its closing bracket.
class Builder {
public:
    Builder(std::string_view text, ParsedJson& result) : mText(text), mResult(result) {}
    Json TakeValue() { return std::move(mParts.front().value); }

    bool null() { return Add(nullptr); }
    bool boolean(bool value) { return Add(value); }
    bool number_integer(int64_t value) { return Add(value); }
    bool number_unsigned(uint64_t value) { return Add(value); }
    bool number_float(double value, const std::string&) { return Add(value); }
    bool string(std::string& value) { return Add(value); }
    bool binary(Json::binary_t&) { return false; } // doesn't occur in text
    bool start_object(size_t) { return Open(true); }
    bool start_array(size_t) { return Open(false); }

    bool key(std::string& key) {
        mParts.push_back({key, {}});
        return true;
    }

    bool end_array() {
        Json list = Json::array();
        auto& items = list.get_ref<Json::array_t&>();
        items.reserve(mParts.size() - mOpen.back().first);
        for (size_t i = mOpen.back().first; i < mParts.size(); i++)
            items.push_back(std::move(mParts[i].value));
        return Close(std::move(list));
    }

    bool end_object() {
        Json record = Json::object();
        auto& members = record.get_ref<Json::object_t&>();
        members.reserve(mParts.size() - mOpen.back().first);
        mKeys.clear();
        for (size_t i = mOpen.back().first; i < mParts.size(); i++)
            mKeys.emplace_back(mParts[i].key);
        std::ranges::sort(mKeys);
        bool hasTwice = std::ranges::adjacent_find(mKeys) != mKeys.end(); // only then each key is searched for, which takes long
        for (size_t i = mOpen.back().first; i < mParts.size(); i++) {
            if (auto earlier = hasTwice ? members.find(mParts[i].key) : members.end(); earlier == members.end()) {
                members.emplace_back(std::move(mParts[i].key), std::move(mParts[i].value));
            } else {
                earlier->second = std::move(mParts[i].value);
                mResult.keysTwice.push_back(PlaceOf(mParts[i].key));
            }
        }
        return Close(std::move(record));
    }

    bool parse_error(size_t place, const std::string&, const Json::exception& error) {
        mResult.mistake = error.what();
        mResult.line = 1 + static_cast<size_t>(std::ranges::count(mText.substr(0, place - 1), '\n'));
        return false;
    }

private:
    static constexpr size_t cDeepest = 100;
    struct Part {
        std::string key; // if it is in a record
        Json value;
    };
    struct Level {
        size_t first; // the index of its first part
        bool isRecord;
    };

    bool Add(Json value) {
        if (mOpen.empty() || !mOpen.back().isRecord)
            mParts.emplace_back();
        mParts.back().value.swap(value);
        return true;
    }

    bool Open(bool isRecord) {
        mOpen.push_back({mParts.size(), isRecord});
        if (mOpen.size() > cDeepest)
            mResult.mistake = "it is nested more than " + std::to_string(cDeepest) + " deep";
        return mResult.mistake.empty();
    }

    bool Close(Json value) {
        mParts.resize(mOpen.back().first);
        mOpen.pop_back();
        return Add(std::move(value));
    }

    std::string PlaceOf(const std::string& key) const {
        std::string place;
        auto addKey = [&](const std::string& name) { place += (place.empty() ? "" : ".") + name; };
        for (size_t i = 0; i + 1 < mOpen.size(); i++) {
            size_t end = mOpen[i + 1].first;
            if (mOpen[i].isRecord)
                addKey(mParts[end - 1].key);
            else
                place += "[" + std::to_string(end - mOpen[i].first) + "]";
        }
        addKey(key);
        return place;
    }

    std::string_view mText;
    ParsedJson& mResult;
    std::vector<Part> mParts; // the parts of all open lists and records, beginning with the outermost
    std::vector<Level> mOpen;
    std::vector<std::string_view> mKeys; // of the record that is being closed
};
} // namespace

static ParsedJson ParseStrictly(std::string_view text) {
    ParsedJson result;
    Builder builder(text, result);
    if (Json::sax_parse(text.data(), text.data() + text.size(), &builder, Json::input_format_t::json, true, true))
        result.value = builder.TakeValue();
    return result;
}

// The place of the closing quote of the text that begins here.
static size_t EndOfQuoted(std::string_view text, size_t at) {
    for (at++; at < text.size() && text[at] != '"'; at++)
        at += text[at] == '\\';
    return at;
}

// Replaces the commas by spaces, so that mistakes are still reported with the right line and column.
static std::string WithoutTrailingCommas(std::string_view text) {
    std::string result(text);
    size_t last = std::string::npos; // the last character that is neither a space nor in a comment
    for (size_t at = 0; at < text.size(); at++) {
        if (text.substr(at, 2) == "//") {
            at = std::min(text.find('\n', at), text.size());
        } else if (text.substr(at, 2) == "/*") {
            at = std::min(text.find("*/", at + 2), text.size()) + 1;
        } else if (!std::isspace(static_cast<unsigned char>(text[at]))) {
            if ((text[at] == ']' || text[at] == '}') && last != std::string::npos && text[last] == ',')
                result[last] = ' ';
            last = at = text[at] == '"' ? EndOfQuoted(text, at) : at;
        }
    }
    return result;
}

ParsedJson ParseJson(std::string_view text) {
    ParsedJson result = ParseStrictly(text);
    return result.value.is_discarded() ? ParseStrictly(WithoutTrailingCommas(text)) : std::move(result);
}

} // namespace Engine
