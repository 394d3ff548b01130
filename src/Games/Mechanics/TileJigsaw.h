#pragma once
#include "Games/Mechanics/Swaps.h"

namespace Games {

// Shrinks a little while it is chosen.
class JigsawTile : public SwapPiece {
public:
    int FIELD(m_Value, -1); // the place where it belongs

    void ShowChosen(Choice choice) override;

protected:
    float mChosenScale = 0.95f, mScaleSeconds = 0.02f;
};

// The base of puzzles whose picture is cut into tiles that change places at once. A second tap on the chosen tile unpicks it, and
// a skip shows a whole picture in place of the tiles.
class TileJigsaw : public Puzzle {
public:
    Ref<SoundClip> FIELD(swapBlockSound);
    Ref<Object> REQUIRED(puzzleArea);
    Ref<Object> REQUIRED(solvedArea);

    void OnResetPuzzle() { ResetGame(); }
    void OnSkipPuzzle() { Skip(); }

protected:
    explicit TileJigsaw(PuzzleRules rules = {}) : Puzzle(std::move(rules)) {}

    struct Manner {
        PairPicker::On on = PairPicker::On::Down;
        Ref<SoundClip> tapSound = {}; // as a tile is picked first, or unpicked
        float linger = 0.05f;         // seconds after a swap, in which tiles and buttons are dead
    };
    // The tiles are listed by the places where they stand.
    bool SetUpTiles(const std::vector<Ref<JigsawTile>>& tiles, size_t count, const Manner& manner);

private:
    void LayOut() override;
    void ShowSolved() override;
    void CheckWinningState();

    Swaps mTiles;
};

} // namespace Games
