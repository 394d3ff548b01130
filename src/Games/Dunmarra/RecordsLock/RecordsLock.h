#pragma once
// Labelled drawers in the wrong order. The player taps two, and they slide into each other's places. Solved when each stands on
// its own.
// "DQ_CH1_SC4_PZ8_Recordsroom_Lock_Puzzle"
#include "Games/Mechanics/Swaps.h"

namespace Quarrow::DQ::Puzzles::CH1_SC4_PZ8_Records_Room_Puzzle {

class recordsRoomPuzzleManager;

class RecordsRoomPuzzleAsset : public DataAsset {
public:
    std::vector<Ref<Sprite>> FIELD(_LabelsArray);        // by drawer
    std::vector<Vec2> FIELD(_LabelsLocalPositionsArray); // by place
    std::vector<int> FIELD(_InitSlots);                  // by drawer: its place at the start, and its own
    std::vector<int> FIELD(_FinalSlots);
};

class RecordRoomDrawer : public Piece<recordsRoomPuzzleManager, SwapPiece> {
public:
    void ShowChosen(Choice choice) override;
};

class recordsRoomPuzzleManager : public Puzzle {
public:
    Ref<RecordsRoomPuzzleAsset> REQUIRED(mPuzzleData);
    Ref<RecordRoomDrawer> REQUIRED(mTemplateLabel);
    Ref<Object> REQUIRED(mTemplateParent);
    float FIELD(m_swapTime, 1);    // seconds
    Ref<Object> REQUIRED(mGlow01); // go onto the first and the second drawer that is chosen
    Ref<Object> REQUIRED(mGlow02);
    Ref<SoundClip> FIELD(mTapSound);
    Ref<SoundClip> FIELD(mSwapSound);

    recordsRoomPuzzleManager() : Puzzle({.id = "DQ_CH1_SC4_PZ8_Recordsroom_Lock_Puzzle", .pausesUnder = cAnyCover}) {}

private:
    bool SetUp() override;
    void LayOut() override { mDrawers.LayOut(); }
    void ShowSolved() override { mDrawers.PutHome(); }

    Swaps mDrawers;
};

} // namespace Quarrow::DQ::Puzzles::CH1_SC4_PZ8_Records_Room_Puzzle
