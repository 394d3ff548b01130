#include "App/Base/GameMessageKeys.h"
#include "App/GameList/PuzzleList.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Base/File.h"
#include "Harness/EngineTest.h"

using namespace Quarrow;

namespace fs = std::filesystem;

// The text of all files of a kind below a folder, by path.
static std::map<std::string, std::string> FilesBelow(const fs::path& folder, const std::string& extension) {
    std::map<std::string, std::string> files;
    for (const fs::path& path : fs::recursive_directory_iterator(folder))
        if (path.extension() == extension)
            files[path] = ReadFile(path).value();
    return files;
}

static size_t Count(const std::string& text, const std::string& part) {
    size_t count = 0;
    for (size_t at = text.find(part); at != std::string::npos; at = text.find(part, at + 1))
        count++;
    return count;
}

using PuzzleLists = EngineTest;

// A play can open only what is listed, so this closes the circle.
TEST_F(PuzzleLists, EveryListedIdIsOpenedByAPlayAndHasRoomInItsHall) {
    std::string plays;
    for (const auto& [path, text] : FilesBelow("src/Games", ".play"))
        plays += text;
    for (const PuzzleList& list : PuzzleList::All()) {
        EXPECT_LE(list.puzzles.size(), 15) << GameIdOf(list.game) << "/" << list.chapter;
        for (const PuzzleList::Entry& puzzle : list.puzzles)
            EXPECT_TRUE(Count(plays, "puzzle " + puzzle.id) + Count(plays, "puzzle \"" + puzzle.id)) << puzzle.id;
    }
}

// A play has its board to itself. In a hall it stands among the others, and has to answer to the id that it has in that game.
TEST_F(PuzzleLists, EachCardOfAHallOpensItsBoardAndIsMarkedAfterIt) {
    for (const PuzzleList& list : PuzzleList::All()) {
        const std::string chapter = fmt::format("{}/{}", GameIdOf(list.game), list.chapter),
                          hall = "games/" + chapter + "/hall.json";
        if (!Assets::Current().FindFile(hall))
            continue;
        SCOPED_TRACE(chapter);
        play.RunStep("chapter " + chapter);
        if (!play.Holds("view Hall")) { // past the chapter's first room
            UserGameData::pInstance()->CurrentChapterData()->focusedViewID = "Chapter/Rooms/Hall";
            play.RunText("scene " + hall + " \n until view Hall");
        }
        for (const PuzzleList::Entry& puzzle : list.puzzles) {
            play.Settle();
            Ref<Object> card = Play::Find("Rooms/Hall")->Child(puzzle.id);
            if (card->Child("Solved")->IsActive()) // in the first room
                continue;
            play.Tap(card);
            play.RunText("until minigame open within 5");
            Post(key_MiniGame_Completed, puzzle.id);
            Post(key_MiniGame_Close_Button);
            play.RunText("until minigame closed");
            EXPECT_TRUE(card->Child("Solved")->IsActive()) << puzzle.id;
        }
    }
}

TEST_F(PuzzleLists, TextsThatCarryOneTranslationCarryBoth) {
    for (const auto& [path, text] : FilesBelow("content", ".json"))
        EXPECT_EQ(Count(text, " |de| "), Count(text, " |ru| ")) << path;
}
