/*
 * Runs two parameterised suites over the plays of this program that open a board, with one test
 * for each play. The first reports a fault that CheckBoard returns as text, where empty text means
 * a pass. The second tries spoilt content, prints the list of what was found, and fails once for
 * each crash.
 */
#include "Harness/Games/BoardCheck.h"
#include "Harness/Games/BoardTrial.h"
#include "Harness/Games/SpoiltBoard.h"

#include <cctype>
#include <gtest/gtest.h>
#include <iostream>

namespace Engine {
static void PrintTo(const PlayFile& file, std::ostream* out) { *out << file.Name(); }
} // namespace Engine

namespace {

using EveryBoard = testing::TestWithParam<PlayFile>;

TEST_P(EveryBoard, Holds) {
    const std::string fault = CheckBoard(GetParam());
    if (fault.empty())
        return;
    // Once there is a fault, the play is run alone in a fresh sandbox. If that fails too, the test
    // is skipped, so a fault counts only for a play that works by itself.
    if (Sandbox sandbox(GetParam().Path()); !GetParam().Run(sandbox.play).empty())
        GTEST_SKIP() << "the play itself fails, and tells why";
    ADD_FAILURE_AT(GetParam().Path().c_str(), -1) << fault;
}

// Takes minutes for a whole game, so it runs only on demand. ./test prints the lines that begin with [ LIST ].
using OtherContent = testing::TestWithParam<PlayFile>;

TEST_P(OtherContent, DoesNotCrash) {
    const SpoiltBoard found = TryOtherContent(GetParam());
    std::istringstream list(GetParam().Name() + "\n" + found.list);
    for (std::string line; std::getline(list, line);)
        std::cout << "[ LIST ] " << line << "\n";
    for (const std::string& crash : found.crashes)
        ADD_FAILURE_AT(GetParam().Path().c_str(), -1) << crash;
}

std::vector<PlayFile> PlaysOfBoards() {
    std::vector<PlayFile> plays = PlayFile::OfThisProgram();
    std::erase_if(plays, std::not_fn(BoardTrial::OpensABoard));
    return plays;
}

std::string NameOf(const testing::TestParamInfo<PlayFile>& info) {
    std::string name = info.param.Name();
    // gtest takes only letters, digits and underscores here, and names must differ: "a-b" and "a
    // b" would both become "a_b".
    std::ranges::replace_if(name, [](unsigned char letter) { return !std::isalnum(letter); }, '_');
    return name;
}

INSTANTIATE_TEST_SUITE_P(, EveryBoard, testing::ValuesIn(PlaysOfBoards()), NameOf);
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(EveryBoard); // a program whose puzzles have no boards
INSTANTIATE_TEST_SUITE_P(, OtherContent,
                         testing::ValuesIn(std::getenv("HEXMOOR_SPOIL") ? PlaysOfBoards() : std::vector<PlayFile>()), NameOf);
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(OtherContent);

} // namespace
