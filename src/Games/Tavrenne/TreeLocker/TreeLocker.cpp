/*
 * Drives a locker whose buttons step through four symbols each. The manager registers every button
 * with its start and target, a tap goes to StepAndJudge(), and OpenNote() alone switches the note,
 * whether for a tap, the back key, a pause, a close or the solved state.
 */
#include "TreeLocker.h"

namespace com::quarrow::kh2::KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle {

COMPONENT(ButtonScript)
COMPONENT(TreeLocker_Clue)
COMPONENT(Tree_Locker_PuzzleManager)

void ButtonScript::OnPointerDown(PointerEvent&) { Game()->StepAndJudge(*this, PressSound); }

void ButtonScript::ShowFace() {
    const Tree_Locker_PuzzleManager& lock = *Game();
    if (lock.IsOpening())
        return;
    // Same precedence as Start(): Col3, then Col2, then the first column.
    Show(EntryOf(Col3 ? lock._Col3ButtonSymbols : Col2 ? lock._Col2ButtonSymbols : lock._Col1ButtonSymbols, Face()));
}

void ButtonScript::SetFinalState() {
    Put(CorrectInt);
    // Shown after Put(), so that this picture is the one that stays. ButtonID counts from 1.
    if (Ref<Sprite> symbol = EntryOf(Game()->_Symbols, ButtonID - 1))
        Show(symbol);
}

void TreeLocker_Clue::OnPointerDown(PointerEvent&) {
    if (!Game()->IsRunning())
        return;
    if (!Game()->NoteOpened())
        Puzzle::PlaySound(m_clueSound);
    Game()->OpenNote(!Game()->NoteOpened());
}

bool Tree_Locker_PuzzleManager::SetUp() {
    for (const Ref<ButtonScript>& button : Owner()->GetAllBelow<ButtonScript>())
        Add(button, {.count = 4, .start = button->Start(), .target = button->CorrectInt});
    return NeedsAllRight();
}

void Tree_Locker_PuzzleManager::ShowReset() {
    for (size_t i = 0; i < _ButtonSymbols.size(); i++) {
        _ButtonSymbols[i]->Put(_ButtonSymbols[i]->ResetInt);
        // Numbers count from 1: a 3 shows _Symbols[2]. at() throws if there are fewer numbers than
        // buttons.
        _ButtonSymbols[i]->Show(_Symbols.at(m_initialIndexID.at(i) - 1));
    }
}

void Tree_Locker_PuzzleManager::ShowSolved() {
    OpenNote(false);
    PutAtTarget();
}

void Tree_Locker_PuzzleManager::Paused(bool paused) {
    if (paused)
        OpenNote(false);
}

void Tree_Locker_PuzzleManager::OpenNote(bool opened) {
    SetShown(clue, !opened);
    SetShown(ClueOpened, opened);
    // The back key is held only while the note is open.
    if (opened)
        CatchBackKey([this] { OpenNote(false); });
    else
        ReleaseBackKey();
}

} // namespace com::quarrow::kh2::KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle
