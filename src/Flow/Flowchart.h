#pragma once
#include "Engine/Core/Objects/World.h"
#include "Flow/Variable.h"

namespace Flow {

using namespace Engine;
class Block;

// The story of a chapter, or a part of it: named variables, and below its object the blocks.
class Flowchart : public Component {
public:
    std::map<std::string, Variable> FIELD(variables);
    std::string FIELD(localizationId); // names its texts in translations; its object's name when empty

    // A variable that was never set reads as the type's empty value.
    template <class T> T Get(const std::string& name) const;
    template <class T> void Set(const std::string& name, T value);
    // For what the app tells the whole story: in each flowchart, also in those that are inactive.
    template <class T> static void SetInAll(const std::string& name, const T& value) {
        for (const Ref<Flowchart>& flowchart : World::Current().FindComponents<Flowchart>(true))
            flowchart->variables[name] = Variable(value);
    }
    void Assign(const std::string& name, const Variable& value); // a text "$other" stands for another variable
    void Add(const std::string& name, float difference);         // the variable is a whole number or a float
    // "open", "not open", "count >= 3", "name == Ana", "count < $limit"
    bool Holds(const std::string& condition) const;
    // Fills in "Hello {$name}". If the text contains its translations, only the one in the player's language is left.
    std::string SubstituteVariables(std::string text) const;
    const std::string& LocalizationId() const { return localizationId.empty() ? Owner()->Name() : localizationId; }

    std::vector<Ref<Block>> Blocks() const;
    Ref<Block> FindBlock(const std::string& name) const;
    static Ref<Block> FindInAll(const std::string& name); // the first of this name in the scene's active flowcharts
    Ref<Block> GetBlock(int itemId) const;
    bool ExecuteBlock(const std::string& name);

    // Starts every MessageReceived block of every flowchart that waits for this message.
    static void BroadcastStoryMessage(const std::string& message, const Ref<Block>& sender = {});

private:
    void Created() override;
    void WrongType(const std::string& name, const std::string& wanted) const;

    mutable std::map<int, Ref<Block>> mFound; // by GetBlock. A search in a large story takes long
};

std::string Trimmed(const std::string& text);
// Replaces each "{$key}" for which there is a text. What is put in isn't searched again.
bool ReplaceReferences(std::string& text, const std::function<std::optional<std::string>(const std::string& key)>& textOf);

// What else is replaced in texts: translations register here. It returns whether it changed the text.
using SubstitutionHandler = std::function<bool(std::string& text)>;
struct Substitutions {
    std::vector<std::pair<Ref<Component>, SubstitutionHandler>> handlers;
    static Substitutions& Current() { return World::Current().Part<Substitutions>(); }
    std::string Apply(std::string text) const;
};

template <class T> T Flowchart::Get(const std::string& name) const {
    auto variable = variables.find(name);
    if (variable == variables.end())
        return T{};
    if (const T* value = variable->second.As<T>())
        return *value;
    if constexpr (std::is_same_v<T, float>)
        if (const int* whole = variable->second.As<int>())
            return static_cast<float>(*whole);
    WrongType(name, TypeName<T>());
    return T{};
}

template <class T> void Flowchart::Set(const std::string& name, T value) {
    auto variable = variables.find(name);
    if (variable != variables.end() && !variable->second.As<T>())
        return WrongType(name, TypeName<T>());
    variables[name] = Variable(std::move(value));
}

} // namespace Flow
