#pragma once
// A boat in the fog, in three waves of obstacles. A bird flies ahead over the free lane, and the player steers after it with two
// buttons. Three hits wreck the boat, and a bird that gets out of sight is lost: then the wave begins again. Solved when the ship
// that waits beyond the fog is reached, and the talk there is over.
// The id is content's.
#include "Flow/Block.h"
#include "Games/Mechanics/HealthBar.h"
#include "Games/Mechanics/RetryOffer.h"
#include "Games/Tavrenne/FoggyBoat/Obstacles.h"

namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame {

class ObstaclesManager;

class BoatMinGameManager : public Puzzle {
public:
    Ref<ObstaclesManager> REQUIRED(M_Manager);
    Ref<Object> FIELD(m_particleEffect); // off once it is solved
    Ref<Particles> FIELD(m_fog);         // off on a device with little memory

    BoatMinGameManager();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void Ready() override;
    void ShowSolved() override;
    void Solved() override;
};

struct ObstacleObject {
    Ref<Obstacle> REQUIRED(obstaclePrefab);
    int FIELD(PrefabCount); // the second wave gets two of this kind, less this number
};

struct ObstacleType {
    Vec2 FIELD(M_spawnLocation); // where obstacles appear in the lane with this entry's number
    int FIELD(SpawnDirection);   // the lane of the next obstacle, when chance draws this entry
};

class RetryBoatGame : public Piece<BoatMinGameManager>, public PointerDownHandler {
private:
    void OnPointerDown(PointerEvent&) override;
};

class ObstaclesManager : public Piece<BoatMinGameManager> {
public:
    Ref<BirdManager> REQUIRED(m_bird);
    Ref<Object> FIELD(Ui);
    Ref<Label> REQUIRED(text); // shows the countdown and the banner of each wave
    LocaleString FIELD(Wave_Texts);
    std::vector<std::string> FIELD(waves); // what follows that word
    int FIELD(countdown, 3);               // counted down before the first voyage only

    // By wave.
    std::vector<float> FIELD(YSpeed), FIELD(m_ScaleTime); // the speed and the growth of the obstacles
    std::vector<float> FIELD(m_SpawnTime);                // seconds between two
    std::vector<int> FIELD(m_levelObstacleLimits);        // the number of the last obstacle, counted from 0

    // Seven obstacles or more in each. The seventh is a wreck.
    std::vector<ObstacleObject> FIELD(ObstacleHolder); // used for the first two waves. The sixth floats
    std::vector<Ref<Obstacle>> FIELD(Prefabs);         // used for the third wave. The fifth floats
    std::vector<ObstacleType> FIELD(M_SpawnLocations);

    Ref<Object> FIELD(M_normalBoat), FIELD(m_wreckedBoat);
    std::vector<Ref<SpriteRenderer>> FIELD(M_WreckImages); // the marks that hits leave
    Ref<Object> REQUIRED(m_hitBar);
    Ref<SpriteRenderer> FIELD(m_CollisionImage);
    Ref<Object> FIELD(m_lefthand), FIELD(m_rightHand);
    Ref<RetryBoatGame> REQUIRED(RetryOverlay);
    Ref<Label> FIELD(m_retryText);
    std::vector<LocaleString> FIELD(Boat_Wrecked_Texts);

    Ref<SpriteRenderer> REQUIRED(m_targetship);
    Ref<Object> FIELD(m_FinalBird);
    Ref<SpriteRenderer> FIELD(FinalStageFog), FIELD(FinalStageFog1), FIELD(FinalStageFog2);
    Ref<SpriteRenderer> FIELD(squareFog);
    Ref<Flow::Block> FIELD(m_initialDialogues); // calls CountDown at its end
    Ref<Flow::Block> FIELD(m_finalDialogue);    // calls Completed at its end

    Ref<SoundClip> FIELD(m_boatEngineSound), FIELD(m_WaveSOund); // sounds that loop
    Ref<SoundClip> FIELD(m_CrashSound), FIELD(m_turnSound), FIELD(m_tapSound), FIELD(m_failedSound), FIELD(m_puddleSound);

    bool HasAllData() const;
    void MakeObstacles();
    void LayOut();
    void Begin(); // called at each opening

    // ---- What content calls ----
    void playInitialDialog();
    void CountDown();
    void PlayWave();
    void PlaySound();
    void PauseSound() { Game()->sounds.SetPaused(true); }
    void StopSound();
    void skipToLast();

    // ---- Steering ----
    bool TakesSteering() const { return mPhase == Phase::Sailing && !mIsSteering && Game()->TakesInput(); }
    SHOWN(TakesSteering);
    void Steer(Routine steer);
    Routine moveObstacleSideWays(float moveVal);
    void EndSteering() { mIsSteering = false; }
    bool IsWrecked() const { return mPhase == Phase::Wrecked; }
    bool HasArrived() const { return mPhase == Phase::Arriving; }
    int Wave() const { return mWave; } // 3 once all are over

    // ---- Hits and failures ----
    void PlayCollision(Vec2 place);
    bool StandsStill() const { return mFlash.IsRunning(); } // after a hit
    void SendObstacles(Ref<Obstacle> obstacle);
    void BirdFlewAway() { Fail(); } // its message follows when the bird is out of sight
    void BoatWrecked(const LocaleString& message);
    void Retry();
    void ShowMessage();

private:
    enum class Phase { Waiting, Sailing, Wrecked, Arriving };

    // ---- The voyage ----
    void Depart(Routine voyage);
    Routine RunCountDown();
    Routine Sail();
    Routine ShowBanner();
    Routine Flash();
    Routine EndPoint();
    TweenTicket BringShip();
    void FadeFog(float alpha, float seconds, float secondsOfOthers);

    // ---- What comes in each wave: see Waves.cpp ----
    void SpawnWave1();
    void SpawnWave2Obstacles();
    void SpawnWave3Obstacles();
    void Make(int wave, Ref<Obstacle> original);
    void SpawnObj();
    void SpawningObstacle(int lane);
    int DrawLane(const Obstacle& obstacle);
    void Launch(Ref<Obstacle> obstacle, int lane, int floats);
    void GuideBird(const Obstacle& obstacle);
    void GuideBirdTo(int lane);

    // ---- Steering, hits and failures ----
    void ShiftLane(Obstacle& obstacle, int lanes);
    void Halt(); // all that goes on
    void Fail();
    void ClearWater();
    void ResetLevel();

    Phase mPhase = Phase::Waiting;
    SHOWN(mPhase);
    int mWave = 0, mObstacleNumber = 0;
    SHOWN(mWave);
    int mLastLane = 0, mLastDrawn = 0; // the latter in M_SpawnLocations
    int mCompanionsInMiddle = 0, mNextCompanion = 0;
    bool mIsSteering = false, mIsBoatMoving = false, mIsBirdWaiting = false;
    std::array<std::vector<Ref<Obstacle>>, 3> mObstacles; // by wave
    std::vector<Ref<Obstacle>> mActiveObstacles;          // in the order in which they came
    HealthBar mHealth;
    RetryOffer mRetry;
    LocaleString mMessage; // why it is lost
    Vec2 mShipsPlace, mShipsScale;
    RoutineTicket mVoyage, mSteer, mFlash;
};

// A steering button.
class BoatMovement : public Piece<BoatMinGameManager>, public PointerDownHandler {
public:
    bool FIELD(isRight);
    float FIELD(xMov);  // units by which everything slides
    int FIELD(birdDir); // how many lanes the bird changes
    Ref<Object> FIELD(SteeringWheel), FIELD(m_Boat);
    float FIELD(steeringangle), FIELD(BoatAngle); // degrees
    Ref<Object> FIELD(m_glow);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine moveDir(float way);
    void Straighten();
};

// Two sheets of waves that come nearer in turn.
class WaterParallex : public Piece<BoatMinGameManager> {
public:
    Ref<SpriteRenderer> FIELD(m_water1), FIELD(m_water2); // one alone lies still
    float FIELD(speed, 0.5f);                             // units a second
    int FIELD(spriteOrder1, 2), FIELD(spriteorder2, 3);

private:
    void Created() override;
    void Frame() override;
    void Scroll(SpriteRenderer& sheet, SpriteRenderer& other, float time) const;
};

} // namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame
