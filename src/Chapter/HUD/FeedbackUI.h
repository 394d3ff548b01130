#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// For a panel that is anchored with its centre on the screen's upper edge: to just below that edge, or just above it.
Tween SlideFromTop(Ref<UIRect> panel, bool shown, float seconds);

// The banner that slides in from the top with a remark, stays a moment and leaves. GameScene is the way to it.
class FeedbackUI : public Component {
public:
    Ref<Label> REQUIRED(_TextTransform);
    Ref<UIRect> REQUIRED(_TextTransformParent);

    bool IsShown() const { return mFeedback.IsRunning(); }
    // The completions run when it has gone, early or not.
    void Show(const std::string& text, std::function<void()> complete);
    void Hide(std::function<void()> onComplete);
    void Close() { Hide({}); } // a tap on it

private:
    void Gone();

    TweenTicket mFeedback;
    std::vector<std::function<void()>> mCompletions;
};

} // namespace Quarrow::Common
