#include "BarLady.h"

namespace com::quarrow::ozc::djiboutibarminigamepuzzle {

COMPONENT(BarLady, SetOrderBubbleState, SetOrderBubbleColor, EnableDisableOrderBubble, SelectGlass, EnableDisableSelectGlass,
          ResetServedDrink)

void BarLady::OnPointerClick(PointerEvent&) {
    if (!_FeedbackText.empty() && Owner()->GetAbove<Puzzle>()->TakesInput())
        Puzzle::TellStory("bar_minigame_tap_feedback_1");
}

void BarLady::ShowWaiting(int index) {
    for (const auto& pictures : {_OrderedDrinkIcons, _OutputDrinks, {_ServedDrink}})
        for (const Ref<SpriteRenderer>& picture : pictures)
            picture->_Color = {};
    SelectGlass(-1);
    SetOrderBubbleState(index, false);
    ResetCharacterImages(index);
}

// ---- The customers ----

void BarLady::ResetCharacterImages(int index) {
    _CharacterSpr[0]->_Sprite = mDefaultSprite;
    for (int i = 0; HasCustomers(i + 1); i++) {
        _CharacterSpr[i]->_Color = Color().WithAlpha(i == index ? 1 : 0);
        ShowFigure(i, i == index);
    }
    _CharacterSpr[index]->Owner()->SetLocalPosition({});
    if (index == 0) {
        SetShown(_CharacterOnSideSprite, false);
    } else {
        PutFirstAside();
        _CharacterSpr[0]->_Color = {};
    }
}

void BarLady::ShowFigure(int index, bool animated) {
    _SkeletonAnimations[index]->Owner()->SetActive(animated);
    _CharacterSpr[index]->SetEnabled(!animated);
}

void BarLady::PutFirstAside() {
    _CharacterSpr[0]->_Sprite = _CharacterOnSideSp;
    _CharacterSpr[0]->Owner()->SetLocalPosition(_PosToMove->LocalPosition());
}

Routine BarLady::FadeOutCharacter(int index, float seconds) {
    ShowFigure(index, false);
    EnableDisableSelectGlass(index, 0);
    co_await Play(FadeTo(_CharacterSpr[index], 0, seconds));
    if (CharacterNames(index) == CharacterNames::Mallory) {
        PutFirstAside();
        co_await Play(FadeTo(_CharacterSpr[index], 1, seconds));
    }
    SelectGlass(-1);
    EnableDisableSelectGlass(index + 1, 1);
}

Routine BarLady::FadeInCharacter(int index, float seconds) {
    SetOrderBubbleState(index, false);
    EnableDisableOrderBubble(index, 1);
    co_await Play(FadeTo(_CharacterSpr[index], 1, seconds));
    ShowFigure(index, true);
}

// ---- The bubble ----

void BarLady::SetOrderBubbleState(int index, bool isReset) {
    SetShown(_OrderedDrinkBubble, !isReset);
    SetOrderBubbleColor(index);
    ShowOnly(_OrderedDrinkIcons, index);
}

void BarLady::SetOrderBubbleColor(int index) {
    bool hasColor = AreIndexes({index}, _OrderedDrinkBubbleColorCode.size());
    _OrderedDrinkBubble->_Color = hasColor ? ParseColor(_OrderedDrinkBubbleColorCode[index]).value_or(Color()) : Color();
}

void BarLady::EnableDisableOrderBubble(int index, float fadeValue) {
    Play(FadeTo(_OrderedDrinkBubble, fadeValue, mTweenDuration));
    if (AreIndexes({index}, _OrderedDrinkIcons.size()))
        Play(FadeTo(_OrderedDrinkIcons[index], fadeValue, mTweenDuration));
}

// ---- The glass ----

void BarLady::SelectGlass(int index) {
    if (index == -1)
        _DefaultDrink->_Color = {};
    SetShown(_DefaultDrink, index == -1);
    SetShown(_ServedDrink, index != -1);
    ShowOnly(_OutputDrinks, index);
}

void BarLady::EnableDisableSelectGlass(int index, float fadeValue) {
    Play(FadeTo(_DefaultDrink, fadeValue, mTweenDuration));
    Play(FadeTo(_ServedDrink, fadeValue, mTweenDuration));
    if (fadeValue == 0)
        Play(FadeTo(_DefaultServedDrinkSpR, 0, mTweenDuration));
    if (AreIndexes({index}, _OutputDrinks.size()))
        Play(FadeTo(_OutputDrinks[index], fadeValue, mTweenDuration));
}

Color BarLady::GetServedDrinkColor(int index) const {
    return AreIndexes({index}, _ServedDrinkColor.size()) ? _ServedDrinkColor[index] : Color();
}

void BarLady::ResetServedDrink() {
    SetShown(_DefaultServedDrinkSpR, false);
    _DefaultServedDrinkSpR->_Color = Color().WithAlpha(0);
}

} // namespace com::quarrow::ozc::djiboutibarminigamepuzzle
