#include "ColoradoFireflies.h"

#include "Harness/PlaySteps.h"

namespace com::quarrow::ozc::coloradocatchingfirefliespuzzle {

// Holds the lantern and follows one firefly after another, no faster than a finger, until so many are caught.
PLAY_STEP("fireflies", "catch NUMBER") {
    Ref<Object> lantern = Play::Find("Lantern");
    Ref<Puzzle> game = lantern->GetAbove<Puzzle>();
    auto chase = [&] {
        if (game->IsSolved() || play.Holds("Lantern mCaughtFireflies >= " + words.at(1)))
            return true;
        if (!Pointer::Current().IsPressed() && game->TakesInput())
            play.Press(lantern);
        std::vector<Ref<Firefly>> fireflies = game->Owner()->GetAllBelow<Firefly>(); // after the press, which takes a frame
        auto farness = [&](const Ref<Firefly>& firefly) {
            return Distance(firefly->Owner()->BoardPosition(), lantern->BoardPosition()) - (firefly->WasJustTouched() ? 20 : 0);
        };
        if (auto next = std::ranges::min_element(fireflies, {}, farness); next != fireflies.end())
            play.MoveBy(MoveTowards({}, (*next)->Owner()->BoardPosition() - lantern->BoardPosition(), 0.1f));
        play.Frame();
        return false;
    };
    play.Until(chase, "the fireflies", 120);
}

} // namespace com::quarrow::ozc::coloradocatchingfirefliespuzzle
