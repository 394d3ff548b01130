/*
 * Runs MarkWords over sample texts in Latin, Cyrillic and Japanese script and compares each result
 * with the expected string.
 */
#include "Cupboard.h"

#include <gtest/gtest.h>

using quarrow::dunmarra::puzzle_ch2::cupboard::MarkWords;

TEST(CupboardTest, WordsAreMarkedWholeAndOutsideTags) {
    // The false entry "key ring" shields the key inside it, so only the later key gets marks. The
    // empty word must add none.
    const std::map<std::string, bool> words = {{"key", true},  {"key ring", false}, {"red", true},
                                               {"ключ", true}, {"鍵", true},        {"", true}};
    const std::pair<const char*, const char*> cases[] = {
        {"key, monkey, keys, key", "[key], monkey, keys, [key]"},       {"a key ring and a key", "a key ring and a [key]"},
        {"<color=red>red</color>", "<color=red>[red]</color>"},         {"1 < key", "1 < [key]"},
        {"«ключ», выключатель, ключи", "«[ключ]», выключатель, ключи"}, {"古い鍵を探す", "古い[鍵]を探す"},
        {"<color=red>3 keys</color>", "<color=red>3 [key]s</color>"},
    };
    for (auto [text, marked] : cases)
        EXPECT_EQ(MarkWords(text, words, "[", "]"), marked);
}
