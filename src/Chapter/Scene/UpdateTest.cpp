/*
 * Plays a chapter in one version after another and checks that what was opened stays open when
 * things are renamed, moved, removed or brought back. View writes the JSON of a view with its
 * locks, Visit writes the chapter file and plays it up to a save, and Open and IsOpen change and
 * read a lock in the running version. The visits of a test build on each other's saves, so their
 * order is part of what is tested.
 */
#include "App/PlayerData/UserGameData.h"
#include "App/Storage/FileHelper.h"
#include "App/Storage/Secure.h"
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Harness/App/AppTest.h"

#include <fmt/format.h>

using namespace Quarrow;

namespace {

// A studio publishes a chapter anew while its player is halfway. After a lost request, he may be back in an old version for a
// visit.
class UpdateTest : public AppTest {
protected:
    void Visit(const std::string& views) {
        // The play ends before the file changes, so that the next one starts from the new version.
        play.Kill();
        File("trial/house.json", R"({ "template": "chapter/chapter.json", "children": [{ "template": "chapter/story.json" },
            { "name": "House", "SubScene": {}, "children": [{ "template": "chapter/view.json", "name": "Hall" }, )" +
                                     views + "] }] }");
        play.RunText("chapter KH/0\nuntil Chapter IsDone true\nfocus lost\nfocus gained"); // which saves
    }
    // A name may be followed by an id: Desk", "UUID": "Chapter/House/Study/Desk
    static std::string View(const std::string& name, std::initializer_list<std::string> locks) {
        std::string children;
        // A lock has two components with a state of their own. The names go in unescaped, which
        // lets an id ride along, and the doubled braces are fmt's way to write a single one.
        for (const std::string& lock : locks)
            children += fmt::format(R"({}{{ "name": "{}", "ItemDropZone": "key", "SerializedSceneObject": {{}} }})",
                                    children.empty() ? "" : ", ", lock);
        return fmt::format(R"({{ "template": "chapter/view.json", "name": "{}", "children": [{}] }})", name, children);
    }

    void Open(const std::string& lock) {
        At<ItemDropZone>(lock)->CompleteDrop();
        // Dropped and inactive are separate states of one lock, so both are set before the save.
        At<SerializedSceneObject>(lock)->UpdateState(SerializedSceneObject::Operation::ObjectDeActive, ExecutionMode::Update);
        play.RunStep("focus lost");
    }
    bool IsOpen(const std::string& lock) { return At<ItemDropZone>(lock)->_WasDropped; }
};

TEST_F(UpdateTest, ThingsThatMoveOrAreMissingForAWhileKeepTheirStates) {
    const std::string old = View("Study", {"Safe", "Desk"}) + ", " + View("Attic", {});
    const struct {
        std::string views, safe, desk; // and where these two are in this version
    } versions[] = {
        {View("Study", {"Desk"}) + ", " + View("Attic", {R"(Safe", "UUID": "Chapter/House/Study/Safe)"}), "Attic/Safe",
         "Study/Desk"},
        {View("Study", {"Safe", R"(Bureau", "UUID": "Chapter/House/Study/Desk)"}), "Study/Safe", "Study/Bureau"},
        {View(R"(Cellar", "UUID": "Chapter/House/Study)", {"Safe", "Desk"}), "Cellar/Safe", "Cellar/Desk"},
    };
    for (const auto& [views, safe, desk] : versions) {
        SCOPED_TRACE(views);
        Visit(old);
        Open("Study/Safe");
        // This visit saves as well, so the states of Safe and Desk have to outlast a save made
        // without them.
        Visit(View("Attic", {})); // which knows neither
        Visit(views);
        EXPECT_TRUE(IsOpen(safe));
        EXPECT_FALSE(IsOpen(desk));
        Open(desk);
        // Desk was opened under its new name or place, and the old version has to find that under
        // the old id.
        Visit(old);
        EXPECT_TRUE(IsOpen("Study/Safe") && IsOpen("Study/Desk"));
        // Otherwise the next version would begin with both locks open.
        UserGameData::Instance()->ResetChapter(0);
    }
}

TEST_F(UpdateTest, ANewThingGetsNothingFromARenamedOneThatHadItsName) {
    Visit(View("Study", {"Safe"}));
    Open("Study/Safe");
    // Both could claim the saved Chapter/House/Study/Safe, the new one by its path and the old one
    // by its id. The id has to win.
    Visit(View("Study", {"Safe", R"(Old safe", "UUID": "Chapter/House/Study/Safe)"}));
    EXPECT_TRUE(IsOpen("Study/Old safe"));
    EXPECT_FALSE(IsOpen("Study/Safe"));
    // The same one level up: here the view has the id, and the Safe inside it goes along.
    Visit(View("Study", {"Safe"}) + ", " + View(R"(Old study", "UUID": "Chapter/House/Study)", {"Safe"}));
    EXPECT_TRUE(IsOpen("Old study/Safe"));
    EXPECT_FALSE(IsOpen("Study/Safe"));
}

TEST_F(UpdateTest, AnIdThatComesAnUpdateLateStillOpensWhatWasOpenedBeforeAndSince) {
    // Opened before, the state lies under the path of Safe; opened since, under that of Vault,
    // which had no id yet. The last version has to find either.
    for (bool before : {true, false}) {
        SCOPED_TRACE(before);
        Visit(View("Study", {"Safe"}));
        if (before)
            Open("Study/Safe");
        std::string log;
        {
            LogListener listener([&](LogLevel, const std::string& text) { log += text; });
            Visit(View("Study", {"Vault"}));
        }
        EXPECT_NE(log.find("The save also has Chapter/House/Study/Safe. "), std::string::npos);
        if (!before)
            Open("Study/Vault");
        Visit(View("Study", {R"(Vault", "UUID": "Chapter/House/Study/Safe)"}));
        EXPECT_TRUE(IsOpen("Study/Vault"));
        EXPECT_EQ(At<SerializedSceneObject>("Study/Vault")->GetStateValue().back(), 0)
            << "the last one tells whether it is active";
        UserGameData::Instance()->ResetChapter(0);
    }
}

// Saves keep the states of views that an update has removed, also older ones of things that lie elsewhere now.
TEST_F(UpdateTest, TheStatesOfRemovedViewsAreTheLastToBeAsked) {
    Visit(View("Attic", {}));
    auto open = std::make_shared<ItemDropZone::ItemDropData>(), shut = std::make_shared<ItemDropZone::ItemDropData>();
    open->wasDropped = true;
    // The edits are made on a copy, and reach the next visit through the file.
    SaveData save = *UserGameData::Instance()->pSceneData();
    // One id lies under two views that the chapter doesn't have now: open in Yard, shut in Barn.
    // When Yard comes back, its own entry has to win.
    save.currentChapterData.viewData["Chapter/House/Yard"].objectsData["Chapter/House/Yard/Gate"] = open;
    save.currentChapterData.viewData["Chapter/House/Barn"].objectsData["Chapter/House/Yard/Gate"] = shut;
    FileHelper::SaveStringFile(Secure::Encrypt(ToJson(save, TypeNames::Embedded), Secure::ProgressKey()), "state.qrd", "KH");
    Visit(View("Yard", {"Gate"}));
    EXPECT_TRUE(IsOpen("Yard/Gate"));
}

} // namespace
