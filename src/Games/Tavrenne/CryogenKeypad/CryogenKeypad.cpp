/*
 * Passes each key by its ButtonID to PressKey, which edits the entry in mEntry or has it judged.
 * TypedCode answers through the show callback, so ShowEntry alone writes the digits and sets both
 * lights.
 */
#include "CryogenKeypad.h"

namespace com::quarrow::kh2::KH2_CH5_SC3_PZ8_Cryogen_Code_Puzzle {

COMPONENT(Cryogen_Button_Script)
COMPONENT(CryogenPuzzleManager, ChangeScaleInDuration, ResetScaleTime)

static constexpr int cDelete = 10, cEnter = 11, cKeys = 12;

void Cryogen_Button_Script::OnPointerClick(PointerEvent&) { Game()->PressKey(ButtonID); }

CryogenPuzzleManager::CryogenPuzzleManager()
    : Puzzle({.id = "KH2_CH5_SC3_PZ8_Cryogen_Code_Puzzle",
              .completion = cButtonsBackLast,
              .hides = Buttons::Reset,
              .resets = false,
              .pausesUnder = cAnyCover}) {}

bool CryogenPuzzleManager::SetUp() {
    if (Digits.size() < 4)
        return WrongData("Digits needs 4 entries");
    return mEntry.SetUp(
        this, {6, 9, 4, 2}, 4,
        {.show = [this](auto look) { ShowEntry(look); }, .wrongSound = m_WrongFeedback, .wrongBlocksScene = true});
}

// The first display stays as the content has it.
void CryogenPuzzleManager::LayOut() {
    if (!mEntry.IsEmpty())
        mEntry.Clear();
}

void CryogenPuzzleManager::PressKey(int key) {
    // Keys run from 0 to 11. The limit also keeps key / 3 within the four ButtonSounds: 11 / 3 is
    // 3.
    if (!TakesInput() || !AreIndexes({key}, cKeys))
        return;
    Schedule(GiveFeedback(this, EntryOf(Feedback, key)));
    if (key == cDelete)
        mEntry.Delete();
    else if (key == cEnter || (mEntry.Add(key) && mEntry.IsFull()))
        CheckSolution();
    PlaySound(ButtonSounds[key / 3]);
}

void CryogenPuzzleManager::ShowEntry(TypedCode::Look look) {
    // Any look other than Wrong or Right turns both lights off.
    mEntry.Write(Digits);
    SetShown(RedFeedback, look == TypedCode::Look::Wrong);
    SetShown(GreenFeedback, look == TypedCode::Look::Right);
}

// Fewer than three digits are refused without the sound.
void CryogenPuzzleManager::CheckSolution() {
    if (mEntry.Typed().size() < 3)
        mEntry.Reject();
    else
        mEntry.Judge();
}

} // namespace com::quarrow::kh2::KH2_CH5_SC3_PZ8_Cryogen_Code_Puzzle
