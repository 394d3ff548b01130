/*
 * Raises the enter event when the slide in has arrived, and the exit event once the child is
 * inactive again. Open records which of the two distances applies, and Close goes back by the same
 * one.
 */
#include "UI/Settings/SlideMenu.h"

namespace Quarrow::Common {

COMPONENT(SlideMenu)

void SlideMenu::Created() {
    mRootRectTransform = Owner()->Child(0)->Get<UIRect>();
    mRootRectTransform->SetAnchoredPosition(mInitialPosValue);
    mRootRectTransform->Owner()->SetActive(false);
}

void SlideMenu::Open(bool isSubMenu) {
    mIsSubMenu = isSubMenu;
    mRootRectTransform->Owner()->SetActive(true);
    StartMenuTween(Distance(), m_EnterDuration, [this] { m_OnEnter.Raise(); });
}

void SlideMenu::Close() {
    // Counted from where the child stands. With the defaults a settled menu goes from 518, or a
    // sub-menu from 995, to 0.
    StartMenuTween(mRootRectTransform->AnchoredPosition().x - Distance(), m_ExitDuration, [this] { Closed(); });
}

void SlideMenu::CloseImmediately() {
    // A slide that still runs would move the child away from its start again.
    mSlide.Kill();
    mRootRectTransform->SetAnchoredPosition(mInitialPosValue);
    Closed();
}

void SlideMenu::StartMenuTween(float x, float duration, std::function<void()> arrived) {
    auto complete = [arrived = std::move(arrived)] {
        arrived();
        LogInfo("SlideMenu :: root transition completed");
    };
    mSlide = Play(AnchoredMoveTo(mRootRectTransform, {x, mInitialPosValue.y}, duration, {.complete = complete}));
}

void SlideMenu::Closed() {
    mRootRectTransform->Owner()->SetActive(false);
    m_OnExit.Raise();
}

} // namespace Quarrow::Common
