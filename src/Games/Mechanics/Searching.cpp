/*
 * Shows short effects on a board, each as a routine whose guard hides the mark or trail again when
 * it ends. A tap on a decoy runs Refuse, which keeps the board busy while ShowMark shows the
 * cross.
 */
#include "Games/Mechanics/Searching.h"

namespace Games {

COMPONENT(Decoy)

Routine ShowMark(Ref<Puzzle> board, Ref<SpriteRenderer> mark, MarkTimes times) {
    AtTheEnd hide([mark] { SetShown(mark, false); });
    SetAlpha(mark, times.in > 0 ? 0 : 1);
    SetShown(mark, true);
    if (times.in > 0)
        board->Play(FadeTo(mark, 1, times.in));
    co_await Seconds(times.stays);
    if (times.out > 0)
        co_await board->Play(FadeTo(mark, 0, times.out));
}

Routine FlyTrail(Ref<Puzzle> board, Ref<Object> trail, Tween flight) {
    SetShown(trail, true);
    if (trail) {
        for (const Ref<Particles>& sparks : trail->GetAllBelow<Particles>())
            sparks->Play();
        // Without this, a trail used before could draw a line from its old place to the new one.
        for (const Ref<TrailRenderer>& line : trail->GetAllBelow<TrailRenderer>())
            line->Clear();
    }
    TweenTicket way = board->Play(flight);
    // If the routine is stopped early, the flight has to be ended too, as the board plays it
    // separately.
    AtTheEnd hide([trail, way]() mutable {
        way.Kill();
        SetShown(trail, false);
    });
    co_await way;
}

void Decoy::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(sound);
    Schedule(Refuse());
}

Routine Decoy::Refuse() {
    Puzzle::Lock busy = Game()->Busy();
    cross->Owner()->SetBoardPosition(Owner()->BoardPosition());
    co_await ShowMark(Game(), cross, {.stays = seconds});
}

} // namespace Games
