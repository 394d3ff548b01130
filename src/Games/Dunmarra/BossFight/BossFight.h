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

enum class GameState { EnemyAttackAndNetDrag, DrawPatternOnNet, AttackBoss, NONE };
enum class PuzzleState {
    INIT,
    RESET,
    PAUSE,
    RESUME,
    BOSS_PROJECTILE_TO_PATTERN_DRAW_TRANSITION,
    DRAW_PATTERN_TO_ATTACK_BOSS_TRANSITION,
    LEVEL_COMPLETED,
    GAME_LOSE,
    SKIP,
    COMPLETED
};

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

    Event<PuzzleState> _OnStateChange;

    BossMinigameManager();
    void TryAgainTapped();

    // ---- For the net and the balls ----
    bool WantsProjectiles() const { return _GameState == GameState::EnemyAttackAndNetDrag && TakesInput(); }
    SHOWN(WantsProjectiles);
    int CurrentSymbol() const;
    SHOWN(CurrentSymbol);
    float PatternSeconds() const;
    void HurtAna(float by);
    bool IsAnaBeaten() const { return mAnaHealth.IsEmpty(); }
    void PlaySliceAnim() { mBossAnim->Set("attack_scythe"); }
    void PlaySymbolChangeAnim() { mBossAnim->Set("hands_down"); }
    void PlayBossSlashSound() { PlaySound(m_BossSlashingSound); }
    void PlayBossGettingStunnedSoundLevels1To3() { PlaySound(m_BossGettingStunnedSoundLevels1To3); }
    void PlayBossGettingDestroyedSoundLevel4() { PlaySound(m_BossGettingDestroyedSoundLevel4); }
    void PlayPlayerDefendingSoundWithNet() { PlaySound(m_PlayerDefendingSoundWithNet); }
    void PlayBossShootingProjectileSound() { PlaySound(m_BossShootingProjectileSound, 0.3f); }
    void PlayScepterFiringSound() { PlaySound(m_ScepterFiringSound); }
    void PlayPlayerGettingDamagedSound() { PlaySound(m_PlayerGettingDamagedSound); }

    GameState _GameState = GameState::NONE;
    SHOWN(_GameState);
    int _TurnInGrade = 0; // the place of the present symbol in its grade's order. After the last one, the first follows

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Paused(bool paused) override { _OnStateChange.Raise(paused ? PuzzleState::PAUSE : PuzzleState::RESUME); }
    void ShowSolved() override { _OnStateChange.Raise(PuzzleState::SKIP); }
    void Solved() override;

    void PuzzleStateManager(PuzzleState state);
    Routine BeginFight(bool isTryAgain);
    Routine BossStart(bool isTryAgain);
    Routine AttackCycle();
    Routine AfterBossProjectile();
    Routine AfterDrawPattern();
    Routine SwingScythe();
    Routine AttackBoss();
    Routine AfterAttackBoss();
    void Lose();

    void DrawOrderOfSymbols();
    bool IsLastLevel() const;
    void PlayBoss(const std::string& animation, float speed = 1, bool loop = false);
    void OnBossAnimationCompleted(std::string animation);
    void ShowHealthBars(bool shown);
    void EndFight();

    int mLevel = 0;
    std::vector<std::vector<int>> mSymbolOrders; // by grade
    HealthBar mBossHealth, mAnaHealth;
    RetryOffer mRetry;
    RoutineTicket mAttackCycle;
};

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
