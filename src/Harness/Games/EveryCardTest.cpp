// The check for every card. It takes the cards of one puzzle's folder, so it needs no other puzzle's code.
#include "App/Economy/PuzzleCard.h"
#include "Engine/Base/File.h"
#include "Engine/Content/Catalogue.h"
#include "Engine/Core/Assets/Listing.h"
#include "Engine/Data/Record.h"
#include "Harness/App/Halls.h"
#include "Harness/EngineTest.h"
#include "Harness/Games/BoardTrial.h"
#include "Harness/PlayFile.h"
#include "Harness/PlayWords.h"

using namespace Quarrow;

namespace {

constexpr size_t cRoomInAHall = 15;

// For a play directly in src/Games/Dunmarra/Bookshelf this gives "Dunmarra/Bookshelf", the form of
// the test parameter. The paths are only compared as text.
std::string FolderOf(const PlayFile& file) { return file.Path().parent_path().lexically_relative("src/Games"); }

const Catalogue& PublishedSample() {
    // Publishing happens once, at the first call. The parsed catalogue stays in memory for all
    // later cards, while the scratch folder is needed only inside the lambda.
    static const Catalogue catalogue = [] {
        ScratchFolder host;
        Publish({"content"}, host.path);
        return FromJson<Catalogue>(ReadFile(host.path / Catalogue::cFile).value()).value();
    }();
    return catalogue;
}

// Adds the file and all that a player downloads with it.
void AddDownload(const std::string& file, std::set<std::string>& files) {
    // A file that is already in the set ends the walk, so shared files are followed once and files
    // that use each other can't recurse forever. A file that the catalogue doesn't list makes at()
    // throw.
    if (files.insert(file).second)
        for (const std::string& used : PublishedSample().files.at(file).uses)
            AddDownload(used, files);
}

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
        // The copies go into a folder named after the card, and the hall below takes its list from
        // that folder, so no other card of the chapter shows up in it.
        for (const char* type : {".json", ".jpg"})
            File(card.id + "/" + card.id + type, Assets::Current().ReadFile(folder + card.id + type, "").value());
        File("hall.json",
             fmt::format(R"({{ "template": "games/hall.json", "with": {{ "game": "{}", "title": 10001, "list": "{}/" }} }})",
                         GameIdOf(card.game), card.id));
        play.RunStep(fmt::format(R"(puzzle "{}" in {})", card.id, card.ChapterName()));
        Halls::Enter(play, "hall.json");
        Halls::SolveByCard(play, card.id);
    }

    void ExpectThatItIsDownloaded(const PuzzleCard& card) {
        std::set<std::string> download, missing;
        AddDownload(card.board, download);
        // Leaves what was looked for but isn't in the download: with a and b loaded and a and c
        // downloaded, only b is missing. A downloaded file that was never used is no failure.
        std::ranges::set_difference(loaded, download, std::inserter(missing, missing.end()));
        EXPECT_EQ(missing, std::set<std::string>()) << "a player wouldn't have these: the board has to mention them by path";
    }

    std::set<std::string> loaded; // the puzzles' files that were looked for
};

TEST_P(EveryCard, OpensItsBoardInItsHall) {
    // The slash at the end matters for the prefix test below: without it, a folder "Book" would
    // also claim the boards of "Bookshelf".
    const std::string boards = "puzzles/" + GetParam() + "/";
    std::vector<PuzzleCard> cards = PuzzleCard::All();
    std::erase_if(cards, [&](const PuzzleCard& card) { return !card.board.starts_with(boards); });
    EXPECT_FALSE(cards.empty()) << "no card has its board in content/" << boards;
    // This source only listens. It returns nothing for every file, so it never supplies one
    // itself, and it notes only names in the published catalogue, since a lookup may also try
    // files that don't exist.
    Assets::Current().AddSource([this](const std::string& file) -> std::optional<std::filesystem::path> {
        if (file.starts_with("puzzles/") && PublishedSample().files.contains(file))
            loaded.insert(file);
        return {};
    });
    for (const PuzzleCard& card : cards) {
        const std::string chapter = "games/" + card.ChapterName() + "/";
        SCOPED_TRACE(chapter + "cards/" + card.id + ".json");
        ASSERT_TRUE(Assets::Current().FindFile(chapter + "hall.json")) << "the game has no such chapter";
        EXPECT_LE(Listing::Current().JsonFilesIn(chapter + "cards/").size(), cRoomInAHall)
            << "the hall is full: see tools/puzzles --halls";
        EXPECT_TRUE(IsOpenedByAPlay(card.id)) << "no play of its folder opens that id";
        ASSERT_TRUE(Assets::Current().FindFile(chapter + "cards/" + card.id + ".jpg"))
            << "it has no picture: run tools/card-pictures " << GetParam();
        // Without this, files that an earlier card looked for would be held against this one.
        loaded.clear();
        // An exception fails the test but doesn't end it, so the files noted up to then are still
        // compared with the download.
        EXPECT_NO_THROW(OpenInItsHall(card, chapter + "cards/"));
        ExpectThatItIsDownloaded(card);
    }
}

std::set<std::string> FoldersWithBoards() {
    // Being a set, it gives one test for each folder, even if several plays there open boards.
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
