#include "Engine/Data/DataFolder.h"

#include "Harness/EngineTest.h"

#include <sys/resource.h>
#include <sys/wait.h>

struct DataFolderTest : EngineTest {};

TEST_F(DataFolderTest, AFileIsReplacedWholeOrNotAtAll) {
    const std::string before(100'000, 'a'), after(300'000, 'b');
    DataFolder& folder = DataFolder::Current();
    ASSERT_TRUE(folder.Write("KH/state.qrd", before));

    // The system kills this process in the middle of the write, when the file has grown to its limit.
    pid_t child = fork();
    if (child == 0) {
        rlimit none{0, 0}, some{200'000, 200'000};
        setrlimit(RLIMIT_CORE, &none);
        setrlimit(RLIMIT_FSIZE, &some);
        signal(SIGXFSZ, SIG_DFL);
        folder.Write("KH/state.qrd", after);
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGXFSZ);
    EXPECT_EQ(folder.Read("KH/state.qrd"), before);

    EXPECT_TRUE(folder.Write("KH/state.qrd", after));
    EXPECT_EQ(folder.Read("KH/state.qrd"), after);
    EXPECT_TRUE(folder.Delete("KH/state.qrd"));
    EXPECT_EQ(folder.Read("KH/state.qrd"), std::nullopt);
}

TEST_F(DataFolderTest, RefusesNamesThatLeadOutside) {
    play.ExpectError("leads out of the data folder");
    for (const char* name : {"", ".", "../eco.dat", "KH/../../eco.dat", "/tmp/eco.dat", ".."}) {
        EXPECT_FALSE(DataFolder::Current().Write(name, "x")) << name;
        EXPECT_FALSE(DataFolder::Current().Read(name)) << name;
        EXPECT_FALSE(DataFolder::Current().Delete(name)) << name;
    }
    EXPECT_TRUE(DataFolder::Current().Write("KH/../eco.dat", "inside all the same"));
}

TEST_F(DataFolderTest, SaysWhenTheDiskRefuses) {
    play.ExpectError("can't be written");
    ASSERT_TRUE(DataFolder::Current().Write("KH", "a file where a folder should be"));
    EXPECT_FALSE(DataFolder::Current().Write("KH/state.qrd", "x"));
}

TEST_F(DataFolderTest, LiesWhereThePlatformKeepsItOrTheSettingSays) {
    ScratchFolder place;
    const char* before = getenv("XDG_DATA_HOME");
    std::string kept = before ? before : "";
    setenv("XDG_DATA_HOME", place.path.c_str(), 1);
    std::string path = DataFolder().PathOf("eco.dat")->string();
    EXPECT_TRUE(path.starts_with(place.path.string() + "/") && path.ends_with("/eco.dat")) << path;
    setenv("HEXMOOR_DATA_FOLDER", "/somewhere/else", 1);
    EXPECT_EQ(DataFolder().PathOf("eco.dat"), "/somewhere/else/eco.dat");
    unsetenv("HEXMOOR_DATA_FOLDER");
    before ? setenv("XDG_DATA_HOME", kept.c_str(), 1) : unsetenv("XDG_DATA_HOME");
}
