/*
 * Leads the player through the screens before the first level, driven by the shared puzzle state.
 * A screen appears when its own state is raised; a tap, a full loading bar or a swipe then calls
 * TransitionToNextState, which fades to the next step or raises the next state. mIsWaiting joins
 * these ways: it is true only while a step waits to be left, so one step can't be left twice.
 */
#include "Screens.h"

namespace com::Quarrow::bx::SuryapetMonitorPuzzle {

using enum PuzzleState;

COMPONENT(StateHandler)
COMPONENT(LoadingStateHandler)
COMPONENT(SOSStateHandler)
COMPONENT(TutorialStateHandler, OnMove)
COMPONENT(TweenExt, Play, Stop, Pause, Resume, Restart)

static constexpr int cRadarStep = 1, cJoystickStep = 2, cRocketStep = 4; // steps of the tutorial

// ---- Any screen ----

void StateHandler::OnPuzzleStateChanged(PuzzleState state) {
    // Hiding comes first, so that a screen whose own state is among these begins again with step
    // 0.
    if (state == INIT || state == LOADING || state == SKIP)
        Hide();
    if (state == m_State)
        Show();
}

void StateHandler::Hide() {
    ShowAll(m_Steps, false);
    mIsWaiting = false;
    mCurrentStep = 0;
    TakeTaps(false);
}

void StateHandler::Show() {
    m_Steps[mCurrentStep]->SetActive(true);
    TakeTaps(true);
    mIsWaiting = true;
}

void StateHandler::TakeTaps(bool on) { SetTouchable(Owner()->Get<Collider>(), on); }

void StateHandler::OnPointerClick(PointerEvent&) {
    const bool isFading = TweensOf(m_OverLay).Exists(); // the second tap of a double tap would skip what nobody has read
    if (!isFading)
        TransitionToNextState();
}

void StateHandler::TransitionToNextState() {
    if (std::exchange(mIsWaiting, false))
        Schedule(GoOn());
}

Routine StateHandler::GoOn() {
    co_await Play(FadeTo(m_OverLay, 1, m_FadeDuration));
    m_Steps[mCurrentStep++]->SetActive(false);
    if (mCurrentStep < std::ssize(m_Steps)) {
        Show();
    } else {
        // mCurrentStep is now one past the end of m_Steps. Hide sets it back to 0 before the new
        // state can make a screen show itself.
        Hide();
        Raise(m_NextState);
    }
    Play(FadeTo(m_OverLay, 0, m_FadeDuration));
}

// ---- Loading ----

void LoadingStateHandler::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SKIP)
        Hide();
    else if (state == INIT || state == LOADING) {
        Hide();
        Show();
        Schedule(LoadingProgress());
    }
}

Routine LoadingStateHandler::LoadingProgress() {
    float width = 0;
    m_LoadingBar->_Size = {width, m_LoadingBar->DrawnSize().y};
    co_await Until([this] { return Game()->IsRunning(); });
    while (width < m_LoadingBarWidth) {
        co_await NextFrame();
        // With the defaults of 9.1 units and 10 units a second, the bar is full after about 0.91
        // seconds. The minimum keeps a long frame from drawing it too wide.
        width = std::min(width + m_LoadingSpeed * static_cast<float>(World::Current().FrameTime()), m_LoadingBarWidth);
        m_LoadingBar->_Size.x = width;
    }
    // If a tap has just set off the change, mIsWaiting is false and this does nothing.
    TransitionToNextState();
}

// ---- SOS ----

void SOSStateHandler::OnPointerClick(PointerEvent& event) {
    StateHandler::OnPointerClick(event);
    Puzzle::PlaySound(m_SoundButtonClick);
}

// ---- The tutorial ----

void TutorialStateHandler::Hide() {
    StateHandler::Hide();
    ShowAll({m_Grid, m_Radars, m_RocketLaunchWarning}, false);
}

void TutorialStateHandler::Show() {
    StateHandler::Show();
    SetShown(m_Grid, true);
    SetShown(m_Radars, mCurrentStep == cRadarStep || mCurrentStep > cJoystickStep);
    SetShown(m_RocketLaunchWarning, mCurrentStep == cRocketStep);
    // The step is read when the time is up: whoever has reached step 3 by then keeps the radars,
    // on step 1 or 2 they vanish.
    if (mCurrentStep == cRadarStep)
        After(m_RadarDisplayDuration, [this] { SetShown(m_Radars, mCurrentStep > cJoystickStep); });
    if (mCurrentStep == cJoystickStep) {
        // Only a swipe down or to the right leaves this step, by way of OnMove.
        TakeTaps(false);
        Raise(TUTORIAL_JOYSTICK);
    }
}

void TutorialStateHandler::OnMove(Direction direction) {
    const bool isLesson = mIsWaiting && mCurrentStep == cJoystickStep;
    if (!isLesson || (direction != Direction::DOWN && direction != Direction::RIGHT))
        return;
    SetShown(m_Tut_DownStep, direction == Direction::DOWN);
    SetShown(m_Tut_RightStep, direction == Direction::RIGHT);
    TransitionToNextState();
}

// ---- A pulse ----

void TweenExt::Enabled() {
    if (m_PlayOnAwake && !TweensOf(Owner()).Exists())
        Play();
}

void TweenExt::Play() {
    Component::Play(PunchScale(Owner(), m_Destination, m_Duration, {.aSecond = 0}, {.ease = m_EaseType, .loops = m_Loop}));
}

} // namespace com::Quarrow::bx::SuryapetMonitorPuzzle
