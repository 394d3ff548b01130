#include "Briefcase.h"

#include "Games/Mechanics/CarryRound.h"

namespace Quarrow::KH2::Puzzles::CH5::PZ6::BriefCasePuzzle {

COMPONENT(Button)
COMPONENT(ButtonRotate)
COMPONENT(ButtonBlocks)
COMPONENT(BreifcasePuzzleManager)

constexpr size_t cPlaces = 18;

void ButtonRotate::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->m_BlockManager->MoveBlock(M_blocksId));
}

bool ButtonBlocks::InitialeGame() {
    std::vector<int> targets;
    for (const Ref<Button>& button : m_Buttons) {
        targets.push_back(button->TargetId);
        mPlaces.push_back(button->Owner()->LocalPosition());
    }
    if (!IsPermutation(targets, cPlaces))
        return Game()->WrongData("m_Buttons needs {} buttons, each with a TargetId of its own", cPlaces);
    for (const Ref<ButtonRotate>& knob : Game()->Owner()->GetAllBelow<ButtonRotate>(true))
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
    std::ranges::sort(sorted, {}, &Button::TargetId);
    Put(sorted);
}

Routine ButtonBlocks::MoveBlock(std::array<int, 4> places) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    auto [topLeft, topRight, bottomLeft, bottomRight] = places;
    CarryRound(mHolding, std::array{topLeft, topRight, bottomRight, bottomLeft});
    Puzzle::PlaySound(Game()->m_RotateSound);
    TweenTicket last;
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
