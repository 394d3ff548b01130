/*
 * Adapts the shared Escape game to a terrace whose lights glide from cell to cell. The classes
 * here add the limits of the grid, hide the buttons at each step and work out where a light moves;
 * the rest is left to their bases.
 */
#include "JammuTerraceEscape.h"

namespace com::quarrow::bx::JammuTerraceEscapePuzzle {

COMPONENT(PuzzleStateController)
COMPONENT_AS(DirectionButton, Escape::DirectionButton)
COMPONENT(Player, OnDirectionClicked)
COMPONENT(SearchLight)
COMPONENT_AS(SearchLightController, Escape::SearchLightController, OnPlayerMove)
COMPONENT_AS(PlayerCaughtIndicator, Escape::PlayerCaughtIndicator)

PuzzleStateController::PuzzleStateController()
    : StateController(
          {.id = "Jammu-Terraceescapepuzzle", .nimbrelId = "Jammu-TerraceEscapePuzzle", .completion = cButtonsBackFirst}) {}

bool PuzzleStateController::SetUp() {
    mRules.hides = IsNimbrelGameMode() ? Buttons::None : Buttons::Close;
    return Escape::HasSearchPaths(*this);
}

void Player::OnDirectionClicked(Cell step) {
    HideButtons();
    Escape::Player::OnDirectionClicked(step);
}

// No step leads back into column 0, or into the far corner.
bool Player::CanStep(const Escape::DirectionButton& button) const {
    // On a grid of 5 by 4 the corner is (4, 3). From (1, 0) a step to the left is refused, but
    // from (0, 0) the step (0, 1) is allowed, as it only moves along column 0.
    Cell step = button.m_Direction, to = mCell + step, corner = m_GridSize - Cell{1, 1};
    return (to.x >= 1 || step.x >= 0) && to.y >= 0 && to.x <= corner.x && to.y <= corner.y && to != corner;
}

void SearchLight::ResetLight() {
    Escape::SearchLight::ResetLight();
    mStartPosition = Owner()->LocalPosition();
}

void SearchLight::ShowLight() {
    // Each place is measured from the start, not from the last place, so an unfinished glide adds
    // no error.
    Vec2 place = mStartPosition + (m_SearchPath[mPathIndex] - m_SearchPath[0]) * m_MoveUnit;
    Play(LocalMoveTo(Owner(), place, m_MoveDuration));
}

} // namespace com::quarrow::bx::JammuTerraceEscapePuzzle
