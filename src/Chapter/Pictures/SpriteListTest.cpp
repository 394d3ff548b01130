/*
 * Checks the lookup by tag on a list that repeats one tag and has more tags than pictures.
 */
#include "Chapter/Pictures/SpriteList.h"

#include "Harness/EngineTest.h"

using namespace Quarrow;

using SpriteListTest = EngineTest;

TEST_F(SpriteListTest, ATagGivesItsFirstPictureOrNone) {
    Scene(R"({ "name": "List", "Quarrow.Puzzles.Common.SpriteList": {
        "spriteArray": ["ui/icons/up.svg", "ui/icons/key.svg", "ui/icons/lock.svg"], "tags": ["up", "key", "key", "beyond"] } })");
    auto list = At<Quarrow::Puzzles::Common::SpriteList>("List");
    EXPECT_EQ(list->Sprites("key"), list->sprites()[1]);
    EXPECT_FALSE(list->Sprites("Key"));
    // This tag has index 3, but the pictures end at index 2.
    EXPECT_FALSE(list->Sprites("beyond"));
}
