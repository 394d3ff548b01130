#pragma once
// The box of an ID card, with eight scrolls. The arrows of each step it through ten symbols, forward and back. Solved when all
// show the solution.
// "KH2_CH6_SC2_PZ5_ID_card_Box_Puzzle"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::kh2::KH2_CH6_SC2_PZ5_ID_card_Box_Puzzle {

class ID_CardManager;

class IDCardscrollScript : public Piece<ID_CardManager, SteppingPiece> {
public:
    int FIELD(ScrollID, 0); // the symbol that it shows at first; after a reset it is the first one

    void ShowFace() override;

    Ref<SpriteRenderer> picture;
};

class IDCard_Button : public Piece<ID_CardManager>, public PointerClickHandler {
public:
    int FIELD(ButtonID, 0); // two have the same sound
    bool FIELD(isUp, false);
    Ref<IDCardscrollScript> REQUIRED(ScrollObjectScript); // the strip that it steps
    Ref<SpriteRenderer> FIELD(ScrollObjectSprite);        // the picture of this strip
    Ref<Object> FIELD(Child);                             // its pressed look

private:
    void OnPointerClick(PointerEvent&) override;
    Routine PressDelay();
};

class ID_CardManager : public SteppingPuzzle {
public:
    std::string FIELD(PuzzleID, "KH2_CH6_SC2_PZ5_ID_card_Box_Puzzle");
    std::vector<Ref<Sprite>> FIELD(Scrolls);                     // the ten symbols
    std::vector<Ref<SpriteRenderer>> FIELD(ScrollObjectSprites); // the pictures of each scroll
    std::vector<Ref<IDCardscrollScript>> REQUIRED(ScrollObjectScript);
    std::vector<int> FIELD(Solution, {7, 2, 6, 6, 4, 5, 2, 2});
    Ref<SoundClip> FIELD(DialSound1), FIELD(DialSound2), FIELD(DialSound3), FIELD(DialSound4);

    ID_CardManager() : SteppingPuzzle({.completion = cButtonsBackLast, .restAfterReset = 1}) {}

    std::string pId() const override { return PuzzleID; }
    Ref<SoundClip> SoundOf(int buttonId) const;

private:
    bool SetUp() override;
    void ShowReset() override;
};

} // namespace com::quarrow::kh2::KH2_CH6_SC2_PZ5_ID_card_Box_Puzzle
