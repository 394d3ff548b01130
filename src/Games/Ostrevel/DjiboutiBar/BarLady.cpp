/*
 * Shows the customer at the bar, the bubble with the order and the glass, all by fading or
 * switching pictures. FadeOutCharacter and FadeInCharacter make the turn from one customer to the
 * next, and ShowWaiting jumps straight to the state in which a given customer waits. SetUp has to
 * run before ShowWaiting(0), which puts back the sprite that SetUp keeps.
 */
#include "BarLady.h"

namespace com::quarrow::ozc::djiboutibarminigamepuzzle {

COMPONENT(BarLady, SetOrderBubbleState, SetOrderBubbleColor, EnableDisableOrderBubble, SelectGlass, EnableDisableSelectGlass,
          ResetServedDrink)

void BarLady::SetUp() {
    if (Ref<SpriteRenderer> first = EntryOf(_CharacterSpr, 0))
        mDefaultSprite = first->_Sprite;
}

void BarLady::OnPointerClick(PointerEvent&) {
    if (!_FeedbackText.empty() && Game()->TakesInput())
        Puzzle::TellStory("bar_minigame_tap_feedback_1");
}

void BarLady::ShowWaiting(int index) {
    // A cut fade can leave a picture half transparent, so the colours go back to the default
    // first.
    for (const auto& pictures : {_OrderedDrinkIcons, _OutputDrinks, {_ServedDrink}})
        for (const Ref<SpriteRenderer>& picture : pictures)
            SetColor(picture, {});
    SelectGlass(-1);
    SetOrderBubbleState(index, false);
    ResetCharacterImages(index);
}

// ---- The customers ----

void BarLady::ResetCharacterImages(int index) {
    if (!EntryOf(_CharacterSpr, index))
        return;
    for (int i = 0; i < std::ssize(_CharacterSpr); i++) {
        SetColor(_CharacterSpr[i], Color().WithAlpha(i == index ? 1 : 0));
        ShowFigure(i, i == index);
    }
    _CharacterSpr[index]->Owner()->SetLocalPosition({});
    if (index == 0) {
        _CharacterSpr[0]->_Sprite = mDefaultSprite;
        SetShown(_CharacterOnSideSprite, false);
    } else {
        // The loop has just made the first customer transparent, so she needs her colour again to
        // be seen at the side.
        PutFirstAside();
        SetColor(_CharacterSpr[0], {});
    }
}

void BarLady::ShowFigure(int index, bool animated) {
    Ref<Skeleton> figure = EntryOf(_SkeletonAnimations, index);
    SetShown(figure, animated);
    // The still picture gives way to the figure, but stays on where the list has no figure for
    // this index.
    if (Ref<SpriteRenderer> still = EntryOf(_CharacterSpr, index))
        still->SetEnabled(!animated || !figure);
}

void BarLady::PutFirstAside() {
    Ref<SpriteRenderer> first = EntryOf(_CharacterSpr, 0);
    if (!first || !_PosToMove)
        return;
    first->_Sprite = _CharacterOnSideSp;
    first->Owner()->SetLocalPosition(_PosToMove->LocalPosition());
}

Routine BarLady::FadeOutCharacter(int index, float seconds) {
    ShowFigure(index, false);
    // Not awaited, so the glass fades together with the customer.
    EnableDisableSelectGlass(index, 0);
    co_await Play(FadeTo(EntryOf(_CharacterSpr, index), 0, seconds));
    if (CharacterNames(index) == CharacterNames::Mallory) {
        PutFirstAside();
        co_await Play(FadeTo(EntryOf(_CharacterSpr, index), 1, seconds));
    }
    SelectGlass(-1);
    // SelectGlass(-1) has put the empty glass back to its full colour, so it is cleared here for
    // the fade-in that follows.
    SetAlpha(_DefaultDrink, 0);
    EnableDisableSelectGlass(index + 1, 1);
}

Routine BarLady::FadeInCharacter(int index, float seconds) {
    SetOrderBubbleState(index, false);
    // SetOrderBubbleState has just set the bubble's colour, alpha included, so the fade from 0
    // must be prepared after it.
    for (const Ref<SpriteRenderer>& picture : {_OrderedDrinkBubble, EntryOf(_OrderedDrinkIcons, index)})
        SetAlpha(picture, 0);
    EnableDisableOrderBubble(index, 1);
    co_await Play(FadeTo(EntryOf(_CharacterSpr, index), 1, seconds));
    ShowFigure(index, true);
}

// ---- The bubble ----

void BarLady::SetOrderBubbleState(int index, bool isReset) {
    SetShown(_OrderedDrinkBubble, !isReset);
    SetOrderBubbleColor(index);
    ShowOnly(_OrderedDrinkIcons, index);
}

void BarLady::SetOrderBubbleColor(int index) {
    // A code that does not parse gives the default colour.
    SetColor(_OrderedDrinkBubble, ParseColor(EntryOf(_OrderedDrinkBubbleColorCode, index)).value_or(Color()));
}

void BarLady::EnableDisableOrderBubble(int index, float fadeValue) {
    Play(FadeTo(_OrderedDrinkBubble, fadeValue, mTweenDuration));
    Play(FadeTo(EntryOf(_OrderedDrinkIcons, index), fadeValue, mTweenDuration));
}

// ---- The glass ----

void BarLady::SelectGlass(int index) {
    if (index == -1)
        SetColor(_DefaultDrink, {});
    SetShown(_DefaultDrink, index == -1);
    SetShown(_ServedDrink, index != -1);
    ShowOnly(_OutputDrinks, index);
}

void BarLady::EnableDisableSelectGlass(int index, float fadeValue) {
    Play(FadeTo(_DefaultDrink, fadeValue, mTweenDuration));
    Play(FadeTo(_ServedDrink, fadeValue, mTweenDuration));
    // What was poured fades out with the glass but is not faded in here; a pour does that itself.
    if (fadeValue == 0)
        Play(FadeTo(_DefaultServedDrinkSpR, 0, mTweenDuration));
    Play(FadeTo(EntryOf(_OutputDrinks, index), fadeValue, mTweenDuration));
}

void BarLady::ResetServedDrink() {
    SetShown(_DefaultServedDrinkSpR, false);
    SetColor(_DefaultServedDrinkSpR, Color().WithAlpha(0));
}

} // namespace com::quarrow::ozc::djiboutibarminigamepuzzle
