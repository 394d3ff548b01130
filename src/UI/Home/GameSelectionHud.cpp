/*
 * Keeps the star counter and the daily reward of the home page up to date. mShownStars is the
 * number on display, which may lag behind the balance in EconomyManager. A loss is shown as soon
 * as the balance is updated. A gain waits for the message from the store or the reward, whose
 * routine lets the stars fly and then calls ShowStars.
 */
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/DailyRewardTimer.h"
#include "App/Economy/EconomyManager.h"
#include "App/Sound/OptionalSound.h"
#include "Chapter/HUD/StarCounterEffects.h"

namespace Quarrow::Common::UI {

// The home page's star counter and its daily reward. All its buttons lead to the store.
class GameSelectionHud : public StarCounterEffects {
public:
    Ref<Button> OPTIONAL(m_ButtonAddStars);
    Ref<Button> OPTIONAL(m_HudAddStars);
    Ref<Label> OPTIONAL(m_StarCount);
    Ref<SoundClip> FIELD(_uiButtonSound);

    // The counter's effects, as the home page's content names them.
    Ref<Object> FIELD(m_StarImage), FIELD(m_StarAnimOnStarsCollected), FIELD(m_StarAnimOnStarsConsumed);
    Ref<Particles> FIELD(m_StarParticleOnCounter);

    Ref<Button> OPTIONAL(m_ButtonDailyReward); // shown while a reward is ready
    Ref<Object> OPTIONAL(rewardTimerPanel);    // until then
    Ref<Label> OPTIONAL(timerText);

    // Stars that were gained fly to the counter before it shows them.
    Ref<Particles> OPTIONAL(m_StarAddedFromStoreCenter);
    Ref<Particles> OPTIONAL(m_StarAddedFromRewardCenter);
    Ref<Particles> OPTIONAL(m_StarTrail);
    Ref<Object> OPTIONAL(m_StarTrailParent);
    float FIELD(m_TrailStartDelay, 3); // seconds
    float FIELD(m_TrailTweenDuration, 1);

    void ShowStore() {
        PlaySoundIfSet(_uiButtonSound);
        EconomyManager::Instance()->ShowStoreScreen();
    }

private:
    // The inherited effects use the base class's own fields, so the ones filled by the content are
    // copied over to them.
    void Created() override {
        starImage = m_StarImage;
        starAnimOnStarsCollected = m_StarAnimOnStarsCollected;
        starAnimOnStarsConsumed = m_StarAnimOnStarsConsumed;
        starParticleOnCounter = m_StarParticleOnCounter;
    }

    void Enabled() override {
        Observe(key_UI_StoreClosed, &GameSelectionHud::StoreClosed);
        Observe(key_UI_OnRewardCollect, &GameSelectionHud::OnRewardCollected);
        Observe(key_backend_vc_update, &GameSelectionHud::UpdatePlayerStarCount);
        Observe(key_backend_vc_consumed, &GameSelectionHud::StarConsumed);
        ShowPlainStar();
    }

    void Started() override {
        for (const Ref<Button>& button : {m_ButtonAddStars, m_HudAddStars, m_ButtonDailyReward})
            button->_Clicked.Listen(this, &GameSelectionHud::ShowStore);
        ShowStars();
        ShowDailyReward();
    }

    // The countdown changes with time and not through a message, so it is polled. This also picks
    // up a timer that didn't exist yet when the page started.
    void FixedStep() override { ShowDailyReward(); }

    void ShowDailyReward() {
        Ref<DailyRewardTimer> timer = DailyRewardTimer::Instance();
        if (!timer)
            return;
        // The button and the timer panel get opposite states, so exactly one of them is active.
        m_ButtonDailyReward->Owner()->SetActive(timer->pIsRewardReady());
        rewardTimerPanel->SetActive(!timer->pIsRewardReady());
        timerText->_Text = timer->RunnerTimerString;
    }

    // Gained stars are counted when they have flown to the counter.
    void UpdatePlayerStarCount() {
        // With 50 on display, a balance of 40 is written at once. A balance of 70 leaves the 50
        // standing until ShowGain has finished.
        if (EconomyManager::Instance()->Stars() <= mShownStars)
            ShowStars();
    }

    void ShowStars() override {
        // The balance is read at the moment of display, so anything gained or spent during a
        // flight is included.
        mShownStars = EconomyManager::Instance()->Stars();
        m_StarCount->_Text = std::to_string(mShownStars);
    }

    void StarConsumed() { PlayConsumedEffect(); }

    void StoreClosed(bool starsAdded) {
        // If no stars were added, nothing flies and the counter stays as it is.
        if (starsAdded)
            Start(ShowGain(m_StarAddedFromStoreCenter));
    }

    void OnRewardCollected(bool starsAdded) {
        if (starsAdded)
            Start(ShowGain(m_StarAddedFromRewardCenter));
    }

    Routine ShowGain(Ref<Particles> burst) {
        co_await FlyToCounter(burst, m_StarTrail, m_StarTrailParent, m_TrailStartDelay, m_TrailTweenDuration);
        ShowStars();
    }

    // Still 0 before Started, so an earlier update with a positive balance counts as a gain and is
    // left for Started to show.
    int mShownStars = 0;
};

COMPONENT(GameSelectionHud, ShowStore)

} // namespace Quarrow::Common::UI
