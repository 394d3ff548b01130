#include "App/Economy/PuzzleCard.h"
#include "Engine/Base/File.h"
#include "Harness/EngineTest.h"

#include <regex>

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

using ContentFilesTest = EngineTest;

// EveryCardTest only tests the cards whose folder has a play.
TEST_F(ContentFilesTest, EveryCardsBoardHasAFolderWithAPlay) {
    for (const PuzzleCard& card : PuzzleCard::All()) {
        std::smatch folder;
        ASSERT_TRUE(std::regex_search(card.board, folder, std::regex("^puzzles/([^/]+/[^/]+)/"))) << card.board;
        fs::path code = "src/Games/" + folder.str(1);
        EXPECT_TRUE(fs::is_directory(code) && !FilesBelow(code, ".play").empty()) << card.id << ": " << code;
    }
}

TEST_F(ContentFilesTest, TextsThatCarryOneTranslationCarryBoth) {
    for (const auto& [path, text] : FilesBelow("content", ".json"))
        EXPECT_EQ(Count(text, " |de| "), Count(text, " |ru| ")) << path;
}
