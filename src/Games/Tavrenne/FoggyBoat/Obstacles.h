#pragma once
// What the boat meets in the fog, and the bird that shows it the way round. There are three lanes, 0 to 2, and the boat stays in
// the middle one: as it steers, everything else changes its lane.
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

#include <deque>

namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame {

class BoatMinGameManager;

static constexpr int cLanes = 3;
inline bool IsLane(int lane) { return lane >= 0 && lane < cLanes; }
static constexpr auto cVoyage = "voyage"; // the id of the tweens that a hit pauses

enum class obstacleState { idle, move, wreck }; // stays in its lane; floats across all; lies across the middle and one side

LocaleString PickMessage(const std::vector<LocaleString>& messages); // why the wave is lost

class Obstacle : public Piece<BoatMinGameManager>, public OverlapHandler {
public:
    obstacleState FIELD(obsState, obstacleState::idle);
    Ref<SpriteRenderer> FIELD(m_mySprite); // its own, unless given
    Ref<SpriteRenderer> FIELD(m_spriteShadow), FIELD(m_rearSprite);
    std::vector<Ref<Object>> FIELD(WreckedParts); // if there are any, the two below are tilted until it is near
    Ref<Object> FIELD(m_boatTilt), FIELD(m_rearPart);
    Vec2 FIELD(initialScale, {1, 1});
    float FIELD(m_scaleValue, 1.5f); // the scale to which it grows
    float FIELD(m_ScaleTime, 3);     // seconds in which it grows. Each wave has its own
    float FIELD(XMoveSpeed);         // units a second, outwards, in a lane at the side
    float FIELD(m_floatSpeed);       // units a second to the side

    void Launch(int lane, int floats, float speed, Vec2 place);
    void Slide(float across); // called as the boat steers
    void FadeOut();
    void TakeOff();

    int currentDir = 0; // its lane, which may lie beyond those three
    SHOWN(currentDir);
    bool canRemove = false; // it still blocks its lane

private:
    void Created() override;
    void Frame() override;
    void OnOverlapEnter(const Overlap& overlap) override;

    std::vector<Ref<SpriteRenderer>> Pictures() const;
    void obsInitializing();
    void fadeIn();
    void Moveobstacle();
    void Drift(float time);
    void Fall(float time);
    void Level();
    void ShowBand();
    void SetOrder(int order, int rear);

    int mFloatDirection = 0, mFirstLane = 0;
    float mSpeed = 0, mShadowAlpha = 1;
    bool mCanHit = false, mIsLevelled = false;
    float mSlidesTo = 0;
    TweenTicket mSlide;
};

class BirdManager : public Piece<BoatMinGameManager> {
public:
    Ref<SpriteRenderer> REQUIRED(m_bird);   // the bird while it flies sideways
    Ref<Object> FIELD(m_skeletonAnimation); // the bird at all other times
    // For each lane, then to the right and to the left of them all. Only x counts.
    std::vector<Vec2> FIELD(All_BirdPositions);
    std::vector<LocaleString> FIELD(Bird_Lost_Texts);

    void LayOut();
    void moveTo(int lane); // takes the first free lane from this one on. Does nothing while its own lane is free
    void moveBoatRelative(int lanes) { Fly(ChangeLane(lanes)); }
    void setBirMovement(); // ends its flight
    void FinalBirdMovement();
    void Return(); // returns to the middle, for another try

    bool IsOccupied(int lane) const { return IsLane(lane) && mOccupiedLanes[lane]; }
    void Occupy(int lane) { mOccupiedLanes.at(lane) = true; }
    void birdPosAvailable(int lane) { mOccupiedLanes.at(lane) = false; }
    void resetbirdFreeArea() { mOccupiedLanes = {}; }

    int currentLocation = 1; // its lane; below 0 or above 2 it is lost
    SHOWN(currentLocation);

private:
    void Fly(Routine flight);
    Routine moveBird(int lane);
    Routine ChangeLane(int lanes);
    void ShowFlying(bool flies);

    std::array<bool, cLanes> mOccupiedLanes = {};
    RoutineTicket mFlight;
};

struct Pool {
    std::string FIELD(tag);
    std::vector<Ref<Object>> FIELD(prefab); // each with an Obstacle
    int FIELD(size);
};

// Obstacles to take from and to give back, by tag. The boat's own don't come from here.
class ObstaclePool : public Component {
public:
    std::vector<Pool> FIELD(pools);
    Ref<Object> FIELD(m_Parent); // the parent of the obstacles that are made

    void initialize();
    Ref<Object> spawnFromPool(const std::string& tag); // none for an unknown tag, or when all are out
    void enqueueToPool(const std::string& tag, Ref<Object> object) { mPools[tag].push_back(object); }

private:
    std::map<std::string, std::deque<Ref<Object>>> mPools;
};

} // namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame
