#pragma once
// Ana's last fight, against Doc. After a countdown, each of four levels has three stages: the player drags a net to catch Doc's
// balls until all its nodes are lit, then draws the symbol on Doc's chest through the nodes, and Ana's scythe strikes.
// Missed balls and Doc's slashes cost Ana health; without any, a screen offers another try. Solved by the fourth strike.
// "DQ_CH8_SC4_PZ7_Boss_MiniGame"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/HealthBar.h"
#include "Games/Mechanics/RetryOffer.h"

namespace DQ_CH8_SC4_PZ7_Boss_MiniGame {

class BossProjectileManagerScript;
class DragOnNet;

enum class GameState { EnemyAttackAndNetDrag, DrawPatternOnNet, NONE }; // what drags do: they move the net, or draw on it

struct SolutionForOneLevel {
    std::vector<int> FIELD(_Sol); // the nodes of a symbol, in the order of its stroke
};

class BossMinigameScriptableObject : public DataAsset {
public:
    std::vector<SolutionForOneLevel> FIELD(_SolutionsForLevels); // by symbol
    float FIELD(_AcceptableDistFromNodeForSnappingFirstNode), FIELD(_AcceptableDistFromNodeForSnappingAfterFirstNode);
    Vec2 FIELD(_FOVTopLeftLimit), FIELD(_FOVBottomRightLimit); // where the net may be, and where the balls arrive
    Vec2 FIELD(_DocEnergyBallSpawningLocalPos);
    float FIELD(_TimeTakenByProjectile); // seconds
    Vec2 FIELD(_InitLocalScaleOfProjectile), FIELD(_FinalLocalScaleOfProjectile);
    float FIELD(_NetRadius);
    float FIELD(_AnaHealthDecreaseOnProjectileHittingHer), FIELD(_AnaHealthDecreaseOnWrongPatterns); // full health is 1
    float FIELD(_BossHealthDecreaseOnProjectileHittingHim);
    Vec2 FIELD(_NetPosExceptForBossProjectileStage);
    Vec2 FIELD(_AnaAttackParticleInitPos), FIELD(_AnaAttackParticleFinalPos);
    Vec2 FIELD(_HandsToSymbolParticleInitPosLeft), FIELD(_HandsToSymbolParticleFinalPosLeft);
    Vec2 FIELD(_HandsToSymbolParticleInitPosRight), FIELD(_HandsToSymbolParticleFinalPosRight);

    Box PlayRectangle() const {
        return {{_FOVTopLeftLimit.x, _FOVBottomRightLimit.y}, {_FOVBottomRightLimit.x, _FOVTopLeftLimit.y}};
    }
};

class BossMinigameManager : public Puzzle {
public:
    Ref<Object> REQUIRED(_BG); // the net is dragged in its frame
    Ref<BossMinigameScriptableObject> REQUIRED(mMinigameData);
    Ref<DragOnNet> REQUIRED(mNetDragScript);
    Ref<BossProjectileManagerScript> REQUIRED(mProjectileManager);
    Ref<Skeleton> REQUIRED(mBossAnim);
    Ref<Object> REQUIRED(mLeftHandWithScythe), REQUIRED(LineFromScytheToBoss);
    Ref<SpriteRenderer> REQUIRED(mBossHealthBarImage), REQUIRED(mAnaHealthBarImage), REQUIRED(mPatternDrawTimerImage);
    Ref<Object> FIELD(mBossIcon), FIELD(mAnaIcon), FIELD(mTimerIcon);
    Ref<Label> REQUIRED(m_Countdown);
    Ref<Object> FIELD(m_CountdownBG);
    Ref<Object> FIELD(mGameLoseScreen);
    Ref<SoundClip> FIELD(m_BossSlashingSound), FIELD(m_BossShootingProjectileSound);
    Ref<SoundClip> FIELD(m_BossGettingStunnedSoundLevels1To3), FIELD(m_BossGettingDestroyedSoundLevel4);
    Ref<SoundClip> FIELD(m_PlayerDefendingSoundWithNet), FIELD(m_PlayerGettingDamagedSound), FIELD(m_ScepterFiringSound);

    BossMinigameManager();
    void TryAgainTapped();

    // ---- For the net and the balls ----
    bool TakesDrags(GameState state) const { return TakesInput() && _GameState == state; }
    bool WantsProjectiles() const { return TakesDrags(GameState::EnemyAttackAndNetDrag); }
    SHOWN(WantsProjectiles);
    int CurrentSymbol() const;
    SHOWN(CurrentSymbol);
    float PatternSeconds() const;
    void HurtAna(float by);
    bool IsAnaBeaten() const { return mAnaHealth.IsEmpty(); }
    void PlayBoss(const std::string& animation, float speed = 1, bool loop = false);
    Routine EndOfDrags() {
        co_await Until([this] { return _GameState == GameState::NONE; });
    }

    GameState _GameState = GameState::NONE;
    SHOWN(_GameState);
    int _TurnInGrade = 0; // the place of the present symbol in its grade's order. After the last one, the first follows

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Paused(bool) override;
    void ShowSolved() override;
    void Solved() override;

    Routine Fight(bool isTryAgain);
    Routine BeginFight(bool isTryAgain);
    Routine CatchBalls();
    Routine AttackCycle();
    Routine AttackBoss();
    Routine SwingScythe();
    Routine NextLevel();
    void Lose();

    void DrawOrderOfSymbols();
    bool IsLastLevel() const;
    void OnBossAnimationCompleted(std::string animation);
    void ShowHealthBars(bool shown);

    int mLevel = 0;
    std::vector<std::vector<int>> mSymbolOrders; // by grade
    HealthBar mBossHealth, mAnaHealth;
    RetryOffer mRetry;
};

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
