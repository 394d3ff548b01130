/*
 * Plays the levels of the monitor by passing states between parts that don't call each other.
 * LEVEL_START or RESET begins an attempt, in which a swipe goes from the joystick to the player
 * and the new cell from there to the radars. The goal, a radar or the end of the countdown raises
 * a state that ends the attempt and stops the timers. After that, StartLevel fades out and raises
 * LEVEL_START again. The parts share one LevelRun, so what they look up by Level() has to agree in
 * length.
 */
#include "SuryapetMonitor.h"

namespace com::Quarrow::bx::SuryapetMonitorPuzzle {

using enum PuzzleState;

COMPONENT(PuzzleStateController)
COMPONENT(Joystick)
COMPONENT(Player, OnMove)
COMPONENT(Radar)
COMPONENT(RadarSystem, OnPlayerMoved)
COMPONENT(RadarMoveTimer)
COMPONENT(LevelController)

static constexpr double cStickBackDelay = 0.2;
static constexpr double cBeforeRadars = 0.1;
static constexpr int cWarningAt = 10;

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Suryapet-MonitorPuzzle", .resetsToStart = false, .pausesUnder = cAnyCover}, {.replay = {LOADING}}) {
}

bool PuzzleStateController::SetUp() {
    size_t count = Owner()->GetBelow<Player>()->m_PlayerData.size();
    Ref<RadarSystem> radars = Owner()->GetBelow<RadarSystem>();
    if (count == 0 || radars->m_RadarData.size() < count || radars->m_LevelRadarPositions.size() < count)
        return WrongData("the lists of player and radars need an entry for each level");
    // AddRadars draws one of these sets by chance and needs at least one to draw from. Entries
    // beyond the number of levels aren't looked at.
    if (std::ranges::any_of(radars->m_LevelRadarPositions | std::views::take(count),
                            [](const auto& level) { return level.RadarPositions.empty(); }))
        return WrongData("m_LevelRadarPositions has a level without radars to draw");
    return levels.SetUp(this, count, [] {}); // its parts show a level when an attempt begins
}

// HasBegun is false from INIT or LOADING until the first ResetLevel, so a reset during the screens
// is ignored.
void PuzzleStateController::ResetGame() {
    if (Owner()->GetBelow<LevelController>()->HasBegun())
        StateController::ResetGame();
}

// SHOW_RADARS isn't among these: a tap on the satellite leaves the attempt running.
bool MonitorPart::EndsAttempt(PuzzleState state) {
    return state == LOADING || state == LEVEL_COMPLETE || state == LEVEL_FAILED || state == ROCKET_LAUNCHED || state == SKIP ||
           state == COMPLETED;
}

// ---- The joystick ----

void Joystick::OnPuzzleStateChanged(PuzzleState state) {
    if (state == TUTORIAL_JOYSTICK || BeginsAttempt(state)) {
        mIsLesson = state == TUTORIAL_JOYSTICK;
        EnableStick(true);
        ShowStick(Direction::NONE);
    } else if (state == INIT || EndsAttempt(state))
        EnableStick(false);
    if (state == SKIP) // it has cancelled the stick's way back
        ShowStick(Direction::NONE);
}

void Joystick::EnableStick(bool enable) {
    SetPicture(m_CenterStick->GetBelow<SpriteRenderer>(true), enable ? m_NormalSprite : m_DisabledSprite);
    Area()->SetEnabled(enable);
}

// The longer axis of the way since the press decides, and a tie counts as vertical. With m_MinDrag
// at 0.5, a way of (0.3, -0.6) is long enough and gives DOWN. While mMove runs, further drag
// events are ignored, so one swipe makes one move.
void Joystick::OnDrag(PointerEvent& event) {
    Vec2 way = event.board - event.pressedBoard;
    if (mMove.IsRunning() || !Game()->TakesInput() || (std::abs(way.x) < m_MinDrag && std::abs(way.y) < m_MinDrag))
        return;
    using enum Direction;
    Direction direction = std::abs(way.x) > std::abs(way.y) ? (way.x > 0 ? RIGHT : LEFT) : (way.y > 0 ? UP : DOWN);
    mMove = Schedule(Move(direction));
}

