#pragma once
// A sculpture with numbered tiles. A pressed tile stays in; one that is pressed out of order lets them all spring back. Solved
// when all have been pressed in the one right order.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace KH2_CH1_SC4_PZ8_Sculpture_Puzzle {

class SculptureManager;

class ScuptureTile : public Piece<SculptureManager>, public PointerDownHandler {
public:
    int FIELD(buttonNumber);
    Ref<Object> FIELD(buttonPressd); // its pressed look

    void Press() { SetShown(buttonPressd, true); }
    void Reset() { SetShown(buttonPressd, false); }

private:
    void OnPointerDown(PointerEvent&) override;
};

class SculpturePuzzleManager;

class SculptureManager : public Piece<SculpturePuzzleManager> {
public:
    std::vector<Ref<ScuptureTile>> FIELD(tilesTotalList); // the tiles that a skip presses
    Ref<SoundClip> FIELD(m_buttonPressedSound);
    Ref<SoundClip> FIELD(m_buttonUnPressedSound);
    std::vector<int> FIELD(correctSequence, {1, 6, 3, 4, 2, 5}); // the tiles' numbers

    void LayOut() { mSelectedTiles.clear(); }
    void Press(Ref<ScuptureTile> tile);
    void CheckCondition(Ref<ScuptureTile> tile);
    void Skip() { std::ranges::for_each(tilesTotalList, &ScuptureTile::Press); }

private:
    Routine ResetButtons();

    std::vector<Ref<ScuptureTile>> mSelectedTiles; // that are pressed, in their order
};

class SculpturePuzzleManager : public Puzzle {
public:
    SculpturePuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .resets = false}) {}

private:
    bool SetUp() override;
    void LayOut() override { Board()->LayOut(); }
    void ShowSolved() override { Board()->Skip(); }

    Ref<SculptureManager> Board() const { return FindOnBoard<SculptureManager>(*Owner()); }
};

} // namespace KH2_CH1_SC4_PZ8_Sculpture_Puzzle
