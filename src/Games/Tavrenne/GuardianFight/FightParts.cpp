/*
 * Runs the clock of a level, both health displays and the guardian's figure. The countdown adds up
 * frame times and, once they exceed the level's limit, hands over to the game's OnTimerExpired,
 * which starts the strike and the damage to the player. The damage routine then decides how the
 * fight goes on: the level again, an offer to retry, or a restart. The figure counts as attacking
 * as long as its clip isn't the idle one, so a move must be followed by Idle if the fight is to go
 * on.
 */
#include "FightParts.h"

#include "App/Base/GameMessageKeys.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

COMPONENT(TimerManager)
COMPONENT(HUD_Manager, Init, OnTryAgainTapped)
COMPONENT(AttacksManager)
COMPONENT_AS(ParticalOptimizer, Quarrow::KH2::ParticleCap)

// ---- The timer ----

void TimerManager::InitTimerWithoutStartingIt() {
    current = 0;
    ShowTime();
}

void TimerManager::ResetAndStartTimer() {
    InitTimerWithoutStartingIt();
    ResumeTimer();
}

void TimerManager::PauseTimer() {
    mCountdown.Stop();
    SetShown(m_CenterOfEffectCircle, false);
    Game()->StopTimerSound();
}

void TimerManager::ResumeTimer() {
    // Time already used stays used. An earlier countdown is stopped first, as two at once would
    // use up the time twice as fast.
    mCountdown.Stop();
    SetShown(m_CenterOfEffectCircle, true);
    Game()->PlaySound(FightSound::TIMER);
    mCountdown = Schedule(Count());
}

void TimerManager::SetTimerVisibility(bool show) {
    Owner()->SetActive(show);
    SetShown(Game()->_AmuletGlow, show);
}

Routine TimerManager::Count() {
    while (current <= mDuration) {
        co_await NextFrame();
        current += World::Current().FrameTime();
        ShowTime();
    }
    Game()->StopTimerSound();
    co_await Game()->OnTimerExpired();
}

void TimerManager::ShowTime() {
    // With 15 of 30 seconds used, the bar is filled to 0.5025 and the circle stands at an angle of
    // 11.5. The cap at 1 is needed because a frame or a wrong tap can push current past the limit.
    const float used = std::min(Ratio(current, mDuration), 1.f);
    if (m_TimerBar)
        m_TimerBar->_FillAmount = Lerp(0.85f, 0.155f, used);
    if (m_CenterOfEffectCircle)
        m_CenterOfEffectCircle->SetLocalAngle(Lerp(76, -53, used));
}

// ---- Health ----

void HUD_Manager::SetUp() {
    static constexpr float cFullFill = 0.91f;
    // At least one hit, so that the player doesn't start out with an empty bar.
    m_MaxNumOfHitsPlayerCanTake = std::max(m_MaxNumOfHitsPlayerCanTake, 1);
    mGuardian = HealthBar::Filled(m_GuardianHUDBar, Game()->_MaxLevels, cFullFill);
    mPlayer = HealthBar::Filled(m_PlayerHUDBar, m_MaxNumOfHitsPlayerCanTake, cFullFill);
    mRetry = RetryOffer(m_FailedState);
}

void HUD_Manager::Init() {
    SetGuardianHealth(Game()->_MaxLevels);
    SetPlayerHealth(m_MaxNumOfHitsPlayerCanTake);
}

void HUD_Manager::ClearScreens() {
    if (ReturnWhetherFailedStateShowing())
        SetFailedStateActivationLevel(false);
}

// The hits taken are the index, so the unhurt look comes first: with 4 of 5 hits left, the
// guardian gets look 1. If there is no such look, the icon stays as it was.
static void ShowHits(Ref<SpriteRenderer> icon, const std::vector<Ref<Sprite>>& looks, int hits) {
    if (icon && AreIndexes({hits}, looks.size()))
        icon->_Sprite = looks[hits];
}

void HUD_Manager::SetGuardianHealth(float hitsLeft) {
    mGuardian.Set(hitsLeft);
    mGuardian.Show();
    ShowHits(m_GuardianHUDIcon, m_GuardianDamageSprites, Game()->_MaxLevels - RoundToInt(mGuardian.Left()));
}

void HUD_Manager::SetPlayerHealth(float hitsLeft) {
    mPlayer.Set(hitsLeft);
    mPlayer.Show();
    ShowHits(m_PlayerHUDIcon, m_PlayerDamageSprites, m_MaxNumOfHitsPlayerCanTake - RoundToInt(mPlayer.Left()));
}

Routine HUD_Manager::InflictDamageOnPlayer() {
    auto noInput = Game()->InputOff();
    co_await Seconds(m_DelayAfterWhichToShowRedOverlay);
    // Scheduled and not awaited, so the overlay is seen while the health drops and the wait below
    // runs.
    Schedule(ShowFor(m_RedOverlayOnBeingHit, m_DelayAfterWhichToReset));
    Game()->PlaySound(FightSound::WITCH_HAND_SCRATCHING);
    SetPlayerHealth(mPlayer.Left() - 1);
    co_await Seconds(m_DelayAfterWhichToReset);
    if (!mPlayer.IsEmpty())
        Game()->ReplayLevel();
    else if (m_FailedState)
        SetFailedStateActivationLevel(true);
    else
        Game()->Restart();
}

void HUD_Manager::SetFailedStateActivationLevel(bool active) {
    if (active)
        mRetry.Make();
    else
        mRetry.Withdraw();
    Post(key_MiniGame_HudState, !active);
}

// Unlike the reset button, it doesn't wait for the end of the guardian's strike.
void HUD_Manager::OnTryAgainTapped() {
    if (Game()->TakesInput() && ReturnWhetherFailedStateShowing())
        Game()->Restart();
}

// ---- The guardian ----

void AttacksManager::SetAnimClip(const std::string& animName, bool loop) {
    m_Animations->_Speed = 1;
    m_Animations->Set(animName, {.loop = loop});
}

void AttacksManager::Idle() {
    SetAnimClip(Game()->_GuardianIdle, true);
    // Silent after a skip: ShowSolved sets _IsSkipped before StopFight calls this.
    if (!Game()->_IsSkipped)
        Game()->PlaySound(FightSound::IDLE);
}

// The name is taken by value, so the routine owns it while it runs.
Routine AttacksManager::PlayOnce(std::string animName) {
    SetAnimClip(animName);
    co_await Until([this] { return !m_Animations->IsOnItsWay(); });
    Game()->StopIdleSound();
}

Routine AttacksManager::Strike() {
    Ref<GuardianMinigameManager> game = Game();
    co_await PlayOnce(Random::Pick(
        std::vector{game->_GuardiansRightHandAttack, game->_GuardiansLeftHandAttack, game->_GuardiansBothHandsAttack}));
    Idle();
}

// Doesn't return to idle, so the guardian goes on counting as attacking, and taps and resets stay
// off.
Routine AttacksManager::Shatter() {
    SetShown(m_FinalParticleEffect, true);
    co_await PlayOnce(Game()->_FinalAnim0);
    Game()->PlaySound(FightSound::GUARDIAN_FACE_SHATTERING);
    co_await PlayOnce(Game()->_FinalAnim1);
}

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
