/*
 * Shows a hint's text in a box that grows from nothing while it slides 100 units to the left of
 * StartPoint, then fades the text in, waits and switches the box off. Each showing begins with
 * Reset, which kills the tween before it, so a new hint can interrupt an old one.
 */
#include "Chapter/HUD/Hints/HintTweening.h"

namespace Quarrow::Common {

COMPONENT(HintTweening, CloseHintBox, OnCloseButtonClicked, OnBlockerClicked)

void HintTweening::Reset() {
    mShowing.Kill();
    HintBg->Owner()->SetActive(true);
    HintBg->SetAnchoredPosition(StartPoint->AnchoredPosition());
    HintBg->Owner()->SetScale(0);
    HintText->_Color.a = 0;
}

void HintTweening::OnShowHintButtonClick(const std::string& hintText, int closeDuration, int wordCount) {
    Reset();
    HintText->_Text = hintText;
    FitBox(wordCount > 3);
    mShowing = Play(
        Sequence({.complete = [this] { HintBg->Owner()->SetActive(false); }})
            .Append(AnchoredMoveTo(HintBg, StartPoint->AnchoredPosition() - Vec2{100, 0}, _tweenDuration, {.ease = Ease::Linear}))
            .Join(ScaleTo(HintBg->Owner(), 1, _tweenDuration, {.ease = Ease::Linear}))
            .Append(FadeTo(HintText, 1, 1))
            .Interval(static_cast<float>(closeDuration)));
}

// A few words stand in one line; more are wrapped.
void HintTweening::FitBox(bool wide) {
    constexpr float cWidth = 700;
    Ref<UIRect> rect = HintText->Get<UIRect>();
    if (!mMargins)
        mMargins = HintBg->Size() - rect->Size();
    Vec2 margins = *mMargins;
    HintText->_Box = {wide ? cWidth - margins.x : 0, 0};
    Vec2 text = HintText->Layout().bounds.Size();
    // With margins of 40 across, a wide box is 700 and its text wraps at 660. A narrow one whose
    // text measures 120.3 gets 121 + 40 + 8 = 169.
    Vec2 size{wide ? cWidth : std::ceil(text.x) + margins.x + 8, text.y + margins.y};
    HintBg->SetSize(size);
    rect->SetSize(size - margins); // a box with a LayoutGroup is fitted round it
}

void HintTweening::CloseHintBox() {
    mShowing.Kill();
    HintBg->Owner()->SetActive(false);
}

} // namespace Quarrow::Common
