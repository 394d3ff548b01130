// Guards of an old fort shoot at the player from its walls, and further waves come as they fall. A crosshair sways over the one
// whose turn it is, and the red button fires. One hit on the head kills, or several on the body. A player who has lost may try
// again. Solved when all have fallen. "Vellore-ShootingMinigame"
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"

namespace com::Quarrow::bx::VelloreShootingMiniGame {

class PuzzleStateController : public Shooting::SingleAimGallery {
public:
    PuzzleStateController() : SingleAimGallery("Vellore-ShootingMinigame") {}
};

// A shot hits what is under the ring, not the centre. The ring moves backwards over the second and the third guard.
class CrossHair : public Shooting::CarriedCrossHair {
    Shooting::HitZone Aimed() const override { return ZoneUnder(*m_CrossHair); }
    void Move() override;
};

// The board has to say whether its last hit ends the fight.
class HealthController : public Shooting::HealthController {
public:
    HealthController() { m_DeadEvent = false; }
};

class Guard : public Shooting::Gunman {
public:
    std::vector<Ref<Collider>> REQUIRED(m_Colliders);

private:
    std::vector<Ref<Collider>> HitAreas() const override { return m_Colliders; }
};

class GuardController : public Shooting::GuardController {
public:
    GuardController() {
        mWaveDelay = 1.2f;
        mGuardDelay = 1.25f;
    }
};

void CrossHair::Move() {
    if (mCurrentGuardIndex > 0) {
        m_CrossHair->Get<Shooting::SegmentPath>()->m_ReversePath = mCurrentGuardIndex < 3;
        m_CrossHairCenter->Get<Shooting::SegmentPath>()->m_ReversePath = false;
    }
    CarriedCrossHair::Move();
}

COMPONENT(PuzzleStateController)
COMPONENT_AS(CountDown, Shooting::CountDown)
COMPONENT_AS(GameOverController, Shooting::GameOverController)
COMPONENT_AS(BloodPattern, Shooting::BloodPattern)
COMPONENT_AS(HitMiss, Shooting::HitMiss)
COMPONENT_AS(MovingPath, Shooting::SegmentPath)
COMPONENT(CrossHair, OnShoot)
COMPONENT_AS(BulletHud, Shooting::BulletHud)
COMPONENT_AS(Shoot, Shooting::MagazineButton)
COMPONENT_AS(EnemyHealth, Shooting::EnemyHealth)
COMPONENT(HealthController, EnableHealth)
COMPONENT(Guard, Run)
COMPONENT(GuardController)

} // namespace com::Quarrow::bx::VelloreShootingMiniGame
