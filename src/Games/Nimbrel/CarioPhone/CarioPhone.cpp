// The phone whose dots stay where they are when it is closed unsolved.
// "Cario-PhonePuzzle_NW", and "Cairo-PhonePuzzle" in the other games
#include "Games/Ostrevel/CairoPhone/PhonePattern.h"

namespace com::quarrow::ozc::cariophonepuzzle {

class CarioPhonePuzzleManager : public phonepattern::PhonePattern {
public:
    CarioPhonePuzzleManager() : PhonePattern({.id = "Cairo-PhonePuzzle", .nimbrelId = "Cario-PhonePuzzle_NW"}) {}

    void ResetPuzzle() { ResetGame(); }
    // Content calls these three with a text, which they ignore.
    void EnableBlackOverlay(const std::string&) { PhonePattern::EnableBlackOverlay(); }
    void DisableBlackOverlay(const std::string&) { PhonePattern::DisableBlackOverlay(); }
    void ShowDialogAndUpdatePuzzleScaleDuration(const std::string&) { PhonePattern::ShowDialogAndUpdatePuzzleScaleDuration(); }
};

COMPONENT_AS(CarioPhonePuzzleDotHolder, phonepattern::Holder)
COMPONENT_AS(CarioPhonePuzzleDot, phonepattern::Dot)
COMPONENT(CarioPhonePuzzleManager, ResetPuzzle, SkipPuzzle, PlayPlacingSound, EnableBlackOverlay, DisableBlackOverlay,
          ShowDialogAndUpdatePuzzleScaleDuration)

} // namespace com::quarrow::ozc::cariophonepuzzle
