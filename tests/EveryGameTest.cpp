#include "App/Economy/EconomyManager.h"
#include "App/Economy/PuzzleCard.h"
#include "App/GameList/GlobalData.h"
#include "Harness/App/Halls.h"
#include "Harness/EngineTest.h"
#include "Harness/PlayFile.h"

using namespace Quarrow;

namespace {

struct Journey {
    std::string game;
    std::map<int, std::string> rooms; // by chapter: the play that leads through the rooms before its hall
};

// Each game from the home page to its end and its reward. On the way every card has to open its board, and to be ticked after it.
class EveryGame : public EngineTest, public testing::WithParamInterface<Journey> {
protected:
    void EnterHall(int chapter) {
        auto room = GetParam().rooms.find(chapter);
        if (room == GetParam().rooms.end())
            return play.RunText("until view Hall");
        for (const PlayFile::Line& line : PlayFile(room->second).Steps()) {
            play.RunText(line.text, line.number);
            if (line.text == "until view Hall")
                return StartAgain();
        }
        FailPlay(room->second + " doesn't lead to the hall");
    }

    // Some of those plays skip the start of the app, which loads what the home page needs later.
    void StartAgain() {
        play.Quit();
        play.RunText(
            "scene boot.json\nuntil Home/Safe active\nuntil LoadingScreen inactive\ntap Continue/Foot/Go\nuntil view Hall");
    }

    void SolveAllPuzzles(const std::string& chapter) {
        play.RunText("until LoadingScreen inactive");
        for (const PuzzleCard& card : PuzzleCard::All())
            if (card.ChapterName() == chapter)
                Halls::SolveByCard(play, card.id);
        play.RunText(R"(until Feedback/Text _Text "All are solved. Go on through the door."
                        settle
                        tap Hall/Door
                        until Panels active
                        until WaitingScreen inactive)");
    }

    void ChooseInTheMenu(int chapter) {
        for (std::string button : {"Lines/Continue", "Complete/Body/Continue", "Rate/Body/Later"}) {
            play.Settle();
            if (play.Holds(button + " active")) // not every chapter ends with all of these
                play.Tap(button);
        }
        play.RunText("until message 1008\nrepeat until MainMenu/Safe active: tap Welcome\nsettle");
        play.RunText(fmt::format("tap Chapter{}/Window/Pages/Entry/Buttons/Play\nuntil HUD active", chapter));
    }
};

TEST_P(EveryGame, IsPlayedToItsEndAndItsReward) {
    for (int chapter = 0;; chapter++) {
        SCOPED_TRACE(chapter);
        EnterHall(chapter);
        SolveAllPuzzles(fmt::format("{}/{}", GetParam().game, chapter));
        if (chapter + 1 == GlobalData::Instance()->currentGameDetails.chapterCount())
            break;
        ChooseInTheMenu(chapter + 1);
    }
    const int stars = EconomyManager::Instance()->pWallet().stars;
    play.RunText(fmt::format("until Reward/Stars active\nsettle\ntap Lines/Home\nuntil stars {} within 15", stars + 25));
}

const Journey cJourneys[] = {
    {"DQ", {{0, "tests/plays/chapter.play"}, {5, "src/Games/Dunmarra/Popups/GatewayDisks.play"}}},
    {"KH2", {{0, "src/Tutorials/Tavrenne.play"}, {5, "src/Games/Tavrenne/SceneScripts/StarClock.play"}}},
    {"OZ", {{0, "src/Tutorials/Ostrevel.play"}, {7, "src/Games/Ostrevel/SceneHints/Flat.play"}}},
    {"BX", {{0, "src/Tutorials/Beltrava.play"}}},
    {"KH", {{0, "src/Tutorials/Korvanth.play"}, {1, "src/Games/Korvanth/WarragulStones/WarragulStones.play"}}},
    {"NW", {{0, "tests/plays/earning-games.play"}}},
};
std::string NameOf(const testing::TestParamInfo<Journey>& info) { return info.param.game; }
INSTANTIATE_TEST_SUITE_P(, EveryGame, testing::ValuesIn(cJourneys), NameOf);

} // namespace
