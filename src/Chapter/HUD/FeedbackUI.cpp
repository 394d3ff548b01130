/*
 * Slides a text banner in, lets it stay and slides it out, as one tween sequence held in
 * mFeedback. Both ways of leaving, the sequence's own end and Hide, finish in Gone, which switches
 * the banner off and answers the callbacks gathered so far.
 */
#include "Chapter/HUD/FeedbackUI.h"

namespace Quarrow::Common {

COMPONENT(FeedbackUI, Close)

static constexpr float cSlide = 0.5f, cStay = 2, cQuickSlide = 0.2f * cSlide;

// With a height of 100, y becomes -50 when shown and 50 when hidden.
Tween SlideFromTop(Ref<UIRect> panel, bool shown, float seconds) {
    return AnchoredMoveTo(panel, {panel->AnchoredPosition().x, panel->Size().y / (shown ? -2 : 2)}, seconds);
}

void FeedbackUI::Show(const std::string& text, std::function<void()> complete) {
    mCompletions.push_back(std::move(complete));
    _TextTransform->_Text = text;
    _TextTransformParent->Owner()->SetActive(true);
    Play(SlideFromTop(_TextTransformParent, false, 0));
    mFeedback = Play(Sequence({.complete = [this] { Gone(); }})
                         .Append(SlideFromTop(_TextTransformParent, true, cSlide))
                         .Interval(cStay)
                         .Append(SlideFromTop(_TextTransformParent, false, cSlide)));
}

void FeedbackUI::Hide(std::function<void()> onComplete) {
    mCompletions.push_back(std::move(onComplete));
    mFeedback.Kill();
    mFeedback = Play(Sequence({.complete = [this] { Gone(); }}).Append(SlideFromTop(_TextTransformParent, false, cQuickSlide)));
}

void FeedbackUI::Gone() {
    mFeedback = {};
    _TextTransformParent->Owner()->SetActive(false);
    // The list is emptied before the first call, so a callback that shows another banner adds to a
    // fresh list.
    for (const std::function<void()>& complete : std::exchange(mCompletions, {}))
        if (complete)
            Guard(this, complete);
}

} // namespace Quarrow::Common
