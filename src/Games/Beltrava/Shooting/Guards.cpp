/*
 * Runs the fight between the player and the guards, driven by the PuzzleState changes that both
 * controllers listen to. GuardController keeps the index of the guard being fought, passes hits to
 * him and moves on at a death, either straight to the next guard or by way of a new wave. A Gunman
 * fires on timers or through clips of his Animator, and raises GUARD_SHOOT and GUARD_DEAD instead
 * of calling the controllers. HealthController counts the player's hits, and both kinds of health
 * draw their bars through ShowHealth. Delayed steps are kept in tickets where a defeat or reset
 * has to cancel them.
 */
#include "Guards.h"

namespace Games::Shooting {

INTERFACE(EnemyHealth)
INTERFACE(Guard)

using enum PuzzleState;

// ---- Health ----

void ShowHealth(Ref<SpriteRenderer> bar, float fullWidth, const std::vector<HealthBarColor>& colors, int hitCount,
                int hitToKill) {
    if (!bar)
        return;
    // At least 1 for most keeps the division valid when hitToKill is 0, and left stops at 0 when
    // there are more hits than needed. With hitToKill 3 and hitCount 1, left is 2 and a bar of 2.5
    // units shrinks to about 1.67.
    const int most = std::max(hitToKill, 1), left = std::max(most - hitCount, 0);
    bar->_Size = {fullWidth * Ratio(left, most), bar->DrawnSize().y};
    // The first match wins, so the colours have to be listed from the highest Hit to the lowest.
    // With thresholds 3, 2, 1 and 2 hits left, the second is taken. If none matches, the bar keeps
    // its colour.
    auto color = std::ranges::find_if(colors, [&](const HealthBarColor& each) { return hitCount == 0 || each.Hit <= left; });
    if (color != colors.end())
        bar->_Color = color->Color;
}

void EnemyHealth::ResetHealth() {
    SetShown(m_HealthBarBg, true);
    ShowHealth(m_HealthBar, m_FullHealth, m_BarColor, 0, 1);
}

void EnemyHealth::Hit(int hitCount, int hitToKill) {
    // The counts are copied, so the bar shows the state at this hit even if another one lands
    // during the delay.
    After(m_HealthDelay, [=, this] { ShowHealth(m_HealthBar, m_FullHealth, m_BarColor, hitCount, hitToKill); });
}

void EnemyHealth::Die() {
    After(m_HealthDelay, [this] {
        // One hit of one gives a width of zero, and the empty list leaves the colour as it is.
        ShowHealth(m_HealthBar, m_FullHealth, {}, 1, 1);
        SetShown(m_HealthBarBg, false);
    });
}

void HealthController::OnPuzzleStateChanged(PuzzleState state) {
    if (std::ranges::count(m_HitStates, state)) {
        // Hits after the last one are ignored, so a defeat isn't announced twice.
        if (!IsDead())
            Hit(state == HEAD_SHOT);
    } else if (state == INIT || state == RESET || (state == SKIP && IsDead())) { // a skip may follow a defeat
        ResetHealth();
    }
}

void HealthController::ResetHealth() {
    mHitCount = 0;
    EnableHealth(true);
    if (mShowsBar)
        SetDrawn(m_HealthBar, true);
    UpdateHealthBar();
}

void HealthController::Hit(bool isHeadShot) {
    if (!isHeadShot) {
        Puzzle::PlaySound(m_SoundGuardShoot);
        Puzzle::PlaySound(m_SoundPlayerHurt);
        After(0.2, [this] { Puzzle::PlaySound(m_Playerhurtsound); });
    }
    // A head shot fills the count at once, whatever it was before.
    mHitCount = isHeadShot ? m_HitToKill : mHitCount + 1;
    if (m_ShowHitOverlay)
        Schedule(ShowFor(m_HitOverlay, m_HealthDelay));
    // isLast is fixed at the moment of the hit. If the second of three hits is still waiting when
    // the third lands, just the third one's callback calls Die.
    After(isHeadShot || mShrinksLate ? m_HealthDelay : 0, [this, isLast = IsDead()] {
        UpdateHealthBar();
        if (isLast && !Game()->IsSolved()) // the last guard may have fallen meanwhile
            Die();
    });
}

void HealthController::Die() {
    if (m_DeadEvent)
        Raise(m_DeadState);
    else
        EnableHealth(false);
}

// ---- A guard ----

void Guard::Animate(const std::string& animation, bool loop, float from) {
    if (!animation.empty())
        m_SkeletonAnimation->Set(animation, {.loop = loop, .from = from});
}

void Guard::ShowBody(bool shown, float delay) {
    // This switches off the skeleton's object, and the delay lets a fall be seen before the body
    // goes.
    After(delay, [this, shown] { m_SkeletonAnimation->Owner()->SetActive(shown); });
}

void Guard::EnableHitAreas(bool enable) {
    for (const Ref<Collider>& area : HitAreas())
        SetTouchable(area, enable);
}

void Guard::ReadyToAttack(bool enable) {
    EnableHitAreas(enable);
    if (enable)
        Game()->Raise(READY_FOR_ATTACK);
}

void Guard::Die(float startTime) {
    // Set before anything else, so that Living and ShootOnce already leave him out.
    mIsDead = true;
    Animate(m_StateDie, false, startTime);
    ReadyToAttack(false);
}

// ---- One who shoots ----

void Gunman::ResetGuard(bool ready) {
    mIsDead = false;
    mHitCount = 0;
    m_SkeletonAnimation->_Speed = m_RunTimeScale;
    if (m_Animator)
        m_Animator->SetEnabled(true);
    // Shoot does nothing while an earlier routine runs, so the old one has to end before Begin can
    // start a new one.
    StopShooting();
    ReadyToAttack(false);
    if (ready)
        Begin();
    if (m_Health)
        m_Health->ResetHealth();
    Animate(StartAnimation(), m_StartAnimationLoop); // even if Begin has chosen another one
    ShowBody(true, 0.2f);
}

// One who can't duck shoots from the start.
void Gunman::Begin() {
    // This is how the first guard becomes hittable, as GuardController calls ReadyToAttack(true)
    // only after a death.
    if (m_ReadyForAttack)
        mReady = After(mReadyDelay, [this] { ReadyToAttack(true); });
    if (m_ReadyForAttack || !m_Animator)
        return Shoot();
    m_Animator->SetTrigger("hide");
    // From here the Animator drives a loop: "shoot" plays a clip, the clip calls ShootOnce, and
    // that calls ComeUpAfter for the next round.
    if (m_HideAndShoot)
        ComeUpAfter(m_StartShootDelay);
}

void Gunman::ReadyToAttack(bool enable) {
    if (enable && mAimsAnew && !m_ReadyForAttack) {
        if (m_Animator)
            m_Animator->SetTrigger("focus");
        // Stopping first makes Shoot wait for the full m_StartShootDelay again, so the player gets
        // that time at each new turn.
        StopShooting();
        Shoot();
    }
    Guard::ReadyToAttack(enable);
}

void Gunman::Shoot() {
    if (mShooting.IsRunning())
        return;
    Animate(m_StateAttack, true);
    mShooting = Schedule(KeepShooting());
}

Routine Gunman::KeepShooting() {
    // With the default delays of 1 and 3, shots fall 1, 4 and 7 seconds after Shoot, and so on
    // until the ticket is stopped.
    co_await Seconds(m_StartShootDelay);
    while (true) {
        FireOnce();
        co_await Seconds(m_ShootDelay);
    }
}

void Gunman::ComeUpAfter(float delay) {
    // Drops a pending call, so that he doesn't come up twice for one pause.
    mComingUp.Stop();
    mComingUp = After(delay, [this] {
        if (m_Animator)
            m_Animator->SetTrigger("shoot");
    });
}

void Gunman::ShootOnce() {
    if (mIsDead) // his death doesn't stop the clip that calls this
        return;
    Animate(m_StateAttack, true);
    FireOnce();
    ComeUpAfter(m_ShootDelay);
}

void Gunman::FireOnce() {
    if (m_MuzzleFlash)
        m_MuzzleFlash->Play();
    Game()->Raise(GUARD_SHOOT);
}

void Gunman::StopShooting() {
    mShooting.Stop();
    mComingUp.Stop();
}

void Gunman::Hit() {
    mHitCount++;
    // He doesn't fall here. GUARD_DEAD makes GuardController call Die, which also empties his bar.
    // With m_HitToKill 2, the first hit shrinks the bar and the second raises the state.
    if (mHitCount >= m_HitToKill)
        return Game()->Raise(GUARD_DEAD);
    if (m_Health)
        m_Health->Hit(mHitCount, m_HitToKill);
    if (m_StopShootOnHit) {
        StopShooting();
        Shoot();
    }
}

void Gunman::Die(float startTime) {
    m_SkeletonAnimation->_Speed = m_RunTimeScale; // a skip may follow a defeat, at which some stand still
    if (m_Health)
        m_Health->Die();
    Guard::Die(startTime);
    StopShooting();
    if (m_HideWhenDie)
        ShowBody(false, m_HideDelay);
}

void Gunman::Stop() {
    // Otherwise a guard still waiting for mReadyDelay would become hittable after the fight is
    // lost.
    mReady.Stop();
    StopShooting();
    Idle();
    if (m_Animator)
        m_Animator->SetEnabled(false);
}

// ---- All of them ----

void GuardController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT:
    case RESET: return ResetGuards(false);
    case READY: return ResetGuards(true);
    case GUARD_HIT: return Current()->Hit();
    case HEAD_SHOT:
    // A head shot skips Hit, so the guard's own hit count plays no part in it.
    case GUARD_DEAD: return Die();
    case PLAYER_DEAD: return StopGuards();
    case SKIP: return Skip();
    default: return;
    }
}

