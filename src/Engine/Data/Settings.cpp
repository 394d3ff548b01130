/*
 * Reads the settings file into a map of texts in the constructor and answers lookups from it.
 * Every lookup goes through Find, which asks the environment before the map, so a changed variable
 * counts at the next call, while the map stays as the constructor filled it. Numbers are kept as
 * texts too and are converted when Number is called.
 */
#include "Engine/Data/Settings.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Core/Objects/World.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cstdlib>

namespace Engine {

static const std::string cFile = "settings.json";

const Settings& Settings::Current() { return World::Current().Part<Settings>(); }

Settings::Settings() {
    if (!Assets::Current().FindFile(cFile))
        return;
    std::string text = Assets::Current().ReadFile(cFile, "the settings").value_or("{}");
    ParsedJson json = ParseJson(text);
    if (!json.value.is_object()) { // json.mistake isn't logged, because it quotes the file
        LogError("{}: there is a mistake in line {}", cFile, std::max<size_t>(json.line, 1));
        return;
    }
    for (const std::string& key : json.keysTwice)
        LogError("{}: {} is written twice", cFile, key);
    // Anything but a string is kept as its JSON text, so 7193 becomes "7193" and Number can read
    // it.
    for (const auto& [name, value] : json.value.items())
        mValues[name] = value.is_string() ? value.get<std::string>() : value.dump();
}

std::optional<std::string> Settings::Find(const std::string& name) const {
    std::string variable = "HEXMOOR_" + name;
    std::ranges::transform(variable, variable.begin(), [](unsigned char c) { return std::toupper(c); });
    if (const char* value = std::getenv(variable.c_str()))
        return value;
    auto entry = mValues.find(name);
    return entry == mValues.end() ? std::nullopt : std::optional(entry->second);
}

std::string Settings::Text(const std::string& name) const {
    std::optional<std::string> value = Find(name);
    if (!value)
        LogError("The setting \"{}\" is missing from {}", name, cFile);
    return value.value_or("");
}

std::string Settings::Text(const std::string& name, const std::string& fallback) const { return Find(name).value_or(fallback); }

double Settings::Number(const std::string& name, double fallback) const {
    std::optional<std::string> text = Find(name);
    if (!text)
        return fallback;
    double value = 0;
    // The number has to fill the whole text: for "12px", parsing stops at the "p" and the fallback
    // is returned. An empty text would pass the comparison, so it is checked as well.
    if (std::from_chars(text->data(), text->data() + text->size(), value).ptr != text->data() + text->size() || text->empty()) {
        LogError("The setting \"{}\" isn't a number", name);
        return fallback;
    }
    return value;
}

} // namespace Engine
