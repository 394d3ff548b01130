#include "Flow/Commands/StoredVariables.h"

#include "Engine/Base/Log.h"
#include "Engine/Data/Preferences.h"

namespace Flow {

COMPONENT(SaveVariable)
COMPONENT(LoadVariable)

std::string SaveVariable::FullKey(const Flowchart& flowchart, const std::string& key) {
    return "_" + flowchart.SubstituteVariables(key);
}

void SaveVariable::Act() {
    std::string full = FullKey(*GetFlowchart(), key);
    auto found = GetFlowchart()->variables.find(variable);
    if (key.empty() || found == GetFlowchart()->variables.end())
        LogError("{}: there is no {}", Who(), key.empty() ? "key" : "variable " + variable);
    else if (const bool* truth = found->second.As<bool>())
        SetInt(full, *truth);
    else if (const int* number = found->second.As<int>())
        SetInt(full, *number);
    else if (const float* value = found->second.As<float>())
        SetFloat(full, *value);
    else
        SetString(full, found->second.Text());
}

void SaveVariable::SetInt(const std::string& fullKey, int value) { Preferences::Current().Set(fullKey, value); }
void SaveVariable::SetFloat(const std::string& fullKey, float value) { Preferences::Current().Set(fullKey, value); }
void SaveVariable::SetString(const std::string& fullKey, const std::string& value) { Preferences::Current().Set(fullKey, value); }

void LoadVariable::Act() {
    std::string full = SaveVariable::FullKey(*GetFlowchart(), key);
    auto found = GetFlowchart()->variables.find(variable);
    if (key.empty() || found == GetFlowchart()->variables.end())
        LogError("{}: there is no {}", Who(), key.empty() ? "key" : "variable " + variable);
    else if (found->second.As<bool>())
        found->second = Variable(GetInt(full) == 1);
    else if (found->second.As<int>())
        found->second = Variable(GetInt(full));
    else if (found->second.As<float>())
        found->second = Variable(GetFloat(full));
    else
        found->second = Variable(GetString(full));
}

int LoadVariable::GetInt(const std::string& fullKey) const { return Preferences::Current().Int(fullKey); }
float LoadVariable::GetFloat(const std::string& fullKey) const { return Preferences::Current().Float(fullKey); }
std::string LoadVariable::GetString(const std::string& fullKey) const { return Preferences::Current().Text(fullKey); }

} // namespace Flow
