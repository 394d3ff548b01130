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

class PlayerHealth : public StateListener<PuzzleState> {
public:
    Ref<SpriteRenderer> FIELD(m_HealthBar);
    float FIELD(m_HealthDelay, 0.5f); // seconds for which a hit shows the overlay
    int FIELD(m_HitToKill, 3);
    float FIELD(m_FullHealth, 2.5f); // units
    Ref<Object> FIELD(m_HitOverlay);
    std::vector<HealthBarColor> FIELD(m_BarColor);

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    virtual void ResetHealth();
    void UpdateHealthBar() { ShowHealth(m_HealthBar, m_FullHealth, m_BarColor, mHitCount, m_HitToKill); }
    void FlashOverlay();
    bool IsDead() const { return mHitCount >= m_HitToKill; }

    int mHitCount = 0;
    SHOWN(mHitCount);
};

// Each of the m_HitStates counts as a hit, and HEAD_SHOT as all that are left. The last hit raises the m_DeadState.
class ListedHealth : public PlayerHealth {
public:
    bool FIELD(m_ShowHitOverlay);
    std::vector<PuzzleState> FIELD(m_HitStates);
    PuzzleState FIELD(m_DeadState);
    Ref<SoundClip> FIELD(m_SoundGuardShoot);

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    virtual void PlayHurtSound() = 0;
    void CryLater(Ref<SoundClip> cry);
    virtual void Die() { Raise(m_DeadState); }

private:
    void Hit();
    void HeadShot();
};

// Plays the player's cry a little after the shot.
class CryingHealth : public ListedHealth {
public:
    Ref<SoundClip> FIELD(m_Playerhurtsound);

private:
    void PlayHurtSound() override { CryLater(m_Playerhurtsound); }
};

// Has a frame. If the last hit doesn't raise the m_DeadState, it hides the frame instead.
class FramedHealth : public ListedHealth {
public:
    Ref<Object> FIELD(m_HealthBarBg);
    bool FIELD(m_DeadEvent); // whether the last hit raises the m_DeadState

    void EnableHealth(bool enable) { SetShown(m_HealthBarBg, enable); }

protected:
    void ResetHealth() override;
    void Die() override;
};

// ---- A guard ----

class Guard : public Piece<StateController<PuzzleState>> {
public:
    Ref<Skeleton> REQUIRED(m_SkeletonAnimation);
    std::string FIELD(m_StateIdle), FIELD(m_StateRun), FIELD(m_StateAttack), FIELD(m_StateDie);
    bool FIELD(m_StartAnimationLoop);

    virtual void ResetGuard(bool ready) = 0; // ready: the fight begins
    virtual void ReadyToAttack(bool enable); // whether it can be hit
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

// Shoots at a steady pace, and bears some hits. Each of its shots hits the player.
class Gunman : public Guard {
public:
    float FIELD(m_RunTimeScale, 0.65f); // the speed of its animations
    int FIELD(m_HitToKill);
    float FIELD(m_ShootDelay, 3); // seconds between two shots
    Ref<Particles> FIELD(m_MuzzleFlash);
    Ref<EnemyHealth> FIELD(m_Health); // shows how many more hits it bears

    void ResetGuard(bool ready) override;
    void Shoot() override; // until StopShooting
    void Hit() override;
    void Die(float startTime) override;
    void Stop() override;

protected:
    virtual float StartShootDelay() const = 0; // seconds until its first shot
    virtual std::string StartAnimation() const = 0;
    virtual void Begin() = 0; // what it does as the fight begins
    virtual void Flinch() {}  // called at a hit that it bears
    virtual void StopShooting() { mShooting.Stop(); }
    void FireOnce();

    RoutineTicket mShooting;

private:
    Routine KeepShooting();

    int mHitCount = 0;
};

// One of those who are fought one after another.
class Sentry : public Gunman {
public:
    std::string FIELD(m_StartAnimationState);
    bool FIELD(m_ReadyForAttack); // it can be hit as soon as the fight begins
    float FIELD(m_StartShootDelay, 1);
    bool FIELD(m_StopShootOnHit, true); // after a hit, it waits for m_StartShootDelay again

    void Stop() override;

protected:
    void ReadySoon();
    float StartShootDelay() const override { return m_StartShootDelay; }
    std::string StartAnimation() const override { return m_StartAnimationState; }
    void Flinch() override;

private:
    RoutineTicket mReady;
};

// May vanish a while after it has fallen.
class VanishingSentry : public Sentry {
public:
    bool FIELD(m_HideWhenDie);
    float FIELD(m_HideDelay, 0.8f); // seconds

    void ResetGuard(bool ready) override;
    void Die(float startTime) override;
};

// It may duck, and come up only to shoot. Its Animator gets the triggers "hide" and "shoot" for that, and "focus" when it is this
// guard's turn to be fought.
class HidingSentry : public VanishingSentry {
public:
    Ref<Animator> FIELD(m_Animator);
    std::vector<Ref<Collider>> REQUIRED(m_HitColliders);
    bool FIELD(m_HideAndShoot);

    void ResetGuard(bool ready) override;
    void ReadyToAttack(bool enable) override;
    void ShootOnce(); // called by a clip of the Animator
    void Stop() override;

protected:
    std::vector<Ref<Collider>> HitAreas() const override { return m_HitColliders; }
    void StopShooting() override;
    void Tell(const std::string& trigger);
    void Duck();

private:
    void ComeUpAfter(float delay);

    RoutineTicket mNextShot;
};

// ---- All of them ----

class GuardController : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Guard>> REQUIRED(m_Guards); // the guards in the order in which they are fought

    void Shoot();

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    virtual void ResetGuards(bool ready);
    void Die();
    virtual float DeathStart() const { return 0; } // seconds into a guard's last animation
    virtual void CallNext() {
        mNextAttack = After(0.1, [this] { Current()->ReadyToAttack(true); });
    }
    virtual void StopGuards();
    virtual void Skip();
    virtual bool SkipKillsAll() const { return true; } // and not only the guard who is being fought
    Ref<Guard> Current() const { return m_Guards.at(mCurrentGuardIndex); }
    std::vector<Ref<Guard>> Living() const; // the living guards on the board

    int mCurrentGuardIndex = 0;
    SHOWN(mCurrentGuardIndex);
    RoutineTicket mNextAttack;
};

struct GuardWave {
    std::vector<Ref<Guard>> REQUIRED(Guards);
    int FIELD(TriggerIndex); // the wave enters when so many guards are dead. The first one is there from the start
};

class WaveController : public GuardController {
public:
    std::vector<GuardWave> FIELD(m_WaveOfGuards);

protected:
    struct Delays {
        float wave, guard; // seconds from a death until the next wave enters, and until its first guard can be hit
    };
    explicit WaveController(Delays delays) : mDelays(delays) {}
    virtual void Enter(Guard& guard, bool ready) { guard.ResetGuard(ready); }

private:
    void ResetGuards(bool ready) override;
    void CallNext() override;
    bool IsReadyForNextWave() const;
    void TriggerNextWave(bool ready);
    Routine BringNextWave();

    Delays mDelays;
    int mCurrentWave = 0;
};

} // namespace Games::Shooting
