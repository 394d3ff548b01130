/*
 * Fills an offer from a catalogue item and passes the taps on to the store, which does the work.
 * The store must be set before a tap: by Initialize for a video offer, by SetAsDailyReward for the
 * daily slot.
 */
#include "UI/Store/StoreItemView.h"

#include "App/Economy/AdsManager.h"
#include "UI/Store/UIStore.h"

namespace Quarrow::Common {

COMPONENT(StoreItemView)
COMPONENT(StoreSpecialItem, GiveDailyReward)

void StoreItemView::Initialize(const EconomyManager::ICatalogItem& catalogItem, Ref<UIStore> store) {
    mStore = store;
    // The label still shows the catalogue's number, though a video pays cReward.
    if (catalogItem.Value != AdsManager::cReward)
        LogWarning("The store offers {} stars for a video, but the app pays {}", catalogItem.Value, AdsManager::cReward);
    itemText->_Text = fmt::format("{} {}", catalogItem.Value, _StarsLocaleText.GetLocalized());
    priceText->_Text = _CostTextId ? LocaleString{_CostTextId, catalogItem.CostString}.GetLocalized() : catalogItem.CostString;
    button->_Clicked.Listen(this, &StoreItemView::ShowRewardedAd);
}

void StoreItemView::ShowRewardedAd() { mStore->WatchVideo("Store_Item"); }

void StoreSpecialItem::GiveDailyReward() {
    LogInfo("AWARD DAILY REWARD");
    mStore->DailyRewardCollected();
}

} // namespace Quarrow::Common
