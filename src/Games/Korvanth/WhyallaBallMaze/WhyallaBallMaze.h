#pragma once
// A ball in a maze of stops. A swipe rolls it to the next stop that way, and arrows blink where a way is open. Solved at the
// final stop, from which none leads on.
// "Whyalla-Mazepuzzle"
#include "Chapter/Utilities/Swipe.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Whyalla_MazePuzzle {

class Target : public Component {
public:
    bool FIELD(_IsFinalTarget, false);
    Ref<Target> FIELD(left); // the next stops. A way back has to be given there
    Ref<Target> FIELD(right);
    Ref<Target> FIELD(up);
    Ref<Target> FIELD(down);

    Ref<Target> GetNextTarget(SwipeDirection direction) const;
    bool IsFinalPos() const { return _IsFinalTarget && !left && !right && !up && !down; }
};

class BallController;

class Arrow : public Games::Piece<BallController> {
public:
    Ref<SpriteRenderer> FIELD(_SpR); // its own, unless given

    void IsAllowedToActivate(bool allowed);

private:
    Ref<SpriteRenderer> Picture() const override { return _SpR ? _SpR : Piece::Picture(); }
    void Enabled() override;
    void Disabled() override;
};

class BallController : public Games::Puzzle {
public:
    Ref<Object> FIELD(_PuzzleArea);
    Ref<Object> FIELD(_SkipPuzzle); // the solved picture
    Ref<Object> REQUIRED(entityToMove);
    Ref<Target> REQUIRED(startingTarget);
    float FIELD(_EntitySpeed, 10); // units a second
    Ref<Arrow> FIELD(upArrow);
    Ref<Arrow> FIELD(downArrow);
    Ref<Arrow> FIELD(leftArrow);
    Ref<Arrow> FIELD(rightArrow);
    Ref<Object> FIELD(_ArrowsParent);
    Ref<SoundClip> FIELD(_ItemMovement);

    BallController() : Games::Puzzle({.id = "Whyalla-Mazepuzzle"}) {}

    // Content binds these to the events of a SwipeManager. Left and right are crossed in them: the event of a finger that moves
    // left belongs to OnSwipeRight.
    void OnSwipeLeft() { Move(SwipeDirection::Right); }
    void OnSwipeRight() { Move(SwipeDirection::Left); }
    void OnSwipeUp() { Move(SwipeDirection::Up); }
    void OnSwipeDown() { Move(SwipeDirection::Down); }
    void ResetButtonClicked() { ResetGame(); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Solved() override { ShowSolvedPicture(_PuzzleArea, _SkipPuzzle, true); }

    void UpdateArrows() const;
    void Move(SwipeDirection direction);
    Routine RollTo(Ref<Target> target);

    Ref<Target> mCurrentTarget;
};

// Tells in which direction the finger went between its press and its release.
class SwipeManager : public Piece<BallController>, public PointerUpHandler {
public:
    float FIELD(_SwipeThreshold, 1); // units of the board
    Event<> FIELD(OnSwipeLeft);
    Event<> FIELD(OnSwipeRight);
    Event<> FIELD(OnSwipeUp);
    Event<> FIELD(OnSwipeDown);

private:
    void OnPointerUp(PointerEvent& event) override;
};

} // namespace Quarrow::Puzzles::Whyalla_MazePuzzle
