/*
 * Turns the JSON of the game list and of one game's details into the data that the app shares.
 * Both Init methods parse into a local value, sort it by index, and only then move it into the
 * member and set its ready flag. A text that can't be used thus leaves the earlier data and flag
 * as they were. The chapters' texts are localized once, while loading.
 */
#include "App/GameList/GlobalData.h"

#include "App/GameList/GameMode.h"
#include "App/Localization/LocaleString.h"
#include "Engine/Data/Record.h"

#include <algorithm>

namespace Quarrow::App {

COMPONENT(GlobalData)

const GameListData::GameInfo* GameListData::WithId(const std::string& id) const {
    auto found = std::ranges::find(list, id, &GameInfo::id);
    return found == list.end() ? nullptr : &*found;
}

const GameListData::GameInfo* GameListData::WithIndex(int index) const {
    // Skips a game whose id is no GameMode, even if its index fits.
    auto found = std::ranges::find_if(list, [&](const GameInfo& game) { return game.index == index && GameModeOf(game.id); });
    return found == list.end() ? nullptr : &*found;
}

void GameDetailData::SortChapterByIndex() { std::ranges::stable_sort(chapters, {}, &GameChapterData::index); }

bool GlobalData::InitGameListData(const std::string& json) {
    auto games = json.empty() ? std::nullopt : FromJson<App::GameListData>(json);
    if (!games || games->list.empty()) {
        LogWarning("Game list data not found");
        return false;
    }
    std::ranges::stable_sort(games->list, {}, &App::GameListData::GameInfo::index);
    // Pointers from WithId() and WithIndex() lead into the old list and are invalid from here on.
    GameListData = std::move(*games);
    return GameListReady = true;
}

// Tries text that carries its own wording, then a text id in brackets. Anything else is logged and
// gives the fallback: for the name of chapter 3, "3".
static std::string Resolved(const std::string& text, const std::string& fallback, const std::string& where) {
    if (CarriedText(text, ""))
        return LocaleString{-1, text}.GetLocalized();
    if (std::optional<int> id = BracketedTextId(text))
        return LocaleString{*id, fallback}.GetLocalized();
    LogError("{}: In Valid string id in {}", where, text);
    return fallback;
}

bool GlobalData::InitGameDetails(const std::string& json) {
    auto details = json.empty() ? std::nullopt : FromJson<GameDetailData>(json);
    if (!details) {
        LogWarning("Game detail data is empty or null");
        return false;
    }
    details->SortChapterByIndex();
    for (GameChapterData& chapter : details->chapters) {
        const std::string who = fmt::format("Chapter {} of {}", chapter.index, details->id);
        chapter.description = Resolved(chapter.description, "description", who + ", description");
        // Kept before the next line replaces the name with its localized form.
        chapter.writtenName = chapter.name;
        chapter.name = Resolved(chapter.name, std::to_string(chapter.index), who + ", name");
        chapter.story = Resolved(chapter.story, chapter.story, who + ", story");
    }
    currentGameDetails = std::move(*details);
    return GameDetailListReady = true;
}

} // namespace Quarrow::App