Routine Joystick::Move(Direction direction) {
    Puzzle::PlaySound(m_JoystickSound);
    ShowStick(direction);
    // The lesson accepts only these two directions. After another one the stick stays enabled, so
    // that the player can try again.
    if (mIsLesson && (direction == Direction::DOWN || direction == Direction::RIGHT))
        EnableStick(false);
    onMove.Raise(direction);
    // The stick stays pushed while the finger is down. As mMove still runs, holding on doesn't
    // repeat the move.
    co_await Until([] { return !Pointer::Current().IsPressed(); });
    co_await Seconds(cStickBackDelay);
    ShowStick(Direction::NONE);
}

void Joystick::ShowStick(Direction direction) {
    m_CenterStick->SetActive(direction == Direction::NONE);
    SetShown(m_LeftStick, direction == Direction::LEFT);
    SetShown(m_RightStick, direction == Direction::RIGHT);
    SetShown(m_UpStick, direction == Direction::UP);
    SetShown(m_DownStick, direction == Direction::DOWN);
}

// ---- The marker and its goal ----

void Player::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == LOADING)
        SetShown(false);
    // For a skip the order of these steps matters: ResetPlayer shows the marker with the data of
    // the level and makes it active, the next step makes it inactive again, and Completed puts it
    // on the goal.
    if (BeginsAttempt(state) || state == SKIP)
        ResetPlayer();
    if (EndsAttempt(state))
        mIsActive = false;
    if (state == SKIP || state == COMPLETED)
        Completed();
}

void Player::SetShown(bool shown) {
    SetDrawn(Picture(), shown);
    SetDrawn(m_DestinationPointer, shown);
}

void Player::ResetPlayer() {
    mIsActive = true;
    mCell = Data().StartGrid;
    SetShown(true);
    for (const auto& [piece, place] :
         {std::pair(Owner(), Data().StartPosition), {m_DestinationPointer->Owner(), Data().EndPosition}}) {
        piece->SetLocalPosition(place);
        piece->SetScale(Data().Size);
    }
    // The old blink has to end before the alpha is set, or it would go on changing it beside the
    // new one. With the default of 0.75, a blink fades out in 0.675 seconds and back in 0.75.
    mDestinationBlink.Kill();
    m_DestinationPointer->_Color.a = 1;
    mDestinationBlink =
        Play(Sequence({.loops = -1})
                 .Append(FadeTo(m_DestinationPointer, 0, 0.9f * m_DestinationBlinkDuration, {.ease = Ease::Linear}))
                 .Append(FadeTo(m_DestinationPointer, 1, m_DestinationBlinkDuration, {.ease = Ease::Linear})));
}

void Player::Completed() {
    Owner()->SetLocalPosition(Data().EndPosition);
    mDestinationBlink.Kill();
    m_DestinationPointer->_Color.a = 1;
}

// The steps stand in the order of Direction: none, left, right, up, down. Rows count upwards.
static Cell StepOf(Direction direction) {
    static constexpr Cell cSteps[] = {{0, 0}, {-1, 0}, {1, 0}, {0, 1}, {0, -1}};
    return cSteps[static_cast<int>(direction)];
}

// A move out of the grid or outside an attempt is dropped: from cell (0, 0), LEFT would lead to
// (-1, 0), so nothing changes.
void Player::OnMove(Direction direction) {
    Cell step = StepOf(direction), from = mCell, to = from + step;
    if (!mIsActive || to.x < 0 || to.y < 0 || to.x >= Data().GridSize.x || to.y >= Data().GridSize.y)
        return;
    mCell = to;
    // The place is shifted by one cell and not computed from mCell, so StartPosition has to be the
    // place of StartGrid.
    Owner()->SetLocalPosition(Owner()->LocalPosition() + step * Vec2(Data().MoveDistance, Data().MoveDistance));
    // On the goal the radars aren't asked, since onMove isn't raised there.
    if (to != Data().EndGrid)
        onMove.Raise(to, from);
    else if (Levels().IsLast())
        Raise(COMPLETED);
    else {
        // The win is counted before the state is raised, because LEVEL_COMPLETE schedules
        // StartLevel, and its LEVEL_START builds the attempt for Level().
        Levels().Win(0);
        Raise(LEVEL_COMPLETE);
    }
}

