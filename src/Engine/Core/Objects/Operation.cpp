/*
 * Reads wires such as "Door -> SetState(3)" from content and later calls what they name. Reading
 * has two stages: ParseCall only takes the text apart, and a step handed to the reader's Later
 * finds the object, picks the operation with Offer and reads the written arguments. Run then
 * passes either these fixed arguments or the values of the event. The fixed arguments stand in the
 * order of the operation's parameters, and Relink relies on that too.
 */
#include "Engine/Core/Objects/Operation.h"

#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Objects/Object.h"

#include <fmt/format.h>

namespace Engine {

// The target must be alive, since both casts give null for a destroyed one.
static std::string PathOf(const Ref<Referable>& target) {
    Ref<Component> component = target.As<Component>();
    return (component ? component->Owner() : target.As<Object>())->Path();
}

void WiredCall::Run(const PayloadTypes& types, void* const* values) const {
    // A destroyed target reads as null, so its wires fall silent instead of throwing.
    if (!mTarget || !mOperation)
        return;
    Guard(mTarget.As<Component>(), [&] {
        if (!mFixed.empty()) {
            std::vector<std::shared_ptr<void>> kept = mFixed; // the call may destroy its own wire
            std::vector<void*> fixed;
            for (const std::shared_ptr<void>& argument : kept)
                fixed.push_back(argument.get());
            mOperation->call(*mTarget, fixed.data());
        } else if (mOperation->parameters.empty() || mOperation->parameters == types) {
            // The types must be equal, as nothing is converted here. An operation without
            // parameters fits every event, because it never looks at the values.
            mOperation->call(*mTarget, values);
        } else if (types.empty() && mOperation->parameters.size() == 1 && mOperation->parameters.front()->takesNull) {
            std::shared_ptr<void> none = mOperation->parameters.front()->make(); // a std::optional may be left out
            void* leftOut[] = {none.get()};
            mOperation->call(*mTarget, leftOut);
        } else {
            LogError("{} -> {} takes other values than this event carries", PathOf(mTarget), mOperation->name);
        }
    });
}

// Splits "3, [1, 2], Here" at the commas that are outside of brackets and quotes.
static std::vector<std::string> Split(const std::string& text) {
    // Starts with one empty argument, so even an empty text gives one and not zero.
    std::vector<std::string> arguments{""};
    int depth = 0;
    bool quoted = false;
    for (char c : text) {
        // Flips before the depth is counted, so brackets within quotes don't count.
        quoted ^= c == '"';
        depth += quoted ? 0 : (c == '[' || c == '{') - (c == ']' || c == '}');
        // Drops only the spaces in front of an argument: "3, [1, 2], Here" gives "3", "[1, 2]" and
        // "Here". The comma in the list is at depth 1 and stays.
        if (c == ',' && depth == 0 && !quoted)
            arguments.emplace_back();
        else if (c != ' ' || !arguments.back().empty())
            arguments.back() += c;
    }
    return arguments;
}

// The operation and what offers it: "Open" of any component, "BoxCollider.Open" of one, SetActive of the object itself.
// Of several with one name, the one with this number of arguments.
static std::pair<const Operation*, Ref<Referable>> Offer(const Ref<Object>& object, const std::string& name, size_t arguments) {
    // Static, because a wire keeps a pointer to the operation that is returned.
    static const Operation cSetActive = MakeOperation<&Object::SetActive>::Named("SetActive"),
                           cSetEnabled = MakeOperation<&Component::SetEnabled>::Named("SetEnabled");
    // Without a dot, npos + 1 is 0 and the whole name is the operation. "Gallery.Lamp.Open" gives
    // the type "Gallery.Lamp".
    size_t dot = name.rfind('.');
    std::string type = dot == std::string::npos ? "" : name.substr(0, dot), operation = name.substr(dot + 1);
    // The first component with the name wins. The dots before both names let "Lamp" match
    // "Gallery.Lamp", but not "StreetLamp".
    for (Component* component : object->Components())
        if (type.empty() || ("." + component->Type().name).ends_with("." + type)) {
            for (const Operation& form : component->Type().operations)
                if (form.name == operation && form.parameters.size() == arguments)
                    return {&form, component};
            // Another number of arguments is accepted here: a wire without brackets may get its
            // values from the event, and for the others the caller reports the right number.
            if (const Operation* offered = component->Type().FindOperation(operation))
                return {offered, component};
            if (!type.empty() && operation == cSetEnabled.name)
                return {&cSetEnabled, component};
        }
    // Reached only if no component offers an operation with this name.
    if (name == cSetActive.name)
        return {&cSetActive, object};
    return {};
}

namespace {
// Arguments without a value mean that there were no brackets, so the event's own values are
// passed.
struct WrittenCall {
    std::string path, operation;
    std::optional<std::string> arguments; // as they stand between the brackets
};
} // namespace

// "Board/Door -> Open", "-> Open" for the same object, "Door -> SetState(3)" with fixed arguments: JSON or plain text.
static std::optional<WrittenCall> ParseCall(const std::string& text) {
    size_t arrow = text.find("->");
    if (arrow == std::string::npos)
        return {};
    // In "Door -> Open" the arrow is at 5 and the last letter before it at 3, so the path is the
    // first 4 characters.
    WrittenCall call{text.substr(0, text.find_last_not_of(' ', arrow ? arrow - 1 : 0) + 1), text.substr(arrow + 2), {}};
    // With nothing before the arrow, the line above has taken the "-" itself as the path.
    if (arrow == 0)
        call.path = ".";
    call.operation.erase(0, call.operation.find_first_not_of(' '));
    // A bracket that was found proves that the text isn't empty, which back() needs. "SetState(3)"
    // has 11 characters and its bracket at 8, which leaves 11 - 8 - 2 = 1 for the argument.
    if (size_t open = call.operation.find('('); open != std::string::npos && call.operation.back() == ')') {
        call.arguments = call.operation.substr(open + 1, call.operation.size() - open - 2);
        call.operation.resize(open);
    }
    return call;
}

// Returns false if one of them is wrong.
static bool ReadArguments(const std::vector<std::string>& written, const PayloadTypes& types,
                          std::vector<std::shared_ptr<void>>& arguments, Reader& reader) {
    // The reader's count also includes earlier mistakes, so only a change tells about these
    // arguments.
    const int mistakes = reader.Mistakes();
    for (size_t i = 0; i < types.size(); i++) {
        // What isn't JSON, such as Angry, is passed on as text. For a string parameter [2010]
        // stays text as well, while a quoted text loses its quotes.
        Json json = ParseJson(written[i]).value;
        bool isText = json.is_discarded() || (types[i] == &TypeOf<std::string>() && !json.is_string());
        arguments.push_back(types[i]->make());
        types[i]->read(arguments.back().get(), isText ? Json(written[i]) : json, reader);
    }
    return reader.Mistakes() == mistakes;
}

void Codec<WiredCall>::Read(WiredCall& value, const Json& json, Reader& reader) {
    std::optional<WrittenCall> call = json.is_string() ? ParseCall(json.get<std::string>()) : std::nullopt;
    if (!call)
        return reader.Wrong("a call looks like \"Door -> Open\" or \"Door -> SetState(3)\"");
    // Put off because a wire may name an object that comes later in the content. The value and the
    // reader are captured by reference and must still be in place when this runs; the parsed call
    // is copied.
    reader.Later([&value, &reader, call = *call] {
        value.mFixed.clear();
        std::vector<std::string> arguments = call.arguments ? Split(*call.arguments) : std::vector<std::string>();
        Ref<Object> object = reader.FindObject(call.path);
        if (!object)
            return reader.Wrong(fmt::format("there is no object {}", call.path));
        auto [operation, target] = Offer(object, call.operation, arguments.size());
        if (!operation)
            return reader.Wrong(fmt::format("no component of {} offers {}", call.path, call.operation));
        if (call.arguments) {
            if (operation->parameters.size() == 1) // a single text may contain commas
                arguments = {*call.arguments};
            // ReadArguments indexes the texts by parameter, so the numbers have to agree first.
            if (arguments.size() != operation->parameters.size())
                return reader.Wrong(fmt::format("{} takes {} arguments", call.operation, operation->parameters.size()));
            if (!ReadArguments(arguments, operation->parameters, value.mFixed, reader))
                return;
        }
        // Set last: a new wire with a mistake keeps a null target, and Run skips it.
        value.mTarget = target;
        value.mOperation = operation;
    });
}

void Codec<WiredCall>::Write(const WiredCall& value, Json& json) {
    json = value.mTarget && value.mOperation ? fmt::format("{} -> {}", PathOf(value.mTarget), value.mOperation->name) : "";
}

void Codec<WiredCall>::Relink(WiredCall& value, const Relinker& relinker) {
    RelinkReference(value.mTarget, relinker);
    // Only types that can be relinked need a value of their own. The others stay shared between
    // the original and the copy.
    for (size_t i = 0; value.mOperation && i < value.mFixed.size(); i++)
        if (const ValueType* type = value.mOperation->parameters[i]; type->relink) {
            // The copy shared it with the original until now.
            std::shared_ptr<void> shared = std::exchange(value.mFixed[i], type->make());
            // Copied before relinking, so that the original's argument keeps its own reference.
            type->copy(value.mFixed[i].get(), shared.get());
            type->relink(value.mFixed[i].get(), relinker);
        }
}

} // namespace Engine
