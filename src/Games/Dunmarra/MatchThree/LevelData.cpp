#include "LevelData.h"

#include <sstream>

namespace com::Quarrow::DQ::Match3Puzzle {

DATA_ASSET(LevelData)

static std::vector<int> NumbersIn(const std::string& line) {
    std::istringstream words(line);
    std::vector<int> numbers;
    for (int number; words >> number;)
        numbers.push_back(number);
    if (!words.eof())
        throw std::runtime_error(fmt::format("\"{}\" isn't made of whole numbers", line));
    return numbers;
}

static bool IsCode(int code) {
    const DialKind kind = DialKind::FromCode(code);
    return code >= 0 && (kind.color < cColors || kind.color >= cNoColor);
}

LevelDataItem LevelDataItem::Parse(const std::string& text) {
    std::vector<std::vector<int>> lines;
    std::istringstream file(text);
    for (std::string line; std::getline(file, line);)
        if (line.find_first_not_of(" \t\r") != std::string::npos)
            lines.push_back(NumbersIn(line));
    if (lines.size() < 2 || lines[0].size() < 2 || lines[0][0] < 1 || lines[0][1] < 1)
        throw std::runtime_error("it needs its numbers of rows, columns and colours");

    LevelDataItem level = {lines[1][0], GridOf<int>(Games::Grid{.columns = lines[0][1], .rows = lines[0][0]})};
    if (level.MaxColor < 1 || level.MaxColor > cColors)
        throw std::runtime_error(fmt::format("it can't have {} colours", level.MaxColor));
    for (Cell cell : level.Grid.Cells()) {
        const size_t row = cell.y + 2, column = cell.x;
        if (row >= lines.size() || column >= lines[row].size())
            throw std::runtime_error(fmt::format("there is nothing for row {}, column {}", cell.y, cell.x));
        if (!IsCode(lines[row][column]))
            throw std::runtime_error(fmt::format("{} in row {} is no dial: each cell needs one", lines[row][column], cell.y));
        level.Grid[cell] = lines[row][column];
    }
    return level;
}

std::string LevelData::Fault() const {
    if (m_LevelData.size() <= cTutorialLayout || _SymbolsParentPos.size() < cLevels || _SymbolsParentScale.size() < cLevels)
        return "it needs four layouts, and three places and scales";
    std::vector<LevelDataItem> items;
    for (size_t i = 0; i <= cTutorialLayout; i++)
        try {
            items.push_back(GetLevelDataItem(static_cast<int>(i)));
        } catch (const std::exception& error) {
            return fmt::format("m_LevelData[{}]: {}", i, error.what());
        }
    const Games::Grid &first = items[0].Grid, &tutorial = items[cTutorialLayout].Grid;
    if (tutorial.columns > first.columns || tutorial.rows > first.rows || !tutorial.Contains({4, 4}))
        return "the tutorial's layout needs five rows and columns, and fits into that of the first level";
    return "";
}

} // namespace com::Quarrow::DQ::Match3Puzzle