void GuardController::ResetGuards(bool ready) {
    mCurrentGuardIndex = mCurrentWave = 0;
    if (m_WaveOfGuards.empty()) {
        for (const Ref<Guard>& guard : m_Guards)
            guard->ResetGuard(ready);
        return;
    }
    // All leave the board first, then the first wave comes back. Stop has switched the Animators
    // off, and ResetGuard switches them on again.
    for (const Ref<Guard>& guard : m_Guards) {
        guard->Stop();
        guard->ReadyToAttack(false);
        guard->Owner()->SetActive(false);
    }
    TriggerNextWave(ready);
}

void GuardController::Die() {
    Current()->Die(mDeathStart);
    // The index stays on the last guard, so Current remains valid for a later skip.
    if (mCurrentGuardIndex + 1 == std::ssize(m_Guards))
        return Raise(COMPLETED);
    // From here the index equals the number of dead guards, which IsReadyForNextWave compares with
    // TriggerIndex.
    mCurrentGuardIndex++;
    if (IsReadyForNextWave())
        mNextAttack = Schedule(BringNextWave());
    else
        CallNext();
}

void GuardController::CallNext() {
    mNextAttack = After(0.1, [this] { Current()->ReadyToAttack(true); });
}

void GuardController::Shoot() {
    for (const Ref<Guard>& guard : Living())
        guard->Shoot();
}

