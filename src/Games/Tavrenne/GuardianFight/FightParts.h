#pragma once
// The guardian fight's timer, its health display, and the guardian's moves.
#include "Games/Mechanics/HealthBar.h"
#include "Games/Mechanics/RetryOffer.h"
#include "Games/Tavrenne/SceneScripts/ParticleCap.h"
#include "GuardianFight.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

// The time of a level.
class TimerManager : public Piece<GuardianMinigameManager> {
public:
    Ref<SpriteRenderer> FIELD(m_TimerBar);
    Ref<Object> FIELD(m_CenterOfEffectCircle); // turns while the time runs

    void Init(int level) { mDuration = Game()->_PuzzleData->_TimerMaxForLevels[level]; }
    void InitTimerWithoutStartingIt();
    void ResetAndStartTimer();
    void PauseTimer();
    void ResumeTimer();
    void SetTimerVisibility(bool show);
    bool IsRunning() const { return mCountdown.IsRunning(); }

    float current = 0; // seconds that are used up
    SHOWN(current);

private:
    Routine Count();
    void ShowTime();

    float mDuration = 0;
    RoutineTicket mCountdown;
};

// The health of both, what a strike does to the player, and the offer to try again.
class HUD_Manager : public Piece<GuardianMinigameManager> {
public:
    Ref<SpriteRenderer> FIELD(m_GuardianHUDIcon), FIELD(m_PlayerHUDIcon);
    Ref<SpriteRenderer> FIELD(m_GuardianHUDBar), FIELD(m_PlayerHUDBar);
    std::vector<Ref<Sprite>> FIELD(m_GuardianDamageSprites), FIELD(m_PlayerDamageSprites); // icons, by the hits taken
    int FIELD(m_MaxNumOfHitsPlayerCanTake);
    Ref<Object> FIELD(m_RedOverlayOnBeingHit);
    Ref<Object> FIELD(m_FailedState); // if there is none, the fight begins anew by itself
    float FIELD(m_DelayAfterWhichToShowRedOverlay, 0.45f), FIELD(m_DelayAfterWhichToReset, 1.217f); // seconds

    void SetUp();
    void Init();
    void ClearScreens();
    void SetGuardianHealth(float hitsLeft);
    void StartDamageToPlayer() { Schedule(InflictDamageOnPlayer()); }
    void SetFailedStateActivationLevel(bool active);
    bool ReturnWhetherFailedStateShowing() const { return mRetry.Stands(); }
    void OnTryAgainTapped();

private:
    Routine InflictDamageOnPlayer();
    void SetPlayerHealth(float hitsLeft);

    HealthBar mGuardian, mPlayer;
    RetryOffer mRetry;
};

// Plays the guardian's figure.
class AttacksManager : public Piece<GuardianMinigameManager> {
public:
    Ref<Skeleton> REQUIRED(m_Animations);
    Ref<Object> FIELD(m_FinalParticleEffect);

    void Idle();
    Routine Strike();
    Routine PlayOnce(std::string animName);
    Routine Shatter();
    bool IsAttackingAnimationGoingOn() const { return m_Animations->Current() != Game()->_GuardianIdle; }

private:
    void SetAnimClip(const std::string& animName, bool loop = false);
};

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
