/*
 * Turns the text of each level into cells and answers where an arrow leads. GetDataFromJsonFile
 * reads the levels, FaultOf checks one, and GenerateGridElements has the cells decode their texts
 * into types, pictures and angles. Driving looks at the types alone, so pictures and angles have
 * no effect on the route. FaultOf has to accept a level before it is built, since building indexes
 * the map and takes the start for granted.
 */
#include "GpsMap.h"

#include "Engine/Data/Record.h"

#include <cctype>
#include <fmt/format.h>
#include <ranges>

namespace com::quarrow::ozc::ethopiagpspuzzle {

COMPONENT(DizezidaPuzzleDatabase)
COMPONENT(DizezidaCellItem)
COMPONENT(DizezidaGridClass)

bool DizezidaPuzzleDatabase::GetDataFromJsonFile() {
    std::optional<GridElements> read = FromJson<GridElements>(_PuzzleDesign->Text());
    // A file that can't be read leaves no levels, rather than those of an earlier read.
    grid_elements = read.value_or(GridElements());
    return read.has_value();
}

// ---- What the codes mean ----

struct GridEntityInfo {
    GameElementType type;
    float rotation = 0; // the angle of its cell, in degrees
};

static std::map<std::string, GridEntityInfo> MakeDataDictionary() {
    using enum GameElementType;
    // Capitals matter here: "SR" and "zr" lie at 0 degrees, "sr" and "ZR" at 90. So a code is
    // looked up as written, and put in capitals only to find its picture.
    std::map<std::string, GridEntityInfo> codes = {{"N", {Node}},     {"P", {Node}},  {"IR", {Node}},   {"F", {FinalDestination}},
                                                   {"L", {Nil}},      {"G", {Grass}}, {"B", {Blocker}}, {"B1", {Blocker}},
                                                   {"B2", {Blocker}}, {"SR", {Road}}, {"zr", {Road}},   {"sr", {Road, 90}},
                                                   {"ZR", {Road, 90}}};
    for (int angle : {0, 90, 180, 270})
        for (const char* junction : {"TR", "JR"})
            codes[fmt::format("{}_{}", junction, angle)] = {Node, static_cast<float>(angle)};
    for (int number = 1; number <= 8; number++)
        codes[fmt::format("H{}", number)] = {House};
    for (int number = 1; number <= 6; number++)
        codes[fmt::format("TREES{}", number)] = {Trees};
    return codes;
}

static const GridEntityInfo* Find(const std::string& code) {
    // Built at the first call and never changed, so the pointers handed out stay valid.
    static const std::map<std::string, GridEntityInfo> dictionary = MakeDataDictionary();
    auto found = dictionary.find(code);
    return found == dictionary.end() ? nullptr : &found->second;
}

static std::vector<std::string> Parts(const std::string& text) {
    std::vector<std::string> parts;
    for (auto part : text | std::views::split(','))
        parts.emplace_back(part.begin(), part.end());
    parts.resize(std::max<size_t>(parts.size(), 1)); // an empty text has none
    return parts;
}

static std::string InCapitals(std::string code) {
    std::ranges::transform(code, code.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return code;
}

// ---- A cell ----

static constexpr int cOverlayOrder = 4;

Ref<SpriteRenderer> DizezidaCellItem::Overlay() const {
    Ref<Object> child = Owner()->Child(0);
    return child ? child->Get<SpriteRenderer>() : nullptr;
}

// For "P,TR_90" the type comes from P, a Node. The cell shows TR_90 and turns by 90 degrees, and
// the child shows P at 360 - 90 = 270, which makes it upright again.
void DizezidaCellItem::Show(const std::string& text, const Picture& pictureOf) {
    const std::vector<std::string> parts = Parts(text);
    const bool hasUnderlay = parts.size() > 1;
    const GridEntityInfo* element = Find(parts[0]);
    const GridEntityInfo* ground = hasUnderlay ? Find(parts[1]) : nullptr;
    // An unknown code counts as Nil, where no arrow can lead. The type is set before the return
    // below, so a cell without a child still takes part in driving.
    mType = element ? element->type : GameElementType::Nil;

    Ref<SpriteRenderer> picture = Get<SpriteRenderer>(), overlay = Overlay();
    picture->_Sprite = nullptr;
    if (!overlay)
        return; // such a cell shows nothing
    // hasUnderlay serves as the index: 1 picks the underlay for the cell itself, 0 the code when
    // it stands alone.
    picture->_Sprite = element ? pictureOf(InCapitals(parts[hasUnderlay])) : nullptr;
    picture->SetEnabled(true);
    overlay->_Sprite = hasUnderlay ? pictureOf(InCapitals(parts[0])) : nullptr;
    overlay->_Order = cOverlayOrder;
    overlay->SetEnabled(true);

    const float rotation = ground ? ground->rotation : element ? element->rotation : 0;
    // A third part replaces the angle of the codes. The child's angle still makes up for the
    // underlay's own only, so "B,SR,90" turns both pictures by 90.
    Owner()->SetLocalAngle(parts.size() == 3 ? static_cast<float>(std::atoi(parts[2].c_str())) : rotation);
    Owner()->SetScale(1);
    overlay->Owner()->SetLocalAngle(ground ? 360 - ground->rotation : 0); // upright, unless the cell has an angle of its own
}

void DizezidaCellItem::ShowUnderPlayer() { SetDrawn(Overlay(), false); }

// ---- The grid ----

static const Grid cGrid = {.columns = 12, .rows = 7};

static Cell StepOf(ArrowType direction) {
    // In the order of ArrowType. Rows count downwards, so Up is -1.
    static constexpr std::array<Cell, 4> cSteps = {{{0, -1}, {0, 1}, {-1, 0}, {1, 0}}};
    return cSteps.at(static_cast<size_t>(direction));
}

// If a code occurs more than once, the last cell counts. FaultOf and GenerateGridElements both use
// this, so they agree on the start.
static std::optional<Cell> FindLast(const LevelData& level, const std::string& code) {
    std::optional<Cell> last;
    for (Cell cell : cGrid.Cells())
        if (Parts(level._Level_map[cGrid.IndexOf(cell)])[0] == code)
            last = cell;
    return last;
}

std::string DizezidaGridClass::FaultOf(const LevelData& level) {
    // This test has to come first, as FindLast reads all 12 x 7 = 84 entries. Any beyond those are
    // ignored.
    if (std::ssize(level._Level_map) < cGrid.Count())
        return fmt::format("has {} cells, and needs {}", level._Level_map.size(), cGrid.Count());
    if (!FindLast(level, "P") || !FindLast(level, "F"))
        return "needs a start, P, and a destination, F";
    if (level.player_start_direction == ArrowType::Nil || std::ranges::count(level.arrow_type, ArrowType::Nil, &ArrowsData::type))
        return "has a direction that is none of Up, Down, Left and Right";
    return "";
}

bool DizezidaGridClass::HasAllCells() const { return std::ssize(_CellItemsArray) >= cGrid.Count(); }

void DizezidaGridClass::GenerateGridElements(const LevelData& level, const DizezidaCellItem::Picture& pictureOf) {
    for (int index = 0; index < cGrid.Count(); index++)
        _CellItemsArray[index]->Show(level._Level_map[index], pictureOf);
    mStart = *FindLast(level, "P");
}

// Doesn't check the cell. For one that may lie outside the map, ask TypeAt first.
Ref<DizezidaCellItem> DizezidaGridClass::ItemAt(Cell cell) const { return _CellItemsArray[cGrid.IndexOf(cell)]; }

GameElementType DizezidaGridClass::TypeAt(Cell cell) const {
    return cGrid.Contains(cell) ? ItemAt(cell)->Type() : GameElementType::Nil;
}

DizezidaGridClass::Drive DizezidaGridClass::GetValidCellItemToMove(Cell from, ArrowType direction) const {
    const Cell step = StepOf(direction);
    Cell next = from + step;
    // This ends at the edge at the latest, because TypeAt gives Nil outside. From column 2 with
    // roads in 3 and 4, a Node in 5 gives a stop at 5, and a Blocker in 5 gives column 4. A
    // Blocker right beside the start gives the start itself.
    while (TypeAt(next) == GameElementType::Road)
        next += step;
    switch (TypeAt(next)) {
    case GameElementType::Node:
    case GameElementType::FinalDestination: return {next, End::Stop};
    case GameElementType::Blocker: return {next - step, End::Blocker};
    // Also taken when some road was passed but it ends at grass or the edge; the taxi then doesn't
    // move at all.
    default: return {from, End::NoRoad};
    }
}

} // namespace com::quarrow::ozc::ethopiagpspuzzle
