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
    const int most = std::max(hitToKill, 1), left = std::max(most - hitCount, 0);
    bar->_Size = {fullWidth * Ratio(left, most), bar->DrawnSize().y};
    auto color = std::ranges::find_if(colors, [&](const HealthBarColor& each) { return hitCount == 0 || each.Hit <= left; });
    if (color != colors.end())
        bar->_Color = color->Color;
}

void EnemyHealth::ResetHealth() {
    SetShown(m_HealthBarBg, true);
    ShowHealth(m_HealthBar, m_FullHealth, m_BarColor, 0, 1);
}

void EnemyHealth::Hit(int hitCount, int hitToKill) {
    After(m_HealthDelay, [=, this] { ShowHealth(m_HealthBar, m_FullHealth, m_BarColor, hitCount, hitToKill); });
}

void EnemyHealth::Die() {
    After(m_HealthDelay, [this] {
        ShowHealth(m_HealthBar, m_FullHealth, {}, 1, 1);
        SetShown(m_HealthBarBg, false);
    });
}

void PlayerHealth::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        ResetHealth();
}

void PlayerHealth::ResetHealth() {
    mHitCount = 0;
    UpdateHealthBar();
}

void PlayerHealth::FlashOverlay() { Schedule(ShowFor(m_HitOverlay, m_HealthDelay)); }

void ListedHealth::OnPuzzleStateChanged(PuzzleState state) {
    if (std::ranges::count(m_HitStates, state))
        state == HEAD_SHOT ? HeadShot() : Hit();
    else
        PlayerHealth::OnPuzzleStateChanged(state);
}

void ListedHealth::Hit() {
    if (IsDead())
        return;
    Puzzle::PlaySound(m_SoundGuardShoot);
    PlayHurtSound();
    mHitCount++;
    UpdateHealthBar();
    if (m_ShowHitOverlay)
        FlashOverlay();
    if (IsDead())
        Die();
}

void ListedHealth::HeadShot() {
    if (IsDead())
        return;
    mHitCount = m_HitToKill;
    if (m_ShowHitOverlay)
        FlashOverlay();
    After(m_HealthDelay, [this] {
        ShowHealth(m_HealthBar, m_FullHealth, {}, mHitCount, m_HitToKill);
        if (!Game()->IsSolved())
            Die();
    });
}

void ListedHealth::CryLater(Ref<SoundClip> cry) {
    After(0.2, [cry] { Puzzle::PlaySound(cry); });
}

void FramedHealth::ResetHealth() {
    EnableHealth(true);
    ListedHealth::ResetHealth();
}

void FramedHealth::Die() {
    if (m_DeadEvent)
        ListedHealth::Die();
    else
        EnableHealth(false);
}

// ---- A guard ----

void Guard::Animate(const std::string& animation, bool loop, float from) {
    if (!animation.empty())
        m_SkeletonAnimation->Set(animation, {.loop = loop, .from = from});
}

void Guard::ShowBody(bool shown, float delay) {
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
    mIsDead = true;
    Animate(m_StateDie, false, startTime);
    ReadyToAttack(false);
}

// ---- One that shoots ----

void Gunman::ResetGuard(bool ready) {
    mIsDead = false;
    mHitCount = 0;
    m_SkeletonAnimation->_Speed = m_RunTimeScale;
    StopShooting();
    ReadyToAttack(false);
    if (ready)
        Begin();
    if (m_Health)
        m_Health->ResetHealth();
    Animate(StartAnimation(), m_StartAnimationLoop); // even if Begin has chosen another one
}

void Gunman::Shoot() {
    if (mShooting.IsRunning())
        return;
    Animate(m_StateAttack, true);
    mShooting = Schedule(KeepShooting());
}

Routine Gunman::KeepShooting() {
    co_await Seconds(StartShootDelay());
    while (true) {
        FireOnce();
        co_await Seconds(m_ShootDelay);
    }
}

void Gunman::FireOnce() {
    if (m_MuzzleFlash)
        m_MuzzleFlash->Play();
    Game()->Raise(GUARD_SHOOT);
}

void Gunman::Hit() {
    mHitCount++;
    if (mHitCount < m_HitToKill) {
        if (m_Health)
            m_Health->Hit(mHitCount, m_HitToKill);
        Flinch();
    } else {
        Game()->Raise(GUARD_DEAD);
    }
}

void Gunman::Die(float startTime) {
    if (m_Health)
        m_Health->Die();
    Guard::Die(startTime);
    StopShooting();
}

void Gunman::Stop() {
    StopShooting();
    Idle();
}

void Sentry::ReadySoon() {
    mReady = After(0.25, [this] { ReadyToAttack(true); });
}

