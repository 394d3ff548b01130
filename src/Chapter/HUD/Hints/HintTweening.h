#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// The box with the text of a hint. It grows out of its corner and closes by itself.
class HintTweening : public Component {
public:
    Ref<UIRect> REQUIRED(HintBg);
    Ref<Label> REQUIRED(HintText); // the text in the box, which is fitted round it
    Ref<UIRect> REQUIRED(StartPoint);
    float FIELD(_tweenDuration, 0.3f); // seconds

    void OnShowHintButtonClick(const std::string& hintText, int closeDuration, int wordCount);
    void Reset();
    void CloseHintBox();
    void OnCloseButtonClicked() { CloseHintBox(); }
    void OnBlockerClicked() { CloseHintBox(); }

private:
    void FitBox(bool wide);

    std::optional<Vec2> mMargins; // round the text, as content has them
    TweenTicket mShowing;
};

} // namespace Quarrow::Common
