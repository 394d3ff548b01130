#pragma once
#include "Engine/Core/Time/Path.h"
#include "GridPositionsData.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

// The snake's way: clockwise round a rectangle with rounded corners, from where the head starts.
Path SnakeLoopOf(const GridPositionsData& level);

// One piece of the snake. It counts its distance along the loop, so all keep their spacing at any frame rate.
class SnakeSegmentManager : public Piece<TrapPassageMinigameManager> {
public:
    float FIELD(m_Speed, 1); // units a second
    Ref<Object> FIELD(m_Head), FIELD(m_Body), FIELD(m_Tail);

    void Init(int segmentIndex, int sortingOrder);
    void Frame() override;

    int m_SegmentIndex = 0; // 0 is the head

private:
    void Advance(double distance);

    Path mLoop;
    double mDistance = 0;
};

// Keeps a segment's hole of light upright while the segment turns.
class SnakeSegmentMaskScript : public Component {
public:
    void LateFrame() override { Owner()->SetAngle(0); }
};

// Its patrol is a clip.
class GolemManager : public Component {
public:
    Ref<Animator> REQUIRED(_PatrolAnimator);

    void Init(int id);
    void Freeze() { _PatrolAnimator->_Speed = 0; }

    int _ID = 0;
};

// Falls straight down, and is removed at the end.
class FireBallManager : public Piece<TrapPassageMinigameManager> {
public:
    void Frame() override;
};

// Drops a fireball at each interval, for as long as the try lasts.
class FireBallThrowerManager : public Piece<TrapPassageMinigameManager> {
public:
    Ref<FireBallManager> FIELD(Pf_FireBall); // if there is none, nothing is thrown
    float FIELD(m_SpeedOfFireBalls);         // units a second

    void StartThrowingFireBalls() { Schedule(Throw()); } // the first comes one interval later

private:
    Routine Throw();
};

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
