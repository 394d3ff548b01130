#include "Piano.h"

namespace com::quarrow::dq::piano {

COMPONENT(Key, PressKey, RemoveKey)
COMPONENT(PuzzleManager, OpenCluePopup, NextlevelLoad, DisableBackButton, EnableBackbutton)

void Key::OnPointerDown(PointerEvent&) { Game()->Strike(*this); }
void Key::OnPointerUp(PointerEvent& event) { Game()->LetGo(*this, event.forced); }

PuzzleManager::PuzzleManager() : Puzzle({.id = "DQ_CH3_SC1_PZ2_Piano_Puzzle", .completion = cButtonsBackFirst}) {}

bool PuzzleManager::SetUp() {
    size_t glows = std::min(glowSpriterenders.size(), glowSpriterenderinPopup.size());
    if (answerKeys.empty() || Melody().empty() || Melody().size() > glows)
        return WrongData("answerKeys needs a melody, and both lists of glows one for each of its notes");
    return cluePopups.size() >= cluetrigger.size() || WrongData("cluePopups needs a clue for each card of cluetrigger");
}

void PuzzleManager::LayOut() {
    mClue.PutAway();
    BeginMelody();
}

void PuzzleManager::ShowSolved() {
    mClue.PutAway();
    mEntry.EnterAll();
    ShowProgress();
    LightGlows(SIZE_MAX);
    if (answerKeys.size() == 1)
        std::ranges::for_each(Melody(), &Key::RemoveKey);
}

void PuzzleManager::NextlevelLoad() {
    if (levelIndex + 1 >= answerKeys.size())
        return;
    levelIndex++;
    BeginMelody();
}

void PuzzleManager::BeginMelody() {
    std::vector<int> code;
    for (const Ref<Key>& key : Melody())
        code.push_back(key->M_keyIdentity);
    mEntry = CodeEntry(code);
    ShowProgress();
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
    CodeEntry::Verdict verdict = forced ? CodeEntry::Verdict::Right : mEntry.Enter(key.M_keyIdentity);
    ShowProgress();
    if (verdict == CodeEntry::Verdict::Wrong)
        PlaySound(mWrong_Clip_KeySelected);
    else if (verdict == CodeEntry::Verdict::Complete)
        Completed();
}

void PuzzleManager::OpenCluePopup(std::optional<int> index) {
    if (!_IsAllowedToClick)
        return;
    mClueInUse = index.value_or(mClueInUse);
    Ref<Object> card = cluetrigger.at(mClueInUse);
    mHidden = Hide(Buttons::Reset);
    mClue.Toggle(this, {card, cluePopups[mClueInUse], card, target, _PopupTapSound, outsideclick, Buttons::Both});
}

void PuzzleManager::ShowProgress() {
    std::ranges::for_each(allKeyList, &Key::RemoveKey);
    std::ranges::for_each(Melody() | std::views::take(mEntry.Entered().size()), &Key::PressKey);
    LightGlows(mEntry.Entered().size());
}

void PuzzleManager::LightGlows(size_t count) {
    for (const auto* glows : {&glowSpriterenders, &glowSpriterenderinPopup})
        for (size_t note = 0; const Ref<SpriteRenderer>& glow : *glows)
            glow->SetEnabled(note++ < count);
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
