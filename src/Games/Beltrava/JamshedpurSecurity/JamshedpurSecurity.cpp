/*
 * Plays a chase in turns, in which the player, the guards and the lights answer to states raised
 * on the game. A step of the player reaches GuardController, which after a delay updates its own
 * record of the player's cell and lets each guard look for the figure. A guard that runs without
 * catching it raises GUARD_MOVED, and the player then waits before updating its buttons. A capture
 * raises PLAYER_CAUGHT, which leads to a restart after another delay. INIT and RESET put the
 * guards' cells back and can start the figure's own first step.
 */
#include "JamshedpurSecurity.h"

namespace com::quarrow::bx::JamshedpurSecurityEscapePuzzle {

using enum PuzzleState;

COMPONENT(PuzzleStateController)
COMPONENT(DirectionButton)
COMPONENT(Player, OnDirectionClicked)
COMPONENT(Guard)
COMPONENT(GuardController, OnPlayerMove)
COMPONENT(SearchLight)
COMPONENT(SearchLightController, OnPlayerMove)
COMPONENT_AS(PlayerCaughtIndicator, Escape::PlayerCaughtIndicator)

static constexpr double cDeadButtonsTime = 6;
static constexpr double cFirstStepDelay = 0.7;
static constexpr double cLightsBackDelay = 1;
static constexpr std::array<Cell, 4> cLooks = {{{-1, 0}, {1, 0}, {0, 1}, {0, -1}}};

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Jamshedpur-Securityescapepuzzle",
                       .nimbrelId = "Jamshedpur-SecurityEscapePuzzle",
                       .completion = cButtonsBackFirst}) {}

bool PuzzleStateController::SetUp() {
    mRules.hides = IsNimbrelGameMode() ? Buttons::None : Buttons::Close;
    // MoveOneBlockRight takes the button at index 1 without a check.
    if (FindOnBoard<Player>(*Owner())->m_DirectionButtons.size() < 2)
        return WrongData("m_DirectionButtons needs a second one, for the first step");
    return Escape::HasSearchPaths(*this);
}

void PuzzleStateController::Opened() {
    if (IsNimbrelGameMode())
        Schedule(KeepButtonsDead());
}

Routine PuzzleStateController::KeepButtonsDead() {
    Lock dead = DeadButtons();
    co_await Seconds(cDeadButtonsTime);
}

// ---- The player ----

bool DirectionButton::IsBlocked() const {
    const Vec2 area = Vec2(0.5f, 0.5f) * Owner()->Board()->WorldScale().x; // it may be closing, and shrink
    return !CollidersInBox(Owner()->Position(), area, 0, {m_ObstacleLayerMask}).empty();
}

std::vector<Ref<Escape::DirectionButton>> Player::Buttons() const {
    // A list of derived references doesn't convert to a list of base references, so it is built
    // anew, element by element.
    return {m_DirectionButtons.begin(), m_DirectionButtons.end()};
}

bool Player::CanStep(const Escape::DirectionButton& button) const { return !button.Get<DirectionButton>()->IsBlocked(); }

void Player::OnPuzzleStateChanged(PuzzleState state) {
    Escape::Player::OnPuzzleStateChanged(state);
    // The lock is kept in a member from the capture until the next INIT or RESET. There it passes
    // to the routine for the first step, or is released at the end of the block if no such step is
    // made.
    if (state == PLAYER_CAUGHT && Puzzle::IsNimbrelGameMode())
        mDeadButtons = Game()->DeadButtons();
    if (state == GUARD_MOVED)
        Schedule(WaitForGuards());
    if (state == INIT || state == RESET) {
        Puzzle::Lock deadButtons = std::move(mDeadButtons);
        if (state == INIT || !Game()->IsOpening()) // whoever plays it again makes the first step himself
            Schedule(MoveOneBlockRight(std::move(deadButtons)));
    }
}

