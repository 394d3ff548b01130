#pragma once
// The collection's twin of Ostrevel's alarm system: a satellite, which has to be hacked before it is out of reach.
// "Zagreb-HackingPuzzle_NW", and "Zagreb-HackingPuzzle" in any other game
#include "Games/Ostrevel/ZagrebAlarm/ZagrebAlarm.h"

namespace com::quarrow::nimbrel::ZagrebHackingPuzzle {

class ZagrebHackingPuzzleManager : public OZC::ZagrebHackingPuzzle::HackingRace {
public:
    ZagrebHackingPuzzleManager() : HackingRace({.id = "Zagreb-HackingPuzzle", .nimbrelId = "Zagreb-HackingPuzzle_NW"}) {}
};

} // namespace com::quarrow::nimbrel::ZagrebHackingPuzzle
