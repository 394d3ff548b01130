#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

enum class Key { Backspace, Delete, Left, Right, Home, End, Enter };

// A component that takes what is typed while it has the keyboard.
class TypingHandler {
public:
    virtual void OnType(const std::string& text) = 0;
    virtual void OnKey(Key key) = 0;
    virtual void OnKeyboardLost() = 0; // another took it, or it was put away
};

// The keyboard, on a phone the one on the screen, which is seen while somebody has it.
class Keyboard {
public:
    Keyboard();
    static Keyboard& Current();

    void Give(Component* handler); // none: it is put away
    bool IsWith(const Component* handler) const { return handler && mHandler == handler; }

    // From the window and plays; taken in at the next frame.
    void Type(std::string text);
    void Press(Key key);

private:
    Ref<Component> mHandler;
    std::vector<std::function<void(TypingHandler&)>> mTyped;
};

} // namespace Engine
