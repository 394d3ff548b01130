#pragma once
#include "App/Base/SharedValues.h"
#include "UI/Home/HexmoorGamesData.h"

namespace Quarrow::Common {

class HomepageUI;

// The home page's panel about a game that can't be played yet. A locked one is unlocked here, and then starts.
class GameInfoUI : public Component {
public:
    Ref<HomepageUI> REQUIRED(homepageUI);
    IntegerReference FIELD(consumeStarPopupScreenId);
    Ref<Image> OPTIONAL(m_GameInfoPoster);
    Ref<Label> OPTIONAL(gameName);
    Ref<Label> OPTIONAL(gamedesc);
    Ref<Button> REQUIRED(m_ButtonGameInfoClose);

    Ref<Object> OPTIONAL(m_LockedInfo);
    Ref<Label> OPTIONAL(m_LockedGameInfoText);
    Ref<Label> OPTIONAL(m_UnlockStarCount);
    Ref<Button> REQUIRED(m_ButtonGameUnlock);
    Ref<Animator> FIELD(m_UnlockAnimator); // hears the trigger "gameUnlocked"; the game starts when its first clip has played

    Ref<Object> OPTIONAL(m_StandaloneGameAvailableInfo), OPTIONAL(m_ComingSoonInfo), OPTIONAL(m_m_FutureReleaseInfo),
        OPTIONAL(m_DownloadInfo), OPTIONAL(m_SocialMediaInfo);
    Ref<Label> OPTIONAL(m_AvailableAsStandaloneGameText), OPTIONAL(m_ComingSoonText), OPTIONAL(m_FutureReleaseText),
        OPTIONAL(m_AvailableOnStoreText);
    Ref<Button> OPTIONAL(m_ButtonDownLoad);
    Ref<Button> OPTIONAL(m_ButtonFaceBook);
    Ref<Button> OPTIONAL(m_ButtonInstagram);

    bool m_CanClickUnlockButton = true; // false while it checks the connection or unlocks a game
    bool _GameAutoUnlocking = false;    // true while it presents a game that was earned by finishing another
    bool CanClickUnlockButton() const { return m_CanClickUnlockButton; }

    void UpdateInfo(const GamesInfo& game);
    void OnGameUnlockClick();
    void OnUnlockFailed(int) { OnGameUnlockClick(); }
    void OnGameInfoCloseClick() { Owner()->SetActive(false); }
    void OnDowloadGameClick() { OpenLink(mSelectedGame.Url_Android_Standalone); }
    void OnFacebookClick() { OpenLink(mSelectedGame.Url_Facebook); }
    void OnInstagramClick() { OpenLink(mSelectedGame.Url_Instagram); }
    Routine UnlockAfterChapterCompletion();

private:
    void Enabled() override;
    void Started() override;
    void Disabled() override;

    void WriteTexts();
    void SetIdle(bool idle);
    Routine UnlockWithStars();
    void Buy();
    Routine PlayUnlockAnimation();
    Routine CheckAnimationCompleted();
    void OpenLink(const std::string& link);

    GamesInfo mSelectedGame;
};

} // namespace Quarrow::Common
