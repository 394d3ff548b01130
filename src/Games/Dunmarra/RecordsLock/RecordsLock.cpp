#include "RecordsLock.h"

namespace Quarrow::DQ::Puzzles::CH1_SC4_PZ8_Records_Room_Puzzle {

DATA_ASSET(RecordsRoomPuzzleAsset)
COMPONENT(RecordRoomDrawer)
COMPONENT(recordsRoomPuzzleManager)

void RecordRoomDrawer::ShowChosen(Choice choice) {
    Get<SpriteRenderer>()->_Order = choice == Choice::None ? 2 : 3;
    if (choice == Choice::None) {
        Game()->mGlow01->SetActive(false);
        Game()->mGlow02->SetActive(false);
        return;
    }
    Ref<Object> glow = choice == Choice::First ? Game()->mGlow01 : Game()->mGlow02;
    glow->SetParent(Owner(), Keep::LocalPlacement);
    glow->SetLocalPosition({});
    glow->SetLocalAngle(0);
    glow->SetScale(1);
    glow->SetActive(true);
}

bool recordsRoomPuzzleManager::SetUp() {
    const RecordsRoomPuzzleAsset& data = *mPuzzleData;
    if (data._InitSlots.size() != data._LabelsArray.size() || data._FinalSlots.size() != data._LabelsArray.size())
        return WrongData("_InitSlots and _FinalSlots need an entry for each of the {} labels", data._LabelsArray.size());
    for (size_t i = 0; i < data._LabelsArray.size(); i++) {
        Ref<RecordRoomDrawer> drawer = Spawn(mTemplateLabel, mTemplateParent);
        drawer->Get<SpriteRenderer>()->_Sprite = data._LabelsArray[i];
        Drawers.Add(drawer, data._InitSlots[i], data._FinalSlots[i]);
    }
    return Drawers.SetUp(this, data._LabelsLocalPositionsArray,
                         {.glide = m_swapTime, .firstSound = mTapSound, .glideSound = mSwapSound});
}

} // namespace Quarrow::DQ::Puzzles::CH1_SC4_PZ8_Records_Room_Puzzle
