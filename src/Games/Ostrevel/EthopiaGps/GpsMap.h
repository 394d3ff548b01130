#pragma once
// The map on the navigator: seven rows of twelve cells with roads, and the levels that are drawn on them.
#include "Engine/Core/Assets/TextFile.h"
#include "Games/Mechanics/Grid.h"

namespace com::quarrow::ozc::ethopiagpspuzzle {

enum class ArrowType { Up, Down, Left, Right, Nil };
enum class GameElementType { Nil, Player, Blocker, FinalDestination, Road, Node, CautionMark, Grass, House, Trees };

struct ArrowsData {
    ArrowType FIELD(type, ArrowType::Nil);
    int FIELD(count);
};

struct LevelData {
    bool FIELD(IsLevelTutorial); // GO waits until the tutorial asks for it
    // Row by row from the top left, each "code", "code,underlay" or "code,underlay,angle". The code decides what the cell is. An
    // underlay is drawn below the code's picture, and turns the cell; an angle turns both.
    std::vector<std::string> FIELD(_Level_map);
    std::vector<ArrowsData> FIELD(arrow_type); // what the player may use
    int FIELD(total_arrow);                    // how many slots the program has
    ArrowType FIELD(player_start_direction, ArrowType::Nil);
};

struct GridElements {
    std::vector<LevelData> FIELD(_LevelData);
};

class DizezidaPuzzleDatabase : public Component {
public:
    Ref<TextFile> REQUIRED(_PuzzleDesign);
    GridElements grid_elements;

    bool GetDataFromJsonFile(); // false when it holds something else
};

// Its first child shows what stands on the ground.
class DizezidaCellItem : public Component {
public:
    using Picture = std::function<Ref<Sprite>(const std::string& id)>;
    void Show(const std::string& text, const Picture& pictureOf);
    void ShowUnderPlayer(); // shows it without the sign of the start

    GameElementType Type() const { return mType; }

private:
    Ref<SpriteRenderer> Overlay() const;

    GameElementType mType = GameElementType::Nil;
};

class DizezidaGridClass : public Component {
public:
    std::vector<Ref<DizezidaCellItem>> REQUIRED(_CellItemsArray); // seven rows of twelve, from the top left

    static std::string FaultOf(const LevelData& level); // empty when it can be played
    bool HasAllCells() const;
    void GenerateGridElements(const LevelData& level, const DizezidaCellItem::Picture& pictureOf);

    Cell StartPoint() const { return mStart; }
    Ref<DizezidaCellItem> ItemAt(Cell cell) const;
    GameElementType TypeAt(Cell cell) const; // Nil outside

    // An arrow leads over roads to the next stop. Before a blocker it ends on the last free cell, and where there is no road it
    // leads nowhere.
    enum class End { Stop, Blocker, NoRoad };
    struct Drive {
        Cell to;
        End end;
    };
    Drive GetValidCellItemToMove(Cell from, ArrowType direction) const;

private:
    Cell mStart;
};

} // namespace com::quarrow::ozc::ethopiagpspuzzle
