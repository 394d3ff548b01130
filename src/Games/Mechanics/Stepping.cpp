/*
 * Runs locks made of pieces with numbered faces. SetUp adds the pieces and then calls NeedsRight,
 * which stores how many must be right and refuses data that can't be solved. StepAndJudge turns a
 * piece, shows it and counts the right ones, and Completed follows when there are enough. LockAll
 * disables the colliders, and PutAtStart enables them again.
 */
#include "Games/Mechanics/Stepping.h"

namespace Games {

bool SteppingPiece::Step(int steps) {
    int before = Face();
    mNotches.Turn(steps);
    // A wrapping piece counts as moved even if it comes back to the same face, as after 10 steps
    // on 10 faces.
    return mNotches.wraps || Face() != before;
}

void SteppingPiece::Put(int face) {
    mNotches.at = face;
    ShowFace();
}

void SteppingPuzzle::Add(Ref<SteppingPiece> piece, Faces faces) {
    piece->mFaces = faces;
    piece->mNotches = {.count = faces.count, .at = faces.start, .first = faces.first, .wraps = faces.wraps};
    mPieces.push_back(piece);
}

bool SteppingPuzzle::NeedsRight(int count) {
    mNeeded = count;
    int spare = std::ssize(mPieces) - count;
    if (spare < 0)
        return WrongData("needs {} pieces, and has {}", count, mPieces.size());
    for (const Ref<SteppingPiece>& piece : mPieces) {
        if (piece->mNotches.count < 1)
            return WrongData("{} has no faces", piece->Who());
        // Only a target out of reach uses up a spare. With 3 pieces and 2 needed, one such piece
        // is allowed, and a second one fails the setup.
        if (!piece->mNotches.Has(piece->Target()) && --spare < 0)
            return WrongData("the target of {} is none of its faces", piece->Who());
    }
    return true;
}

void SteppingPuzzle::PutAtStart() {
    for (const Ref<SteppingPiece>& piece : mPieces) {
        SetTouchable(piece->mFaces.collider, true);
        piece->SetInitState();
    }
}

void SteppingPuzzle::PutAtTarget() {
    // A pulse that was cut short may have left an object at its smaller scale.
    for (const Ref<Object>& pressed : mPulsed)
        pressed->SetScale(1);
    for (const Ref<SteppingPiece>& piece : mPieces)
        piece->SetFinalState();
}

void SteppingPuzzle::ShowAnswer() {
    PutAtTarget();
    LockAll();
}

void SteppingPuzzle::LockAll() {
    for (const Ref<SteppingPiece>& piece : mPieces) {
        SetTouchable(piece->mFaces.collider, false);
        piece->ShowLocked();
    }
}

bool SteppingPuzzle::StepAndJudge(SteppingPiece& piece, Ref<SoundClip> sound, int steps) {
    if (!TakesInput() || !piece.Step(steps))
        return false;
    piece.ShowFace();
    PlaySound(sound);
    CheckForWinningCondition();
    return true;
}

void SteppingPuzzle::CheckForWinningCondition() {
    // NeedsRight has to run before this: while mNeeded is 0, any count is enough.
    if (std::ranges::count_if(mPieces, &SteppingPiece::IsRight) >= mNeeded)
        Completed();
}

// After a close in the middle of a move, the end of that move checks the pieces.
void SteppingPuzzle::CheckTheStart() {
    if (!IsBusy())
        CheckForWinningCondition();
}

void SteppingPuzzle::Pulse(Ref<Object> pressed, float scale) {
    if (!std::ranges::count(mPulsed, pressed))
        mPulsed.push_back(pressed);
    // The object shrinks until 0.5 s, stays small until 1 s, and has its full size again at 1.5 s.
    Play(Sequence().Append(ScaleTo(pressed, scale, 0.5f)).Insert(1, ScaleTo(pressed, 1, 0.5f)));
}

} // namespace Games
