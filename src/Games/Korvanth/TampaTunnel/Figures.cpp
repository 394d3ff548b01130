/*
 * Moves the player's figure and the spiders through the maze with coroutines that play tweens and
 * look up tiles by their place. A click runs Step, which pushes a stone ahead if there is one and
 * then lets the tiles react to the figure. A pushed stone raises STONE_MOVED, on which running
 * spiders aim anew. The trigger under a spider counts it on the tiles and raises SPIDER_TILE_MOVE,
 * on which a resting figure checks its ways again. States that end a try stop figure and spiders,
 * and SHOW or LEVEL_START puts them back.
 */
#include "Figures.h"

namespace com::quarrow::ozc::tampatunnelpuzzle {

COMPONENT(DirectionControl)
COMPONENT(Player, OnDirectionClick)
COMPONENT(Spider)
COMPONENT(SpiderBound)

using enum PuzzleState;
using enum Direction;

// ---- The player's figure ----

void Player::OnPuzzleStateChanged(PuzzleState state) {
    // A figure that is stepping can skip this, since Step checks the directions when it ends.
    if (state == SPIDER_TILE_MOVE && mState == State::Resting)
        CheckAllDirections();
    if (state == SHOW || state == LEVEL_CLEARED || state == DIE || state == COMPLETED)
        Stop();
    if (state == SHOW || state == LEVEL_START)
        After(Game()->IsOpening() ? 1.1 : 0.1, [this] { Reset(); });
}

void Player::Reset() {
    mState = State::Resting;
    // Otherwise the first step of a new try would call PlayerExit on a tile of the last one.
    mTile = nullptr;
    Owner()->SetLocalPosition(startPositions.at(static_cast<size_t>(Game().As<PuzzleStateController>()->LevelIndex())));
    CheckAllDirections();
}

void Player::Stop() {
    mState = State::Away;
    mStep.Stop();
    TweensOf(Owner()).Kill();
    CheckAllDirections();
}

void Player::OnDirectionClick(Direction direction) {
    // Step relies on IsTileExist here: it uses the next tile, and the one beyond a stone, without
    // a null check.
    if (mState == State::Resting && Game()->TakesInput() && IsTileExist(direction))
        mStep = Schedule(Step(direction));
}

Routine Player::Step(Direction direction) {
    Puzzle::Lock busy = Game()->Busy();
    Ref<Tile> target = GetAdjacentTile(*Owner(), direction);
    mState = State::Stepping;
    CheckAllDirections();
    if (!Game().As<PuzzleStateController>()->HasPlayerMoved())
        Raise(PLAYER_START_MOVE);
    // The stone changes tiles before STONE_MOVED goes out, so that spiders looking for their
    // destination find it in its new place.
    if (target->HasStone()) {
        Puzzle::PlaySound(stoneMovemntAudio);
        target->MoveStone(*GetAdjacentTile(*target->Owner(), direction), moveDuration);
        Raise(STONE_MOVED);
    }
    Game()->sounds.PlayUnlessPlaying(playerMovementAudio);
    co_await Play(BoardMoveTo(Owner(), target->Owner()->BoardPosition(), moveDuration));
    // Set before the tiles react: if PlayerEnter ends the try, Stop sets Away, and a later Resting
    // would bring the figure back to life.
    mState = State::Resting;
    // Leaving comes before entering. If two plates share a door, the first shuts it and the second
    // opens it; the other way round, it would end up shut with the figure on a plate.
    if (mTile)
        mTile->PlayerExit();
    mTile = target;
    target->PlayerEnter();
    CheckAllDirections(); // last, because the tiles may end the try, or open and shut doors
}

void Player::CheckAllDirections() {
    for (auto [control, direction] : {std::pair(leftControl, LEFT), {rightControl, RIGHT}, {upControl, UP}, {downControl, DOWN}})
        SetShown(control, mState == State::Resting && IsTileExist(direction));
}

// Tiles may have any size, as long as the next one covers the place one unit away.
Ref<Tile> Player::GetAdjacentTile(const Object& from, Direction direction) const {
    return PieceAt<Tile>(Owner()->BoardToWorld(from.BoardPosition() + StepOf(direction)), {tileLayer});
}

bool Player::IsTileExist(Direction direction) const {
    Ref<Tile> next = GetAdjacentTile(*Owner(), direction);
    // Without a stone, the next tile only has to be open. A stone also needs an open tile beyond
    // it, with neither stone nor spider. An unfilled pool counts as open, so a stone can be pushed
    // in.
    if (!next || !next->HasStone())
        return next && next->IsOpen();
    Ref<Tile> beyond = GetAdjacentTile(*next->Owner(), direction);
    return beyond && beyond->IsOpen() && !beyond->HasStone() && !beyond->HasSpider();
}

// ---- Spiders ----

void Spider::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SHOW || state == LEVEL_START)
        Reset(state == SHOW ? 1 : 0);
    else if (state == STONE_MOVED)
        UpdateDestination();
    else if (state == LEVEL_CLEARED || state == DIE || state == COMPLETED)
        Stop();
}

