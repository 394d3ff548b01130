/*
 * Runs the catching game through states that its parts raise and listen to. A firefly that lands
 * in the lantern raises FIRE_FLY_CAUGHT; the lantern counts it and raises COMPLETE when full,
 * while the swarm is renewed if none is left. Letting go of the lantern raises LOST, and the
 * controller restarts after resetDelay. SHOW and RESUME both empty the lantern, but only SHOW
 * clears the swarm.
 */
#include "ColoradoFireflies.h"

namespace com::quarrow::ozc::coloradocatchingfirefliespuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Firefly, RePosition)
COMPONENT(FirefliesController)
COMPONENT(Lantern, PlayCollectionSound)

using enum PuzzleState;

bool PuzzleStateController::SetUp() {
    OnStateChange.Listen(this, &PuzzleStateController::React);
    Ref<Lantern> lantern = FindOnBoard<Lantern>(*Owner());
    // CountCatch divides by fireflyToCaught, so zero must not get through.
    return (lantern && lantern->fireflyToCaught > 0) || WrongData("it needs a lantern with a fireflyToCaught above 0");
}

void PuzzleStateController::ResetGame() {
    // In SHOW nothing has been caught or lost yet, so there is nothing to reset.
    if (CurrentState() != SHOW)
        StateController::ResetGame();
}

void PuzzleStateController::React(PuzzleState state) {
    if (state == LOST)
        mRestart = After(resetDelay, [this] { Restart(); });
    if (state == PAUSE) // its end begins a new attempt
        mRestart.Stop();
}

// ---- A firefly ----

Vec2 Firefly::RandomScreenPosition() const {
    // The place may lie up to one unit outside the area; Wander then leads it back.
    const Vec2 most = screenMoveRange + Vec2{1, 1};
    return {Random::Float(-most.x, most.x), Random::Float(-most.y, most.y)};
}

// It looks to the left, unless it is mirrored.
void Firefly::Wander() {
    const Vec2 place = Owner()->LocalPosition();
    Vec2 scale = Owner()->Scale();
    // A positive scale.x means a step to the left. Beyond the right edge place.x is positive, so
    // the firefly turns left, and beyond the left edge the other way.
    if (std::abs(place.x) > screenMoveRange.x) // back into the area
        scale.x = std::copysign(scale.x, place.x);
    Owner()->SetScale(scale);
    float rise = Random::Float(-localMoveRange.y, localMoveRange.y);
    if (std::abs(place.y) > screenMoveRange.y)
        rise = place.y > 0 ? -localMoveRange.y : localMoveRange.y;
    Move(place + Vec2{scale.x > 0 ? -localMoveRange.x : localMoveRange.x, rise}, false);
}

void Firefly::Move(Vec2 target, bool fast) {
    if (mIsTrapped)
        return;
    // Only one tween may move the firefly. When it completes it calls Wander, which calls Move
    // again, so the wandering goes on by itself.
    TweensOf(Owner()).Kill();
    Play(LocalMoveTo(Owner(), target, fast ? fastMoveDuration : moveDuration, {.complete = [this] { Wander(); }}));
}

void Firefly::OnOverlapEnter(const Overlap& overlap) {
    Ref<Lantern> lantern = PieceOf(*overlap.other)->Get<Lantern>();
    if (!lantern || mIsTrapped)
        return;
    // Any collider of the lantern scares it away, but only a trigger can catch it.
    RePosition();
    if (!overlap.other->_IsTrigger)
        return;
    const Vec2 place = lantern->Owner()->BoardPosition();
    if (mWasJustTouched)
        return Trapped(place);
    // With the defaults, a firefly still in reach 0.5 seconds after the touch is caught. One that
    // got away and is touched again within 1 second is caught at once; after that, a touch counts
    // as a first one.
    mWasJustTouched = mIsInReach = true;
    After(trapDelay, [this] { mWasJustTouched = false; });
    After(timeToTrap, [this, place] {
        if (mIsInReach)
            Trapped(place);
    });
}

void Firefly::OnOverlapLeave(const Overlap& overlap) {
    if (PieceOf(*overlap.other)->Get<Lantern>())
        mIsInReach = false;
}

