#pragma once
#include <map>
#include <optional>
#include <string>

namespace Engine {

// The settings in the content's settings.json, such as hosts, ids and keys of outside services. An environment variable replaces
// a setting: HEXMOOR_WALLET_KEY stands for "wallet_key". Values may be secret, so they never appear in the log or in errors.
class Settings {
public:
    static const Settings& Current();
    Settings();

    std::string Text(const std::string& name) const; // if the setting is missing, its name is logged, and the result is empty
    std::string Text(const std::string& name, const std::string& fallback) const;
    double Number(const std::string& name, double fallback) const;

private:
    std::optional<std::string> Find(const std::string& name) const;

    std::map<std::string, std::string> mValues;
};

} // namespace Engine
