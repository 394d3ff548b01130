/*
 * Turns a roller by one face for each accepted tap and hands SteppingPuzzle the number that each
 * has to show. The turning sound has a routine of its own, so the turn does not wait for it.
 */
#include "BotswanaDashboard.h"

namespace com::quarrow::ozc::botswanapuzzle {

COMPONENT(Botswana_Roller)
COMPONENT(Botswana_PuzzleManager, SkipBotswanaPuzzle)

// ---- A roller ----

void Botswana_Roller::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(RotateRoller());
}

Routine Botswana_Roller::RotateRoller() {
    Schedule(PlayRollersRotateSound());
    co_await StepAndTurn(Game()->_TapSound, m_isClockWise ? -1 : 1);
}

Routine Botswana_Roller::PlayRollersRotateSound() {
    // The turning sound starts when the tap's has ended, or at once if there is none.
    if (Game()->_TapSound)
        co_await Seconds(Game()->_TapSound->Length());
    Puzzle::PlaySound(Game()->_RotateSound);
}

TweenTicket Botswana_Roller::TurnTo(float degrees, float seconds) {
    // The numbers turn back by the roller's own angle: face 3 puts the roller at 90 degrees and
    // its numbers at -90.
    for (const Ref<Object>& number : numberObjects)
        Play(LocalTurnTo(number, -degrees, seconds));
    return TurningPiece::TurnTo(degrees, seconds);
}

// A reset takes no time.
void Botswana_Roller::ShowFace() {
    if (!Game()->IsOpening())
        TurnTo(AngleOf(Face()), 0);
}

// ---- The dashboard ----

bool Botswana_PuzzleManager::SetUp() {
    for (const Ref<Botswana_Roller>& roller : Owner()->GetAllBelow<Botswana_Roller>())
        Add(roller, {.first = 1, .count = 8, .start = 1, .target = roller->m_finalAnswer, .collider = roller->myCollider});
    return NeedsRight(4);
}

} // namespace com::quarrow::ozc::botswanapuzzle
