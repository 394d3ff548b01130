/*
 * Turns the release of a button into a shot and finds out what the crosshair hits. The button
 * locks itself and raises onShoot, which calls the crosshair's OnShoot; that one reads the
 * colliders under its parts and raises SHOT_MISS, GUARD_HIT or HEAD_SHOT. Crosshair and button
 * both follow the puzzle's state, which shows, stops and hides them. INIT has to come first, since
 * it records what later steps return to: the normal pictures, the home of a spline path and the
 * height of the hand.
 */
#include "Aim.h"

namespace Games::Shooting {

INTERFACE(MovingPath)
INTERFACE(BulletHud)

using enum PuzzleState;

// ---- The crosshair's two parts ----

void MovingPath::Initialize() {
    if (!m_Renderer)
        m_Renderer = Owner()->GetBelow<SpriteRenderer>(true);
    // Kept once it is found, so that a later INIT can't take the hit picture of a lit part for its
    // normal one.
    if (!m_DefaultSprite && m_Renderer)
        m_DefaultSprite = m_Renderer->_Sprite;
}

void MovingPath::Move() {
    // Ends an earlier round and also a glide of Realign, which would otherwise pull the part two
    // ways.
    Stop();
    if (!HasPath())
        return;
    Owner()->SetLocalPosition(Start());
    mMovement = Play(Round());
}

void MovingPath::Realign(float seconds) {
    Stop();
    if (HasPath())
        Play(LocalMoveTo(Owner(), Start(), seconds));
}

void MovingPath::Highlight(bool enable) { SetPicture(m_Renderer, enable ? m_HitSprite : m_DefaultSprite); }

bool SegmentPath::HasPath() const {
    // Every shape has to have points, because Start and Round read them without a further check.
    auto isDrawn = [](const CrossHairPath& path) { return path.m_Shape && !path.m_Shape->_Points.empty(); };
    return !m_CrossHairPaths.empty() && std::ranges::all_of(m_CrossHairPaths, isDrawn);
}

// Reversed together with PointsOf, so that the path stays connected: shapes A (1, 2, 3) and B (3,
// 4) become B (4, 3) and A (3, 2, 1).
std::vector<CrossHairPath> SegmentPath::Route() const {
    std::vector<CrossHairPath> route = m_CrossHairPaths;
    if (m_ReversePath)
        std::ranges::reverse(route);
    return route;
}

std::vector<Vec2> SegmentPath::PointsOf(const CrossHairPath& path) const {
    std::vector<Vec2> points = path.m_Shape->_Points;
    if (m_ReversePath)
        std::ranges::reverse(points);
    return points;
}

Vec2 SegmentPath::Start() const { return PointsOf(Route().at(0)).at(0); }

Tween SegmentPath::Round() const {
    Sequence round({.loops = -1, .loop = Loop::Incremental});
    for (const CrossHairPath& path : Route())
        round.Append(MoveAlong(Owner(), PointsOf(path), path.m_Duration, {.ease = Ease::Linear}, {.local = true}));
    return round;
}

void SplinePath::Initialize() {
    MovingPath::Initialize();
    // Points() adds this place, so it has to be read before the first Move.
    mHome = Owner()->BoardPosition();
}

std::vector<Vec2> SplinePath::Points() const {
    std::vector<Vec2> points = m_SpriteShapeController->_Points;
    if (!m_MoveLocal)
        for (Vec2& point : points)
            point = mHome + point * m_PathScale;
    return points;
}

Tween SplinePath::Round() const {
    return MoveAlong(Owner(), Points(), m_MoveDuration, {.ease = Ease::Linear, .loops = -1},
                     {.smooth = true, .closed = true, .fromFirstPoint = true, .local = true});
}

// ---- What all crosshairs do ----

void CrossHair::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT:
        m_CrossHair->Initialize();
        m_CrossHairCenter->Initialize();
        [[fallthrough]];
    case RESET: mHighlightRests = true; return EnableCrossHair(false);
    case READY_FOR_ATTACK: return Appear();
    case HEAD_SHOT:
    case GUARD_DEAD: Puzzle::PlaySound(m_DieSound); return;
    // The parts stop where they are and stay in sight until a later state hides them.
    case PLAYER_DEAD: return Stop();
    case SKIP: return Vanish(true);
    case COMPLETED: return Vanish(false);
    default: return;
    }
}

void CrossHair::EnableCrossHair(bool enable) {
    m_CrossHair->Owner()->SetActive(enable);
    m_CrossHairCenter->Owner()->SetActive(enable);
    SetShown(m_OverLayScreen, enable && ShowsOverlay());
}

void CrossHair::Appear() {
    EnableCrossHair(true);
    Move();
    // The state can come again for the next guard; without this, two routines would update the
    // aim.
    mAiming.Stop();
    mAiming = Every(0, [this] { UpdateAim(); });
    After(0.5, [this] { mHighlightRests = false; });
}

