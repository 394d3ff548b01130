// Smugglers on a terrace shoot at the player, and further waves of them come as they fall; some duck behind the parapet and come
// up to shoot. A crosshair sways over the one whose turn it is, and the red button fires. One hit on the head kills, or several
// on the body. A player who has lost may try again. Solved when all have fallen. "Mangalore-TerraceShootingMinigame"
#include "Games/Beltrava/Shooting/SingleAim.h"

namespace com::Quarrow::bx::MangaloreTerraceShootingMiniGame {

class PuzzleStateController : public Shooting::SingleAimGallery {
public:
    PuzzleStateController() : SingleAimGallery("Mangalore-TerraceShootingMinigame") {}
};

class Guard : public Shooting::HidingSentry {
private:
    void Begin() override;
};

class GuardController : public Shooting::WaveController {
public:
    GuardController() : WaveController({.wave = 0.5f, .guard = 0.55f}) {}
};

void Guard::Begin() {
    if (m_ReadyForAttack) {
        ReadySoon();
        Shoot();
    } else if (m_HideAndShoot) {
        Duck();
    }
}

COMPONENT(PuzzleStateController)
COMPONENT_AS(CountDown, Shooting::CountDown)
COMPONENT_AS(GameOverController, Shooting::GameOverController)
COMPONENT_AS(BloodPattern, Shooting::BloodPattern)
COMPONENT_AS(HitMiss, Shooting::HitMissAtCrossHair)
COMPONENT_AS(MovingPath, Shooting::ReversiblePath)
COMPONENT_AS(CrossHair, Shooting::CarriedCrossHair, OnShoot)
COMPONENT_AS(BulletHud, Shooting::BulletHud)
COMPONENT_AS(Shoot, Shooting::ReloadingButton)
COMPONENT_AS(EnemyHealth, Shooting::EnemyHealth)
COMPONENT_AS(HealthController, Shooting::CryingHealth)
COMPONENT(Guard, Run, ShootOnce)
COMPONENT(GuardController, Shoot)

} // namespace com::Quarrow::bx::MangaloreTerraceShootingMiniGame
