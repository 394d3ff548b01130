#pragma once
// What the player writes a program with: a stock of arrows, and the row of slots that takes them.

#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "GpsMap.h"

namespace com::quarrow::ozc::ethopiagpspuzzle {

class GpsRoute;

enum class ArrowColorCode { Default, Correct, Wrong };

// The slots fill from the first, wherever an arrow is dropped.
class DizezidaArrowPlacementData : public Component {
public:
    Ref<Object> REQUIRED(ArrowPlacementParentTemplate); // a slot; its first child, a sign, is hidden
    float FIELD(_xStartPos);                            // the place of the first slot
    float FIELD(_yStartPos);
    Vec2 FIELD(_IncrementValue);                  // the distance from one slot to the next
    Ref<Collider> FIELD(_BoxCollider);            // where arrows can be dropped; unless given, its own
    bool FIELD(_validEntityToPlace, true);        // whether they can
    std::vector<Color> FIELD(_PlacedArrowColors); // by ArrowColorCode

    void GeneratePlacementParent(int count); // new ones in place of those before
    bool TakesDropAt(Vec2 world) const;
    void SetValidEntityTransformParent(Ref<SpriteRenderer> arrow, ArrowType direction);

    const std::vector<ArrowType>& Program() const { return mProgram; }
    void ChangePlacedArrowColor(int slot, ArrowColorCode code);
    void ChangeFeedbackSymbolStatus(int slot, bool shown);

private:
    std::vector<Ref<Object>> mSlots;
    std::vector<ArrowType> mProgram; // what the slots hold, from the first
    std::vector<Ref<SpriteRenderer>> mArrows;
};

// The arrows of one direction, which are dragged from it one by one.
class DizezidaArrowEntity : public Piece<GpsRoute, Draggable> {
public:
    Ref<Object> REQUIRED(_arrowParent); // the parent of the arrows that aren't placed
    Ref<Label> FIELD(_arrowCountText);
    Ref<Object> FIELD(_TextComponets); // what shows the count, and is hidden at 0
    // How far they can be dragged, on a board without boundary objects.
    float FIELD(mXmin, -3.95f);
    float FIELD(mYmin, -2.85f);
    float FIELD(mXmax, 3.95f);
    float FIELD(mYmax, 2);

    void SetData(const ArrowsData& arrowsData);

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
    Ref<Object> Body() const override { return mArrows[mPlacedArrows]->Owner(); }

    void SetArrowUI(Ref<SpriteRenderer> arrow) const;
    void PlaceArrow();
    void UpdateArrowCount();

    ArrowsData mData;
    std::vector<Ref<SpriteRenderer>> mArrows;
    int mPlacedArrows = 0; // how many are in slots
};

} // namespace com::quarrow::ozc::ethopiagpspuzzle
