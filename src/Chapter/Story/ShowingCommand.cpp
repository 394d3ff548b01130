/*
 * Notes in the save which command showed something last, and shows it again at a later start if
 * the note still names this command.
 */
#include "Chapter/Story/ShowingCommand.h"

#include "App/PlayerData/UserGameData.h"
#include "Chapter/Scene/History/SceneFlowcharts.h"

#include <fmt/format.h>

namespace Storyflow::Extension {

void ShowingCommand::NoteClosed(const std::string& saveKey) { UserGameData::SetString(saveKey, ""); }

void ShowingCommand::ShowAndNote() {
    if (SaveKey().empty())
        return;
    mWasShown = true;
    UserGameData::SetString(SaveKey(), Place());
    Show();
}

Routine ShowingCommand::ShowAgain() {
    Ref<SceneFlowcharts> stories = World::Current().FindComponent<SceneFlowcharts>();
    co_await Until([stories] { return !stories || stories->IsDone; });
    // If ShowAndNote ran during the wait, mWasShown is set and the thing isn't shown twice.
    if (!mWasShown && UserGameData::GetString(SaveKey()) == Place())
        ShowAndNote();
}

std::string ShowingCommand::Place() const { return fmt::format("{}#{}", Owner()->Path(), CommandIndex()); }

} // namespace Storyflow::Extension
