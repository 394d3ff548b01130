// The story's commands for mini-games, close-ups, input and the chapter's scenes.
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Scene/ScenePopUp.h"
#include "Flow/Command.h"

namespace Storyflow::Extension {

using Flow::Command;
using Flow::Holder;

// Waiting ends when the board has opened. Only in Nimbrel, the collection of puzzles, can a solved one be opened again.
class LoadMiniGame : public Command {
    Holder<std::string> FIELD(miniGameId);
    bool FIELD(waitUntilFinished, true);
    Ref<MiniGameHandler> FIELD(mhandler); // the chapter's, unless given

    void OnEnter() override {
        std::string id = Value(miniGameId);
        Ref<MiniGameHandler> handler = mhandler ? mhandler : MiniGameHandler::Instance();
        bool isDone = GameScene::Instance()->WasMiniGameCompleted(id) && MainApp::Instance()->SelectedGameMode != GameMode::NW;
        if (!handler)
            LogError("MiniGame handler is null");
        if (!handler || isDone || mOpening.IsRunning())
            return Continue();
        mOpening = handler->LoadMiniGame(id);
        if (waitUntilFinished && mOpening.IsRunning())
            Schedule(WaitFor(mOpening, Completion()));
        else
            Continue();
    }

    Routine WaitFor(RoutineTicket opening, std::function<void()> completion) {
        co_await opening;
        completion();
    }

    RoutineTicket mOpening;
};
COMPONENT(LoadMiniGame)

class ShowScenePopUp : public Command {
    Ref<ScenePopUp> FIELD(target);
    Ref<Flow::Clickable2D> FIELD(trigger); // takes no taps while it is open
    float FIELD(duration, 1);              // seconds
    bool FIELD(waitUntilFinished, false);

    void OnEnter() override {
        if (target)
            target->Show(duration, trigger, Completion());
        else
            LogError("{}: Pop up object is not assigned", Who());
        if (!target || !waitUntilFinished)
            Continue();
    }
};
COMPONENT(ShowScenePopUp)

// Waiting ends when the close-up has closed, or after the delay if that is sooner.
class HideScenePopup : public Command {
    bool FIELD(waitUntilFinished, false);
    bool FIELD(hidePopupWithCustomDelay, false); // closes in this delay, in place of its usual time
    float FIELD(delay, 1);                       // seconds

    void OnEnter() override {
        GameScene::Instance()->ClosePopupWithDelay(Completion(), hidePopupWithCustomDelay ? std::optional(delay) : std::nullopt);
        if (waitUntilFinished)
            After(delay, Completion());
        else
            Continue();
    }
};
COMPONENT(HideScenePopup)

// For blocks that answer "back": empty when no close-up is open.
class GetOpenPopupName : public Command {
    Holder<std::string> FIELD(outValue);

    void OnEnter() override {
        SetValue(outValue, GameScene::Instance()->GetOpenPopupName());
        Continue();
    }
};
COMPONENT(GetOpenPopupName)

// The player's switch in the settings.
class IsTutorialEnabled : public Command {
    Holder<bool> FIELD(outValue);

    void OnEnter() override {
        SetValue(outValue, GameScene::Instance()->IsTutorialEnabled());
        Continue();
    }
};
COMPONENT(IsTutorialEnabled)

class SetUserInput : public Command {
    Holder<bool> FIELD(enable);

    void OnEnter() override {
        GameScene::Instance()->SetUserInput(Value(enable));
        Continue();
    }
};
COMPONENT(SetUserInput)

class ShowLoadingScreen : public Command {
    Holder<bool> FIELD(show);

    void OnEnter() override {
        if (Value(show))
            LoadingScreen::pInstance()->Show(LoadingScreen::LoadingType::Main, false);
        else
            LoadingScreen::pInstance()->Hide();
        Continue();
    }
};
COMPONENT(ShowLoadingScreen)

// For a mini-game that was solved in an earlier scene of the chapter. It starts no handler.
class MarkMiniGameCompleted : public Command {
    std::string FIELD(miniGameId);

    void OnEnter() override {
        if (ChapterData* chapter = UserGameData::pInstance()->CurrentChapterData())
            AddOnce(chapter->completedMiniGames, miniGameId);
        Continue();
    }
};
COMPONENT(MarkMiniGameCompleted)

// On to a later scene of the chapter, which begins with nothing of this one's state.
class LoadGameScene : public Command {
    Holder<int> FIELD(sceneIndex);

    void OnEnter() override {
        if (Value(sceneIndex) > 0)
            MainApp::Instance()->LoadChapterScene(Value(sceneIndex));
        Continue();
    }
};
COMPONENT(LoadGameScene)

} // namespace Storyflow::Extension
