#pragma once
#include "App/GameList/AppState.h"
#include "App/GameList/GlobalData.h"
#include "App/Loading/LoadingScreen.h"

namespace Quarrow::App {

enum class DownloadDataType { APP_COMMON, GAME_COMMON, LOAD_MENU, GAME_CHAPTER };

// The app itself: its state, and the ways from one scene to the next.
class MainApp : public AppState {
public:
    static Ref<MainApp> Instance() { return AppState::Instance().As<MainApp>(); }

    bool FIELD(SkipGameSelection, true); // an app of one game: there is no home page
    Ref<Object> FIELD(eventSystemGO);    // switched off when the boot scene ends

    bool IsTutorialEnabled = true;
    bool versionMatch = false; // the content host has been asked, and names this build
    bool GDPRFlowCompleted = false;
    bool _CanLogEvent = true;             // until the home page has reported the launch
    std::function<bool()> BackToHomePage; // set by the page. False: it is no longer open, or hasn't come up

    MainApp();
    void SetSelectedGame(int gameIndex);                     // in the game list
    const GameChapterData* GetCurrentChapterDetails() const; // null when the game has no such chapter
    void SetPopupIndex(int index) { popupIndex = index; }
    void PlayChapter(int chapterIndex); // selects it, and loads nothing

    void LoadMenu(); // the home page, or where there is none the main menu
    void LoadMainMenu();
    void LoadGameSelectionScreen();
    void StartChapterLoad(int inIndex);       // of the selected game, at the scene where the player left it
    void LoadChapterScene(int sceneIndex);    // the current chapter goes on in another of its scenes
    void Report(float value);                 // the progress of a load
    void GoBackFrom(DownloadDataType failed); // where the back key leads when that can't be loaded

    void Started() override;

private:
    void InstanceCreated() override;
    void DuplicateCreated() override;
    const GameListData::GameInfo* SelectedGame() const; // null when it isn't listed

    Routine DownloadAddressableDependencies();
    Routine LoadMainMenuRoutine();
    void LoadChapter(int index, LoadingScreen::LoadingType cover);
    Routine DownloadChapterData(int index);
    Routine DownloadLabel(std::string label, std::function<void()> complete);
    Routine DownLoadNimbrelContents() { return DownloadLabel("nw_ch_01", {}); }
    Routine EnterChapterScene(std::string address);
    void DownloadNextChapter();
    static void GiveUpLoad(const std::string& why); // no retry would help
    void OnError(DownloadDataType type);
    void TryAgain(DownloadDataType failed);
    std::function<void(float)> ProgressSink(float from, float to) { // for a step that fills this stretch of the bar
        return [=, this](float value) { Report(Lerp(from, to, value)); };
    }

    RoutineTicket mChapterLoad;
};

} // namespace Quarrow::App
