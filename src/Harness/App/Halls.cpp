/*
 * Takes a play into a chapter's hall and solves puzzles there by their cards. SolveByCard expects
 * the hall to be loaded, as it is after Enter.
 */
#include "Harness/App/Halls.h"

#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"

namespace Quarrow::Common {

void Halls::Enter(Play& play, const std::string& scene) {
    // This has to be set before the scene loads, for the scene to start in the hall.
    UserGameData::Instance()->CurrentChapterData()->focusedViewID = "Chapter/Rooms/Hall";
    play.RunText("scene " + scene + " \n until view Hall");
}

void Halls::SolveByCard(Play& play, const std::string& id) {
    play.Settle();
    Ref<Object> card = Play::Find("Rooms/Hall")->Child(id);
    if (card->Child("Solved")->IsActive()) // it was solved in the chapter's first room
        return;
    play.Tap(card);
    play.Until([&] { return play.Holds("minigame open"); }, "a board with the id " + id + " to open", 5);
    // The board isn't played: these two messages report it as completed and ask for it to close.
    // The tick is checked only once it has closed.
    Post(key_MiniGame_Completed, id);
    Post(key_MiniGame_Close_Button);
    play.RunStep("until minigame closed");
    if (!card->Child("Solved")->IsActive())
        FailPlay("the card " + id + " isn't ticked");
}

} // namespace Quarrow::Common
