// Three warders on the stair of a prison shoot at the player, who fights them one after another. A crosshair sways over the one
// whose turn it is, and the red button fires. One hit on the head kills, or several on the body. A player who has lost may try
// again. Solved when all have fallen.
// "LoniPrisonStair-ShootingMiniGame"
#include "Games/Beltrava/Shooting/SingleAim.h"

namespace com::Quarrow::bx::LoniPrisonStairShootingMiniGame {

class PuzzleStateController : public Shooting::SingleAimGallery {
public:
    PuzzleStateController() : SingleAimGallery("LoniPrisonStair-ShootingMiniGame") {}
};

class CountDown : public Shooting::CountDown {};
class GameOverController : public Shooting::GameOverController {};
class BloodPattern : public Shooting::BloodPattern {};
class HitMiss : public Shooting::HitMiss {};
class MovingPath : public Shooting::ReversiblePath {};
class CrossHair : public Shooting::CarriedCrossHair {};
class BulletHud : public Shooting::BulletHud {};
class Shoot : public Shooting::ReloadingButton {};
class EnemyHealth : public Shooting::EnemyHealth {};
class HealthController : public Shooting::CryingHealth {};
class GuardController : public Shooting::GuardController {};

class Guard : public Shooting::Sentry {
public:
    std::vector<Ref<Collider>> REQUIRED(m_HitColliders);

    void Stop() override;

private:
    std::vector<Ref<Collider>> HitAreas() const override { return m_HitColliders; }
    void Begin() override;
};

// All of them shoot from the start.
void Guard::Begin() {
    if (m_ReadyForAttack)
        ReadyToAttack(true);
    Shoot();
}

void Guard::Stop() {
    Sentry::Stop();
    m_SkeletonAnimation->_Speed = 0;
}

COMPONENT(PuzzleStateController)
COMPONENT(CountDown)
COMPONENT(GameOverController)
COMPONENT(BloodPattern)
COMPONENT(HitMiss)
COMPONENT(MovingPath)
COMPONENT(CrossHair, OnShoot)
COMPONENT(BulletHud)
COMPONENT(Shoot)
COMPONENT(EnemyHealth)
COMPONENT(HealthController)
COMPONENT(Guard, Run, Shoot)
COMPONENT(GuardController, Shoot)

} // namespace com::Quarrow::bx::LoniPrisonStairShootingMiniGame
