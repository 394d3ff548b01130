#pragma once
// A cabinet of five rows of four drawers. A tap on an open drawer shuts it, and moves its four neighbours in or out. When all
// are shut, the target drawer opens and shows a book.
// The board gives the id.
#include "Games/Mechanics/Grid.h"
#include "Games/Mechanics/Toggles.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ6::DrawerPuzzle {

class DrawerPuzzleManager;

// Its object is the picture of the open drawer, so a shut one takes no taps.
class Drawer : public Piece<DrawerPuzzleManager, TogglePiece>, public PointerDownHandler {
public:
    bool FIELD(isOpen, true);          // whether it is open at the start
    bool FIELD(isTargetDrawer, false); // no tap moves it
    bool FIELD(isRightDrawer, false);  // a tap on it opens no neighbour

    void ChangeDrawerStatus(bool onlyCloses);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowState() override { Owner()->SetActive(IsOn()); }
};

class DrawerPuzzleManager : public Puzzle {
public:
    Ref<Object> FIELD(M_TargetDrawer);
    Ref<Object> FIELD(M_Book);
    std::vector<Ref<Drawer>> REQUIRED(Drawers); // row by row
    Ref<SoundSource> FIELD(M_AudioSource);
    Ref<SoundClip> FIELD(M_Clip_DrawerSound);

    void CompletedPuzzle();
    void ClickOnBook();
    void CheckNeighbours(const Drawer& tapped);

private:
    bool FIELD(IsSolved, false); // a tap on the book completes the puzzle

    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override { mDrawers.Clear(); }
    void Solved() override { CompletedPuzzle(); }

    void PlayKeySelectAudio();
    void CheckForCompletion();

    Toggles mDrawers; // a toggle that is on is an open drawer
};

} // namespace Quarrow::DQ::Puzzles::CH4::PZ6::DrawerPuzzle