// ---- The radars ----

void Radar::UpdatePosition(Cell cell) {
    // With m_MoveDistance at 0.5, cell (2, 3) lies at m_BasePosition + (1, 1.5). ActivePosition is
    // what OnPlayerMoved compares, so both are set together.
    ActivePosition = cell;
    Owner()->SetLocalPosition(m_BasePosition + cell * Vec2(m_MoveDistance, m_MoveDistance));
}

void RadarSystem::OnPuzzleStateChanged(PuzzleState state) {
    if (state == LOADING)
        EnableRadars(false);
    if (EndsAttempt(state))
        mRadarUpdates.Stop();
    if (BeginsAttempt(state))
        AddRadars();
    // The running display is stopped first. Otherwise a tap on the satellite half a second into it
    // would have the new display cut short by the end of the old one.
    if (BeginsAttempt(state) || state == SHOW_RADARS) {
        mRadarUpdates.Stop();
        mRadarUpdates = Schedule(UpdateRadars());
    }
}

// Never uses the same places as in the last attempt, if there are others.
void RadarSystem::AddRadars() {
    for (const Ref<Radar>& radar : Owner()->GetAllBelow<Radar>(true))
        radar->Owner()->Destroy();
    const std::vector<RadarPosition>& sets = m_LevelRadarPositions[Level()].RadarPositions;
    std::vector<int> choice;
    // With three sets and mLastSet at 1, the choice is 0 or 2. A single set stays in the list, or
    // there would be nothing to pick. At first mLastSet is -1, which excludes none.
    for (int set = 0; set < std::ssize(sets); set++)
        if (set != mLastSet || sets.size() == 1)
            choice.push_back(set);
    mLastSet = Random::Pick(choice);
    for (Vec2 grid : sets[mLastSet].Grids)
        Spawn(m_RadarData[Level()].RadarPrefab, Owner())->UpdatePosition({static_cast<int>(grid.x), static_cast<int>(grid.y)});
}

Routine RadarSystem::UpdateRadars() {
    EnableRadars(false);
    co_await Seconds(cBeforeRadars);
    EnableRadars(true);
    co_await Seconds(m_RadarDisplayDuration);
    EnableRadars(false);
}

// The radars are hidden for most of an attempt, so the search has to include inactive objects, or
// they couldn't be shown again.
void RadarSystem::EnableRadars(bool enable) { ShowAll(Owner()->GetAllBelow<Radar>(true), enable); }

void RadarSystem::OnPlayerMoved(Cell newCell, Cell) {
    for (const Ref<Radar>& radar : Owner()->GetAllBelow<Radar>(true))
        if (radar->ActivePosition == newCell) {
            // This state stops mRadarUpdates, so the radar shown after it stays visible and isn't
            // hidden by a display that was still running.
            Raise(LEVEL_FAILED);
            radar->Owner()->SetActive(true);
            return;
        }
}

// ---- The countdown and the satellite ----

void RadarMoveTimer::OnPuzzleStateChanged(PuzzleState state) {
    // The beginning of an attempt stops the timers too, because a reset can come while the
    // countdown of the old attempt runs.
    if (BeginsAttempt(state) || EndsAttempt(state))
        StopTimers();
    if (BeginsAttempt(state))
        ResetTimer();
    if (state == LOADING) {
        ChargeSatellite(true);
        SetText(m_TimerLabel, m_ResetTime);
    }
}

void RadarMoveTimer::StopTimers() {
    mCountdown.Stop();
    Game()->sounds.Stop(m_SoundTimer);
    // A recharge that ran on would drain the bar and charge the satellite in the middle of the
    // next attempt.
    mRecharge.Kill();
    m_Collider->SetEnabled(false);
}

void RadarMoveTimer::ResetTimer() {
    ChargeSatellite(true);
    m_Collider->SetEnabled(true);
    mCountdown = Schedule(CountDown());
}

