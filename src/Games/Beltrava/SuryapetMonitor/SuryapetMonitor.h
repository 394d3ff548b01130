#pragma once
// A monitor with a map on which radars hide. They show for a moment, and once more for each tap on the satellite. The player
// swipes a joystick to lead a marker from cell to cell past them, before a countdown has run out. Solved when the marker has
// reached the goal of the last level. Three screens come before the first one. "Suryapet-MonitorPuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Cell.h"
#include "Games/Mechanics/LevelRun.h"

namespace com::Quarrow::bx::SuryapetMonitorPuzzle {

enum class PuzzleState {
    INIT,
    RESET,
    PAUSE,
    RESUME,
    LOADING,
    SOS,
    TUTORIAL,
    TUTORIAL_JOYSTICK,
    LEVEL_START,
    LEVEL_COMPLETE,
    LEVEL_FAILED,
    ROCKET_LAUNCHED,
    SHOW_RADARS,
    SHUFFLE_RADARS,
    SKIP,
    COMPLETED
};

enum class Direction { NONE, LEFT, RIGHT, UP, DOWN };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

    void ResetGame() override; // restarts the attempt. The screens before the first attempt can't be reset

    LevelRun levels;

private:
    bool SetUp() override;
    void Solved() override { levels.StartOver(); }
};

class MonitorPart : public StateListener<PuzzleState> {
protected:
    static bool BeginsAttempt(PuzzleState state) { return state == PuzzleState::LEVEL_START || state == PuzzleState::RESET; }
    static bool EndsAttempt(PuzzleState state);
    LevelRun& Levels() const { return Owner()->GetAbove<PuzzleStateController>()->levels; }
    int Level() const { return Levels().Current(); }
};

// Makes one move for each swipe. Then it returns to its middle, and moves again only from there.
class Joystick : public MonitorPart, public DragHandler {
public:
    Ref<Object> REQUIRED(m_CenterStick); // its picture at rest; the others show it pushed
    Ref<Object> FIELD(m_LeftStick), FIELD(m_RightStick), FIELD(m_UpStick), FIELD(m_DownStick);
    Ref<Sprite> FIELD(m_NormalSprite), FIELD(m_DisabledSprite);
    float FIELD(m_MinDrag); // units
    Ref<SoundClip> FIELD(m_JoystickSound);
    Event<Direction> FIELD(onMove); // calls OnMove of the player and of the tutorial

private:
    void OnDrag(PointerEvent& event) override;
    void OnPuzzleStateChanged(PuzzleState state) override;

    void EnableStick(bool enable);
    Routine Move(Direction direction);
    void ShowStick(Direction direction);

    bool mIsLesson = false;
    RoutineTicket mMove; // until the stick is back in its middle
};

struct PlayerData {
    float FIELD(Size);                             // the scale of marker and goal
    Cell FIELD(GridSize);                          // columns and rows
    Vec2 FIELD(StartPosition), FIELD(EndPosition); // places in their parents' units
    Cell FIELD(StartGrid), FIELD(EndGrid);
    float FIELD(MoveDistance); // a cell's size
};

class Player : public MonitorPart {
public:
    Ref<SpriteRenderer> REQUIRED(m_DestinationPointer);
    std::vector<PlayerData> FIELD(m_PlayerData); // by level
    float FIELD(m_DestinationBlinkDuration, 0.75f);
    Event<Cell, Cell> FIELD(onMove); // the new cell and the old one, to OnPlayerMoved. Not raised at the goal

    void OnMove(Direction direction);

    const PlayerData& Data() const { return m_PlayerData.at(Level()); }
    Cell Grid() const { return mCell; }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetPlayer();
    void Completed();
    void SetShown(bool shown);

    Cell mCell;
    bool mIsActive = false;
    TweenTicket mDestinationBlink;
    SHOWN(mCell);
    SHOWN(mIsActive);
};

class Radar : public Component {
public:
    Vec2 FIELD(m_BasePosition); // the place of cell 0, 0
    float FIELD(m_MoveDistance);

    void UpdatePosition(Cell cell);

    Cell ActivePosition;
};

struct RadarData {
    Ref<Radar> FIELD(RadarPrefab);
};

struct RadarPosition {
    std::vector<Vec2> FIELD(Grids); // a radar's column and row each
};

struct LevelRadarPosition {
    std::vector<RadarPosition> FIELD(RadarPositions); // one of these is picked by chance for each attempt
};

class RadarSystem : public MonitorPart {
public:
    std::vector<RadarData> FIELD(m_RadarData);                    // by level
    float FIELD(m_RadarDisplayDuration, 1);                       // seconds
    std::vector<LevelRadarPosition> FIELD(m_LevelRadarPositions); // by level

    void OnPlayerMoved(Cell newCell, Cell oldCell);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void AddRadars();
    Routine UpdateRadars();
    void EnableRadars(bool enable);

    int mLastSet = -1;
    RoutineTicket mRadarUpdates;
};

// The countdown, and the satellite that shows the radars.
class RadarMoveTimer : public MonitorPart, public PointerClickHandler {
public:
    int FIELD(m_ResetTime, 30);               // seconds
    float FIELD(m_SatelliteInactiveTime, 15); // seconds until it can be tapped again
    Ref<Label> FIELD(m_TimerLabel);
    Ref<SpriteRenderer> FIELD(m_Satellite);
    Ref<Sprite> FIELD(m_SatelliteActive), FIELD(m_SatelliteDeactive);
    Ref<SpriteRenderer> FIELD(m_ProgressBar);
    Ref<Sprite> FIELD(m_ProgressBarActive), FIELD(m_ProgressBarDeactive);
    Ref<Collider> REQUIRED(m_Collider);
    Ref<SoundClip> FIELD(m_SoundTimer); // ten seconds before the end
    Ref<SoundClip> FIELD(m_SoundSatelliteClick);

private:
    void OnPointerClick(PointerEvent&) override;
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetTimer();
    void StopTimers();
    Routine CountDown();
    void ChargeSatellite(bool charged);

    bool mIsSatelliteActive = false;
    RoutineTicket mCountdown;
    TweenTicket mRecharge;
    SHOWN(mIsSatelliteActive);
};

// The map of each level, and what is shown between two attempts.
class LevelController : public MonitorPart, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(m_OverLay);
    float FIELD(m_FadeDuration);                   // seconds
    std::vector<Ref<Sprite>> FIELD(m_GridSprites); // by level
    std::vector<Ref<Object>> FIELD(m_Maps);        // by level
    Ref<Object> REQUIRED(m_LevelFailed);
    Ref<Object> FIELD(m_RadarSystemTriggeredMessage), FIELD(m_RadarLaunchedMessage);
    Ref<SoundClip> FIELD(m_SoundButtonClick);

    bool HasBegun() const { return mHasBegun; } // with the first level, after the screens

private:
    void OnPointerClick(PointerEvent&) override;
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetLevel();
    void ShowLevelFailed(bool isRocketLaunched);
    Routine StartLevel();

    bool mHasBegun = false;
};

} // namespace com::Quarrow::bx::SuryapetMonitorPuzzle
