/*
 * Turns dials on a tap and hands the panel's dials to the stepping base, with positions counted
 * from 1 and the start and target of each. The lights follow the dial's Face.
 */
#include "ElectricalDials.h"

namespace KH2_CH6_SC3_PZ7_Electrical_Dials_Puzzle {

COMPONENT(ElectricDial)
COMPONENT(DialsManager)
COMPONENT(ElectricalDialsPuzzleManager)

// ---- A dial ----

void ElectricDial::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->Panel()->m_dialSound);
    // The controlled dial is turned by TurnBy and not by a tap, so the turn isn't passed on to its
    // own controlledDial.
    for (const Ref<ElectricDial>& dial : {Ref<ElectricDial>(this), controlledDial})
        if (dial) {
            dial->TurnBy(1);
            Game()->CheckForWinningCondition();
        }
}

void ElectricDial::TurnBy(int steps) {
    Schedule(TurnOn(steps));
    LightController();
}

void ElectricDial::LightController() {
    // At face 3 the lights 0, 1 and 2 are shown.
    for (int i = 0; const Ref<Object>& light : indicatorLights)
        SetShown(light, i++ < Face());
}

void ElectricDial::ShowFace() {
    if (Game()->IsOpening())
        return;
    TurnTo(AngleOf(Face()), 0);
    LightController();
}

// ---- The panel ----

bool ElectricalDialsPuzzleManager::SetUp() {
    if (!Panel())
        return WrongData("the board needs a DialsManager");
    for (const Ref<ElectricDial>& dial : Panel()->dialsList)
        Add(dial, {.first = 1, .count = 4, .start = dial->startPosIndex, .target = dial->winPosIndex});
    return NeedsAllRight();
}

} // namespace KH2_CH6_SC3_PZ7_Electrical_Dials_Puzzle
