/*
 * Lets a story's variables hold values of different types behind one class, and lets command
 * fields hold either a literal or the name of such a variable. A Variable keeps its value untyped
 * beside a description of its type, and As() gives it back only for that very type. The codecs at
 * the end connect both to content: a field first tries to read a "$name" and otherwise passes the
 * literal on to the codec of its own type.
 */
#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Flow {

// A flowchart variable: a value of one of the registered types. In content a literal tells the type (true, 3, 1.5, "text");
// others name it: { "object": "Board/Lamp" }.
class Variable {
public:
    Variable() = default;
    template <class T> explicit Variable(T value) : mType(&Engine::TypeOf<T>()), mValue(std::make_shared<T>(std::move(value))) {}
    Variable(const Variable& other) { *this = other; }
    Variable& operator=(const Variable& other);

    // There is no conversion: a variable that holds an int gives null when asked for a float. The
    // pointer leads into the variable and mustn't be kept beyond its next assignment.
    template <class T> const T* As() const {
        return mType == &Engine::TypeOf<T>() ? static_cast<const T*>(mValue.get()) : nullptr;
    }
    bool IsSet() const { return mType != nullptr; }
    std::string Text() const;

    static bool RegisterType(std::string name, const Engine::ValueType* type);

private:
    friend struct Engine::Codec<Variable>;
    const Engine::ValueType* mType = nullptr;
    // Set together with mType. The pointer remembers how to destroy the real type, though it is
    // void here. Copies of a variable don't share it, since the assignment makes a new value.
    std::shared_ptr<void> mValue;
};

// The line number keeps the names apart within a source file, and the open argument list lets a
// type contain commas.
#define FLOW_VARIABLE(name, ...)                                              \
    [[maybe_unused]] static const bool ENGINE_JOIN(sVariableType, __LINE__) = \
        ::Flow::Variable::RegisterType(name, &::Engine::TypeOf<__VA_ARGS__>());

// What a command's field holds: a literal, or "$name" for the variable of that name.
template <class T> struct Holder {
    T value{};
    // Empty when the field holds a literal; otherwise the name without its "$".
    std::string variable;

    Holder() = default;
    Holder(T literal) : value(std::move(literal)) {}
    // Lets a text literal initialise a text field directly; going through std::string would take
    // two conversions, which C++ doesn't do implicitly.
    Holder(const char* literal)
        requires std::is_same_v<T, std::string>
        : value(literal) {}
};

bool IsWord(std::string_view text); // letters, digits and _
bool ReadVariableName(const Engine::Json& json, std::string& name);
void WriteVariableName(const std::string& name, Engine::Json& json);

} // namespace Flow

namespace Engine {

template <> struct Codec<Flow::Variable> {
    static void Read(Flow::Variable& value, const Json& json, Reader& reader);
    static void Write(const Flow::Variable& value, Json& json);
    static void Relink(Flow::Variable& value, const Relinker& relinker);
};

template <class T> struct Codec<Flow::Holder<T>> {
    static void Read(Flow::Holder<T>& holder, const Json& json, Reader& reader) {
        // This comes first for text fields as well: "$word" names a variable there, while "$5"
        // stays text.
        if (!Flow::ReadVariableName(json, holder.variable))
            TypeOf<T>().read(&holder.value, json, reader);
    }
    static void Write(const Flow::Holder<T>& holder, Json& json) {
        if (holder.variable.empty())
            TypeOf<T>().write(&holder.value, json);
        else
            Flow::WriteVariableName(holder.variable, json);
    }
    static void Relink(Flow::Holder<T>& holder, const Relinker& relinker) {
        if (TypeOf<T>().relink)
            TypeOf<T>().relink(&holder.value, relinker);
    }
};

} // namespace Engine
