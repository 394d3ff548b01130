/*
 * Takes a four-digit code from a keypad and shows it on the door's display. PressKey hands delete
 * and enter to mEntry and passes digits to TypeDigit, which has a full entry judged at once.
 * mEntry holds what was typed and calls ShowEntry with a look, from which the boxes, dashes and
 * other sprites are set.
 */
#include "KeypadDoor.h"

namespace com::quarrow::kh2::KH2_CH6_SC1_PZ1_Door_Lock_Puzzle {

COMPONENT(DoorButtonScript)
COMPONENT(DoorLockPuzzleManager, Clear)

static constexpr int cDelete = 10, cEnter = 11;

void DoorButtonScript::OnPointerDown(PointerEvent&) { Game()->PressKey(ButtonID); }

DoorLockPuzzleManager::DoorLockPuzzleManager()
    : Puzzle({.id = "KH2_CH6_SC1_PZ1_Door_Lock_Puzzle",
              .completion = cButtonsBackLast,
              .hides = Games::Buttons::Reset,
              .resets = false,
              .pausesUnder = cAnyCover}) {}

bool DoorLockPuzzleManager::SetUp() {
    if (TextBoxes.size() < 4)
        return WrongData("TextBoxes needs 4 entries");
    return mEntry.SetUp(this, {3, 7, 1, 5}, 4,
                        {.show = [this](auto look) { ShowEntry(look); },
                         .rightSound = CorrectKey,
                         .wrongSound = InCorrectKey,
                         .wrongBlocksScene = true});
}

void DoorLockPuzzleManager::LayOut() { mEntry.Clear(); }

void DoorLockPuzzleManager::Clear() {
    // Once the door is solved the accepted entry stays, so a late call can't put the cleared
    // display over it.
    if (!IsSolved())
        mEntry.Clear();
}

void DoorLockPuzzleManager::PressKey(int key) {
    if (!TakesInput())
        return;
    if (key == cDelete) {
        PlaySound(ClearKey);
        mEntry.Delete();
    } else if (key == cEnter) {
        PlaySound(EnterKey);
        mEntry.Reject(); // it always comes too early: the fourth digit is judged at once
    } else if (AreIndexes({key}, 10)) {
        // Other ids are ignored without a sound.
        TypeDigit(key);
    }
}

void DoorLockPuzzleManager::TypeDigit(int digit) {
    PlaySound(KeyPress);
    Schedule(GiveFeedback(digit));
    // Add has to succeed as well, so a digit that it refuses doesn't get a full entry judged
    // again.
    if (mEntry.Add(digit) && mEntry.IsFull())
        mEntry.Judge();
}

// Only the renderer goes out again: its object may be the key itself.
Routine DoorLockPuzzleManager::GiveFeedback(int digit) {
    Lock busy = Busy();
    Ref<Object> button = EntryOf(Buttons, digit);
    Ref<SpriteRenderer> light = button ? button->GetBelow<SpriteRenderer>(true) : nullptr;
    SetDrawn(light, true);
    // The guard also puts the light out if the routine is dropped during the wait.
    AtTheEnd putOut([light] { SetDrawn(light, false); });
    co_await Seconds(0.2);
}

void DoorLockPuzzleManager::ShowEntry(TypedCode::Look look) {
    using enum TypedCode::Look;
    if (IsOpening()) // the first display is as content has it, with whichever dash that shows
        return;
    mEntry.Draw(TextBoxes, look == Wrong ? DigitsIncorrect : Digits);
    ShowAll(TextBoxes, look != Right);
    // After two digits the size is 2, so only Dashes[2], under the third place, is shown. With all
    // four typed, no place of a four-dash display matches.
    for (size_t place = 0; place < Dashes.size(); place++)
        SetShown(Dashes[place], look == Typing && place == mEntry.Typed().size());
    ShowAll(CorrectSprites, look == Right);
    // While typing or after a wrong code, blank is left as it was.
    if (look == Cleared || look == Right)
        SetShown(blank, look == Cleared);
}

} // namespace com::quarrow::kh2::KH2_CH6_SC1_PZ1_Door_Lock_Puzzle
