/*
 * Runs the voyage as a chain of routines: Begin starts the talk, CountDown or PlayWave enters
 * through Depart, Sail sends out the waves, and EndPoint brings the ship. The chain is held in
 * mVoyage, while a turn of the wheel runs in mSteer and the effect of a hit in mFlash; both can
 * pause the voyage. mPhase decides whether steering is taken and whether a voyage may start. mWave
 * outlives a failure, so a retry or a new opening repeats the wave that was lost. Whoever resets
 * the level has to stop the routines first, as Halt does.
 */
#include "Games/Tavrenne/FoggyBoat/FoggyBoat.h"

#include "Engine/Device/Device.h"
#include "Games/Mechanics/Countdown.h"

namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame {

COMPONENT(BoatMinGameManager, Completed)
COMPONENT(ObstaclesManager, playInitialDialog, CountDown, PlayWave, PlaySound, PauseSound, StopSound, skipToLast)
COMPONENT(BoatMovement)
COMPONENT(RetryBoatGame)
COMPONENT(WaterParallex)

static constexpr int cWaves = 3;
// Three hits are enough: a full bar of 1 falls to 0.67, 0.34 and 0.01, and Flash wrecks the boat
// once less than one more hit is left.
static constexpr float cHit = 0.33f; // a part of the boat's health

// ---- What the host calls ----

BoatMinGameManager::BoatMinGameManager()
    : Puzzle({.completion = {Announce::CompletedAfterDelay},
              .hides = Buttons::Both,
              .resets = false,
              .skipCompletes = false,
              .pausesUnder = cAnyCover}) {}

bool BoatMinGameManager::SetUp() {
    if (Device::Current().Memory() <= 4096)
        SetShown(m_fog, false);
    // Sail and ShowBanner index these lists by wave without a check of their own, so a list that
    // is too short has to be refused here.
    if (!M_Manager->HasAllData())
        return WrongData("it needs three waves with their obstacles and lanes, and five All_BirdPositions");
    if (!std::ranges::all_of(M_Manager->M_SpawnLocations, IsLane, &ObstacleType::SpawnDirection))
        return WrongData("each SpawnDirection of M_SpawnLocations has to be a lane from 0 to {}", cLanes - 1);
    M_Manager->MakeObstacles();
    return true;
}

void BoatMinGameManager::LayOut() { M_Manager->LayOut(); }
void BoatMinGameManager::ShowTexts() { M_Manager->ShowMessage(); }
void BoatMinGameManager::Ready() { M_Manager->Begin(); }
void BoatMinGameManager::ShowSolved() { M_Manager->skipToLast(); }

void BoatMinGameManager::Solved() {
    M_Manager->StopSound();
    SetShown(m_particleEffect, false);
}

// ---- Set-up ----

bool ObstaclesManager::HasAllData() const {
    for (size_t count : {waves.size(), YSpeed.size(), m_ScaleTime.size(), m_SpawnTime.size(), m_levelObstacleLimits.size(),
                         M_SpawnLocations.size()})
        if (count < cWaves)
            return false;
    return ObstacleHolder.size() >= 7 && Prefabs.size() >= 7 && m_bird->All_BirdPositions.size() >= cLanes + 2;
}

void ObstaclesManager::LayOut() {
    mPhase = Phase::Waiting;
    mWave = mNextCompanion = mCompanionsInMiddle = 0;
    mActiveObstacles.clear();
    // BringShip moves and enlarges the ship, so its first place and scale are kept for an arrival
    // that is played again.
    mShipsPlace = m_targetship->Owner()->LocalPosition();
    mShipsScale = m_targetship->Owner()->Scale();
    m_bird->LayOut();
    mHealth = HealthBar::Scaled(m_hitBar);
    mRetry = RetryOffer(RetryOverlay->Owner());
}

// When the board is opened again, the wave begins anew, after the same talk.
void ObstaclesManager::Begin() {
    PlaySound();
    Halt();
    // An arrival that was interrupted starts over, without another wave.
    if (HasArrived()) {
        mVoyage = Schedule(EndPoint());
        return;
    }
    // The phase still tells how the last visit ended, so it is tested before it is set back.
    // Waiting means that nothing has sailed since the last reset, and there is nothing to clear.
    if (mPhase != Phase::Waiting)
        ResetLevel();
    mPhase = Phase::Waiting;
    mVoyage = After(1.5, [this] { playInitialDialog(); });
}

void ObstaclesManager::playInitialDialog() { RunBlock(m_initialDialogues); }

// ---- The voyage ----

void ObstaclesManager::CountDown() { Depart(RunCountDown()); }
void ObstaclesManager::PlayWave() { Depart(Sail()); }

// The talk before it may end after a skip, or at the player's next visit, when the board isn't open yet.
void ObstaclesManager::Depart(Routine voyage) {
    if (!Owner()->IsActive() || HasArrived())
        return;
    // Only one voyage may send obstacles, so one that still runs ends first.
    mVoyage.Stop();
    mVoyage = Schedule(std::move(voyage));
}

Routine ObstaclesManager::RunCountDown() {
    // From 3 the list becomes "3", "2", "1". The loop leaves countdown at 0, so a later run has no
    // digits to show.
    std::vector<std::string> digits;
    for (; countdown > 0; countdown--)
        digits.push_back(std::to_string(countdown));
    text->_Color.a = 1;
    co_await ShowCountdown(text, {.with = {Ui}, .words = digits});
    co_await Seconds(0.5);
    co_await Sail();
}

// Starts at mWave, which is 0 at first and keeps its value after a failure. Steering is refused
// until the first banner is over and the phase changes; the banners of later waves don't lock it.
Routine ObstaclesManager::Sail() {
    for (int wave = mWave; wave >= 0; wave--) // the third wave takes obstacles of the first too
        Random::Shuffle(mObstacles[wave]);
    co_await ShowBanner();
    mPhase = Phase::Sailing;
    while (true) {
        // The limit is the last number and not a count: 5 gives six obstacles, 0 to 5.
        for (mObstacleNumber = 0; mObstacleNumber <= m_levelObstacleLimits[mWave]; mObstacleNumber++) {
            SpawnObj();
            co_await Seconds(m_SpawnTime[mWave]);
        }
        // At 3 the loop ends before the banner would read a fourth entry of waves.
        if (++mWave == cWaves)
            break;
        co_await ShowBanner();
    }
    co_await Seconds(1);
    co_await EndPoint();
}

Routine ObstaclesManager::ShowBanner() {
    text->_Text = Wave_Texts.GetLocalized() + " " + waves[mWave];
    text->_Color.a = 0;
    SetShown(Ui, true);
    AtTheEnd hide([ui = Ui] { SetShown(ui, false); });
    Play(FadeTo(text, 1, 0.5f, {.id = cVoyage}));
    co_await Seconds(1);
    // A failure has stopped the loops, and a retry comes by here, so this brings them back.
    PlaySound();
    Play(FadeTo(text, 0, 0.5f, {.id = cVoyage}));
    co_await Seconds(0.5);
}

// The ship comes out of the fog. Nothing can be hit or lost any more.
Routine ObstaclesManager::EndPoint() {
    mPhase = Phase::Arriving;
    // Halt would be too much here: this routine runs as part of mVoyage, which Halt stops.
    mSteer.Stop();
    Game()->Announce(Announce::HudOff);
    for (const Ref<Obstacle>& obstacle : mActiveObstacles)
        obstacle->FadeOut();
    m_bird->FinalBirdMovement();
    SetShown(m_lefthand, false);
    SetShown(m_rightHand, false);

    co_await BringShip();
    SetShown(m_FinalBird, true);
    co_await Seconds(0.5);
    Game()->sounds.Stop(m_boatEngineSound);
    co_await Seconds(1);
    // Three seconds have passed since BringShip began (1.5 + 0.5 + 1), so the bird's shrinking,
    // which takes 2.5, is over.
    SetShown(m_bird, false);
    co_await Seconds(1);
    FadeFog(0, 2.5f, 2.5f);
    SetShown(squareFog, false);
    co_await Seconds(2);
    SetShown(m_FinalBird, false);
    RunBlock(m_finalDialogue);
}

// Puts the ship back before it moves, because the move is relative: an arrival played again would
// otherwise end 1.5 units lower each time. The caller waits for the returned move only, while the
// bird goes on shrinking for another second.
TweenTicket ObstaclesManager::BringShip() {
    const TweenOptions options = {.id = cVoyage};
    Ref<Object> ship = m_targetship->Owner();
    ship->SetLocalPosition(mShipsPlace);
    ship->SetScale(mShipsScale);
    m_targetship->_Color.a = 0;
    SetShown(m_targetship, true);
    SetShown(FinalStageFog, true);
    FadeFog(1, 2, 1.5f);
    Play(ScaleTo(m_bird->Owner(), 0.1f, 2.5f, options));
    Play(FadeTo(m_targetship, 1, 1.5f));
    Play(ScaleTo(ship, 1.5f, 1.5f, options));
    return Play(BoardMoveTo(ship, ship->BoardPosition() - Vec2{0, 1.5f}, 1.5f, options));
}

void ObstaclesManager::FadeFog(float alpha, float seconds, float secondsOfOthers) {
    Play(FadeTo(FinalStageFog, alpha, seconds, {.id = cVoyage}));
    for (const Ref<SpriteRenderer>& fog : {FinalStageFog1, FinalStageFog2})
        Play(FadeTo(fog, alpha, secondsOfOthers, {.id = cVoyage}));
}

// Halt comes first, so that no routine sends obstacles into the water that ResetLevel clears.
// ResetLevel also brings back the whole boat and the bird, which EndPoint then uses.
void ObstaclesManager::skipToLast() {
    Halt();
    ResetLevel();
    StopSound();
    mVoyage = Schedule(EndPoint());
}

// ---- Sounds ----

void ObstaclesManager::PlaySound() {
    if (!m_boatEngineSound || !m_WaveSOund)
        return;
    Game()->sounds.Loop(m_boatEngineSound);
    Game()->sounds.Loop(m_WaveSOund);
    // Lifts the pause that Flash sets with PauseSound.
    Game()->sounds.SetPaused(false);
}

void ObstaclesManager::StopSound() {
    Game()->sounds.Stop(m_boatEngineSound);
    Game()->sounds.Stop(m_WaveSOund);
}

// ---- Steering ----

void ObstaclesManager::Steer(Routine steer) {
    mSteer.Stop(); // one that a hit has interrupted
    // mIsSteering refuses further taps until the wheel is straight again; mIsBoatMoving ends
    // sooner, with the slide.
    mIsSteering = mIsBoatMoving = true;
    mSteer = Schedule(std::move(steer));
}

// Tells the bird which lane the obstacle leaves free, and which it blocks now. One that is past the boat blocks none.
void ObstaclesManager::ShiftLane(Obstacle& obstacle, int lanes) {
    // The old lane is freed before the number changes. An obstacle in the last lane, 2, that
    // shifts by 1 gets 3: it frees lane 2 and blocks none, but keeps count, so that a shift back
    // blocks lane 2 again.
    if (IsLane(obstacle.currentDir) && obstacle.canRemove)
        m_bird->birdPosAvailable(obstacle.currentDir);
    obstacle.currentDir += lanes;
    if (IsLane(obstacle.currentDir) && obstacle.canRemove)
        m_bird->Occupy(obstacle.currentDir);
}

// Slides all active obstacles past the boat, which itself stays in place. The voyage pauses
// meanwhile, so no obstacle is sent out in mid-slide. On empty water there is nothing to disturb,
// and the voyage runs on.
Routine ObstaclesManager::moveObstacleSideWays(float moveVal) {
    const bool isWaterEmpty = mActiveObstacles.empty();
    if (!isWaterEmpty) {
        mVoyage.Pause();
        Game()->PlaySound(m_turnSound);
    }
    for (const Ref<Obstacle>& obstacle : mActiveObstacles) {
        obstacle->Slide(moveVal);
        // One in the state "move" slides along, but its lane number stays as it is.
        if (obstacle->obsState != obstacleState::move)
            ShiftLane(*obstacle, moveVal < 0 ? -1 : 1);
    }
    co_await Seconds(isWaterEmpty ? 1 : 0.75);
    mIsBoatMoving = false;
    if (std::exchange(mIsBirdWaiting, false))
        m_bird->moveTo(0);
    // After a hit Flash resumes the voyage itself, at its own end.
    if (!StandsStill())
        mVoyage.Resume();
}

void BoatMovement::OnPointerDown(PointerEvent&) {
    Ref<ObstaclesManager> sea = Game()->M_Manager;
    if (!sea->TakesSteering())
        return;
    Game()->PlaySound(sea->m_tapSound);
    sea->Steer(moveDir(isRight ? 1 : -1));
}

// To the right, way is 1: boat and wheel turn by negative angles, and the obstacles slide by
// -xMov, which lowers their lane by 1. The guard straightens everything even if the routine is
// stopped halfway, and tests self because the button may be gone by then.
Routine BoatMovement::moveDir(float way) {
    const TweenOptions options = {.id = cVoyage};
    AtTheEnd straighten([self = Ref<BoatMovement>(this)] {
        if (self)
            self->Straighten();
    });
    SetShown(m_glow, true);
    Game()->M_Manager->m_bird->moveBoatRelative(birdDir);
    // Takes 0.7 seconds and the slide at least 0.75, so the turn back below doesn't meet an
    // unfinished turn.
    Play(LocalTurnTo(m_Boat, -way * BoatAngle, 0.7f, options));
    Play(LocalTurnTo(SteeringWheel, -way * steeringangle, 0.4f, options));
    co_await Game()->M_Manager->moveObstacleSideWays(-way * xMov);
    Play(LocalTurnTo(m_Boat, 0, 0.2f));
    co_await Play(LocalTurnTo(SteeringWheel, 0, 0.25f, options));
    Game()->M_Manager->EndSteering();
}

void BoatMovement::Straighten() {
    for (const Ref<Object>& turned : {m_Boat, SteeringWheel})
        if (turned) {
            // A tween left running would turn the object away from 0 again.
            TweensOf(turned).Kill();
            turned->SetLocalAngle(0);
        }
    SetShown(m_glow, false);
}

// ---- Hits and failures ----

void ObstaclesManager::PlayCollision(Vec2 place) {
    mHealth.Lose(cHit);
    if (m_CollisionImage)
        m_CollisionImage->Owner()->SetLocalPosition(place);
    // A new hit during the flash starts it over; the health is already taken by then.
    mFlash.Stop();
    mFlash = Schedule(Flash());
}

// The boat and the obstacles stand still meanwhile.
Routine ObstaclesManager::Flash() {
    AtTheEnd hide([self = Ref<ObstaclesManager>(this)] {
        if (!self || !self->m_CollisionImage)
            return;
        // The image's fades don't carry cVoyage, so the Kill in Halt doesn't reach them and they
        // have to end here.
        self->TweensOf(self->m_CollisionImage).Kill();
        self->m_CollisionImage->_Color.a = 0;
    });
    mVoyage.Pause();
    mSteer.Pause();
    Tweens(cVoyage).Pause();
    PauseSound();
    Game()->PlaySound(m_CrashSound);
    Play(mHealth.Follow(0.1f));
    co_await Play(FadeTo(m_CollisionImage, 1, 0.25f));
    co_await Play(FadeTo(m_CollisionImage, 0, 1));
    mVoyage.Resume();
    mSteer.Resume();
    Tweens(cVoyage).Resume();
    PlaySound();
    // The player may steer at once, even if the interrupted turn is still going on; Steer stops
    // that one.
    mIsSteering = false;
    if (mHealth.Left() >= cHit)
        co_return;
    SetShown(m_wreckedBoat, true);
    SetShown(M_normalBoat, false);
    m_bird->setBirMovement(); // it can't be lost any more
    BoatWrecked(PickMessage(Boat_Wrecked_Texts));
}

// The flags are cleared here because the stopped routines no longer get to do it. A leftover
// mIsSteering would refuse every later tap.
void ObstaclesManager::Halt() {
    mVoyage.Stop();
    mSteer.Stop();
    mFlash.Stop();
    Tweens(cVoyage).Kill();
    mIsSteering = mIsBoatMoving = mIsBirdWaiting = false;
}

void ObstaclesManager::SendObstacles(Ref<Obstacle> obstacle) {
    std::erase(mActiveObstacles, obstacle);
    obstacle->TakeOff();
}

// The list is emptied before the loop, which walks over the old content, so a change to the list
// during TakeOff can't disturb it.
void ObstaclesManager::ClearWater() {
    for (const Ref<Obstacle>& obstacle : std::exchange(mActiveObstacles, {}))
        obstacle->TakeOff();
}

// A bird that flies away calls this alone, and the message and the retry offer follow with
// BoatWrecked. A wrecked boat gets all of it at once.
void ObstaclesManager::Fail() {
    mPhase = Phase::Wrecked;
    Halt();
    ClearWater();
    StopSound(); // the end of a pause would let a paused sound go on
    Game()->PlaySound(m_failedSound);
}

void ObstaclesManager::BoatWrecked(const LocaleString& message) {
    Fail();
    Game()->PlaySound(m_puddleSound);
    // Kept as a LocaleString and not as finished text, because ShowTexts has it looked up again.
    mMessage = message;
    ShowMessage();
    mRetry.Make();
}

void ObstaclesManager::ShowMessage() { SetText(m_retryText, mMessage.GetLocalized()); }

LocaleString PickMessage(const std::vector<LocaleString>& messages) {
    return messages.empty() ? LocaleString() : Random::Pick(messages);
}

void RetryBoatGame::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->M_Manager->Retry();
}