void CrossHair::Vanish(bool atOnce) {
    Stop();
    mAiming.Stop();
    if (atOnce)
        EnableCrossHair(false);
    else
        After(0.5, [this] { EnableCrossHair(false); });
}

// Holds only the rounds begun by Move, since Pause and Resume go through their ticket; a glide of
// Realign has none.
void CrossHair::PauseOnHit() {
    if (!m_PauseOnHit)
        return;
    EachMoving(&MovingPath::Pause);
    After(m_HitPauseDuration, [this] { EachMoving(&MovingPath::Resume); });
}

// A part stops being lit at once, but lights up at most four times a second.
void CrossHair::ShowAim(MovingPath& part, bool isOnGuard) {
    if (!isOnGuard) {
        part.Highlight(false);
    } else if (!mHighlightRests) {
        // The flag is shared by both parts. Lit at 1.0 s, gone from the guard at 1.1 s and back at
        // 1.15 s, a part stays dark until 1.25 s. One that stays on the guard stays lit.
        mHighlightRests = true;
        part.Highlight(true);
        After(0.25, [this] { mHighlightRests = false; });
    }
}

// Where a head and a body overlap, the head counts.
HitZone CrossHair::ZoneUnder(const MovingPath& part) const {
    ColliderList found = CollidersAt(part.Owner()->Position(), {m_GuardLayerMask});
    if (found.empty())
        return HitZone::NONE;
    auto isHead = [this](const Ref<Collider>& collider) { return collider->Owner()->Name() == m_HeadPart; };
    return std::ranges::any_of(found, isHead) ? HitZone::HEAD : HitZone::BODY;
}

// ---- The one that is carried ----

void CarriedCrossHair::OnPuzzleStateChanged(PuzzleState state) {
    if (state == HEAD_SHOT || state == GUARD_DEAD) {
        After(0.25, [this] { Puzzle::PlaySound(m_DieSound); });
        // With three places the index goes 0, 1, 2 and then stays at 2. The crosshair goes there
        // only at the next Move. Returning here keeps the base class from playing the same sound a
        // second time.
        mCurrentGuardIndex = std::min(mCurrentGuardIndex + 1, m_GuardPositios.size() - 1);
        return;
    }
    if (state == INIT || state == RESET)
        mCurrentGuardIndex = 0;
    CrossHair::OnPuzzleStateChanged(state);
}

// The move to the next guard has to end too, because the parts begin to sway again at its end.
void CarriedCrossHair::Stop() {
    TweensOf(m_MovingCrossHair).Kill();
    CrossHair::Stop();
}

// It appears at the first guard, and glides to all others.
void CarriedCrossHair::Move() {
    TweensOf(m_MovingCrossHair).Kill();
    bool isFirst = mCurrentGuardIndex == 0;
    // The parts glide to their starts in the same time as their parent travels, so that they don't
    // jump when Move puts them there at the end.
    if (!isFirst)
        EachMoving([this](MovingPath& part) { part.Realign(m_GuradTransitionDuration); });
    Play(LocalMoveTo(m_MovingCrossHair, m_GuardPositios[mCurrentGuardIndex], isFirst ? 0 : m_GuradTransitionDuration,
                     {.complete = [this] { EachMoving(&MovingPath::Move); }}));
}

void CarriedCrossHair::OnShoot() {
    HitZone zone = Aimed();
    if (zone == HitZone::NONE)
        return Raise(SHOT_MISS);
    m_CrossHair->Highlight(true);
    // A head shot plays no hit sound and makes no pause; its sound comes with the change of state.
    if (zone == HitZone::HEAD)
        return Raise(HEAD_SHOT);
    After(0.25, [this] { Puzzle::PlaySound(m_HitSound); });
    PauseOnHit();
    Raise(GUARD_HIT);
}

// ---- The one whose parts meet ----

bool AlignedCrossHair::AreOnGuards() const {
    return ZoneUnder(*m_CrossHair) != HitZone::NONE && ZoneUnder(*m_CrossHairCenter) != HitZone::NONE;
}

void AlignedCrossHair::UpdateAim() {
    Vec2 apart = m_CrossHair->Owner()->BoardPosition() - m_CrossHairCenter->Owner()->BoardPosition();
    // With the default distance of 0.14, parts 0.1 apart meet and parts 0.2 apart don't.
    ShowAim(*m_CrossHairCenter, AreOnGuards() && apart.Length() < m_HitDistance);
}

void AlignedCrossHair::OnShoot() {
    if (!IsAligned() && !AreOnGuards())
        return Raise(SHOT_MISS);
    m_CrossHairCenter->Highlight(true);
    // The zone makes no difference here: a hit on a body is raised as a head shot too.
    Raise(HEAD_SHOT);
}

// ---- The button ----

void BulletHud::Enabled(bool enable) { ShowAll(m_Bullets, enable); }

void BulletHud::ResetHud() {
    for (const Ref<SpriteRenderer>& bullet : m_Bullets)
        bullet->_Sprite = m_ActiveSprite;
}

