/*
 * Switches drawers in a grid until none is open. A tapped drawer passes itself to the manager,
 * which finds its cell, switches the cross around it and counts the toggles still on. The same
 * count runs after a reset, so a layout with no open drawer completes at once.
 */
#include "DrawerGrid.h"

#include "App/Sound/OptionalSound.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ6::DrawerPuzzle {

COMPONENT(Drawer)
COMPONENT(DrawerPuzzleManager, CompletedPuzzle, ClickOnBook)

static const Grid cCabinet = {.columns = 4, .rows = 5};

void Drawer::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->CheckNeighbours(*this);
}

void Drawer::ChangeDrawerStatus(bool onlyCloses) {
    // With onlyCloses an open drawer shuts and a shut one stays shut; without it the state flips.
    if (!isTargetDrawer)
        Switch(!IsOn() && !onlyCloses);
}

bool DrawerPuzzleManager::SetUp() {
    if (std::ssize(Drawers) < cCabinet.Count())
        return WrongData("Drawers needs {} drawers", cCabinet.Count());
    for (const Ref<Drawer>& drawer : Drawers)
        mDrawers.Add(drawer);
    return true;
}

void DrawerPuzzleManager::LayOut() {
    for (const Ref<Drawer>& drawer : Drawers)
        drawer->Switch(drawer->isOpen);
}

void DrawerPuzzleManager::ShowReset() {
    SetShown(M_Book, false);
    CheckForCompletion();
}

void DrawerPuzzleManager::CompletedPuzzle() { ShowAll({M_TargetDrawer, M_Book}, true); }

void DrawerPuzzleManager::ClickOnBook() {
    if (IsSolved)
        Completed();
}

void DrawerPuzzleManager::CheckNeighbours(const Drawer& tapped) {
    PlayKeySelectAudio();
    for (Cell cell : cCabinet.Cells()) {
        // A drawer doesn't know its cell, so it is found by its address.
        if (&*Drawers[cCabinet.IndexOf(cell)] != &tapped)
            continue;
        // In a corner the cross has three drawers, in the middle five.
        std::vector<Cell> cross = cCabinet.Neighbours(cell);
        cross.push_back(cell);
        for (Cell moved : cross)
            Drawers[cCabinet.IndexOf(moved)]->ChangeDrawerStatus(tapped.isRightDrawer);
    }
    CheckForCompletion();
}

void DrawerPuzzleManager::PlayKeySelectAudio() { PlayOnceIfSet(M_AudioSource, M_Clip_DrawerSound); }

void DrawerPuzzleManager::CheckForCompletion() {
    if (mDrawers.CountOn() == 0)
        Completed();
}

} // namespace Quarrow::DQ::Puzzles::CH4::PZ6::DrawerPuzzle
