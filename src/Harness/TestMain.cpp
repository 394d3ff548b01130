// The main function of every test program. It adds each play as a test case.
#include "Engine/Drawing/Screen.h"
#include "Harness/PlayFile.h"
#include "Harness/Sandbox.h"

#include <gtest/gtest.h>
#include <iostream>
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
        bool listens = false, hasBegun = false, hasEnded = false;
        sandbox.play.BeforeEachFrame([&] {
            if (!listens && !sandbox.play.Touches().empty() && !std::exchange(hasBegun, true))
                Shoot("start");
        });
        auto beforeEachStep = [&](const PlayFile::Line& next) {
            listens = next.text.find("listen") != std::string::npos; // what is said first would cover the board
            // The first round solves the board, so the second picture shows its end.
            if (hasBegun && next.text.starts_with("puzzle ") && !std::exchange(hasEnded, true))
                Shoot("end");
        };
        for (const std::string& problem : mFile.Run(sandbox.play, beforeEachStep))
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

// Prints only new warnings, because the whole log would hide the message of a failure. That message contains the errors.
void PrintNewWarning(LogLevel level, const std::string& text) {
    static std::set<std::pair<const testing::TestInfo*, std::string>> sPrinted;
    if (level == LogLevel::Warning && sPrinted.emplace(testing::UnitTest::GetInstance()->current_test_info(), text).second)
        std::cout << "warning: " << text << std::endl;
}

} // namespace

// Settings that make the tests faster. Twelve calls are enough to see who allocated or freed something. Checking strcmp is slow,
// because dynamic_cast uses it. Freed memory is kept until another 32 MB have been freed; with more, new memory would have to be
// fetched all the time. A failed assertion of the standard library is reported with its calls, like the sanitizer's own errors.
// The variable ASAN_OPTIONS has precedence.
extern "C" const char* __asan_default_options() {
    return "malloc_context_size=12:intercept_strcmp=0:quarantine_size_mb=32:handle_abort=1";
}
// Debian 13's graphics driver leaks when it compiles something for the first time on a machine, and Debian 14's always. D-Bus
// leaks when there is a display but no session, as with "ssh -X".
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium\nleak:libEGL_mesa\nleak:libdbus"; }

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
