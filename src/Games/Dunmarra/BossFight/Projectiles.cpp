/*
 * Throws Doc's balls and times their arrival. After a short delay the manager spawns a ball as its
 * child and picks a place in the play rectangle; the ball flies there by itself, is destroyed, and
 * passes its last place to the net, which decides between catch and hit. Any child of the manager
 * is treated as a ball when they are cleared.
 */
#include "Projectiles.h"

#include "Net.h"

namespace DQ_CH8_SC4_PZ7_Boss_MiniGame {

COMPONENT(ProjectileMovementAndCollisionWithNet)
COMPONENT(BossProjectileManagerScript)

// ---- A ball ----

// Its tweens aim beyond the arrival, so it is still speeding towards the player when it is judged.
void ProjectileMovementAndCollisionWithNet::LaunchProjectile(Vec2 arrival) {
    static constexpr float cTime = 1; // seconds beyond the arrival
    const BossMinigameScriptableObject& data = *Game()->mMinigameData;
    const float flight = data._TimeTakenByProjectile, whole = flight + cTime;
    Owner()->SetAngle(0);
    Owner()->SetScale(data._InitLocalScaleOfProjectile);
    // With a flight of 2 seconds, whole is 3 and the target lies 1.5 times as far away. After 2 of
    // the 3 seconds the ball is exactly at the arrival.
    Play(LocalMoveTo(Owner(), Lerp(Owner()->LocalPosition(), arrival, whole / flight), whole, {.ease = Ease::Linear}));
    Play(ScaleTo(Owner(), Lerp(Owner()->Scale(), data._FinalLocalScaleOfProjectile, whole / flight), whole,
                 {.ease = Ease::InQuad}));
    After(flight, [this] { OnComplete(); });
}

void ProjectileMovementAndCollisionWithNet::OnComplete() {
    Ref<DragOnNet> net = Game()->mNetDragScript;
    const Vec2 place = Owner()->LocalPosition();
    DestroyProjectile();
    net->CheckWhetherProjectileHitNet(place);
}

// ---- All of them ----

Routine BossProjectileManagerScript::ThrowProjectileAfterDelay(float timeScale) {
    Puzzle::PlaySound(Game()->m_BossShootingProjectileSound, 0.3f);
    co_await Seconds(0.5 / timeScale);
    ThrowProjectile();
}

void BossProjectileManagerScript::ThrowProjectile() {
    // Checked after the delay, since the catching may have ended meanwhile.
    if (!Game()->WantsProjectiles())
        return;
    auto ball = Spawn(mDocEnergyBallPrefab, Owner(), Game()->mMinigameData->_DocEnergyBallSpawningLocalPos);
    ball->LaunchProjectile(NextArrival());
    SetOrder(ball->Get<SpriteRenderer>(), currentSortingOrderOfProjectile--);
}

// Two balls in a row never arrive in the same third.
Vec2 BossProjectileManagerScript::NextArrival() {
    const Box area = Game()->mMinigameData->PlayRectangle();
    // Adding 1 or 2 and wrapping at 3 leads from zone 2 to 0 or 1, but never back to 2.
    mLastZone = (mLastZone + Random::Int(1, 3)) % 3;
    const float across = (mLastZone + Random::Float()) / 3;
    return {Lerp(area.min.x, area.max.x, across), Random::Float(area.min.y, area.max.y)};
}

void BossProjectileManagerScript::DestroyProjectiles() {
    for (const Ref<Object>& ball : Owner()->Children())
        ball->Destroy();
}

void BossProjectileManagerScript::ShowPlayerDamage() {
    Schedule(ShowFor(mPlayerDamage, 0.3));
    Game()->mNetDragScript->Shake();
}

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
