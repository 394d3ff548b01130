#pragma once
#include "BossFight.h"

namespace DQ_CH8_SC4_PZ7_Boss_MiniGame {

// One of Doc's balls. It grows as it comes, and on its arrival the net either catches it or not.
class ProjectileMovementAndCollisionWithNet : public Piece<BossMinigameManager> {
public:
    void LaunchProjectile(Vec2 arrival);

private:
    void OnComplete();
    void DestroyProjectile() { Owner()->Destroy(); }
};

// Throws the balls, which are its children, and shows that Ana is hit.
class BossProjectileManagerScript : public Piece<BossMinigameManager> {
public:
    Ref<ProjectileMovementAndCollisionWithNet> REQUIRED(mDocEnergyBallPrefab);
    Ref<Object> FIELD(mPlayerDamage);
    int FIELD(currentSortingOrderOfProjectile); // each ball lies behind the one before it

    void ThrowProjectileCoroutineStart(float timeScale) { Schedule(ThrowProjectileAfterDelay(timeScale)); }
    void ThrowProjectile();
    void DestroyProjectiles();
    void ShowPlayerDamage();

private:
    Routine ThrowProjectileAfterDelay(float timeScale);
    Vec2 NextArrival();

    int mLastZone = 0; // the left, middle or right third
};

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
