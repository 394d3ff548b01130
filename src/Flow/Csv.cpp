/*
 * Quotes cells for a table and splits such a table into rows and cells again. Read goes through
 * the text once, letter by letter, and keeps just whether it is inside quotes, whether a row
 * begins and which separators still count. Mistakes are logged, but reading goes on.
 */
#include "Flow/Csv.h"

#include "Engine/Base/Log.h"

#include <utility>

namespace Flow::Csv {

std::string Escape(const std::string& cell) {
    if (cell.find_first_of(",\"\r\n") == std::string::npos)
        return cell;
    std::string escaped = "\"";
    for (char letter : cell)
        escaped.append(letter == '"' ? 2 : 1, letter);
    return escaped + '"';
}

std::vector<std::vector<std::string>> Read(std::string_view text, const std::string& file) {
    std::vector<std::vector<std::string>> rows;
    // Names the row by its first cell.
    auto expect = [&](bool isRight, const char* mistake) {
        if (!isRight && !file.empty())
            Engine::LogError("{}: {} {}", file, rows.back().front(), mistake);
    };
    if (text.starts_with("\xEF\xBB\xBF")) // a byte order mark
        text.remove_prefix(3);
    std::string_view separators = ",;\t"; // which one a spreadsheet writes depends on the country. The header tells
    static constexpr const char* cLoneQuote = "has a quotation mark without its counterpart";
    bool quoted = false, rowBegins = true;
    for (size_t i = 0; i < text.size(); i++) {
        char letter = text[i];
        // A row is added when its first letter comes, so a line break at the end of the text
        // leaves no empty row behind.
        if (std::exchange(rowBegins, false))
            rows.push_back({""});
        std::string& cell = rows.back().back();
        if (quoted) {
            // Two quotes inside a quoted cell stand for one; the second is skipped below.
            bool doubled = letter == '"' && i + 1 < text.size() && text[i + 1] == '"';
            if (letter != '"' || doubled) {
                cell += letter;
            } else {
                quoted = false;
                expect(text.find_first_not_of(",;\t\r\n", i + 1) != i + 1, cLoneQuote);
            }
            i += doubled;
        } else if (letter == '"' && cell.empty()) {
            quoted = true;
        } else if (size_t kind = separators.find(letter); kind != std::string_view::npos) {
            // The first separator found becomes the only one. After "a;b", the comma in "x, y" is
            // plain text.
            separators = separators.substr(kind, 1);
            rows.back().emplace_back();
            // Logs once per row, at the first surplus cell.
            expect(rows.back().size() != rows.front().size() + 1,
                   "has more cells than the first row. Put texts with commas in quotation marks");
        } else if (letter == '\n') {
            rowBegins = true;
            expect(rows.back().size() > 1 || cell.find_first_of(",;\t") == std::string::npos,
                   "is a single cell. Open the table in a way that gives each language a column of its own");
        } else if (letter != '\r') {
            cell += letter;
        }
    }
    expect(!quoted, cLoneQuote);
    return rows;
}

} // namespace Flow::Csv
