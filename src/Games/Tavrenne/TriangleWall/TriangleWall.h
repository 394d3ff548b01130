#pragma once
// A wall of triangular stones. A press pushes one in, another lets it out. Four that are in are judged: the right four solve it,
// and any others spring back.
// "KH2_CH7_SC3_PZ7_Triangle_Wall_Puzzle"
#include "Games/Mechanics/Toggles.h"

namespace com::quarrow::KH2_CH7_SC3_PZ7_Triangle_Wall_Puzzle {

class TriangleWallPuzzleManager;

class PuzzlePieceScript : public Piece<TriangleWallPuzzleManager, TogglePiece>, public PointerDownHandler {
public:
    bool FIELD(isCorrect, false);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowState() override;
};

class TriangleWallPuzzleManager : public Puzzle {
public:
    std::vector<Ref<PuzzlePieceScript>> REQUIRED(Pieces);
    Ref<SoundClip> FIELD(ButtonPressSound);
    Ref<SoundClip> FIELD(ButtonResetSound);

    TriangleWallPuzzleManager()
        : Puzzle({.id = "KH2_CH7_SC3_PZ7_Triangle_Wall_Puzzle",
                  .completion = cButtonsBackLast,
                  .restAfterReset = 1,
                  .barRestsToo = true,
                  .pausesUnder = cAnyCover}) {}

    void CheckAnswer();

private:
    bool SetUp() override;
    void LayOut() override { mStones.Clear(); }
    void ShowSolved() override { mStones.ShowSolution(); }

    Routine SpringBack();

    Toggles mStones; // a toggle that is on is a pushed stone
};

} // namespace com::quarrow::KH2_CH7_SC3_PZ7_Triangle_Wall_Puzzle
