/*
 * Steps a row of scrolls through their symbols by arrow buttons. SetUp registers each scroll with
 * its start and target, a click passes through StepAndJudge of the base class, and ShowFace puts
 * the symbol of the present face on the scroll's picture.
 */
#include "IdCardBox.h"

namespace com::quarrow::kh2::KH2_CH6_SC2_PZ5_ID_card_Box_Puzzle {

COMPONENT(IDCardscrollScript)
COMPONENT(IDCard_Button)
COMPONENT(ID_CardManager)

static constexpr int cAnySymbol = -1; // used for a scroll beyond the solution

void IDCardscrollScript::ShowFace() {
    Ref<Sprite> symbol = EntryOf(Game()->Scrolls, Face());
    // During opening the picture is left alone and keeps the sprite it came with.
    if (picture && symbol && !Game()->IsOpening())
        picture->_Sprite = symbol;
}

void IDCard_Button::OnPointerClick(PointerEvent&) {
    // A strip picture set on the button replaces the one that SetUp took from ScrollObjectSprites.
    if (ScrollObjectSprite)
        ScrollObjectScript->picture = ScrollObjectSprite;
    if (Game()->StepAndJudge(*ScrollObjectScript, Game()->SoundOf(ButtonID), isUp ? 1 : -1))
        Schedule(PressDelay());
}

Routine IDCard_Button::PressDelay() {
    Puzzle::Lock busy = Game()->Busy();
    co_await ShowFor(Child, 0.4);
}

bool ID_CardManager::SetUp() {
    for (size_t i = 0; i < ScrollObjectScript.size(); i++) {
        ScrollObjectScript[i]->picture = EntryOf(ScrollObjectSprites, i);
        Add(ScrollObjectScript[i],
            {.start = ScrollObjectScript[i]->ScrollID, .target = i < Solution.size() ? Solution[i] : cAnySymbol});
    }
    // The length of Solution counts here, not the number of scrolls.
    return NeedsRight(static_cast<int>(Solution.size()));
}

void ID_CardManager::ShowReset() {
    for (const Ref<IDCardscrollScript>& scroll : ScrollObjectScript)
        scroll->Put(0);
}

Ref<SoundClip> ID_CardManager::SoundOf(int buttonId) const {
    // Ids go in pairs: 0 and 1 give DialSound1, 6 and 7 give DialSound4.
    return EntryOf(std::vector{DialSound1, DialSound1, DialSound2, DialSound2, DialSound3, DialSound3, DialSound4, DialSound4},
                   buttonId);
}

} // namespace com::quarrow::kh2::KH2_CH6_SC2_PZ5_ID_card_Box_Puzzle
