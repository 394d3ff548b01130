#pragma once
// How the player of a shooting gallery aims and fires.
#include "Games/Beltrava/Shooting/Shooting.h"

namespace Games::Shooting {

enum class HitZone { NONE, BODY, HEAD };

// ---- The crosshair's two parts ----

// One of them. It goes round its path by itself, without end.
class MovingPath : public Component {
public:
    Ref<Sprite> REQUIRED(m_HitSprite);     // for as long as it lies on a guard
    Ref<SpriteRenderer> FIELD(m_Renderer); // its own, unless given
    Ref<Sprite> FIELD(m_DefaultSprite);    // what that shows, unless given

    virtual void Initialize();
    void Move();
    void Realign(float seconds); // back to where its path begins
    void Stop() { TweensOf(Owner()).Kill(); }
    void Pause() { m_PathSequence.Pause(); }
    void Resume() { m_PathSequence.Resume(); }
    void Highlight(bool enable) { m_Renderer->_Sprite = enable ? m_HitSprite : m_DefaultSprite; }
    bool IsHighLighted() const { return m_Renderer && m_Renderer->_Sprite == m_HitSprite; }
    SHOWN(IsHighLighted);

protected:
    virtual Vec2 Start() const = 0; // in its parent, as all its points
    virtual Tween Round() const = 0;

private:
    TweenTicket m_PathSequence;
};

struct CrossHairPath {
    Ref<LineRenderer> REQUIRED(m_Shape);
    float FIELD(m_Duration, 1); // seconds
};

// Along straight lines, one shape after another. The last point should be the first again.
class SegmentPath : public MovingPath {
public:
    std::vector<CrossHairPath> FIELD(m_CrossHairPaths);

protected:
    Vec2 Start() const override;
    Tween Round() const override;
    virtual bool IsReversed() const { return false; }

private:
    std::vector<CrossHairPath> Route() const;
    std::vector<Vec2> PointsOf(const CrossHairPath& path) const;
};

class ReversiblePath : public SegmentPath {
public:
    bool FIELD(m_ReversePath); // the last shape first, and each from its end

protected:
    bool IsReversed() const override { return m_ReversePath; }
};

// In a curve through the points of one shape, and back to the first of them.
class SplinePath : public MovingPath {
public:
    Ref<LineRenderer> REQUIRED(m_SpriteShapeController);
    float FIELD(m_MoveDuration, 3); // seconds for one round
    bool FIELD(m_MoveLocal);        // the points are taken as they are; else from where the part stands, and scaled
    float FIELD(m_PathScale, 0.82f);

    void Initialize() override;

private:
    Vec2 Start() const override { return Points().at(0); }
    Tween Round() const override;
    std::vector<Vec2> Points() const;

    Vec2 mHome;
};

// ---- The crosshair ----

class CrossHair : public StateListener<PuzzleState> {
public:
    Ref<MovingPath> REQUIRED(m_CrossHair), REQUIRED(m_CrossHairCenter);
    bool FIELD(m_MoveCrossHair), FIELD(m_MoveCrossHairCenter); // whether they go along their paths
    Ref<Object> FIELD(m_OverLayScreen);                        // comes and goes with them
    LayerMask FIELD(m_GuardLayerMask);                         // where the guards' colliders are
    std::string FIELD(m_HeadPart, "Head");                     // the name of a head among these
    bool FIELD(m_PauseOnHit, true);
    float FIELD(m_HitPauseDuration, 0.25f); // seconds
    Ref<SoundClip> FIELD(m_DieSound);

    virtual void OnShoot() = 0; // for the button's event

protected:
    template <class Call> void EachMoving(const Call& call) const {
        if (m_MoveCrossHair)
            std::invoke(call, *m_CrossHair);
        if (m_MoveCrossHairCenter)
            std::invoke(call, *m_CrossHairCenter);
    }
    void Initialize();
    void EnableCrossHair(bool enable);
    virtual bool ShowsOverlay() const { return true; }
    virtual void Stop() { EachMoving(&MovingPath::Stop); }
    void Completed(bool skip);
    void PauseOnHit();

    void StartAim();
    void StopAim() { m_AimUpdateHandle.Stop(); }
    virtual void UpdateAim() = 0;
    void ShowAim(MovingPath& part, bool isOnGuard);
    HitZone ZoneUnder(const MovingPath& part) const;

    bool m_IsAimActive = true; // no part lights up now

private:
    RoutineTicket m_AimUpdateHandle;
};

// It is carried from guard to guard, and sways there. A shot lands where its centre is.
class CarriedCrossHair : public CrossHair {
public:
    Ref<Object> REQUIRED(m_MovingCrossHair); // carries both parts
    bool FIELD(m_MaskCrossHair);             // shows the overlay
    float FIELD(m_GuradTransitionDuration, 0.5f);
    std::vector<Vec2> FIELD(m_GuardPositios); // of the carrier, by guard
    Ref<SoundClip> FIELD(m_HitSound);