void Spider::Stop() {
    LogInfo("Stop spider");
    mPatrol.Stop();
    mRun.Kill();
}

void Spider::Reset(float delay) {
    auto level = static_cast<size_t>(Game().As<PuzzleStateController>()->LevelIndex());
    if (level >= std::min(startPositions.size(), startDirections.size()))
        return;
    Owner()->SetLocalPosition(startPositions[level]);
    mCurrentDirection = startDirections[level];
    if (body && level < startRotation.size())
        body->SetLocalAngle(startRotation[level]);
    mPatrol = Schedule(Patrol(delay, level > 0));
}

Routine Spider::Patrol(float delay, bool turns) {
    static constexpr std::array<Direction, 4> cOpposites = {RIGHT, LEFT, DOWN, UP};
    co_await Seconds(delay);
    // At the first level the first pass leaves the body at its start angle. Later passes turn it
    // by 180 degrees, to match the direction reversed at the end of the pass before.
    for (;; turns = true) {
        if (turns && body)
            body->SetLocalAngle(body->LocalAngle() + 180);
        co_await Seconds(waiTime * 0.25f);
        // Looked up after the wait, because UpdateDestination ignores stones that move while no
        // run is on.
        mDestination = GetDestination();
        mRun = Play(BoardMoveTo(Owner(), mDestination, RunTime()));
        co_await mRun;
        mCurrentDirection = cOpposites.at(static_cast<size_t>(mCurrentDirection));
    }
}

// A stone has come into its way, or left it.
void Spider::UpdateDestination() {
    Vec2 destination = GetDestination();
    if (!mRun.IsRunning() || Distance(destination, mDestination) <= 0.01f)
        return;
    // Must be set before RunTime is called, which measures the distance left to mDestination.
    mDestination = destination;
    mRun.Change(Owner()->BoardPosition(), mDestination, RunTime());
}

// The last tile before a closed door or a stone. A gap in the maze doesn't stop it.
Vec2 Spider::GetDestination() const {
    static constexpr float cFar = 100;
    Vec2 end = Owner()->BoardPosition();
    const Vec2 from = Owner()->Position(), way = Owner()->BoardToWorld(end + StepOf(mCurrentDirection) * cFar) - from;
    // Relies on hits ordered from near to far. With tiles A, B and C ahead and a stone on C, end
    // moves to A, then to B, and the loop breaks at C. If the first hit blocks, the spider's own
    // place is the answer.
    for (const RayHit& hit : CollidersAlong(from, way, way.Length(), {tileLayer})) {
        Ref<Tile> tile = PieceOf(*hit.collider)->Get<Tile>();
        if (!tile || !tile->IsOpen() || tile->HasStone())
            break;
        end = tile->Owner()->BoardPosition();
    }
    return end;
}

// It always takes the time of one tile at least, so that it never jumps.
float Spider::RunTime() const {
    // With the default sizes, 3.84 units are 3 tiles and take 1.5 seconds; a distance of 0 still
    // takes 0.5.
    return tileMoveDuration * std::max(1, RoundToInt(Distance(Owner()->BoardPosition(), mDestination) / tileSize));
}

void Spider::OnOverlapStay(const Overlap& overlap) {
    Ref<Player> player = PieceOf(*overlap.other)->Get<Player>();
    // After DIE the figure is Away, so a touch that goes on costs no second life. A figure in the
    // middle of a step can still be caught.
    if (!player || !player->IsAlive() || !Game()->IsRunning())
        return;
    Puzzle::PlaySound(spiderCollisionAudio);
    Raise(DIE);
}

void SpiderBound::Count(const Overlap& overlap, int change) {
    if (Ref<Tile> tile = PieceOf(*overlap.other)->Get<Tile>()) {
        // With two spiders on a tile, it stays closed to stones until both have left. The count
        // changes before the state is raised, because the Player reads HasSpider when it hears it.
        tile->CountSpider(change);
        Game()->Raise(SPIDER_TILE_MOVE);
    }
}

} // namespace com::quarrow::ozc::tampatunnelpuzzle
