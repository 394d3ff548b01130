#include "Chapter/Scene/History/SceneFlowcharts.h"

#include "Chapter/Events/EventHandlers.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Scene/History/CommandHistoryManager.h"
#include "Chapter/Views/GameView.h"

#include <algorithm>

namespace Quarrow::Common {

using Storyflow::Extension::CommandHistoryManager;

COMPONENT(SceneFlowcharts, Load)

Routine SceneFlowcharts::Resume() {
    std::erase(_Histories, nullptr);
    if (_Histories.empty())
        _Histories = World::Current().FindComponents<CommandHistoryManager>(true);
    std::set<std::string> keys;
    for (const Ref<CommandHistoryManager>& history : _Histories) {
        history->UseFreeKey(keys);
        history->Load();
    }
    for (bool wasReady = false; !wasReady;) {
        wasReady = IsReady();
        co_await Seconds(0.5);
    }
    // The first view may be shown by a block with LevelReady. The saved blocks resume before it, and need a view already. And if
    // it is one of them, it doesn't show the view again.
    Ref<GameScene> scene = GameScene::Instance();
    if (scene && !scene->CurrentActiveGameView && std::ranges::any_of(_Histories, &CommandHistoryManager::HasSavedBlocks)) {
        scene->ShowSavedView();
        co_await Until([this] { return IsReady(); });
    }
    IsDone = true;
    AboutToResume.Raise();
    Ref<GameView> shown = scene ? scene->CurrentActiveGameView : nullptr;
    CommandHistoryManager::ResumefromSave(_Histories);
    if (scene && scene->CurrentActiveGameView != shown) // a saved block has gone on to another view
        Flow::Flowchart::SetInAll("current_view", scene->CurrentActiveGameView);
    Storyflow::Extension::LevelReady::NotifyEventHandlers();
}

// Also waits for the view's pictures, because a resumed story may open a close-up or a board at once.
bool SceneFlowcharts::IsReady() const {
    Ref<GameView> view = GameScene::Instance() ? GameScene::Instance()->CurrentActiveGameView : nullptr;
    return (!view || view->IsLoaded()) && std::ranges::all_of(_Histories, [](const auto& history) { return history->Loaded; });
}

} // namespace Quarrow::Common
