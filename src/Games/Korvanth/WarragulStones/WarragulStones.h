#pragma once
// Stones in the wall of a room, each with a ray. A tap turns one by a step; at either end of its swing it turns back. Once four
// point where they should, the story goes on. It is no mini-game: the stones stand in a view, and only run blocks of the story.
#include "Flow/Block.h"
#include "Games/Base/Prelude.h"

namespace quarrow::chapter2::waragualstoenpuzzle {

class StoneHandler;

class WaragualStonePuzzleHandler : public Component {
public:
    int FIELD(wincount, 4); // stones that have to stand right
    Ref<Flow::Block> FIELD(blockReference);

    std::vector<Ref<StoneHandler>> correctstone; // the right stones, in the order in which they became right
    void PuzzleSolvecheck();

private:
    bool mIsSolved = false;
};

class StoneHandler : public Component, public PointerClickHandler {
public:
    float FIELD(rotIncreament); // degrees of a tap
    float FIELD(targetRot);
    Ref<WaragualStonePuzzleHandler> REQUIRED(puzzleHandler);
    int FIELD(rottype, 0); // 0 turns it counter-clockwise, 1 clockwise
    float FIELD(z);        // its angle in whole degrees, as it was read last
    Ref<Flow::Block> FIELD(correctblockReference);
    Ref<Flow::Block> FIELD(wrongblockReference);
    Ref<SoundClip> FIELD(moveSound);

    void initdata(); // counts it by its z, without a turn

private:
    void OnPointerClick(PointerEvent&) override;
    void ReadAngle();
    bool UpdateCorrectStones(); // true if this one has just come right
};

} // namespace quarrow::chapter2::waragualstoenpuzzle
