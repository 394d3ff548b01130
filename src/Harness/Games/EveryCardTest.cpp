// The check for every card. It takes the cards of one puzzle's folder, so it needs no other puzzle's code.
#include "App/GameList/PuzzleCard.h"
#include "Engine/Core/Assets/Listing.h"
#include "Harness/App/Halls.h"
#include "Harness/EngineTest.h"
#include "Harness/Games/BoardTrial.h"
#include "Harness/PlayFile.h"
#include "Harness/PlayWords.h"

using namespace Quarrow;

namespace {

constexpr size_t cRoomInAHall = 15;

std::string FolderOf(const PlayFile& file) { return file.Path().parent_path().lexically_relative("src/Games"); }

// The parameter is the folder: "Dunmarra/Bookshelf".
class EveryCard : public EngineTest, public testing::WithParamInterface<std::string> {
protected:
    bool IsOpenedByAPlay(const std::string& id) const {
        for (const PlayFile& file : PlayFile::OfThisProgram())
            if (FolderOf(file) == GetParam())
                for (const PlayFile::Line& line : file.Steps())
                    if (PlaySteps::Split(line.text).Part(0, 2) == Play::Words{"puzzle", id})
                        return true;
        return false;
    }

    // The card has the hall to itself.
    void OpenInItsHall(const PuzzleCard& card, const std::string& folder) {
        File("hall.json", fmt::format(R"({{ "template": "games/hall.json", "with": {{ "game": "{}", "title": 10001, "list": [{}
                                          ] }} }})",
                                      GameIdOf(card.game), Assets::Current().ReadFile(folder + card.id + ".json", "").value()));
        play.RunStep(fmt::format(R"(puzzle "{}" in {})", card.id, card.ChapterName()));
        Halls::Enter(play, "hall.json");
        Halls::SolveByCard(play, card.id);
    }
};

TEST_P(EveryCard, OpensItsBoardInItsHall) {
    const std::string boards = "puzzles/" + GetParam() + "/";
    std::vector<PuzzleCard> cards = PuzzleCard::All();
    std::erase_if(cards, [&](const PuzzleCard& card) { return !card.board.starts_with(boards); });
    EXPECT_FALSE(cards.empty()) << "no card has its board in content/" << boards;
    for (const PuzzleCard& card : cards) {
        const std::string chapter = "games/" + card.ChapterName() + "/";
        SCOPED_TRACE(chapter + "cards/" + card.id + ".json");
        ASSERT_TRUE(Assets::Current().FindFile(chapter + "hall.json")) << "the game has no such chapter";
        EXPECT_LE(Listing::Current().JsonFilesIn(chapter + "cards/").size(), cRoomInAHall)
            << "the hall is full: see tools/puzzles --halls";
        EXPECT_TRUE(IsOpenedByAPlay(card.id)) << "no play of its folder opens that id";
        EXPECT_NO_THROW(OpenInItsHall(card, chapter + "cards/"));
    }
}

std::set<std::string> FoldersWithBoards() {
    std::set<std::string> folders;
    for (const PlayFile& file : PlayFile::OfThisProgram())
        if (BoardTrial::OpensABoard(file))
            folders.insert(FolderOf(file));
    return folders;
}

std::string NameOf(const testing::TestParamInfo<std::string>& info) {
    std::string name = info.param;
    std::ranges::replace(name, '/', '_');
    return name;
}

INSTANTIATE_TEST_SUITE_P(, EveryCard, testing::ValuesIn(FoldersWithBoards()), NameOf);
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(EveryCard); // a program whose puzzles have no boards

} // namespace
