#pragma once
#include "Flow/Block.h"

namespace Flow {

class VariableCommand : public Command {
public:
    std::string FIELD(variable);
    std::string_view MainField() const override { return "variable"; }
    std::set<std::string> VariablesSet() const override { return {variable}; }
};

// Keeps a variable under a key in the preferences, where it outlives the app.
class SaveVariable : public VariableCommand {
public:
    std::string FIELD(key); // may hold variables: "seen_{$current_view_id}"

    static std::string FullKey(const Flowchart& flowchart, const std::string& key); // as it is stored

private:
    void Act() override;
    // To override in commands that keep variables elsewhere.
    virtual void SetInt(const std::string& fullKey, int value);
    virtual void SetFloat(const std::string& fullKey, float value);
    virtual void SetString(const std::string& fullKey, const std::string& value);
};

// Reads what SaveVariable has kept. A key that was never saved gives the type's empty value.
class LoadVariable : public VariableCommand {
public:
    std::string FIELD(key);

private:
    void Act() override;
    bool EndsWithVisit() const override { return true; }
    virtual int GetInt(const std::string& fullKey) const;
    virtual float GetFloat(const std::string& fullKey) const;
    virtual std::string GetString(const std::string& fullKey) const;
};

} // namespace Flow
