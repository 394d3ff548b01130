/*
 * Moves what comes down the water, flies the bird between lanes and hands out pooled obstacles.
 * Launch resets an obstacle and starts its fade and growth as tweens; from then on Frame adds the
 * fall and sideways drift, and the height decides the drawing order and whether the boat can be
 * hit. Near the bottom an obstacle frees its lane for the bird, then fades out and goes back to
 * M_Manager. The bird decides from its own lane and the occupied flags, and a new flight first
 * ends the one before.
 */
#include "Games/Tavrenne/FoggyBoat/FoggyBoat.h"

namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame {

COMPONENT(Obstacle)
COMPONENT(BirdManager)
COMPONENT(ObstaclePool, initialize)

// ---- An obstacle: it comes down from the horizon, where y is about 2, and meets the boat between -2 and -5 ----

void Obstacle::Created() {
    // fadeIn brings every picture up from 0, so the shadow's own alpha has to be kept here to be
    // its goal.
    if (m_spriteShadow)
        mShadowAlpha = m_spriteShadow->_Color.a;
}

void Obstacle::Launch(int lane, int floats, float speed, Vec2 place) {
    // The obstacle may still be on the water. Its old growth and slide would go on pulling at the
    // new scale and place.
    TweensOf(Owner()).Kill();
    currentDir = lane;
    mFloatDirection = floats;
    mSpeed = speed;
    mCanHit = canRemove = true;
    Owner()->SetLocalPosition(place);
    // Comes after currentDir is set, which it reads for the side of a wreck and for mFirstLane.
    obsInitializing();
    Owner()->SetActive(true);
    fadeIn();
    Moveobstacle();
}

void Obstacle::obsInitializing() {
    Owner()->SetScale(initialScale);
    // A wreck in lane 2 is turned half round, so it reaches towards the middle from either side.
    // It gets no picture here and must be given m_mySprite, which SetOrder uses unchecked.
    if (obsState == obstacleState::wreck)
        Owner()->SetTilt({0, currentDir == 2 ? 180.0f : 0.0f});
    else if (!m_mySprite)
        m_mySprite = Picture();
    // ShowBand compares this with currentDir, to see whether the obstacle is still in the lane
    // that it blocked at its launch.
    mFirstLane = currentDir;
    mIsLevelled = false;
    SetOrder(9, 9);
    Area()->SetEnabled(false);
}

// Pictures that were not given are left out, so callers can use the result without checking for
// null.
std::vector<Ref<SpriteRenderer>> Obstacle::Pictures() const {
    std::vector<Ref<SpriteRenderer>> pictures = {m_mySprite, m_spriteShadow, m_rearSprite};
    std::erase(pictures, nullptr);
    return pictures;
}

void Obstacle::fadeIn() {
    for (const Ref<SpriteRenderer>& picture : Pictures()) {
        // Ends a FadeOut that is still under way. Its completion would take off the obstacle that
        // has just been launched.
        TweensOf(picture).Kill();
        picture->_Color.a = 0;
        Play(FadeTo(picture, picture == m_spriteShadow ? mShadowAlpha : 1, 1, {.id = cVoyage}));
    }
}

void Obstacle::Moveobstacle() { Play(ScaleTo(Owner(), m_scaleValue, m_ScaleTime, {.id = cVoyage})); }

// A second steer may begin before the first slide is over.
void Obstacle::Slide(float across) {
    // While a slide runs, the new goal is counted from the old goal and not from the present
    // place. From x 0, two steers of 2 end at 4, even if the second begins at x 1. One that floats
    // gets a second's worth of its drift on top; with mFloatDirection 0 that adds nothing.
    mSlidesTo = (mSlide.IsRunning() ? mSlidesTo : Owner()->LocalPosition().x) + across + m_floatSpeed * mFloatDirection;
    mSlide.Kill();
    mSlide = Play(LocalMoveXTo(Owner(), mSlidesTo, 0.75f, {.id = cVoyage}));
}

void Obstacle::FadeOut() {
    Area()->SetEnabled(false);
    // This also stops Frame from calling Drift, which would otherwise begin the fade anew in every
    // frame below -5. Fall goes on, so the obstacle sinks further while it fades.
    mCanHit = false;
    auto takeOff = [this] { Game()->M_Manager->SendObstacles(this); }; // unless it is launched again first
    for (const Ref<SpriteRenderer>& picture : Pictures())
        Play(FadeTo(picture, 0, 1, {.id = cVoyage, .complete = takeOff}));
}

void Obstacle::TakeOff() {
    Owner()->SetActive(false);
    Owner()->SetScale(initialScale);
}

void Obstacle::Frame() {
    if (!Game()->IsRunning() || Game()->M_Manager->StandsStill())
        return;
    const float time = World::Current().FrameTime();
    if (mCanHit)
        Drift(time);
    Fall(time);
    if (!WreckedParts.empty() && WreckedParts[0] && m_boatTilt && m_rearPart)
        Level();
    ShowBand();
}

void Obstacle::Drift(float time) {
    Vec2 place = Owner()->LocalPosition();
    // Testing for below 1 rather than for 0 also covers lanes outside 0 to 2, where a steer can
    // put an obstacle.
    if (obsState == obstacleState::idle && currentDir != 1)
        place.x += (currentDir < 1 ? -XMoveSpeed : XMoveSpeed) * time;
    Owner()->SetLocalPosition(place);
    if (place.y < -5)
        FadeOut();
}

void Obstacle::Fall(float time) {
    Vec2 place = Owner()->LocalPosition();
    // With mSpeed 1 it falls at about 0.64 units a second at y 2, 2.06 at -2 and 2.61 at -5. Above
    // y = 5.5 * mSpeed the sum turns negative and it would rise, so one that starts at 2 needs an
    // mSpeed over 0.36.
    place.y -= (mSpeed - place.y / 5.5f + (place.y <= -2 ? 0.7f : 0)) * time; // the nearer, the faster
    if (obsState == obstacleState::move)
        place.x += mFloatDirection * m_floatSpeed * time;
    Owner()->SetLocalPosition(place);
}

void Obstacle::Level() {
    // Down to -0.5 both parts are held at their angles in every frame. Below it the turns to 0
    // start once, since mIsLevelled then keeps later frames from starting them again.
    const bool isFar = Owner()->LocalPosition().y >= -0.5f;
    if (isFar) {
        m_boatTilt->SetLocalAngle(-47);
        m_rearPart->SetLocalAngle(41);
    } else if (!mIsLevelled)
        for (const Ref<Object>& part : {m_boatTilt, m_rearPart})
            Play(LocalTurnTo(part, 0, 0.75f, {.id = cVoyage}));
    mIsLevelled = !isFar;
}

void Obstacle::ShowBand() {
    const float y = Owner()->LocalPosition().y;
    // The boat can be hit only in this band. After a hit or a fade mCanHit is false, so the next
    // frame here switches the area off rather than on.
    if (y > -5 && y < -2) {
        SetOrder(11, 11);
        Area()->SetEnabled(mCanHit);
    } else if (y > -2 && y < -1)
        SetOrder(10, 11);
    // The exchange lets this happen once in a launch. If the obstacle has changed lanes since
    // then, the flag is left alone: it no longer speaks for this obstacle, and a lane outside 0 to
    // 2 would make birdPosAvailable throw.
    if (y > -5 && y < -4.5f && std::exchange(canRemove, false) && currentDir == mFirstLane)
        Game()->M_Manager->m_bird->birdPosAvailable(currentDir);
}

void Obstacle::SetOrder(int order, int rear) {
    m_mySprite->_Order = order;
    Engine::SetOrder(m_spriteShadow, order);
    Engine::SetOrder(m_rearSprite, rear);
}

void Obstacle::OnOverlapEnter(const Overlap& overlap) {
    Ref<Object> part = overlap.other->Owner();
    if (part->Tag() != "Player" || !mCanHit || !Game()->IsRunning())
        return;
    SetDrawn(part->Get<SpriteRenderer>(), true);
    // Cleared before the manager is told, so that another overlap with the same obstacle is not
    // counted as a second hit.
    mCanHit = false;
    Game()->M_Manager->PlayCollision(part->LocalPosition());
    Game()->M_Manager->SendObstacles(this);
}

// ---- The bird ----

static constexpr Vec2 cBirdsPlace = {0, 4};

void BirdManager::LayOut() {
    SetDrawn(m_bird, false);
    currentLocation = 1;
}

// The search goes upwards only. With the bird in a blocked lane 1 and lane 0 asked for but
// blocked, it goes to 2; asked for a blocked lane 2, it stays. A lost bird's lane does not count
// as occupied, so it stays too.
void BirdManager::moveTo(int lane) {
    if (!IsOccupied(currentLocation))
        return;
    for (; lane < cLanes; lane++)
        if (!IsOccupied(lane))
            return Fly(moveBird(lane));
}

void BirdManager::ShowFlying(bool flies) {
    SetDrawn(m_bird, flies);
    SetShown(m_skeletonAnimation, !flies);
    if (Ref<Animator> animator = Get<Animator>())
        animator->SetInt("bird", flies);
}

void BirdManager::Fly(Routine flight) {
    // Has to come before Schedule: it stops mFlight and kills the tweens of the owner, which would
    // end the new flight as well.
    setBirMovement();
    mFlight = Schedule(std::move(flight));
}

Routine BirdManager::moveBird(int lane) {
    // Worked out before currentLocation is overwritten. The bird leans by 15 towards a lower lane
    // and by -15 towards a higher one.
    const float angle = lane < currentLocation ? 15 : -15;
    // Set at the start of the flight, so that a call of moveTo in mid-air judges the lane where
    // the bird is going.
    currentLocation = lane;
    ShowFlying(true);
    Play(LocalTurnTo(Owner(), angle, 0.5f));
    co_await Play(LocalMoveXTo(Owner(), All_BirdPositions.at(lane).x, 0.75f));
    co_await Play(LocalTurnTo(Owner(), 0, 0.25f));
    ShowFlying(false);
}

// The boat steers. If that takes the bird out of all lanes, it is lost.
Routine BirdManager::ChangeLane(int lanes) {
    currentLocation += lanes;
    // All_BirdPositions needs five entries: lane 3 uses entry 3, on the right, and lane -1 uses
    // entry 4, on the left.
    const int place = currentLocation < 0 ? cLanes + 1 : currentLocation;
    co_await Play(LocalMoveXTo(Owner(), All_BirdPositions.at(place).x, 0.75f));
    if (IsLane(currentLocation))
        co_return;
    Game()->M_Manager->BirdFlewAway();
    // Both take slightly less than the fade of 2 seconds that is awaited, so they are over when
    // the wave is reported lost.
    Play(ScaleTo(Owner(), 0, 1.99f));
    Play(LocalMoveXTo(Owner(), 0, 1.99f));
    co_await Play(FadeTo(m_bird, 0, 2));
    Game()->M_Manager->BoatWrecked(PickMessage(Bird_Lost_Texts));
}

// A flight that is cut short does not reach its own last steps, so the picture and the angle are
// put right here.
void BirdManager::setBirMovement() {
    mFlight.Stop();
    TweensOf(Owner()).Kill();
    ShowFlying(false);
    Owner()->SetLocalAngle(0);
}

void BirdManager::FinalBirdMovement() {
    setBirMovement();
    Owner()->SetScale(1);
    m_bird->Owner()->SetLocalAngle(0);
    m_bird->Owner()->SetLocalPosition(cBirdsPlace);
}

void BirdManager::Return() {
    // The fade of a lost bird runs on m_bird. setBirMovement kills the tweens of the owner, and
    // this one would go on lowering the alpha.
    TweensOf(m_bird).Kill();
    setBirMovement();
    Owner()->SetActive(true);
    Owner()->SetLocalPosition(cBirdsPlace);
    Owner()->SetScale(0.7f);
    m_bird->_Color.a = 1;
    currentLocation = 1;
}

// ---- The pool ----

void ObstaclePool::initialize() {
    mPools.clear();
    int wrecks = 0;
    auto isWreck = [](const Ref<Object>& original) { return original->Get<Obstacle>()->obsState == obstacleState::wreck; };
    for (const Pool& pool : pools)
        for (int i = 0; i < pool.size; i++) {
            std::vector<Ref<Object>> fitting = pool.prefab;
            // At most two wrecks are made over all pools together. From then on they are struck
            // from a copy of the list, so the other prefabs fill the remaining places. A pool with
            // nothing but wrecks ends up smaller than its size.
            if (wrecks == 2)
                std::erase_if(fitting, isWreck);
            if (fitting.empty())
                break;
            Ref<Object> original = Random::Pick(fitting);
            wrecks += isWreck(original);
            Ref<Object> copy = original->Copy(m_Parent);
            copy->SetScale(original->Get<Obstacle>()->initialScale);
            copy->SetActive(false);
            enqueueToPool(pool.tag, copy);
        }
}

// Takes from the front while enqueueToPool adds at the back, so the one that has waited longest
// goes out first. It is not in the pool again until it is enqueued.
Ref<Object> ObstaclePool::spawnFromPool(const std::string& tag) {
    auto pool = mPools.find(tag);
    if (pool == mPools.end() || pool->second.empty()) {
        LogWarning("not working");
        return {};
    }
    Ref<Object> first = pool->second.front();
    pool->second.pop_front();
    first->SetActive(true);
    return first;
}

} // namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame
