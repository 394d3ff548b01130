#include "JammuTerraceEscape.h"

namespace com::quarrow::bx::JammuTerraceEscapePuzzle {

using enum PuzzleState;

COMPONENT(PuzzleStateController)
COMPONENT(DirectionButton)
COMPONENT(Player, OnDirectionClicked)
COMPONENT(SearchLight)
COMPONENT(SearchLightController, OnPlayerMove)
COMPONENT(PlayerCaughtIndicator)

PuzzleStateController::PuzzleStateController()
    : StateController(
          {.id = "Jammu-Terraceescapepuzzle", .nimbrelId = "Jammu-TerraceEscapePuzzle", .completion = cButtonsBackFirst}) {}

bool PuzzleStateController::SetUp() {
    for (const Ref<SearchLight>& light : Owner()->GetAllBelow<SearchLight>())
        if (light->m_SearchPath.empty())
            return WrongData("m_SearchPath of {} needs a cell or more", light->Owner()->Name());
    mRules.hides = IsNimbrelGameMode() ? Buttons::None : Buttons::Close;
    return true;
}

// ---- The buttons and the token ----

void DirectionButton::OnPointerDown(PointerEvent&) {
    m_PointerPressed = m_Clickable && Game()->TakesInput();
    if (m_PointerPressed)
        Get<SpriteRenderer>()->_Sprite = m_PressedSprite;
}

void DirectionButton::OnPointerUp(PointerEvent& event) {
    Get<SpriteRenderer>()->_Sprite = m_NormalSprite;
    if (!std::exchange(m_PointerPressed, false) || event.forced)
        return;
    m_Clickable = false;
    After(m_ClickDelay, [this] { ResetButton(); });
    Puzzle::PlaySound(m_SoundClick);
    m_OnKeyPressed.Raise(m_Direction);
}

void Player::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        ResetPlayer(state == INIT);
    else if (state == PLAYER_CAUGHT)
        PlayerCaught();
    else if (state == SKIP || state == COMPLETED)
        Completed(state == SKIP);
}

void Player::ResetPlayer(bool initialize) {
    if (initialize)
        m_StartPosition = Owner()->LocalPosition();
    Owner()->SetLocalPosition(m_StartPosition);
    m_CurrentGrid = m_StartGrid;
    mCaught = {};
    for (const Ref<DirectionButton>& button : directionButtons)
        button->ResetButton();
    SetButtonsAlpha(1);
    UpdateMovement();
}

// The buttons stay until the reset, but pale, since they don't answer.
void Player::PlayerCaught() {
    mCaught = Game()->Busy();
    SetButtonsAlpha(0.25f);
}

void Player::Completed(bool skip) {
    if (skip)
        Owner()->SetLocalPosition(m_DestinationPosition);
    HideButtons();
}

Routine Player::Step(Cell step) {
    Puzzle::Lock busy = Game()->Busy();
    HideButtons();
    m_CurrentGrid += step;
    co_await Play(LocalMoveTo(Owner(), Owner()->LocalPosition() + step * m_MoveUnit, m_MoveDuration));
    UpdateMovement();
    if (m_CurrentGrid != m_Destination)
        co_return;
    co_await Seconds(m_MoveDuration);
    Raise(COMPLETED);
}

// No step leads back into column 0, or into the far corner.
bool Player::CanStep(Cell step) const {
    Cell to = m_CurrentGrid + step, corner = m_GridSize - Cell{1, 1};
    return (to.x >= 1 || step.x >= 0) && to.y >= 0 && to.x <= corner.x && to.y <= corner.y && to != corner;
}

void Player::UpdateMovement() {
    for (const Ref<DirectionButton>& button : directionButtons)
        button->Owner()->SetActive(CanStep(button->m_Direction));
}

void Player::HideButtons() {
    for (const Ref<DirectionButton>& button : directionButtons)
        button->Owner()->SetActive(false);
}

void Player::SetButtonsAlpha(float alpha) {
    for (const Ref<DirectionButton>& button : directionButtons)
        button->Get<SpriteRenderer>()->_Color.a = alpha;
}

// ---- The lights ----

void SearchLight::ResetLight(bool initialize) {
    if (initialize)
        m_StartPosition = Owner()->LocalPosition();
    Owner()->SetLocalPosition(m_StartPosition);
    m_CurrentIndex = 0;
}

bool SearchLight::Move(Cell player) {
    m_CurrentIndex = (m_CurrentIndex + 1) % m_SearchPath.size();
    Cell cell = m_SearchPath[m_CurrentIndex];
    Play(LocalMoveTo(Owner(), m_StartPosition + (cell - m_SearchPath[0]) * m_MoveUnit, m_MoveDuration));
    return cell == player;
}

void SearchLightController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        ResetLights(state == INIT);
}

void SearchLightController::ResetLights(bool initialize) {
    m_PlayerCurrentGrid = m_PlayerStartGrid;
    for (const Ref<SearchLight>& light : Owner()->GetAllBelow<SearchLight>())
        light->ResetLight(initialize);
}

void SearchLightController::OnPlayerMove(Cell step) {
    m_PlayerCurrentGrid += step;
    bool isCaught = false;
    for (const Ref<SearchLight>& light : Owner()->GetAllBelow<SearchLight>())
        if (light->Move(m_PlayerCurrentGrid)) {
            isCaught = true;
            Raise(PLAYER_CAUGHT);
        }
    if (isCaught)
        After(m_PlayerCaughtDelay, [this] { Game()->Restart(); }); // too late for one who is caught on the goal
}

void PlayerCaughtIndicator::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PLAYER_CAUGHT)
        After(m_ShowDelay, [this] {
            Puzzle::PlaySound(m_SoundCaught);
            m_Indicator->SetActive(true);
        });
    else if (state == RESET || state == SKIP || state == COMPLETED)
        m_Indicator->SetActive(false);
}

} // namespace com::quarrow::bx::JammuTerraceEscapePuzzle
