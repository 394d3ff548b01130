// The beginning of every test program. Each of its plays is a case beside those that are written in C++.
#include "Engine/Drawing/Screen.h"
#include "Harness/PlayFile.h"
#include "Harness/Sandbox.h"

#include <gtest/gtest.h>
#include <spdlog/spdlog.h>

#include <set>

using namespace Engine;

namespace {

class PlayCase : public testing::Test {
public:
    explicit PlayCase(PlayFile file) : mFile(std::move(file)) {}

private:
    void TestBody() override {
        Sandbox sandbox(mFile.Path());
        bool hasBegun = false, hasEnded = false;
        sandbox.play.BeforeEachFrame([&] {
            if (!sandbox.play.Touches().empty() && !std::exchange(hasBegun, true))
                Shoot("start");
        });
        auto shootTheFirstRound = [&](const PlayFile::Line& next) { // that is the one which solves the board
            if (hasBegun && next.text.starts_with("puzzle ") && !std::exchange(hasEnded, true))
                Shoot("end");
        };
        for (const std::string& problem : mFile.Run(sandbox.play, shootTheFirstRound))
            ADD_FAILURE_AT(mFile.Path().c_str(), -1) << problem;
        if (!hasEnded)
            Shoot("end");
    }

    // For ./test --shots
    void Shoot(const std::string& moment) const {
        if (const char* folder = std::getenv("HEXMOOR_SHOTS"))
            EXPECT_TRUE(Screen::Current().SavePicture(folder / mFile.Path().stem() += "-" + moment + ".png"));
    }

    PlayFile mFile;
};

// The whole log would bury a failure's message, and that message tells of the errors.
void PrintNewWarning(LogLevel level, const std::string& text) {
    static std::set<std::pair<const testing::TestInfo*, std::string>> sPrinted;
    if (level == LogLevel::Warning && sPrinted.emplace(testing::UnitTest::GetInstance()->current_test_info(), text).second)
        std::cout << "warning: " << text << std::endl;
}

} // namespace

// Twelve frames tell who made or freed a thing, and strcmp is what dynamic_cast compares names with. Freed memory is
// held back until 32 MB more have followed it: with more, most of the time goes to fetching fresh pages. ASAN_OPTIONS goes first.
extern "C" const char* __asan_default_options() { return "malloc_context_size=12:intercept_strcmp=0:quarantine_size_mb=32"; }

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    std::optional<LogListener> shortLog;
    if (!std::getenv("HEXMOOR_FULL_LOG")) {
        spdlog::set_level(spdlog::level::off);
        shortLog.emplace(PrintNewWarning);
    }
    for (const PlayFile& file : PlayFile::OfThisProgram())
        testing::RegisterTest("Plays", file.Name().c_str(), nullptr, nullptr, file.Path().c_str(), 1,
                              [file] { return new PlayCase(file); });
    return RUN_ALL_TESTS();
}
