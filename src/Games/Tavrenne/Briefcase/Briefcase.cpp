/*
 * Turns groups of four buttons on a table and tells when their colours alternate. The same buttons
 * are kept in two orders: m_Buttons is the start, and mHolding says which button lies at each
 * place now. A press on a knob schedules MoveBlock, which changes mHolding first, then moves the
 * buttons and then checks the colours. InitialeGame has to come first, since Put and MoveBlock
 * read the positions it records.
 */
#include "Briefcase.h"

#include "Games/Mechanics/CarryRound.h"

namespace Quarrow::KH2::Puzzles::CH5::PZ6::BriefCasePuzzle {

COMPONENT(Button)
COMPONENT(ButtonRotate)
COMPONENT(ButtonBlocks)
COMPONENT(BreifcasePuzzleManager)

constexpr size_t cPlaces = 18;

void ButtonRotate::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput() && IsRound(M_blocksId, cPlaces))
        Game()->Schedule(Game()->m_BlockManager->MoveBlock(M_blocksId));
}

bool ButtonBlocks::InitialeGame() {
    // Too short a list is filled up with null, which the next check refuses.
    m_Buttons.resize(cPlaces);
    if (std::ranges::count(m_Buttons, nullptr) > 0)
        return Game()->WrongData("m_Buttons needs {} buttons", cPlaces);
    for (const Ref<Button>& button : m_Buttons)
        mPlaces.push_back(button->Owner()->LocalPosition());
    for (const Ref<ButtonRotate>& knob : Game()->Owner()->GetAllBelow<ButtonRotate>())
        if (!IsRound(knob->M_blocksId, cPlaces))
            return Game()->WrongData("{} needs four places as M_blocksId", knob->Owner()->Name());
    return true;
}

void ButtonBlocks::Put(const std::vector<Ref<Button>>& buttons) {
    mHolding = buttons;
    for (int place = 0; const Ref<Button>& button : buttons)
        button->Owner()->SetLocalPosition(mPlaces[place++]);
}

void ButtonBlocks::SkipGame() {
    std::vector<Ref<Button>> sorted = m_Buttons;
    // Buttons with the same TargetId keep the order in which they started.
    std::ranges::stable_sort(sorted, {}, &Button::TargetId);
    Put(sorted);
}

Routine ButtonBlocks::MoveBlock(std::array<int, 4> places) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    auto [topLeft, topRight, bottomLeft, bottomRight] = places;
    // The knob names its places row by row, but a turn goes round them, so the bottom two change
    // order.
    CarryRound(mHolding, std::array{topLeft, topRight, bottomRight, bottomLeft});
    Puzzle::PlaySound(Game()->m_RotateSound);
    TweenTicket last;
    // mHolding has already turned, so each button glides to the place it now has.
    for (int place : places)
        last = Play(LocalMoveTo(mHolding[place]->Owner(), mPlaces[place], 0.5f));
    co_await last;
    CheckForCompletion();
}

void ButtonBlocks::CheckForCompletion() {
    for (int place = 0; const Ref<Button>& button : mHolding)
        if (button->Color != (place++ % 2 == 0 ? 1 : 0))
            return;
    Game()->Completed();
}

} // namespace Quarrow::KH2::Puzzles::CH5::PZ6::BriefCasePuzzle
