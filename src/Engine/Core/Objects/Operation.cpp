#include "Engine/Core/Objects/Operation.h"

#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Objects/Object.h"

namespace Engine {

void WiredCall::Run(const PayloadTypes& types, void* const* values) const {
    if (!mTarget || !mOperation)
        return;
    Guard(mTarget, [&] {
        if (mFixed) {
            void* fixed[] = {mFixed.get()};
            mOperation->call(*mTarget, fixed);
        } else if (mOperation->parameters.empty() || mOperation->parameters == types) {
            mOperation->call(*mTarget, values);
        } else if (types.empty() && mOperation->parameters.size() == 1 && mOperation->parameters.front()->takesNull) {
            std::shared_ptr<void> none = mOperation->parameters.front()->make(); // a std::optional may be left out
            void* leftOut[] = {none.get()};
            mOperation->call(*mTarget, leftOut);
        } else {
            LogError("{} -> {} takes other values than this event carries", mTarget->Owner()->Path(), mOperation->name);
        }
    });
}

// "Board/Door -> Open", "-> Open" for the same object, "Door -> SetState(3)" with a fixed argument: JSON or plain text.
void Codec<WiredCall>::Read(WiredCall& value, const Json& json, Reader& reader) {
    std::string text = json.is_string() ? json.get<std::string>() : "";
    size_t arrow = text.find("->");
    if (arrow == std::string::npos)
        return reader.Wrong("a call looks like \"Door -> Open\" or \"Door -> SetState(3)\"");
    std::string path = text.substr(0, text.find_last_not_of(' ', arrow ? arrow - 1 : 0) + 1), name = text.substr(arrow + 2);
    if (arrow == 0)
        path = ".";
    name.erase(0, name.find_first_not_of(' '));
    std::optional<std::string> argument;
    if (size_t open = name.find('('); open != std::string::npos && name.back() == ')') {
        argument = name.substr(open + 1, name.size() - open - 2);
        name.resize(open);
    }
    reader.Later([&value, &reader, path, name, argument] {
        Ref<Object> target = reader.FindObject(path);
        if (!target)
            return reader.Wrong(fmt::format("there is no object {}", path));
        for (Component* component : target->Components()) {
            const Operation* operation = component->Type().FindOperation(name);
            if (!operation)
                continue;
            if (argument) {
                if (operation->parameters.size() != 1)
                    return reader.Wrong(fmt::format("{} takes {} arguments", name, operation->parameters.size()));
                const ValueType& type = *operation->parameters.front();
                value.mFixed = type.make();
                Json fixed = ParseJson(*argument).value;
                int mistakes = reader.Mistakes();
                type.read(value.mFixed.get(), fixed.is_discarded() ? Json(*argument) : fixed, reader);
                if (reader.Mistakes() > mistakes)
                    return;
            }
            value.mTarget = component;
            value.mOperation = operation;
            return;
        }
        reader.Wrong(fmt::format("no component of {} offers {}", path, name));
    });
}

void Codec<WiredCall>::Write(const WiredCall& value, Json& json) {
    json =
        value.mTarget && value.mOperation ? fmt::format("{} -> {}", value.mTarget->Owner()->Path(), value.mOperation->name) : "";
}

void Codec<WiredCall>::Relink(WiredCall& value, const Relinker& relinker) {
    RelinkReference(value.mTarget, relinker);
    const ValueType* type = value.mFixed && value.mOperation ? value.mOperation->parameters.front() : nullptr;
    if (!type || !type->relink)
        return;
    std::shared_ptr<void> shared = std::exchange(value.mFixed, type->make()); // the copy shared it with the original until now
    type->copy(value.mFixed.get(), shared.get());
    type->relink(value.mFixed.get(), relinker);
}

} // namespace Engine
