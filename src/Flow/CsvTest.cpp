/*
 * Checks that Escape and Read undo each other, that Read copes with different separators and line
 * ends, and that its log names the broken rows.
 */
#include "Flow/Csv.h"
#include "Engine/Base/Log.h"

#include <gtest/gtest.h>

using Rows = std::vector<std::vector<std::string>>;

TEST(CsvTest, CellsComeBackUnchanged) {
    Rows rows{{"Key", "Description", "de"},
              {"SAY.1", "with, a comma", "\"Ja\", sagte sie"},
              {"SAY.2", "", "zwei\nZeilen"},
              {"\"", ",", "\r\n"}};
    std::string text;
    for (const auto& row : rows)
        for (size_t i = 0; i < row.size(); i++)
            text += Flow::Csv::Escape(row[i]) + (i + 1 < row.size() ? "," : "\n");
    EXPECT_EQ(Flow::Csv::Read(text), rows);
}

TEST(CsvTest, ReadsWhatSpreadsheetsWrite) {
    EXPECT_EQ(Flow::Csv::Read("\xEF\xBB\xBF"
                              "a,b\r\n1,\r\n"),
              (Rows{{"a", "b"}, {"1", ""}}));
    EXPECT_EQ(Flow::Csv::Read("a;b\n1;\"x; y\"\n2;x, y\n"), (Rows{{"a", "b"}, {"1", "x; y"}, {"2", "x, y"}}));
    EXPECT_EQ(Flow::Csv::Read("a\tb\n1\tx; y, z\n"), (Rows{{"a", "b"}, {"1", "x; y, z"}}));
    EXPECT_EQ(Flow::Csv::Read("a,b\n1,x; y\n"), (Rows{{"a", "b"}, {"1", "x; y"}}));
    EXPECT_EQ(Flow::Csv::Read("a,\"open to the end\nof the file"), (Rows{{"a", "open to the end\nof the file"}}));
    EXPECT_EQ(Flow::Csv::Read(""), Rows{});
}

TEST(CsvTest, TheLogNamesRowsThatFallApart) {
    std::string wrong;
    // The row's name starts at 7, behind "a.csv: ". In "a.csv: 2 has" the next space is at 8, and
    // 8 - 6 = 2 letters give "2 ".
    Engine::LogListener log([&](Engine::LogLevel, const std::string& text) { wrong += text.substr(7, text.find(' ', 7) - 6); });
    Flow::Csv::Read(R"(Id,en,de
1,"Yes, sir","""Ja"""
2,Hm,Ja, gern
3,"No,Nein
4,"Hm",Hm
"5,Hm,""Hm"""
6,Hm,"Hm)",
                    "a.csv");
    // Row 4 is missing because the open quote in row 3 swallows its beginning. Row 5 is quoted as
    // a whole and so is named by its full text.
    EXPECT_EQ(wrong, "2 3 5,Hm,\"Hm\" 6 ");
}
