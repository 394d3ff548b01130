#pragma once
// The layouts of the levels and of the tutorial: plain text files. The first line tells how many rows and columns there are, the
// second how many colours, and each further one the codes of a row, from the top. What follows them is ignored.
#include "DialRules.h"
#include "Engine/Core/Assets/TextFile.h"

namespace com::Quarrow::DQ::Match3Puzzle {

struct LevelDataItem {
    int MaxColor = 0;
    GridOf<int> Grid; // codes: those of DialType, 0 and 10 for a random colour, 1 to 5 for a colour, 11 to 15 for it in vines

    static LevelDataItem Parse(const std::string& text); // throws what is wrong with it
};

class LevelData : public DataAsset {
public:
    std::vector<Ref<TextFile>> FIELD(m_LevelData); // the data of the three levels, and of the tutorial
    std::vector<Vec2> FIELD(_SymbolsParentPos);    // by level: where the dials' parent stands, and its scale
    std::vector<Vec2> FIELD(_SymbolsParentScale);

    LevelDataItem GetLevelDataItem(int index) const { return LevelDataItem::Parse(m_LevelData.at(index)->Text()); }
    std::string Fault() const; // what is wrong with the levels; empty for nothing
    bool HasTutorial() const;
};

inline constexpr int cLevels = 3, cTutorialLayout = 3;

} // namespace com::Quarrow::DQ::Match3Puzzle