// With 30 seconds the label shows 30 down to 1 for a second each, then 0 as the rocket starts. The
// sound begins when 10 is shown, so a countdown that starts below 10 has none.
Routine RadarMoveTimer::CountDown() {
    for (int left = m_ResetTime; left > 0; left--) {
        SetText(m_TimerLabel, left);
        if (left == cWarningAt)
            Game()->sounds.Play(m_SoundTimer);
        co_await Seconds(1);
    }
    SetText(m_TimerLabel, 0);
    Raise(ROCKET_LAUNCHED);
}

void RadarMoveTimer::ChargeSatellite(bool charged) {
    mIsSatelliteActive = charged;
    SetPicture(m_Satellite, charged ? m_SatelliteActive : m_SatelliteDeactive);
    SetPicture(m_ProgressBar, charged ? m_ProgressBarActive : m_ProgressBarDeactive);
    // The bar is filled at once in both cases: a used satellite begins with a full bar, which
    // OnPointerClick then lets run empty.
    Play(FillTo(m_ProgressBar, 1, 0));
}

void RadarMoveTimer::OnPointerClick(PointerEvent&) {
    if (!mIsSatelliteActive || !Game()->TakesInput())
        return;
    Puzzle::PlaySound(m_SoundSatelliteClick);
    ChargeSatellite(false);
    Raise(SHOW_RADARS);
    mRecharge = Play(
        FillTo(m_ProgressBar, 0, m_SatelliteInactiveTime, {.ease = Ease::Linear, .complete = [this] { ChargeSatellite(true); }}));
}

// ---- Levels ----

void LevelController::OnPuzzleStateChanged(PuzzleState state) {
    // LOADING takes the parts back to before the first level, RESET and LEVEL_START show the
    // current one. A completed level goes on by itself, a failed one waits for a tap on its
    // message.
    if (state == RESET || state == LOADING || state == SKIP)
        SetAlpha(m_OverLay, 0); // a fade may have been cut short
    if (state == INIT || state == LOADING) {
        mHasBegun = false;
        SetDrawn(Picture(), false);
        Levels().LayOut();
        ShowOnly(m_Maps, Level());
    } else if (BeginsAttempt(state) || state == SKIP)
        ResetLevel();
    else if (state == LEVEL_COMPLETE)
        Schedule(StartLevel());
    else if (state == LEVEL_FAILED || state == ROCKET_LAUNCHED)
        ShowLevelFailed(state == ROCKET_LAUNCHED);
}

void LevelController::ResetLevel() {
    mHasBegun = true;
    m_LevelFailed->SetActive(false);
    SetDrawn(Picture(), true);
    SetPicture(Picture(), EntryOf(m_GridSprites, Level()));
    ShowOnly(m_Maps, Level());
}

void LevelController::ShowLevelFailed(bool isRocketLaunched) {
    SetTouchable(Owner()->Get<Collider>(), true); // a screen on the same object may have switched it off
    m_LevelFailed->SetActive(true);
    SetShown(m_RadarSystemTriggeredMessage, !isRocketLaunched);
    SetShown(m_RadarLaunchedMessage, isRocketLaunched);
}

void LevelController::OnPointerClick(PointerEvent& event) {
    const bool isSwipe = event.screen != event.pressed; // by a player who hasn't seen yet that he has failed
    if (isSwipe || !m_LevelFailed->IsActiveSelf() || !Game()->TakesInput())
        return;
    // Hiding the message also makes the check above refuse a second tap, which would schedule
    // StartLevel twice.
    m_LevelFailed->SetActive(false);
    Puzzle::PlaySound(m_SoundButtonClick);
    Schedule(StartLevel());
}

Routine LevelController::StartLevel() {
    {
        // The lock lasts only for the fade. Its block ends before LEVEL_START is raised, and the
        // overlay clears while the attempt already runs.
        Puzzle::Lock busy = Game()->Busy();
        co_await Play(FadeTo(m_OverLay, 1, m_FadeDuration));
    }
    Raise(LEVEL_START);
    Play(FadeTo(m_OverLay, 0, m_FadeDuration));
}

} // namespace com::Quarrow::bx::SuryapetMonitorPuzzle