void GuardController::StopGuards() {
    // Keeps the next guard or wave from entering after the player's defeat.
    mNextAttack.Stop();
    for (const Ref<Guard>& guard : Living())
        guard->Stop();
}

// The skip has also stopped those who were still falling.
void GuardController::Skip() {
    static constexpr float cFallen = 99; // seconds, when the fall is surely over
    for (const Ref<Guard>& guard : m_Guards)
        if (guard->IsActive() && (guard->IsDead() || guard == Current() || mSkipKillsAll))
            guard->Die(guard->IsDead() ? cFallen : mDeathStart);
}

std::vector<Ref<Guard>> GuardController::Living() const {
    std::vector<Ref<Guard>> living = m_Guards;
    std::erase_if(living, [](const Ref<Guard>& guard) { return guard->IsDead() || !guard->IsActive(); });
    return living;
}

// ---- Waves ----

bool GuardController::IsReadyForNextWave() const {
    // With trigger indices 0 and 2, the second wave enters after the second death. The guard at
    // index 2 of m_Guards must then belong to it, since he becomes Current. Without waves this is
    // false.
    return mCurrentWave + 1 < std::ssize(m_WaveOfGuards) && m_WaveOfGuards[mCurrentWave + 1].TriggerIndex == mCurrentGuardIndex;
}

Routine GuardController::BringNextWave() {
    mCurrentWave++;
    co_await Seconds(mWaveDelay);
    TriggerNextWave(true);
    // Both delays count from the death, so mGuardDelay should not be the smaller one. With 1 and
    // 3, the wave enters after 1 second and its guard can be hit 2 seconds later.
    co_await Seconds(mGuardDelay - mWaveDelay);
    Current()->ReadyToAttack(true);
}

void GuardController::TriggerNextWave(bool ready) {
    for (const Ref<Guard>& guard : m_WaveOfGuards.at(mCurrentWave).Guards) {
        guard->Owner()->SetActive(true);
        guard->ResetGuard(ready);
    }
}

} // namespace Games::Shooting
