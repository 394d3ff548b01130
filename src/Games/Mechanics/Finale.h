#pragma once
#include "App/Analytics/AnalyticsManager.h"
#include "App/PlayerData/UserGameData.h"
#include "Games/Base/Prelude.h"

namespace Games {

// For the Solved of a puzzle that ends its game: tells the analytics that the chapter in play is complete.
inline void TriggerChapterCompleteEvent() {
    if (Ref<UserGameData> player = UserGameData::Instance())
        player->LogChapterStatusEvent(EventName::ChapterComplete, player->mSelectedChapterIndex);
}

} // namespace Games
