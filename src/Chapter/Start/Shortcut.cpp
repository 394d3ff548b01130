/*
 * Brings the app straight into a chapter or a single puzzle. The public calls check the request,
 * then Begin makes an object that carries a routine over the next frames. Both routines first wait
 * for SelectGame, which signs in, fills the game data and ends when the user's data is ready. Then
 * they load a chapter or build a puzzle room, and destroy their object.
 */
#include "Chapter/Start/Shortcut.h"

#include "App/Backend/PlayfabService.h"
#include "App/Economy/AdsManager.h"
#include "App/Economy/EconomyManager.h"
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Views/GameView.h"
#include "Chapter/Views/MiniGameRoot.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Time/Called.h"
#include "Flow/Flowchart.h"

namespace Quarrow::Common {

COMPONENT(Shortcut)

static std::optional<std::string> ReadIfThere(const std::string& address) {
    // ReadFile is called only for a file that has been found. Otherwise the caller gets no value
    // and picks its own default.
    return Assets::Current().FindFile(address) ? Assets::Current().ReadFile(address, "the shortcut") : std::nullopt;
}

static std::optional<std::string> DetailsOf(GameMode game) { return ReadIfThere("games/" + GameIdOf(game) + "/details.json"); }

// Compares the name with each one built from the games' details, such as KH/0. Nothing is started
// until one matches, so an unknown name throws without having changed the app. The names passed on
// the way are gathered for that message.
void Shortcut::ToChapter(const std::string& name) {
    std::string known;
    for (GameMode game : cGameModes) {
        // Missing details are read as an empty object and unreadable ones become a default value,
        // so one bad game doesn't stop the search in the others.
        GameDetailData details = FromJson<GameDetailData>(DetailsOf(game).value_or("{}")).value_or(GameDetailData{});
        for (int chapter = 0; chapter < details.chapterCount(); chapter++) {
            std::string its = fmt::format("{}/{}", GameIdOf(game), chapter);
            if (its == name) {
                Ref<Shortcut> shortcut = Begin();
                shortcut->Start(shortcut->EnterChapter(game, chapter));
                return;
            }
            known += " " + its;
        }
    }
    throw std::runtime_error(fmt::format("There is no chapter {}. These are known:{}", name, known.empty() ? " none" : known));
}

void Shortcut::ToPuzzle(const PuzzleCard& card, std::shared_ptr<SceneFile> board) {
    Ref<Shortcut> shortcut = Begin();
    shortcut->Start(shortcut->EnterPuzzle(card, std::move(board)));
}

PuzzleCard Shortcut::CardOf(const std::string& id, const std::string& chapter) {
    std::vector<PuzzleCard> cards = PuzzleCard::AllWith(id);
    // An empty chapter keeps all cards with this id.
    std::erase_if(cards, [&](const PuzzleCard& card) { return !chapter.empty() && card.ChapterName() != chapter; });
    if (cards.empty())
        throw std::runtime_error(fmt::format("There is no card games/{}/cards/{}.json. tools/puzzles lists all ids",
                                             chapter.empty() ? "GAME/NUMBER" : chapter, id));
    // Several cards may share one board, and then the first card will do. Only cards with
    // different boards make the id ambiguous.
    for (const PuzzleCard& other : cards)
        if (other.board != cards[0].board)
            throw std::runtime_error(fmt::format("Two boards have the id {}. Say which is meant: in {} ({}) or in {} ({})", id,
                                                 cards[0].ChapterName(), cards[0].board, other.ChapterName(), other.board));
    return cards[0];
}

Ref<Shortcut> Shortcut::Begin() {
    if (!MainApp::Instance() && !World::Current().LoadScene("app.json"))
        throw std::runtime_error("The app's own objects can't be loaded");
    Ref<Object> object = Object::Create("Shortcut");
    // The routines load other scenes, and the object has to outlive the present one for them to
    // reach their end.
    object->KeepAcrossScenes();
    return object->Add<Shortcut>();
}

// What the start-up and the home page would have done.
Routine Shortcut::SelectGame(GameMode game) {
    if (!PlayfabService::Instance().IsLoggedIn()) {
        Called answered;
        PlayfabService::Instance().SilentlyAuthenticate([answered](const Playfab::LoginResult* login) {
            // A failed login comes as null. The routine is still released by answered, so it goes
            // on without an account instead of waiting forever.
            if (login)
                PlayfabService::Instance().OnLoginSuccess.Raise(*login);
            answered();
        });
        co_await answered;
        EconomyManager::Instance()->LoadWalletData();
        UserGameData::Instance()->FetchUnlockedGamesData([](bool) {}); // the home page waits for it
    }
    AdsManager::Instance()->Initialize();
    if (!GlobalData::Instance()->GameListReady)
        GlobalData::Instance()->InitGameListData(ReadIfThere("games.json").value_or(""));
    if (std::optional<std::string> details = DetailsOf(game))
        GlobalData::Instance()->InitGameDetails(*details);
    MainApp::Instance()->versionMatch = true; // the game's menu waits for it
    UISystem::Instance()->InitSceneUI(50);    // the home page's: without it, screens may lie behind the HUD
    MainApp::Instance()->SetSelectedGame(static_cast<int>(game));
    UserGameData::Instance()->GetProgressionForGame(GameIdOf(game));
    // Selecting and resetting chapters rely on the player's progress, so callers may go on only
    // after this.
    co_await Until([] { return UserGameData::Instance()->pUserDataReady(); });
}

Routine Shortcut::EnterChapter(GameMode game, int chapter) {
    co_await SelectGame(game);
    MainApp::Instance()->StartChapterLoad(chapter);
    Owner()->Destroy();
}

// The card is taken by value, because the routine runs on after ToPuzzle has returned and the
// caller's card may be gone.
Routine Shortcut::EnterPuzzle(PuzzleCard card, std::shared_ptr<SceneFile> board) {
    co_await SelectGame(card.game);
    // Only a chapter number is passed, so the game must have been selected before.
    UserGameData::Instance()->ResetChapter(card.chapter);
    LoadingScreen::Instance()->Hide();
    if (!board)
        board = Assets::Current().Load<SceneFile>(card.board, "the card " + card.id);
    // The board is tested first: without one, the room isn't loaded and the present scene stays.
    if (board && World::Current().LoadScene("chapter/puzzle_room.json")) {
        Ref<GameScene> room = GameScene::Instance();
        // The copy is placed under the object that holds the mini-game root of the room's first
        // view. The flowchart then learns which puzzle it is.
        board->Template()->Copy(room->startView->_MiniGameRoot->Owner());
        room->ChapterFlowchart->Set("puzzle", card.id);
    }
    Owner()->Destroy();
}

} // namespace Quarrow::Common
