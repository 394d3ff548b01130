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

    Routine Run() override {
        std::string id = Value(miniGameId);
        Ref<MiniGameHandler> handler = mhandler ? mhandler : MiniGameHandler::Instance();
        bool isDone = GameScene::Instance()->WasMiniGameCompleted(id) && MainApp::Instance()->SelectedGameMode != GameMode::NW;
        if (!handler)
            LogError("MiniGame handler is null");
        if (!handler || isDone || mOpening.IsRunning())
            co_return;
        mOpening = handler->LoadMiniGame(id);
        if (!mOpening.IsRunning()) // no board has this id
            co_return;
        if (waitUntilFinished)
            co_await mOpening;
        else
            handler->MakeClosingDue(id); // a resumed story won't open it again
    }

    RoutineTicket mOpening;
};
COMPONENT(LoadMiniGame)

class ShowScenePopUp : public Command {
    Ref<ScenePopUp> FIELD(target);
    Ref<Flow::Clickable2D> FIELD(trigger); // takes no taps while it is open
    float FIELD(duration, 1);              // seconds
    bool FIELD(waitUntilFinished, false);

    Routine Run() override {
        Called opened;
        if (target)
            target->Show(duration, trigger, opened);
        else
            LogError("{}: Pop up object is not assigned", Who());
        if (target && waitUntilFinished)
            co_await opened;
    }
    bool IsRepeatedOnResume() const override { return false; } // its closing is already due
};
COMPONENT(ShowScenePopUp)

// Waiting ends when the close-up has closed, or after the delay if that is sooner.
class HideScenePopup : public Command {
    bool FIELD(waitUntilFinished, false);
    bool FIELD(hidePopupWithCustomDelay, false); // closes in this delay, in place of its usual time
    float FIELD(delay, 1);                       // seconds

    Routine Run() override {
        Called closed;
        GameScene::Instance()->ClosePopupWithDelay(closed, hidePopupWithCustomDelay ? std::optional(delay) : std::nullopt);
        double end = World::Current().Now() + delay;
        if (waitUntilFinished)
            co_await Until([closed, end] { return closed.HasCome() || World::Current().Now() >= end; });
    }
};
COMPONENT(HideScenePopup)

// For blocks that answer "back": empty when no close-up is open.
class GetOpenPopupName : public Command {
    Holder<std::string> FIELD(outValue);

    void Act() override { SetValue(outValue, GameScene::Instance()->GetOpenPopupName()); }
};
COMPONENT(GetOpenPopupName)

// The player's switch in the settings.
class IsTutorialEnabled : public Command {
    Holder<bool> FIELD(outValue);

    void Act() override { SetValue(outValue, GameScene::Instance()->IsTutorialEnabled()); }
};
COMPONENT(IsTutorialEnabled)

class SetUserInput : public Command {
    Holder<bool> FIELD(enable);

    void Act() override { GameScene::Instance()->SetUserInput(Value(enable)); }
};
COMPONENT(SetUserInput)

class ShowLoadingScreen : public Command {
    Holder<bool> FIELD(show);

    void Act() override {
        if (Value(show))
            LoadingScreen::Instance()->Show(LoadingScreen::LoadingType::Main, false);
        else
            LoadingScreen::Instance()->Hide();
    }
};
COMPONENT(ShowLoadingScreen)

// For a mini-game that was solved in an earlier scene of the chapter. It starts no handler.
class MarkMiniGameCompleted : public Command {
    std::string FIELD(miniGameId);

    void Act() override {
        if (ChapterData* chapter = UserGameData::Instance()->CurrentChapterData())
            AddOnce(chapter->completedMiniGames, miniGameId);
    }
};
COMPONENT(MarkMiniGameCompleted)

// On to a later scene of the chapter, which begins with nothing of this one's state.
class LoadGameScene : public Command {
    Holder<int> FIELD(sceneIndex);

    void Act() override {
        if (Value(sceneIndex) > 0)
            MainApp::Instance()->LoadChapterScene(Value(sceneIndex));
    }
};
COMPONENT(LoadGameScene)

} // namespace Storyflow::Extension
