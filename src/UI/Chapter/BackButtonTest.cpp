/*
 * Presses the back key in a running chapter and checks what is left open after each press. A case
 * is a row of data: its steps bring the stage into a state, and then the key is pressed once for
 * each string in its second list. Such a string names what is open from back to front, so a press
 * that closes the front thing takes away the last word, and a press that is ignored leaves the
 * string as it was. An empty string means that nothing listed by WhatIsOpen is open.
 */
#include "App/Loading/LoadingScreen.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/MiniGames/PuzzleHint.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Videos/InGameVideoPlayer.h"
#include "UI/Chapter/BackButtonHandler.h"
#include "UI/Chapter/StageTest.h"

using namespace Quarrow;

namespace {

struct Case {
    std::string name;
    std::vector<std::string> steps; // steps of a play, or of the fixture
    std::vector<std::string> open;  // after each press
};

struct BackButtonTest : StageTest, testing::WithParamInterface<Case> {
    // The fixture's own steps win over the text of a play. Several of them call this again with
    // plain play text, such as "tap Note\nsettle", which is no name in the table and so goes
    // straight to the play.
    void Do(const std::string& step) {
        auto found = mSteps.find(step);
        if (found == mSteps.end())
            play.RunText(step);
        else
            found->second();
    }

    // Lists what is open, from back to front.
    std::string WhatIsOpen() {
        std::string open;
        // Puts a space before each name but the first, so a board with a clue reads "board clue".
        // The order of the calls below is therefore part of what the cases expect.
        auto note = [&](bool isOpen, const std::string& name) { open += isOpen ? (open.empty() ? "" : " ") + name : ""; };
        note(GameScene::Instance()->IsPopupOpen(), "close-up");
        // Asks for "not closed" rather than "open", so that a board that is still growing counts
        // too.
        note(play.Holds("not minigame closed"), "board");
        note(GameScene::Instance()->CanCloseMinigameCluePopup(), "clue");
        note(!Inventory::Instance()->GetCurrentInspectedItem().empty(), "item");
        note(Inventory::Instance()->IsCrafting(), "crafting");
        note(PuzzleHint::Instance()->IsOpen(), "hint");
        for (const Ref<UIScreen>& screen : UISystem::Instance()->GetActiveScreens()) {
            note(true, screen->Owner()->Name());
            note(!screen->ChildScreens().empty(), "popup");
        }
        // Looks for the question first, so that its state is asked only when it exists.
        note(play.TryFind("LanguagePage/Question") && play.Holds("LanguagePage/Question active"), "question");
        note(InGameVideoPlayer::Instance()->IsOpen(), "video");
        return open;
    }

    // Selects by position, not by name, so the item has to be the first in the inventory.
    void Select(const std::string& item) {
        Inventory::Instance()->AddToInventoryInstant(item);
        Inventory::Instance()->OnInventoryItemSelected(0);
        play.Wait(1);
    }

    // Does by hand what the handler relies on for a clue: the flag says that one can be closed,
    // and the callback clears the flag. Without the callback, the handler would find a clue but
    // have nothing to call.
    static void ShowClue() {
        GameScene::Instance()->UpdateMinigameClupPopupBool(true);
        GameScene::Instance()->CloseMinigameCluePopup = [] { GameScene::Instance()->UpdateMinigameClupPopupBool(false); };
    }

