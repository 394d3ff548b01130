#pragma once
// A dyer's drawer with four digits, each in a colour that changes with it. A tap shows a column's next digit. Solved when they
// read 5445. A clue slides in over them, and nothing answers until it is away again.
// "Nagram-Drawercodepuzzle"
#include "Games/Mechanics/ClueCard.h"
#include "Games/Mechanics/Stepping.h"

namespace Quarrow::Chapter1::Nagram_Code_Puzzle {

class Nagram_Drawer_PuzzleHandler;

class Nagram_Drawer_Code_digits : public Piece<Nagram_Drawer_PuzzleHandler, SteppingPiece>, public PointerDownHandler {
public:
    int FIELD(initialnumber, 0); // counts from 0, which is the digit 1
    int FIELD(whichcoloumn, 0);  // the number of its list of colours, from 0. From 4 on, it keeps its colour
    Ref<Label> REQUIRED(digittxt);
    Ref<SpriteRenderer> FIELD(spriteRenderer); // flashes at a tap; without it, the first child
    Color FIELD(initialspritecolor);           // the colour of that flash

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;

    TweenTicket mFlash;
};

class Nagram_Drawer_PuzzleHandler : public SteppingPuzzle {
public:
    std::vector<Color> FIELD(firstcoloumn), FIELD(secondcoloumn), FIELD(thirdcoloumn), FIELD(fourthcoloumn); // from digit 1 on
    std::vector<Ref<Nagram_Drawer_Code_digits>> REQUIRED(nagram_Drawer_Code_Digits); // the digits in the order of the code
    Ref<Object> FIELD(popupRoot);                                                    // the clue
    Ref<Object> FIELD(startTrans);                                                   // where the clue rests hidden
    Ref<Object> FIELD(targetTrans);                                                  // where the clue stands open
    Ref<Object> FIELD(showTrigger);                                                  // shown while the clue is away
    Ref<Object> FIELD(closeTrigger);                                                 // shown while the clue is open
    Ref<Object> FIELD(masksParent);                                                  // shown while the clue is out
    Ref<SoundClip> FIELD(numberTap);

    Nagram_Drawer_PuzzleHandler() : SteppingPuzzle({.id = "Nagram-Drawercodepuzzle"}) {}

    void ShowPuzzleCluePopup();
    void HidePuzzleCluePopup();
    void PlayPuzzleSound() { PlaySound(numberTap); }

    bool IsClueOut() const { return mClue.IsOut(); }
    const std::vector<Color>& ColorsOf(int column) const;

private:
    bool SetUp() override;
    void LayOut() override;
    void Solved() override { mClue.PutAway(); }
    void Closed() override { mClue.PutAway(); }

    ClueCard::Parts Clue() const;
    void ShowStage(ClueCard::Stage stage);

    ClueCard mClue;
};

} // namespace Quarrow::Chapter1::Nagram_Code_Puzzle
