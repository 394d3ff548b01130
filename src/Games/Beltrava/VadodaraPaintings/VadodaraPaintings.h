#pragma once
// A wall of paintings. The player taps two: a pair is taken down, two others are let go again. Solved by the seventh pair.
// "Vadodara-PaintingSwapPuzzle"
#include "Games/Mechanics/PairPicker.h"

namespace Quarrow::Puzzles::VadodaraPaintingSwapPuzzle {

class Picture : public PairPiece {
public:
    void ShowChosen(Choice choice) override;

    int matchIndex = 0; // its pair's number
};

class VadodaraPaintingSwapPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Picture>> REQUIRED(framePictures); // pair by pair. There may be a single one at the end
    Ref<SoundClip> FIELD(correctPair);
    Ref<SoundClip> FIELD(wrongPair);
    int FIELD(matchedTarget, 7); // pairs to find

    VadodaraPaintingSwapPuzzleManager() : Puzzle({.id = "Vadodara-PaintingSwapPuzzle", .resetsWhileBusy = false}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Routine ValidateSolution(Ref<Picture> first, Ref<Picture> second);

    PairPicker mPicker;
    int mMatchedPictures = 0;
};

} // namespace Quarrow::Puzzles::VadodaraPaintingSwapPuzzle
