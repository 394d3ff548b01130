#pragma once
// Three wheels with the pieces of a key. The player turns them, and each snaps to the nearest of eight positions. Solved when the
// first stands at 0 degrees and the other two at 90.
// "Brussels-KeyPiecePuzzle_NW", and "Brussels_KeyPiece_Puzzle" in the other games
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::nimbrel::brusselskeypiecepuzzle {

class BrusselsKeyPieceManager;

class KeyPieceWheel : public Piece<BrusselsKeyPieceManager, Turnable> {
public:
    void SnapToNearestCheckPoint(bool atOnce);
    // Its angle on the board, however its parents are turned.
    float BoardAngle() const;
    void TurnTo(float boardAngle, float seconds, std::function<void()> then = {});

private:
    bool Grip() override;
    void LetGo(bool forced) override;
};

class BrusselsKeyPieceManager : public Puzzle {
public:
    std::vector<Ref<KeyPieceWheel>> REQUIRED(_KeyPieceWheels); // the first three count
    Ref<SoundClip> FIELD(_RotatingSound);

    BrusselsKeyPieceManager() : Puzzle({.id = "Brussels_KeyPiece_Puzzle", .nimbrelId = "Brussels-KeyPiecePuzzle_NW"}) {}

    void PlayRotatingSound() { PlaySound(_RotatingSound); }
    void CheckForWinCondition();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    bool mWasLaidOut = false;
};

} // namespace com::quarrow::nimbrel::brusselskeypiecepuzzle
