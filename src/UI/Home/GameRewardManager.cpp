#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Base/Owned.h"
#include "App/Economy/EconomyManager.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Data/Preferences.h"
#include "UI/Chapter/End/GameUnlockManager.h"
#include "UI/Home/HomepageUI.h"

namespace Quarrow::Game::Common {

// On the home page: pays the reward that a game's last chapter has left waiting, and presents a game that it has unlocked.
class GameRewardManager : public Component {
public:
    Ref<HomepageUI> REQUIRED(homepageUI);
    Ref<RecommentedUI> REQUIRED(recommentedUI);

    void OnCollectRewardButtonClick() { CheckForPrefsValueAndShowPopup(); }
    void RewardCollectionGOState(bool state) {
        if (state)
            CheckForPrefsValueAndShowPopup();
    }

private:
    void Started() override;
    Routine DecideReward();
    void CheckForPrefsValueAndShowPopup();
    Routine Unlock(); // waits until the home page is ready, pays, and presents the unlocked game
    void RewardStarsOnGameCompletion();
    void LogStarRewardCollectEvent(int stars);
    void PresentUnlockedGame();

    RoutineTicket mUnlock;
};
COMPONENT(GameRewardManager, OnCollectRewardButtonClick, RewardCollectionGOState)

void GameRewardManager::Started() {
    CheckForPrefsValueAndShowPopup();
    Start(DecideReward());
}

Routine GameRewardManager::DecideReward() {
    auto decide = [this] {
        if (UserGameData::IsRewardUndecided())
            UserGameData::Instance()->FetchRewardedGames(Owned(this, [this](bool) { CheckForPrefsValueAndShowPopup(); }));
    };
    decide();
    co_await Until([this] { return homepageUI->isInitializationDone; }); // if there was no connection, there is one now
    decide();
}

void GameRewardManager::CheckForPrefsValueAndShowPopup() {
    if (Preferences::Current().Has(UserGameData::UnlockRewardKey) && !mUnlock.IsRunning())
        mUnlock = Start(Unlock());
}

Routine GameRewardManager::Unlock() {
    bool isLate = homepageUI->isInitializationDone; // by now the player may be in the store, or on his way into a game
    co_await Until([this] {
        Ref<UserGameData> player = UserGameData::Instance();
        bool hasUnlocked = !player->unlockedGameIDsAfterCompletingChapter.empty();
        return homepageUI->isInitializationDone &&
               (hasUnlocked ? player->unlockedGamesDataUpdated : recommentedUI->recommendedUpdated);
    });
    RewardStarsOnGameCompletion();
    if (!isLate)
        PresentUnlockedGame();
}

void GameRewardManager::RewardStarsOnGameCompletion() {
    int stars = Preferences::Current().Int(UserGameData::UnlockRewardKey);
    Preferences::Current().Delete(UserGameData::UnlockRewardKey);
    LogInfo("Reward for a finished game");
    EconomyManager::Instance()->Wallet_AddStars(stars);
    Post(key_UI_OnRewardCollect, true);
    LogStarRewardCollectEvent(stars);
}

void GameRewardManager::LogStarRewardCollectEvent(int stars) {
    std::string games = Preferences::Current().Text(GameUnlockManager::UnlockedGameName);
    AnalyticsManager::LogEvent(EventName::StarsAwarded, {{"GameName", games}, {"StarValue", std::to_string(stars)}}, true);
    Preferences::Current().Delete(GameUnlockManager::UnlockedGameName);
}

void GameRewardManager::PresentUnlockedGame() {
    for (const std::string& id : UserGameData::Instance()->unlockedGameIDsAfterCompletingChapter)
        if (const GamesInfo* game = homepageUI->m_HexmoorGamesData->FindListed(id); game && game->IsUnlocked())
            return homepageUI->GameUnlockAfterCompletingChapter(game->GameID);
}

} // namespace Quarrow::Game::Common
