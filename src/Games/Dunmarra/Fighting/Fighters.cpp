/*
 * Shows the fighters' states and plays their strikes and hits. Each ShowState runs the shared part
 * first and then tidies the fighter's own effects, so strikes and hits begin with it and switch on
 * what they need afterwards. Attack ends once the shot has arrived, and the fight then awaits the
 * other's ReduceHealth. InitValues must come first, since it ties the health to its bar and
 * records the places that later moves start from.
 */
#include "Games/Dunmarra/Fighting/Fighters.h"

#include "Games/Dunmarra/Fighting/Fight.h"

namespace Games::Fighting {

using enum FighterState;

void Fighter::InitValues() {
    mStartPosition = idle ? idle->LocalPosition() : Vec2{};
    mHealth = HealthBar::Scaled(healthImg, 100);
}

void Fighter::SetHealth(float value, float seconds) {
    // The value changes at once and only the bar takes its time, so Health is already the new one
    // for code that runs right after a hit.
    mHealth.Set(value);
    Play(mHealth.Follow(seconds));
}

void Fighter::ShowState(FighterState state) {
    // The names stand in the order of FighterState, whose value is the index; a new state needs
    // its entry here too.
    std::string animation =
        std::array{idle_animation, attack_animation, damagedanimation, deadanimation}[static_cast<int>(state)];
    if (skeletonAnimation && !animation.empty())
        skeletonAnimation->Set(animation, {.loop = state == IDLE});
}

void Fighter::TakeHit(Ref<SoundClip> cry) {
    ShowState(HITTED);
    // Only whole points are taken off: 12.7 costs 12, and 100 becomes 88. So health stays a whole
    // number, which the fight's exact lookup of rounds by health depends on.
    SetHealth(Health() - std::trunc(healthtoreduce), 0.5f);
    Puzzle::PlaySound(cry);
}

void Fighter::Bob(float by, float seconds) {
    // IDLE is shown again and again, and a bob that is already running must not get a second one
    // on top.
    if (!idle || TweensOf(idle).Exists())
        return;
    Play(LocalMoveYTo(idle, mStartPosition.y + by, seconds, {.loops = -1, .loop = Loop::BackAndForth}));
}

void Fighter::RemovePower(Ref<Object> power) {
    if (!power)
        return;
    power->SetActive(false);
    power->SetScale(0);
}

// ---- The player ----

void Player::ShowState(FighterState state) {
    Fighter::ShowState(state);
    if (state != IDLE)
        return;
    Bob(-y, idlesmooth);
    SetShown(brokenCompass, false);
    SetShown(playerattackParticle->Owner(), false);
    compasspivot->SetLocalAngle(0);
}

Routine Player::Attack() {
    ShowState(ATTACK);
    Ref<Object> shot = playerattackParticle->Owner();
    shot->SetBoardPosition(compasspivot->BoardPosition());
    shot->SetActive(true);
    playerattackParticle->Play();
    Puzzle::PlaySound(Game()->playerattack);
    co_await Play(LocalTurnTo(compasspivot, compassAngletoRotate, othersmooth));
    co_await Play(BoardMoveTo(shot, womanAttacktarget->BoardPosition(), attackPowerspeed));
    shot->SetActive(false);
}

Routine Player::ReduceHealth() {
    TakeHit(Game()->playerdamage);
    // The overlay shows the health lost: 75 left gives 0.25, and 0 gives 1. The cap matters when a
    // hit takes the health below zero.
    Play(FadeTo(Game()->bloodOverlay, std::min(1 - Health() / 100, 1.f), 0.5f));
    SetShown(brokenCompass, Health() <= 0);
    co_await Seconds(attackedanimdelay);
}

void Player::OnDeactivateWhenSkip() { RemovePower(EntryOf(powersPivot, whichPower)); }

// ---- The woman ----

void Woman::InitValues() {
    Fighter::InitValues();
    mParticlesStartPosition = attackParticleeffect->Owner()->LocalPosition();
}

void Woman::ShowState(FighterState state) {
    Fighter::ShowState(state);
    // A strike may be cut off while she is frozen, so each change of state sets her animation
    // going again.
    Freeze(false);
    SetShown(attackParticleeffect->Owner(), false);
    if (state == IDLE)
        SetShown(powerballpivot, false);
}

Routine Woman::Attack() {
    ShowState(ATTACK);
    Ref<Object> shot = attackParticleeffect->Owner();
    Puzzle::PlaySound(Game()->ghostlaugh);
    shot->SetLocalPosition(mParticlesStartPosition);
    shot->SetActive(true);
    attackParticleeffect->Play();
    // With the default delay of 0.5 she moves for 0.5 seconds, stands frozen for 0.5, and moves
    // for another 0.3 before the shot flies.
    co_await Seconds(attackdelay);
    Freeze(true);
    co_await Seconds(attackdelay);
    Freeze(false);
    co_await Seconds(attackdelay - 0.2f);
    Puzzle::PlaySound(Game()->headlesswomanattack);
    co_await Play(BoardMoveTo(shot, playerAttacktarget->BoardPosition(), attackspeed));
    shot->SetActive(false);
}

Routine Woman::ReduceHealth() {
    TakeHit(Game()->headlesswomandamage);
    // After the last hit there is no pause, so the fight is completed at once.
    if (Health() > 0)
        co_await Seconds(damageanimdelay);
}

void Woman::Freeze(bool frozen) {
    if (skeletonAnimation)
        skeletonAnimation->_Speed = frozen ? 0 : 1;
}

} // namespace Games::Fighting
