/*
 * Scrolls a view evenly from top to bottom after a delay. Enabling schedules the start, which
 * later plays the tween; disabling cancels whichever of the two is pending. Two tickets keep hold
 * of them, so a restart can't leave two rolls running.
 */
#include "App/Base/Namespaces.h"
#include "Engine/UI/ScrollView.h"

namespace Quarrow::Common {

// Rolls the credits from their top, each time their panel is shown.
class CreditsRoll : public Component {
public:
    Ref<ScrollView> REQUIRED(creditsScreenScrollRect);
    float FIELD(_Delay, 1);

    void StartCreditsTween() {
        KillCreditsTween();
        CallInvokeMethod(_Delay);
    }
    void KillCreditsTween() {
        mDelayedStart.Stop();
        m_CreditTween.Kill();
        creditsScreenScrollRect->SetPosition(cTop);
    }

private:
    static constexpr Vec2 cTop{0, 0}, cBottom{0, 1};

    void Enabled() override { StartCreditsTween(); }
    void Disabled() override {
        // KillCreditsTween moves the view, so there has to be one.
        if (creditsScreenScrollRect)
            KillCreditsTween();
    }
    void CallInvokeMethod(float delay) {
        mDelayedStart = After(delay, [this] { StartTweenAfterDelay(); });
    }
    void StartTweenAfterDelay() {
        // The view may have been moved during the delay.
        creditsScreenScrollRect->SetPosition(cTop);
        m_CreditTween = Play(ScrollTo(creditsScreenScrollRect, cBottom, 30, {.ease = Ease::Linear}));
    }

    RoutineTicket mDelayedStart;
    TweenTicket m_CreditTween;
};

COMPONENT(CreditsRoll, StartCreditsTween, KillCreditsTween)

} // namespace Quarrow::Common
