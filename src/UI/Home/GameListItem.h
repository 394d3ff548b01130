/*
 * Declares a list entry that carries its own copy of a game's data and can redraw its lock, tags
 * and chapter progress separately.
 */
#pragma once
#include "UI/Home/HexmoorGamesData.h"

namespace Quarrow::App {
// A declaration is enough, as this header uses the type just through a pointer.
struct UserProgression;
}

namespace Quarrow::Common {

// One game in the home page's list.
class GameListItem : public Component {
public:
    Ref<Image> REQUIRED(m_GameIcon);
    Ref<Button> REQUIRED(playButton);
    Ref<Object> OPTIONAL(m_LockIcon), OPTIONAL(m_PlayIcon);
    Ref<Object> OPTIONAL(m_ComingSoonIndicator), OPTIONAL(m_FutureReleaseIndicator);
    Ref<Label> OPTIONAL(m_ComingSoonText), OPTIONAL(m_FutureReleaseText);
    Ref<Object> OPTIONAL(UnlockedChapterFillRoot);
    Ref<Image> OPTIONAL(UnlockedChapterFill);
    Ref<Label> OPTIONAL(UnlockedChapterCountText);

    // A copy made by Init. Its IsUnlocked still asks the player's current data.
    GamesInfo gmInfo;
    const std::string& gId() const { return gmInfo.GameID; }

    void Init(const GamesInfo& game); // its object takes the game's id as its name
    void Select();
    // Changes the look of the entry and not the player's data.
    void Unlock();
    void UpdateLockSprite();
    void UpdateProgression(const UserProgression* progress, int chapterCount);

private:
    void ShowMarks(bool locked, bool playable);
    void ShowTags();
};

} // namespace Quarrow::Common
