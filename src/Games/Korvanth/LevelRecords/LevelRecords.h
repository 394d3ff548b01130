#pragma once
// The levels and pieces that designers fill in for three puzzles: the chest's dots, the broken stone, and the passage's buttons.
#include "Games/Mechanics/DotLevel.h"

class DotPuzzleLevelData : public DotLevel {};

class MinneapolisStonePuzzleLevelData : public DataAsset {
public:
    struct LevelInfo {
        struct BrokenStone {
            Vec2 FIELD(tweenPosn); // where this fragment is moved to
        };

        std::vector<int> FIELD(symbolIndexOrder);
        std::vector<BrokenStone> FIELD(brokenPieces);
    };

    LevelInfo FIELD(level);
};

class PieceData : public DataAsset {
public:
    struct PieceInfo {
        int FIELD(solnIndex, 0); // its place in the solution
        Ref<Sprite> FIELD(pieceButton);
        Ref<Sprite> FIELD(buttonSymbol);
        Ref<Sprite> FIELD(correctPressedSymbol);
        Ref<Sprite> FIELD(incorrectPressedSymbol);
        Vec2 FIELD(posn);              // in the button's parent
        float FIELD(symbolXOffset, 0); // from the button's middle
        float FIELD(symbolYOffset, 0);
    };

    std::vector<PieceInfo> FIELD(pieces);
};
