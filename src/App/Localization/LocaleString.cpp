/*
 * Turns a LocaleString into text, fills in its numbered values and converts it from and to JSON.
 * The two free functions read notations inside plain texts: an id in brackets, and translations
 * that follow each other behind language marks.
 */
#include "App/Localization/LocaleString.h"

#include "App/Localization/LocalizationTable.h"

#include <nlohmann/json.hpp>

#include <charconv>
#include <regex>

using namespace Quarrow;

// Without a table the default text comes back whole, including any translations it carries.
std::string LocaleString::GetLocalized() const {
    Ref<LocalizationTable> table = LocalizationTable::Instance();
    return table ? table->GetLocalizedString(_Id, _DefaultText) : _DefaultText;
}

std::string LocaleString::FormatList(const std::vector<std::string>& values) const {
    std::string text = GetLocalized();
    // The search goes on behind each inserted value, so braces inside a value are never filled.
    // With the values a and b, "{1}, {0}, {2}" becomes "b, a, {2}".
    for (size_t at = 0; (at = text.find('{', at)) != std::string::npos;) {
        size_t index = 0;
        auto [end, error] = std::from_chars(text.data() + at + 1, text.data() + text.size(), index);
        if (error == std::errc() && *end == '}' && index < values.size()) {
            text.replace(at, end + 1 - (text.data() + at), values[index]);
            at += values[index].size();
        } else
            at++;
    }
    return text;
}

void Codec<LocaleString>::Read(LocaleString& value, const Json& json, Reader& reader) {
    if (json.is_object())
        ReadFields(&value, FieldsOf<LocaleString>(), json, reader);
    else if (json.is_string())
        value = {-1, json.get<std::string>()};
    else
        Codec<int>::Read(value._Id, json, reader);
}

// Always writes an object, even if a bare id or string was read.
void Codec<LocaleString>::Write(const LocaleString& value, Json& json) {
    WriteFields(&value, TypeName<LocaleString>(), FieldsOf<LocaleString>(), json);
}

// Only the first bracket counts: "a [103] b" gives 103, "[-5]" gives -5, and "[12" or "[x] [5]"
// gives nothing.
std::optional<int> Quarrow::App::BracketedTextId(const std::string& text) {
    size_t open = text.find('[');
    if (open == std::string::npos)
        return std::nullopt;
    int id = 0;
    auto [end, error] = std::from_chars(text.data() + open + 1, text.data() + text.size(), id);
    return error == std::errc() && *end == ']' ? std::optional(id) : std::nullopt;
}

std::optional<std::string> Quarrow::App::CarriedText(const std::string& text, const std::string& languageCode) {
    static const std::regex cMark(" \\|([a-z]{2,3}(?:-[A-Za-z0-9]+)?)\\| "); // a clue may be "3 | 5 | 7"
    std::sregex_iterator mark(text.begin(), text.end(), cMark), end;
    if (mark == end)
        return std::nullopt;
    std::string carried = mark->prefix();
    // A translation reaches to the next mark or to the end. In "Go |de| Los |ru| X", "de" gives
    // "Los", and a language without a mark gets "Go".
    for (; mark != end; ++mark)
        if ((*mark)[1] == languageCode)
            carried = std::next(mark) == end ? mark->suffix() : std::next(mark)->prefix();
    return carried;
}
