#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/HealthBar.h"

namespace Games::Fighting {

class Fight;

enum class FighterState { IDLE, ATTACK, HITTED, DIE };

class Fighter : public Piece<Fight> {
public:
    float FIELD(healthtoreduce, 25);
    Ref<Object> REQUIRED(healthImg);
    Ref<Object> FIELD(idle); // the part that bobs up and down
    float FIELD(y);          // units by which it bobs
    Ref<Skeleton> FIELD(skeletonAnimation);
    std::string FIELD(idle_animation), FIELD(attack_animation), FIELD(damagedanimation), FIELD(deadanimation);

    virtual void InitValues();
    virtual void ShowState(FighterState state);
    virtual Routine Attack() = 0;       // until the shot has arrived
    virtual Routine ReduceHealth() = 0; // until the fight can go on
    virtual void OnDeactivateWhenSkip() {}
    float Health() const { return mHealth.Left(); }
    SHOWN(Health);
    void Recover() { mHealth.Set(100); } // doesn't move the bar
    void SetHealth(float value, float seconds = 0);

protected:
    void TakeHit(Ref<SoundClip> cry);
    void Bob(float by, float seconds);
    static void RemovePower(Ref<Object> power);

private:
    HealthBar mHealth;
    Vec2 mStartPosition; // where the part that bobs is at the start
};

class Player : public Fighter {
public:
    float FIELD(idlesmooth, 1);     // seconds, of a bob
    float FIELD(othersmooth, 0.5f); // seconds, of the compass's turn
    Ref<Object> REQUIRED(compasspivot);
    float FIELD(compassAngletoRotate);
    Ref<Object> FIELD(brokenCompass);
    std::vector<Ref<Object>> FIELD(powersPivot);
    int FIELD(whichPower); // the one that a skip hides
    Ref<Particles> REQUIRED(playerattackParticle);
    Ref<Object> REQUIRED(womanAttacktarget);
    float FIELD(attackPowerspeed, 0.58f); // seconds, of the shot's flight
    float FIELD(attackedanimdelay, 0.5f);

    void ShowState(FighterState state) override;
    Routine Attack() override;
    Routine ReduceHealth() override;
    void OnDeactivateWhenSkip() override;
};

class Woman : public Fighter {
public:
    Ref<Object> FIELD(powerballpivot);
    Ref<Particles> REQUIRED(attackParticleeffect);
    Ref<Object> REQUIRED(playerAttacktarget);
    float FIELD(attackdelay, 0.5f); // seconds, of each step of her wind-up
    float FIELD(attackspeed, 0.4f); // seconds, of the shot's flight
    float FIELD(damageanimdelay, 0.9f);

    void InitValues() override;
    void ShowState(FighterState state) override;
    Routine Attack() override;
    Routine ReduceHealth() override;

private:
    void Freeze(bool frozen);

    Vec2 mParticlesStartPosition;
};

} // namespace Games::Fighting
