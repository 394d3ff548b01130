#pragma once
#include <map>
#include <optional>
#include <string>

namespace Engine {

// Hosts, ids and keys of the outside world, from the content's settings.json. The environment wins: HEXMOOR_WALLET_KEY
// stands for "wallet_key". Values may be secrets, so they never go into the log or into an error's text.
class Settings {
public:
    static const Settings& Current();
    Settings();

    std::string Text(const std::string& name) const; // one that is missing is logged by its name, and reads as empty
    std::string Text(const std::string& name, const std::string& fallback) const;
    double Number(const std::string& name, double fallback) const;

private:
    std::optional<std::string> Find(const std::string& name) const;

    std::map<std::string, std::string> mValues;
};

} // namespace Engine