void Sentry::Stop() {
    mReady.Stop();
    Gunman::Stop();
}

void Sentry::Flinch() {
    if (!m_StopShootOnHit)
        return;
    StopShooting();
    Shoot();
}

void VanishingSentry::ResetGuard(bool ready) {
    Sentry::ResetGuard(ready);
    ShowBody(true, 0.2f);
}

void VanishingSentry::Die(float startTime) {
    Sentry::Die(startTime);
    if (m_HideWhenDie)
        ShowBody(false, m_HideDelay);
}

// ---- One that hides ----

void HidingSentry::Tell(const std::string& trigger) {
    if (m_Animator)
        m_Animator->SetTrigger(trigger);
}

void HidingSentry::ResetGuard(bool ready) {
    if (m_Animator)
        m_Animator->SetEnabled(true);
    VanishingSentry::ResetGuard(ready);
}

void HidingSentry::Duck() {
    Tell("hide");
    if (m_HideAndShoot)
        ComeUpAfter(m_StartShootDelay);
}

void HidingSentry::ComeUpAfter(float delay) {
    mNextShot.Stop();
    mNextShot = After(delay, [this] { Tell("shoot"); });
}

void HidingSentry::ReadyToAttack(bool enable) {
    if (enable && !m_ReadyForAttack) {
        Tell("focus");
        StopShooting();
        Shoot();
    }
    Sentry::ReadyToAttack(enable);
}

void HidingSentry::ShootOnce() {
    if (mIsDead) // his death doesn't stop the clip that calls this
        return;
    Animate(m_StateAttack, true);
    FireOnce();
    ComeUpAfter(m_ShootDelay);
}

void HidingSentry::StopShooting() {
    Sentry::StopShooting();
    mNextShot.Stop();
}

void HidingSentry::Stop() {
    Sentry::Stop();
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
    case GUARD_DEAD: return Die();
    case PLAYER_DEAD: return StopGuards();
    case SKIP: return Skip();
    default: return;
    }
}

void GuardController::ResetGuards(bool ready) {
    mCurrentGuardIndex = 0;
    for (const Ref<Guard>& guard : m_Guards)
        guard->ResetGuard(ready);
}

void GuardController::Die() {
    Current()->Die(DeathStart());
    if (mCurrentGuardIndex + 1 == std::ssize(m_Guards))
        return Raise(COMPLETED);
    mCurrentGuardIndex++;
    CallNext();
}

void GuardController::Shoot() {
    for (const Ref<Guard>& guard : Living())
        guard->Shoot();
}

void GuardController::StopGuards() {
    mNextAttack.Stop();
    for (const Ref<Guard>& guard : Living())
        guard->Stop();
}

// The skip has also stopped those who were still falling.
void GuardController::Skip() {
    static constexpr float cFallen = 99; // seconds, when the fall is surely over
    for (const Ref<Guard>& guard : m_Guards)
        if (guard->IsActive() && (guard->IsDead() || guard == Current() || SkipKillsAll()))
            guard->Die(guard->IsDead() ? cFallen : DeathStart());
}

std::vector<Ref<Guard>> GuardController::Living() const {
    std::vector<Ref<Guard>> living = m_Guards;
    std::erase_if(living, [](const Ref<Guard>& guard) { return guard->IsDead() || !guard->IsActive(); });
    return living;
}

// ---- Waves ----

void WaveController::ResetGuards(bool ready) {
    mCurrentGuardIndex = mCurrentWave = 0;
    for (const Ref<Guard>& guard : m_Guards) {
        guard->Stop();
        guard->ReadyToAttack(false);
        guard->Owner()->SetActive(false);
    }
    TriggerNextWave(ready);
}

void WaveController::TriggerNextWave(bool ready) {
    for (const Ref<Guard>& guard : m_WaveOfGuards.at(mCurrentWave).Guards) {
        guard->Owner()->SetActive(true);
        Enter(*guard, ready);
    }
}

bool WaveController::IsReadyForNextWave() const {
    return mCurrentWave + 1 < std::ssize(m_WaveOfGuards) && m_WaveOfGuards[mCurrentWave + 1].TriggerIndex == mCurrentGuardIndex;
}

void WaveController::CallNext() {
    if (IsReadyForNextWave())
        mNextAttack = Schedule(BringNextWave());
    else
        GuardController::CallNext();
}

Routine WaveController::BringNextWave() {
    mCurrentWave++;
    co_await Seconds(mDelays.wave);
    TriggerNextWave(true);
    co_await Seconds(mDelays.guard - mDelays.wave);
    Current()->ReadyToAttack(true);
}

} // namespace Games::Shooting
