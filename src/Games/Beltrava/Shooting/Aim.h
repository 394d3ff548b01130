#pragma once
// How the player of a shooting gallery aims and fires.
#include "Games/Beltrava/Shooting/Shooting.h"

namespace Games::Shooting {

enum class HitZone { NONE, BODY, HEAD };

// ---- The crosshair's two parts ----

// One part of the crosshair. It moves along its path by itself, round and round.
class MovingPath : public Component {
public:
    Ref<Sprite> FIELD(m_HitSprite);        // shown while the part is over a guard
    Ref<SpriteRenderer> FIELD(m_Renderer); // if none is set, the one on this object or below it
    Ref<Sprite> FIELD(m_DefaultSprite);    // if none is set, the picture that the renderer shows at first

    virtual void Initialize();
    void Move();
    void Realign(float seconds); // glides back to the start of its path
    void Stop() { TweensOf(Owner()).Kill(); }
    void Pause() { mMovement.Pause(); }
    void Resume() { mMovement.Resume(); }
    void Highlight(bool enable);
    bool IsHighLighted() const { return m_Renderer && m_Renderer->_Sprite == m_HitSprite; }
    SHOWN(IsHighLighted);

protected:
    virtual bool HasPath() const = 0; // if it has none, it stands still
    virtual Vec2 Start() const = 0;   // the place in its parent's units, like all points of a path
    virtual Tween Round() const = 0;

private:
    TweenTicket mMovement;
};

struct CrossHairPath {
    Ref<LineRenderer> FIELD(m_Shape);
    float FIELD(m_Duration, 1); // seconds
};

// Moves along straight lines, through one shape after another. The last point should be the same as the first one.
class SegmentPath : public MovingPath {
public:
    std::vector<CrossHairPath> FIELD(m_CrossHairPaths);
    bool FIELD(m_ReversePath); // begins with the last shape, and goes through each from its last point to its first

private:
    bool HasPath() const override;
    Vec2 Start() const override;
    Tween Round() const override;
    std::vector<CrossHairPath> Route() const;
    std::vector<Vec2> PointsOf(const CrossHairPath& path) const;
};

// Moves in a curve through the points of one shape, and back to the first one.
class SplinePath : public MovingPath {
public:
    Ref<LineRenderer> FIELD(m_SpriteShapeController);
    float FIELD(m_MoveDuration, 3); // seconds for one round
    // If true, the points are places in the part's parent. If false, they are scaled by m_PathScale, and the place on the board
    // where the part stands at first is added to them.
    bool FIELD(m_MoveLocal);
    float FIELD(m_PathScale, 0.82f);

    void Initialize() override;

private:
    bool HasPath() const override { return m_SpriteShapeController && !m_SpriteShapeController->_Points.empty(); }
    Vec2 Start() const override { return Points().at(0); }
    Tween Round() const override;
    std::vector<Vec2> Points() const;

    Vec2 mHome;
};

// ---- The crosshair ----

// Appears when a guard can be hit.
class CrossHair : public StateListener<PuzzleState> {
public:
    Ref<MovingPath> REQUIRED(m_CrossHair), REQUIRED(m_CrossHairCenter);
    bool FIELD(m_MoveCrossHair), FIELD(m_MoveCrossHairCenter); // whether they move along their paths
    Ref<Object> FIELD(m_OverLayScreen);                        // shown together with the crosshair
    LayerMask FIELD(m_GuardLayerMask);                         // where the guards' colliders are
    std::string FIELD(m_HeadPart, "Head");                     // the name of those that are heads
    bool FIELD(m_PauseOnHit, true);
    float FIELD(m_HitPauseDuration, 0.25f); // seconds
    Ref<SoundClip> FIELD(m_DieSound);

    virtual void OnShoot() = 0; // called by the button's event

protected:
    template <class Call> void EachMoving(const Call& call) const {
        if (m_MoveCrossHair)
            std::invoke(call, *m_CrossHair);
        if (m_MoveCrossHairCenter)
            std::invoke(call, *m_CrossHairCenter);
    }
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Appear();
    virtual void Move() { EachMoving(&MovingPath::Move); } // when it appears
    virtual void Stop() { EachMoving(&MovingPath::Stop); }
    void Vanish(bool atOnce);
    void PauseOnHit();
    virtual bool ShowsOverlay() const { return true; }
    virtual void UpdateAim() = 0; // in each frame
    void ShowAim(MovingPath& part, bool isOnGuard);
    HitZone ZoneUnder(const MovingPath& part) const;

