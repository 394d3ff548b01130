/*
 * Checks what Unzip writes, skips and refuses, with archives that the fixture builds with libzip
 * in a scratch folder. The tests unpack into "icons" beside the archive, so an entry that led out
 * of it would show up in the scratch folder.
 */
#include "Engine/Data/Zip.h"

#include "Engine/Base/File.h"
#include "Harness/EngineTest.h"

#include <zip.h>

using namespace Engine;

struct ZipTest : EngineTest {
    std::string Archive(const std::vector<std::pair<std::string, std::string>>& entries) {
        zip_t* zip = zip_open((scratch.path / "a.zip").c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        // zip_source_buffer doesn't copy the text, which is read when the archive is closed, so
        // the entries have to live until then.
        for (const auto& [name, text] : entries) {
            if (name.ends_with('/'))
                zip_dir_add(zip, name.c_str(), 0);
            else
                zip_file_add(zip, name.c_str(), zip_source_buffer(zip, text.data(), text.size(), 0), 0);
        }
        EXPECT_EQ(zip_close(zip), 0);
        return *ReadFile(scratch.path / "a.zip");
    }

    ScratchFolder scratch;
    std::filesystem::path folder = scratch.path / "icons";
};

TEST_F(ZipTest, UnpacksIntoItsFolderOnly) {
    std::string big(100'000, 'x');
    Unzip(Archive({{"list.txt", "old"}}), folder);
    Unzip(Archive({{"list.txt", "new"}, {"empty/", ""}, {"kh/small/icon.png", big}}), folder);
    EXPECT_EQ(ReadFile(folder / "list.txt"), "new");
    EXPECT_EQ(ReadFile(folder / "kh/small/icon.png"), big);
    EXPECT_TRUE(std::filesystem::is_directory(folder / "empty"));

    play.ExpectError("\"../evil\" leads out");
    play.ExpectError("\"kh/../../evil\" leads out");
    play.ExpectError("evil2\" leads out");
    // The third entry has an absolute path, for which folder / name would give that path alone and
    // drop the folder.
    Unzip(Archive({{"../evil", "x"}, {"kh/../../evil", "x"}, {(scratch.path / "evil2").string(), "x"}, {"good", "x"}}), folder);
    EXPECT_FALSE(ReadFile(scratch.path / "evil"));
    EXPECT_FALSE(ReadFile(scratch.path / "evil2"));
    EXPECT_TRUE(ReadFile(folder / "good"));
}

TEST_F(ZipTest, ReportsWhatItCantUnpack) {
    // Together, the entries take 100,001 bytes. With a limit of 100,000, 50,000 are left after
    // "a", and "b" is one byte too large.
    std::string bomb = Archive({{"a", std::string(50'000, 'x')}, {"b", std::string(50'001, 'x')}});
    EXPECT_THROW(Unzip(bomb, folder, 100'000), std::runtime_error);
    EXPECT_THROW(Unzip(bomb, folder, 100'001, 1), std::runtime_error);
    EXPECT_FALSE(ReadFile(folder / "b"));
    EXPECT_NO_THROW(Unzip(bomb, folder, 100'001, 2));
    for (const char* text : {"this is no archive", ""})
        EXPECT_THROW(Unzip(text, folder), std::runtime_error);
    std::string damaged = Archive({{"a", "some text that can't be packed any smaller 0123456789"}});
    // A local header of 30 bytes and a name of one byte come first, so byte 40 lies in the packed
    // text, and the checksum no longer fits.
    damaged[40]++;
    EXPECT_THROW(Unzip(damaged, folder), std::runtime_error);
    EXPECT_EQ(ReadFile(folder / "a"), std::string(50'000, 'x')) << "a file is only replaced by a whole one";
}
