#pragma once
// A row of hanging ropes, to be pulled in one order, each by a tap. One that is pulled out of turn sends all back up. When all
// are down, they rise out of sight, and it is solved. "DQ_CH2_SC4_PZ9_Rope_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/CodeEntry.h"

namespace com::quarrow::dq::RopePuzzle {

class RopePuzzleManager;

class Rope : public Piece<RopePuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(ropeGlow); // shown while the rope is being pulled
    float FIELD(pullYPos, 1);

    int ropeIndex = 0; // the place of the rope, from the left

private:
    void OnPointerClick(PointerEvent&) override;
};

class RopePuzzleManager : public Puzzle {
public:
    Ref<Rope> REQUIRED(ropeTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the ropes; all places are in its units
    Ref<SoundClip> FIELD(ropePull);
    Ref<SoundClip> FIELD(ropeReset);
    int FIELD(ropeCount, 7);
    float FIELD(startXPos, -7.5f);
    float FIELD(startYPos, 5);
    float FIELD(ropeSpacing, 2.5f);
    float FIELD(skipYPos, 7.5f); // where they rise to in the end
    std::vector<int> FIELD(ropePullOrder, {4, 2, 5, 1, 6, 3, 0});

    RopePuzzleManager();

    void OnRopeTapped(Ref<Rope> rope);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { PutAll(skipYPos); }

    Routine Pull(Ref<Rope> rope);
    void MoveAll(float y, float seconds);
    void PutAll(float y);

    std::vector<Ref<Rope>> mRopes;
    CodeEntry mPulled;
};

} // namespace com::quarrow::dq::RopePuzzle
