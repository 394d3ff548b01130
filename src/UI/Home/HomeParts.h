#pragma once
// What the panels of the home page have in common.
#include "App/Localization/LocaleString.h"
#include "App/PlayerData/UserProgression.h"

namespace Quarrow::Common {

const UserProgression* ProgressOf(const std::vector<UserProgression>& all, const std::string& gameId); // null: never played

// "Unlocked 3 out of 8" over a bar. Without a record neither is seen.
void ShowChapterProgress(const UserProgression* progress, int chapterCount, Ref<Object> fillRoot, Ref<Image> fill,
                         Ref<Label> text);

} // namespace Quarrow::Common
