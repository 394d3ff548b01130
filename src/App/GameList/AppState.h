#pragma once
#include "App/Base/Singleton.h"
#include "App/GameList/GameNames.h"

namespace Quarrow::App {

enum class BuildType { DEV, QA, STAGING, LIVE };

// The part of MainApp that all may ask: which build it is, and which game is selected.
class AppState : public AppSingleton<AppState> {
public:
    BuildType FIELD(_BuildType, BuildType::DEV);
    GameMode FIELD(SelectedGameMode, GameMode::OZ); // "SelectedGameID" and "SelectedGameIndex" are other names for it
    int FIELD(popupIndex, 100);                     // the look of message boxes; beyond their list is the last one

    std::string GetCurrentSelectedGameName() const { return NamesOf(SelectedGameMode).name; } // one word, for analytics
};

} // namespace Quarrow::App
