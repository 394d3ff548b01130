#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Notches.h"

namespace Games {

// The faces of a stepping piece are numbers. The piece itself shows them, as pictures, digits or colours.
struct Faces {
    int first = 0, count = 10;
    int start = 0; // if it is none of the faces, the piece is blank until its first step
    int target = 0;
    bool wraps = true;           // whether the first face comes after the last. If not, the piece stops there
    Ref<Collider> collider = {}; // is disabled while the puzzle is solved
};

// The base of a button, a wheel or the like that shows one of several faces: class Wheel : public Piece<Safe, SteppingPiece>
class SteppingPiece : public Component {
public:
    int Face() const { return mNotches.at; }
    SHOWN(Face);
    int Target() const { return mFaces.target; }

    bool Step(int steps = 1); // doesn't call ShowFace, so that the picture can follow later. False if the piece was at its end
    void Put(int face);       // also calls ShowFace
    // This is also called at an opening. If the designer's look should stay then, begin with: if (Game()->IsOpening()) return;
    virtual void ShowFace() = 0;

    // To be overridden by a piece that has a second value besides its face.
    virtual bool IsRight() const { return Face() == Target(); }
    virtual void SetInitState() { Put(mFaces.start); }
    virtual void SetFinalState() { Put(Target()); }
    virtual void ShowLocked() {} // when the puzzle is solved

private:
    friend class SteppingPuzzle;
    Faces mFaces;
    Notches mNotches = {.count = 10}; // of a spare piece, which no puzzle has added
};

// The base of a lock of stepping pieces, which is solved when all of them show their targets. A puzzle has to write only SetUp:
//
//     for (const Ref<Wheel>& wheel : wheels)
//         Add(wheel, {.count = 6, .target = wheel->answer});
//     return NeedsAllRight();
class SteppingPuzzle : public Puzzle {
public:
    // A whole move: step, picture, sound and check. False if the board ignores input, or the piece was at its end.
    bool StepAndJudge(SteppingPiece& piece, Ref<SoundClip> sound, int steps = 1);
    void CheckForWinningCondition();

    // Shrinks a pressed button to this scale. After 1.5 s, or at a reset or a skip, its scale is 1 again.
    void Pulse(Ref<Object> pressed, float scale);

protected:
    using Puzzle::Puzzle;

    void Add(Ref<SteppingPiece> piece, Faces faces);
    // For the end of SetUp: how many pieces have to be right. Returns false, and logs it, if fewer can reach their targets.
    bool NeedsRight(int count);
    bool NeedsAllRight() { return NeedsRight(std::max<int>(mPieces.size(), 1)); }

    // A puzzle that overrides one of these hooks calls the function in it by itself, if its pieces need it.
    void LayOut() override { PutAtStart(); }
    void Ready() override { CheckTheStart(); }
    void ShowSolved() override { PutAtTarget(); }
    void Solved() override { LockAll(); }

    void PutAtStart();
    void CheckTheStart(); // opens a lock whose start is already right
    void PutAtTarget();
    void ShowAnswer(); // looks like the solved lock, but doesn't complete the puzzle
    void LockAll();    // switches the colliders off, and shows the pieces as locked

private:
    std::vector<Ref<SteppingPiece>> mPieces;
    std::vector<Ref<Object>> mPulsed;
    int mNeeded = 0;
};

} // namespace Games
