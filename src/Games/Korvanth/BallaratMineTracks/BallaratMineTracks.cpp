/*
 * Steps loads from place to place on a tap: the handler moves the symbols that the button
 * concerns, waits for their glides and only then compares places with the correct ones.
 */
#include "BallaratMineTracks.h"

namespace Quarrow::Puzzles::Ballarat_MatchPuzzle {

COMPONENT(TargetPos)
COMPONENT(Symbol)
COMPONENT(SwitchButton)
COMPONENT(MatchPuzzleHandler)

void Symbol::ResetEntity() {
    // The first call keeps the place set on the board, so it has to come before any move.
    if (!mInitialAttachedTo)
        mInitialAttachedTo = posAt;
    posAt = mInitialAttachedTo;
}

TweenTicket Symbol::MoveMe(int button) {
    posAt = posAt->Next(button);
    return Play(LocalMoveTo(Owner(), posAt->Owner()->LocalPosition(), 0.7f));
}

void SwitchButton::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->OnSwitchButtonTapped(id));
}

void MatchPuzzleHandler::LayOut() {
    ShowSkipState(false);
    std::ranges::for_each(symbols, &Symbol::ResetEntity);
}

Routine MatchPuzzleHandler::OnSwitchButtonTapped(int button) {
    Lock busy = Busy();
    PlaySound(_Click);
    TweenTicket last;
    for (const Ref<Symbol>& symbol : symbols)
        if (symbol->IsMovedBy(button))
            last = symbol->MoveMe(button);
    // The glides start together and take 0.7 seconds each, so waiting for the last covers them
    // all.
    co_await last;
    CheckWin();
}

void MatchPuzzleHandler::CheckWin() {
    if (std::ranges::all_of(symbols, [](const Ref<Symbol>& symbol) { return symbol->posAt == symbol->correctPos; }))
        Completed();
}

} // namespace Quarrow::Puzzles::Ballarat_MatchPuzzle
