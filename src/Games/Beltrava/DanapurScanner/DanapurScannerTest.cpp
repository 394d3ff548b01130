/*
 * Plays the scene from an empty inventory to a selected part, and checks both what the flowchart
 * is told and how the scanner's picture is ordered in its slot.
 */
#include "DanapurScanner.h"

#include "Chapter/HUD/Inventory/Inventory.h"
#include "Flow/Flowchart.h"
#include "Harness/EngineTest.h"

using DanapurScannerTest = EngineTest;

TEST_F(DanapurScannerTest, ItTellsTheStoryOfTheScannerAmongTheSelectedPartsAndMovesItsPicture) {
    play.RunText("chapter BX/0 \n settle");
    Ref<DanapurInventorySelected> script = world.FindComponent<DanapurInventorySelected>();
    script->UpdateInventoryImagesSiblingIndex(); // nothing is held yet
    for (const char* part : {"ThermalScanner", "Battery", "Lens"})
        Inventory::Instance()->AddToInventoryInstant(part);
    play.RunText("settle");
    Ref<Flow::Flowchart> story = script->Owner()->Parent()->Child("Questions")->Get<Flow::Flowchart>();
    // Holding the parts isn't enough: it turns true only when one is selected, here the battery
    // rather than the scanner itself.
    EXPECT_FALSE(story->Get<bool>("found"));
    play.RunText("select Battery \n settle");
    EXPECT_TRUE(story->Get<bool>("found"));

    // The slot found through the lens also has the scanner's picture.
    Ref<Object> pictures = Inventory::Instance()->SlotObjectOf("Lens")->Child("Pictures");
    ASSERT_EQ(pictures->Child(0)->Get<Image>()->_Sprite, script->thermalScannerSP);
    play.RunText("call Script UpdateInventoryImagesSiblingIndex");
    EXPECT_EQ(pictures->Child(1)->Get<Image>()->_Sprite, script->thermalScannerSP);
}
