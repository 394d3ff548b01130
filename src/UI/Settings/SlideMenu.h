#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Slides its first child in from the side. While it is closed that child is inactive.
class SlideMenu : public Component {
public:
    Vec2 FIELD(mInitialPosValue, {-520, 0});
    float FIELD(m_SlideDistance, 518); // where it stands when it is open, and how far it then slides back
    float FIELD(m_SubMenuSlideDistance, 995);
    float FIELD(m_EnterDuration, 0.3f);
    float FIELD(m_ExitDuration, 0.2f);
    Event<> FIELD(m_OnEnter);
    Event<> FIELD(m_OnExit);

    Event<>& OnEnter() { return m_OnEnter; }
    Event<>& OnExit() { return m_OnExit; }

    void Open(bool isSubMenu);
    void Close();
    void CloseImmediately();
    bool IsSliding() const { return mSlide.IsRunning(); }

private:
    void Created() override;
    void StartMenuTween(float x, float duration, std::function<void()> arrived);
    float Distance() const { return mIsSubMenu ? m_SubMenuSlideDistance : m_SlideDistance; }
    void Closed();

    Ref<UIRect> mRootRectTransform;
    bool mIsSubMenu = false;
    TweenTicket mSlide;
};

} // namespace Quarrow::Common
