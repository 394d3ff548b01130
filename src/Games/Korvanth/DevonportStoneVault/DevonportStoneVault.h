#pragma once
// Stones fill most of a vault of 4 by 4 cells. A swipe moves the stone that was pressed last by one cell, if it has room. Solved
// when a sideways swipe leaves the stone of 2 by 2 in the lower left corner, from where it slides out.
// "Devonport-Unblockrockpuzzle.", with the full stop; the hammer rock has the same id in another chapter
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/GridBlocks.h"

namespace Quarrow::Puzzle::StoneUnblockPuzzle {

class StoneUnblockPuzzle : public Games::Puzzle, public PointerDownHandler {
public:
    struct Block {
        Ref<Object> FIELD(go);
        int FIELD(width, 0); // cells
        int FIELD(height, 0);
        int FIELD(r, 0); // the row of its lower left cell at the start, from the bottom
        int FIELD(c, 0); // the column of this cell, from the left
    };

    std::vector<Block> FIELD(_Blocks); // a skip puts the first nine where they belong in a vault of nine stones
    float FIELD(speed, 0);             // seconds of one move
    Ref<SoundClip> FIELD(dragsound);
    int FIELD(rows, 4);
    int FIELD(columns, 4);
    float FIELD(width, 0); // the width of all cells, in the units of the stones' parent
    float FIELD(height, 0);

    StoneUnblockPuzzle() : Games::Puzzle({.id = "Devonport-Unblockrockpuzzle.", .pausesUnder = cAnyCover}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void Paused(bool) override { mWasPressed = false; }
    void ShowSolved() override;
    void Solved() override;

    void OnPointerDown(PointerEvent& event) override;
    void Frame() override;
    Routine OnSwipe(int stone, SwipeDirection direction);
    void RefreshPositions();

    bool IsAtTheExit(int stone) const;

    GridBlocks mBoard;
    std::optional<int> mSelectedBlock;
    bool mWasPressed = false; // whether the board was pressed since the last pause
    std::optional<Touch> mSwipeStart;
};

} // namespace Quarrow::Puzzle::StoneUnblockPuzzle
