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

// Nothing in the scene can be tapped until the block goes on. If the block is stopped or the scene closed before the camera has
// arrived, the camera jumps to its goal and the fade disappears.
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

    // To a place whose pictures are loaded. Then "finish" switches back what the command has switched.
    Routine MoveCamera(Ref<Flow::View> goal, std::function<void()> finish) { return Move(goal, nullptr, finish); }

    // Makes a view the current one, and shows it when its pictures are there.
    Routine EnterView(Ref<GameView> view, std::function<void()> finish = [] {}) {
        view->InFocus();
        GameScene::Instance()->SetView(view);
        return Move(view->CameraView(), view, [finish] {
            Ref<GameView> current = GameScene::Instance()->CurrentActiveGameView;
            UserGameData::Instance()->SaveOnViewChanged(current->uid());
            if (Ref<MiniGameHandler> host = MiniGameHandler::Instance();
                !host || host->GetState() == MiniGameHandler::State::Idle)
                Post(key_GameHideBackButton, !current->_AllowBackButton); // a board hides it, and shows it again at its close
            finish();
        });
    }

private:
    Routine Move(Ref<Flow::View> goal, Ref<GameView> entered, std::function<void()> finish) {
        Pointer::Current().Block(this);
        AtTheEnd end([this, finish] {
            Pointer::Current().Unblock(this);
            if (GameScene::Instance()) // not when the chapter is being left
                finish();
        });
        mMove.Stop();
        if (waitUntilFinished)
            co_await Travel(goal, entered);
        else
            mMove = Start(Travel(goal, entered));
    }

    Routine Travel(Ref<Flow::View> goal, Ref<GameView> entered) {
        Ref<CameraManager> manager = CameraManager::Current();
        Called arrived;
        AtTheEnd cutShort([this, goal, manager, arrived] {
            if (!arrived.HasCome() && manager)
                CutShort(*manager, goal);
        });
        manager->SetScreenFade(fadeTexture ? Color{} : fadeColor, fadeTexture);
        if (entered) {
            co_await FadeThroughLoad(manager, goal, entered);
            arrived();
        } else {
            Flow::CameraEases eases{fadeTweenType, orthoSizeTweenType, posTweenType, rotTweenType};
            manager->FadeToView(TheCamera(), goal, duration, fadeOut, arrived, eases);
            co_await arrived;
        }
    }

    Routine FadeThroughLoad(Ref<CameraManager> manager, Ref<Flow::View> goal, Ref<GameView> view) {
        auto isCurrent = [view] { return GameScene::Instance()->CurrentActiveGameView == view; };
        auto fade = [&](float alpha, float seconds) -> Routine {
            Called done;
            manager->Fade(alpha, seconds, done);
            co_await done;
        };
        bool fades = duration > 0.01f;
        if (fades)
            co_await fade(1, duration / 2);
        while (!view->IsLoaded() && isCurrent())
            co_await NextFrame();
        // Another command may have gone on to a third view meanwhile. It then moves the camera and ends the fade.
        if (isCurrent()) {
            JumpTo(*manager, goal);
            co_await fade(0, fades ? duration / 2 : 0);
        }
    }

    Ref<Camera> TheCamera() const { return targetCamera ? targetCamera : Camera::Main(); }

    void CutShort(CameraManager& manager, const Ref<Flow::View>& goal) const {
        if (!GameScene::Instance()) // otherwise the jump ends the move, and calls the completion of whoever waits for it
            manager.Stop();
        JumpTo(manager, goal);
        manager.Fade(0, 0);
    }

    void JumpTo(CameraManager& manager, const Ref<Flow::View>& goal) const {
        if (goal)
            manager.FadeToView(TheCamera(), goal, 0, false);
        if (Ref<MiniGameHandler> host = MiniGameHandler::Instance(); host && GameScene::Instance())
            host->CoverView();
    }

    RoutineTicket mMove; // one for which the block doesn't wait
};

class FadeToGameView : public CameraCommand {
public:
    FadeToGameView() { duration = 0; }

private:
    Holder<Ref<GameView>> FIELD(targetView);

    Routine Run() override {
        Ref<GameView> view = Value(targetView);
        if (!view) {
            LogError("{}: No view selected", Who());
            co_return;
        }
        IgnoreEvents(true);
        Post(key_GameHideBackButton, true);
        co_await EnterView(view, [] { IgnoreEvents(false); });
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
        if (!targetView) {
            LogError("{}: No view selected", Who());
            co_return;
        }
        IgnoreEvents(true);
        Post(key_GameHideBackButton, true);
        GameScene::Instance()->SetZoomView(targetView, zoomedObjectRoot, zoomedTrigger, disableOnZoom);
        co_await MoveCamera(targetView, [] {
            Post(key_GameHideBackButton, false);
            GameScene::Instance()->ZoomTransitionDone();
            IgnoreEvents(false);
        });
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
        Post(key_GameHideBackButton, true);
        if (view && view != scene->CurrentActiveGameView)
            co_await EnterView(view);
        else if (view)
            co_await MoveCamera(view->CameraView(), [view] { Post(key_GameHideBackButton, !view->_AllowBackButton); });
    }

    // Whether the last camera command on the block's way to this one has zoomed in.
    bool EndsZoom() const {
        Ref<Flow::Block> block = ParentBlock();
        for (int index = CommandIndex(), i = index; i-- > 0;)
            if (auto move = block->Commands().At(i).As<CameraCommand>(); move && block->Commands().NextSection(i) > index)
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
