/*
 * Takes records through encryption and files and back, and tries the names and keys that must give
 * nothing.
 */
#include "App/Storage/FileHelper.h"
#include "App/Storage/Secure.h"
#include "Harness/EngineTest.h"

using namespace Engine;
using namespace Quarrow::App;
using StorageTest = EngineTest;

TEST_F(StorageTest, ARecordSurvivesCipherAndFile) {
    // Has a line break and characters of two, three and four bytes, all of which the text check in
    // Decrypt must let through.
    std::string record = "{\"name\":\n\"Жé 鍵 🗝\"}";
    ASSERT_TRUE(FileHelper::SaveStringFile(Secure::Encrypt(record, "12345"), "game.qrd", "KH"));
    EXPECT_EQ(Secure::Decrypt(FileHelper::LoadStringFile("game.qrd", "KH").value(), "12345"), record);
    // Without its folder, the same name means another file.
    EXPECT_FALSE(FileHelper::LoadStringFile("game.qrd"));
    EXPECT_TRUE(FileHelper::DeleteFile("game.qrd", "KH"));
    EXPECT_FALSE(FileHelper::LoadStringFile("game.qrd", "KH"));
}

TEST_F(StorageTest, NamesThatNameNoFile) {
    EXPECT_FALSE(FileHelper::SaveFile("x", "", "KH"));
    EXPECT_FALSE(FileHelper::DeleteFile("", "KH"));
    play.ExpectError("leads out of the data folder");
    EXPECT_FALSE(FileHelper::SaveFile("x", "game.qrd", ".."));
}

TEST_F(StorageTest, NoWrongKeyGivesAText) {
    std::string encrypted = Secure::Encrypt(R"({"stars":25,"keys":0})", "right");
    // 2000 / 256 is 7.8. What such keys produce is random bytes, which the text check has to turn
    // away.
    for (int key = 0; key < 2000; key++) // about eight of these keys get past the padding
        ASSERT_EQ(Secure::Decrypt(encrypted, std::to_string(key)), "");
    // Braces and quotes aren't Base64, so an unencrypted record is refused before any key is
    // tried.
    EXPECT_EQ(Secure::Decrypt(R"({"stars":25})", "right"), "");
}
