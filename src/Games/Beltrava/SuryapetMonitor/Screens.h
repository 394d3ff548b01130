#pragma once
#include "SuryapetMonitor.h"

namespace com::Quarrow::bx::SuryapetMonitorPuzzle {

// A screen with steps. A tap shows the next step, and after the last one it raises the next state.
class StateHandler : public MonitorPart, public PointerClickHandler {
public:
    std::vector<Ref<Object>> REQUIRED(m_Steps);
    PuzzleState FIELD(m_State); // the state in which it begins
    PuzzleState FIELD(m_NextState);
    Ref<SpriteRenderer> FIELD(m_OverLay);
    float FIELD(m_FadeDuration, 0.25f); // seconds, before and after each change

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerClick(PointerEvent&) override;

    virtual void Hide();
    virtual void Show();
    void TransitionToNextState(); // goes on to the next step or state. Does nothing if it is on its way already

    void TakeTaps(bool on); // by its own collider, if it has one

    int mCurrentStep = 0;
    bool mIsWaiting = false; // this step is shown, until the player or the loading bar goes on

private:
    Routine GoOn();
};

// Also goes on by itself when its bar is full.
class LoadingStateHandler : public StateHandler {
public:
    Ref<SpriteRenderer> REQUIRED(m_LoadingBar);
    float FIELD(m_LoadingBarWidth, 9.1f); // units
    float FIELD(m_LoadingSpeed, 10);      // units a second

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    Routine LoadingProgress();
};

class SOSStateHandler : public StateHandler {
public:
    Ref<SoundClip> FIELD(m_SoundButtonClick);

private:
    void OnPointerClick(PointerEvent& event) override;
};

// Explains the map and its radars, lets the player try a swipe, and warns of the rocket.
class TutorialStateHandler : public StateHandler {
public:
    Ref<Object> FIELD(m_Grid), FIELD(m_Radars);
    Ref<Object> FIELD(m_Tut_RightStep), FIELD(m_Tut_DownStep); // show what a swipe in this direction does
    Ref<Object> FIELD(m_RocketLaunchWarning);
    float FIELD(m_RadarDisplayDuration, 2); // seconds

    void OnMove(Direction direction);

private:
    void Hide() override;
    void Show() override;
};

// Lets its object swell and shrink back. After a reset, this begins again when the object is shown the next time.
class TweenExt : public Component {
public:
    bool FIELD(m_PlayOnAwake, true);
    float FIELD(m_Duration);
    Vec2 FIELD(m_Destination); // by how much
    Ease FIELD(m_EaseType);
    int FIELD(m_Loop); // -1: endless

    void Play();
    void Stop() { TweensOf(Owner()).Kill(); }
    void Pause() { TweensOf(Owner()).Pause(); }
    void Resume() { TweensOf(Owner()).Resume(); }
    void Restart() { TweensOf(Owner()).Restart(); }

private:
    void Enabled() override;
};

} // namespace com::Quarrow::bx::SuryapetMonitorPuzzle
