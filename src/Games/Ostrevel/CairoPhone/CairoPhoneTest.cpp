/*
 * Plays the phone inside a small hall and watches the messages that the puzzle sends to the story.
 * The hall turns them into visible states: two switch the overlay, one shows the talk. Closing the
 * phone unsolved has to bring the overlay back, and solving it must leave the overlay off.
 */
#include "Harness/App/Halls.h"
#include "Harness/EngineTest.h"
#include "PhonePattern.h"

using CairoPhoneTest = EngineTest;

TEST_F(CairoPhoneTest, TheStoryDarkensTheSceneAgainOnlyWhileThePhoneIsUnsolved) {
    for (const char* file : {"cards/Cairo-PhonePuzzle.json", "cards/Cairo-PhonePuzzle.jpg"})
        File(file, Assets::Current().ReadFile(fmt::format("games/OZ/9/{}", file), "").value());
    File("hall.json", R"({ "template": "games/hall.json", "with": { "game": "OZ", "title": 10001, "list": "cards/" },
        "children": [{ "name": "Overlay", "id": "overlay" }, { "name": "Talk", "id": "talk", "active": false }],
        "change": { "Story": { "children": [
            { "name": "Off", "MessageReceived": "DisableBlackOverlay", "Block": [{ "SetActive": "#overlay", "active": false }] },
            { "name": "On", "MessageReceived": "EnableBlackOverlay", "Block": [{ "SetActive": "#overlay", "active": true }] },
            { "name": "Say", "MessageReceived": "Call_Dialogs_View01_6", "Block": [{ "SetActive": "#talk", "active": true }] } ] } } })");
    play.RunStep("puzzle Cairo-PhonePuzzle");
    Halls::Enter(play, "hall.json");
    // Half a second after the tap the overlay is off but the talk has not begun, so this checks
    // the order of the two messages as well.
    play.RunText(R"(settle
        tap Hall/Cairo-PhonePuzzle
        wait 0.5
        expect Chapter/Overlay inactive
        expect Chapter/Talk inactive
        until Chapter/Talk active
        tap PuzzleBar/Close
        until minigame closed
        settle
        expect Chapter/Overlay active)");
    Halls::SolveByCard(play, "Cairo-PhonePuzzle");
    // The first visit left the overlay active, so this passes only if it was switched off anew and
    // not on again.
    play.RunText("settle \n expect Chapter/Overlay inactive");
}
