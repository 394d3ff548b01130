#pragma once
#include "Engine/Input/Keyboard.h"
#include "Engine/UI/Control.h"

namespace Engine {

class Label;

// A line of text that the player can type. A tap on it opens the keyboard.
class InputField : public Control, public PointerClickHandler, public TypingHandler {
public:
    std::string FIELD(_Text);
    Ref<Label> FIELD(_Label);        // shows the text
    Ref<Object> FIELD(_Placeholder); // visible while there is no text
    int FIELD(_Limit, 0);            // the most characters. 0 means no limit
    Event<std::string> FIELD(_Changed);

    void SetText(std::string text);
    bool HasKeyboard() const { return Keyboard::Current().IsWith(this); }

    void OnPointerClick(PointerEvent& event) override;
    void OnType(const std::string& text) override;
    void OnKey(Key key) override;

private:
    void BaseEnabled() override;
    void BaseDisabled() override;
    void BaseFrame() override { Show(); }
    void Show();
    void Replace(size_t from, size_t to, const std::string& by);
    size_t Before(size_t place) const; // the beginnings of the characters before and after a place
    size_t Behind(size_t place) const;

    size_t mCaret = 0; // the cursor, as a number of bytes
};

} // namespace Engine