    // Holds functions and not results, so nothing happens until Do calls an entry.
    const std::map<std::string, std::function<void()>> mSteps{
        {"close-up", [this] { Do("tap Note\nsettle"); }},
        {"board", [this] { Do("tap Strongbox\nuntil minigame open\nsettle"); }},
        {"no close button", [] { GameScene::Instance()->DisablePuzzleResetAndBackButton(false, true); }},
        {"clue", ShowClue},
        {"hint", [] { PuzzleHint::Instance()->ShowPuzzleHint("stage/hint.json", "Trial-Switch"); }},
        {"video", [] { InGameVideoPlayer::Instance()->PlayVideo("video/walkthrough.webm", {}); }},
        {"item", [this] { Select("letter"), Inventory::Instance()->ItemInspect(), play.Wait(1); }},
        {"crafting", [this] { Select("cane"); }},
        {"settings", [this] { Do("tap Bar/Settings\nuntil ChapterSettings active\nsettle"); }},
        {"box", [] { UISystem::Instance()->ShowModalMessageBox("", "", UISystem::MB_OK, "OK", "", {}, 0, true); }},
        {"dialogue", [this] { Run("Talk"); }},
        {"cutscene", [this] { Run("Intro"); }},
        {"walking", [this] { Run("Walk"); }},
        {"loading", [] { LoadingScreen::Instance()->Show(); }},
        {"no host given", [this] { At<BackButtonHandler>("Chapter")->miniGameHandler = nullptr; }},
        {"input off", [] { GameScene::Instance()->SetUserInput(false); }},
    };
};

TEST_P(BackButtonTest, EachPressUndoesOneThing) {
    Enter("KH/0");
    for (const std::string& step : GetParam().steps)
        Do(step);
    for (const std::string& open : GetParam().open) {
        // The short wait before the key lets a case press in the middle of a movement: after a
        // bare "tap Note" the close-up is still growing, and the key must leave it alone. The
        // longer wait lets whatever the press began come to its end before the comparison.
        play.RunText("wait 0.1\nback\nwait 1.5");
        EXPECT_EQ(WhatIsOpen(), open);
    }
}

// In "VideoOverClue" the first press takes the video and leaves "board clue", the second takes the
// clue, and the third the board. In "ClueWithoutCloseButton" both strings are "board" for
// different reasons: the first press closes the clue, and the second does nothing because the
// board has no close button.
const Case cCases[] = {
    {"NothingOpen", {}, {"ChapterSettings", "", "ChapterSettings"}},
    {"LanguageQuestion", {"settings", "tap LanguagePage/List/Items/*[1]"}, {"ChapterSettings", ""}},
    {"BoxOverSettings", {"settings", "box"}, {"ChapterSettings", ""}},
    {"StoreOverCloseUp", {"close-up", "call HUD ShowStore\nwait 2"}, {"close-up", "", "ChapterSettings"}},
    {"ItemOverCloseUp", {"close-up", "item"}, {"close-up", ""}},
    {"CloseUpGrowing", {"tap Note"}, {"close-up"}},
    {"Crafting", {"crafting"}, {"", "ChapterSettings"}},
    {"ItemFlying", {"tap Hook"}, {""}},
    {"Board", {"board"}, {"", "ChapterSettings"}},
    {"BoardOfAHostThatIsntGiven", {"no host given", "board"}, {"", "ChapterSettings"}},
    {"BoardOverCloseUp", {"close-up", "call Story ExecuteBlock Play\nuntil minigame open\nsettle"}, {"close-up", ""}},
    {"BoardGrowing", {"tap Strongbox"}, {"board"}},
    {"BoardSolved", {"board", "post 15012 Trial-Switch"}, {"board"}},
    {"BoardWithoutInput", {"board", "input off"}, {"board"}},
    {"BoardWithDeadButtons", {"board", "post 15013 true 0"}, {"board"}},
    {"ClueWithoutCloseButton", {"board", "no close button", "clue"}, {"board", "board"}},
    {"HintWithoutCloseButton", {"board", "no close button", "hint"}, {"board", "board"}},
    {"VideoOverClue", {"board", "clue", "video"}, {"board clue", "board", ""}},
    {"SettingsOverBoard", {"board", "call HUD ShowSettings\nuntil ChapterSettings active"}, {"board", ""}},
    {"FingerDown", {"press 0,4"}, {""}},
    {"Dialogue", {"dialogue"}, {""}},
    {"Cutscene", {"cutscene"}, {"", ""}},
    {"Walking", {"walking"}, {""}},
    {"Loading", {"loading"}, {""}},
    {"ChapterComplete", {"call Chapter OnChapterComplete"}, {"ChapterComplete", "ChapterComplete"}},
};
// The case's name becomes the end of the test's name, as in "EachPressUndoesOneThing/Board".
// GoogleTest wants these names unique and made of letters and digits, so a new case can't have
// spaces in its name.
INSTANTIATE_TEST_SUITE_P(, BackButtonTest, testing::ValuesIn(cCases), [](const auto& test) { return test.param.name; });

} // namespace
