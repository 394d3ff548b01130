#pragma once
#include "Engine/Input/Keyboard.h"
#include "Engine/UI/Control.h"

namespace Engine {

class Label;

// A line of text that the player types. A tap gives it the keyboard.
class InputField : public Control, public PointerClickHandler, public TypingHandler {
public:
    std::string FIELD(_Text);
    Ref<Label> FIELD(_Label);        // shows it
    Ref<Object> FIELD(_Placeholder); // seen while there is no text
    int FIELD(_Limit, 0);            // in characters; 0: none
    bool FIELD(_IsPassword, false);
    Event<std::string> FIELD(_Changed);
    Event<std::string> FIELD(_Entered); // with the enter key, or when the keyboard goes elsewhere

    void SetText(std::string text);
    bool HasKeyboard() const { return Keyboard::Current().IsWith(this); }

    void OnPointerClick(PointerEvent& event) override;
    void OnType(const std::string& text) override;
    void OnKey(Key key) override;
    void OnKeyboardLost() override;

private:
    void BaseEnabled() override;
    void BaseDisabled() override;
    void BaseFrame() override { Show(); }
    void Show();
    void Replace(size_t from, size_t to, const std::string& by);
    size_t Before(size_t place) const; // the beginnings of the characters round a place
    size_t Behind(size_t place) const;

    size_t mCaret = 0; // in bytes
};

} // namespace Engine
