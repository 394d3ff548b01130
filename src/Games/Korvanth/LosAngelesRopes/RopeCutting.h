#pragma once
// A gate is tied with ropes, and a guard walks to and fro. While the player holds the ropes, a hand saws. Each hold makes one
// cut, if it lasts long enough. If the guard sees it, the player is caught, and a tap on the message begins again. Solved after
// seven cuts. "Los angeles-Cuttingropeminigame"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/ProgressBar.h"
#include "Games/Mechanics/RetryOffer.h"

namespace com::quarrow::ozc::lacuttingropepuzzle {

enum class PuzzleState { INIT, SHOW, READY, PAUSE, RESUME, CUTTING_START, CUT_CYCLE_COMPLETE, CUTTING_STOP, CAUGHT, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();
};

// The area that is held. The Animator beside it shows the sawing while "cutting" is set.
class RopeCutter : public StateListener<PuzzleState>, public PointerDownHandler, public PointerUpHandler {
public:
    float FIELD(cuttingCycleDuration, 2.5f); // seconds of holding for one cut
    Ref<SoundClip> FIELD(sndRopeCutting);
    Ref<Object> FIELD(hand);

    void OnAnimationComplete(); // called by the clip in which the hand comes to rest

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void EndPuzzle();
    void StartCutting();
    void StopCutting();

    bool mIsPuzzleRunning = false;
    SHOWN(mIsPuzzleRunning);
    RoutineTicket mCutCycle;
};

// The Animator beside it walks the guard while "guarding" is set, and its clip tells when he begins and ends to look.
class GuardController : public StateListener<PuzzleState> {
public:
    Ref<SoundClip> FIELD(sndGuardWalk);

    void OnGuardEnter();
    void OnGuardExit();

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void SetGuarding(bool guarding);
    void Rest();
    void CatchIfSeen();

    bool mIsCutting = false;
    bool mIsGuarding = false; // whether he is looking
    SHOWN(mIsGuarding);
};

// The figures below it are the ropes. The first three part at one cut, the next two need two each.
class Rope : public StateListener<PuzzleState> {
public:
    std::string FIELD(animationFullCut), FIELD(animationHalfCut1), FIELD(animationHalfCut2);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Reset();
    void CutRope(int cut);
    void CutAll();

    std::vector<Ref<Skeleton>> mRopes;
    int mCutProgress = 0;
};

class CutProgress : public StateListener<PuzzleState, ProgressBar> {
public:
    int FIELD(cutRequired, 7);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    Routine ShowCut();

    int mCutProgress = 0;
    SHOWN(mCutProgress);
    RoutineTicket mGrowth;
};

// The collider beside it takes the tap on the message that the player is caught.
class MessageController : public StateListener<PuzzleState>, public PointerClickHandler {
public:
    Ref<Object> FIELD(failedMessage), FIELD(startMessage);
    Ref<SoundClip> FIELD(sndFailed), FIELD(sndSuccess);
    float FIELD(startMessgaeDisplayDuration, 2); // seconds

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerClick(PointerEvent&) override;
    Routine ShowStartMessage();

    RetryOffer mRetry;
};

} // namespace com::quarrow::ozc::lacuttingropepuzzle
