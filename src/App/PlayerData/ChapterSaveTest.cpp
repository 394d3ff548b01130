/*
 * Plays a chapter against a fake scene and checks what of its save survives a restart, the choice
 * of another chapter, a scene switch, a reset or a damaged file. Enter selects a chapter and then
 * loads its saved state into the scene, which notes the view it is told. PlayALittle leaves a
 * known state behind, which the tests find again or, through ExpectFresh, find gone.
 */
#include "App/Base/GameMessageKeys.h"
#include "Harness/App/PlayerTest.h"

using namespace Quarrow;

namespace {

// Both ways of setting the view write the same string, so a test sees the view told last,
// whichever way it came.
struct OneViewScene : Referable, SavedScene {
    std::string current;
    void ResumeAt(const std::string& viewId) override { current = viewId; }
    void SetCurrentViewId(const std::string& viewId) override { current = viewId; }
    void SaveViews(std::map<std::string, GameViewData>& viewData) override {
        viewData["attic"].serializedObjData["lamp"] = {1, 0, 1, 0, 2, 1};
    }
};

class ChapterSaveTest : public PlayerTest {
protected:
    int Enter(int chapter) {
        int index = Player()->ChapterSelected(chapter);
        Player()->LoadSceneStateSavedData(Ref(&scene));
        return index;
    }
    void PlayALittle() {
        UserGameData::SetInt("knocks", 3);
        UserGameData::SetString("name", "Ana");
        Post(key_MiniGame_Completed, "Lock");
        Post(key_MiniGame_Completed_After_Delay, "Lock");
        Player()->SaveOnViewChanged("attic");
    }
    void ExpectFresh() {
        EXPECT_EQ(scene.current, "");
        EXPECT_EQ(UserGameData::GetInt("knocks", -1), -1);
        EXPECT_FALSE(Player()->WasMiniGameCompleted("Lock"));
        EXPECT_TRUE(Player()->CurrentChapterData()->viewData.empty());
    }

    OneViewScene scene;
};

TEST_F(ChapterSaveTest, AChapterGoesOnWhereItWasSaved) {
    Enter(2);
    Player()->ChapterSceneSwitched(1);
    Restart(); // killed in the same frame
    EXPECT_EQ(Enter(2), 1);
    PlayALittle();
    play.Frame();
    // The message alone must not write the file. The write waits for the frame, so "heat", set
    // after the message, still gets into it.
    std::string before = OnDevice("OZ/state.qrd");
    Post(key_inventory_saved);
    EXPECT_EQ(OnDevice("OZ/state.qrd"), before) << "what belongs together may come later in the frame";
    UserGameData::SetFloat("heat", 0.5f);
    play.Frame();
    DataFolder::Current().Write("OZ/flow/story.json", "{}");

    Restart();
    // The scene object outlives Restart, so a view left in it could pass for a restored one.
    scene.current.clear();
    EXPECT_EQ(Enter(2), 1);
    EXPECT_TRUE(DataFolder::Current().Read("OZ/flow/story.json"));
    EXPECT_EQ(scene.current, "attic");
    EXPECT_EQ(UserGameData::GetInt("knocks"), 3);
    EXPECT_EQ(UserGameData::GetFloat("heat"), 0.5f);
    EXPECT_EQ(UserGameData::GetString("name"), "Ana");
    EXPECT_EQ(Player()->CurrentChapterData()->completedMiniGames, std::vector<std::string>{"Lock"});
    EXPECT_EQ(Player()->CurrentChapterData()->viewData["attic"].serializedObjData["lamp"][4], 2);
}

TEST_F(ChapterSaveTest, AChapterOutlivesTheChoiceOfAnotherThatIsNeverReached) {
    Enter(2);
    PlayALittle();
    // Chapter 3 is chosen but no state is loaded for it, and chapter 1 isn't the saved one, so
    // chapter 2 keeps its save.
    Player()->ChapterSelected(3);
    Player()->ResetChapter(1);
    Enter(2);
    EXPECT_EQ(scene.current, "attic");
    EXPECT_TRUE(Player()->WasMiniGameCompleted("Lock"));
    EXPECT_EQ(Player()->pProgression().lastPlayedChapter, 2) << "so the home page goes on with it";
}

TEST_F(ChapterSaveTest, WhatEndsASaveLeavesNothingOfItThoughTheOldSceneSavesOnceMore) {
    // What ends the save, then the chapter to enter and the scene index it must return. After the
    // switch to scene 1, chapter 2 goes on at index 1, but with nothing of the old state.
    const struct {
        std::function<void()> end;
        int chapter, scene;
    } cases[] = {
        {[] { Player()->ChapterSelected(3); }, 3, 0},
        {[] { Player()->ChapterSceneSwitched(1); }, 2, 1},
        {[] { Player()->ResetChapter(2); }, 2, 0},
        {[this] { Post(key_ChapterCompleted), play.Frame(), Player()->ChapterSelected(2); }, 2, 0},
        {[] { DataFolder::Current().Write("OZ/state.qrd", "damaged"), Player()->ChapterSelected(2); }, 2, 0},
    };
    for (const auto& [end, chapter, sceneIndex] : cases) {
        Enter(2);
        PlayALittle();
        play.Frame();
        DataFolder::Current().Write("OZ/flow/story.json", "{}");
        end();
        // The scene still holds its lamp here, and this late save must not bring "attic" back.
        Player()->SaveSceneState();
        EXPECT_EQ(Enter(chapter), sceneIndex);
        EXPECT_FALSE(DataFolder::Current().Read("OZ/flow/story.json"));
        ExpectFresh();
        EXPECT_EQ(Player()->pProgression().lastPlayedChapter, chapter);
        EXPECT_EQ(Player()->pProgression().lastChapterScene, sceneIndex);
    }
}

} // namespace
