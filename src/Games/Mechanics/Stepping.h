#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Notches.h"

namespace Games {

// The faces of a stepping piece are numbered. What a number looks like, a picture, a digit or a colour, is the piece's business.
struct Faces {
    int first = 0, count = 10;
    int start = 0; // may be none of the faces: a blank, which never comes back
    int target = 0;
    bool wraps = true;           // false: it stops at its ends
    Ref<Collider> collider = {}; // is off while the puzzle is solved
};

// A button, wheel or bar that shows one of its faces: class Wheel : public Piece<Safe, SteppingPiece>
class SteppingPiece : public Component {
public:
    int Face() const { return mNotches.at; }
    SHOWN(Face);
    int Target() const { return mFaces.target; }

    bool Step(int steps = 1); // draws nothing, so that the picture may follow later. False when an end has stopped it
    void Put(int face);       // draws it
    virtual void ShowFace() = 0;

    // For a piece that has more to it than its face.
    virtual bool IsRight() const { return Face() == Target(); }
    virtual void SetInitState() { Put(mFaces.start); }
    virtual void SetFinalState() { Put(Target()); }
    virtual void ShowLocked(bool) {} // true at a win or a skip, false with each layout

private:
    friend class SteppingPuzzle;
    Faces mFaces;
    Notches mNotches;
};

// A lock of stepping pieces, which is solved when they all show their targets. Only SetUp has to be written:
//
//     for (const Ref<Wheel>& wheel : wheels)
//         Add(wheel, {.count = 6, .target = wheel->answer});
//     return NeedsAllRight();
class SteppingPuzzle : public Puzzle {
public:
    // The plain move: steps, draws, sounds and judges. False when the board takes no input, or an end has stopped the piece.
    bool StepAndJudge(SteppingPiece& piece, Ref<SoundClip> sound, int steps = 1);
    void CheckForWinningCondition();

    // What is pressed shrinks to this scale, and is back at 1 after 1.5 s, or with a reset or a skip.
    void Pulse(Ref<Object> pressed, float scale);

protected:
    using Puzzle::Puzzle;

    void Add(Ref<SteppingPiece> piece, Faces faces);
    // After all are added. False, with a line in the log, when fewer than that can reach their targets.
    bool NeedsRight(int count);
    bool NeedsAllRight() { return NeedsRight(std::max<int>(mPieces.size(), 1)); }

    // A puzzle that overrides one of these hooks does the hook's step too.
    void LayOut() override { PutAtStart(); }
    void Ready() override { CheckTheStart(); }
    void ShowSolved() override { PutAtTarget(); }
    void Solved() override { SetLocked(true); }

    void PutAtStart();
    void CheckTheStart(); // pieces that start right count, so a lock that starts with its code opens
    void PutAtTarget();
    void ShowAnswer(); // locked, as after a skip, but it completes nothing
    void SetLocked(bool locked);

private:
    void EndPulses();

    std::vector<Ref<SteppingPiece>> mPieces;
    std::vector<Ref<Object>> mPulsed;
    int mNeeded = 0;
};

} // namespace Games
