#pragma once
// A passage that eight buttons with symbols keep shut. A pressed button sinks in; only the last one tells whether the order was
// right: then all symbols change to their correct or their incorrect picture, and after a wrong order all start again.
// "Omaha-PassagePuzzle"
#include "Games/Base/Puzzle.h"

class PieceData : public DataAsset {
public:
    struct PieceInfo {
        int FIELD(solnIndex, 0); // its place in the solution
        Ref<Sprite> FIELD(pieceButton);
        Ref<Sprite> FIELD(buttonSymbol);
        Ref<Sprite> FIELD(correctPressedSymbol);
        Ref<Sprite> FIELD(incorrectPressedSymbol);
        // Content may give places, but the buttons stay where the board has them.
        Vec2 FIELD(posn);
        float FIELD(symbolXOffset, 0);
        float FIELD(symbolYOffset, 0);
    };

    std::vector<PieceInfo> FIELD(pieces);
};

namespace Quarrow::OZC::OmahaPassagePuzzle {

class PassageManager;

class PuzzlePiece : public Piece<PassageManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(pieceButton); // shown until it is pressed
    Ref<SpriteRenderer> REQUIRED(pieceButtonRender);
    Ref<SpriteRenderer> REQUIRED(pieceSymbolRender);

    void InitPiece(const PieceData::PieceInfo& info);
    void SetSolutionSymbol(bool state);

private:
    void OnPointerClick(PointerEvent&) override;

    PieceData::PieceInfo mInfo;
};

class PassageManager : public Puzzle {
public:
    Ref<PieceData> REQUIRED(pieceDict);
    std::vector<Ref<PuzzlePiece>> REQUIRED(puzzlePieceList); // by the records of pieceDict
    Ref<SoundClip> FIELD(tapSound);

    PassageManager() : Puzzle({.id = "Omaha-PassagePuzzle"}) {}

    void ResetPuzzle() { Restart(); }
    void PlayTapSound() { PlaySound(tapSound); }
    void Press(int solnIndex);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ShowVerdict(true); }

    void ValidateSolution();
    Routine PuzzleResetDelay();
    void ShowVerdict(bool right);

    std::vector<int> mPressedPieces;
};

} // namespace Quarrow::OZC::OmahaPassagePuzzle
