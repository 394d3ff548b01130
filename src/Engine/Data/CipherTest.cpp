/*
 * Compares the AES, Base64 and GUID functions with fixed texts, round trips and a pattern, and
 * feeds the two decoders input they have to refuse.
 */
#include "Engine/Data/Cipher.h"

#include <gtest/gtest.h>

#include <regex>

using namespace Engine;
using namespace std::literals;

// Stored files depend on each of these bytes.
TEST(CipherTest, EncryptsAsTheStandardSays) {
    std::string plain, key;
    for (int i = 0; i < 16; i++) {
        plain += static_cast<char>(i * 0x11);
        key += static_cast<char>(i);
    }
    EXPECT_EQ(ToBase64(EncryptAes(plain, key).substr(0, 16)), "acTg2Gp7BDDYzbeAcLTFWg==");
    EXPECT_EQ(EncryptAes("", key).size(), 16);

    // The suffix sv keeps the zero bytes, at which a plain literal would end.
    EXPECT_EQ(EncryptAes(plain, "7193"), EncryptAes(plain, "7193\0\0\0\0\0\0\0\0\0\0\0\0"sv));
    EXPECT_EQ(EncryptAes(plain, key + "more"), EncryptAes(plain, key));
    // The sizes lie around the 16-byte block: 15 leaves room for one byte of padding, while 16
    // needs a whole further block.
    for (size_t size : {0, 1, 15, 16, 17, 5000}) {
        std::string text(size, 'x');
        EXPECT_EQ(DecryptAes(EncryptAes(text, "7193"), "7193"), text) << size;
    }
    std::string bytes = EncryptAes("{\"stars\":5}", "7193");
    EXPECT_EQ(DecryptAes(bytes, "7194"), std::nullopt);
    // The text has 11 characters and fills one block, so 15 bytes are left here.
    EXPECT_EQ(DecryptAes(bytes.substr(1), "7193"), std::nullopt);
    EXPECT_EQ(DecryptAes("", "7193"), std::nullopt);
}

TEST(CipherTest, Base64TakesNothingElse) {
    // The last pair reaches both special characters: fb ff 00 splits into 62, 63, 60 and 0.
    for (auto [bytes, text] : {std::pair(""s, ""s), {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xfb\xff\0"s, "+/8A"}}) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    for (const char* text : {"Zg", "Zg=", "Zg=a", "=Zg=", "====", "Zm9v\n\n\n\n", " Zm9v   ", "{\"a\":1}!", "Zm-_"})
        EXPECT_EQ(FromBase64(text), std::nullopt) << text;
}

TEST(CipherTest, GuidsAreUnique) {
    std::string guid = NewGuid();
    EXPECT_TRUE(std::regex_match(guid, std::regex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}")))
        << guid;
    EXPECT_NE(guid, NewGuid());
}
