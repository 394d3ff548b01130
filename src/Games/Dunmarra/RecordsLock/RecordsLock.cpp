/*
 * Spawns a drawer for each label and hands it to mDrawers with its starting and its final place.
 * Swaps is given the tap sound, the glide time and the glide sound, and runs the exchange; the
 * drawers here only show whether they are chosen.
 */
#include "RecordsLock.h"

namespace Quarrow::DQ::Puzzles::CH1_SC4_PZ8_Records_Room_Puzzle {

DATA_ASSET(RecordsRoomPuzzleAsset)
COMPONENT(RecordRoomDrawer)
COMPONENT(recordsRoomPuzzleManager)

void RecordRoomDrawer::ShowChosen(Choice choice) {
    // A chosen drawer is drawn above the others, 3 against 2.
    Picture()->_Order = choice == Choice::None ? 2 : 3;
    if (choice == Choice::None) {
        Game()->mGlow01->SetActive(false);
        Game()->mGlow02->SetActive(false);
        return;
    }
    Ref<Object> glow = choice == Choice::First ? Game()->mGlow01 : Game()->mGlow02;
    // Each glow is one shared object that moves below the chosen drawer, and so travels with it.
    glow->SetParent(Owner(), Keep::LocalPlacement);
    glow->SetLocalPosition({});
    glow->SetLocalAngle(0);
    glow->SetScale(1);
    glow->SetActive(true);
}

bool recordsRoomPuzzleManager::SetUp() {
    const RecordsRoomPuzzleAsset& data = *mPuzzleData;
    size_t count = data._LabelsArray.size();
    // Longer lists pass; 3 labels with 2 _FinalSlots don't.
    if (std::min({data._InitSlots.size(), data._FinalSlots.size(), data._LabelsLocalPositionsArray.size()}) < count)
        return WrongData("_InitSlots, _FinalSlots and _LabelsLocalPositionsArray need an entry for each of the {} labels", count);
    for (size_t i = 0; i < count; i++) {
        if (!AreIndexes({data._InitSlots[i]}, count))
            return WrongData("_InitSlots names a place that isn't there");
        // The index i names the drawer, _InitSlots[i] its place: with {2, 0, 1}, label 0 starts at
        // position 2.
        Ref<RecordRoomDrawer> drawer =
            Spawn(mTemplateLabel, mTemplateParent, data._LabelsLocalPositionsArray[data._InitSlots[i]]);
        drawer->Owner()->SetLocalAngle(0);
        drawer->Owner()->SetScale(1);
        drawer->Picture()->_Sprite = data._LabelsArray[i];
        drawer->ShowChosen(RecordRoomDrawer::Choice::None);
        mDrawers.Add(drawer, data._InitSlots[i], data._FinalSlots[i]);
    }
    return mDrawers.SetUp(
        this, {.picking = {.on = PairPicker::On::Up, .firstSound = mTapSound}, .glide = m_swapTime, .glideSound = mSwapSound});
}

} // namespace Quarrow::DQ::Puzzles::CH1_SC4_PZ8_Records_Room_Puzzle
