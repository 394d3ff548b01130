/*
 * Shows the price of the current chapter's walkthrough beside the player's stars and plays the
 * video on a tap. The price is worked out anew from the unlock records at each refresh and each
 * tap. The unlocking and its price are left to the callback that goes with the video.
 */
#include "UI/Store/SettingsWalkthrough.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/Localization/LocaleString.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/Videos/InGameVideoPlayer.h"

namespace Quarrow::Common {

COMPONENT(SettingsWalkthrough, UpdateStarCount, OnChapterWalkthroughButtonClicked)

static int Stars() { return EconomyManager::Instance()->Stars(); }

// The record holds the chapter's name, in whichever language the player had chosen then.
static bool IsBought(const GameChapterData& chapter) {
    // Without a record, the name needn't be looked up in all languages.
    if (UserGameData::Instance()->pProgression().chapterWaklkthroughData.empty())
        return false;
    Ref<LocalizationTable> table = LocalizationTable::Instance();
    // A name can be an id such as "[10001]" or carry its languages, as in "Cellar |de| Keller".
    // Both forms are gathered, so a record made in one language still counts after a switch to
    // another.
    std::vector<std::string> names = table->GetInAllLanguages(BracketedTextId(chapter.writtenName).value_or(-1));
    for (const auto& language : table->pLocaleSettings().AvailableLanguages)
        names.push_back(CarriedText(chapter.writtenName, language._LanguageCode).value_or(chapter.name));
    return std::ranges::any_of(
        names, [](const std::string& name) { return UserGameData::Instance()->IsChapterWalkthroughUnlocked(name); });
}

static int PriceOf(const GameChapterData& chapter) { return IsBought(chapter) ? 0 : chapter.walkthruCost; }

void SettingsWalkthrough::Enabled() {
    Observe(key_backend_vc_update, &SettingsWalkthrough::UpdateStarCount);
    UpdateStarCount();
}

void SettingsWalkthrough::Started() {
    wakthroughButton->_Clicked.Listen(this, &SettingsWalkthrough::OnChapterWalkthroughButtonClicked);
}

void SettingsWalkthrough::UpdateStarCount() {
    const GameChapterData* chapter = MainApp::Instance()->GetCurrentChapterDetails();
    int price = chapter ? PriceOf(*chapter) : 0;
    minigameStarCount->_Text = std::to_string(Stars());
    reqStarCount->_Text = std::to_string(price);
    // Having just the price is enough: for a price of 10, 9 stars give colorRed and 10 give
    // colorGreen.
    reqStarCount->_Color = Stars() < price ? colorRed : colorGreen;
    wakthroughButton->SetInteractable(chapter && !GetLocalizedUrl(chapter->walkthru).empty());
}

void SettingsWalkthrough::OnChapterWalkthroughButtonClicked() {
    const GameChapterData* chapter = MainApp::Instance()->GetCurrentChapterDetails();
    // The chapter is tested first, so a tap without one doesn't set the lock, which nothing would
    // then release.
    if (!chapter || std::exchange(mIsTakingStars, true))
        return;
    // Comes before the price check, so that the lock is also released when the stars don't
    // suffice.
    EnableButtonClickAfterDelay();
    int price = PriceOf(*chapter);
    if (Stars() < price)
        return EconomyManager::Instance()->ShowNotEnoughStars(consumeStarPopupScreenId,
                                                              EconomyManager::ConsumeStarOriginPoint::GameWalkthrough, price);
    // Name and price are copied, as the current chapter may be another when the callback runs.
    InGameVideoPlayer::Instance()->PlayVideo(GetLocalizedUrl(chapter->walkthru), [name = chapter->name, price] {
        UserGameData::Instance()->UnlockChapterWalkthroughFeature(name, price);
    });
}

void SettingsWalkthrough::EnableButtonClickAfterDelay() {
    After(1, [this] { mIsTakingStars = false; });
}

std::string SettingsWalkthrough::GetLocalizedUrl(const std::string& urlStringId) {
    std::optional<int> id = BracketedTextId(urlStringId);
    // "[12]" becomes id 12 with an empty text; a plain link becomes id -1 with the link as its
    // text.
    return LocaleString{id.value_or(-1), id ? "" : urlStringId}.GetLocalized();
}

} // namespace Quarrow::Common
