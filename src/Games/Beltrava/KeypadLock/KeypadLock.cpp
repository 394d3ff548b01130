/*
 * Passes key presses to a TypedCode and shows its content and verdict in the labels. A lock calls
 * SetUpDisplay from its SetUp and supplies Enter; the colours arrive through the show callback.
 */
#include "KeypadLock.h"

namespace Games {

void KeypadLockKey::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Game()->PressKey(static_cast<ButtonValues>(number));
    // The old flash has to end before the new one starts, because its kill handler makes the
    // sprite transparent.
    mFlash.Kill();
    if (Ref<SpriteRenderer> sprite = sr ? sr : Get<SpriteRenderer>())
        mFlash = Play(Flash(sprite));
}

Tween KeypadLockKey::Flash(Ref<SpriteRenderer> sprite) {
    sprite->_Color = {};
    sprite->SetEnabled(true);
    return FadeTo(sprite, 0, 0.5f, {.kill = [sprite] { sprite->_Color.a = 0; }});
}

bool KeypadLock::SetUpDisplay(Style style) {
    return mEntry.SetUp(
        this, correctSequence, style.length,
        {.show = [this, style](auto look) { SetValue(look, style.restColor); }, .newestFirst = style.newestFirst});
}

// A number outside ButtonValues, such as 12, is ignored.
void KeypadLock::PressKey(ButtonValues key) {
    if (key == ButtonValues::Enter)
        Enter();
    else if (key == ButtonValues::Delete)
        Delete();
    else if (key >= ButtonValues::Zero && key <= ButtonValues::Nine)
        Digit(static_cast<int>(key));
}

void KeypadLock::SetValue(TypedCode::Look look, Color restColor) {
    using enum TypedCode::Look;
    mEntry.Write(digitText);
    // Typing changes the digits but leaves the colours as they are.
    if (look == Typing || IsOpening())
        return;
    for (const Ref<Label>& label : digitText)
        label->_Color = look == Wrong ? Color{1, 0, 0} : look == Right ? Color{0, 1, 0} : restColor;
}

} // namespace Games
