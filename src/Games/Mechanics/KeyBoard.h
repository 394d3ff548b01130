#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

class KeyBoard;

// A key on the board. It types its character when it is pressed. "*" deletes the last character, and "=" checks the answer.
class Keypad : public Component, public PointerDownHandler, public PointerUpHandler, public TwoThumbs {
public:
    std::string FIELD(_Value);      // its character; unless given, the first of its object's name
    Ref<Collider> FIELD(_Collider); // unless given, the one beside it
    Ref<Object> FIELD(_Lit);        // shown while the key is pressed

    void AssignCharValue(); // takes the character from the key's name

    Ref<KeyBoard> _KeyBoard;

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
};

// The keys of a board. A puzzle listens to the events, keeps the text, and checks it.
class KeyBoard : public Component {
public:
    std::vector<Ref<Keypad>> FIELD(_Keypads);

    Event<std::string> _AddChar;
    Event<> _ClearLastChar;
    Event<> _CheckForOutput;

    void Initialize(); // for SetUp. Without this call, the keys do nothing
    void SetActiveKeys(bool value);
    void AddingCharacter(std::string value) { _AddChar.Raise(std::move(value)); }
    void ClearingLastCharacter() { _ClearLastChar.Raise(); }
    void CheckingForOutput() { _CheckForOutput.Raise(); }
};

} // namespace Games
