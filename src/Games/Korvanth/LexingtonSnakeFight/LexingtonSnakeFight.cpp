/*
 * Runs the fight as a single routine that waits in turn for a round of mantras and for the snake's
 * animation. Fight starts a move on the SnakeController and resumes on its signals, which tell
 * when the blow lands and when the move is over. The answer decides whose health bar loses, and an
 * empty bar ends the loop in victory or in an offer to retry. LayOut starts the fight afresh, and
 * Solved shows the end of a won or skipped one.
 */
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

// ---- The fight ----

PuzzleStateController::PuzzleStateController()
    : Puzzle({.id = "Lexington-Monstermini-game", .hides = Buttons::Close, .pausesUnder = cAnyCover}) {}

bool PuzzleStateController::SetUp() {
    mHealth = Owner()->GetBelow<HealthController>();
    mRounds = Owner()->GetBelow<MantraController>();
    mSnake = Owner()->GetBelow<SnakeController>();
    mScepter = Owner()->GetBelow<ScepterHolder>(true);
    if (!mHealth || !mRounds || !mScepter || !mSnake || !mSnake->Get<Animator>())
        return WrongData("the board needs a HealthController, a MantraController, a ScepterHolder, and a SnakeController with an "
                         "Animator");
    if (mHealth->totalLevels < 1 || mHealth->playerChances < 1 || std::ssize(mRounds->mantraasLevelCount) < mHealth->totalLevels)
        return WrongData("it needs playerChances, and an entry of mantraasLevelCount for each of its totalLevels");
    // Only the first totalLevels entries have to be playable; a longer list passes.
    for (int count : mRounds->mantraasLevelCount | std::views::take(mHealth->totalLevels))
        if (!mRounds->CanDeal(count))
            return WrongData("a round of {} needs as many mantraSprites, cells and scrolls, and a mantra's Animator", count);
    mHealth->SetUp();
    if (Ref<MessageController> message = Owner()->GetBelow<MessageController>(true))
        mRetry = RetryOffer(message->m_FailedMessage, message->Area());
    return true;
}

void PuzzleStateController::LayOut() {
    mRetry.Withdraw();
    mRounds->Clear();
    mHealth->snake.Refill();
    mHealth->player.Refill();
    mSnake->Rest();
    SetShown(mScepter->scepter, true);
    BeginFight(mScepter->scepterPlaceDelay);
}

void PuzzleStateController::BeginFight(float delay) {
    mIsScepterPlaced = false;
    // The old routine has to stop first, or two of them would drive the same snake and rounds.
    mFight.Stop();
    mFight = Schedule(Fight(delay));
}

// The snake's first strike is only a threat. Then each round hurts one of the two, until that one has no health left.
Routine PuzzleStateController::Fight(float delay) {
    co_await Seconds(delay);
    mIsScepterPlaced = true;
    mSnake->Begin("angry");
    co_await mSnake->moveEnded;
    // Has no condition of its own: it ends at the break, when a bar is empty.
    for (int level = 0;;) {
        co_await mRounds->Play(level);
        const bool isRight = mRounds->IsRight();
        // Adds 1 for a right answer and 0 for a wrong one, so a lost round is played again at its
        // level. Right, wrong, right plays levels 0, 1, 1.
        level += isRight;
        mSnake->Begin(isRight ? "hit" : "angry");
        // The bar shrinks when the blow lands, not when the move starts.
        co_await mSnake->blowLanded;
        HealthBar& hurt = isRight ? mHealth->snake : mHealth->player;
        hurt.Lose();
        mHealth->SmootUpdateSize(hurt);
        // Leaves before the move has ended, as the last blow is followed by the snake's death or
        // its freezing instead of another round.
        if (hurt.IsEmpty())
            break;
        co_await mSnake->moveEnded;
    }
    co_await Seconds(mHealth->healthDamageDuration); // until the bar is seen to be empty
    if (mHealth->snake.IsEmpty())
        co_return Completed();
    // The routine ends here with the player beaten, and a new fight comes only with a restart.
    mSnake->Freeze();
    mRounds->Clear();
    mRetry.Make();
}

void PuzzleStateController::OnMessageTapped() {
    if (TakesInput() && mRetry.Accept())
        Restart();
}

// Does nothing during the opening delay, when the fight has barely been laid out.
void PuzzleStateController::ResetGame() {
    if (mIsScepterPlaced)
        Puzzle::ResetGame();
}

// Whoever looks away before the snake wakes gets a moment to look again.
void PuzzleStateController::Paused(bool paused) {
    // The whole delay starts over, half a second longer: 1 s becomes 1.5 s. Once the snake has
    // woken, a pause leaves the routine as it is.
    if (paused && !mIsScepterPlaced)
        BeginFight(mScepter->scepterPlaceDelay + 0.5f);
}

void PuzzleStateController::Solved() {
    mRetry.Withdraw();
    mRounds->Clear();
    if (mHealth->player.IsEmpty()) // a skip may follow a defeat
        mHealth->player.Refill();
    // After a victory the bar is empty already; a skip has to empty it here.
    mHealth->snake.Set(0);
    mHealth->SmootUpdateSize(mHealth->snake);
    mSnake->Die();
    SetShown(mScepter->scepter, true);
    After(1, [this] { SetShown(win, true); });
    UserGameData::TriggerChapterCompleteEvent();
}

// ---- Health ----

void HealthController::SetUp() {
    // A bar without a picture gets a width of 0 instead of a size read from nothing.
    snake = HealthBar::Sized(snakeHealth, totalLevels, snakeHealth ? snakeHealth->DrawnSize().x : 0);
    player = HealthBar::Sized(playerHealth, playerChances, playerHealth ? playerHealth->DrawnSize().x : 0);
}

// ---- The snake ----

void SnakeController::Rest() {
    Get<Animator>()->SetTrigger("idle");
    snakeAnimation->_Speed = 1;
    snakeAnimation->Owner()->SetActive(true);
    Idle();
}

void SnakeController::Begin(const std::string& move) {
    // Both signals are renewed before the trigger, so that what Fight awaits next belongs to this
    // move and not to the last.
    blowLanded = {};
    moveEnded = {};
    Get<Animator>()->SetTrigger(move);
}

void SnakeController::Die() {
    // Hides a glow that an interrupted attack may have left, before the death is triggered.
    Idle();
    Get<Animator>()->SetTrigger("die");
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

void SnakeController::OnAnimationCompleted() {
    // Comes before the signal, so that the idle loop can't replace a move that Fight starts on
    // being resumed.
    Idle();
    moveEnded();
}

void SnakeController::Idle() {
    snakeAnimation->Set(idleAnimation, {.loop = true});
    SetShown(glowAnimation, false);
}

} // namespace com::quarrow::ozc::lexingtonmonsterpuzzle
