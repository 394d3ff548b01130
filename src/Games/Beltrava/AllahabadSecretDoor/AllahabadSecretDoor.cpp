#include "AllahabadSecretDoor.h"

namespace Quarrow::Chapter3::AllahabadPuzzle {

COMPONENT(AllahabadButton)
COMPONENT(AllahabadPuzzleHandler, OnClickReset, PlayTapSample, UpdateCompleteState)

static constexpr std::array correctsequence = {2, 6, 9};

void AllahabadButton::Created() {
    if (!numberspriteRenderer)
        numberspriteRenderer = Owner()->GetBelow<SpriteRenderer>(true);
    if (!buttonspriterenderer)
        buttonspriterenderer = Get<SpriteRenderer>();
}

void AllahabadButton::OnPointerDown(PointerEvent&) {
    if (!mPress.IsRunning() && Game()->StepAndJudge(*this, Game()->m_Tap_Sample))
        mPress = Schedule(Press());
}

Routine AllahabadButton::Press() {
    buttonspriterenderer->_Sprite = Game()->pressedsprite;
    co_await Play(FadeTo(buttonspriterenderer, 1, 0.2f));
    buttonspriterenderer->_Sprite = Game()->defaultsprite;
}

void AllahabadButton::ShowFace() {
    numberspriteRenderer->_Sprite = GetSpriteFromList(Game()->romansprites, Face() - 1);
    if (!Game()->IsOpening())
        buttonspriterenderer->_Sprite = Game()->defaultsprite;
}

bool AllahabadPuzzleHandler::SetUp() {
    if (allahabadButtons.size() < correctsequence.size())
        return WrongData("needs three allahabadButtons");
    for (size_t i = 0; i < correctsequence.size(); i++)
        Add(allahabadButtons[i],
            {.first = 1, .count = static_cast<int>(romansprites.size()), .start = 1, .target = correctsequence[i]});
    return NeedsAllRight();
}

void AllahabadPuzzleHandler::UpdateCompleteState() {
    for (size_t i = 0; i < allahabadButtons.size(); i++)
        if (Ref<Sprite> lit = GetSpriteFromList(glowSprite, i))
            allahabadButtons[i]->numberspriteRenderer->_Sprite = lit;
}

} // namespace Quarrow::Chapter3::AllahabadPuzzle
