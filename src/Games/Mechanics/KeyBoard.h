#pragma once
#include "Games/Base/Puzzle.h"

class KeyBoard;

// A key. It reports at the press; "*" clears the last character, and "=" has the answer checked.
class Keypad : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    std::string FIELD(_Value); // its character
    Ref<BoxCollider> REQUIRED(_Collider);
    Ref<Object> FIELD(_Lit); // shown under the finger while the board takes input

    Ref<KeyBoard> _KeyBoard;

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
};

// Keys on the board that tell a puzzle what is typed. The puzzle keeps the text and judges it.
class KeyBoard : public Component {
public:
    std::vector<Ref<Keypad>> FIELD(_Keypads);

    Event<std::string> _AddChar;
    Event<> _ClearLastChar;
    Event<> _CheckForOutput;

    void Initialize(); // before it, no key answers
    void SetActiveKeys(bool value);
    void AddingCharacter(std::string value) { _AddChar.Raise(std::move(value)); }
    void ClearingLastCharacter() { _ClearLastChar.Raise(); }
    void CheckingForOutput() { _CheckForOutput.Raise(); }
};
