/*
 * Finds a game's progress record and turns its count of completed chapters into the text and bar
 * that a panel shows.
 */
#include "UI/Home/HomeParts.h"

namespace Quarrow::Common {

// The pointer leads into the caller's vector, so it lasts only until that vector changes or goes
// away.
const UserProgression* ProgressOf(const std::vector<UserProgression>& all, const std::string& gameId) {
    auto found = std::ranges::find(all, gameId, &UserProgression::titleId);
    return found == all.end() ? nullptr : &*found;
}

void ShowChapterProgress(const UserProgression* progress, int chapterCount, Ref<Object> fillRoot, Ref<Image> fill,
                         Ref<Label> text) {
    text->Owner()->SetActive(progress != nullptr);
    if (!progress)
        return fillRoot->SetActive(false);
    int completed = progress->completedChaptersCount;
    if (completed >= chapterCount) {
        text->_Text = LocaleString{419, "Completed"}.GetLocalized();
        fill->_FillAmount = 1;
    } else {
        text->_Text = fmt::format("{} {} {} {}", LocaleString{417, "Unlocked"}.GetLocalized(), std::max(completed, 0) + 1,
                                  LocaleString{718, " out of "}.GetLocalized(), chapterCount);
        // With 2 of 8 completed the bar stands at 0.25. A negative count fills one chapter's
        // share, 0.125, while 0 hides the bar below.
        fill->_FillAmount = static_cast<float>(completed < 0 ? 1 : completed) / static_cast<float>(chapterCount);
    }
    fillRoot->SetActive(fill->_FillAmount > 0);
}

} // namespace Quarrow::Common
