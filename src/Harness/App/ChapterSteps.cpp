#include "App/Loading/LoadingScreen.h"
#include "App/Localization/LocalizationTable.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/MiniGames/MiniGameView.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Scene/Shortcut.h"
#include "Chapter/Views/GameView.h"
#include "Harness/Play.h"

namespace Quarrow::Common {

using HostState = MiniGameHandler::State;

static Ref<GameView> ShownView() { return GameScene::Instance() ? GameScene::Instance()->CurrentActiveGameView : nullptr; }
static bool IsLoading() { return LoadingScreen::pInstance()->Owner()->IsActive(); }
static bool HostIs(HostState state) { return MiniGameHandler::Instance() && MiniGameHandler::Instance()->GetState() == state; }

// Waits for what the shortcut leads to, and not for the scene that it leaves.
static void Arrive(Play& play, const std::function<bool()>& isThere, const std::string& what) {
    Ref<GameScene> left = GameScene::Instance();
    play.Until([&] { return !left && isThere(); }, what, 30);
}

PLAY_STEP("chapter", "GAME/NUMBER") {
    Shortcut::ToChapter(words.at(0));
    auto isShown = [] { return ShownView() && !IsLoading(); };
    Arrive(play, isShown, "the chapter's first view");
}

PLAY_STEP("puzzle", "ID") {
    Shortcut::ToPuzzle(words.at(0));
    auto hasOpened = [] { return HostIs(HostState::Open) || HostIs(HostState::Completing); };
    Arrive(play, hasOpened, "the board to open");
    play.Frame(); // the story hands the input over to it
    Play::LookFirstIn(MiniGameHandler::Instance()->Board()->Owner());
}

PLAY_STEP("language", "CODE") { LocalizationTable::Instance()->SetActiveLanguage(words.at(0)); }

// Without an id: the one that was opened last.
PLAY_CONDITION("solved", "[ID]") {
    Ref<MiniGameView> board = MiniGameHandler::Instance() ? MiniGameHandler::Instance()->Board() : nullptr;
    if (words.empty() && !board)
        return false;
    return GameScene::Instance() &&
           GameScene::Instance()->WasMiniGameCompleted(words.empty() ? board->Game()->pId() : words.at(0));
}

// Names mean the same on a board that the story has opened as in the puzzle's own play.
PLAY_CONDITION("minigame", "open | closed") {
    if (HostIs(HostState::Open))
        Play::LookFirstIn(MiniGameHandler::Instance()->Board()->Owner());
    return HostIs(words.at(0) == "open" ? HostState::Open : HostState::Idle);
}

PLAY_CONDITION("view", "NAME") {
    found = ShownView() ? ShownView()->Owner()->Name() : "none";
    return found == words.at(0);
}

// The wait after a completion isn't: a play may want to look at the solved board.
PLAY_BUSY {
    if (ShownView() && (!ShownView()->IsLoaded() || IsLoading()))
        return "a view loads";
    return MiniGameHandler::Instance() && MiniGameHandler::Instance()->IsMinigameInTransition() ? "a board moves" : "";
}

} // namespace Quarrow::Common
