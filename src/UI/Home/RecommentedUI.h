#pragma once
#include "UI/Home/HexmoorGamesData.h"

namespace Quarrow::App {
struct UserProgression;
struct UnlockedGamesData;
} // namespace Quarrow::App

namespace Quarrow::Common {

class HomepageUI;

// The game that the home page recommends. It leads through the series: Tavrenne, Dunmarra and Ostrevel, then the games that are
// still locked, and last the title to come.
class RecommentedUI : public Component {
public:
    Ref<HomepageUI> REQUIRED(homepageUI);
    Ref<Image> OPTIONAL(m_GameInfoPoster);
    Ref<Object> OPTIONAL(m_LockIcon), OPTIONAL(m_PlayIcon), OPTIONAL(m_comingSoonTag);

    std::string gameID;
    bool recommendedUpdated = false;

    void UpdateRecommented(const std::vector<UserProgression>& progressions, const HexmoorGamesData& games,
                           const UnlockedGamesData& unlocks, const std::string& currentGameId);
    void UpdateRecomendedGameData(const std::string& gameId);
    void UnlockStatusUpdate(const HexmoorGamesData& games);
};

} // namespace Quarrow::Common
