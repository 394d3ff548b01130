/*
 * Builds the shared parts of a chapter and then starts them in a fixed order. The camera and HUD
 * are copied from their templates and the dialogue system is created before Initialize runs, which
 * looks up the HUD and other instances. The save is found before the inventory reads from it, and
 * the scene's state is applied after that. Listeners of OnInitialized therefore meet a restored
 * chapter.
 */
#include "Chapter/Start/ChapterCommon.h"

#include "App/PlayerData/UserGameData.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Start/UnknownNames.h"
#include "Chapter/Story/Dialogue/DialogSystem.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"

namespace Quarrow::Common {

COMPONENT(ChapterCommon)

Task<> ChapterCommon::InitCommonStuff(Ref<ChapterCommon> self) {
    std::vector loads{Content::Load<SceneFile>(self->_BackgroundCamera), Content::Load<SceneFile>(self->_HUD)};
    for (const auto& load : loads) {
        std::shared_ptr<SceneFile> file = co_await load;
        // The component may have gone or been switched off during the wait, and then nothing more
        // may be created.
        if (!self || !self->IsActive())
            co_return;
        if (!file)
            co_return LogError("{}: the chapter can't start without its camera and its HUD", self->Who());
        self->mHandles.push_back(file->Template()->Copy());
    }
    Object::Create("DialogSystem")->Add<Storyflow::Extension::DialogSystem>();
    Guard(self, [self] { self->Initialize(); }); // an error names this component
}

void ChapterCommon::Initialize() {
    Ref<GameScene> scene = GameScene::Instance();
    scene->Initialize();
    UserGameData::Instance()->LoadSceneStateSavedData(scene); // only finds the save, and the view where the player was
    Ref<Inventory> inventory = Inventory::Instance();
    if (!inventory->flowChart)
        inventory->flowChart = scene->ChapterFlowchart;
    inventory->Initialize(UserGameData::Instance()->CurrentChapterData(), GameHUD::Instance()->_InventoryUIRef);
    if (Ref<HintSystem> hints = HintSystem::Instance())
        hints->Initialize();
    scene->LoadSceneState(); // last, since a state may run a block that gives an item
    Guard(this, WarnOfUnknownNames);
    OnInitialized.Raise();
}

void ChapterCommon::Disabled() {
    // The list is emptied before the loop, so being disabled twice destroys nothing twice. Copies
    // that are already gone are skipped.
    for (const Ref<Object>& made : std::exchange(mHandles, {}))
        if (made)
            made->Destroy();
}

} // namespace Quarrow::Common
