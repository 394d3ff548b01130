#pragma once
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"

namespace Quarrow::Common {

// For one of the app's menus: LeaveChapter(&MainApp::LoadMainMenu).
inline void LeaveChapter(void (MainApp::*load)()) {
    LoadingScreen::Instance()->Show();
    UserGameData::Instance()->isAfterRestOrCompletedChapter = true;
    UserGameData::Instance()->SetGameVolume(); // the story may have turned it down
    std::invoke(load, *MainApp::Instance());
}

} // namespace Quarrow::Common
