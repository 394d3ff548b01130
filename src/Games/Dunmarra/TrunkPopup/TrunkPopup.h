#pragma once
// No mini-game, but the helper of a close-up: a trunk with eight pins. The story keeps the number of the pin in each slot, as
// "pin1index" to "pin8index", and has this turn one of them into the pin itself, in the variable "cuurentpin".
#include "Flow/Flowchart.h"
#include "Flow/ObjectCollection.h"
#include "Flow/VariableSetter.h"
#include "Games/Base/Prelude.h"

namespace com::quarrow::dq::ch3::trunkpopup {

class Trunkpopup : public Flow::VariableSetter {
public:
    std::vector<Ref<Object>> FIELD(pins); // numbered from 1
    Ref<Flow::ObjectCollection> FIELD(objectCollection);
    Ref<Flow::Flowchart> REQUIRED(flowchart);

    void SetPin1Value() { SetPinValue(1); }
    void SetPin2Value() { SetPinValue(2); }
    void SetPin3Value() { SetPinValue(3); }
    void SetPin4Value() { SetPinValue(4); }
    void SetPin5Value() { SetPinValue(5); }
    void SetPin6Value() { SetPinValue(6); }
    void SetPin7Value() { SetPinValue(7); }
    void SetPin8Value() { SetPinValue(8); }
    std::string GetActiveObjectName() const;

private:
    void SetPinValue(int slot);
};

} // namespace com::quarrow::dq::ch3::trunkpopup