void Firefly::Trapped(Vec2 place) {
    // The timer and a second touch can both get here, but a firefly may count only once.
    if (std::exchange(mIsTrapped, true))
        return;
    TweensOf(Owner()).Kill();
    // It holds copies of what it needs, as the firefly is destroyed before the state is raised.
    // That order matters because FirefliesController then asks whether any are left.
    auto land = [game = Game(), firefly = Owner()] {
        firefly->Destroy();
        game->Raise(FIRE_FLY_CAUGHT);
    };
    Play(BoardMoveTo(Owner(), place, moveInLanternDuration, {.complete = land}));
}

// ---- All of them ----

void FirefliesController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SHOW || state == COMPLETE || state == LOST)
        Remove();
    // After a pause the lantern is empty, but only the free ones fly on: they may be too few to fill it.
    const bool goesOn = state == SHOW || state == RESUME || state == FIRE_FLY_CAUGHT;
    // IsSolved keeps a new swarm from appearing if the last catch has already completed the game.
    if (goesOn && Fireflies().empty() && !Game()->IsSolved())
        Spawn();
}

void FirefliesController::Spawn() {
    for (int i = 0; i < firflyCount; i++) {
        Ref<Firefly> firefly = Games::Spawn(fireflyPrefab, Owner());
        firefly->Owner()->SetScale({Random::Int(0, 2) == 1 ? -1.0f : 1.0f, 1});
        firefly->Owner()->SetLocalPosition(firefly->RandomScreenPosition());
    }
}

void FirefliesController::Remove() {
    for (const Ref<Firefly>& firefly : Fireflies())
        firefly->Owner()->Destroy();
}

// ---- The lantern ----

void Lantern::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    // INIT comes before the first SHOW, which puts the lantern back to this place.
    case INIT: mInitialPosition = Owner()->LocalPosition(); break;
    case SHOW:
    case RESUME: ResetLantern(); break;
    case FIRE_FLY_CAUGHT: CountCatch(); break;
    case COMPLETE:
        mOffset.reset();
        mIsPuzzleRunning = false;
        Show(std::ssize(glowSprites));
        Play(LocalMoveTo(Owner(), winPosition, winMoveDuration));
        break;
    case LOST: mIsPuzzleRunning = false; break;
    case PAUSE: mOffset.reset(); break; // a finger that is lifted under the screen loses nothing
    }
}

void Lantern::ResetLantern() {
    Owner()->SetLocalPosition(mInitialPosition);
    mOffset.reset();
    mCaughtFireflies = 0;
    mIsPuzzleRunning = true;
    Show(0);
}

void Lantern::Show(int step) {
    // Steps count from 1 and entries from 0; step 0 asks for entry -1, the look of an empty
    // lantern.
    const GlowSprite look = EntryOf(glowSprites, step - 1);
    SetPicture(glowSpriteRenderer, look.Glow);
    SetPicture(fireflieSpriteRenderer, look.FireFlies);
}

void Lantern::CountCatch() {
    mCaughtFireflies++;
    PlayCollectionSound();
    // Whole division: if 10 are needed, the look changes at catches 3, 5, 8 and 10. Before the
    // first quarter the result is 0 and the empty look stays.
    if (int quarters = std::min(4 * mCaughtFireflies / fireflyToCaught, 4))
        Show(quarters);
    if (mCaughtFireflies >= fireflyToCaught)
        Raise(COMPLETE);
}

void Lantern::OnPointerDown(PointerEvent& event) {
    // Keeping the offset stops the lantern from jumping so that its middle is under the finger.
    if (mIsPuzzleRunning && Game()->TakesInput())
        mOffset = Owner()->BoardPosition() - event.board;
}

void Lantern::OnDrag(PointerEvent& event) {
    if (mOffset && mIsPuzzleRunning)
        Owner()->SetBoardPosition(event.board + *mOffset);
}

void Lantern::OnPointerUp(PointerEvent& event) {
    // Has to be read before the reset. A forced release, or one after PAUSE has cleared the
    // offset, doesn't lose the attempt.
    bool wasHeld = mOffset.has_value();
    mOffset.reset();
    if (wasHeld && !event.forced && mIsPuzzleRunning)
        Raise(LOST);
}

} // namespace com::quarrow::ozc::coloradocatchingfirefliespuzzle
