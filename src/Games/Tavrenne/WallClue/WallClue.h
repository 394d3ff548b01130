#pragma once
// A wall of arrows, and a folded paper that tells which of them to press. A pressed arrow stays in until the next tap on it; a
// wrong one releases all. Solved when all the right arrows are in. "KH2_CH8_SC1_PZ2_Wall_Clue_Puzzle"
#include "Games/Mechanics/Toggles.h"

namespace com::quarrow::kh2::KH2_CH8_SC1_PZ2_Wall_Clue_Puzzle {

class Wall_Clue_Puzzle_Manager;

class ArrowScript : public Piece<Wall_Clue_Puzzle_Manager, TogglePiece>, public PointerDownHandler {
public:
    bool FIELD(CorrectArrow, false);
    int FIELD(ArrowID); // its picture among PressedArrows

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowState() override;
};

// On the folded paper and on the clue: a tap changes one for the other.
class WallClueScript : public Piece<Wall_Clue_Puzzle_Manager>, public PointerDownHandler {
public:
    Ref<Object> FIELD(otherPaper);
    Ref<SoundClip> FIELD(paperSound);

private:
    void OnPointerDown(PointerEvent&) override;
};

class Wall_Clue_Puzzle_Manager : public Puzzle {
public:
    std::string FIELD(PuzzleID, "KH2_CH8_SC1_PZ2_Wall_Clue_Puzzle");
    std::vector<Ref<Object>> FIELD(PressedArrows);
    std::vector<Ref<ArrowScript>> REQUIRED(AllArrows);
    Ref<Object> FIELD(Clue);
    Ref<Object> FIELD(Folded_paper);
    Ref<SoundClip> FIELD(TapSound);
    bool FIELD(InputEnabled, true);
    Ref<WallClueScript> FIELD(wallClueScript); // the one on the clue

    Wall_Clue_Puzzle_Manager()
        : Puzzle({.completion = cButtonsBackLast,
                  .restAfterReset = 1,
                  .barRestsToo = true,
                  .pausesUnder = {Cover::Screen, Cover::Hint}}) {}

    std::string pId() const override { return PuzzleID; }
    void OnPaperTapped(bool opensClue);
    Routine Press(Ref<ArrowScript> arrow);
    void CheckSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void Paused(bool) override { FoldClue(); }
    void ShowSolved() override { mArrows.ShowSolution(); }
    void Solved() override { FoldClue(); }
    void Closed() override { FoldClue(); }
    void FoldClue();

    Toggles mArrows;
};

} // namespace com::quarrow::kh2::KH2_CH8_SC1_PZ2_Wall_Clue_Puzzle
