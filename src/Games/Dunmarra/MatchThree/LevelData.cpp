/*
 * Reads layouts from text and judges them before play. Parse throws at the first thing wrong.
 * Fault turns that into a message that names the layout, while HasTutorial logs it and answers
 * false, so a bad tutorial layout doesn't refuse the board.
 */
#include "LevelData.h"

#include <fmt/format.h>
#include <sstream>

namespace com::Quarrow::DQ::Match3Puzzle {

DATA_ASSET(LevelData)

// The first numbers of a line. What follows them may be a note.
static std::vector<int> NumbersIn(const std::vector<std::string>& lines, size_t line, size_t count) {
    // A line past the end reads as empty text, so a missing row fails just as a short one does.
    std::istringstream words(line < lines.size() ? lines[line] : "");
    std::vector<int> numbers(count);
    for (int& number : numbers)
        if (!(words >> number))
            throw std::runtime_error(fmt::format("line {} needs {} whole numbers", line + 1, count));
    return numbers;
}

static bool IsCode(int code) {
    const DialKind kind = DialKind::FromCode(code);
    return code >= 0 && (kind.color < cColors || kind.color >= cNoColor);
}

LevelDataItem LevelDataItem::Parse(const std::string& text) {
    std::vector<std::string> lines;
    std::istringstream file(text);
    // Blank lines are dropped before lines are counted, so the line numbers in messages count only
    // those with text.
    for (std::string line; std::getline(file, line);)
        if (line.find_first_not_of(" \t\r") != std::string::npos)
            lines.push_back(line);
    const std::vector<int> size = NumbersIn(lines, 0, 2);
    if (size[0] < 1 || size[1] < 1)
        throw std::runtime_error("it needs rows and columns");

    LevelDataItem level = {NumbersIn(lines, 1, 1)[0], GridOf<int>(Games::Grid{.columns = size[1], .rows = size[0]})};
    // Row 0 is the third line with text: a layout of 2 rows needs 4 such lines.
    for (int row = 0; row < size[0]; row++)
        for (int column = 0; int code : NumbersIn(lines, row + 2, size[1])) {
            if (!IsCode(code))
                throw std::runtime_error(fmt::format("{} in row {} is no dial: each cell needs one", code, row));
            level.Grid[{column++, row}] = code;
        }
    return level;
}

std::string LevelData::Fault() const {
    // The fourth layout may be missing: at() then throws inside HasTutorial, which catches it.
    if (m_LevelData.size() < cLevels)
        return "it needs three layouts";
    for (int i = 0; i < cLevels; i++)
        try {
            if (int colors = GetLevelDataItem(i).MaxColor; colors < 1 || colors > cColors)
                return fmt::format("m_LevelData[{}] can't have {} colours", i, colors);
        } catch (const std::exception& error) {
            return fmt::format("m_LevelData[{}]: {}", i, error.what());
        }
    return "";
}

// It recolours the dials of the first level.
bool LevelData::HasTutorial() const {
    try {
        const Games::Grid first = GetLevelDataItem(0).Grid, tutorial = GetLevelDataItem(cTutorialLayout).Grid;
        // The tutorial recolours dials at the same cells of the first level, so it must fit inside
        // that grid. Its guided chains reach column 4 and row 4, so it needs at least 5 of each.
        return tutorial.columns <= first.columns && tutorial.rows <= first.rows && tutorial.Contains({4, 4});
    } catch (const std::exception& error) {
        LogWarning("there is no tutorial: {}", error.what());
        return false;
    }
}

} // namespace com::Quarrow::DQ::Match3Puzzle
