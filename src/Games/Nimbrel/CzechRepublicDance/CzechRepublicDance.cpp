/*
 * Adds the collection's ending to the dance game and runs its tutorial. An object travels to the
 * line and pauses there until the player makes the move that the step asks for. mTravel says where
 * it is on this way, and the input handlers ignore whatever doesn't fit it. The tap and hold steps
 * restart with the next step, while the small balls close the tutorial and start the game.
 */
#include "CzechRepublicDance.h"

#include "App/Base/GameMessageKeys.h"

namespace com::quarrow::nimbrel::czechrepublicdanceminigamepuzzle {

COMPONENT_AS(CzechRepublicDancePuzzleDatabase, DanceDatabase)
COMPONENT_AS(MovingEntitySubChild, DancePart)
COMPONENT(MovingEntity)
COMPONENT_AS(TargetObject, DanceLine)
COMPONENT(CzechRepublicDancMiniGameManager, OnMultiTap, OnFingerHeldDown, OnFingerHeldUp)
COMPONENT(DanceTutorialManager, OnTutorialMultiTap, OnTutorialFingerHeldDown, OnTutorialFingerHeldUp)

// ---- The game ----

CzechRepublicDancMiniGameManager::CzechRepublicDancMiniGameManager()
    : DanceGame({.id = "CzechRepublic-DanceMiniGamePuzzle",
                 .nimbrelId = "CzechRepublic-DanceMiniGamePuzzle_NW",
                 .completion = {Announce::CompletedAfterDelay}}) {}

void CzechRepublicDancMiniGameManager::Solved() {
    DanceGame::Solved();
    Announce(Announce::HudOff);
    Post(key_MiniGame_Remove_Minigame_Buttons, true, false);
}

Ref<Sprite> CzechRepublicDancMiniGameManager::GetSprite(const std::string& key) const {
    return _FeedbackSpritesList ? _FeedbackSpritesList->Sprites(key) : nullptr;
}

// ---- The tutorial ----

bool DanceTutorialManager::SetUp() {
    // mStep is the index into the destinations, so each of the three steps needs its entry.
    if (_MovingObjectsGO.size() < 3 || _DestinationXPoints.size() < 3)
        return Game()->WrongData("the tutorial needs three _MovingObjectsGO, and a place in _DestinationXPoints for each");
    // Kept before the pointer's tween changes it, so that each reset can return to it.
    if (tutorialHandPointer)
        mDefaultScale = tutorialHandPointer->Scale();
    return DanceTutorial::SetUp();
}

void DanceTutorialManager::ResetTutorial() {
    DanceTutorial::ResetTutorial();
    mTaps = 0;
    ResetTutorialHandPointer(true);
}

void DanceTutorialManager::StartMovingObjects() {
    // Until the object enters the line, taps and presses do nothing.
    mTravel = Travel::Coming;
    CurrentEntity()->Owner()->SetActive(true);
    _DestinationTransform->SetLocalPosition(_DestinationXPoints[mStep]);
    MoveToDestination([this] { Arrive(); });
}

// The travel waits for the player. A bar that is being held goes on.
void DanceTutorialManager::OnEnteredLine(bool isPart) {
    // Only the small balls stop the travel one by one. In the other steps the whole object does.
    if (isPart && mStep != SmallBalls)
        return;
    mTravel = Travel::Waiting;
    mTween.Pause();
    ShowHandPointer();
}

DanceMove DanceTutorialManager::Wanted() const {
    // A hold is still wanted while the finger is down, but no longer once the bar has arrived.
    if (mStep == Hold)
        return mTravel == Travel::Waiting || mTravel == Travel::Held ? DanceMove::Hold : DanceMove::None;
    return mTravel == Travel::Waiting ? DanceMove::Tap : DanceMove::None;
}

void DanceTutorialManager::GoOn(Travel travel) {
    mTravel = travel;
    mTween.Resume();
}

void DanceTutorialManager::Arrive() {
    // Arriving while held isn't yet the end of the step: the finger has to be lifted first.
    if (mTravel == Travel::Held) {
        mTravel = Travel::Arrived;
        ResetTutorialHandPointer(true);
    } else if (mStep == SmallBalls) { // each ball has been tapped, or it wouldn't be here
        Schedule(CloseTutorial());
    }
}

static void PlayOne(const std::vector<Ref<Particles>>& particles, size_t index) {
    if (Ref<Particles> one = EntryOf(particles, index))
        one->Play();
}

void DanceTutorialManager::OnTutorialMultiTap(int, int) {
    if (!Game()->TakesInput() || mTravel != Travel::Waiting || mStep == Hold)
        return;
    if (mStep == Tap) {
        PlayOne(_ObjectsParticles, mStep);
        Schedule(RestartTutorial(mStep + 1));
        return;
    }
    // Each tap plays the effect of its own ball, 0, 1, 2 and so on, and lets the travel go on to
    // the next.
    PlayOne(_ObjectsSubChildParticles, mTaps++);
    GoOn(Travel::Coming);
    if (mTaps == tapRequired)
        Schedule(CloseTutorial());
}

void DanceTutorialManager::OnTutorialFingerHeldDown() {
    if (Game()->TakesInput() && mTravel == Travel::Waiting && mStep == Hold)
        GoOn(Travel::Held);
}

void DanceTutorialManager::OnTutorialFingerHeldUp() {
    // Lifting after the arrival passes the step. Lifting while the bar is still on its way repeats
    // the same step from its start.
    if (mTravel == Travel::Arrived) {
        PlayOne(_ObjectsParticles, mStep);
        Schedule(RestartTutorial(mStep + 1));
    } else if (mTravel == Travel::Held) {
        Schedule(RestartTutorial(mStep));
    }
}

Routine DanceTutorialManager::RestartTutorial(size_t step) {
    // With this state, further taps and lifts during the pause can't schedule a second restart.
    mTravel = Travel::Coming;
    mTween.Kill();
    ResetTutorialHandPointer(true);
    co_await Seconds(1.5);
    CurrentEntity()->Owner()->SetActive(false);
    // This needs the old step, so it comes before mStep changes.
    PutBack(mStep);
    mStep = step;
    StartMovingObjects();
}

Routine DanceTutorialManager::CloseTutorial() {
    ResetTutorialHandPointer(true);
    co_await Seconds(1.5);
    Game()->StartGameAfterTutorial();
}

// ---- Its pointer ----

void DanceTutorialManager::ShowHandPointer() {
    if (!tutorialHandPointer)
        return;
    // Ends the earlier beckoning and restores the scale, so that the new tween doesn't start from
    // a half-grown pointer.
    ResetTutorialHandPointer(false);
    tutorialHandPointer->SetActive(true);
    bool isHold = mStep == Hold;
    auto sparkle = [this, isHold] {
        // Called at each loop of the tween, so particles that are still emitting are left alone.
        if (!tutorialHandParticle || tutorialHandParticle->IsEmitting())
            return;
        SetShown(tutorialHandParticle, true);
        tutorialHandParticle->_Loop = isHold;
        tutorialHandParticle->Play();
    };
    mBeckoning = Play(ScaleTo(tutorialHandPointer, m_ToScaleValue, m_PointerTweenDuration,
                              {.loops = isHold ? 1 : -1, .loop = Loop::BackAndForth, .eachLoop = sparkle}));
}

void DanceTutorialManager::ResetTutorialHandPointer(bool disableObject) {
    if (!tutorialHandPointer)
        return;
    // The tween has to end first, or it would change the scale again after it is restored.
    mBeckoning.Kill();
    tutorialHandPointer->SetScale(mDefaultScale);
    SetShown(tutorialHandParticle, false);
    if (disableObject)
        tutorialHandPointer->SetActive(false);
}

} // namespace com::quarrow::nimbrel::czechrepublicdanceminigamepuzzle
