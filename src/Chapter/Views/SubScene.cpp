#include "Chapter/Views/SubScene.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Loading/LoadingScreen.h"
#include "Chapter/Views/GameView.h"

#include <algorithm>

namespace Quarrow::Common {

COMPONENT(SubScene)

// Seconds. After a load that was quicker than cQuickLoad, the loading screen stays a while longer, so that it doesn't just flash.
static constexpr float cQuickLoad = 3, cExtraWait = 2;

static void MoveLoadingBar(float part, float seconds) {
    if (Ref<LoadingScreen> screen = LoadingScreen::Instance())
        screen->GlideOn(part, seconds);
}

void SubScene::FindViews() {
    std::erase(_GameViews, nullptr);
    for (const Ref<GameView>& view : Owner()->GetAllBelow<GameView>(true))
        if (!Has(view))
            _GameViews.push_back(view);
    for (const Ref<GameView>& view : _GameViews)
        view->_DynamicLoading = _DynamicLoading;
}

bool SubScene::Has(const GameView* view) const { return std::ranges::count(_GameViews, view, &Ref<GameView>::Get) > 0; }

void SubScene::Load() {
    mLoading.Stop();
    mLoading = Schedule(LoadSubSceneTask());
}

Routine SubScene::LoadSubSceneTask() {
    double began = World::Current().UnscaledNow();
    MoveLoadingBar(0.5f, cQuickLoad);
    for (const Ref<GameView>& view : _GameViews)
        view->__Load();
    co_await Until([this] { return std::ranges::all_of(_GameViews, &GameView::IsLoaded); });
    bool wasQuick = World::Current().UnscaledNow() - began < cQuickLoad;
    MoveLoadingBar(1, wasQuick ? cExtraWait : 0);
    co_await (wasQuick ? UnscaledSeconds(cExtraWait) : NextFrame()); // the camera needs a frame to get there
    Post(key_SubSceneLoaded);
}

void SubScene::UnLoadSubScene() {
    mLoading.Stop();
    for (const Ref<GameView>& view : _GameViews)
        view->__Unload();
}

} // namespace Quarrow::Common
