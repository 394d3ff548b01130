#pragma once
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"

namespace Quarrow::App {

// For one of the app's menus: LeaveChapter(&MainApp::LoadMainMenu).
inline void LeaveChapter(void (MainApp::*load)()) {
    LoadingScreen::Instance()->Show();
    UserGameData::Instance()->isAfterRestOrCompletedChapter = true; // ends the chapter's music
    UserGameData::Instance()->SetGameVolume();                      // the story may have turned it down
    std::invoke(load, *MainApp::Instance());
}

} // namespace Quarrow::App
