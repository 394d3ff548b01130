// How the page comes up and what it shows. HomepageStarts.cpp has the ways into a game.
#include "UI/Home/HomepageUI.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Analytics/ServiceManagers.h"
#include "App/Backend/PlayfabService.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Consent/UIUserConsent.h"
#include "App/Economy/AdsManager.h"
#include "App/Economy/EconomyManager.h"
#include "App/Loading/LoadingScreen.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "App/Network/NetworkManager.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "App/Screens/UISystem.h"
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Core/Time/Called.h"
#include "Engine/Data/Preferences.h"
#include "UI/Home/HomeParts.h"

#include <ranges>

namespace Quarrow::Common {

// Fills the home page from backend records, the player's own data and the local game table.
// Started launches InitGameSelection, which waits for the shared data and then either offers a
// first game or fetches progress, picks the game to go on with and builds the list. The fetching
// routines loop until they succeed, with UntilRetried suspending them between attempts.
// mProgressions and m_SelectedID carry the results to UpdateContinueInfo, which needs both, and
// which runs again when the language changes.
COMPONENT(HomepageUI, OnGameSelected, OnContinueButtonClick, OnRecommentedClick, OnBackToTopButtonClick, OnPlayDQButtonClick,
          OnPlayTQButtonClick, GameUnlockAfterCompletingChapter, SetBlockerOverlayStatus, PlayPlayButtonSound,
          PlayUnlockButtonSound, PlayGameSelectButtonSound, PlayUIButtonSound)

// ---- Coming up ----

void HomepageUI::Enabled() {
    MainApp::Instance()->popupIndex = 100;
    // The reference is tested before the call, so an empty one makes the callback answer false
    // instead of reaching into a page that isn't there.
    MainApp::Instance()->BackToHomePage = [page = Ref(this)] { return page && page->ReturnToPage(); };
    VelloSoundManager::ApplySnapShot("Snapshot");
    Observe(key_UI_GameSelected, &HomepageUI::OnGameSelected);
    Observe(key_LanguageSet, &HomepageUI::OnUpdateLanguage);
    backToTop_button->Owner()->SetActive(false);
}

void HomepageUI::OnPush() {
    // The chained assignment also stores the answer in MainApp, where LogLaunch reads it to decide
    // on FirstOpen. It therefore has to come before that call.
    bool wasAsked = MainApp::Instance()->GDPRFlowCompleted = Preferences::Current().Has(UIUserConsent::cAsked);
    if (!wasAsked && gdprScreenId != 0)
        UISystem::Instance()->ShowPopup(gdprScreenId);
    LogLaunch();
    // A language code that is already set wins. The page's default is used only while that code is
    // empty.
    if (Ref<LocalizationTable> table = LocalizationTable::Instance())
        table->SetActiveLanguage(table->ActivelanguageCode.empty() ? m_DefaultLanguage : table->ActivelanguageCode);
    auto balances = PlayfabService::Instance().pInventory().VirtualCurrency;
    stars->_Text = std::to_string(balances[EconomyManager::cVC]);
}

void HomepageUI::LogLaunch() {
    Ref<MainApp> app = MainApp::Instance();
    std::string wallet = std::to_string(EconomyManager::Instance()->Stars());
    if (!app->GDPRFlowCompleted)
        AnalyticsManager::LogEvent(EventName::FirstOpen, {{"Stars", wallet}, {"Language", EnumName(DeviceLanguage())}});
    // The exchange reads the flag and clears it in one step, so pushing the page again doesn't log
    // these two events a second time unless something sets the flag anew.
    if (std::exchange(app->_CanLogEvent, false)) {
        AnalyticsManager::LogEvent(EventName::LoadingQueryComplete, {{"Loading", "Complete"}});
        AnalyticsManager::LogEvent(EventName::GameLaunch, {{"Stars", wallet}});
    }
}

void HomepageUI::Started() {
    continue_button->_Clicked.Listen(this, &HomepageUI::OnContinueButtonClick);
    backToTop_button->_Clicked.Listen(this, &HomepageUI::OnBackToTopButtonClick);
    recommented_button->_Clicked.Listen(this, &HomepageUI::OnRecommentedClick);
    DQ_play_button->_Clicked.Listen(this, &HomepageUI::OnPlayDQButtonClick);
    TQ_play_button->_Clicked.Listen(this, &HomepageUI::OnPlayTQButtonClick);
    UpdateUITemplatesMappings(0, true);
    SetBlockerOverlayStatus(false);
    // The routine isn't awaited, so the ads and analytics below are set up without waiting for the
    // game data.
    Start(InitGameSelection());

    AdsManager::Instance()->Initialize();
    if (Ref<GameAnalyticsManager> service = GameAnalyticsManager::Instance())
        service->_Init_GA_Sdk();
    if (Ref<AdjustAnalyticsManager> service = AdjustAnalyticsManager::Instance())
        service->_Init_Adjust_Sdk();
}

Routine HomepageUI::InitGameSelection() {
    Ref<UserGameData> player = UserGameData::Instance();
    // Everything below reads these three sources: the unlocked games, the saved selection and the
    // game list. The loading screen stays up until all of them have arrived.
    co_await Until([player] {
        return player->unlockedGamesDataUpdated && player->hexmoorGameSelectionDataUpdated &&
               GlobalData::Instance()->GameListReady;
    });
    const GamesInfo *dunmarra = m_HexmoorGamesData->FindListed("DQ"), *tavrenne = m_HexmoorGamesData->FindListed("KH2");
    bool choosesFirstGame = player->IsNewPlayer && (dunmarra || tavrenne); // or else his first gift buys one
    firstTimeLoginGO->SetActive(choosesFirstGame);
    if (choosesFirstGame) {
        // The pointers serve as yes or no here: a game that isn't listed leaves its button
        // disabled. At least one button works, because choosesFirstGame requires one of the two
        // games.
        DQ_play_button->SetInteractable(dunmarra);
        TQ_play_button->SetInteractable(tavrenne);
        LogFirstTimeGameSelectionEvents(EventName::FirstGameSelectionPopupShown, "Korvanth_Ostrevel");
    } else {
        // The order of these steps matters. The chosen index names the game whose details are
        // fetched, that fetch sets mLastPlayed and corrects the chapter total, and the gathering
        // and the search for completed games use both. The list must exist before
        // UpdateContinueInfo fills its items.
        co_await FetchAllGameProgression();
        m_SelectedID = ChooseContinueGame();
        co_await FetchProgressionForGame(m_HexmoorGamesData->WithIndex(m_SelectedID).GameID);
        GatherProgressions(); // only now, because the game that he comes from may have been saved meanwhile
        FindCompletedGames();
        BuildList();
        UpdateContinueInfo();
        // Enabled hid this button. It stays hidden while a first game is being chosen, since there
        // is no list to scroll then.
        backToTop_button->Owner()->SetActive(true);
    }
    LoadingScreen::Instance()->Hide();
}

// ---- Fetching ----

// Shows an error box and waits until the player tries it again. Whoever comes from a game, or chooses his first one, can go back
// instead.
static Routine UntilRetried(Ref<HomepageUI> page, std::string tag, NetworkErrorHandler::Message message) {
    Called retried;
    Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
    NetworkErrorHandler::Answer leave;
    // Otherwise leave stays empty. When it is set it only calls GoBackFrom and doesn't complete
    // retried, so going back doesn't by itself start another attempt.
    if (GlobalData::Instance()->GameDetailListReady || page->firstTimeLoginGO->IsActive())
        leave = [](int) { MainApp::Instance()->GoBackFrom(DownloadDataType::APP_COMMON); };
    errors->OfferRetry(page, tag, message, {retried, leave});
    co_await retried;
}

// Older versions stored another id of the game, and no count of the completed chapters, or for Ostrevel a wrong one.
static UserProgression BroughtUpToDate(UserProgression progress, const std::string& gameId) {
    const std::vector<int>& completed = progress.completedChapters;
    progress.titleId = gameId;
    // Chapters count from 0 here, so the highest completed one plus 1 gives the count: {0, 1, 4}
    // gives 5. For "OZ" the stored count is always replaced, and an empty list gives -1. Other
    // games keep a count of 1 or more, and with an empty list whatever was stored.
    if (gameId == "OZ" || (progress.completedChaptersCount < 1 && !completed.empty()))
        progress.completedChaptersCount = completed.empty() ? -1 : std::ranges::max(completed) + 1;
    return progress;
}

static std::vector<UserProgression> FetchedProgressions() {
    std::vector<UserProgression> all;
    const auto& fetched = PlayfabService::Instance().UserData;
    for (const std::string& id : cGameModes | std::views::transform(GameIdOf)) {
        // A game without a record, or with an empty one, gets no entry at all. Callers see that as
        // a null result from ProgressOf, not as a count of zero.
        if (!fetched.contains(id) || fetched.at(id).Value.empty())
            continue;
        // A record that can't be parsed is left out like a missing one, so one bad record doesn't
        // cost the player the progress of the other games.
        std::optional<UserProgression> progress = FromJson<UserProgression>(UserGameData::GetDecodedString(fetched.at(id).Value));
        if (progress)
            all.push_back(BroughtUpToDate(std::move(*progress), id));
    }
    return all;
}

Routine HomepageUI::FetchAllGameProgression() {
    // Each retry starts again from the connection check, whether the connection or the fetch
    // itself failed.
    while (true) {
        NetworkManager::CheckConnection();
        co_await NetworkManager::UntilCheckFinished();
        if (!NetworkManager::Instance()->IsConnected()) {
            co_await UntilRetried(this, "homepage_4", &NetworkErrorHandler::ShowErrorConnectionFailedMessage);
            continue;
        }
        UserGameData::Instance()->UnlockEarnedGames();
        // Empty means no answer yet, then true or false tells how it ended. The callbacks share
        // ownership, so the value outlives this routine if an answer comes late.
        auto fetched = std::make_shared<std::optional<bool>>();
        auto ids = cGameModes | std::views::transform(GameIdOf);
        PlayfabService::Instance().FetchUserDataMultiple(
            {ids.begin(), ids.end()}, [fetched] { *fetched = true; }, [fetched] { *fetched = false; });
        co_await Until([fetched] { return fetched->has_value(); });
        // The first star reaches the optional, the second its value. The records themselves stay
        // in PlayfabService, where FetchedProgressions picks them up.
        if (**fetched)
            break;
        co_await UntilRetried(this, "homepage_2", &NetworkErrorHandler::ShowErrorConnectionFailedMessage);
    }
}

// The backend may not have heard of it yet. But the player may also have got further on another device.
void HomepageUI::CountWhatWasPlayedOffline(const UserProgression& own) {
    const UserProgression* known = ProgressOf(mProgressions, own.titleId);
    // On a tie the device's record wins: with 5 chapters known and 5 of its own it replaces the
    // entry, with 4 of its own it is dropped. A negative dataVersion rules a record out.
    if (own.dataVersion < 0 || (known && known->completedChaptersCount > own.completedChaptersCount))
        return;
    // Erasing before adding keeps a single entry per game. It also invalidates known, and own must
    // not be an element of mProgressions, because it is still read afterwards.
    std::erase_if(mProgressions, [&](const UserProgression& each) { return each.titleId == own.titleId; });
    mProgressions.push_back(BroughtUpToDate(own, own.titleId));
}

void HomepageUI::GatherProgressions() {
    mProgressions = FetchedProgressions();
    for (const UserProgression& unsent : UserGameData::Instance()->SendUnsentProgress())
        CountWhatWasPlayedOffline(unsent);
    // This comes last, so at equal counts it replaces an unsent record of the same game. It relies
    // on FetchProgressionForGame having set mLastPlayed.
    CountWhatWasPlayedOffline(mLastPlayed);
}

// On a new device the list of completed games is made anew from the progress.
void HomepageUI::FindCompletedGames() const {
    if (!Preferences::Current().Text(UserGameData::cCompletedGames).empty())
        return;
    // Find is used instead of FindListed, so a finished game counts even if it is no longer on
    // offer. With 12 chapters in total, a count of 12 or more qualifies and 11 doesn't.
    for (const UserProgression& progress : mProgressions)
        if (const GamesInfo* game = m_HexmoorGamesData->Find(progress.titleId);
            game && progress.completedChaptersCount >= game->TotalNumberOfChapters)
            AddToList(UserGameData::cCompletedGames, game->GameID);
}

// If the backend doesn't answer, the device's copy of the progress is used. Without the game's details no game can start.
Routine HomepageUI::FetchProgressionForGame(std::string gameId) {
    Ref<UserGameData> player = UserGameData::Instance();
    player->GetProgressionForGame(gameId);
    co_await Until([player] { return player->pUserDataReady(); });
    // Only the details are tried again. The player's progress was requested once, above the loop.
    while (true) {
        // An exception and a refusal by InitGameDetails both end at the retry below. That wait
        // stands outside the handler because C++ doesn't allow co_await inside a catch block.
        try {
            std::string details = co_await ResourceSystem::ReadLocalJson(m_HexmoorGamesData->WithId(gameId)._ChapterDataAddress);
            // This has to succeed before the chapter total is corrected, since the count is read
            // from the currentGameDetails it fills. The JSON is kept so that OnUpdateLanguage can
            // load it again.
            if (GlobalData::Instance()->InitGameDetails(details)) {
                mGameDetails = details;
                mLastPlayed = BroughtUpToDate(player->pProgression(), gameId);
                // The page's own number may be an older one.
                std::ranges::find(m_HexmoorGamesData->m_GameInfo, gameId, &GamesInfo::GameID)->TotalNumberOfChapters =
                    GlobalData::Instance()->currentGameDetails.chapterCount();
                co_return;
            }
        } catch (const std::exception& error) {
            LogWarning("{}", error.what());
        }
        co_await UntilRetried(this, "homepage_details", &NetworkErrorHandler::ShowErrorDownloadFailedMessage);
    }
}

// ---- What it shows ----

// The records come from outside, and may name a game that isn't on offer.
int HomepageUI::ChooseContinueGame() {
    Ref<UserGameData> player = UserGameData::Instance();
    // The sources are tried in order of preference: the saved selection, the index in the device's
    // preferences, the unlocked games, then the first listed game.
    if (const auto& selection = player->hexmoorGameSelectionData())
        if (const GamesInfo* game = m_HexmoorGamesData->FindListed(selection->continue_gameID))
            return game->Index();

    if (Preferences& preferences = Preferences::Current(); preferences.Has(UserGameData::cCurrentGame)) {
        int index = preferences.Int(UserGameData::cCurrentGame);
        // The stored index is deleted before it is checked, so it is used at most once even if it
        // turns out to be useless. A usable one is handed on to UpdateGameSelectionData.
        preferences.Delete(UserGameData::cCurrentGame);
        const GameListData::GameInfo* game = GlobalData::Instance()->GameListData.WithIndex(index);
        if (game && m_HexmoorGamesData->FindListed(game->id)) {
            UpdateGameSelectionData(game->id);
            return index;
        }
    }

    // The list is walked from its end, so later entries win. With A, B and C, where C isn't
    // unlocked, B is chosen.
    if (const auto& unlocks = player->unlockedGamesData())
        for (const UnlockedGameItem& item : unlocks->unlockedGamesList | std::views::reverse)
            if (const GamesInfo* game = m_HexmoorGamesData->FindListed(item.titleId); game && game->IsUnlocked())
                return game->Index();

    // This index comes from GameListData but is later looked up in m_HexmoorGamesData, so both
    // tables must number the games alike. The game found here needn't be unlocked.
    for (const GameListData::GameInfo& listed : GlobalData::Instance()->GameListData.list)
        if (m_HexmoorGamesData->FindListed(listed.id))
            return listed.index;
    return 0;
}

// Items are appended without clearing the old ones, so a second call would show every listed game
// twice.
void HomepageUI::BuildList() {
    for (const GamesInfo& game : m_HexmoorGamesData->m_GameInfo)
        if (game.IsListed())
            m_GameListItems.emplace_back(Spawn(gameListItemPf, scrollViewContent)->Get<GameListItem>())->Init(game);
    isInitializationDone = true;
}

void HomepageUI::UpdateContinueInfo() {
    const GamesInfo& game = m_HexmoorGamesData->WithIndex(m_SelectedID);
    const UserProgression* progress = ProgressOf(mProgressions, game.GameID);
    // "Continue" needs recorded progress, and the game must not be the one noted under
    // cLeftInMenu. In both other cases the button says "Play".
    bool goesOn = progress && Preferences::Current().Text(UserGameData::cLeftInMenu) != game.GameID;
    m_ContinueGamePoster->_Sprite = game.NormalSprite;
    continue_button_text->_Text = (goesOn ? LocaleString{411, "Continue"} : LocaleString{167, "Play"}).GetLocalized();
    ShowChapterProgress(progress, game.TotalNumberOfChapters, UnlockedChapterFillRoot, UnlockedChapterFill,
                        UnlockedChapterCountText);

    // Every item is refreshed, including those of games without progress, which are handed a null
    // pointer.
    for (const Ref<GameListItem>& item : m_GameListItems)
        item->UpdateProgression(ProgressOf(mProgressions, item->gId()), item->gmInfo.TotalNumberOfChapters);
    recommentedUI->UpdateRecommented(mProgressions, *m_HexmoorGamesData,
                                     UserGameData::Instance()->unlockedGamesData().value_or(UnlockedGamesData{}), game.GameID);
}

void HomepageUI::OnUpdateLanguage() {
    // Before the list is built there may be no details to load and no chosen game to show.
    // InitGameSelection will fill the page later anyway.
    if (!isInitializationDone)
        return;
    GlobalData::Instance()->InitGameDetails(mGameDetails); // the chapter that "Continue" starts takes its texts from there
    UpdateContinueInfo();
}

void HomepageUI::SetBlockerOverlayStatus(bool shown) { blockerOverlayGO->SetActive(shown); }

void HomepageUI::OnBackToTopButtonClick() { Play(ScrollTo(scrollRect, {0, 0}, 0.5f, {.ease = Ease::OutSine})); }

} // namespace Quarrow::Common
