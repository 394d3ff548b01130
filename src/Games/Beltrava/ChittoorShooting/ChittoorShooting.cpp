// Guards of a fruit market shoot at the player from behind their crates, and further waves come as they fall. A crosshair sways
// over the one whose turn it is, and the red button fires. One hit on the head kills, or several on the body. A player who has
// lost may try again. Solved when all have fallen.
// "Chittoor-ShootingMiniGame"
#include "App/Base/GameMessageKeys.h"
#include "Chapter/Props/Props.h"
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"

namespace com::Quarrow::bx::ChittoorShootingMiniGame {

class PuzzleStateController : public Shooting::SingleAimGallery {
public:
    PuzzleStateController() : SingleAimGallery("Chittoor-ShootingMiniGame", cButtonsBackLast, Buttons::Close) {}

private:
    void Opened() override { Observe(key_MiniGame_Started, &PuzzleStateController::OnPuzzleStart); }
    void OnPuzzleStart(std::string) { CloseHint(); }
};

// It jumps from guard to guard instead of gliding, and has another size for each.
class CrossHair : public Shooting::CarriedCrossHair {
public:
    std::vector<float> FIELD(m_Scales); // the scales of the carrier, by guard

private:
    void Move() override;
    void UpdateAim() override { m_CrossHair->Highlight(Aimed() != Shooting::HitZone::NONE); }
    Shooting::HitZone Aimed() const override { return ZoneUnder(*m_CrossHair); }
};

// The board has to say whether its last hit ends the fight.
class HealthController : public Shooting::HealthController {
public:
    HealthController() { m_DeadEvent = false; }
};

class Guard : public Shooting::Gunman {
public:
    std::vector<Ref<Collider>> REQUIRED(m_HitColliders);

    Guard() {
        m_HideDelay = 1;
        mAimsAnew = true;
    }
    void ResetGuard(bool ready) override;

private:
    std::vector<Ref<Collider>> HitAreas() const override { return m_HitColliders; }
};

class GuardController : public Shooting::GuardController {
public:
    GuardController() {
        mWaveDelay = 0.1f;
        mGuardDelay = 0.11f;
    }
};

void CrossHair::Move() {
    m_MovingCrossHair->SetLocalPosition(m_GuardPositios[mCurrentGuardIndex]);
    if (mCurrentGuardIndex < m_Scales.size())
        m_MovingCrossHair->SetScale(m_Scales[mCurrentGuardIndex]);
    CarriedCrossHair::Move();
}

void Guard::ResetGuard(bool ready) {
    Gunman::ResetGuard(ready);
    Idle(); // in place of his start animation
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
COMPONENT(Guard, Run, ShootOnce)
COMPONENT(GuardController)

} // namespace com::Quarrow::bx::ChittoorShootingMiniGame
