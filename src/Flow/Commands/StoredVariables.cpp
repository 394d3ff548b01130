/*
 * Writes variables of a flowchart to the preferences and reads them back. Both commands find the
 * variable through VariableOf, build the same stored key with FullKey, and choose the kind of
 * access by the type that the variable has at that moment. The virtual setters and getters are the
 * last step, so a derived command can change the storage and keep the rest.
 */
#include "Flow/Commands/StoredVariables.h"

#include "Engine/Base/Log.h"
#include "Engine/Data/Preferences.h"

namespace Flow {

COMPONENT(SaveVariable)
COMPONENT(LoadVariable)

std::string SaveVariable::FullKey(const Flowchart& flowchart, const std::string& key) {
    // With v at 3, "seen_{$v}" is stored as "_seen_3". Another prefix would cut off everything
    // that was saved before.
    return "_" + flowchart.SubstituteVariables(key);
}

// Null, and logged, if the flowchart has no such variable, or the command no key.
static Variable* VariableOf(const VariableCommand& command, const std::string& key) {
    // Has to be a reference: the pointer returned below leads into the flowchart's own map, and
    // LoadVariable writes through it.
    auto& variables = command.GetFlowchart()->variables;
    auto found = variables.find(command.variable);
    if (!key.empty() && found != variables.end())
        return &found->second;
    LogError("{}: there is no {}", command.Who(), key.empty() ? "key" : "variable " + command.variable);
    return nullptr;
}

void SaveVariable::Act() {
    const Variable* value = VariableOf(*this, key);
    if (!value)
        return;
    std::string full = FullKey(*GetFlowchart(), key);
    // A bool is stored as the number 1 or 0.
    if (const bool* truth = value->As<bool>())
        SetInt(full, *truth);
    else if (const int* number = value->As<int>())
        SetInt(full, *number);
    else if (const float* decimal = value->As<float>())
        SetFloat(full, *decimal);
    else
        SetString(full, value->Text());
}

void SaveVariable::SetInt(const std::string& fullKey, int value) { Preferences::Current().Set(fullKey, value); }
void SaveVariable::SetFloat(const std::string& fullKey, float value) { Preferences::Current().Set(fullKey, value); }
void SaveVariable::SetString(const std::string& fullKey, const std::string& value) { Preferences::Current().Set(fullKey, value); }

void LoadVariable::Act() {
    Variable* value = VariableOf(*this, key);
    if (!value)
        return;
    std::string full = SaveVariable::FullKey(*GetFlowchart(), key);
    // The variable's present type decides, not what was stored. A bool becomes true for exactly 1,
    // the number that SaveVariable writes for true.
    if (value->As<bool>())
        *value = Variable(GetInt(full) == 1);
    else if (value->As<int>())
        *value = Variable(GetInt(full));
    else if (value->As<float>())
        *value = Variable(GetFloat(full));
    else
        *value = Variable(GetString(full));
}

int LoadVariable::GetInt(const std::string& fullKey) const { return Preferences::Current().Int(fullKey); }
float LoadVariable::GetFloat(const std::string& fullKey) const { return Preferences::Current().Float(fullKey); }
std::string LoadVariable::GetString(const std::string& fullKey) const { return Preferences::Current().Text(fullKey); }

} // namespace Flow
