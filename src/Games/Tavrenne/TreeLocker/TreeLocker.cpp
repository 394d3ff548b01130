#include "TreeLocker.h"

#include "Games/Mechanics/SpriteTable.h"

namespace com::quarrow::kh2::KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle {

COMPONENT(ButtonScript)
COMPONENT(TreeLocker_Clue)
COMPONENT(Tree_Locker_PuzzleManager)

void ButtonScript::OnPointerDown(PointerEvent&) { Game()->StepAndJudge(*this, PressSound); }

void ButtonScript::ShowFace() {
    const Tree_Locker_PuzzleManager& lock = *Game();
    Show(GetSpriteFromList(Col3 ? lock._Col3ButtonSymbols : Col2 ? lock._Col2ButtonSymbols : lock._Col1ButtonSymbols, Face()));
}

void ButtonScript::SetInitState() {
    Put(ResetInt);
    Show(Game()->_Symbols[Game()->m_initialIndexID[ButtonID - 1] - 1]);
}

void ButtonScript::SetFinalState() {
    Put(CorrectInt);
    Show(Game()->_Symbols[ButtonID - 1]);
}

void TreeLocker_Clue::OnPointerDown(PointerEvent&) {
    if (!Game()->IsRunning())
        return;
    if (!Game()->NoteOpened())
        Puzzle::PlaySound(m_clueSound);
    Game()->OpenNote(!Game()->NoteOpened());
}

bool Tree_Locker_PuzzleManager::SetUp() {
    std::vector<int> ids, starts;
    for (const Ref<ButtonScript>& button : _ButtonSymbols) {
        Add(button, {.count = 4, .start = button->ResetInt, .target = button->CorrectInt});
        ids.push_back(button->ButtonID - 1);
    }
    for (int start : m_initialIndexID)
        starts.push_back(start - 1);
    if (!IsPermutation(ids, _Symbols.size()) || starts.size() != ids.size() || !AreIndexes(starts, _Symbols.size()))
        return WrongData("needs as many _Symbols and m_initialIndexID as _ButtonSymbols, whose ButtonIDs count from 1");
    return NeedsAllRight();
}

void Tree_Locker_PuzzleManager::ShowSolved() {
    PutAtTarget();
    OpenNote(false);
}

void Tree_Locker_PuzzleManager::Paused(bool paused) {
    if (paused)
        OpenNote(false);
}

void Tree_Locker_PuzzleManager::OpenNote(bool opened) {
    clue->SetActive(!opened);
    ClueOpened->SetActive(opened);
    if (opened)
        CatchBackKey([this] { OpenNote(false); });
    else
        ReleaseBackKey();
}

} // namespace com::quarrow::kh2::KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle
