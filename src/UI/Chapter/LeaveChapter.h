#pragma once
#include "App/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "Common/Loading/LoadingScreen.h"

namespace Quarrow::Common {

// For one of the app's menus: LeaveChapter(&MainApp::LoadMainMenu).
inline void LeaveChapter(void (MainApp::*load)()) {
    LoadingScreen::pInstance()->Show();
    UserGameData::pInstance()->isAfterRestOrCompletedChapter = true;
    std::invoke(load, *MainApp::Instance());
}

} // namespace Quarrow::Common
