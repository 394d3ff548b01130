/*
 * Joins the home page's own list of games with the list in GlobalData and the player's unlocks.
 * GamesInfo looks these up on each call, so its answers follow the current data. Find and
 * FindListed return null when there is no match, whereas WithId and WithIndex throw.
 */
#include "UI/Home/HexmoorGamesData.h"

#include "App/GameList/GlobalData.h"
#include "App/PlayerData/UserGameData.h"

#include <fmt/format.h>

namespace Quarrow::Common {

DATA_ASSET(HexmoorGamesData)

static const GameListData::GameInfo* OnBackend(const std::string& gameId) {
    return GlobalData::Instance()->GameListData.WithId(gameId);
}

bool GamesInfo::IsListed() const {
    const GameListData::GameInfo* listed = OnBackend(GameID);
    // Compares addresses: if two entries share an index, a released game counts as listed just
    // when WithIndex returns its own entry. An unreleased game only has to be present.
    return listed && (!IsReleased() || listed == GlobalData::Instance()->GameListData.WithIndex(listed->index));
}

int GamesInfo::Index() const {
    std::optional<GameMode> mode = GameModeOf(GameID);
    // The listed index comes first, then the GameMode's number, and last the index stored with the
    // game.
    return IsListed() ? OnBackend(GameID)->index : mode ? static_cast<int>(*mode) : index;
}

bool GamesInfo::IsUnlocked() const {
    std::optional<GameMode> mode = GameModeOf(GameID);
    return mode && UserGameData::Instance()->IsGameModeUnlocked(*mode);
}

const GamesInfo* HexmoorGamesData::Find(const std::string& gameId) const {
    auto found = std::ranges::find(m_GameInfo, gameId, &GamesInfo::GameID);
    return found == m_GameInfo.end() ? nullptr : &*found;
}

const GamesInfo* HexmoorGamesData::FindListed(const std::string& gameId) const {
    const GamesInfo* game = Find(gameId);
    return game && game->IsListed() && game->IsReleased() ? game : nullptr;
}

const GamesInfo& HexmoorGamesData::WithId(const std::string& gameId) const {
    if (const GamesInfo* game = Find(gameId))
        return *game;
    throw std::runtime_error(fmt::format("The home page has no game \"{}\"", gameId));
}

const GamesInfo& HexmoorGamesData::WithIndex(int index) const {
    // The listed index has priority; the loop below serves games that can't be found that way.
    const GameListData::GameInfo* listed = GlobalData::Instance()->GameListData.WithIndex(index);
    if (const GamesInfo* game = listed ? Find(listed->id) : nullptr)
        return *game;
    for (const GamesInfo& game : m_GameInfo)
        if (GameModeOf(game.GameID) && game.Index() == index) // an announced title may have any index
            return game;
    throw std::runtime_error(fmt::format("The home page has no game with the index {}", index));
}

} // namespace Quarrow::Common
