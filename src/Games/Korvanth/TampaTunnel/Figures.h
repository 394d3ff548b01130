#pragma once
// Who walks in the maze.
#include "Maze.h"

namespace com::quarrow::ozc::tampatunnelpuzzle {

// A button that steps the figure. It shows only while there is a way.
class DirectionControl : public Component, public PointerClickHandler {
public:
    Direction FIELD(direction);
    Event<Direction> FIELD(OnDirectionClick); // calls OnDirectionClick of the Player

private:
    void OnPointerClick(PointerEvent&) override { OnDirectionClick.Raise(direction); }
};

class Player : public StateListener<PuzzleState> {
public:
    Ref<Object> FIELD(leftControl), FIELD(rightControl), FIELD(upControl), FIELD(downControl);
    float FIELD(moveDuration);               // seconds for a step, and for a stone's
    std::vector<Vec2> FIELD(startPositions); // where it starts in each level
    LayerMask FIELD(tileLayer);
    Ref<SoundClip> FIELD(stoneMovemntAudio), FIELD(playerMovementAudio);

    void OnDirectionClick(Direction direction);
    bool IsAlive() const { return mState != State::Away; }

private:
    enum class State { Away, Resting, Stepping }; // it is Away between two tries

    void OnPuzzleStateChanged(PuzzleState state) override;
    void Reset();
    void Stop();
    Routine Step(Direction direction);
    void CheckAllDirections();
    Ref<Tile> GetAdjacentTile(const Object& from, Direction direction) const;
    bool IsTileExist(Direction direction) const;

    State mState = State::Away;
    Ref<Tile> mTile;
    RoutineTicket mStep;
};

// Patrols to and fro on a straight line, as far as doors and stones let it. Touching it is deadly.
class Spider : public StateListener<PuzzleState>, public OverlapHandler {
public:
    Ref<Object> FIELD(body);
    std::vector<Direction> FIELD(startDirections); // where it faces at the start of each level
    std::vector<Vec2> FIELD(startPositions);       // where it starts in each level. Without both, it stays where it is
    std::vector<float> FIELD(startRotation); // degrees of the body. After the first level, it turns round before it sets out
    float FIELD(tileSize, 1.28f);            // the size of a tile in the board's units, also in a maze that is scaled
    float FIELD(tileMoveDuration, 0.5f);     // seconds
    float FIELD(waiTime, 1);                 // seconds; a quarter of it passes before each run
    LayerMask FIELD(tileLayer);
    Ref<SoundClip> FIELD(spiderCollisionAudio);

    void OnOverlapEnter(const Overlap& overlap) override { OnOverlapStay(overlap); }
    void OnOverlapStay(const Overlap& overlap) override; // a touch that begins in a pause counts after it

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Reset(float delay);
    void Stop();
    Routine Patrol(float delay, bool turns);
    void UpdateDestination();
    Vec2 GetDestination() const;
    float RunTime() const;

    Direction mCurrentDirection = Direction::LEFT;
    Vec2 mDestination;
    RoutineTicket mPatrol;
    TweenTicket mRun;
};

// On a trigger that lies over the tiles under a spider. No stone can be pushed there.
class SpiderBound : public Piece<PuzzleStateController>, public OverlapHandler {
public:
    void OnOverlapEnter(const Overlap& overlap) override { Count(overlap, 1); }
    void OnOverlapLeave(const Overlap& overlap) override { Count(overlap, -1); }

private:
    void Count(const Overlap& overlap, int change);
};

} // namespace com::quarrow::ozc::tampatunnelpuzzle