// Needs no Halt, since Fail has stopped everything. The phase stays Wrecked until the banner in
// Sail is over, so the water stands still and steering is refused until then.
void ObstaclesManager::Retry() {
    if (mRetry.Accept())
        mVoyage = Schedule([this]() -> Routine {
            co_await Seconds(1);
            ResetLevel();
            co_await Sail();
        });
}

// Leaves the phase and the running routines alone, so callers halt first. The wave stays too,
// except that 3 becomes 2 and the third wave is repeated.
void ObstaclesManager::ResetLevel() {
    ClearWater();
    mWave = std::min(mWave, cWaves - 1); // it is 3 while the last obstacles are still on their way
    SetShown(M_normalBoat, true);
    SetShown(m_wreckedBoat, false);
    mRetry.Withdraw();
    mNextCompanion = mCompanionsInMiddle = 0;
    m_bird->Return();
    mHealth.Refill();
    for (const Ref<SpriteRenderer>& mark : M_WreckImages)
        SetDrawn(mark, false);
}

// ---- The water ----

void WaterParallex::Created() {
    // Frame uses both sheets without a test, so it must not run if one is absent.
    if (!m_water1 || !m_water2)
        return SetEnabled(false);
    m_water1->_Order = spriteOrder1;
    m_water2->_Order = spriteorder2;
}

