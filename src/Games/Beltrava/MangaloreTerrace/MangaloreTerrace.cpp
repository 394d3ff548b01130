// Smugglers on a terrace shoot at the player, and further waves of them come as they fall; some duck behind the parapet and come
// up to shoot. A crosshair sways over the one whose turn it is, and the red button fires. One hit on the head kills, or several
// on the body. A player who has lost may try again. Solved when all have fallen. "Mangalore-TerraceShootingMinigame"
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"

namespace com::Quarrow::bx::MangaloreTerraceShootingMiniGame {

class PuzzleStateController : public Shooting::SingleAimGallery {
public:
    PuzzleStateController() : SingleAimGallery("Mangalore-TerraceShootingMinigame") {}
};

class Guard : public Shooting::Gunman {
public:
    std::vector<Ref<Collider>> REQUIRED(m_HitColliders);

    Guard() { mAimsAnew = true; }

private:
    std::vector<Ref<Collider>> HitAreas() const override { return m_HitColliders; }
    void Begin() override;
};

class GuardController : public Shooting::GuardController {
public:
    GuardController() {
        mWaveDelay = 0.5f;
        mGuardDelay = 0.55f;
    }
};

// All others just stand there until it is their turn.
void Guard::Begin() {
    if (m_ReadyForAttack || m_HideAndShoot)
        Gunman::Begin();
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
COMPONENT(Guard, Run, ShootOnce)
COMPONENT(GuardController, Shoot)

} // namespace com::Quarrow::bx::MangaloreTerraceShootingMiniGame
