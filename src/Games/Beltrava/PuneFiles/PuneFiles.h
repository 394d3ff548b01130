#pragma once
// A stack of coloured files. The player taps two, and after a moment they exchange their colours. Solved when the colours run in
// a fixed order from the top down; the board then vanishes at once.
// "Pune-FilePuzzle"
#include "Games/Mechanics/PairPicker.h"

namespace com::Quarrow::bx::PuneFilePuzzle {

class PuneFilePuzzleManager;

class FileEntity : public Piece<PuneFilePuzzleManager, PairPiece> {
public:
    Ref<SpriteRenderer> REQUIRED(fileRender);

    void InitFile(bool flipped, int order);
    void ShowChosen(Choice choice) override;
    void ShowColor(int index);

    int fileColorIndex = 0;
    SHOWN(fileColorIndex);
};

class PuneFilePuzzleManager : public Puzzle {
public:
    Ref<MiniGameView> FIELD(minigameView);
    Ref<FileEntity> REQUIRED(fileTemplate);
    Ref<Object> REQUIRED(puzzleTransform);             // the parent of the files
    std::vector<Ref<Sprite>> FIELD(fileDefaultStates); // by colour
    std::vector<Ref<Sprite>> FIELD(fileSelectedStates);
    std::vector<int> FIELD(fileColorIndexes); // the colours at the start, from the top down
    float FIELD(startYPos, 3.05f);
    float FIELD(fileSpacing, 0.8f);
    int FIELD(fileCount, 10);
    Ref<SoundClip> FIELD(_Pick);
    Ref<SoundClip> FIELD(_Swap);
    Ref<SoundClip> FIELD(_Place);

    PuneFilePuzzleManager() : Puzzle({.id = "Pune-FilePuzzle", .completion = {Announce::HudOff, Announce::Completed}}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    Routine SwapFiles(Ref<FileEntity> first, Ref<FileEntity> second);
    void ValidateSolution();

    PairPicker mPicker;
    std::vector<Ref<FileEntity>> mFiles; // from the top down
};

} // namespace com::Quarrow::bx::PuneFilePuzzle
