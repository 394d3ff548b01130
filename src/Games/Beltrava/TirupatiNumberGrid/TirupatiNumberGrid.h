#pragma once
// Seven columns and five rows of boxes, each line with a number. A tap fills a box or empties it. Solved by any picture in which
// every line holds its number of filled boxes.
// "Tirupati-NumberMatchingPuzzle"
#include "Games/Mechanics/Grid.h"
#include "Games/Mechanics/Toggles.h"

namespace com::quarrow::bx::TirupatiNumberMatchingPuzzle {

class TirupatiNumberMatchingPuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(mBG); // the places and sizes below are in its frame
    std::vector<int> FIELD(mColumnRequirements);
    std::vector<Ref<Object>> REQUIRED(mTopRowOfNumbers); // each gives its column's x
    std::vector<int> FIELD(mRowRequirements);
    std::vector<Ref<Object>> REQUIRED(mLeftColumnOfNumbers); // each gives its row's y
    Ref<Object> FIELD(mEmptyBoxTemplate);
    Ref<Object> REQUIRED(mFilledBoxTemplate);
    float FIELD(mGridColumnWidth);
    float FIELD(mGridRowHeight);
    Ref<Object> REQUIRED(mEmptyBoxesParent);
    Ref<Object> REQUIRED(mFilledBoxesParent);
    Ref<SoundClip> FIELD(mTapOnGridSound);

    TirupatiNumberMatchingPuzzleManager() : Puzzle({.id = "Tirupati-NumberMatchingPuzzle", .scaleTimes = {.out = 1}}) {}

    void OnPointerClickManager(Vec2 world);
    void PlayTapOnGridSound() { PlaySound(mTapOnGridSound); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Vec2 PlaceOf(Cell cell) const;
    std::optional<Cell> CellAt(Vec2 place) const;
    void CheckCounts();

    GridOf<Ref<Object>> mFilledBoxes{Grid{.columns = 7, .rows = 5}}; // active where the cell is filled
};

class BGTouchResponseScript : public Piece<TirupatiNumberMatchingPuzzleManager>, public PointerClickHandler {
    void OnPointerClick(PointerEvent& event) override { Game()->OnPointerClickManager(event.world); }
};

} // namespace com::quarrow::bx::TirupatiNumberMatchingPuzzle
