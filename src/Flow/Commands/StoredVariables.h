#pragma once
#include "Flow/Block.h"

namespace Flow {

// Keeps a variable under a key in the preferences, where it outlives the app.
class SaveVariable : public Command {
public:
    std::string FIELD(variable);
    std::string FIELD(key); // may hold variables: "seen_{$current_view}"

    static std::string& Profile(); // begins all keys; empty at first
    static std::string FullKey(const Flowchart& flowchart, const std::string& key);

private:
    void OnEnter() override;
};

// Takes it back. A key that was never saved gives the type's empty value.
class LoadVariable : public Command {
public:
    std::string FIELD(variable);
    std::string FIELD(key);

private:
    void OnEnter() override;
};

} // namespace Flow
