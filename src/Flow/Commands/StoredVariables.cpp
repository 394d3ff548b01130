#include "Flow/Commands/StoredVariables.h"

#include "Engine/Base/Log.h"
#include "Engine/Data/Preferences.h"

namespace Flow {

COMPONENT(SaveVariable)
COMPONENT(LoadVariable)

struct SaveProfile {
    std::string name;
};
std::string& SaveVariable::Profile() { return World::Current().Part<SaveProfile>().name; }

std::string SaveVariable::FullKey(const Flowchart& flowchart, const std::string& key) {
    return Profile() + "_" + flowchart.SubstituteVariables(key);
}

void SaveVariable::OnEnter() {
    std::string full = FullKey(*GetFlowchart(), key);
    auto found = GetFlowchart()->variables.find(variable);
    Preferences& stored = Preferences::Current();
    if (key.empty() || found == GetFlowchart()->variables.end())
        LogError("{}: there is no {}", Who(), key.empty() ? "key" : "variable " + variable);
    else if (const bool* truth = found->second.As<bool>())
        stored.Set(full, int{*truth});
    else if (const int* number = found->second.As<int>())
        stored.Set(full, *number);
    else if (const float* value = found->second.As<float>())
        stored.Set(full, *value);
    else
        stored.Set(full, found->second.Text());
    Continue();
}

void LoadVariable::OnEnter() {
    std::string full = SaveVariable::FullKey(*GetFlowchart(), key);
    auto found = GetFlowchart()->variables.find(variable);
    const Preferences& stored = Preferences::Current();
    if (key.empty() || found == GetFlowchart()->variables.end())
        LogError("{}: there is no {}", Who(), key.empty() ? "key" : "variable " + variable);
    else if (found->second.As<bool>())
        found->second = Variable(stored.Int(full) == 1);
    else if (found->second.As<int>())
        found->second = Variable(stored.Int(full));
    else if (found->second.As<float>())
        found->second = Variable(stored.Float(full));
    else
        found->second = Variable(stored.Text(full));
    Continue();
}

} // namespace Flow
