// The story's commands that move the camera.
#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Views/GameView.h"
#include "Flow/EventDispatcher.h"
#include "Flow/SceneObjects.h"
#include "Flow/Views/CameraManager.h"

namespace Storyflow::Extension {

using Flow::CameraManager;
using Flow::Holder;

static void IgnoreEvents(bool ignore) { Flow::EventDispatcher::Current().IgnoreEvents(ignore); }

// If its block is stopped or its scene closed before the camera has arrived, the camera jumps to its goal and the fade
// disappears.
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

    // Switches back what OnEnter has switched. Called before the next command begins, or when the block is stopped.
    virtual void Finish() = 0;

    // To a place whose pictures are loaded.
    void MoveCamera(Ref<Flow::View> view) {
        Begin(view);
        Flow::CameraEases eases{fadeTweenType, orthoSizeTweenType, posTweenType, rotTweenType};
        mManager->FadeToView(TheCamera(), view, duration, fadeOut, Arrival(), eases);
        if (!waitUntilFinished)
            Continue();
    }

    // Makes a view the current one, and shows it when its pictures are there.
    void EnterView(Ref<GameView> view) {
        Begin(view->CameraView());
        view->InFocus();
        GameScene::Instance()->SetView(view);
        mMove = Start(FadeThroughLoad(view, Arrival()));
        if (!waitUntilFinished)
            Continue();
    }

    static void FinishEntering(Ref<GameView> view) {
        UserGameData::pInstance()->SaveOnViewChanged(view->uid());
        Post(key_GameHideBackButton, !view->_AllowBackButton);
    }

private:
    void OnContinue() final { Finish(); }
    void OnStopExecuting() final {
        CutShort();
        if (GameScene::Instance()) // not when the chapter is being left
            Finish();
    }
    void Disabled() final { CutShort(); }

    Ref<Camera> TheCamera() const { return targetCamera ? targetCamera : Camera::Main(); }

    void Begin(Ref<Flow::View> goal) {
        mMove.Stop();
        mGoal = goal;
        mMoves++;
        mManager = CameraManager::Current();
        mManager->SetScreenFade(fadeTexture ? Color{} : fadeColor, fadeTexture);
    }

    std::function<void()> Arrival() {
        return [self = Ref<CameraCommand>(this), move = mMoves, completion = Completion()] {
            if (self && self->mMoves == move)
                self->mGoal = nullptr;
            completion();
        };
    }

    Routine FadeThroughLoad(Ref<GameView> view, std::function<void()> arrival) {
        bool fades = duration > 0.01f;
        if (fades)
            co_await FadeScreen(1);
        while (!view->IsLoaded() && IsCurrent(view))
            co_await NextFrame();
        // Another command may have gone on to a third view meanwhile. It then moves the camera and ends the fade.
        if (IsCurrent(view)) {
            JumpToGoal();
            co_await FadeScreen(0, fades);
        }
        arrival();
    }

    static bool IsCurrent(Ref<GameView> view) { return GameScene::Instance()->CurrentActiveGameView == view; }

    Routine FadeScreen(float alpha, bool slowly = true) {
        auto done = std::make_shared<bool>(false);
        mManager->Fade(alpha, slowly ? duration / 2 : 0, [done] { *done = true; });
        while (!*done)
            co_await NextFrame();
    }

    void JumpToGoal() {
        if (mGoal)
            mManager->PanToPosition(TheCamera(), mGoal->Owner()->Position(), mGoal->Owner()->Angle(), mGoal->viewSize, 0);
    }

    void CutShort() {
        mMove.Stop();
        if (!mGoal || !mManager)
            return;
        if (!GameScene::Instance()) // otherwise JumpToGoal ends the move, and calls the completion of whoever waits for it
            mManager->Stop();
        JumpToGoal();
        mManager->Fade(0, 0);
        mGoal = nullptr;
    }

    Ref<CameraManager> mManager;
    Ref<Flow::View> mGoal; // the goal while the move is under way
    RoutineTicket mMove;
    int mMoves = 0;
};

class FadeToGameView : public CameraCommand {
public:
    FadeToGameView() { duration = 0; }

private:
    Holder<Ref<GameView>> FIELD(targetView);

    void OnEnter() override {
        if (!(mView = Value(targetView))) {
            LogError("{}: No view selected", Who());
            return Continue();
        }
        IgnoreEvents(true);
        Post(key_GameHideBackButton, true);
        EnterView(mView);
    }

    void Finish() override {
        if (!mView)
            return;
        FinishEntering(GameScene::Instance()->CurrentActiveGameView);
        IgnoreEvents(false);
    }

    Ref<GameView> mView;
};
COMPONENT(FadeToGameView)

// Looks closer at a spot of the current view, until BackToPreviousGameView.
class ZoomToView : public CameraCommand {
    Ref<Flow::View> FIELD(targetView);
    Ref<Object> FIELD(zoomedObjectRoot);         // seen only from near
    Ref<Flow::Clickable2D> FIELD(zoomedTrigger); // hidden meanwhile, as these are:
    std::vector<Ref<Object>> FIELD(disableOnZoom);

    void OnEnter() override {
        if (!targetView) {
            LogError("{}: No view selected", Who());
            return Continue();
        }
        IgnoreEvents(true);
        Post(key_GameHideBackButton, true);
        GameScene::Instance()->SetZoomView(targetView, zoomedObjectRoot, zoomedTrigger, disableOnZoom);
        MoveCamera(targetView);
    }

    void Finish() override {
        if (!targetView)
            return;
        Post(key_GameHideBackButton, false);
        GameScene::Instance()->ZoomTransitionDone();
        IgnoreEvents(false);
    }
};
COMPONENT(ZoomToView)

// Out of a zoom, or to the view that the chapter's navigation pairs name.
class BackToPreviousGameView : public CameraCommand {
    void OnEnter() override {
        Ref<GameScene> scene = GameScene::Instance();
        mView = scene->GetPreviousView();
        mLeaves = mView != scene->CurrentActiveGameView;
        Post(key_GameHideBackButton, true);
        // Otherwise, a tap on what is still seen would open something in a view that has been left.
        Pointer::Current().Block(this);
        if (!mView)
            Continue();
        else if (mLeaves)
            EnterView(mView);
        else
            MoveCamera(mView->CameraView());
    }

    void Finish() override {
        Pointer::Current().Unblock(this);
        if (mView && mLeaves)
            FinishEntering(GameScene::Instance()->CurrentActiveGameView);
        else if (mView)
            Post(key_GameHideBackButton, !mView->_AllowBackButton);
    }

    Ref<GameView> mView;
    bool mLeaves = false;
};
COMPONENT(BackToPreviousGameView)

// The id of the view that "back" leads to. It undoes a zoom, as going back does.
class GetPreviousGameView : public Flow::Command {
    Holder<std::string> FIELD(outValue);

    void OnEnter() override {
        if (Ref<GameScene> scene = GameScene::Instance())
            SetValue(outValue, scene->GetPreviousGameViewOrder());
        Continue();
    }
};
COMPONENT(GetPreviousGameView)

} // namespace Storyflow::Extension
