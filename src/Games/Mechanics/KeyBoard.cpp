#include "Games/Mechanics/KeyBoard.h"

namespace Games {

COMPONENT(Keypad)
COMPONENT(KeyBoard)

void Keypad::OnPointerDown(PointerEvent&) {
    if (!_KeyBoard)
        return;
    if (_Lit)
        _Lit->SetActive(FindOnBoard<Puzzle>(*Owner())->TakesInput());
    if (_Value == "*")
        _KeyBoard->ClearingLastCharacter();
    else if (_Value == "=")
        _KeyBoard->CheckingForOutput();
    else
        _KeyBoard->AddingCharacter(_Value);
}

void Keypad::OnPointerUp(PointerEvent&) {
    if (_Lit)
        _Lit->SetActive(false);
}

void KeyBoard::Initialize() {
    for (const Ref<Keypad>& key : _Keypads)
        key->_KeyBoard = this;
}

void KeyBoard::SetActiveKeys(bool value) {
    for (const Ref<Keypad>& key : _Keypads)
        key->_Collider->SetEnabled(value);
}

} // namespace Games
