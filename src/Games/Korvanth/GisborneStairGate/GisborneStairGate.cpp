/*
 * Takes stones pressed in a fixed order and opens a gate at the end. A click shows the stone's
 * pressed look and sends its number to OnTapStone, which asks mEntry for a verdict: a wrong one
 * schedules SpringBack, a complete one ends the puzzle. Solved then swaps the pictures and starts
 * the gate's frames a second later.
 */
#include "GisborneStairGate.h"

#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Gisborne_StairgateFencePuzzle {

COMPONENT(StoneTap)
COMPONENT(GateAnimation, OpenTheGate)
COMPONENT(GatePuzzleHandler)

void StoneTap::OnPointerClick(PointerEvent&) {
    // The enabled picture doubles as the mark of a pressed stone, so a second press does nothing
    // until SpringBack hides it.
    if (!Game()->TakesInput() || !spriteR || spriteR->IsEnabled())
        return;
    spriteR->SetEnabled(true);
    Game()->OnTapStone(stoneId);
}

Routine GateAnimation::Open() {
    Puzzle::PlaySound(Game()->_GateOpen);
    ShowOnly(Owner()->Children(), 0);
    // Frame 0 shows at once, the others a quarter of a second apart: five children take one
    // second.
    for (int frame = 1; frame < Owner()->ChildCount(); frame++) {
        co_await Seconds(0.25);
        ShowOnly(Owner()->Children(), frame);
    }
}

GatePuzzleHandler::GatePuzzleHandler()
    : Puzzle(
          {.id = "Gisborne-Stairgatefencepuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {}

bool GatePuzzleHandler::SetUp() {
    std::set<int> ids;
    for (const Ref<StoneTap>& stone : Owner()->GetAllBelow<StoneTap>())
        if (stone->spriteR)
            ids.insert(stone->stoneId);
    // Both sets are sorted, as includes needs. Doubled or further numbers pass; a missing one
    // fails.
    return std::ranges::includes(ids, std::set{1, 2, 3, 4, 5, 6, 7}) || WrongData("it needs stones with the numbers 1 to 7");
}

void GatePuzzleHandler::OnTapStone(int id) {
    PlaySound(_BrickPress);
    CodeEntry::Verdict verdict = mEntry.Enter(id);
    if (verdict == CodeEntry::Verdict::Wrong)
        Schedule(SpringBack());
    else if (verdict == CodeEntry::Verdict::Complete)
        Completed();
}

Routine GatePuzzleHandler::SpringBack() {
    Lock busy = Busy();
    co_await Seconds(0.5);
    PlaySound(_BrickReturn);
    for (const Ref<StoneTap>& stone : Owner()->GetAllBelow<StoneTap>())
        SetDrawn(stone->spriteR, false);
    // Keeps the lock until the sound is over; without a sound there is no wait.
    co_await Seconds(_BrickReturn ? _BrickReturn->Length() : 0);
    PlaySound(_WrongSequence);
}

void GatePuzzleHandler::Solved() {
    ShowSolvedPicture(_WallsParent, _SkipPuzzle, true);
    gateAnimation->After(1, [this] { gateAnimation->OpenTheGate(); });
}

} // namespace Quarrow::Puzzles::Gisborne_StairgateFencePuzzle
