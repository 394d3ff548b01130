/*
 * Builds the store's video offer from the catalogue, shows the daily reward or the time until it,
 * and adds up the stars of watched videos until they are collected. Opening notes the balance, and
 * both ways of closing compare the wallet with it to tell their listeners whether it has grown.
 * The offers come from a routine while the rest of the screen is already set up, and watched
 * videos are reported by a message. In a tutorial, canvas orders and pointer events lead the
 * player to the daily reward.
 */
#include "UI/Store/UIStore.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/AdsManager.h"
#include "App/Economy/DailyRewardTimer.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/AspectRatio.h"
#include "App/Screens/UISystem.h"
#include "App/Sound/GameSilence.h"
#include "App/Sound/OptionalSound.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Scene/GameScene.h"
#include "Engine/Content/Content.h"
#include "Engine/UI/ScrollView.h"
#include "UI/Store/StoreItemView.h"

namespace Quarrow::Common {

COMPONENT(UIStore, CloseStore, OnCollectRewardButtonClick, OnWatchAnotherVideoAdButtonClick, PlayUIButtonAudio)

static const std::string cFreeOffer = "watchad";
static constexpr int cOffersInRow = 4;
static constexpr int cTutorialStars = 8;      // with fewer, a tutorial leads to the daily reward
static constexpr float cTabletAspect = 1.62f; // on narrower screens the offers scroll

static int Stars() { return EconomyManager::Instance()->Stars(); }
static bool IsInTutorial() { return GameScene::Instance() && GameScene::Instance()->_TutorialMode; }

// ---- Life ----

void UIStore::Enabled() {
    // Disabled takes this listener off again, and ends the silence that begins below.
    DailyRewardTimer::Instance()->RewardReady.Listen(this, &UIStore::DailyRewardReady);
    Observe(key_AD_RewardedWatched, &UIStore::OnAdRewardCollected);
    CurrencyValueChanged();
    SilenceGame(this);
}

// ShowDailyReward must run before CheckTutorialMode, which asks whether the reward's slot is
// active. The offers load in a routine, so neither has to wait for the catalogue.
void UIStore::OnPush() {
    mOpeningBalance = Stars();
    collectRewardPopup->SetActive(false);
    ShowDailyReward(DailyRewardTimer::Instance()->pIsRewardReady());
    Schedule(LoadStoreData());
    CheckTutorialMode();
}

void UIStore::Started() {
    // The screen's shape is read once here, so the choice between scrolling and a fixed list holds
    // for as long as this object lives.
    _ScrollRect->_Horizontal = ScreenAspectRatio() < cTabletAspect;
    closeButton->_Clicked.Listen(this, &UIStore::CloseStore);
    collectRewaededStarsButton->_Clicked.Listen(this, &UIStore::OnCollectRewardButtonClick);
    watchAnotherAdButton->_Clicked.Listen(this, &UIStore::OnWatchAnotherVideoAdButtonClick);
}

void UIStore::Frame() { timerText->_Text = DailyRewardTimer::Instance()->RunnerTimerString; }

void UIStore::Disabled() {
    // When the app quits, the objects that are used below may be gone already.
    if (World::Current().HasQuit())
        return;
    EndSilence(this);
    if (Ref<DailyRewardTimer> timer = DailyRewardTimer::Instance())
        timer->RewardReady.Forget(this);
    if (IsInTutorial())
        GameScene::Instance()->OnStoreObjectDisable.Raise();
}

// Only called when the store opens. Stars that are earned in it fly to the HUD's counter after it has closed.
void UIStore::CurrencyValueChanged() { starCountText->_Text = std::to_string(Stars()); }

void UIStore::PlayUIButtonAudio() { PlayUISoundIfSet(_UIButtonAudio); }

// ---- The offers ----

Routine UIStore::LoadStoreData() {
    // The store can open before the catalogue has come, so this looks again in each frame until it
    // is ready.
    Ref<EconomyManager> economy = EconomyManager::Instance();
    while (!economy->IsReady())
        co_await NextFrame();
    // The icons are loaded side by side: all are started in the loop and awaited after it.
    std::vector<RoutineTicket> icons;
    for (const EconomyManager::ICatalogItem& item : economy->iapCatalogItems) {
        // An offer must be in both lists. The catalogue gives its texts and icon, the store's list
        // its place.
        auto listed = std::ranges::find(economy->storeItems, item.Id, &Playfab::StoreItem::ItemId);
        if (item.Id != cFreeOffer || listed == economy->storeItems.end())
            continue;
        // Counted from 0 with four to a row: position 3 is the last of the first row, position 5
        // becomes index 1 of the second.
        int position = static_cast<int>(listed - economy->storeItems.begin());
        bool isInFirstRow = position < cOffersInRow;
        Ref<StoreItemView> offer = Spawn(_FreeOfferTemplate, isInFirstRow ? itemParent_firsrRow : itemParent_secondRow);
        offer->Owner()->SetSiblingIndex(isInFirstRow ? position : position - cOffersInRow);
        offer->Initialize(item, this);
        if (!item.IconName.empty())
            icons.push_back(Schedule(AssignIconImage(offer->_IconImage, item.IconName)));
    }
    for (const RoutineTicket& icon : icons)
        co_await icon;
    UpdateScroll();
    // The placeholder goes once the icons have been awaited, so the player doesn't see them
    // change.
    DummyPanel->SetActive(false);
    BottomDataPanel->SetActive(true);
}

// If there is none, or it can't be loaded, the offer keeps the one of its template.
Routine UIStore::AssignIconImage(Ref<Image> image, std::string address) {
    if (std::shared_ptr<Sprite> sprite = co_await Content::Load<Sprite>(address)) {
        // The image is given a plain pointer, so the store keeps the shared one to hold the sprite
        // in memory.
        mSpriteHandles.push_back(sprite);
        image->_Sprite = sprite.get();
    }
}

void UIStore::UpdateScroll() { Play(ScrollTo(_ScrollRect, {0, 0}, 0.2f, {.ease = Ease::OutSine})); }

// ---- The daily reward ----

void UIStore::ShowDailyReward(bool isReady) {
    dailyRewardItem->SetAsDailyReward(this);
    dailyRewardCountText->_Text = std::to_string(EconomyManager::Instance()->GetDailRewardCoins());
    dailyRewardItem->Owner()->SetActive(isReady);
    rewardTimerPanel->SetActive(!isReady);
}

// The slot is hidden before the reward is paid. Claimed then tells the timer, whose text takes the
// slot's place.
void UIStore::DailyRewardCollected() {
    ShowDailyReward(false);
    EconomyManager::Instance()->CollectDailyReward();
    DailyRewardTimer::Instance()->Claimed();
    if (IsInTutorial())
        TutorialDailyRewardCollected();
    CloseStore();
    LogDailyRewardCollectedEvent();
}

void UIStore::LogDailyRewardCollectedEvent() {
    // Cuts off the time of day, which leaves the date. "Day" is the day of the month, from 1 to
    // 31.
    std::chrono::year_month_day today = std::chrono::floor<std::chrono::days>(WallClock::Current().Now());
    AnalyticsManager::LogEvent(EventName::DailyRewardCollected,
                               {{"Day", std::to_string(static_cast<unsigned>(today.day()))}, {"Stars", std::to_string(Stars())}});
}

// ---- Videos ----

void UIStore::WatchVideo(const std::string& rewardType) {
    PlayUIButtonAudio();
    ShowVideo(rewardType, MainApp::Instance()->popupIndex, true);
}

// Adds up over several videos: at 2 stars each, the label shows 2 and then 4. The wallet's own
// label isn't touched here.
void UIStore::OnAdRewardCollected() {
    mEarnedStars += AdsManager::cReward;
    rewardedStarText->_Text = std::to_string(mEarnedStars);
    collectRewardPopup->SetActive(true);
    LogVideoCompleted("Store");
}

// The panel stays behind the video, which may fail or be closed too early: then he can still collect what he has earned.
void UIStore::OnWatchAnotherVideoAdButtonClick() { WatchVideo("Store"); }

void UIStore::OnCollectRewardButtonClick() {
    PlayUIButtonAudio();
    CloseStoreAfterRewardedAd();
}

// ---- Closing ----

bool UIStore::HasWalletGrown() const { return Stars() > mOpeningBalance; }

// The back key is ignored while earned stars wait to be collected.
void UIStore::OnBack() {
    if (!collectRewardPopup->IsActive())
        CloseStore();
}

void UIStore::CloseStore() {
    // Posted before closing. The popup for missing stars listens to this and closes too if the
    // wallet has grown.
    Post(key_UI_StoreClosed, HasWalletGrown());
    PlayUIButtonAudio();
    UISystem::Instance()->Close(this);
}

// Posts the message for a collected reward in place of the one for a closed store, so the two
// endings can be told apart.
void UIStore::CloseStoreAfterRewardedAd() {
    Post(key_UI_OnRewardCollect, HasWalletGrown());
    UISystem::Instance()->Close(this);
}

// ---- In a tutorial ----

void UIStore::CheckTutorialMode() {
    Ref<GameScene> scene = GameScene::Instance();
    if (!scene)
        return;
    // All three must hold. With 7 stars the player is led to the reward, with 8 he isn't, nor when
    // today's reward is already gone.
    bool leadsToReward = IsInTutorial() && Stars() < cTutorialStars && dailyRewardItem->Owner()->IsActiveSelf();
    tutorialBlocker->SetActive(leadsToReward);
    if (!leadsToReward)
        return scene->RemoveStoreTutorialPointer.Raise();
    // The blocker lies above the close button and below the daily reward, so the reward is what
    // can still be tapped.
    Lift(closebuttonObj, 1);
    Lift(tutorialBlocker, 2);
    Lift(dailyRewardItemObj, 3);
    scene->ShowStoreTutorialPointer.Raise(dailyRewardCollectButton->Owner());
}

void UIStore::TutorialDailyRewardCollected() {
    GameScene::Instance()->RemoveStoreTutorialPointer.Raise();
    // Three steps put the close button above the blocker, which stands at 2, so it can be tapped
    // again.
    Lift(closebuttonObj, 3);
    GameScene::Instance()->ShowStoreTutorialPointer.Raise(closeButton->Owner());
}

// Uses the object's own canvas or adds one, so a second call just moves it. The order counts from
// the root canvas: with 10 there, 3 steps give 13.
void UIStore::Lift(Ref<Object> object, int steps) {
    Ref<Canvas> canvas = object->Get<Canvas>() ? object->Get<Canvas>() : object->Add<Canvas>();
    canvas->_SortingLayer = rootCanves->_SortingLayer;
    canvas->_Order = rootCanves->_Order + steps;
}

} // namespace Quarrow::Common
