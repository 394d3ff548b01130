#pragma once
// A door's keypad, with a display of four places and a dash under the next one. Four wrong digits, or enter before the fourth,
// are shown as wrong and cleared. Solved by the fourth right digit.
// "KH2_CH6_SC1_PZ1_Door_Lock_Puzzle"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::kh2::KH2_CH6_SC1_PZ1_Door_Lock_Puzzle {

class DoorLockPuzzleManager;

class DoorButtonScript : public Piece<DoorLockPuzzleManager>, public PointerDownHandler {
public:
    int FIELD(ButtonID); // a digit, 10 for delete, 11 for enter

private:
    void OnPointerDown(PointerEvent&) override;
};

class DoorLockPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Sprite>> FIELD(Digits), FIELD(DigitsIncorrect); // by digit
    std::vector<Ref<SpriteRenderer>> REQUIRED(TextBoxes);
    std::vector<Ref<Object>> FIELD(Dashes);  // by place
    std::vector<Ref<Object>> FIELD(Buttons); // by digit: its renderer is the key's lit look
    std::vector<Ref<Object>> FIELD(CorrectSprites);
    Ref<Object> FIELD(blank); // shown with each cleared display, until the door opens
    Ref<SoundClip> FIELD(CorrectKey), FIELD(InCorrectKey), FIELD(EnterKey), FIELD(ClearKey), FIELD(KeyPress);

    DoorLockPuzzleManager();

    void PressKey(int key);
    void Clear();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { mEntry.Accept(); }

    void TypeDigit(int digit);
    Routine GiveFeedback(int digit);
    void ShowEntry(TypedCode::Look look);

    TypedCode mEntry;
};

} // namespace com::quarrow::kh2::KH2_CH6_SC1_PZ1_Door_Lock_Puzzle
