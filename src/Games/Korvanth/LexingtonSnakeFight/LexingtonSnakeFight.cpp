#include "LexingtonSnakeFight.h"

#include "App/PlayerData/UserGameData.h"
#include "Mantras.h"

namespace com::quarrow::ozc::lexingtonmonsterpuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(HealthController)
COMPONENT(SnakeController, PlayAttackAnimation, PlayAttackSound, PlayGlowAttack, PlayGlowHit, PlayHitAnimation,
          OnAttackAnimationCompleted, OnHitAnimationCompleted, OnAnimationCompleted)
COMPONENT(ScepterHolder)
COMPONENT(MessageController)

using enum PuzzleState;

// ---- The fight ----

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Lexington-Monstermini-game", .hides = Buttons::Close, .pausesUnder = cAnyCover},
                      {.first = {INIT, SHOW}, .reset = {SHOW}, .replay = {SHOW}}) {}

bool PuzzleStateController::SetUp() {
    Ref<HealthController> health = Owner()->GetBelow<HealthController>();
    Ref<MantraController> rounds = Owner()->GetBelow<MantraController>();
    Ref<SnakeController> snake = Owner()->GetBelow<SnakeController>();
    if (!health || !rounds || !snake || !snake->Get<Animator>())
        return WrongData("the board needs a HealthController, a MantraController, and a SnakeController with an Animator");
    if (health->totalLevels < 1 || health->playerChances < 1 || std::ssize(rounds->mantraasLevelCount) < health->totalLevels)
        return WrongData("it needs playerChances, and an entry of mantraasLevelCount for each of its totalLevels");
    for (int count : rounds->mantraasLevelCount | std::views::take(health->totalLevels))
        if (!rounds->CanDeal(count))
            return WrongData("a round of {} needs as many mantraSprites, cells and scrolls, and a mantra's Animator", count);
    OnStateChange.Listen(this, &PuzzleStateController::OnState);
    return true;
}

void PuzzleStateController::ResetPuzzle() {
    if (CurrentState() != SHOW)
        Puzzle::ResetGame();
}

void PuzzleStateController::Solved() {
    After(1, [this] { SetShown(win, true); });
    UserGameData::TriggerChapterCompleteEvent();
}

void PuzzleStateController::OnState(PuzzleState state) {
    if (state == RESTART)
        After(0, [this] { Restart(); });
}

// ---- Health ----

void HealthController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT:
        mSnake = HealthBar::Sized(snakeHealth, totalLevels, snakeHealth ? snakeHealth->DrawnSize().x : 0);
        mPlayer = HealthBar::Sized(playerHealth, playerChances, playerHealth ? playerHealth->DrawnSize().x : 0);
        break;
    case SHOW:
        mSnake.Refill();
        mPlayer.Refill();
        break;
    case SNAKE_HIT_COMPLETE: Hit(); break;
    case SNAKE_ATTACK_COMPLETE: Attack(); break;
    case COMPLETED: Complete(); break;
    default: break;
    }
}

void HealthController::Complete() {
    if (mPlayer.IsEmpty()) // a skip may follow a defeat
        mPlayer.Refill();
    mSnake.Set(0);
    SmootUpdateSize(mSnake);
}

Routine HealthController::TakeOne(HealthBar* health, PuzzleState whenEmpty) {
    health->Lose();
    co_await SmootUpdateSize(*health);
    if (health->IsEmpty())
        Raise(whenEmpty);
}

TweenTicket HealthController::SmootUpdateSize(const HealthBar& health) {
    return Play(health.Follow(healthDamageDuration, {.ease = Ease::InOutSine}));
}

// ---- The snake ----

void SnakeController::OnPuzzleStateChanged(PuzzleState state) {
    Ref<Animator> animator = Get<Animator>();
    switch (state) {
    case SHOW:
        animator->SetTrigger("idle");
        snakeAnimation->_Speed = 1;
        snakeAnimation->Owner()->SetActive(true);
        Idle();
        mIsReadyToAttack = false;
        break;
    case SCEPTER_PLACED:
    case SNAKE_ATTACK: animator->SetTrigger("angry"); break;
    case MANTRAA_ENTRY: mIsReadyToAttack = true; break;
    case SNAKE_HIT: animator->SetTrigger("hit"); break;
    case COMPLETED:
        Idle();
        animator->SetTrigger("die");
        break;
    case LOST: snakeAnimation->_Speed = 0; break;
    default: break;
    }
}

void SnakeController::PlayGlowAttack() {
    SetShown(glowAnimation, true);
    if (glowAnimation)
        glowAnimation->Set(glowAttack);
}

void SnakeController::PlayGlowHit() {
    if (glowAnimation)
        glowAnimation->Set(glowHit);
}

void SnakeController::PlayHitAnimation() {
    snakeAnimation->Set(hitAnimation);
    Game()->sounds.Play(sndSnakeHit);
}

void SnakeController::OnAttackAnimationCompleted() {
    if (mIsReadyToAttack)
        Raise(SNAKE_ATTACK_COMPLETE);
}

void SnakeController::OnAnimationCompleted() {
    Idle();
    Raise(MANTRAA_ENTRY);
}

void SnakeController::Idle() {
    snakeAnimation->Set(idleAnimation, {.loop = true});
    SetShown(glowAnimation, false);
}

// ---- The scepter and the message ----

void ScepterHolder::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SHOW || state == COMPLETED)
        SetShown(scepter, true);
    if (state == SHOW) {
        mScepterPlacing = Schedule(PlaceScepter(scepterPlaceDelay));
    } else if (state == RESUME && mScepterPlacing.IsRunning()) { // the player gets a moment to look again
        mScepterPlacing.Stop();
        mScepterPlacing = Schedule(PlaceScepter(scepterPlaceDelay + 0.5f));
    }
}

Routine ScepterHolder::PlaceScepter(float delay) {
    co_await Seconds(delay);
    Raise(SCEPTER_PLACED);
}

void MessageController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT)
        mRetry = RetryOffer(m_FailedMessage, Area());
    else if (state == SHOW || state == COMPLETED)
        mRetry.Withdraw();
    else if (state == LOST)
        mRetry.Make();
}

void MessageController::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput() && mRetry.Accept())
        Raise(RESTART);
}

} // namespace com::quarrow::ozc::lexingtonmonsterpuzzle
