#pragma once
// The guards of a shooting gallery, and what they and the player can bear.
#include "Games/Beltrava/Shooting/Shooting.h"

namespace Games::Shooting {

// ---- Health ----

struct HealthBarColor {
    int FIELD(Hit); // the colour is used while the owner can bear at least so many more hits
    Engine::Color FIELD(Color);
};

// Makes a bar as wide as the share of hits that its owner can still bear. The first colour is that of a full bar.
void ShowHealth(Ref<SpriteRenderer> bar, float fullWidth, const std::vector<HealthBarColor>& colors, int hitCount, int hitToKill);

class EnemyHealth : public Component {
public:
    Ref<Object> FIELD(m_HealthBarBg);
    Ref<SpriteRenderer> FIELD(m_HealthBar);
    float FIELD(m_HealthDelay, 0.1f); // seconds from a hit until the bar shrinks
    float FIELD(m_FullHealth, 2.5f);  // units
    std::vector<HealthBarColor> FIELD(m_BarColor);

    void ResetHealth();
    void Hit(int hitCount, int hitToKill);
    void Die();
};

// The player's. Each of the m_HitStates counts as a hit, and HEAD_SHOT as all that are left.
class HealthController : public StateListener<PuzzleState> {
public:
    Ref<SpriteRenderer> FIELD(m_HealthBar);
    Ref<Object> FIELD(m_HealthBarBg); // its frame
    float FIELD(m_HealthDelay, 0.5f); // seconds for which a hit shows the overlay
    int FIELD(m_HitToKill, 3);
    float FIELD(m_FullHealth, 2.5f); // units
    std::vector<HealthBarColor> FIELD(m_BarColor);
    bool FIELD(m_ShowHitOverlay);
    Ref<Object> FIELD(m_HitOverlay);
    std::vector<PuzzleState> FIELD(m_HitStates);
    PuzzleState FIELD(m_DeadState);
    bool FIELD(m_DeadEvent, true); // whether the last hit raises the m_DeadState, or just hides the frame
    Ref<SoundClip> FIELD(m_SoundGuardShoot);
    Ref<SoundClip> FIELD(m_SoundPlayerHurt), FIELD(m_Playerhurtsound); // together with the shot, and a little after it

    void EnableHealth(bool enable) { SetShown(m_HealthBarBg, enable); }

protected:
    bool mShowsBar = false;    // each fight shows the bar, even if the board has switched it off
    bool mShrinksLate = false; // the bar shrinks, and a defeat is announced, only after the overlay has flashed
    int mHitCount = 0;
    SHOWN(mHitCount);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetHealth();
    void UpdateHealthBar() { ShowHealth(m_HealthBar, m_FullHealth, m_BarColor, mHitCount, m_HitToKill); }
    void Hit(bool isHeadShot);
    void Die();
    bool IsDead() const { return mHitCount >= m_HitToKill; }
};

// ---- A guard ----

// What all guards have in common. The GuardController tells them what to do.
class Guard : public Piece<StateController<PuzzleState>> {
public:
    Ref<Skeleton> REQUIRED(m_SkeletonAnimation);
    std::string FIELD(m_StateIdle), FIELD(m_StateRun), FIELD(m_StateAttack), FIELD(m_StateDie);
    bool FIELD(m_StartAnimationLoop);

    virtual void ResetGuard(bool ready) = 0; // ready: the fight begins
    virtual void ReadyToAttack(bool enable); // whether he can be hit
    virtual void Shoot() = 0;
    virtual void Hit() = 0;
    virtual void Die(float startTime); // seconds into the animation
    virtual void Stop() = 0;           // when the player is dead
    void Idle() { Animate(m_StateIdle, true); }
    void Run() { Animate(m_StateRun, true); }
    bool IsDead() const { return mIsDead; }
    SHOWN(IsDead);

protected:
    virtual std::vector<Ref<Collider>> HitAreas() const = 0;
    void EnableHitAreas(bool enable);
    void Animate(const std::string& animation, bool loop, float from = 0);
    void ShowBody(bool shown, float delay);

    bool mIsDead = false;
};

// Shoots at a steady pace, and bears some hits. Each of his shots hits the player. If he has an Animator, he ducks until it is
// his turn to be fought. It is told to "hide", to "shoot" when he should come up for one shot, and to "focus" at his turn.
class Gunman : public Guard {
public:
    std::string FIELD(m_StartAnimationState);
    float FIELD(m_RunTimeScale, 0.65f); // the speed of his animations
    bool FIELD(m_ReadyForAttack);       // he can be hit as soon as the fight begins
    int FIELD(m_HitToKill);
    Ref<EnemyHealth> FIELD(m_Health); // shows how many more hits he bears
    bool FIELD(m_HideWhenDie);
    float FIELD(m_HideDelay, 0.8f);     // seconds from his death until he vanishes
    float FIELD(m_StartShootDelay, 1);  // seconds until his first shot
    float FIELD(m_ShootDelay, 3);       // seconds between two shots
    bool FIELD(m_StopShootOnHit, true); // after a hit, he waits for m_StartShootDelay again
    Ref<Particles> FIELD(m_MuzzleFlash);
    Ref<Animator> FIELD(m_Animator);
    bool FIELD(m_HideAndShoot); // he comes up to shoot while he ducks

    void ResetGuard(bool ready) override;
    void ReadyToAttack(bool enable) override;
    void Shoot() override; // until StopShooting
    void ShootOnce();      // called by a clip of the Animator
    void Hit() override;
    void Die(float startTime) override;
    void Stop() override;

protected:
    virtual std::string StartAnimation() const { return m_StartAnimationState; }
    virtual void Begin(); // what he does as the fight begins
    void StopShooting();

    float mReadyDelay = 0.25f; // seconds until he can be hit, if he is m_ReadyForAttack
    bool mAimsAnew = false;    // if he isn't, his shooting begins anew at his turn

private:
    Routine KeepShooting();
    void ComeUpAfter(float delay);
    void FireOnce();

    int mHitCount = 0;
    RoutineTicket mReady, mShooting, mComingUp;
};

// ---- All of them ----

struct GuardWave {
    std::vector<Ref<Guard>> REQUIRED(Guards);
    int FIELD(TriggerIndex); // the wave enters when so many guards are dead. The first one is there from the start
};

class GuardController : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Guard>> REQUIRED(m_Guards);   // in the order in which they are fought
    std::vector<GuardWave> FIELD(m_WaveOfGuards); // if there are none, all guards are there from the start

    void Shoot();

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    virtual void CallNext();
    virtual void StopGuards();
    virtual void Skip();
    Ref<Guard> Current() const { return m_Guards.at(mCurrentGuardIndex); }

    // Seconds from a death until the next wave enters, and until its first guard can be hit.
    float mWaveDelay = 0, mGuardDelay = 0;
    float mDeathStart = 0;     // seconds into a guard's last animation
    bool mSkipKillsAll = true; // and not only the guard who is being fought
    int mCurrentGuardIndex = 0;
    SHOWN(mCurrentGuardIndex);

private:
    void ResetGuards(bool ready);
    void Die();
    std::vector<Ref<Guard>> Living() const; // the living guards on the board
    bool IsReadyForNextWave() const;
    Routine BringNextWave();
    void TriggerNextWave(bool ready);

    int mCurrentWave = 0;
    RoutineTicket mNextAttack;
};

} // namespace Games::Shooting
