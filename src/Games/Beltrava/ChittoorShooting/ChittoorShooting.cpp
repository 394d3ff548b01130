// Guards of a fruit market shoot at the player from behind their crates, and further waves come as they fall. A crosshair sways
// over the one whose turn it is, and the red button fires. One hit on the head kills, or several on the body. A player who has
// lost may try again. Solved when all have fallen.
// "Chittoor-ShootingMiniGame"
#include "App/Base/GameMessageKeys.h"
#include "Chapter/Props/Props.h"
#include "Games/Beltrava/Shooting/SingleAim.h"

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
    void MoveToGuard() override;
    void UpdateAim() override { m_CrossHair->Highlight(Aimed() != Shooting::HitZone::NONE); }
    Shooting::HitZone Aimed() const override { return ZoneUnder(*m_CrossHair); }
};

class Shoot : public Shooting::MagazineButton {
public:
    Ref<Skeleton> REQUIRED(m_HandSpineAnimation);

private:
    Ref<Skeleton> Hand() const override { return m_HandSpineAnimation; }
};

class HealthController : public Shooting::FramedHealth {
public:
    Ref<SoundClip> FIELD(m_SoundPlayerHurt);

private:
    void PlayHurtSound() override { Puzzle::PlaySound(m_SoundPlayerHurt); }
};

class Guard : public Shooting::HidingSentry {
public:
    Guard() { m_HideDelay = 1; }

private:
    void Begin() override;
};

class GuardController : public Shooting::WaveController {
public:
    GuardController() : WaveController({.wave = 0.1f, .guard = 0.11f}) {}

private:
    void Enter(Shooting::Guard& guard, bool ready) override;
};

void CrossHair::MoveToGuard() {
    m_MovingCrossHair->SetLocalPosition(m_GuardPositios[mCurrentGuardIndex]);
    if (mCurrentGuardIndex < m_Scales.size())
        m_MovingCrossHair->SetScale(m_Scales[mCurrentGuardIndex]);
    CarriedCrossHair::MoveToGuard();
}

// A guard who can't duck shoots from the start.
void Guard::Begin() {
    if (m_ReadyForAttack)
        ReadySoon();
    else if (m_Animator)
        return Duck();
    Shoot();
}

void GuardController::Enter(Shooting::Guard& guard, bool ready) {
    WaveController::Enter(guard, ready);
    guard.Idle();
}

COMPONENT(PuzzleStateController)
COMPONENT_AS(CountDown, Shooting::CountDown)
COMPONENT_AS(GameOverController, Shooting::GameOverController)
COMPONENT_AS(BloodPattern, Shooting::BloodPattern)
COMPONENT_AS(HitMiss, Shooting::HitMissAtCrossHair)
COMPONENT_AS(MovingPath, Shooting::SegmentPath)
COMPONENT(CrossHair, OnShoot)
COMPONENT_AS(BulletHud, Shooting::BulletHud)
COMPONENT(Shoot)
COMPONENT_AS(EnemyHealth, Shooting::EnemyHealth)
COMPONENT(HealthController, EnableHealth)
COMPONENT(Guard, Run, ShootOnce)
COMPONENT(GuardController)

} // namespace com::Quarrow::bx::ChittoorShootingMiniGame