// The lock comes by value, so it lives in the routine until the step has been raised. The inner
// block gives up busy earlier, before the raise.
Routine Player::MoveOneBlockRight([[maybe_unused]] Puzzle::Lock deadButtons) {
    {
        Puzzle::Lock busy = Game()->Busy();
        SetButtonsPale(true);
        co_await Until([this] { return Game()->IsRunning(); });
        co_await Seconds(cFirstStepDelay);
        SetButtonsPale(false);
    }
    const Ref<DirectionButton>& right = m_DirectionButtons[1];
    // The step goes out through the button's own event and with that button's direction, whichever
    // it is.
    right->m_OnKeyPressed.Raise(right->m_Direction);
}

// Each guard that runs raises GUARD_MOVED, so two running guards start two of these waits. The
// wait is the player's m_MoveDuration, not the guard's.
Routine Player::WaitForGuards() {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(m_MoveDuration);
    if (!Game()->IsSolved())
        UpdateMovement();
}

// ---- The guards ----

void Guard::Move(Cell player) {
    if (player == mCell) // the player has run into the guard
        return Game()->Raise(PLAYER_CAUGHT);
    // The first direction in the order of cLooks wins. A guard that sees nothing stays where it is
    // and raises no state.
    auto way = std::ranges::find_if(cLooks, [this](Cell direction) { return Sees(direction); });
    if (way != cLooks.end())
        MoveInDirection(*way, player);
}

bool Guard::Sees(Cell direction) const {
    // The sight is scaled with the board: 10 units at a scale of 0.5 reach 5 units in the world.
    const float sight = m_MapSize.x * Owner()->Board()->WorldScale().x;
    for (const RayHit& hit : CollidersAlong(Owner()->Position(), direction * Vec2(1, 1), sight)) {
        const std::string& name = hit.collider->Owner()->Name();
        // The first hit with a known name decides, so a wall listed before the player hides him.
        // Hits with other names are passed over.
        if (name == m_PlayerTag || std::ranges::count(m_ObstacleTags, name))
            return name == m_PlayerTag;
    }
    return false;
}

void Guard::MoveInDirection(Cell direction, Cell player) {
    // A guard at (2, 3) runs to (4, 3) if the player is at (5, 3). If he is at (3, 3), it takes
    // one step, as two would carry it past him.
    int steps = mCell + direction == player ? 1 : 2;
    Cell target = mCell + direction * steps;
    Play(LocalMoveTo(Owner(), Owner()->LocalPosition() + direction * steps * m_MoveUnit, m_MoveDuration));
    if (target == player)
        return Game()->Raise(PLAYER_CAUGHT);
    mCell = target;
    Game()->Raise(GUARD_MOVED);
}

void GuardController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        ResetGuards();
    else if (state == PLAYER_CAUGHT)
        After(m_PlayerCaughtDelay, [this] { Game()->Restart(); }); // a player who is caught on the goal has won by then
}

void GuardController::ResetGuards() {
    // The player's cell is known here only as this start plus the steps since, so it must be reset
    // together with the guards' cells, with which it is compared.
    mPlayersCell = m_PlayerStartGrid;
    for (const Ref<Guard>& guard : Owner()->GetAllBelow<Guard>())
        guard->ResetGuard();
}

// The delay lets the player arrive, so that the guards see it on its new cell.
void GuardController::OnPlayerMove(Cell step) {
    After(m_EnemyMoveDelay, [this, step] {
        mPlayersCell += step;
        for (const Ref<Guard>& guard : Owner()->GetAllBelow<Guard>())
            guard->Move(mPlayersCell);
    });
}

// ---- The searchlights ----

void SearchLight::ResetLight() {
    Escape::SearchLight::ResetLight();
    ShowLight();
}

// The index counts cells of the round, so m_Lights must be in the same order as the search path.
void SearchLight::ShowLight() { ShowOnly(m_Lights, static_cast<int>(mPathIndex)); }

void SearchLightController::OnPuzzleStateChanged(PuzzleState state) {
    Escape::SearchLightController::OnPuzzleStateChanged(state);
    if (state == SKIP || state == COMPLETED)
        After(cLightsBackDelay, [this] { ResetLights(); });
}

} // namespace com::quarrow::bx::JamshedpurSecurityEscapePuzzle
