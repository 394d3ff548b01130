/*
 * Holds the parts around the fight that galleries share: the check of the scene, the countdown,
 * the offer of a new fight, the blood and the hit markers. Each listens to the puzzle's states and
 * reacts by itself. The countdown runs at INIT and RESET and ends by raising READY, which begins
 * the fight, while a tap on the message of a lost fight restarts the game.
 */
#include "Shooting.h"

#include "App/Screens/AspectRatio.h"
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"
#include "Games/Mechanics/Countdown.h"

namespace Games::Shooting {

using enum PuzzleState;

bool SingleAimGallery::SetUp() {
    Ref<MagazineButton> button = Owner()->GetBelow<MagazineButton>();
    Ref<CarriedCrossHair> crossHair = Owner()->GetBelow<CarriedCrossHair>();
    if (!button || !button->Hand() || !crossHair || crossHair->m_GuardPositios.empty())
        return WrongData("it needs a Shoot with a hand, and a CrossHair with m_GuardPositios");
    // Later guards get their turn through a death, so one has to be hittable by himself to set the
    // chain going.
    if (std::ranges::none_of(Owner()->GetAllBelow<Gunman>(true), &Gunman::m_ReadyForAttack))
        return WrongData("no Guard is m_ReadyForAttack, so none could ever be hit");
    return true;
}

// ---- The countdown ----

void CountDown::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        Schedule(ShowTimer());
}

Routine CountDown::ShowTimer() {
    co_await ShowCountdown(m_LabelTimer, {.before = 0.5f, .each = m_DisplayDuration, .between = 0.25f});
    Raise(READY);
}

// ---- A lost fight ----

void GameOverController::OnPuzzleStateChanged(PuzzleState state) {
    // The offer has to exist before the Withdraw below, which INIT reaches too.
    if (state == INIT)
        mRetry = RetryOffer(m_Message, m_Collider);
    if (state == INIT || state == RESET || state == SKIP)
        mRetry.Withdraw();
    else if (state == PLAYER_DEAD)
        After(m_ShowDelay, [this] { mRetry.Make(); });
}

void GameOverController::OnPointerClick(PointerEvent&) {
    // TakesInput is asked first, so a tap at the wrong time doesn't use up the offer.
    if (Game()->TakesInput() && mRetry.Accept())
        Game()->Restart();
}

// ---- Blood ----

void BloodPattern::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET || state == SKIP)
        ResetBlood();
    else if (state == GUARD_SHOOT)
        ShowBlood();
}

void BloodPattern::ResetBlood() {
    static constexpr float cDesigned = 16 / 9.f;
    // A 16:9 screen gives a width scale of 1.2, and a 2:1 screen gives 1.35.
    Owner()->SetScale({Common::ScreenAspectRatio() / cDesigned * 1.2f, 1}); // it has to cover wider screens too
    mStainsShown = 0;
    ShowAll(m_Bloods, false);
}

// The first shot shows entry 0. The count goes on rising until ResetBlood sets it to zero.
void BloodPattern::ShowBlood() { SetShown(EntryOf(m_Bloods, mStainsShown++), true); }

// ---- Hit or miss ----

void HitMiss::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT:
        // Show moves the markers, so their places are read once at INIT. Reading them again at
        // RESET would take the last shot's place for the designed one.
        for (auto [marker, place] : {std::pair(m_HeadShot, &mHeadShotPosition), {m_Hit, &mHitPosition}, {m_Miss, &mMissPosition}})
            if (marker)
                *place = marker->Owner()->BoardPosition();
        [[fallthrough]];
    case RESET: return EnableFeedbacks(true);
    case GUARD_HIT: return ShowHit();
    case HEAD_SHOT: return ShowHeadShot();
    case SHOT_MISS: return Show(m_Miss, DisplayPosition(mMissPosition));
    case SKIP: return EnableFeedbacks(false);
    default: return;
    }
}

void HitMiss::EnableFeedbacks(bool enable) { ShowAll<Animator>({m_HeadShot, m_Hit, m_Miss}, enable); }

void HitMiss::Show(Ref<Animator> marker, Vec2 place) {
    if (!marker)
        return;
    marker->Owner()->SetBoardPosition(place);
    marker->SetTrigger("show");
}

Vec2 HitMiss::DisplayPosition(Vec2 around) {
    // Rounding gives whole steps from -most to most, all about equally likely. The 0.49 stays
    // below the half that would round to one step more. Draws of 1.7 and -0.8 shift the place by 2
    // and -0.5.
    auto steps = [](int most) { return std::round(Random::ForLooks(-most - 0.49f, most + 0.49f)); };
    return around + Vec2(steps(2), steps(1) * 0.5f);
}

} // namespace Games::Shooting
