// The story's commands that move the camera.
#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Views/GameView.h"
#include "Flow/Block.h"
#include "Flow/EventDispatcher.h"
#include "Flow/SceneObjects.h"
#include "Flow/Views/CameraManager.h"

namespace Storyflow::Extension {

using Flow::CameraManager;
using Flow::Holder;

static void IgnoreEvents(bool ignore) { Flow::EventDispatcher::Current().IgnoreEvents(ignore); }

class CameraCommand : public Flow::Command {
protected:
    float FIELD(duration, 1); // seconds
    bool FIELD(fadeOut, true);
    bool FIELD(waitUntilFinished, true);
    Color FIELD(fadeColor, {0, 0, 0, 1});
    Ref<Sprite> FIELD(fadeTexture);
    Ref<Camera> FIELD(targetCamera); // the main one, unless given
    Ease FIELD(fadeTweenType, Ease::InOutQuad);
    Ease FIELD(orthoSizeTweenType, Ease::InOutQuad);
    Ease FIELD(posTweenType, Ease::InOutQuad);
    Ease FIELD(rotTweenType, Ease::InOutQuad);

    // Makes a view the current one, and shows it when its pictures are there.
    Routine EnterView(Ref<GameView> view) {
        view->InFocus();
        GameScene::Instance()->SetView(view);
        return MoveCamera(view->CameraView(), view);
    }

    // Within the current view, or into the one that is entered. Nothing in the scene can be tapped until the block goes on.
    Routine MoveCamera(Ref<Flow::View> goal, Ref<GameView> entered = nullptr) {
        Ref<CameraManager> manager = CameraManager::Current();
        Ref<Camera> camera = targetCamera ? targetCamera : Camera::Main();
        manager->SetScreenFade(fadeTexture ? Color{} : fadeColor, fadeTexture);
        RoutineTicket move;
        if (entered)
            move = manager->FadeToView(camera, goal, duration, true, {}, [entered] { return entered->IsLoaded(); });
        else
            move = manager->FadeToView(camera, goal, duration, fadeOut,
                                       {fadeTweenType, orthoSizeTweenType, posTweenType, rotTweenType});
        Pointer::Current().Block(this);
        Post(key_GameHideBackButton, true);
        AtTheEnd goOn([=, this] {
            Pointer::Current().Unblock(this);
            Ref<GameScene> scene = GameScene::Instance();
            if (!scene) // the chapter is being left
                return;
            if (waitUntilFinished && move.IsRunning()) // the block has been stopped. The camera jumps to its goal
                manager->FadeToView(camera, goal, 0, true);
            if (entered)
                UserGameData::Instance()->SaveOnViewChanged(scene->CurrentActiveGameView->uid());
            if (Ref<MiniGameHandler> host = MiniGameHandler::Instance();
                !host || host->GetState() == MiniGameHandler::State::Idle)
                scene->ShowBackButton(); // a board hides it, and shows it again at its close
        });
        if (waitUntilFinished && move.IsRunning())
            co_await move;
    }
};

class FadeToGameView : public CameraCommand {
public:
    FadeToGameView() { duration = 0; }

private:
    Holder<Ref<GameView>> FIELD(targetView);

    Routine Run() override {
        Ref<GameView> view = Value(targetView);
        if (!view)
            co_return LogError("{}: No view selected", Who());
        IgnoreEvents(true);
        AtTheEnd listen([] { IgnoreEvents(false); });
        co_await EnterView(view);
    }
};
COMPONENT(FadeToGameView)

// Looks closer at a spot of the current view, until BackToPreviousGameView.
class ZoomToView : public CameraCommand {
    Ref<Flow::View> FIELD(targetView);
    Ref<Object> FIELD(zoomedObjectRoot);         // seen only from near
    Ref<Flow::Clickable2D> FIELD(zoomedTrigger); // hidden meanwhile, as these are:
    std::vector<Ref<Object>> FIELD(disableOnZoom);

    Routine Run() override {
        if (!targetView)
            co_return LogError("{}: No view selected", Who());
        IgnoreEvents(true);
        GameScene::Instance()->SetZoomView(targetView, zoomedObjectRoot, zoomedTrigger, disableOnZoom);
        AtTheEnd arrive([] {
            if (Ref<GameScene> scene = GameScene::Instance())
                scene->ZoomTransitionDone();
            IgnoreEvents(false);
        });
        co_await MoveCamera(targetView);
    }
};
COMPONENT(ZoomToView)

// Out of a zoom, or to the view that the chapter's navigation pairs name.
class BackToPreviousGameView : public CameraCommand {
    Routine Run() override {
        Ref<GameScene> scene = GameScene::Instance();
        // The player may have left the zoom by himself, or quit since. Then the way back would lead out of the view.
        if (EndsZoom() && !scene->IsZoomedIn())
            co_return;
        Ref<GameView> view = scene->GetPreviousView();
        if (!view)
            Post(key_GameHideBackButton, true);
        else if (view == scene->CurrentActiveGameView)
            co_await MoveCamera(view->CameraView());
        else
            co_await EnterView(view);
    }

    // Whether the last camera command before this one is a ZoomToView. The block has to tell it, because the scene forgets a zoom
    // that the player has left. Commands in another branch of an If don't count.
    bool EndsZoom() const {
        const Flow::CommandList& commands = ParentBlock()->Commands();
        for (int i = CommandIndex() - 1; i >= 0; i--)
            if (auto move = commands.At(i).As<CameraCommand>(); move && commands.NextSection(i) > CommandIndex())
                return move.As<ZoomToView>();
        return false;
    }
};
COMPONENT(BackToPreviousGameView)

// The id of the view that "back" leads to. It undoes a zoom, as going back does.
class GetPreviousGameView : public Flow::Command {
    Holder<std::string> FIELD(outValue);

    void Act() override {
        if (Ref<GameScene> scene = GameScene::Instance())
            SetValue(outValue, scene->GetPreviousGameViewOrder());
    }
};
COMPONENT(GetPreviousGameView)

} // namespace Storyflow::Extension
