#pragma once
// The fight with the giant snake. In each round mantras appear and vanish one by one, and the player taps them on scrolls in the
// order in which they vanished. A right round hurts the snake; after a wrong one it strikes. Solved when the snake has no health
// left; when the player has none, a tap on the message begins again. "Lexington-Monstermini-game"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/HealthBar.h"
#include "Games/Mechanics/RetryOffer.h"

namespace com::quarrow::ozc::lexingtonmonsterpuzzle {

enum class PuzzleState {
    INIT,
    SHOW,
    PAUSE,
    RESUME,
    SCEPTER_PLACED,
    MANTRAA_ENTRY,
    READY,
    SNAKE_HIT,
    SNAKE_HIT_COMPLETE,
    SNAKE_ATTACK,
    SNAKE_ATTACK_COMPLETE,
    COMPLETED,
    LOST,
    RESTART
};

class PuzzleStateController : public StateController<PuzzleState> {
public:
    Ref<Object> FIELD(win); // the picture of the victory

    PuzzleStateController();
    void ResetGame() override { ResetPuzzle(); }

private:
    bool SetUp() override;
    void ShowReset() override { SetShown(win, false); }
    void Solved() override;
    void ResetPuzzle();
    void OnState(PuzzleState state);
};

class HealthController : public StateListener<PuzzleState> {
public:
    Ref<SpriteRenderer> FIELD(snakeHealth), FIELD(playerHealth); // bars whose drawn widths tell the health
    int FIELD(totalLevels, 5);                                   // right rounds that beat the snake
    int FIELD(playerChances, 3);                                 // wrong ones that beat the player
    float FIELD(healthDamageDuration, 0.25f);                    // seconds

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Hit() { Schedule(TakeOne(&mSnake, PuzzleState::COMPLETED)); }
    void Attack() { Schedule(TakeOne(&mPlayer, PuzzleState::LOST)); }
    void Complete();
    Routine TakeOne(HealthBar* health, PuzzleState whenEmpty);
    TweenTicket SmootUpdateSize(const HealthBar& health);

    HealthBar mSnake, mPlayer;
};

// The Animator beside it leads through each of the snake's moves, and its clips call the operations.
class SnakeController : public StateListener<PuzzleState> {
public:
    Ref<SoundClip> FIELD(sndSnakeHit), FIELD(sndSnakeAttack);
    Ref<Skeleton> REQUIRED(snakeAnimation), FIELD(glowAnimation);
    std::string FIELD(idleAnimation), FIELD(attackAnimation), FIELD(hitAnimation), FIELD(glowAttack), FIELD(glowHit);

    void PlayAttackAnimation() { snakeAnimation->Set(attackAnimation); }
    void PlayAttackSound() { Game()->sounds.Play(sndSnakeAttack); }
    void PlayGlowAttack();
    void PlayGlowHit();
    void PlayHitAnimation();
    void OnAttackAnimationCompleted();
    void OnHitAnimationCompleted() { Raise(PuzzleState::SNAKE_HIT_COMPLETE); }
    void OnAnimationCompleted();

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Idle();

    bool mIsReadyToAttack = false; // its first strike, before any round, is only a threat
};

// The scepter wakes the snake.
class ScepterHolder : public StateListener<PuzzleState> {
public:
    Ref<Object> FIELD(scepter);
    float FIELD(scepterPlaceDelay, 1); // seconds

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    Routine PlaceScepter(float delay);

    RoutineTicket mScepterPlacing;
};

// The collider beside it takes the tap on the message of a lost fight.
class MessageController : public StateListener<PuzzleState>, public PointerClickHandler {
public:
    Ref<Object> FIELD(m_FailedMessage);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerClick(PointerEvent&) override;

    RetryOffer mRetry;
};

} // namespace com::quarrow::ozc::lexingtonmonsterpuzzle
