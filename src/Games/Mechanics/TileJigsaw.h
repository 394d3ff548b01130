#pragma once
#include "Games/Mechanics/Swaps.h"

namespace Games {

// A tile. It shrinks a little while it is chosen.
class JigsawTile : public SwapPiece {
public:
    int FIELD(m_Value, -1); // the place where it belongs

    void ShowChosen(Choice choice) override;

protected:
    float mChosenScale = 0.95f, mScaleSeconds = 0.02f;
};

// The base of a puzzle whose picture is cut into tiles. Two tiles that the player picks change places at once. After a skip, the
// whole picture is shown in place of the tiles.
class TileJigsaw : public Puzzle {
public:
    Ref<SoundClip> FIELD(swapBlockSound);
    Ref<Object> FIELD(puzzleArea); // the tiles
    Ref<Object> FIELD(solvedArea); // shown in their place after a skip

    void OnResetPuzzle() { ResetGame(); }
    void OnSkipPuzzle() { Skip(); }

protected:
    explicit TileJigsaw(PuzzleRules rules = {}) : Puzzle(std::move(rules)) {}

    struct Manner {
        PairPicker::On on = PairPicker::On::Down;
        Ref<SoundClip> tapSound = {}; // when the first tile is chosen, or no longer chosen
        float linger = 0.05f;         // seconds after a swap, in which the board and its buttons ignore input
    };
    // Each tile's number in the list is that of its place.
    bool SetUpTiles(const std::vector<Ref<JigsawTile>>& tiles, size_t count, const Manner& manner);

private:
    void LayOut() override { mTiles.LayOut(); }
    void ShowSolved() override;
    void CheckWinningState();

    Swaps mTiles;
};

} // namespace Games
