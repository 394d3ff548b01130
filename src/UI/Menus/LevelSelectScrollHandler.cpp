#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "UI/Menus/GameMainMenuUI.h"

namespace Quarrow::Game::Common {

// Brings the player's current chapter into view whenever the list is shown or built anew.
class LevelSelectScrollHandler : public Component {
public:
    Ref<ScrollView> REQUIRED(levelSelectScrollRect);
    Ref<GameMainMenuUI> REQUIRED(uIMainMenuOZC);
    float FIELD(m_ItemSizeDeltaYValue, 300); // an entry's height
    float FIELD(m_DifferenceValue, 25);      // the room between two entries

    void SetScrollPosition() {
        const UserProgression& progress = UserGameData::Instance()->pProgression();
        bool isLeftUnfinished = std::ranges::count(progress.completedChapters, progress.lastPlayedChapter) == 0;
        int chapter = isLeftUnfinished ? progress.lastPlayedChapter : progress.lastUnlockedChapter;
        Start(CalculateScrollPos(chapter < 0 ? uIMainMenuOZC->lastUnlockedChapter : chapter));
    }

private:
    void Enabled() override {
        Observe(key_UI_OnChapterMenuLoaded, &LevelSelectScrollHandler::SetScrollPosition);
        if (uIMainMenuOZC->_IsLevelItemsPopulated)
            SetScrollPosition();
    }

    // The entry before the chapter's comes to the top.
    Routine CalculateScrollPos(int chapter) {
        co_await EndOfFrame(); // the list has its size by then
        Ref<UIRect> list = levelSelectScrollRect->_Content;
        float pitch = m_ItemSizeDeltaYValue + m_DifferenceValue;
        float averagePitch = pitch - m_DifferenceValue / std::max(1, list->Owner()->ChildCount());
        list->SetAnchoredPosition({list->AnchoredPosition().x, averagePitch * chapter - pitch});
        levelSelectScrollRect->OnRectChanged(); // keeps it within its ends
    }
};

COMPONENT(LevelSelectScrollHandler)

} // namespace Quarrow::Game::Common
