// Three warders on the stair of a prison shoot at the player, who fights them one after another. A crosshair sways over the one
// whose turn it is, and the red button fires. One hit on the head kills, or several on the body. A player who has lost may try
// again. Solved when all have fallen.
// "LoniPrisonStair-ShootingMiniGame"
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"

namespace com::Quarrow::bx::LoniPrisonStairShootingMiniGame {

class PuzzleStateController : public Shooting::SingleAimGallery {
public:
    PuzzleStateController() : SingleAimGallery("LoniPrisonStair-ShootingMiniGame") {}
};

class Guard : public Shooting::Gunman {
public:
    std::vector<Ref<Collider>> REQUIRED(m_HitColliders);

    Guard() { mReadyDelay = 0; }
    void Stop() override;

private:
    std::vector<Ref<Collider>> HitAreas() const override { return m_HitColliders; }
};

void Guard::Stop() {
    Gunman::Stop();
    m_SkeletonAnimation->_Speed = 0;
}

COMPONENT(PuzzleStateController)
COMPONENT_AS(CountDown, Shooting::CountDown)
COMPONENT_AS(GameOverController, Shooting::GameOverController)
COMPONENT_AS(BloodPattern, Shooting::BloodPattern)
COMPONENT_AS(HitMiss, Shooting::HitMiss)
COMPONENT_AS(MovingPath, Shooting::SegmentPath)
COMPONENT_AS(CrossHair, Shooting::CarriedCrossHair, OnShoot)
COMPONENT_AS(BulletHud, Shooting::BulletHud)
COMPONENT_AS(Shoot, Shooting::MagazineButton)
COMPONENT_AS(EnemyHealth, Shooting::EnemyHealth)
COMPONENT_AS(HealthController, Shooting::HealthController)
COMPONENT(Guard, Run, Shoot)
COMPONENT_AS(GuardController, Shooting::GuardController, Shoot)

} // namespace com::Quarrow::bx::LoniPrisonStairShootingMiniGame
