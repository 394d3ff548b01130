#include "DanapurScanner.h"

#include "Chapter/Inventory/Inventory.h"
#include "Harness/EngineTest.h"

using DanapurScannerTest = EngineTest;

TEST_F(DanapurScannerTest, ItKnowsTheScannerAmongTheSelectedPartsAndMovesItsPicture) {
    play.RunText("chapter BX/0 \n settle");
    Ref<DanapurInventorySelected> script = world.FindComponent<DanapurInventorySelected>();
    script->UpdateInventoryImagesSiblingIndex(); // nothing is held yet
    for (const char* part : {"ThermalScanner", "Battery", "Lens"})
        Inventory::Instance()->AddToInventoryInstant(part);
    play.RunText("settle");
    EXPECT_FALSE(script->FindInventoryItem());
    play.RunText("select Battery \n settle");
    EXPECT_TRUE(script->FindInventoryItem());

    Ref<Object> pictures = Inventory::Instance()->SlotObjectOf("Lens")->Child("Pictures");
    ASSERT_EQ(pictures->Child(0)->Get<Image>()->_Sprite, script->thermalScannerSP);
    play.RunText("call Script UpdateInventoryImagesSiblingIndex");
    EXPECT_EQ(pictures->Child(1)->Get<Image>()->_Sprite, script->thermalScannerSP);
}