    bool mHighlightRests = true; // true for a moment in which no part lights up

private:
    void EnableCrossHair(bool enable);

    RoutineTicket mAiming;
};

// Moves to the guard whose turn it is, and sways over him. A shot hits what is under its centre.
class CarriedCrossHair : public CrossHair {
public:
    Ref<Object> REQUIRED(m_MovingCrossHair); // the parent of both parts
    bool FIELD(m_MaskCrossHair);             // whether it shows the overlay
    float FIELD(m_GuradTransitionDuration, 0.5f);
    std::vector<Vec2> FIELD(m_GuardPositios); // where m_MovingCrossHair goes, by guard
    Ref<SoundClip> FIELD(m_HitSound);

    void OnShoot() override;

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Move() override;
    void Stop() override;
    bool ShowsOverlay() const override { return m_MaskCrossHair; }
    void UpdateAim() override { ShowAim(*m_CrossHair, ZoneUnder(*m_CrossHair) != HitZone::NONE); }
    virtual HitZone Aimed() const { return ZoneUnder(*m_CrossHairCenter); }
    SHOWN(Aimed);

    size_t mCurrentGuardIndex = 0;
};

// Its two parts move separately. The centre lights up while they meet on a guard, but a shot hits whenever both are over guards.
class AlignedCrossHair : public CrossHair {
public:
    float FIELD(m_HitDistance, 0.14f); // parts that are nearer to each other than this meet

    void OnShoot() override;

protected:
    bool AreOnGuards() const;
    SHOWN(AreOnGuards);
    bool IsAligned() const { return m_CrossHairCenter->IsHighLighted(); }
    SHOWN(IsAligned);
    void UpdateAim() override;
};

// ---- The button ----

class BulletHud : public Component {
public:
    std::vector<Ref<SpriteRenderer>> REQUIRED(m_Bullets);
    Ref<Sprite> FIELD(m_ActiveSprite), FIELD(m_DeactiveSprite); // loaded and spent

    using Component::Enabled;
    void Enabled(bool enable);
    void ResetHud();
    void Shoot(size_t index);
};

// Fires when it is released.
class ShootButton : public StateListener<PuzzleState>,
                    public PointerDownHandler,
                    public PointerUpHandler,
                    public PointerExitHandler {
public:
    Ref<SpriteRenderer> REQUIRED(m_ShootButton);
    Color FIELD(m_HighlightedColor); // its colour while it is pressed, and until the next shot is possible
    Ref<SoundClip> FIELD(m_ShootSound);
    float FIELD(m_DelayInShoot); // seconds until the next shot is possible
    Event<> FIELD(onShoot);      // calls the crosshair's OnShoot

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    virtual void Fire();
    virtual void Lock(); // takes no shot for m_DelayInShoot
    void TakeShots(bool takes);
    virtual void EnableButton(bool enable);
    virtual void Stop();

    PuzzleState mAppearsAt = PuzzleState::READY;

private:
    void OnPointerDown(PointerEvent&) override { m_ShootButton->_Color = m_HighlightedColor; }
    void OnPointerExit(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;

    RoutineTicket mLocked;
};

// Shows a hand with a gun. After the last bullet of its magazine, it reloads by itself.
class MagazineButton : public ShootButton {
public:
    Ref<Skeleton> FIELD(m_HandSkeletonAnimation), FIELD(m_HandSpineAnimation); // the hand has one of these names
    std::string FIELD(m_ShootState);
    Ref<BulletHud> FIELD(m_BulletHud);
    int FIELD(m_BulletCapacity);   // 0: it never has to reload
    float FIELD(m_ReloadDuration); // seconds, as all below
    Ref<SpriteRenderer> FIELD(m_ReloadBar);
    float FIELD(m_ReloadDelay, 0.75f);
    float FIELD(m_HandMoveDuration, 0.2f);
    Ref<SoundClip> FIELD(m_reloadclip);

    Ref<Skeleton> Hand() const { return m_HandSpineAnimation ? m_HandSpineAnimation : m_HandSkeletonAnimation; }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void FillReloadBar(float part);
    void Load();
    void EnableButton(bool enable) override;
    void Fire() override;
    void Lock() override;
    void Stop() override;
    Routine Reload();

    int mShotsFired = 0; // from this magazine
    float mHandYPosition = 0;
    RoutineTicket mReload;
};

} // namespace Games::Shooting
