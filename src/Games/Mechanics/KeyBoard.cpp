/*
 * Turns presses on the keys into the three events of their KeyBoard. Initialize links the keys to
 * it and fills in missing characters; from then on, OnPointerDown calls the method that raises the
 * fitting event.
 */
#include "Games/Mechanics/KeyBoard.h"

#include "Engine/UI/InputField.h"
#include "Games/Mechanics/Letters.h"

namespace Games {

COMPONENT(Keypad)
COMPONENT(KeyBoard, SetActiveKeys, AddingCharacter, ClearingLastCharacter, CheckingForOutput)

void Keypad::OnPointerDown(PointerEvent&) {
    if (!_KeyBoard)
        return;
    // Only the light depends on TakesInput. The event is raised in either case, so the listener
    // has to decide whether it counts.
    SetShown(_Lit, FindOnBoard<Puzzle>(*Owner())->TakesInput());
    if (_Value == "*")
        _KeyBoard->ClearingLastCharacter();
    else if (_Value == "=")
        _KeyBoard->CheckingForOutput();
    else
        _KeyBoard->AddingCharacter(_Value);
}

void Keypad::OnPointerUp(PointerEvent&) { SetShown(_Lit, false); }

// A letter of several bytes stays whole, so an object whose name begins with Ñ types Ñ. An empty
// name leaves the value empty.
void Keypad::AssignCharValue() {
    if (const std::vector<std::string> letters = LettersOf(Owner()->Name()); !letters.empty())
        _Value = letters[0];
}

void KeyBoard::Initialize() {
    for (const Ref<Keypad>& key : _Keypads) {
        // The list may have empty entries.
        if (!key)
            continue;
        key->_KeyBoard = this;
        if (key->_Value.empty())
            key->AssignCharValue();
    }
    // The player types with these keys. A tap on a field would open the device's keyboard.
    for (const Ref<InputField>& field : FindOnBoard<Puzzle>(*Owner())->Owner()->GetAllBelow<InputField>(true))
        field->SetEnabled(false);
}

void KeyBoard::SetActiveKeys(bool value) {
    for (const Ref<Keypad>& key : _Keypads)
        if (key)
            SetTouchable(key->_Collider ? key->_Collider : key->Get<Collider>(), value);
}

} // namespace Games
