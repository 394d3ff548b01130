#include "Piano.h"

namespace com::quarrow::dq::piano {

COMPONENT(Key)
COMPONENT(PuzzleManager, OpenCluePopup)

void Key::OnPointerDown(PointerEvent&) { Game()->Strike(*this); }
void Key::OnPointerUp(PointerEvent& event) { Game()->LetGo(*this, event.forced); }

PuzzleManager::PuzzleManager() : Puzzle({.id = "DQ_CH3_SC1_PZ2_Piano_Puzzle", .completion = cButtonsBackFirst}) {}

bool PuzzleManager::SetUp() {
    if (answerKeys.empty() || Melody().empty() || Melody().size() != glowSpriterenders.size() ||
        Melody().size() != glowSpriterenderinPopup.size())
        return WrongData("answerKeys needs a melody, and both lists of glows one for each of its notes");
    if (cluePopups.size() != cluetrigger.size())
        return WrongData("cluePopups and cluetrigger differ in length");
    std::vector<int> code;
    for (const Ref<Key>& key : Melody())
        code.push_back(key->M_keyIdentity);
    mEntry = CodeEntry(code);
    return true;
}

void PuzzleManager::LayOut() {
    mClue.PutAway();
    mEntry.Clear();
    ShowProgress();
}

void PuzzleManager::ShowSolved() {
    mClue.PutAway();
    mEntry.EnterAll();
    ShowProgress();
    std::ranges::for_each(Melody(), &Key::RemoveKey);
}

void PuzzleManager::Strike(Key& key) {
    if (!TakesInput() || mClue.IsOut())
        return;
    mHeld = &key;
    mHidden = Hide(Buttons::Close);
    PlaySound(key.keyclip);
    key.PressKey();
}

void PuzzleManager::LetGo(Key& key, bool forced) {
    if (!std::exchange(mHeld, nullptr))
        return;
    mHidden = {};
    CodeEntry::Verdict verdict = forced ? CodeEntry::Verdict::Right : mEntry.Enter(key.M_keyIdentity);
    ShowProgress();
    if (verdict == CodeEntry::Verdict::Wrong)
        PlaySound(mWrong_Clip_KeySelected);
    else if (verdict == CodeEntry::Verdict::Complete)
        Completed();
}

void PuzzleManager::OpenCluePopup(int index) {
    if (!_IsAllowedToClick)
        return;
    Ref<Object> card = cluetrigger.at(index);
    mHidden = Hide(Buttons::Reset);
    mClue.Toggle(this, {card, cluePopups[index], card, target, _PopupTapSound, outsideclick, Buttons::Both});
}

void PuzzleManager::ShowProgress() {
    std::ranges::for_each(allKeyList, &Key::RemoveKey);
    for (size_t note = 0; note < Melody().size(); note++) {
        bool isEntered = note < mEntry.Entered().size();
        glowSpriterenders[note]->SetEnabled(isEntered);
        glowSpriterenderinPopup[note]->SetEnabled(isEntered);
        if (isEntered)
            Melody()[note]->PressKey();
    }
}

Routine PuzzleManager::PlayBack() {
    co_await Seconds(1);
    std::ranges::for_each(Melody(), &Key::RemoveKey);
    for (Ref<Key> key : Melody()) {
        co_await Seconds(0.5);
        key->PressKey();
        PlaySound(key->keyclip);
        co_await Seconds(0.5);
        key->RemoveKey();
    }
}

} // namespace com::quarrow::dq::piano
