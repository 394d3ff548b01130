/*
 * Picks the one game that the home page puts forward and shows its poster with a lock, a play icon
 * or a coming-soon tag. UpdateRecommented wraps its arguments in a Standing, which holds the rules
 * of choice, has a non-empty result stored with the player's data, and then refreshes the view.
 * gameID carries the choice from one step to the next, so the view must be refreshed last.
 */
#include "UI/Home/RecommentedUI.h"

#include "App/PlayerData/UserGameData.h"
#include "UI/Home/HomeParts.h"
#include "UI/Home/HomepageUI.h"

namespace Quarrow::Common {

COMPONENT(RecommentedUI)

namespace {

// Where the player stands in the series. A game that the backend doesn't list couldn't start, and is passed over.
struct Standing {
    // These are references, so a Standing must not outlive the arguments it was built from.
    const std::vector<UserProgression>& progressions;
    const HexmoorGamesData& games;
    const UnlockedGamesData& unlocks;
    const std::string& current;

    bool IsInUnlockList(const std::string& id) const {
        return std::ranges::count(unlocks.unlockedGamesList, id, &UnlockedGameItem::titleId) > 0;
    }
    bool IsListed(const std::string& id) const {
        const GamesInfo* game = games.Find(id);
        return game && game->IsListed();
    }
    // No progression counts as not begun. IsListed is asked first, so WithId is reached only for a
    // game that Find knows. With 5 chapters in all, 4 completed still count as to play, 5 don't.
    bool IsStillToPlay(const std::string& id) const {
        const UserProgression* progress = ProgressOf(progressions, id);
        return IsListed(id) && id != current &&
               (!progress || progress->completedChaptersCount < games.WithId(id).TotalNumberOfChapters);
    }

    // For a player who has never had a recommendation. May be empty.
    std::string FirstRecommendation() const {
        // The first half offers KH2 even while it is the current game, as long as it isn't in the
        // unlock list.
        if ((IsListed("KH2") && !IsInUnlockList("KH2")) || IsStillToPlay("KH2"))
            return "KH2";
        if (current == "KH2" && IsStillToPlay("DQ"))
            return "DQ";
        // The condition covers the whole && chain. A player whose current game is neither KH2 nor
        // DQ gets nothing here.
        return (current == "KH2" || current == "DQ") && IsStillToPlay("OZ") ? "OZ" : "";
    }

    std::string NextRecommendation() const {
        for (std::string id : {"KH2", "DQ", "OZ"})
            if (IsStillToPlay(id))
                return id;
        // A game missing from the unlock list is offered even if it is the current one. A game
        // that is in the list but still locked is offered only if it isn't.
        for (std::string id : {"KH", "BX", "NW"})
            if (IsListed(id) && (!IsInUnlockList(id) || (!unlocks.IsUnlocked(id) && id != current)))
                return id;
        return "OZ2";
    }
};

} // namespace

void RecommentedUI::UpdateRecommented(const std::vector<UserProgression>& progressions, const HexmoorGamesData& games,
                                      const UnlockedGamesData& unlocks, const std::string& currentGameId) {
    const auto& stored = UserGameData::Instance()->hexmoorGameSelectionData();
    Standing standing{progressions, games, unlocks, currentGameId};
    // The stored ID only decides which set of rules applies. The choice itself is worked out anew.
    std::string game =
        stored && !stored->recommended_gameID.empty() ? standing.NextRecommendation() : standing.FirstRecommendation();
    // An empty choice leaves gameID as an earlier call set it.
    if (!game.empty())
        UpdateRecomendedGameData(game);
    UnlockStatusUpdate(games);
}

void RecommentedUI::UpdateRecomendedGameData(const std::string& gameId) {
    gameID = gameId;
    Ref<UserGameData> player = UserGameData::Instance();
    HexmoorGameSelectionData selection = player->hexmoorGameSelectionData().value_or(HexmoorGameSelectionData{});
    // The exchange writes the new ID and hands back the old one, so the player's data are updated
    // only when the choice has changed.
    if (std::exchange(selection.recommended_gameID, gameId) != gameId)
        player->UpdateHexmoorGameSelectionData(selection);
}

void RecommentedUI::UnlockStatusUpdate(const HexmoorGamesData& games) {
    // The first ad steps in only when no game was ever chosen. It goes into gameID alone, not into
    // the player's data.
    if (auto ad = std::ranges::find(games.m_GameInfo, true, &GamesInfo::IsAd); gameID.empty() && ad != games.m_GameInfo.end())
        gameID = ad->GameID;
    const GamesInfo* game = games.Find(gameID);
    recommendedUpdated = true;
    if (!game) // there may be nothing to recommend
        return Owner()->SetActive(false);
    m_GameInfoPoster->_Sprite = game->NormalSprite;
    m_LockIcon->SetActive(!game->IsAd && !game->IsUnlocked());
    m_PlayIcon->SetActive(!game->IsAd && game->IsUnlocked());
    m_comingSoonTag->SetActive(game->IsAd);
    homepageUI->recommented_button_text->_Text =
        (game->IsAd ? LocaleString{204, "Coming Soon"} : LocaleString{412, "Recommended"}).GetLocalized();
}

} // namespace Quarrow::Common
