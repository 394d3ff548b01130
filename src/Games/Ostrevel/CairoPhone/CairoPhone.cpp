// The phone whose pattern begins afresh at each opening.
// "Cairo-PhonePuzzle"
#include "PhonePattern.h"

namespace com::quarrow::ozc::cairophonepuzzle {

class CairoPhonePuzzleManager : public phonepattern::PhonePattern {
public:
    CairoPhonePuzzleManager() : PhonePattern({.id = "Cairo-PhonePuzzle", .afreshEachOpening = true}) {}
};

COMPONENT_AS(CarioPhonePuzzleDotHolder, phonepattern::Holder)
COMPONENT_AS(CarioPhonePuzzleDot, phonepattern::Dot)
COMPONENT(CairoPhonePuzzleManager, SkipPuzzle)

} // namespace com::quarrow::ozc::cairophonepuzzle
