#pragma once
#include "App/Base/Namespaces.h"

#include <fmt/format.h>

namespace Quarrow::App {

// A text by its id in the localization table. In content: the id alone, or { "_Id": 101, "_DefaultText": "OK" }.
// What only one board says needs no id, and carries its translations along: "Open it. |de| Öffne es. |ru| Открой."
struct LocaleString {
    int FIELD(_Id, -1);              // a negative number means that there is none
    std::string FIELD(_DefaultText); // used if the table lacks the id

    std::string GetLocalized() const;
    // Localized, with the values in place of {0}, {1} and so on. Braces round anything else stay: a translation may be wrong.
    template <class... Values> std::string Format(const Values&... values) const {
        return FormatList({fmt::to_string(values)...});
    }
    std::string FormatList(const std::vector<std::string>& values) const;
    void SetText(std::string text) { _DefaultText = std::move(text); }
};

std::optional<int> BracketedTextId(const std::string& text); // reads an id as data files write it: "[12]"
std::optional<std::string> CarriedText(const std::string& text, const std::string& languageCode); // empty if it carries no others

} // namespace Quarrow::App

template <> struct Engine::Codec<Quarrow::LocaleString> {
    static void Read(Quarrow::LocaleString& value, const Json& json, Reader& reader);
    static void Write(const Quarrow::LocaleString& value, Json& json);
};
