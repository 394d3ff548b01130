#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

enum class Key { Backspace, Delete, Left, Right, Home, End, Enter };

// Derive a component from this to receive what the player types while the component has the keyboard.
class TypingHandler {
public:
    virtual void OnType(const std::string& text) = 0;
    virtual void OnKey(Key key) = 0;
};

// The keyboard. On a phone, it is on the screen, and visible while a component has it.
class Keyboard {
public:
    Keyboard();
    static Keyboard& Current();

    void Give(Component* handler); // null closes the keyboard
    bool IsWith(const Component* handler) const { return handler && mHandler == handler; }

    // Called by the window and by plays. It takes effect in the next frame.
    void Type(std::string text);
    void Press(Key key);

private:
    Ref<Component> mHandler;
    std::vector<std::function<void(TypingHandler&)>> mTyped;
};

} // namespace Engine
