#include "Engine/Core/Assets/JsonText.h"

#include <algorithm>
#include <set>

namespace Engine {

namespace {
// Looks a text through before anything is built from it.
class Check : public Json::json_sax_t {
public:
    Check(std::string_view text, ParsedJson& result) : mText(text), mResult(result) {}

    bool null() override { return Value(); }
    bool boolean(bool) override { return Value(); }
    bool number_integer(number_integer_t) override { return Value(); }
    bool number_unsigned(number_unsigned_t) override { return Value(); }
    bool number_float(number_float_t, const string_t&) override { return Value(); }
    bool string(string_t&) override { return Value(); }
    bool binary(binary_t&) override { return Value(); }
    bool start_object(size_t) override { return Open(); }
    bool start_array(size_t) override { return Open(); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }

    bool key(string_t& key) override {
        mLevels.back().key = key;
        if (!mLevels.back().keys.insert(key).second)
            mResult.keysTwice.push_back(Place());
        return true;
    }

    bool parse_error(size_t place, const std::string&, const Json::exception& error) override {
        mResult.mistake = error.what();
        mResult.line = 1 + static_cast<size_t>(std::ranges::count(mText.substr(0, place - 1), '\n'));
        return false;
    }

private:
    static constexpr size_t cDeepest = 100;
    struct Level {
        std::set<std::string> keys;
        std::string key;
        int items = 0;
    };

    bool Value() {
        if (!mLevels.empty())
            mLevels.back().items++;
        return true;
    }

    bool Open() {
        mLevels.emplace_back();
        if (mLevels.size() > cDeepest)
            mResult.mistake = "it is nested more than " + std::to_string(cDeepest) + " deep";
        return mResult.mistake.empty();
    }

    bool Close() {
        mLevels.pop_back();
        return Value();
    }

    std::string Place() const {
        std::string place;
        for (const Level& level : mLevels)
            place += level.keys.empty() ? "[" + std::to_string(level.items) + "]" : (place.empty() ? "" : ".") + level.key;
        return place;
    }

    std::string_view mText;
    ParsedJson& mResult;
    std::vector<Level> mLevels;
};
} // namespace

ParsedJson ParseJson(std::string_view text) {
    ParsedJson result;
    Check check(text, result);
    if (Json::sax_parse(text, &check, Json::input_format_t::json, true, true))
        result.value = Json::parse(text, nullptr, true, true);
    return result;
}

} // namespace Engine
