// Components for developers' own scenes. They have no part in play.
#include "App/Base/SharedValues.h"
#include "App/GameList/GlobalData.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/UISystem.h"
#include "Chapter/Pictures/AddressedAssets.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Record.h"
#include "Flow/Block.h"

#include <nlohmann/json.hpp>

namespace Quarrow::App {

// Logs scene changes while it is enabled. Disabled forgets both listeners, so that enabling it
// again doesn't log each change twice.
class DebugScript : public Component {
    void Enabled() override {
        World::Current().SceneLoaded.Listen(this, [](std::string name) { LogInfo("#DBG scene loaded{}", name); });
        World::Current().SceneUnloaded.Listen(this, [](std::string name) { LogInfo("#DBG scene unloaded{}", name); });
    }
    void Disabled() override {
        World::Current().SceneLoaded.Forget(this);
        World::Current().SceneUnloaded.Forget(this);
    }
};
COMPONENT(DebugScript)

// Writes examples of the game list and of a game's details into the data folder.
class TestGameList : public Component {
    template <class T> static void Write(const std::string& file, const T& record) {
        // ToJson's text is parsed again so that dump(2) can write it indented by two spaces.
        DataFolder::Current().Write(file, Json::parse(ToJson(record)).dump(2));
    }

    // The label "c1" gives the preview address "local/mi_c1_preview" and is also the chapter's
    // single addressable label.
    static GameChapterData Chapter(int index, const std::string& name, const std::string& label) {
        GameChapterData chapter;
        chapter.index = index;
        chapter.name = name;
        chapter.previewImageAddress = "local/mi_" + label + "_preview";
        chapter.addressableLabel = {label};
        return chapter;
    }

    // The list holds the same game twice, and the details have two chapters. TrialsTest reads both
    // files back and checks the number of games and the second chapter's preview.
    void Started() override {
        GameListData::GameInfo game;
        game.id = "g1";
        game.name = "game1";
        game.icon = "icon1.png";
        GameListData games;
        games.version = 1;
        games.list = {game, game};
        Write("samples/game_list.json", games);

        GameDetailData details;
        details.id = "OZ";
        details.chapters = {Chapter(0, "intro", "c1"), Chapter(1, "ch2", "c2")};
        Write("samples/game_details.json", details);
    }
};
COMPONENT(TestGameList)

// Places a piece of UI over something in the scene.
class ScreenPosUI : public Component {
public:
    Ref<Object> REQUIRED(worldObject);
    Ref<Object> REQUIRED(pointer);

    // Goes through screen coordinates, as the scene and the UI have different cameras. The pointer
    // is placed once for each call and doesn't follow the object afterwards.
    void Do() { pointer->SetPosition(Camera::UI()->ScreenToWorld(Camera::Main()->WorldToScreen(worldObject->Position()))); }
};
COMPONENT(ScreenPosUI, Do)

class TestCommandSkip : public Component {
public:
    Ref<Flow::Flowchart> REQUIRED(flowchart);
    int FIELD(skipToIndex);

    // Restarts the first running block at the command with this index, counted from 0. Stop comes
    // first, so that the old run doesn't go on beside the new one. The return leaves other running
    // blocks alone.
    void Skip() {
        for (const Ref<Flow::Block>& block : flowchart->Blocks())
            if (block->IsExecuting()) {
                block->Stop();
                block->Execute(skipToIndex);
                return;
            }
    }
};
COMPONENT(TestCommandSkip, Skip)

class TestAddressableList : public Component {
public:
    // Finds the lists by their interface, so the count takes in whichever classes implement it.
    void sprite() {
        LogInfo("Lists of pictures: {}", World::Current().FindComponents<Quarrow::Common::IAddressedAssetList>().size());
    }
};
COMPONENT(TestAddressableList, sprite)

// The two ways to move a piece of UI, side by side.
class UIeffect : public Component {
public:
    Ref<UIRect> REQUIRED(element);
    Ref<UIRect> REQUIRED(target);

    // The target's place is read as the move starts. Do works with the anchored position, Do1 with
    // the position of the owning object.
    void Do() { Play(AnchoredMoveTo(element, target->AnchoredPosition(), 1)); }
    void Do1() { Play(MoveTo(element->Owner(), target->Owner()->Position(), 1)); }
};
COMPONENT(UIeffect, Do, Do1)

class TrialScreen : public UIScreen {
public:
    // Shared by the two screens below, which each name it in their COMPONENT line so that content
    // can call it.
    void ShowMessage() {
        UISystem::Instance()->ShowModalMessageBox(
            "CONFIRM", "THIS IS A MESSAGE.. ", UISystem::MB_OK, "OK", "", [](int result) { LogInfo("Result {}", result); },
            MainApp::Instance()->popupIndex);
    }
};

class MainScreen : public TrialScreen {
public:
    IntegerReference FIELD(settingScreenId);

    void ShowSettings() { UISystem::Instance()->Show(settingScreenId); }
};
COMPONENT(MainScreen, ShowMessage, ShowSettings)

class SettingsPopup : public TrialScreen {
public:
    void Close() { UISystem::Instance()->HideScreen(true); }
};
COMPONENT(SettingsPopup, ShowMessage, Close)

} // namespace Quarrow::App
