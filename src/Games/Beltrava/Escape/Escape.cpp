/*
 * Moves a figure cell by cell past search lights that advance along their paths with each of its
 * steps. A button raises its direction when it is released; Player::Step moves the figure, and
 * SearchLightController::OnPlayerMove moves the lights and looks for a catch. Both count the
 * player's cell for themselves, so they need the same start and the same steps. Puzzle states link
 * the rest: INIT and RESET put everything back, and PLAYER_CAUGHT blocks input until then.
 */
#include "Escape.h"

namespace Games::Escape {

using enum PuzzleState;

INTERFACE(DirectionButton)
INTERFACE(Player)
INTERFACE(SearchLight)

bool HasSearchPaths(const Puzzle& puzzle) {
    // SearchLight::Move takes its index modulo the path's length, which must not be zero.
    for (const Ref<SearchLight>& light : puzzle.Owner()->GetAllBelow<SearchLight>())
        if (light->m_SearchPath.empty())
            return puzzle.WrongData("m_SearchPath of {} needs a cell or more", light->Owner()->Name());
    return true;
}

// ---- The buttons and the figure ----

void DirectionButton::OnPointerDown(PointerEvent&) {
    mIsPressed = mIsClickable && Game()->TakesInput();
    if (mIsPressed)
        Show(m_PressedSprite);
}

void DirectionButton::OnPointerUp(PointerEvent& event) {
    Show(m_NormalSprite);
    // The press is used up first, whether or not the release then counts.
    if (!std::exchange(mIsPressed, false) || event.forced || !Game()->TakesInput()) // a guard may have come meanwhile
        return;
    mIsClickable = false;
    After(m_ClickDelay, [this] { ResetButton(); });
    Puzzle::PlaySound(m_SoundClick);
    m_OnKeyPressed.Raise(m_Direction);
}

void DirectionButton::Show(const Ref<Sprite>& sprite) { SetPicture(Picture(), sprite); }

void DirectionButton::ShowPale(bool pale) {
    Ref<SpriteRenderer> picture = Picture();
    if (!picture)
        return;
    // The original alpha is kept once, so paling twice doesn't add up: 0.8 becomes 0.2, stays 0.2,
    // and returns to 0.8.
    if (!mAlpha)
        mAlpha = picture->_Color.a;
    picture->_Color.a = *mAlpha * (pale ? 0.25f : 1);
}

void Player::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        ResetPlayer();
    else if (state == PLAYER_CAUGHT)
        PlayerCaught();
    else if (state == SKIP || state == COMPLETED)
        Completed(state == SKIP);
}

void Player::ResetPlayer() {
    mCell = m_StartGrid;
    // Lets go of the lock that PlayerCaught took.
    mCaught = {};
    for (const Ref<DirectionButton>& button : Buttons())
        button->ResetButton();
    SetButtonsPale(false);
    UpdateMovement();
}

void Player::PlayerCaught() {
    // Kept in a member so that the lock outlasts this call and holds until ResetPlayer.
    mCaught = Game()->Busy();
    SetButtonsPale(true);
}

void Player::Completed(bool skip) {
    // After a normal win the figure has already walked there.
    if (skip)
        Owner()->SetLocalPosition(m_DestinationPosition);
    HideButtons();
}

Routine Player::Step(Cell step) {
    Puzzle::Lock busy = Game()->Busy();
    // The cell changes before the figure moves, but the buttons are updated only on arrival.
    mCell += step;
    co_await Play(LocalMoveTo(Owner(), Owner()->LocalPosition() + step * m_MoveUnit, m_MoveDuration));
    UpdateMovement();
    if (mCell != m_Destination)
        co_return;
    // The lock is still held, so no further step can start during this pause.
    co_await Seconds(m_MoveDuration);
    Raise(COMPLETED);
}

void Player::UpdateMovement() {
    for (const Ref<DirectionButton>& button : Buttons())
        button->Owner()->SetActive(CanStep(*button));
}

void Player::HideButtons() { ShowAll(Buttons(), false); }

void Player::SetButtonsPale(bool pale) {
    for (const Ref<DirectionButton>& button : Buttons())
        button->ShowPale(pale);
}

// ---- The lights ----

bool SearchLight::Move(Cell player) {
    // A path of three cells runs 0, 1, 2, 0; a light with a single cell stays where it is.
    mPathIndex = (mPathIndex + 1) % m_SearchPath.size();
    ShowLight();
    // Only the new cells are compared: a player and a light that change places pass each other
    // unnoticed.
    return m_SearchPath[mPathIndex] == player;
}

void SearchLightController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        ResetLights();
}

void SearchLightController::ResetLights() {
    // Has to equal the figure's m_StartGrid, or the lights would look for the player in the wrong
    // cell.
    mPlayersCell = m_PlayerStartGrid;
    for (const Ref<SearchLight>& light : Owner()->GetAllBelow<SearchLight>())
        light->ResetLight();
}

void SearchLightController::OnPlayerMove(Cell step) {
    mPlayersCell += step;
    bool isCaught = false;
    // The loop goes on after a catch, since every light has to take its step. PLAYER_CAUGHT is
    // raised for each light that catches, but isCaught leads to a single restart.
    for (const Ref<SearchLight>& light : Owner()->GetAllBelow<SearchLight>())
        if (light->Move(mPlayersCell)) {
            isCaught = true;
            Raise(PLAYER_CAUGHT);
        }
    if (isCaught)
        After(m_PlayerCaughtDelay, [this] { Game()->Restart(); }); // a player who is caught on the goal has won by then
}

void PlayerCaughtIndicator::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PLAYER_CAUGHT)
        After(m_ShowDelay, [this] {
            if (Game()->IsSolved()) // it was on the goal
                return;
            Puzzle::PlaySound(m_SoundCaught);
            SetShown(m_Indicator, true);
        });
    else if (state == RESET || state == SKIP || state == COMPLETED)
        SetShown(m_Indicator, false);
}

} // namespace Games::Escape
