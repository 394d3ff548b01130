/*
 * Turns the pin number that the flowchart holds for a slot into the pin object itself, through one
 * shared lookup behind eight methods that a script can call by name.
 */
#include "TrunkPopup.h"

#include <fmt/format.h>

using namespace Engine;

namespace com::quarrow::dq::ch3::trunkpopup {

COMPONENT(Trunkpopup, SetPin1Value, SetPin2Value, SetPin3Value, SetPin4Value, SetPin5Value, SetPin6Value, SetPin7Value,
          SetPin8Value)

void Trunkpopup::SetPinValue(int slot) {
    int number = flowchart->Get<int>(fmt::format("pin{}index", slot));
    // Numbers start at 1: with two pins, 1 and 2 pass, while 0 or 3 is logged and leaves
    // "cuurentpin" as it was.
    if (number < 1 || number > std::ssize(pins))
        return LogError("{}: slot {} holds pin {}, of {}", Who(), slot, number, pins.size());
    flowchart->Set("cuurentpin", pins[number - 1]);
}

std::string Trunkpopup::GetActiveObjectName() const {
    return !objectCollection || objectCollection->items.empty() ? "" : objectCollection->items.front()->Name();
}

} // namespace com::quarrow::dq::ch3::trunkpopup
