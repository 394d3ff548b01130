/*
 * The blocks are handed to mBlocks with their places from 0 to 8, and it asks for a judgement
 * after a swap. CheckSum reads the values by place, so it follows the swaps and not the order of
 * m_BlockItem. Completing the puzzle shows the code and mutes the scene's common sound until the
 * base is disabled.
 */
#include "BakuMonitor.h"

#include "Chapter/Audio/SceneAudio.h"

namespace com::quarrow::ozc::bakumonitorpuzzle {

COMPONENT(BlockItem)
COMPONENT(BakuMonitorPuzzleManager, OnResetPuzzle, OnSkipPuzzle)

static constexpr std::array<int, 3> cLines[] = {{0, 1, 2}, {3, 4, 5}, {6, 7, 8}, {0, 4, 8}, {2, 4, 6}};

static void SetCommonVolume(float volume) {
    if (SceneAudio::Instance())
        SceneAudio::Instance()->_CommonAudioVolume = volume;
}

bool BakuMonitorPuzzleManager::SetUp() {
    if (m_BlockItem.size() < 9)
        return WrongData("m_BlockItem needs nine blocks");
    // Further blocks are dropped, so that the places match the indexes in cLines.
    m_BlockItem.resize(9);
    for (int place = 0; const Ref<BlockItem>& block : m_BlockItem)
        mBlocks.Add(block, place++);
    return mBlocks.SetUp(this, {.picking = {.again = PairPicker::Again::Unpicks},
                                .glide = 0,
                                .linger = 1,
                                .glideSound = _SwapSound,
                                .judge = [this] { CheckSum(); },
                                .judgesAtOnce = true});
}

void BakuMonitorPuzzleManager::LayOut() {
    SetShown(m_CodeObject, false);
    mBlocks.LayOut();
}

void BakuMonitorPuzzleManager::ShowSolved() {
    // A block that is still chosen would otherwise keep its border's colour on the solved board.
    mBlocks.Unchoose();
    for (const Ref<BlockItem>& block : m_BlockItem)
        if (block->finalPositionTr)
            block->Put(block->finalPositionTr->LocalPosition());
}

void BakuMonitorPuzzleManager::Solved() {
    SetShown(m_CodeObject, true);
    Start(SendcompleteMessage());
}

// Brings back the volume that SendcompleteMessage set to 0.
void BakuMonitorPuzzleManager::BaseDisabled() { SetCommonVolume(1); }

// The first line with another sum ends the check. With a sum of 15, the rows 2 7 6, 9 5 1 and 4 3
// 8 pass, as do the diagonals 2 5 8 and 6 5 4.
void BakuMonitorPuzzleManager::CheckSum() {
    auto valueAt = [this](int place) { return mBlocks.At<BlockItem>(place)->m_Value; };
    for (auto [a, b, c] : cLines)
        if (valueAt(a) + valueAt(b) + valueAt(c) != m_TotalSum)
            return;
    Completed();
}

// The scene plays its jingle at each of the two completion messages. Only the first is to be heard.
Routine BakuMonitorPuzzleManager::SendcompleteMessage() {
    co_await EndOfFrame();
    SetCommonVolume(0);
    co_await Seconds(0.5);
    Announce(Announce::Completed);
}

} // namespace com::quarrow::ozc::bakumonitorpuzzle
