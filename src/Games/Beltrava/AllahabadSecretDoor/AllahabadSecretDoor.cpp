#include "AllahabadSecretDoor.h"

namespace Quarrow::Chapter3::AllahabadPuzzle {

COMPONENT(AllahabadButton)
COMPONENT(AllahabadPuzzleHandler, OnClickReset, PlayTapSample, UpdateCompleteState)

static constexpr std::array cCorrectSequence = {2, 6, 9};

void AllahabadButton::OnPointerDown(PointerEvent&) {
    // While a press is still being shown, further taps on the same button are dropped and don't
    // step it.
    if (!mPress.IsRunning() && Game()->StepAndJudge(*this, Game()->m_Tap_Sample))
        mPress = Schedule(Press());
}

Routine AllahabadButton::Press() {
    ShowButton(Game()->pressedsprite);
    co_await Play(FadeTo(Button(), 1, 0.2f));
    ShowButton(Game()->defaultsprite);
}

void AllahabadButton::ShowFace() {
    // Faces count from 1 and the list from 0, so face 6 shows romansprites[5].
    ShowNumeral(EntryOf(Game()->romansprites, Face() - 1));
    if (!Game()->IsOpening())
        ShowButton(Game()->defaultsprite);
}

void AllahabadButton::ShowNumeral(Ref<Sprite> numeral) {
    (numberspriteRenderer ? numberspriteRenderer : Picture())->_Sprite = numeral;
}

void AllahabadButton::ShowButton(Ref<Sprite> face) { SetPicture(Button(), face); }

bool AllahabadPuzzleHandler::SetUp() {
    if (allahabadButtons.size() < cCorrectSequence.size())
        return WrongData("needs three allahabadButtons");
    // The target goes by the place in allahabadButtons; a button after the third is not added and
    // has no target.
    for (size_t i = 0; i < cCorrectSequence.size(); i++)
        Add(allahabadButtons[i],
            {.first = 1, .count = static_cast<int>(romansprites.size()), .start = 1, .target = cCorrectSequence[i]});
    return NeedsAllRight();
}

void AllahabadPuzzleHandler::UpdateCompleteState() {
    // A button without an entry in glowSprite keeps its plain numeral.
    for (size_t i = 0; i < allahabadButtons.size(); i++)
        if (Ref<Sprite> lit = EntryOf(glowSprite, i))
            allahabadButtons[i]->ShowNumeral(lit);
}

} // namespace Quarrow::Chapter3::AllahabadPuzzle
