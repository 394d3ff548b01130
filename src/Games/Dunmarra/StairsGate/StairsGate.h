#pragma once
// A gate held by a column of latches. A tap slides one open or shut, and with it those that are linked to it. Solved when all are
// open at once.
// "DQ_CH2_SC2_PZ3_Stairs_Gate_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::dq::StairsGatePuzzle {

class StairsGatePuzzleManager;

struct LatchData {
    std::vector<int> FIELD(linkedLatchIndexes);
    bool FIELD(isUnlocked); // whether it is unlocked at the start
};

class Latch : public Piece<StairsGatePuzzleManager>, public PointerClickHandler {
public:
    float FIELD(lockedXPos, -4.65f);
    float FIELD(unlockedXPos, -3.9f);
    float FIELD(slideDuration, 0.5f); // seconds

    void Toggle();

    bool isUnlocked = false;
    std::vector<int> linkedLatches;

private:
    void OnPointerClick(PointerEvent&) override;
};

class StairsGatePuzzleManager : public Puzzle {
public:
    Ref<Latch> REQUIRED(latchTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the latches; all places are in its units
    std::vector<LatchData> FIELD(latchDict);
    Ref<SoundClip> FIELD(latchMove);
    int FIELD(latchCount, 6);
    float FIELD(latchStartXPos, -4.65f);
    float FIELD(latchStartYPos, 2.21f);
    float FIELD(latchSpacing, 1.25f);
    float FIELD(latchSkipXPos, -3.9f);

    StairsGatePuzzleManager();

    Routine Slide(Ref<Latch> latch);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void Put(int index, bool isUnlocked, float x);

    std::vector<Ref<Latch>> mLatches;
};

} // namespace com::quarrow::dq::StairsGatePuzzle