void BulletHud::Shoot(size_t index) { SetPicture(EntryOf(m_Bullets, index), m_DeactiveSprite); }

void ShootButton::OnPuzzleStateChanged(PuzzleState state) {
    if (state == mAppearsAt) {
        EnableButton(true);
    } else if (state == INIT) {
        EnableButton(false);
    } else if (state == RESET || state == PLAYER_DEAD || state == SKIP || state == COMPLETED) {
        // Cancels the pending unlock, which would otherwise make the button take shots again after
        // it is hidden.
        Stop();
        EnableButton(false);
    }
}

void ShootButton::OnPointerUp(PointerEvent& event) {
    OnPointerExit(event);
    // A forced release only gives the button its colour back.
    if (!event.forced && Game()->TakesInput())
        Fire();
}

void ShootButton::OnPointerExit(PointerEvent&) {
    if (Area()->IsEnabled())
        m_ShootButton->_Color = {};
}

// It looks pressed while no shot is possible.
void ShootButton::TakeShots(bool takes) {
    Area()->SetEnabled(takes);
    m_ShootButton->_Color = takes ? Color() : m_HighlightedColor;
}

void ShootButton::Fire() {
    Puzzle::PlaySound(m_ShootSound);
    // Locks before the event, so that a state raised by the shot can still cancel the lock through
    // Stop.
    Lock();
    onShoot.Raise();
}

void ShootButton::Lock() {
    TakeShots(false);
    mLocked = After(m_DelayInShoot, [this] { TakeShots(true); });
}

void ShootButton::EnableButton(bool enable) {
    Owner()->SetActive(enable);
    SetShown(m_ShootButton, enable);
    TakeShots(enable);
}

void ShootButton::Stop() {
    mLocked.Stop();
    TakeShots(false);
}

void MagazineButton::OnPuzzleStateChanged(PuzzleState state) {
    // Read while the hand is at rest, because Reload and Stop bring it back to this height.
    if (state == INIT)
        mHandYPosition = Hand()->Owner()->LocalPosition().y;
    ShootButton::OnPuzzleStateChanged(state);
}

void MagazineButton::FillReloadBar(float part) {
    if (m_ReloadBar)
        m_ReloadBar->_FillAmount = part;
}

void MagazineButton::Load() {
    FillReloadBar(0);
    mShotsFired = 0;
    if (m_BulletHud)
        m_BulletHud->ResetHud();
}

void MagazineButton::EnableButton(bool enable) {
    ShootButton::EnableButton(enable);
    Load();
    if (m_BulletHud)
        m_BulletHud->Enabled(enable);
}

void MagazineButton::Fire() {
    Hand()->_Speed = 1;
    Hand()->Set(m_ShootState);
    // Lock counts the shot only later, so the first one marks bullet 0 as spent.
    if (m_BulletHud)
        m_BulletHud->Shoot(mShotsFired);
    ShootButton::Fire();
}

void MagazineButton::Lock() {
    // With a capacity of 6, the sixth shot starts the reload instead of the short lock. With 0 the
    // count is already 1 at the first comparison and never matches.
    if (++mShotsFired != m_BulletCapacity)
        return ShootButton::Lock();
    TakeShots(false);
    mReload = Schedule(Reload());
}

// With the default delay of 0.75 s, the bar jumps to full at 0.65 s, the sound comes at 0.7 s, and
// at 0.75 s the hand goes down and the bar starts to drain. Once it is empty the hand comes up,
// and only then can the player fire.
Routine MagazineButton::Reload() {
    static constexpr float cFilledBefore = 0.1f, cHandDown = 4.5f;
    After(0.7, [this] {
        // The timer doesn't end with the reload, so it has to ask whether that still runs.
        if (mReload.IsRunning())
            Puzzle::PlaySound(m_reloadclip);
    });
    co_await Seconds(m_ReloadDelay - cFilledBefore);
    FillReloadBar(1);
    co_await Seconds(cFilledBefore);
    Play(LocalMoveYTo(Hand()->Owner(), mHandYPosition - cHandDown, m_HandMoveDuration));
    co_await Play(FillTo(m_ReloadBar, 0, m_ReloadDuration, {.ease = Ease::Linear}));
    co_await Play(LocalMoveYTo(Hand()->Owner(), mHandYPosition, m_HandMoveDuration));
    // Sets the count back before shots are taken, so that the next one is the first of the new
    // magazine.
    Load();
    TakeShots(true);
}

void MagazineButton::Stop() {
    ShootButton::Stop();
    mReload.Stop();
    // Stopping the routine doesn't end the moves it has started, so they are ended here, before
    // the hand is put back in its place.
    TweensOf(m_ReloadBar).Kill();
    TweensOf(Hand()->Owner()).Kill();
    Hand()->Set(m_ShootState, {.from = 1000}); // the last pose of its animation
    Hand()->Owner()->SetLocalPosition({Hand()->Owner()->LocalPosition().x, mHandYPosition});
}

} // namespace Games::Shooting
