#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Data/Preferences.h"
#include "UI/Chapter/End/GameUnlockManager.h"
#include "UI/Home/HomepageUI.h"

namespace Quarrow::Game::Common {

// On the home page: pays the reward for a finished game, and presents a game that this has unlocked.
class GameRewardManager : public Component {
public:
    Ref<HomepageUI> REQUIRED(homepageUI);
    Ref<RecommentedUI> REQUIRED(recommentedUI);

    void OnCollectRewardButtonClick() { Start(Unlock()); }
    void RewardCollectionGOState(bool state) {
        if (state)
            Start(Unlock());
    }

private:
    void Started() override { Start(Unlock()); }
    Routine Unlock();
    bool RewardStarsOnGameCompletion(); // false: there is no reward
    void PresentUnlockedGame();
};
COMPONENT(GameRewardManager, OnCollectRewardButtonClick, RewardCollectionGOState)

Routine GameRewardManager::Unlock() {
    Ref<UserGameData> player = UserGameData::Instance();
    player->DecideRewards(); // the game may have been finished without a connection
    co_await Until([this] { return recommentedUI->recommendedUpdated; });
    if (RewardStarsOnGameCompletion())
        PresentUnlockedGame();

    auto isAnswered = [player] { return !player->IsDecidingReward(); };
    co_await Until(isAnswered);
    player->DecideRewards(); // if there was still no connection, there is one now
    co_await Until(isAnswered);
    RewardStarsOnGameCompletion(); // and no more: by now the player may be in the store, or on his way into a game
}

bool GameRewardManager::RewardStarsOnGameCompletion() {
    int stars = UserGameData::Instance()->PayReward();
    if (stars == 0)
        return false;
    Post(key_UI_OnRewardCollect, true);
    std::string games = Preferences::Current().Text(GameUnlockManager::UnlockedGameName);
    AnalyticsManager::LogEvent(EventName::StarsAwarded, {{"GameName", games}, {"StarValue", std::to_string(stars)}}, true);
    Preferences::Current().Delete(GameUnlockManager::UnlockedGameName);
    return true;
}

void GameRewardManager::PresentUnlockedGame() {
    for (const std::string& id : UserGameData::Instance()->unlockedGameIDsAfterCompletingChapter)
        if (const GamesInfo* game = homepageUI->m_HexmoorGamesData->FindListed(id); game && game->IsUnlocked())
            return homepageUI->GameUnlockAfterCompletingChapter(game->GameID);
}

} // namespace Quarrow::Game::Common
