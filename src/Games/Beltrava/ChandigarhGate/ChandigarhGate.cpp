// Through a scope the player looks at the guards of a gate, who never shoot. The crosshair's ring and dot move separately; a
// shot while both are over a guard brings him down. Solved when all have fallen. "Chandigarh-ShootingMiniGame"
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"

namespace com::Quarrow::bx::ChandigarhOutsideGateShootingMiniGame {

using enum Shooting::PuzzleState;
using Shooting::PuzzleState;

// It doesn't pause under a screen.
class PuzzleStateController : public Shooting::Gallery {
public:
    PuzzleStateController() : Gallery("Chandigarh-ShootingMiniGame", cButtonsBackLast, Buttons::Both, {}) {}
};

class CrossHair : public Shooting::AlignedCrossHair {
public:
    bool FIELD(m_MaskCrossHair); // whether it shows the overlay

private:
    bool ShowsOverlay() const override { return m_MaskCrossHair; }
    void OnPuzzleStateChanged(PuzzleState state) override;
};

class Shoot : public Shooting::ShootButton {
public:
    Shoot() { m_DelayInShoot = 0.8f; }
};

class Guard : public Shooting::Guard {
public:
    std::string FIELD(m_StartAnimationState), FIELD(m_StateHit);
    Ref<Collider> FIELD(m_BodyCollider), FIELD(m_HeadCollider);

    void ResetGuard(bool ready) override;
    void Shoot() override { Animate(m_StateAttack, true); }
    void Hit() override { Animate(m_StateHit, false); }
    void Stop() override {}

private:
    std::vector<Ref<Collider>> HitAreas() const override { return {m_BodyCollider, m_HeadCollider}; }
};

class GuardController : public Shooting::GuardController {
public:
    GuardController() {
        mDeathStart = 2;
        mSkipKillsAll = false;
    }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void CallNext() override {} // all can be hit from the start
};

// It appears as soon as the fight begins. After a reset or a skip, it stays for a moment, as after a win.
void CrossHair::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT: // the lines that draw its paths aren't to be seen
        for (const Ref<Shooting::MovingPath>& part : {m_CrossHair, m_CrossHairCenter})
            SetShown(part->Get<Shooting::SplinePath>()->m_SpriteShapeController, false);
        return AlignedCrossHair::OnPuzzleStateChanged(state);
    case READY: mHighlightRests = true; return Appear();
    case RESET:
    case SKIP: return Vanish(false);
    default: return AlignedCrossHair::OnPuzzleStateChanged(state);
    }
}

void Guard::ResetGuard(bool) {
    mIsDead = false;
    Animate(m_StartAnimationState, m_StartAnimationLoop);
    EnableHitAreas(true);
}

void GuardController::OnPuzzleStateChanged(PuzzleState state) {
    if (state != READY) // a reset has already put them there
        Shooting::GuardController::OnPuzzleStateChanged(state);
}

COMPONENT(PuzzleStateController)
COMPONENT_AS(CountDown, Shooting::CountDown)
COMPONENT_AS(HitMiss, Shooting::HitMiss)
COMPONENT_AS(MovingPath, Shooting::SplinePath)
COMPONENT(CrossHair, OnShoot)
COMPONENT(Shoot)
COMPONENT(Guard, Idle, Run, Shoot)
COMPONENT(GuardController)

} // namespace com::Quarrow::bx::ChandigarhOutsideGateShootingMiniGame
