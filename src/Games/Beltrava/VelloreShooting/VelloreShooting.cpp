// Guards of an old fort shoot at the player from its walls, and further waves come as they fall. A crosshair sways over the one
// whose turn it is, and the red button fires. One hit on the head kills, or several on the body. A player who has lost may try
// again. Solved when all have fallen. "Vellore-ShootingMinigame"
#include "Games/Beltrava/Shooting/SingleAim.h"

namespace com::Quarrow::bx::VelloreShootingMiniGame {

class PuzzleStateController : public Shooting::SingleAimGallery {
public:
    PuzzleStateController() : SingleAimGallery("Vellore-ShootingMinigame") {}
};

class MovingPath : public Shooting::SegmentPath {
public:
    bool FIELD(m_ReversePath); // whether it begins backwards

    void Realign(float seconds, bool reverse);

private:
    bool IsReversed() const override { return mIsReversed.value_or(m_ReversePath); }

    std::optional<bool> mIsReversed; // what the last Realign wanted
};

// A shot hits what is under the ring, not the centre. The ring moves backwards over the second and the third guard.
class CrossHair : public Shooting::CarriedCrossHair {
    Shooting::HitZone Aimed() const override { return ZoneUnder(*m_CrossHair); }
    void Realign() override;
};

class Shoot : public Shooting::MagazineButton {
public:
    Ref<Skeleton> REQUIRED(m_HandSpineAnimation);
    Ref<SoundClip> FIELD(m_reloadclip);

private:
    Ref<Skeleton> Hand() const override { return m_HandSpineAnimation; }
    Ref<SoundClip> ReloadSound() const override { return m_reloadclip; }
};

class HealthController : public Shooting::FramedHealth {
public:
    Ref<SoundClip> FIELD(m_Playerhurtsound);

private:
    void PlayHurtSound() override { CryLater(m_Playerhurtsound); }
};

class Guard : public Shooting::VanishingSentry {
public:
    std::vector<Ref<Collider>> REQUIRED(m_Colliders);

private:
    std::vector<Ref<Collider>> HitAreas() const override { return m_Colliders; }
    void Begin() override;
};

class GuardController : public Shooting::WaveController {
public:
    GuardController() : WaveController({.wave = 1.2f, .guard = 1.25f}) {}
};

void MovingPath::Realign(float seconds, bool reverse) {
    mIsReversed = reverse;
    SegmentPath::Realign(seconds);
}

void CrossHair::Realign() {
    if (m_MoveCrossHair)
        m_CrossHair->Get<MovingPath>()->Realign(m_GuradTransitionDuration, mCurrentGuardIndex < 3);
    if (m_MoveCrossHairCenter)
        m_CrossHairCenter->Get<MovingPath>()->Realign(m_GuradTransitionDuration, false);
}

void Guard::Begin() {
    if (m_ReadyForAttack)
        ReadySoon();
    Shoot();
}

COMPONENT(PuzzleStateController)
COMPONENT_AS(CountDown, Shooting::CountDown)
COMPONENT_AS(GameOverController, Shooting::GameOverController)
COMPONENT_AS(BloodPattern, Shooting::BloodPattern)
COMPONENT_AS(HitMiss, Shooting::HitMissAtCrossHair)
COMPONENT(MovingPath)
COMPONENT(CrossHair, OnShoot)
COMPONENT_AS(BulletHud, Shooting::BulletHud)
COMPONENT(Shoot)
COMPONENT_AS(EnemyHealth, Shooting::EnemyHealth)
COMPONENT(HealthController, EnableHealth)
COMPONENT(Guard, Run)
COMPONENT(GuardController)

} // namespace com::Quarrow::bx::VelloreShootingMiniGame
