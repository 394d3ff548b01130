#pragma once
// A stick holds the plank that blocks the way. The player taps the explorer, who kicks the plank; each kick fills the bar by a
// step. With the last one the stick falls, and it is solved. "Newyork-WoodPlankPuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/ProgressBar.h"

namespace com::quarrow::ozc::newyorkwoodplankpuzzle {

enum class PuzzleState { INIT, RESET, KICK, STICK_DROP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();
};

class PlayerKick : public StateListener<PuzzleState>, public PointerClickHandler {
public:
    Ref<Skeleton> REQUIRED(kickAnimation);
    std::string FIELD(animationName);
    int FIELD(hitRequired, 5);
    Ref<SoundClip> FIELD(playerKickSound);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerClick(PointerEvent&) override;
    void OnAnimationCompleted(std::string);
    void Stand();

    bool mIsAnimating = false; // a kick is on its way
    int mHits = 0;             // kicks that have ended
    SHOWN(mHits);
};

class HitProgress : public StateListener<PuzzleState, ProgressBar> {
public:
    int FIELD(hitRequired, 5);
    Ref<SoundClip> FIELD(progressAudio), FIELD(stickDropAudio);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void GrowTo(int hits);

    int mHits = 0;
    RoutineTicket mGrowth;
};

class Stick : public StateListener<PuzzleState> {
public:
    Ref<Skeleton> FIELD(stickAnimation);
    std::string FIELD(m_FallAnimationState);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Drop();
};

} // namespace com::quarrow::ozc::newyorkwoodplankpuzzle
