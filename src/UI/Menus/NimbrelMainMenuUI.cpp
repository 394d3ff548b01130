#include "App/Base/GameMessageKeys.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"

namespace Quarrow::Game::Common {

// Unlocks Beltrava for a player who has finished Nimbrel. It waits for the menu's list of chapters, because until then
// GlobalData may hold the chapters of another game.
class NimbrelMainMenuUI : public Component {
    void Enabled() override { Observe(key_UI_OnChapterMenuLoaded, &NimbrelMainMenuUI::UnlockBeltravaIfEarned); }

    void UnlockBeltravaIfEarned() {
        Ref<UserGameData> player = UserGameData::Instance();
        if (MainApp::Instance()->SelectedGameMode != GameMode::NW || player->IsGameModeUnlocked(GameMode::BX))
            return;
        const std::vector<int>& completed = player->pProgression().completedChapters;
        int chapters = GlobalData::Instance()->currentGameDetails.chapterCount();
        if (std::ssize(completed) >= chapters || std::ranges::count(completed, chapters - 1) > 0)
            player->UnlockGameMode({GameMode::BX}, 0, false);
    }
};

COMPONENT(NimbrelMainMenuUI)

} // namespace Quarrow::Game::Common
