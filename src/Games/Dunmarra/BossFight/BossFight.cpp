/*
 * Runs the boss fight as one long routine, in which each level is a round: catch the balls, copy a
 * symbol, strike the boss. LayOut puts the state back and schedules Fight, which waits for each
 * phase before the next. mLevel and _TurnInGrade are shared by the phases and choose the speed,
 * the symbol and the time. The fight ends in Completed after the last level or in Lose, whose
 * offer leads through TryAgainTapped to a new LayOut.
 */
#include "BossFight.h"

#include "App/PlayerData/UserGameData.h"
#include "Games/Mechanics/Countdown.h"
#include "Net.h"
#include "Projectiles.h"

namespace DQ_CH8_SC4_PZ7_Boss_MiniGame {

DATA_ASSET(BossMinigameScriptableObject)
COMPONENT(BossMinigameManager, TryAgainTapped)

struct Level {
    float bossSpeed;
    int grade;
    float patternSeconds;
};
static constexpr std::array<Level, 4> cLevels = {{{1, 0, 10}, {1.2f, 1, 10}, {1.4f, 1, 9}, {1.55f, 2, 8}}};
// Level::grade is the index into the outer list. SetUp tests each symbol with CanAskFor, so a
// number added here needs its pattern on the board.
static const std::vector<std::vector<int>> cSymbolsOfGrades = {{8, 9, 10}, {0, 1, 2, 3}, {4, 5, 6}};

BossMinigameManager::BossMinigameManager()
    : Puzzle({.id = "DQ_CH8_SC4_PZ7_Boss_MiniGame",
              .completion = cButtonsBackLast,
              .hides = Buttons::Both,
              .resets = false,
              .pausesUnder = cAnyCover}) {}

bool BossMinigameManager::SetUp() {
    // This time is part of the pause between two throws in AttackCycle; a negative one could bring
    // that pause down to nothing.
    if (mMinigameData->_TimeTakenByProjectile <= 0)
        return WrongData("_TimeTakenByProjectile has to be above 0");
    for (int symbol : cSymbolsOfGrades | std::views::join)
        if (!mNetDragScript->CanAskFor(symbol))
            return WrongData("symbol {} needs one of mPatternsOnChest, and a _Sol of two or more different nodes", symbol);
    mBossHealth = HealthBar::Filled(mBossHealthBarImage);
    mAnaHealth = HealthBar::Filled(mAnaHealthBarImage);
    mRetry = RetryOffer(mGameLoseScreen);
    mBossAnim->_Completed.Listen(this, &BossMinigameManager::OnBossAnimationCompleted);
    return true;
}

void BossMinigameManager::LayOut() {
    const bool isTryAgain = !IsOpening(); // it has no other reset
    _GameState = GameState::NONE;
    mLevel = _TurnInGrade = 0;
    DrawOrderOfSymbols();
    mRetry.Withdraw();
    mBossHealth.Refill();
    mAnaHealth.Refill();
    // At the opening the bars stay hidden until BeginFight has counted down; on a new try they are
    // there at once.
    ShowHealthBars(isTryAgain);
    mNetDragScript->ClearUp();
    // Lose leaves the boss standing at speed 0.
    mBossAnim->_Speed = 1;
    Schedule(Fight(isTryAgain));
}

void BossMinigameManager::ShowReset() { ShowAll(mNetDragScript->_Hearts, true); }

// The flash of a hit doesn't stand there during a pause.
void BossMinigameManager::Paused(bool) { SetShown(mProjectileManager->mPlayerDamage, false); }

void BossMinigameManager::ShowSolved() {
    mNetDragScript->ClearUp();
    mProjectileManager->DestroyProjectiles();
    mBossHealth.Set(0);
    mBossHealth.Show();
}

void BossMinigameManager::Solved() {
    UserGameData::TriggerChapterCompleteEvent();
    mBossAnim->_Speed = 0;
    mRetry.Withdraw();
    ShowAll({mLeftHandWithScythe, LineFromScytheToBoss, mNetDragScript->_RightHandWithNet}, false);
}

void BossMinigameManager::TryAgainTapped() {
    // The order matters: while no input is taken, the offer isn't accepted and stays open.
    if (!TakesInput() || !mRetry.Accept())
        return;
    Vec2 net = mNetDragScript->Owner()->LocalPosition();
    Restart();
    mNetDragScript->Owner()->SetLocalPosition(net); // it stays where the player has held it
}

int BossMinigameManager::CurrentSymbol() const {
    const std::vector<int>& symbols = mSymbolOrders.at(cLevels[mLevel].grade);
    // The remainder starts the order again when a grade lasts longer than its symbols: with 4
    // symbols, turn 4 asks for the first once more.
    return symbols[_TurnInGrade % symbols.size()];
}

float BossMinigameManager::PatternSeconds() const { return cLevels[mLevel].patternSeconds; }

void BossMinigameManager::HurtAna(float by) {
    mAnaHealth.Lose(by);
    mAnaHealth.Show();
    mProjectileManager->ShowPlayerDamage();
}

// ---- The fight, from its countdown to its end ----

Routine BossMinigameManager::Fight(bool isTryAgain) {
    co_await BeginFight(isTryAgain);
    while (true) {
        co_await CatchBalls();
        // Ana's health is looked at twice: here, so that a beaten Ana skips the copying, and after
        // it, so that a defeat during the copying counts before the boss is struck.
        if (!IsAnaBeaten()) {
            co_await Seconds(1);
            co_await mNetDragScript->CopySymbol();
        }
        if (IsAnaBeaten())
            co_return Lose();
        co_await AttackBoss();
        if (IsLastLevel())
            co_return Completed();
        co_await NextLevel();
    }
}

Routine BossMinigameManager::BeginFight(bool isTryAgain) {
    Lock busy = Busy();
    co_await ShowCountdown(m_Countdown, {.with = {m_CountdownBG, m_Countdown->Owner()}});
    // Gives up the lock before the routine ends, so it doesn't cover the last half second before
    // the first throw.
    busy = {};
    ShowHealthBars(true);
    _GameState = GameState::EnemyAttackAndNetDrag;
    co_await Seconds(0.25);
    if (isTryAgain)
        PlayBoss("idle", 0.5f);
    co_await Seconds(0.25);
}

Routine BossMinigameManager::CatchBalls() {
    // AttackCycle has no end of its own; it has to be stopped through its ticket when the drags
    // are over.
    RoutineTicket attacks = Schedule(AttackCycle());
    co_await EndOfDrags();
    attacks.Stop();
}

Routine BossMinigameManager::AttackCycle() {
    const float speed = cLevels[mLevel].bossSpeed;
    while (true) {
        PlayBoss("attack", speed);
        mProjectileManager->ThrowProjectileCoroutineStart(speed);
        // The pause shrinks with the level. If a projectile takes 1 second, the first level waits
        // 0.55 * (0.5 / 1 + 1) = 0.825 seconds, the last 0.4 * (0.5 / 1.55 + 1), about 0.53.
        co_await Seconds((0.55 - 0.05 * mLevel) * (0.5 / speed + mMinigameData->_TimeTakenByProjectile));
    }
}

Routine BossMinigameManager::AttackBoss() {
    Lock busy = Busy();
    if (IsLastLevel())
        Announce(Announce::HudOff);
    SetShown(mNetDragScript->_RightHandWithNet, false);
    co_await SwingScythe();
    if (!IsLastLevel())
        PlaySound(m_BossGettingStunnedSoundLevels1To3);
    PlayBoss("take_hit2");
    co_await Seconds(1.5);
    mLeftHandWithScythe->SetActive(false);
    co_await Seconds(0.45);
    if (IsLastLevel()) {
        PlaySound(m_BossGettingDestroyedSoundLevel4);
        PlayBoss("defeat_staggering");
        co_await Seconds(1.7);
    }
    mBossHealth.Lose(mMinigameData->_BossHealthDecreaseOnProjectileHittingHim);
    mBossHealth.Show();
}

Routine BossMinigameManager::SwingScythe() {
    mLeftHandWithScythe->SetLocalAngle(0);
    mLeftHandWithScythe->SetActive(true);
    // The last strike left the line at its final position, so it goes back before it is shown.
    LineFromScytheToBoss->SetLocalPosition(mMinigameData->_AnaAttackParticleInitPos);
    LineFromScytheToBoss->SetActive(true);
    co_await Play(LocalTurnTo(mLeftHandWithScythe, -15, 1, {.ease = Ease::Linear}));
    PlaySound(m_ScepterFiringSound);
    // This turn isn't waited for: the scythe swings back in 0.2 seconds while the line is under
    // way for 0.7.
    Play(LocalTurnTo(mLeftHandWithScythe, 0, 0.2f, {.ease = Ease::Linear}));
    co_await Play(LocalMoveTo(LineFromScytheToBoss, mMinigameData->_AnaAttackParticleFinalPos, 0.7f, {.ease = Ease::Linear}));
    LineFromScytheToBoss->SetActive(false);
}

Routine BossMinigameManager::NextLevel() {
    Lock busy = Busy();
    mLevel++;
    // Levels of one grade go on through its order, and a new grade begins at its first symbol.
    // With mLevel going from 1 to 2 the grade stays 1 and the turn becomes 1; from 2 to 3 the
    // grade changes and the turn is 0.
    _TurnInGrade = cLevels[mLevel].grade == cLevels[mLevel - 1].grade ? _TurnInGrade + 1 : 0;
    co_await Seconds(1);
    // AttackBoss hid the net for the strike; the next round needs it again.
    SetShown(mNetDragScript->_RightHandWithNet, true);
    _GameState = GameState::EnemyAttackAndNetDrag;
}

void BossMinigameManager::Lose() {
    CancelPending();
    PlayBoss("attack", 0);
    mNetDragScript->ClearUp();
    ShowAll(mNetDragScript->_Hearts, false);
    ShowHealthBars(false);
    mRetry.Make();
}

// ---- Small steps ----

void BossMinigameManager::DrawOrderOfSymbols() {
    // Shuffles a fresh copy, grade by grade, so symbols never move to another grade and
    // cSymbolsOfGrades keeps its order.
    mSymbolOrders = cSymbolsOfGrades;
    for (std::vector<int>& symbols : mSymbolOrders)
        Random::Shuffle(symbols);
}

bool BossMinigameManager::IsLastLevel() const { return mLevel + 1 == std::ssize(cLevels); }

void BossMinigameManager::PlayBoss(const std::string& animation, float speed, bool loop) {
    mBossAnim->_Speed = speed;
    mBossAnim->Set(animation, {.loop = loop});
}

void BossMinigameManager::OnBossAnimationCompleted(std::string animation) {
    // Only this animation leads on to the idle loop; the end of another one changes nothing here.
    if (animation == "hands_down")
        PlayBoss("idle", 1, true);
}

void BossMinigameManager::ShowHealthBars(bool shown) {
    ShowAll<SpriteRenderer>({mBossHealthBarImage, mAnaHealthBarImage}, shown);
    ShowAll({mBossIcon, mAnaIcon}, shown);
}

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
