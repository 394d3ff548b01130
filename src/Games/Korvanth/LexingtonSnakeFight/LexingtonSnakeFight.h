#pragma once
// The fight with the giant snake. In each round mantras appear and vanish one by one, and the player taps them on scrolls in the
// order in which they vanished. A right round hurts the snake; after a wrong one it strikes. Solved when the snake has no health
// left; when the player has none, a tap on the message begins again. "Lexington-Monstermini-game"
#include "Engine/Core/Time/Called.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/HealthBar.h"
#include "Games/Mechanics/RetryOffer.h"

namespace com::quarrow::ozc::lexingtonmonsterpuzzle {

class MantraController;

class HealthController : public Component {
public:
    Ref<SpriteRenderer> FIELD(snakeHealth), FIELD(playerHealth); // bars whose drawn widths tell the health
    int FIELD(totalLevels, 5);                                   // right rounds that beat the snake
    int FIELD(playerChances, 3);                                 // wrong ones that beat the player
    float FIELD(healthDamageDuration, 0.25f);                    // seconds

    void SetUp();
    void SmootUpdateSize(const HealthBar& health) { Play(health.Follow(healthDamageDuration, {.ease = Ease::InOutSine})); }

    HealthBar snake, player;
};

// The Animator beside it leads through each of the snake's moves, and its clips call the operations.
class SnakeController : public Piece<Puzzle> {
public:
    Ref<SoundClip> FIELD(sndSnakeHit), FIELD(sndSnakeAttack);
    Ref<Skeleton> REQUIRED(snakeAnimation), FIELD(glowAnimation);
    std::string FIELD(idleAnimation), FIELD(attackAnimation), FIELD(hitAnimation), FIELD(glowAttack), FIELD(glowHit);

    void PlayAttackAnimation() { snakeAnimation->Set(attackAnimation); }
    void PlayAttackSound() { Game()->sounds.Play(sndSnakeAttack); }
    void PlayGlowAttack();
    void PlayGlowHit();
    void PlayHitAnimation();
    void OnAttackAnimationCompleted() { blowLanded(); }
    void OnHitAnimationCompleted() { blowLanded(); }
    void OnAnimationCompleted();

    void Rest();
    void Begin(const std::string& move); // "angry" or "hit"
    void Freeze() { snakeAnimation->_Speed = 0; }
    void Die();

    Called blowLanded, moveEnded; // of the last move

private:
    void Idle();
};

// The scepter wakes the snake.
class ScepterHolder : public Component {
public:
    Ref<Object> FIELD(scepter);
    float FIELD(scepterPlaceDelay, 1); // seconds
};

class PuzzleStateController : public Puzzle {
public:
    Ref<Object> FIELD(win); // the picture of the victory

    PuzzleStateController();
    void ResetGame() override;
    void OnMessageTapped();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { SetShown(win, false); }
    void Paused(bool paused) override;
    void Solved() override;

    void BeginFight(float delay);
    Routine Fight(float delay);

    Ref<HealthController> mHealth;
    Ref<MantraController> mRounds;
    Ref<SnakeController> mSnake;
    Ref<ScepterHolder> mScepter;
    RetryOffer mRetry;
    RoutineTicket mFight;
    bool mIsScepterPlaced = false;
};

// The collider beside it takes the tap on the message of a lost fight.
class MessageController : public Piece<PuzzleStateController>, public PointerClickHandler {
public:
    Ref<Object> FIELD(m_FailedMessage);

private:
    void OnPointerClick(PointerEvent&) override { Game()->OnMessageTapped(); }
};

} // namespace com::quarrow::ozc::lexingtonmonsterpuzzle
