// A row of television screens that moves on to the left without end, one screen at a time.
#include "Games/Base/Prelude.h"

namespace com::Quarrow::Chapter8 {

class TvScroll : public Component {
public:
    float FIELD(m_ScroolDuration, 1);          // seconds of a step
    std::vector<Ref<Object>> FIELD(m_Screens); // the screens from left to right
    float FIELD(m_ScrollValue);                // the distance from one screen to the next

private:
    void Enabled() override;
    void Disabled() override { mScroll.Kill(); }
    void Show(float part);

    size_t mSteps = 0; // that are done
    TweenTicket mScroll;
};

COMPONENT(TvScroll)

void TvScroll::Enabled() {
    mSteps = 0;
    Show(0);
    mScroll = Play(Sequence({.loops = -1, .eachLoop = [this] { mSteps++; }})
                       .Interval(1)
                       .Append(NumberTo(0, 1, m_ScroolDuration, [this](float part) { Show(part); })));
}

// Shows the row when this part of the present step is done. After each step, the first screen becomes the last.
void TvScroll::Show(float part) {
    for (size_t i = 0; i < m_Screens.size(); i++) {
        const Ref<Object>& screen = m_Screens[(mSteps + i) % m_Screens.size()];
        screen->SetLocalPosition({m_ScrollValue * (static_cast<float>(i) - part), screen->LocalPosition().y});
    }
}

} // namespace com::Quarrow::Chapter8
