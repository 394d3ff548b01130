/*
 * Runs DataFolder on real files and brings about its failures by hand: a process killed in
 * mid-write, a folder in the place of a file, and a file where a folder is needed. Errors that a
 * test provokes are announced to play first. Several tests depend on the order of their steps,
 * because a failed Read or Write changes what the next call may do.
 */
#include "Engine/Data/DataFolder.h"

#include "Engine/Base/File.h"
#include "Engine/Data/Preferences.h"
#include "Harness/EngineTest.h"

#include <SDL_stdinc.h>
#include <sys/resource.h>
#include <sys/wait.h>

using namespace Engine;

struct DataFolderTest : EngineTest {};

TEST_F(DataFolderTest, AFileIsReplacedWholeOrNotAtAll) {
    const std::string before(100'000, 'a'), after(300'000, 'b');
    DataFolder& folder = DataFolder::Current();
    ASSERT_TRUE(folder.Write("KH/state.qrd", before));

    // The system kills this process in the middle of the write, when the file has grown to its limit.
    pid_t child = fork();
    if (child == 0) {
        // The limit of 200,000 bytes lies between the two sizes, so the old text would fit and the
        // new one can't. The limits hold for the child alone, but it shares the files with its
        // parent.
        rlimit none{0, 0}, some{200'000, 200'000};
        setrlimit(RLIMIT_CORE, &none);
        setrlimit(RLIMIT_FSIZE, &some);
        // If the signal were ignored, the write would only return an error and the child would
        // live on.
        signal(SIGXFSZ, SIG_DFL);
        folder.Write("KH/state.qrd", after);
        // This is reached only if the limit had no effect. It ends the child without running the
        // exit handlers it inherited from the test program.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    // Without this check the next one could pass although no write was interrupted.
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGXFSZ);
    EXPECT_EQ(folder.Read("KH/state.qrd"), before);

    EXPECT_TRUE(folder.Write("KH/state.qrd", after));
    EXPECT_EQ(folder.Read("KH/state.qrd"), after);
    EXPECT_TRUE(folder.Delete("KH/state.qrd"));
    EXPECT_EQ(folder.Read("KH/state.qrd"), std::nullopt);
}

TEST_F(DataFolderTest, WhatCouldNotBeReadIsNotLost) {
    DataFolder& folder = DataFolder::Current();
    folder.Write("game.qrd", "ten chapters");
    folder.Write("preferences.json", R"({"lang": 6, "volume": 1})");
    play.ExpectError("can't be read");
    play.ExpectError("game.qrd is left as it is");

    // For a while there are folders with their names, so the files can't be read.
    for (std::string name : {"game.qrd", "preferences.json"}) {
        std::filesystem::rename(*folder.PathOf(name), *folder.PathOf(name + ".away"));
        std::filesystem::create_directory(*folder.PathOf(name));
    }
    // The failed Read marks the file as unread, and this mark is what makes Delete refuse.
    EXPECT_FALSE(folder.Read("game.qrd"));
    EXPECT_FALSE(folder.Delete("game.qrd"));
    // This changes only the value in memory. It is saved in the frame below, when the file is
    // readable again, so "lang" has to come from the file and "volume" from here.
    Preferences::Current().Set("volume", 2);
    for (std::string name : {"game.qrd", "preferences.json"}) {
        std::filesystem::remove(*folder.PathOf(name));
        std::filesystem::rename(*folder.PathOf(name + ".away"), *folder.PathOf(name));
    }

    // Write finds a readable file and leaves it alone. The Read that follows clears the mark, so
    // the second Write succeeds.
    EXPECT_FALSE(folder.Write("game.qrd", "a fresh start"));
    EXPECT_EQ(folder.Read("game.qrd"), "ten chapters");
    EXPECT_TRUE(folder.Write("game.qrd", "eleven chapters"));
    play.Frame();
    EXPECT_EQ(folder.Read("preferences.json"), "{\n    \"lang\": 6,\n    \"volume\": 2\n}");
}

TEST_F(DataFolderTest, RefusesNamesThatLeadOutside) {
    play.ExpectError("leads out of the data folder");
    // "KH/../../eco.dat" goes down one folder and up two, while "KH/../eco.dat" below ends in the
    // data folder itself.
    for (const char* name : {"", ".", "../eco.dat", "KH/../../eco.dat", "/tmp/eco.dat", ".."}) {
        EXPECT_FALSE(DataFolder::Current().Write(name, "x")) << name;
        EXPECT_FALSE(DataFolder::Current().Read(name)) << name;
        EXPECT_FALSE(DataFolder::Current().Delete(name)) << name;
    }
    EXPECT_TRUE(DataFolder::Current().Write("KH/../eco.dat", "inside all the same"));
}

TEST_F(DataFolderTest, WhatTheDiskRefusesIsLoggedOnceAndWrittenLater) {
    play.ExpectError("can't be written");
    int errors = 0;
    LogListener log([&](LogLevel level, const std::string&) { errors += level == LogLevel::Error; });
    DataFolder& folder = DataFolder::Current();
    ASSERT_TRUE(folder.Write("KH", "a file where a folder should be"));
    EXPECT_FALSE(folder.Write("KH/state.qrd", "x"));
    EXPECT_EQ(folder.Read("KH/state.qrd"), "x");
    // Eleven seconds are longer than the ten between two tries, so the write has failed again by
    // now without a second error.
    play.Wait(11);
    EXPECT_EQ(errors, 1);
    folder.Delete("KH");
    play.Wait(11);
    EXPECT_FALSE(folder.HasUnwritten());
    // ReadFile goes to the disk itself, whereas Read could also return kept bytes.
    EXPECT_EQ(ReadFile(*folder.PathOf("KH/state.qrd")), "x");
}

TEST_F(DataFolderTest, LiesWhereThePlatformKeepsItOrTheSettingSays) {
    ScratchFolder place;
    const char* before = getenv("XDG_DATA_HOME");
    // The text is copied, since the pointer from getenv may not outlive a change of the variable.
    std::string kept = before ? before : "";
    SDL_setenv("XDG_DATA_HOME", place.path.c_str(), 1); // SDL 3 doesn't notice what setenv changes
    DataFolder::Current().MoveTo("");
    EXPECT_EQ(DataFolder::Current().PathOf("eco.dat"), place.path / "quarrow/hexmoor/eco.dat")
        << "players have their files there";
    setenv("HEXMOOR_DATA_FOLDER", "/somewhere/else", 1);
    DataFolder::Current().MoveTo("");
    EXPECT_EQ(DataFolder::Current().PathOf("eco.dat"), "/somewhere/else/eco.dat");
    unsetenv("HEXMOOR_DATA_FOLDER");
    if (before)
        SDL_setenv("XDG_DATA_HOME", kept.c_str(), 1);
    else
        unsetenv("XDG_DATA_HOME");
}
