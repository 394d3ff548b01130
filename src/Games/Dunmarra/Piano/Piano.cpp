#include "Piano.h"

namespace com::quarrow::dq::piano {

COMPONENT(Key, PressKey, RemoveKey)
COMPONENT(PuzzleManager, OpenCluePopup, NextlevelLoad, DisableBackButton, EnableBackbutton)

void Key::OnPointerDown(PointerEvent&) { Game()->Strike(*this); }
void Key::OnPointerUp(PointerEvent& event) { Game()->LetGo(*this, event.forced); }

PuzzleManager::PuzzleManager() : Puzzle({.id = "DQ_CH3_SC1_PZ2_Piano_Puzzle", .completion = cButtonsBackFirst}) {}

bool PuzzleManager::SetUp() { return (!answerKeys.empty() && !Melody().empty()) || WrongData("answerKeys needs a melody"); }

void PuzzleManager::LayOut() {
    mClue.PutAway();
    BeginMelody();
}

void PuzzleManager::ShowReset() { LightGlows(0); }

void PuzzleManager::ShowSolved() {
    mClue.PutAway();
    std::ranges::for_each(allKeyList, &Key::RemoveKey);
    mEntry.EnterAll();
    ShowProgress();
    LightGlows(SIZE_MAX);
    if (answerKeys.size() == 1)
        std::ranges::for_each(Melody(), &Key::RemoveKey);
}

void PuzzleManager::NextlevelLoad() {
    if (levelIndex + 1 >= answerKeys.size())
        return;
    std::ranges::for_each(Melody(), &Key::RemoveKey);
    LightGlows(0);
    levelIndex++;
    BeginMelody();
}

void PuzzleManager::BeginMelody() {
    std::vector<int> code;
    for (const Ref<Key>& key : Melody())
        code.push_back(key->M_keyIdentity);
    mEntry = CodeEntry(code);
}

void PuzzleManager::Strike(Key& key) {
    if (!TakesInput() || mClue.IsOut())
        return;
    mHeld = &key;
    DisableBackButton();
    PlaySound(key.keyclip);
    key.PressKey();
}

void PuzzleManager::LetGo(Key& key, bool forced) {
    if (!std::exchange(mHeld, nullptr))
        return;
    EnableBackbutton();
    key.RemoveKey();
    CodeEntry::Verdict verdict = forced ? CodeEntry::Verdict::Right : mEntry.Enter(key.M_keyIdentity);
    ShowProgress();
    if (verdict == CodeEntry::Verdict::Wrong)
        PlaySound(mWrong_Clip_KeySelected);
    else if (verdict == CodeEntry::Verdict::Complete)
        Completed();
}

void PuzzleManager::OpenCluePopup(std::optional<int> index) {
    mClueInUse = index.value_or(mClueInUse);
    if (!_IsAllowedToClick || !AreIndexes({mClueInUse}, std::min(cluetrigger.size(), cluePopups.size())))
        return;
    Ref<Object> card = cluetrigger[mClueInUse], clue = cluePopups[mClueInUse];
    if (!card || !clue)
        return;
    mHidden = Hide(Buttons::Reset);
    mClue.Toggle(this, {card, clue, card, target, _PopupTapSound, outsideclick, Buttons::Both});
}

void PuzzleManager::ShowProgress() {
    std::ranges::for_each(Melody(), &Key::RemoveKey);
    std::ranges::for_each(Melody() | std::views::take(mEntry.Entered().size()), &Key::PressKey);
    LightGlows(mEntry.Entered().size());
}

void PuzzleManager::LightGlows(size_t count) {
    for (const auto* glows : {&glowSpriterenders, &glowSpriterenderinPopup})
        for (size_t note = 0; const Ref<SpriteRenderer>& glow : *glows)
            SetDrawn(glow, note++ < count);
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
