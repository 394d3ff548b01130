#include "App/Loading/LoadingScreen.h"
#include "App/Localization/LocalizationTable.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Start/Shortcut.h"
#include "Chapter/Views/GameView.h"
#include "Chapter/Views/MiniGameView.h"
#include "Engine/Content/Content.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Device/Device.h"
#include "Harness/App/ChangedBoard.h"

#include <sstream>

namespace Quarrow::Common {

using HostState = MiniGameHandler::State;

static Ref<GameView> ShownView() { return GameScene::Instance() ? GameScene::Instance()->CurrentActiveGameView : nullptr; }
static bool IsLoading() { return LoadingScreen::Instance()->Owner()->IsActive(); }
static bool HostIs(HostState state) { return MiniGameHandler::Instance() && MiniGameHandler::Instance()->GetState() == state; }

// Waits until the shortcut has reached its goal.
static void Arrive(Play& play, const std::function<bool()>& isThere, const std::string& what) {
    Ref<GameScene> left = GameScene::Instance();
    play.Until([&] { return !left && isThere(); }, what, 30);
}

PLAY_STEP("chapter", "GAME/NUMBER") {
    Content::Open(Device::Current().AppVersion());
    Shortcut::ToChapter(words.at(0));
    auto isShown = [] { return ShownView() && !IsLoading(); };
    Arrive(play, isShown, "the chapter's first view");
}

static void OpenPuzzle(Play& play, const PuzzleCard& card, const Play::Words& changes) {
    Shortcut::ToPuzzle(card, changes.empty() ? nullptr : ChangedBoard(card.board, changes));
    auto hasOpened = [] { return HostIs(HostState::Open) || HostIs(HostState::Completing); };
    Arrive(play, hasOpened, "the board to open");
    play.Frame(); // in this frame, the story goes on
}

// The error has to be logged at this opening. One from another round doesn't count.
static void ExpectRefusal(Play& play, const PuzzleCard& card, const Play::Words& changes, const std::string& error) {
    std::string errors;
    LogListener listener([&](LogLevel level, const std::string& text) { errors += level == LogLevel::Error ? text + "\n" : ""; });
    play.ExpectError(error);
    OpenPuzzle(play, card, changes);
    if (errors.find(error) == std::string::npos)
        FailPlay("the board hasn't logged that");
    if (play.Holds("running"))
        FailPlay("the board runs all the same: SetUp has to return false");
}

PLAY_STEP("puzzle", "ID | ID in GAME/NUMBER [with...] | ID with FIELD VALUE... | ID with FIELD VALUE... refuses TEXT") {
    bool namesChapter = words.size() > 1 && words[1] == "in", isRefused = words.size() > 2 && words.end()[-2] == "refuses";
    Play::Words with = words.Part(0, words.size() - (isRefused ? 2 : 0)).Part(namesChapter ? 3 : 1);
    if (!with.empty() && (with[0] != "with" || with.size() < 3 || with.size() % 2 == 0))
        throw PlaySteps::Miswritten();
    PuzzleCard card = Shortcut::CardOf(words[0], namesChapter ? words.at(2) : "");
    if (isRefused)
        ExpectRefusal(play, card, with.Part(1), words.back());
    else
        OpenPuzzle(play, card, with.Part(1));
}

// If the app hasn't started yet, this is the language that the player has chosen earlier.
PLAY_STEP("language", "CODE") {
    if (LocalizationTable::Instance())
        return LocalizationTable::Instance()->SetActiveLanguage(words[0]);
    auto languages = Assets::Current().Load<LocalizationSettings>("LocaleSettings", "a play");
    if (!languages)
        FailPlay("the content has no languages");
    Preferences::Current().Set("lang", languages->GetLananguageIndex(languages->GetLanguageFromCode(words[0])));
}

// Whether an event was sent to the analytics services this many times since the app was started last.
PLAY_CONDITION("reported", "EVENT NUMBER") {
    std::istringstream log(DataFolder::Current().Read("events.log").value_or(""));
    int times = 0;
    for (std::string line; std::getline(log, line);)
        times += (line + " ").starts_with("Firebase " + words.at(0) + " ");
    found = std::to_string(times);
    return times == words.Number(1);
}

// Without an id, it means the puzzle that was opened last.
PLAY_CONDITION("solved", "[ID]") {
    Ref<MiniGameView> board = MiniGameHandler::Instance() ? MiniGameHandler::Instance()->Board() : nullptr;
    if (words.empty() && !board)
        return false;
    return GameScene::Instance() &&
           GameScene::Instance()->WasMiniGameCompleted(words.empty() ? board->Game()->pId() : words.at(0));
}

PLAY_CONDITION("minigame", "open | closed") { return HostIs(words.at(0) == "open" ? HostState::Open : HostState::Idle); }

PLAY_LOOKS_FIRST_ON {
    Ref<MiniGameHandler> host = MiniGameHandler::Instance();
    return host && !host->GetCurrentGameID().empty() ? host->Board()->Owner() : nullptr;
}

PLAY_CONDITION("view", "NAME") {
    found = ShownView() ? ShownView()->Owner()->Name() : "none";
    return found == words.at(0);
}

// Doesn't wait until a solved board has closed, because a play may want to check the solved board.
PLAY_BUSY {
    if (ShownView() && (!ShownView()->IsLoaded() || IsLoading()))
        return "a view loads";
    return MiniGameHandler::Instance() && MiniGameHandler::Instance()->IsMinigameInTransition() ? "a board moves" : "";
}

} // namespace Quarrow::Common
