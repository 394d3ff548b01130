#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Harness/EngineTest.h"

namespace {

class Levels : public DataAsset {
public:
    int FIELD(_Count);
};
DATA_ASSET(Levels)

class Game : public Component {
public:
    Ref<Levels> FIELD(_Levels);
};
COMPONENT(Game)

class AssetTest : public EngineTest {
protected:
    AssetTest() {
        File("levels.json", R"({"_Count": 3})");
        File("game.json", R"({"name": "Game", "Game": "levels.json"})");
        File("empty.json", R"({"name": "Empty"})");
    }
};

TEST_F(AssetTest, OneForAllWhoAskAndFreedWithTheLast) {
    File("more/names.json", R"({"LEVELS": "levels.json"})");
    Assets::Current().AddFolder(Folder() / "more");
    auto levels = Assets::Current().Load<Levels>("levels.json", "the test");
    EXPECT_EQ(Assets::Current().Load<Levels>("LEVELS", "the test"), levels);
    Ref<Levels> reference = levels.get();
    levels.reset();
    EXPECT_FALSE(reference);
}

TEST_F(AssetTest, WhatAnObjectRefersToLivesAsLongAsTheObject) {
    Scene(R"({"objects": [{"template": "game.json", "name": "Kept"}, {"template": "game.json", "name": "Left"}]})");
    Ref<Object> kept = play.Find("Kept"), copy;
    kept->KeepAcrossScenes();
    [](Ref<Object>& made) -> Task<> { made = co_await Content::Copy("game.json"); }(copy);
    copy->KeepAcrossScenes();
    ASSERT_TRUE(world.LoadScene("empty.json"));
    play.Frame();
    Ref<Levels> levels = kept->Get<Game>()->_Levels;
    kept->Destroy();
    play.Frame();
    ASSERT_TRUE(levels);
    EXPECT_EQ(copy->Get<Game>()->_Levels, levels);
    copy->Destroy();
    play.Frame();
    EXPECT_FALSE(levels);
}

TEST_F(AssetTest, ASceneIsReplacedOnceItsContentIsThere) {
    Scene(R"({"name": "Old"})");
    play.ExpectError("There is no content nowhere.json");
    for (auto [address, present] : {std::pair("nowhere.json", "Old"), std::pair("empty.json", "Empty")}) {
        ContentTicket load = Content::LoadScene(address);
        play.Until([&] { return !load.IsRunning(); }, "the scene");
        EXPECT_TRUE(world.Find(present)) << address;
    }
    EXPECT_FALSE(world.Find("Old"));
    Content::LoadScene("game.json").Cancel();
    play.Wait(1);
    EXPECT_TRUE(world.Find("Empty"));
}

} // namespace
