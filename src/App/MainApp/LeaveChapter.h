#pragma once
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Input/Pointer.h"

namespace Quarrow::App {

// For one of the app's menus: LeaveChapter(&MainApp::LoadMainMenu). The chapter ends before the menu is loaded, which can take
// long. Otherwise, its story would go on meanwhile, and could open the next scene over the menu.
inline void LeaveChapter(void (MainApp::*load)()) {
    LoadingScreen::Instance()->Show();
    UserGameData::Instance()->isAfterRestOrCompletedChapter = true; // ends the chapter's music
    UserGameData::Instance()->SetGameVolume();                      // the story may have turned it down
    Pointer::Current().AfterEvents(MainApp::Instance(), [load] {    // before the story goes on in this frame
        World::Current().LoadScene("ui/between.json");
        std::invoke(load, *MainApp::Instance());
    });
}

} // namespace Quarrow::App
