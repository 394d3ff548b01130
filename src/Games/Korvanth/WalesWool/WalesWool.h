#pragma once
// A piece of needlework. The player draws threads between the ends of each pair; when all are joined, the next cloth comes.
// Solved with the last one. "Wales-Lineconnectingpuzzle", in other games "Wales-Lineconnectingpuzzle_NW"
#include "Games/Mechanics/PairBoard.h"

namespace Quarrow::Puzzles::WalesLineConnectionPuzzle {

using PuzzleState = PairState;

class Level : public PairLevel {};

class Tile : public PairTile {
public:
    Ref<SpriteRenderer> REQUIRED(pipeShadow);

private:
    Ref<SpriteRenderer> Shadow() const override { return pipeShadow; }
    void ShowHead(Cell back, Color color) override;
};

class Board : public PairBoard {
public:
    Ref<Object> REQUIRED(gridParent);
    std::vector<Ref<Level>> REQUIRED(levels);

    Board() : PairBoard(true) {}

private:
    std::vector<Ref<PairLevel>> Levels() const override { return {levels.begin(), levels.end()}; }
    Ref<Object> GridParent() const override { return gridParent; }
    float Pitch() const override { return PairBoard::Pitch() - 0.25f; }
};

class PuzzleStateController : public PairPuzzle {
public:
    PuzzleStateController();
};

} // namespace Quarrow::Puzzles::WalesLineConnectionPuzzle
