// Guards run out of a gate at night, one after another, and strike the player when they have arrived. The crosshair's ring and
// dot move separately; a shot while both are over a guard brings him down. A player who has lost may try again. Solved when all
// guards have fallen. "Dhulpet-GateMiniGame"
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"

namespace com::Quarrow::bx::DhulepetOutsideGateShootingMiniGame {

using enum Shooting::PuzzleState;
using Shooting::PuzzleState;

class PuzzleStateController : public Shooting::Gallery {
public:
    PuzzleStateController() : Gallery("Dhulpet-GateMiniGame", cButtonsBackLast) {}
};

// Both parts always move, whatever its fields say. It vanishes as soon as the fight is over.
class CrossHair : public Shooting::AlignedCrossHair {
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Move() override;
};

class Shoot : public Shooting::ShootButton {
public:
    Shoot() {
        mAppearsAt = GUARD_READY;
        m_DelayInShoot = 0.8f;
    }
};

class HealthController : public Shooting::HealthController {
public:
    HealthController() {
        m_ShowHitOverlay = mShowsBar = mShrinksLate = true;
        m_HitStates = {GUARD_ATTACK};
        m_DeadState = PLAYER_DEAD;
    }
};

// It shows its message at once.
class GameOverController : public Shooting::GameOverController {
public:
    GameOverController() { m_ShowDelay = 0; }
};

// The trigger "run" makes the Animator on the same object move the guard in. Its clips call Run when he sets off, and Shoot when
// he arrives.
class Guard : public Shooting::Guard {
public:
    std::vector<std::string> FIELD(m_StartAnimationStates); // the first is used
    std::string FIELD(m_StateHit);
    float FIELD(m_RunTimeScale, 0.65f); // the speed of its animations
    Ref<Collider> FIELD(m_BodyCollider), FIELD(m_HeadCollider);
    float FIELD(m_AttackDelay, 3); // seconds before a blow
    bool FIELD(m_HideOnDead, true);
    float FIELD(m_HideDelay, 1); // seconds
    Ref<SoundClip> FIELD(m_SoundFootSteps);

    void ResetGuard(bool ready) override;
    void Run();
    void Shoot() override;
    void Hit() override { Animate(m_StateHit, true); }
    void Die(float startTime) override;
    void Stop() override;

private:
    void Created() override { m_SkeletonAnimation->_Completed.Listen(this, &Guard::OnAnimationCompleted); }
    std::vector<Ref<Collider>> HitAreas() const override { return {m_BodyCollider, m_HeadCollider}; }
    void OnAnimationCompleted(std::string animation);
    void AttackSoon();
    void StopFootSteps();

    bool mIsAttacking = false, mIsRunning = false;
};

class GuardController : public Shooting::GuardController {
private:
    void CallNext() override {} // the next one is already on his way
    void StopGuards() override;
    void Skip() override { StopGuards(); }
};

// ---- The crosshair ----

void CrossHair::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PLAYER_DEAD || state == COMPLETED)
        Vanish(true);
    else
        AlignedCrossHair::OnPuzzleStateChanged(state);
}

void CrossHair::Move() {
    m_CrossHair->Move();
    m_CrossHairCenter->Move();
}

// ---- A guard ----

void Guard::ResetGuard(bool ready) {
    mIsDead = false;
    mIsAttacking = false;
    StopFootSteps();
    m_SkeletonAnimation->Owner()->SetActive(true);
    m_SkeletonAnimation->_Speed = m_RunTimeScale;
    Get<Animator>()->SetEnabled(true);
    Animate(EntryOf(m_StartAnimationStates, 0), m_StartAnimationLoop);
    ReadyToAttack(false);
    Get<Animator>()->SetTrigger(ready ? "run" : "idle");
}

void Guard::Run() {
    mIsRunning = true;
    Animate(m_StateRun, true);
    Game()->sounds.Loop(m_SoundFootSteps);
}

void Guard::Shoot() {
    ReadyToAttack(true);
    StopFootSteps();
    if (std::exchange(mIsAttacking, true))
        return;
    Animate(m_StateAttack, true);
    AttackSoon();
}

void Guard::OnAnimationCompleted(std::string animation) {
    if (mIsAttacking && animation == m_StateAttack)
        AttackSoon();
}

void Guard::AttackSoon() {
    After(m_AttackDelay, [this] {
        if (mIsAttacking)
            Game()->Raise(GUARD_ATTACK);
    });
}

// Others may still be running to the same sound.
void Guard::StopFootSteps() {
    mIsRunning = false;
    if (std::ranges::none_of(Game()->Owner()->GetAllBelow<Guard>(), &Guard::mIsRunning))
        Game()->sounds.Stop(m_SoundFootSteps);
}

void Guard::Die(float startTime) {
    mIsAttacking = false;
    StopFootSteps(); // he may fall before he has arrived
    Get<Animator>()->SetTrigger("die");
    m_SkeletonAnimation->_Speed = 1.5f;
    Shooting::Guard::Die(startTime);
    if (m_HideOnDead)
        ShowBody(false, m_HideDelay);
}

void Guard::Stop() {
    mIsAttacking = false;
    StopFootSteps();
    Get<Animator>()->SetEnabled(false);
    m_SkeletonAnimation->Owner()->SetActive(false);
}

void GuardController::StopGuards() {
    for (const Ref<Shooting::Guard>& guard : m_Guards)
        guard->Stop();
}

COMPONENT(PuzzleStateController)
COMPONENT_AS(CountDown, Shooting::CountDown)
COMPONENT(GameOverController)
COMPONENT_AS(HitMiss, Shooting::HitMiss)
COMPONENT_AS(MovingPath, Shooting::SplinePath)
COMPONENT(CrossHair, OnShoot)
COMPONENT(Shoot)
COMPONENT(HealthController)
COMPONENT(Guard, Run, Shoot)
COMPONENT(GuardController)

} // namespace com::Quarrow::bx::DhulepetOutsideGateShootingMiniGame
