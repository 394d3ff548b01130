#include "Chapter/Scene/ChapterCommon.h"

#include "App/GameList/PuzzleCard.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/Events/EventHandlers.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/Hints/HintSystem.h"
#include "Chapter/Inventory/Inventory.h"
#include "Chapter/MiniGames/MiniGameView.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Chapter/Story/ConditionExt.h"
#include "Chapter/Story/Dialogue/DialogSystem.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Flow/Commands/Conditions.h"

#include <set>

namespace Quarrow::Common {

using namespace Storyflow::Extension;

COMPONENT(ChapterCommon)

Task<> ChapterCommon::InitCommonStuff(Ref<ChapterCommon> self) {
    std::vector loads{Content::Load<SceneFile>(self->_BackgroundCamera), Content::Load<SceneFile>(self->_HUD)};
    for (const auto& load : loads) {
        std::shared_ptr<SceneFile> file = co_await load;
        if (!self || !self->IsActive())
            co_return;
        if (!file)
            co_return LogError("{}: the chapter can't start without its camera and its HUD", self->Who());
        self->mHandles.push_back(file->Template()->Copy());
    }
    Object::Create("DialogSystem")->Add<DialogSystem>();
    Guard(self, [self] { self->Initialize(); }); // an error names this component
}

template <class T> static std::vector<Ref<T>> All() { return World::Current().FindComponents<T>(true); }

// Nothing else would tell the author of a chapter about a misspelt name: what waits for it just never happens.
static void WarnOfUnknownNames() {
    for (const Ref<Flow::If>& question : All<Flow::If>())
        for (const std::string& condition : question->conditions)
            question->GetFlowchart()->Holds(condition); // warns of variables

    std::set<std::string> boards;
    for (const Ref<MiniGameView>& board : All<MiniGameView>())
        if (Ref<IMiniGame> game = board->Game())
            boards.insert(game->pId());

    auto check = [&](const Component& user, const std::string& id) {
        std::string item = id.substr(0, id.find(',')); // "left,right" are selected parts of a set
        // A mini-game of another scene is known by its card.
        if (!id.empty() && !boards.contains(id) && !Inventory::Instance()->GetItem(item) && !PuzzleCard::Find(id))
            LogWarning("{}: there is no item or mini-game {}", user.Who(), id);
    };
    auto checkHandlers = [&](const auto& handlers) {
        for (const auto& handler : handlers)
            check(*handler, handler->gameToHandle);
    };
    checkHandlers(All<MiniGameCompletedHandler>());
    checkHandlers(All<MiniGameStartClosingHandler>());
    checkHandlers(All<MiniGameClosedHandler>());
    for (const Ref<ItemDropZone>& zone : All<ItemDropZone>())
        check(*zone, zone->_ExpectedItemId);
    using enum Parameter;
    const std::set about{INVENTORY_ITEM_COLLECTED, INVENTORY_ITEM_CONSUMED, INVENTORY_ITEM_SELECTED, MINIGAME_COMPLETED};
    for (const Ref<ConditionExt>& question : All<ConditionExt>())
        for (const ConditionExtExpression& expression : question->m_Conditions)
            if (about.contains(expression.parameter)) // the others don't read the id, or take it for a close-up's name
                check(*question, expression.itemId);
}

void ChapterCommon::Initialize() {
    Ref<GameScene> scene = GameScene::Instance();
    scene->Initialize();
    UserGameData::Instance()->LoadSceneStateSavedData(scene);
    Inventory::Instance()->Initialize(UserGameData::Instance()->CurrentChapterData(), GameHUD::Instance()->_InventoryUIRef);
    if (Ref<HintSystem> hints = HintSystem::Instance())
        hints->Initialize();
    scene->LoadSceneState(); // last, since a state may run a block that gives an item
    Guard(this, WarnOfUnknownNames);
    OnInitialized.Raise();
}

void ChapterCommon::Disabled() {
    for (const Ref<Object>& made : std::exchange(mHandles, {}))
        if (made)
            made->Destroy();
}

} // namespace Quarrow::Common