    void OnShoot() override;

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    bool ShowsOverlay() const override { return m_MaskCrossHair; }
    void UpdateAim() override { ShowAim(*m_CrossHair, ZoneUnder(*m_CrossHair) != HitZone::NONE); }
    virtual HitZone Aimed() const { return ZoneUnder(*m_CrossHairCenter); }
    SHOWN(Aimed);
    void Stop() override;
    virtual void MoveToGuard();
    virtual void Realign();

    size_t m_CurrentGuardIndex = 0;
};

// Its two parts go their own ways, and light up where they meet on a guard.
class AlignedCrossHair : public CrossHair {
public:
    float FIELD(m_HitDistance, 0.14f); // units, within which they meet

protected:
    bool AreOnGuards() const;
    SHOWN(AreOnGuards);
    bool IsAligned() const { return m_CrossHairCenter->IsHighLighted(); }
    SHOWN(IsAligned);
    void UpdateAim() override;
};

// A shot hits where both parts are on guards, however far from each other.
class GateCrossHair : public AlignedCrossHair {
public:
    void OnShoot() override;
};

// ---- The button ----

class BulletHud : public Component {
public:
    std::vector<Ref<SpriteRenderer>> REQUIRED(m_Bullets);
    Ref<Sprite> REQUIRED(m_ActiveSprite), REQUIRED(m_DeactiveSprite); // loaded and spent

    using Component::Enabled;
    void Enabled(bool enable);
    void ResetHud();
    void Shoot(size_t index) { m_Bullets.at(index)->_Sprite = m_DeactiveSprite; }
};

// Fires as it is let go.
class ShootButton : public StateListener<PuzzleState>,
                    public PointerDownHandler,
                    public PointerUpHandler,
                    public PointerExitHandler {
public:
    Ref<SpriteRenderer> REQUIRED(m_ShootButton);
    Color FIELD(m_HighlightedColor); // while it is pressed, and until it takes the next shot
    Ref<SoundClip> FIELD(m_ShootSound);
    float FIELD(m_DelayInShoot); // seconds until it takes the next shot
    Event<> FIELD(onShoot);      // to the crosshair's OnShoot

protected:
    virtual void Fire();
    virtual void Lock(); // for that delay
    void TakeShots(bool takes);
    virtual void EnableButton(bool enable);
    virtual void Stop();
    Ref<Collider> Area() const { return Get<Collider>(); }

private:
    void OnPointerDown(PointerEvent&) override { m_ShootButton->_Color = m_HighlightedColor; }
    void OnPointerExit(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;

    RoutineTicket mLocked;
};

// With nothing to reload.
class PlainButton : public ShootButton {
protected:
    explicit PlainButton(PuzzleState comesAt, float delay = 0) : mComesAt(comesAt) { m_DelayInShoot = delay; }
    void OnPuzzleStateChanged(PuzzleState state) override;

private:
    PuzzleState mComesAt;
};

// With a hand that holds the gun, and a magazine that is filled again after its last bullet.
class MagazineButton : public ShootButton {
public:
    std::string FIELD(m_ShootState);
    Ref<BulletHud> REQUIRED(m_BulletHud);
    int FIELD(m_BulletCapacity);
    float FIELD(m_ReloadDuration); // seconds, as all below
    Ref<SpriteRenderer> REQUIRED(m_ReloadBar);
    float FIELD(m_ReloadDelay, 0.75f);
    float FIELD(m_HandMoveDuration, 0.2f);

    bool IsLoadable() const { return m_BulletCapacity > 0 && m_BulletCapacity <= std::ssize(m_BulletHud->m_Bullets); }

protected:
    virtual Ref<Skeleton> Hand() const = 0;
    virtual Ref<SoundClip> ReloadSound() const { return {}; }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetButton();
    void EnableButton(bool enable) override;
    void Fire() override;
    void Lock() override;
    void Stop() override;
    Routine Reload();

    int m_BulletCount = 0; // fired from this magazine
    float m_HandYPosition = 0;
    RoutineTicket mReload;
};

// One whose new magazine is heard.
class ReloadingButton : public MagazineButton {
public:
    Ref<Skeleton> REQUIRED(m_HandSkeletonAnimation);
    Ref<SoundClip> FIELD(m_reloadclip);

private:
    Ref<Skeleton> Hand() const override { return m_HandSkeletonAnimation; }
    Ref<SoundClip> ReloadSound() const override { return m_reloadclip; }
};

} // namespace Games::Shooting
