#pragma once
// What the seven shooting galleries share. After a countdown, a crosshair moves over the guards by itself, and the player fires
// when it is over one. Solved when the last guard has fallen. Where guards fight back, a lost fight begins again after a tap.
// A gallery's own file has only what is different there.
//
// The parts of a gallery talk through the states below. This is the usual way of a shot:
// - The ShootButton calls the CrossHair's OnShoot, which raises SHOT_MISS, GUARD_HIT or HEAD_SHOT.
// - At GUARD_HIT, the GuardController calls Hit of the guard whose turn it is. If he can't bear any more, he raises GUARD_DEAD.
// - At GUARD_DEAD or HEAD_SHOT, the GuardController lets him fall. If he was the last one, it raises COMPLETED. Otherwise the
//   next one raises READY_FOR_ATTACK as soon as he can be hit, and the crosshair moves on to him.
// - A guard who shoots back raises GUARD_SHOOT. The HealthController counts that, and raises PLAYER_DEAD when the player can't
//   bear any more. Then the GameOverController offers a new fight.
#include "Games/Base/StateController.h"
#include "Games/Mechanics/RetryOffer.h"

namespace Games::Shooting {

enum class PuzzleState {
    INIT,
    RESET,
    READY, // the countdown is over
    PAUSE,
    RESUME,
    READY_FOR_ATTACK, // a guard can be hit
    GUARD_HIT,
    HEAD_SHOT,
    SHOT_MISS,
    GUARD_SHOOT, // the guard shoots at the player
    GUARD_DEAD,
    PLAYER_DEAD,
    SKIP,
    COMPLETED,
    // The names that some galleries have for them.
    GUARD_READY = READY_FOR_ATTACK,
    GUARD_ATTACK = GUARD_SHOOT
};

class Gallery : public StateController<PuzzleState> {
protected:
    explicit Gallery(std::string id, std::vector<Games::Announce> completion = cButtonsBackFirst, Buttons hides = Buttons::Both,
                     std::set<Cover> pausesUnder = cAnyCover)
        : StateController(
              {.id = std::move(id), .completion = std::move(completion), .hides = hides, .pausesUnder = std::move(pausesUnder)}) {
    }
};

// One whose crosshair is carried from guard to guard.
class SingleAimGallery : public Gallery {
protected:
    using Gallery::Gallery;
    bool SetUp() override;
};

class CountDown : public StateListener<PuzzleState> {
public:
    Ref<Label> FIELD(m_LabelTimer);
    float FIELD(m_DisplayDuration, 1.2f); // seconds, of each digit

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    Routine ShowTimer();
};

// Shows the message of a lost fight.
class GameOverController : public StateListener<PuzzleState>, public PointerClickHandler {
public:
    Ref<Object> FIELD(m_Message);
    Ref<Collider> REQUIRED(m_Collider); // takes the tap on it
    float FIELD(m_ShowDelay, 0.4f);     // seconds

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerClick(PointerEvent&) override;

    RetryOffer mRetry;
};

// Each shot of a guard adds a splash of blood, until all are shown.
class BloodPattern : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Object>> FIELD(m_Bloods);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetBlood();
    void ShowBlood();

    size_t mStainsShown = 0;
};

// Tells what a shot has hit. Each marker plays its picture when its Animator is told to "show".
class HitMiss : public StateListener<PuzzleState> {
public:
    Ref<Animator> FIELD(m_HeadShot), FIELD(m_Hit), FIELD(m_Miss);
    Ref<Object> FIELD(m_CrossHair); // if it is set, the first two appear there

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    virtual void ShowHit() { Show(m_Hit, m_CrossHair ? m_CrossHair->BoardPosition() : DisplayPosition(mHitPosition)); }
    virtual void ShowHeadShot() { Show(m_HeadShot, m_CrossHair ? m_CrossHair->BoardPosition() : mHeadShotPosition); }
    void EnableFeedbacks(bool enable);
    void Show(Ref<Animator> marker, Vec2 place);
    static Vec2 DisplayPosition(Vec2 around); // a random place near it

    Vec2 mHeadShotPosition, mHitPosition, mMissPosition; // places on the board
};

} // namespace Games::Shooting
