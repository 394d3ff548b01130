/*
 * Turns a dial after the finger in small steps, and asks after each one whether the stop is met.
 * Turn moves only the goal, FixedStep brings the dial nearer to it, and StopFollowing covers the
 * rest unless it is forced.
 */
#include "Games/Mechanics/SpringDial.h"

#include "Games/Base/Puzzle.h"

namespace Games {

static constexpr float cStepSeconds = 0.02f, cSpringSeconds = 0.5f;
static constexpr float cFinestTurn = 2; // degrees

void SpringDial::Follow() {
    mWay = mGoal = ShortestTurn(RestAngle(), Disc()->LocalAngle());
    mFollows = true;
}

bool SpringDial::StopFollowing(bool forced) {
    if (!forced)
        GoTo(mGoal);
    return std::exchange(mFollows, false);
}

void SpringDial::StandAt(float degrees) {
    // Adding the short way keeps whole turns: with the rest at 0 and a way of 370, standing at 15
    // gives 375.
    mWay += ShortestTurn(RestAngle() + mWay, degrees);
    Disc()->SetLocalAngle(degrees);
}

TweenTicket SpringDial::SpringBack() { return Play(LocalTurnTo(Disc(), -mWay, cSpringSeconds, {}, Engine::Turn::Relative)); }

void SpringDial::FixedStep() {
    if (mFollows && FindOnBoard<Puzzle>(*Owner())->IsRunning())
        GoTo(Approach(mWay, mGoal, lerpSpeed * cStepSeconds));
}

void SpringDial::GoTo(float way) {
    // A way of 5 degrees goes as 2, 2 and 1, so a big jump can't pass over the stop.
    while (mFollows && mWay != way) {
        mWay = MoveTowards(mWay, way, cFinestTurn);
        Disc()->SetLocalAngle(RestAngle() + mWay);
        mFollows = !MeetsStop();
    }
}

} // namespace Games
