/*
 * A melody is played key by key and judged as each key is let go. Key passes presses and releases
 * to PuzzleManager, where Strike sounds the key and LetGo compares it with the next note.
 * mStruckKeys holds the notes got right so far: its size is the index of the next note and the
 * number of glows lit, and the puzzle is solved when it is as long as the melody.
 */
#include "Piano.h"

namespace com::quarrow::dq::piano {

COMPONENT(Key, PressKey, RemoveKey)
COMPONENT(PuzzleManager, OpenCluePopup, NextlevelLoad, DisableBackButton, EnableBackbutton)

void Key::OnPointerDown(PointerEvent&) { Game()->Strike(*this); }
void Key::OnPointerUp(PointerEvent& event) { Game()->LetGo(*this, event.forced); }

PuzzleManager::PuzzleManager() : Puzzle({.id = "DQ_CH3_SC1_PZ2_Piano_Puzzle", .completion = cButtonsBackFirst}) {}

bool PuzzleManager::SetUp() {
    // Empty entries go first, as they may leave a melody without keys. LetGo can then read a note
    // without a null check.
    for (AnswerKey& melody : answerKeys)
        std::erase(melody.keys, nullptr);
    std::erase_if(answerKeys, [](const AnswerKey& melody) { return melody.keys.empty(); });
    return !answerKeys.empty() || WrongData("answerKeys needs a melody");
}

void PuzzleManager::LayOut() {
    mClue.PutAway();
    mStruckKeys.clear();
}

void PuzzleManager::ShowReset() { LightGlows(0); }

void PuzzleManager::ShowSolved() {
    mClue.PutAway();
    std::ranges::for_each(allKeyList, &Key::RemoveKey);
    mStruckKeys = Melody();
    // Every index is below SIZE_MAX, so all glows light, however many there are.
    LightGlows(SIZE_MAX);
    // A single melody leaves all keys up; with several, the keys of this one stay down.
    std::ranges::for_each(Melody(), answerKeys.size() == 1 ? &Key::RemoveKey : &Key::PressKey);
}

void PuzzleManager::NextlevelLoad() {
    // With two melodies, this moves from 0 to 1 and then does nothing more.
    if (mLevel + 1 >= answerKeys.size())
        return;
    ReleaseKeys();
    LightGlows(0);
    mLevel++;
}

// Also empties the list, so the first note is expected again.
void PuzzleManager::ReleaseKeys() { std::ranges::for_each(std::exchange(mStruckKeys, {}), &Key::RemoveKey); }

void PuzzleManager::Strike(Key& key) {
    if (!TakesInput() || mClue.IsOut())
        return;
    mHeld = &key;
    DisableBackButton();
    PlaySound(key.keyclip);
    key.PressKey();
}

void PuzzleManager::LetGo(Key& key, bool forced) {
    // A release counts only after a press that Strike accepted, and only once.
    if (!std::exchange(mHeld, nullptr))
        return;
    EnableBackbutton();
    key.RemoveKey();
    // With two notes struck, the key is compared with Melody()[2]. Keys of the same identity can
    // stand in for each other. A wrong key isn't taken as a new first note, and a forced release
    // changes nothing in mStruckKeys.
    if (!forced && key.M_keyIdentity == Melody()[mStruckKeys.size()]->M_keyIdentity) {
        mStruckKeys.push_back(&key);
    } else if (!forced) {
        ReleaseKeys();
        PlaySound(mWrong_Clip_KeySelected);
    }
    // A note may occur twice in a melody, so the key just raised can be one that has to stay down.
    std::ranges::for_each(mStruckKeys, &Key::PressKey);
    LightGlows(mStruckKeys.size());
    if (mStruckKeys.size() == Melody().size())
        Completed();
}

void PuzzleManager::OpenCluePopup(std::optional<int> index) {
    // Without an index, the clue used last is taken again.
    mClueInUse = index.value_or(mClueInUse);
    Ref<Object> card = EntryOf(cluetrigger, mClueInUse), clue = EntryOf(cluePopups, mClueInUse);
    if (!_IsAllowedToClick || !card || !clue)
        return;
    // Kept in a member, so that Reset stays hidden after this call returns.
    mHidden = Hide(Buttons::Reset);
    mClue.Toggle(this, {.card = card,
                        .popup = clue,
                        .start = card,
                        .target = target,
                        .sound = _PopupTapSound,
                        .layer = outsideclick,
                        .hidesWhileOpen = Buttons::Both});
}

void PuzzleManager::LightGlows(size_t count) {
    for (const auto* glows : {&glowSpriterenders, &glowSpriterenderinPopup})
        for (size_t note = 0; const Ref<SpriteRenderer>& glow : *glows)
            SetLit(glow, note++ < count);
}

Routine PuzzleManager::PlayBack() {
    co_await Seconds(1);
    std::ranges::for_each(mStruckKeys, &Key::RemoveKey);
    // Goes through a copy, since mStruckKeys may change during the waits. Each note takes a
    // second, so four notes last five seconds with the pause before them.
    for (Ref<Key> key : std::vector(mStruckKeys)) {
        co_await Seconds(0.5);
        key->PressKey();
        PlaySound(key->keyclip);
        co_await Seconds(0.5);
        key->RemoveKey();
    }
}

} // namespace com::quarrow::dq::piano
