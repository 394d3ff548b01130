#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Core/Assets/Asset.h"

namespace Quarrow::Common {

// What the home page shows of each game, in the order of its list. Which of them are on offer, the backend's game list says.
class HexmoorGamesData : public DataAsset {
public:
    struct GamesInfo {
        int FIELD(index); // needed only for a title that the backend doesn't list
        std::string FIELD(GameID);
        std::string FIELD(Name);
        int FIELD(DescriptionID);
        std::string FIELD(DescriptionDefault);
        int FIELD(LockedGameInfoTextID);
        std::string FIELD(LockedGameInfoText);
        Ref<Sprite> FIELD(NormalSprite);
        Ref<Sprite> FIELD(GameInfoSprite);
        int FIELD(StarsToUnlock);
        int FIELD(TotalNumberOfChapters);
        bool FIELD(IsStandaloneGameAvailable); // it is an app of its own too
        std::string FIELD(Url_Android_Standalone);
        bool FIELD(IsAd); // coming soon
        bool FIELD(IsFutureRelease);
        std::string FIELD(Url_Facebook);
        std::string FIELD(Url_Instagram);
        std::string FIELD(_ChapterDataAddress);

        // By the backend. A game that can start is chosen by its index, so it isn't listed if one before it has that too, or if
        // only newer versions of the app know it.
        bool IsListed() const;
        int Index() const; // the backend's
        bool IsReleased() const { return !IsAd && !IsFutureRelease; }
        bool IsUnlocked() const;
    };

    std::vector<GamesInfo> FIELD(m_GameInfo);

    // Null when there is none.
    const GamesInfo* Find(const std::string& gameId) const;
    const GamesInfo* FindListed(const std::string& gameId) const; // and released: only such a game can start
    // These throw when there is none.
    const GamesInfo& WithId(const std::string& gameId) const;
    const GamesInfo& WithIndex(int index) const;
};
using GamesInfo = HexmoorGamesData::GamesInfo;

} // namespace Quarrow::Common