void WaterParallex::Frame() {
    if (IsGroupHeld() || Game()->M_Manager->IsWrecked())
        return;
    const float time = World::Current().FrameTime();
    // Both sheets move before either is placed anew, so the distance between them is taken from
    // the same moment.
    for (const Ref<SpriteRenderer>& sheet : {m_water1, m_water2})
        sheet->Owner()->SetLocalPosition(sheet->Owner()->LocalPosition() - Vec2{0, speed * time});
    Scroll(*m_water2, *m_water1, time);
    Scroll(*m_water1, *m_water2, time);
}

// A sheet that has come near fades, and then follows the other one.
void WaterParallex::Scroll(SpriteRenderer& sheet, SpriteRenderer& other, float time) const {
    // Below 0 a sheet loses its whole alpha in one second, which at a speed of 0.5 is half a unit
    // further down. Then it jumps to 2.7 above the other, opaque again, and the two swap their
    // drawing orders.
    const Vec2 place = sheet.Owner()->LocalPosition();
    if (place.y < 0)
        sheet._Color.a -= time;
    if (sheet._Color.a > 0)
        return;
    sheet.Owner()->SetLocalPosition({place.x, other.Owner()->LocalPosition().y + 2.7f});
    sheet._Color.a = 1;
    sheet._Order = spriteOrder1;
    other._Order = spriteorder2;
}

} // namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame
