#pragma once
#include "App/Economy/EconomyManager.h"
#include "App/Localization/LocaleString.h"

namespace Quarrow::Common {

class UIStore;

// An offer of the store: stars for watching a video.
class StoreItemView : public Component {
public:
    Ref<Image> OPTIONAL(_IconImage);
    Ref<Button> OPTIONAL(button);
    Ref<Label> OPTIONAL(itemText);
    Ref<Label> OPTIONAL(priceText);
    LocaleString FIELD(_StarsLocaleText);
    int FIELD(_CostTextId); // the id of the text that is shown as the cost. For 0, the catalogue's own text

    void Initialize(const EconomyManager::ICatalogItem& catalogItem, Ref<UIStore> store);
    void ShowRewardedAd();

protected:
    Ref<UIStore> mStore;
};

// The slot of the daily reward.
class StoreSpecialItem : public StoreItemView {
public:
    void SetAsDailyReward(Ref<UIStore> store) { mStore = store; }
    void GiveDailyReward();
};

} // namespace Quarrow::Common
