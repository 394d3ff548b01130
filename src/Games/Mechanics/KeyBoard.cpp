#include "Games/Mechanics/KeyBoard.h"

namespace Games {

COMPONENT(Keypad)
COMPONENT(KeyBoard)

void Keypad::OnPointerDown(PointerEvent&) {
    if (!_KeyBoard)
        return;
    SetShown(_Lit, FindOnBoard<Puzzle>(*Owner())->TakesInput());
    if (_Value == "*")
        _KeyBoard->ClearingLastCharacter();
    else if (_Value == "=")
        _KeyBoard->CheckingForOutput();
    else
        _KeyBoard->AddingCharacter(_Value);
}

void Keypad::OnPointerUp(PointerEvent&) { SetShown(_Lit, false); }

void KeyBoard::Initialize() {
    for (const Ref<Keypad>& key : _Keypads)
        if (key)
            key->_KeyBoard = this;
}

void KeyBoard::SetActiveKeys(bool value) {
    for (const Ref<Keypad>& key : _Keypads)
        if (Ref<Collider> collider = !key ? nullptr : key->_Collider ? key->_Collider : key->Get<Collider>())
            collider->SetEnabled(value);
}

} // namespace Games
