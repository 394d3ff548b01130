// A row of television screens that moves on to the left without end, one screen at a time.
#include "Games/Base/Prelude.h"

#include <deque>

namespace com::Quarrow::Chapter8 {

class TvScroll : public Component {
public:
    float FIELD(m_ScroolDuration, 1);          // seconds of a step
    std::vector<Ref<Object>> FIELD(m_Screens); // the screens from left to right
    float FIELD(m_ScrollValue);                // the distance from one screen to the next

private:
    void Enabled() override;
    void Disabled() override;
    void Step();
    void CarryFirstToEnd();
    void Put(Ref<Object> screen, size_t place) const {
        screen->SetLocalPosition({m_ScrollValue * static_cast<float>(place), screen->LocalPosition().y});
    }

    std::deque<Ref<Object>> mScreens;
};

COMPONENT(TvScroll)

void TvScroll::Enabled() {
    mScreens.assign(m_Screens.begin(), m_Screens.end());
    for (size_t i = 0; i < m_Screens.size(); i++)
        Put(m_Screens[i], i);
    Step();
}

void TvScroll::Disabled() {
    for (const Ref<Object>& screen : m_Screens)
        TweensOf(screen).Kill();
}

void TvScroll::Step() {
    for (const Ref<Object>& screen : mScreens) {
        TweenOptions options{.delay = 1};
        if (screen == mScreens.back())
            options.complete = [this] { CarryFirstToEnd(); };
        Play(LocalMoveXTo(screen, screen->LocalPosition().x - m_ScrollValue, m_ScroolDuration, options));
    }
}

void TvScroll::CarryFirstToEnd() {
    Ref<Object> first = mScreens.front();
    mScreens.pop_front();
    Put(first, mScreens.size());
    mScreens.push_back(first);
    Step();
}

} // namespace com::Quarrow::Chapter8
