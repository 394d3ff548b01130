/*
 * Edits UTF-8 text at a cursor and shows it in a label. Typing, Backspace and Delete all go
 * through Replace, which applies _Limit and raises _Changed, while SetText does neither. mCaret
 * counts bytes and has to lie where a character begins or at the end of the text, so the arrow
 * keys move it with Before and Behind.
 */
#include "Engine/UI/InputField.h"

#include "Engine/Core/Objects/Showing.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Text/Label.h"

#include <algorithm>
#include <cmath>

namespace Engine {

COMPONENT(InputField, SetText)

static bool BeginsCharacter(char byte) { return (byte & 0xC0) != 0x80; }
static auto Length(std::string_view text) { return std::ranges::count_if(text, BeginsCharacter); }

void InputField::BaseEnabled() {
    mCaret = _Text.size();
    Show();
}

void InputField::BaseDisabled() {
    Control::BaseDisabled();
    if (HasKeyboard())
        Keyboard::Current().Give(nullptr);
}

void InputField::SetText(std::string text) {
    _Text = std::move(text);
    mCaret = _Text.size();
    Show();
}

void InputField::OnPointerClick(PointerEvent&) {
    if (IsInteractable())
        Keyboard::Current().Give(this);
}

// Steps back over continuation bytes: in "aé", which has 3 bytes, Before(3) passes 2 and returns
// 1.
size_t InputField::Before(size_t place) const {
    while (place > 0 && !BeginsCharacter(_Text[--place]))
        continue;
    return place;
}

size_t InputField::Behind(size_t place) const {
    while (place < _Text.size() && ++place < _Text.size() && !BeginsCharacter(_Text[place]))
        continue;
    return place;
}

void InputField::Replace(size_t from, size_t to, const std::string& by) {
    // Counts characters, not bytes, as they would be afterwards. Text that is too long is refused
    // whole: with a limit of 5, two characters don't go behind four.
    if (_Limit > 0 && Length(_Text) - Length(_Text.substr(from, to - from)) + Length(by) > _Limit)
        return;
    _Text.replace(from, to - from, by);
    mCaret = from + by.size();
    _Changed.Raise(_Text);
}

void InputField::OnType(const std::string& text) { Replace(mCaret, mCaret, text); }

void InputField::OnKey(Key key) {
    switch (key) {
    case Key::Backspace: return Replace(Before(mCaret), mCaret, "");
    case Key::Delete: return Replace(mCaret, Behind(mCaret), "");
    case Key::Left: mCaret = Before(mCaret); return;
    case Key::Right: mCaret = Behind(mCaret); return;
    case Key::Home: mCaret = 0; return;
    case Key::End: mCaret = _Text.size(); return;
    case Key::Enter: return Keyboard::Current().Give(nullptr);
    }
}

// The cursor is a character in the text, which blinks.
void InputField::Show() {
    SetShown(_Placeholder, _Text.empty() && !HasKeyboard());
    if (!_Label)
        return;
    // On for the first half of each second, in unscaled time.
    bool caret = HasKeyboard() && std::fmod(World::Current().UnscaledNow(), 1) < 0.5;
    _Label->_HasTags = false;
    _Label->_Text = _Text;
    // Only the label's copy gets the cursor, never _Text.
    if (caret)
        _Label->_Text.insert(mCaret, "|");
}

} // namespace Engine
