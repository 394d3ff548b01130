/*
 * Tests how assets are shared, freed and reported, with small files that each test writes. Most
 * checks of lifetime use a Ref, which doesn't keep its asset alive and becomes null when the last
 * owner is gone. Errors are announced with ExpectError before the step that causes them.
 */
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Assets/TextFile.h"
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

// The reference to its own type lets one data file lead to another, which the tests for chains and
// circles need.
class Levels : public DataAsset {
public:
    int FIELD(_Count);
    Ref<Levels> FIELD(_Next);
};
DATA_ASSET(Levels)

class Game : public Component {
public:
    Ref<Levels> FIELD(_Levels);
    std::vector<Ref<Object>> FIELD(_Pieces);
};
COMPONENT(Game)

class AssetTest : public EngineTest {
protected:
    AssetTest() {
        File("levels.json", R"({"_Count": 3})");
        // The plain address in place of the component's fields ends up in _Levels, on which the
        // tests below rely.
        File("game.json", R"({"name": "Game", "Game": "levels.json"})");
        File("empty.json", R"({"name": "Empty"})");
    }
};

TEST_F(AssetTest, ATextInAnotherEncodingIsReported) {
    play.ExpectError("west.csv, asked for by the test, isn't saved as UTF-8");
    // The single byte FC is no valid UTF-8. The other file begins with a byte order mark, and no
    // error is expected for it.
    File("west.csv", "T\xfcr");
    File("utf8.csv", "\xef\xbb\xbfTür 🚪");
    for (const char* address : {"west.csv", "utf8.csv"})
        Assets::Current().Load<TextFile>(address, "the test");
}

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
    // The reference is a parameter and not a capture, because the lambda is gone after this
    // statement while a coroutine could still run. The next line uses the copy at once, so Copy
    // has to finish without waiting for a frame.
    [](Ref<Object>& made) -> Task<> { made = co_await Content::Copy("game.json"); }(copy);
    copy->KeepAcrossScenes();
    ASSERT_TRUE(world.LoadScene("empty.json"));
    play.Frame();
    Ref<Levels> levels = kept->Get<Game>()->_Levels;
    kept->Destroy();
    play.Frame();
    // The original is gone, so only the copy can still hold the asset.
    ASSERT_TRUE(levels);
    EXPECT_EQ(copy->Get<Game>()->_Levels, levels);
    copy->Destroy();
    play.Frame();
    EXPECT_FALSE(levels);
}

TEST_F(AssetTest, AKeptObjectHoldsOnlyWhatItRefersTo) {
    for (const char* file : {"given.json", "piece.json", "other.json", "unused.json"})
        File(file, "{}");
    Scene(R"({"templates": [{"name": "Piece", "Game": "piece.json"}, {"name": "Unused", "Game": "unused.json"}], "objects": [
        {"name": "Kept", "Game": {"_Levels": {"_Next": "levels.json"}, "_Pieces": ["Piece", "game.json"]}},
        {"name": "Left", "Game": {"_Levels": "other.json", "_Pieces": "Unused"}, "Game#2": "given.json"}]})");
    // The shared_ptr is gone when this returns. The result is therefore null unless something else
    // holds the asset, which makes it a test for that.
    auto loaded = [](const char* file) { return Ref<Levels>(Assets::Current().Load<Levels>(file, "the test").get()); };
    Ref<Game> kept = At<Game>("Kept");
    // Here "given.json" is alive because of the object Left. The exchange comes before
    // KeepAcrossScenes, so Kept has to hold the new asset after Left is gone.
    Ref<Levels> written = std::exchange(kept->_Levels, loaded("given.json"));
    kept->Owner()->KeepAcrossScenes();
    Scene("{}");
    play.Frame();
    EXPECT_FALSE(loaded("other.json") || loaded("unused.json"));
    EXPECT_TRUE(kept->_Levels);
    // No field refers to the written data any more, yet it has to live on, together with the file
    // it names.
    EXPECT_EQ(written->_Next->_Count, 3);
    for (const Ref<Object>& piece : kept->_Pieces)
        EXPECT_TRUE(piece->Copy()->Get<Game>()->_Levels);
}

TEST_F(AssetTest, WhatAFileCantMeanIsNamed) {
    File("a.json", R"({"_Next": "b.json"})");
    File("b.json", R"({"_Next": "a.json"})");
    File("piece.json", R"({"Game": {"_Pieces": "piece.json"}})");
    File("deep.json", std::string(5000, '[') + std::string(5000, ']'));
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Game": "a.json"})", "b.json: _Next: a.json refers to itself, by way of a.json, b.json"},
        {R"({"template": "piece.json"})", "piece.json refers to itself"},
        {R"({"Game": "deep.json"})", "deep.json: it is nested more than 100 deep"},
        {R"({"children": [{}, {"at": [0, 0], "at": [1, 1]}]})", "scene.json: children[1].at is written twice"},
        {R"({"objects": [], "Game": {}})", "without properties or components beside them"},
    };
    // The second scene causes this message in addition to the one in its case.
    play.ExpectError("there is no object piece.json");
    for (auto [scene, error] : cases) {
        play.ExpectError(error);
        Scene(scene);
    }
}

// The references of the first list are looked up later. They must not be written into memory that was freed.
TEST_F(AssetTest, AListOfReferencesThatIsSetTwiceIsTheSecond) {
    // The list goes from one entry to three, which can move its memory.
    Scene(R"({"name": "A", "Game": {"_Pieces": ["."]}, "Game#1": {"_Pieces": ["B", "B", "B"]}, "children": [{"name": "B"}]})");
    EXPECT_EQ(At<Game>("A")->_Pieces, std::vector(3, play.Find("A/B")));
}

TEST_F(AssetTest, ASceneIsReplacedOnceItsContentIsThere) {
    Scene(R"({"name": "Old"})");
    play.ExpectError("There is no content nowhere.json");
    // The failed load must leave the old scene in place; only the second one replaces it.
    for (auto [address, present] : {std::pair("nowhere.json", "Old"), std::pair("empty.json", "Empty")}) {
        ContentTicket load = Content::LoadScene(address);
        play.Until([&] { return !load.IsRunning(); }, "the scene");
        EXPECT_TRUE(world.Find(present)) << address;
    }
    EXPECT_FALSE(world.Find("Old"));
    // Cancelled before any frame has passed, so the scene must still be the same a second later.
    Content::LoadScene("game.json").Cancel();
    play.Wait(1);
    EXPECT_TRUE(world.Find("Empty"));
}

} // namespace
