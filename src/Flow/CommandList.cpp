#include "Flow/CommandList.h"

#include "Engine/Core/Assets/Reader.h"

#include <fmt/format.h>

namespace Flow {

uint32_t HashOf(const std::string& text, uint32_t hash) {
    for (unsigned char letter : text)
        hash = (hash ^ letter) * 16777619;
    return hash;
}

Ref<Command> CommandList::At(int index) const {
    return index >= 0 && index < static_cast<int>(mCommands.size()) ? mCommands[index] : Ref<Command>();
}

int CommandList::NextSection(int index) const {
    int depth = 0;
    while (Ref<Command> command = At(++index)) {
        if (command->ClosesSection() && depth-- == 0)
            break;
        depth += command->OpensSection();
    }
    return index;
}

int CommandList::EndOfSections(int index) const {
    do
        index = NextSection(index);
    while (At(index) && At(index)->OpensSection());
    return index;
}

} // namespace Flow

namespace Engine {

static const ComponentType* FindCommandType(const std::string& name, const Reader& reader) {
    const ComponentType* type = ComponentType::Find("Flow." + name); // "Label" is the command here, not the text
    return type ? type : reader.FindComponentType(name);
}

// { "Say": "It's locked.", "character": "Ana", "id": 12 }: one name, usually the first, is the command with its first field, the
// others are further fields. Returns null, and says so, if there is no such command.
static Flow::Command* ReadCommand(Json item, Reader& reader) {
    std::string name = item.begin().key();
    const ComponentType* type = nullptr;
    for (const auto& [key, written] : item.items()) // a tool may have sorted them
        if (!type && (type = FindCommandType(key, reader)))
            name = key;
    Component* component = type ? &reader.AddComponent(*type) : nullptr;
    auto* command = dynamic_cast<Flow::Command*>(component);
    if (!command) {
        if (!reader.PassesOver(name))
            reader.Wrong(fmt::format("there is no command {}", name));
        if (component)
            component->Destroy();
        return nullptr;
    }
    Json fields = item[name];
    item.erase(name);
    if (!fields.is_object())
        fields = {{command->MainField(), fields}};
    for (const auto& [field, written] : fields.items())
        if (item.erase(field))
            reader.Wrong(fmt::format("{} is written twice", field));
    if (!fields.empty())
        reader.ReadComponent(*command, fields);
    reader.ReadComponent(*command, item);
    return command;
}

// A command without any fields can be written as its name alone.
void Codec<Flow::CommandList>::Read(Flow::CommandList& value, const Json& json, Reader& reader) {
    for (const Ref<Flow::Command>& old : value.mCommands) // a template's commands, written anew where it is placed
        if (old)
            old->Destroy();
    value.mCommands.clear();
    value.mMarks.clear();
    if (!json.is_array() && !json.is_null())
        return reader.Wrong("expected a list of commands");
    int depth = 0;
    for (size_t i = 0; i < json.size(); i++) {
        Reader::In place(reader, fmt::format("[{}]", i));
        Json item = json[i].is_string() ? Json{{json[i].get<std::string>(), Json::object()}} : json[i];
        if (!item.is_object() || item.empty()) {
            reader.Wrong("expected a command, such as { \"Wait\": 1.5 }");
            continue;
        }
        Flow::Command* command = ReadCommand(std::move(item), reader);
        if (!command) // skips, calls and saved stories refer to the commands behind it by their index
            command = &static_cast<Flow::Command&>(reader.AddComponent(*ComponentType::Find("Flow.Comment")));
        value.mCommands.push_back(command);
        value.mMarks.push_back(command->id != 0 ? command->id : static_cast<int>(Flow::HashOf(json[i].dump())));
        depth += command->OpensSection() - command->ClosesSection();
    }
    if (depth != 0)
        LogWarning("{}: {}", reader.Where(), depth > 0 ? "an If has no End, so it lasts to the block's end" : "an End has no If");
}

void Codec<Flow::CommandList>::Write(const Flow::CommandList& value, Json& json) {
    json = Json::array();
    for (const Ref<Flow::Command>& command : value.mCommands)
        if (command)
            json.push_back(command->Type().name);
}

void Codec<Flow::CommandList>::Relink(Flow::CommandList& value, const Relinker& relinker) {
    for (Ref<Flow::Command>& command : value.mCommands)
        RelinkReference(command, relinker);
}

} // namespace Engine
