// Two sentries at a desert outpost, who are fought one after another. The crosshair's ring and dot move separately, and a shot
// counts only while they meet on a sentry. A sentry doesn't shoot before the player's first shot. A player who has lost may try
// again. Solved when both sentries have fallen.
// "Bikaner-Outside_SecurityShootingGame ", with the blank
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"

namespace com::Quarrow::bx::BikanerOutsideSecurityShootingMiniGame {

using enum Shooting::PuzzleState;
using Shooting::PuzzleState;

class PuzzleStateController : public Shooting::Gallery {
public:
    PuzzleStateController() : Gallery("Bikaner-Outside_SecurityShootingGame ") {}
};

class CrossHair : public Shooting::AlignedCrossHair {
public:
    void OnShoot() override;

private:
    void OnPuzzleStateChanged(PuzzleState state) override;

    bool mIsGuardShooting = false; // the player has shot, so the sentry shoots back
};

// It stays visible when the fight is won, but takes no more shots.
class Shoot : public Shooting::ShootButton {
public:
    Shoot() { mAppearsAt = GUARD_READY; }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

// If the first shot of a fight hits, it shows the lesser marker.
class HitMiss : public Shooting::HitMiss {
private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ShowHit() override { ShowFirstOrLater(mHitPosition); }
    void ShowHeadShot() override { ShowFirstOrLater(mHeadShotPosition); }
    void ShowFirstOrLater(Vec2 place);

    bool mIsFirstShot = true;
};

class HealthController : public Shooting::HealthController {
public:
    HealthController() {
        m_ShowHitOverlay = mShowsBar = true;
        m_HitStates = {GUARD_SHOOT};
        m_DeadState = PLAYER_DEAD;
    }
};

class Guard : public Shooting::Gunman {
public:
    std::vector<std::string> FIELD(m_StartAnimationStates); // the first is used
    Ref<Collider> FIELD(m_BodyCollider), FIELD(m_HeadCollider);

    Guard() { m_StopShootOnHit = false; }
    void Die(float startTime) override;
    void Stop() override;

private:
    std::vector<Ref<Collider>> HitAreas() const override { return {m_BodyCollider, m_HeadCollider}; }
    std::string StartAnimation() const override { return EntryOf(m_StartAnimationStates, 0); }
    void Begin() override;
};

class GuardController : public Shooting::GuardController {
public:
    GuardController() { mSkipKillsAll = false; }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void CallNext() override {} // he can be hit already
};

// ---- The crosshair ----

void CrossHair::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        mIsGuardShooting = false;
    else if (state == SHOT_MISS)
        mIsGuardShooting = true;
    AlignedCrossHair::OnPuzzleStateChanged(state);
}

void CrossHair::OnShoot() {
    Shooting::HitZone zone = IsAligned() ? ZoneUnder(*m_CrossHairCenter) : Shooting::HitZone::NONE;
    if (zone == Shooting::HitZone::NONE)
        return Raise(SHOT_MISS);
    if (zone == Shooting::HitZone::HEAD)
        return Raise(HEAD_SHOT);
    PauseOnHit();
    Raise(std::exchange(mIsGuardShooting, true) ? HEAD_SHOT : GUARD_HIT);
}

void Shoot::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SKIP || state == COMPLETED)
        Stop();
    else
        ShootButton::OnPuzzleStateChanged(state);
}

void HitMiss::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        mIsFirstShot = true;
    else if (state == SHOT_MISS)
        mIsFirstShot = false;
    Shooting::HitMiss::OnPuzzleStateChanged(state);
}

void HitMiss::ShowFirstOrLater(Vec2 place) {
    if (std::exchange(mIsFirstShot, false))
        Show(m_Hit, DisplayPosition(place));
    else
        Show(m_HeadShot, mHeadShotPosition);
}

// ---- The sentries and the player ----

void Guard::Begin() {
    After(0.3, [this] { ReadyToAttack(true); });
}

void Guard::Die(float startTime) {
    Gunman::Die(startTime);
    m_SkeletonAnimation->_Speed = 1.5f;
}

void Guard::Stop() {
    Gunman::Stop();
    m_SkeletonAnimation->_Speed = 0;
}

// Each shot of the player, even a miss, makes the sentry shoot back. A hit on the head counts no more than one on the body.
void GuardController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == GUARD_HIT || state == HEAD_SHOT || state == SHOT_MISS)
        Current()->Shoot();
    if (state == GUARD_HIT || state == HEAD_SHOT)
        Current()->Hit();
    else
        Shooting::GuardController::OnPuzzleStateChanged(state);
}

COMPONENT(PuzzleStateController)
COMPONENT_AS(CountDown, Shooting::CountDown)
COMPONENT_AS(GameOverController, Shooting::GameOverController)
COMPONENT_AS(BloodPattern, Shooting::BloodPattern)
COMPONENT_AS(MovingPath, Shooting::SegmentPath)
COMPONENT_AS(EnemyHealth, Shooting::EnemyHealth)
COMPONENT(CrossHair, OnShoot)
COMPONENT(Shoot)
COMPONENT(HitMiss)
COMPONENT(HealthController)
COMPONENT(Guard)
COMPONENT(GuardController)

} // namespace com::Quarrow::bx::BikanerOutsideSecurityShootingMiniGame
