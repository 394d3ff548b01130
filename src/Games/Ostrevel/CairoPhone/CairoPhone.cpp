// The phone whose pattern begins afresh at each opening.
// "Cairo-PhonePuzzle"
#include "PhonePattern.h"

namespace com::quarrow::ozc::cairophonepuzzle {

class CarioPhonePuzzleDotHolder : public phonepattern::Holder {};
class CarioPhonePuzzleDot : public phonepattern::Dot {};

class CairoPhonePuzzleManager : public phonepattern::PhonePattern {
public:
    CairoPhonePuzzleManager() : PhonePattern({.id = "Cairo-PhonePuzzle", .afreshEachOpening = true}) {}
};

COMPONENT(CarioPhonePuzzleDotHolder)
COMPONENT(CarioPhonePuzzleDot)
COMPONENT(CairoPhonePuzzleManager, SkipPuzzle)

} // namespace com::quarrow::ozc::cairophonepuzzle
