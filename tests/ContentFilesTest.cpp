/*
 * Walks the project's own files and holds them against each other and against what the app loads:
 * puzzle cards against source folders, translations against the list of languages, looping sounds
 * against a limit for clicks, and content files against the scene loader. FilesBelow and Count do
 * the reading and the counting of translation marks. The folders are relative paths, so the tests
 * have to run in the project's root. Messages name the card, file or sound, so one run can list
 * many faults.
 */
#include "App/Economy/PuzzleCard.h"
#include "App/Localization/LocalizationSettings.h"
#include "Engine/Base/File.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Flow/Csv.h"
#include "Harness/EngineTest.h"

#include <cmath>
#include <ranges>
#include <regex>
#include <sndfile.h>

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
    // The search goes on one character after a hit, so overlapping hits count too: "aa" is twice
    // in "aaa".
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

TEST_F(ContentFilesTest, WhatIsTranslatedIsInAllLanguages) {
    auto settings = Assets::Current().Load<LocalizationSettings>("LocaleSettings", "the test");
    std::map<std::string, std::string> files = FilesBelow("content", ".json");
    files.merge(FilesBelow("src/Games", ".cpp")); // some puzzles say something of their own
    std::erase_if(files, [](const auto& file) { return file.first.ends_with("Test.cpp"); });
    const std::map<std::string, std::string> stories = FilesBelow("content/games", ".csv");
    // The first language is skipped. Each other one needs as many marks in a file as German has,
    // so a file with three German texts and two of another language fails.
    for (const auto& language : settings->AvailableLanguages | std::views::drop(1)) {
        for (const auto& [path, text] : files)
            EXPECT_EQ(Count(text, " |" + language._LanguageCode + "| "), Count(text, " |de| "))
                << path << " lacks " << language._DisplayText;
        for (const auto& [path, text] : stories) {
            const auto rows = Flow::Csv::Read(text);
            // A language without a column gives the index after the last one. The header row is
            // then too short itself, and is reported as the gap.
            size_t column = std::ranges::find(rows[0], language._LanguageCode) - rows[0].begin();
            auto gap = std::ranges::find_if(rows, [&](const auto& row) { return column >= row.size() || row[column].empty(); });
            EXPECT_TRUE(gap == rows.end()) << path << " lacks " << language._DisplayText << " at " << gap->front();
        }
    }
}

TEST_F(ContentFilesTest, SteadySoundsLoopWithoutAClick) {
    for (const char* address : {"kit/sounds/hum.ogg", "kit/sounds/home.ogg", "puzzles/Tavrenne/FoggyBoat/engine.ogg"}) {
        SF_INFO info = {};
        SNDFILE* file = sf_open(Assets::Current().FindFile(address)->c_str(), SFM_READ, &info);
        // There is room for one float per frame, so these sounds have to be mono.
        std::vector<float> samples(static_cast<size_t>(info.frames));
        sf_readf_float(file, samples.data(), info.frames);
        sf_close(file);
        // The last two samples are followed by the first two. A click is a kink in the curve.
        float a = samples.end()[-2], b = samples.end()[-1], c = samples[0], d = samples[1];
        // This is zero for a straight line or a parabola: 0.1, 0.2, 0.3, 0.4 gives 0.4 - 0.9 + 0.6
        // - 0.1 = 0. If the second half jumps by 0.01, it gives 0.02 and fails.
        EXPECT_LT(std::abs(d - 3 * c + 3 * b - a), 0.002f) << address;
    }
}

TEST_F(ContentFilesTest, NothingIsSetOrNamedThatDoesNothing) {
    play.ExpectError(""); // not every file is a scene, and a template alone lacks values
    LogListener log([](LogLevel level, const std::string& text) {
        if (level == LogLevel::Warning)
            ADD_FAILURE() << text;
    });
    for (const auto& [path, text] : FilesBelow("content", ".json"))
        SceneFile::Load(fs::path(path).lexically_relative("content"));
}
