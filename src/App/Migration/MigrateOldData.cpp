#include "App/Base/GameMessageKeys.h"
#include "App/Base/Owned.h"
#include "App/Economy/EconomyManager.h"
#include "App/Localization/LocaleString.h"
#include "App/MainApp/MainApp.h"
#include "App/Migration/UserData.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Engine/Content/Content.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::App {

// Carries the older Korvanth app's stars and chapters over, once, and thanks the player. Between the file and the player's
// records they wait in the preferences.
class MigrateOldData : public Component {
public:
    int FIELD(_XtraStarOfOldPlayers, 50);
    LocaleString FIELD(_MessageHeader);
    LocaleString FIELD(_MessageDescription);
    LocaleString FIELD(_MessageBtnText);
    std::string FIELD(starRewardParticle); // the address of a canvas, with particles on its first child's first child

private:
    static constexpr const char *cDone = "migrate", *cStars = "old_stars", *cChapter = "old_levelUnlock";
    static constexpr int cMostStars = 1'000'000, cMostChapters = 100; // what is beyond these comes from a damaged file

    void Enabled() override {
        Observe(key_UI_OnChapterMenuLoaded, &MigrateOldData::OnMenuLoaded);
        UserGameData::Instance()->EventNewUserDatafetched.Listen(this, &MigrateOldData::DoMigrate);
    }
    void Disabled() override {
        if (Ref<UserGameData> player = UserGameData::Instance())
            player->EventNewUserDatafetched.Forget(this);
    }
    void Started() override { Start(Migrate()); }

    // EventNewUserDatafetched comes only once, and the home page has caused it already. So this waits for the progress itself.
    Routine Migrate() {
        if (!Preferences::Current().Int(cDone))
            Stage();
        co_await Until(&MigrateOldData::IsProgressHere);
        DoMigrate();
    }

    static bool IsProgressHere() {
        return UserGameData::Instance()->pUserDataReady() && MainApp::Instance()->SelectedGameMode == GameMode::KH;
    }

    void Stage() const {
        Preferences& preferences = Preferences::Current();
        std::optional<UserData> old = UserData::ReadUserDataFromFile();
        if (!old && UserData::HasSavefile())
            return LogWarning("The older app's save can't be read, and is kept");
        preferences.Set(cDone, 1);
        if (!old)
            return;
        LogInfo("The older app's save has {} stars and level {}", old->StarsCollected, old->LevelUnlock);
        preferences.Set(cStars, std::clamp(old->StarsCollected, 0, cMostStars) + _XtraStarOfOldPlayers);
        preferences.Set(cChapter, std::clamp(old->LevelUnlock, 0, cMostChapters));
        if (preferences.Flush())
            UserData::RemoveSavefile();
    }

    void DoMigrate() {
        Preferences& preferences = Preferences::Current();
        if (!IsProgressHere())
            return;
        if (preferences.Has(cStars)) {
            EconomyManager::Instance()->Wallet_AddStars(preferences.Int(cStars));
            preferences.Delete(cStars);
            mReward = true;
        }
        if (preferences.Has(cChapter)) {
            LogInfo("Last unlocked_chapter = {}", preferences.Int(cChapter));
            UserGameData::Instance()->UpadateSave(preferences.Int(cChapter));
            preferences.Delete(cChapter);
        }
        preferences.Flush(); // the wallet is saved already, and mustn't get these stars again after a crash
    }

    void OnMenuLoaded() {
        if (std::exchange(mReward, false))
            UISystem::Instance()->ShowModalMessageBox(_MessageHeader.GetLocalized(), _MessageDescription.GetLocalized(),
                                                      UISystem::MB_OK, _MessageBtnText.GetLocalized(), "",
                                                      Owned(this, [this](int code) { OnPlayStarRewardAnim(code); }),
                                                      MainApp::Instance()->popupIndex);
    }

    void OnPlayStarRewardAnim(int) { Start(LoadAndShowParticle()); }

    Routine LoadAndShowParticle() {
        Ref<Object> effect = co_await Content::Copy(starRewardParticle, Owner());
        if (!effect)
            co_return;
        co_await Seconds(0.5);
        effect->Child(0)->Child(0)->Get<Particles>()->Play();
        co_await Seconds(9);
        effect->Destroy();
    }

    bool mReward = false; // a thank-you is due
};
COMPONENT(MigrateOldData)

} // namespace Quarrow::App
