// Smugglers on a terrace shoot at the player, and further waves of them come as they fall; some duck behind the parapet and come
// up to shoot. A crosshair sways over the one whose turn it is, and the red button fires. One hit on the head kills, or several
// on the body. A player who has lost may try again. Solved when all have fallen. "Mangalore-TerraceShootingMinigame"
#include "Games/Beltrava/Shooting/SingleAim.h"

namespace com::Quarrow::bx::MangaloreTerraceShootingMiniGame {

class PuzzleStateController : public Shooting::SingleAimGallery {
public:
    PuzzleStateController() : SingleAimGallery("Mangalore-TerraceShootingMinigame") {}
};

class CountDown : public Shooting::CountDown {};
class GameOverController : public Shooting::GameOverController {};
class BloodPattern : public Shooting::BloodPattern {};
class HitMiss : public Shooting::HitMissAtCrossHair {};
class MovingPath : public Shooting::ReversiblePath {};
class CrossHair : public Shooting::CarriedCrossHair {};
class BulletHud : public Shooting::BulletHud {};
class Shoot : public Shooting::ReloadingButton {};
class EnemyHealth : public Shooting::EnemyHealth {};
class HealthController : public Shooting::CryingHealth {};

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
COMPONENT(Guard, Run, ShootOnce)
COMPONENT(GuardController, Shoot)

} // namespace com::Quarrow::bx::MangaloreTerraceShootingMiniGame
