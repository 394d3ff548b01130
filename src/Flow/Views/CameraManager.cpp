/*
 * Moves the camera and darkens the screen, with at most one move at a time. The manager and the
 * drawable that covers the screen sit on one object, which is made on demand. A move is a routine
 * kept in mMove, and its tweens carry the id "camera", so that a new move can find and end both.
 * Jumps and pans both finish with a clear screen, even if the move before them was cut off in the
 * dark.
 */
#include "Flow/Views/CameraManager.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/SpriteRenderer.h"

namespace Flow {

// Covers all that the main camera sees.
class ScreenFade : public Drawable {
public:
    // May be empty; then the box is filled with the plain colour.
    Ref<Sprite> mTexture;

    // Asked for anew at each draw, so the cover follows the camera when it moves or changes its
    // size. There has to be a main camera.
    Box WorldBounds() const override { return Camera::Main()->SeenWorld(); }
    void Draw(Painter& painter) const override {
        if (_Color.a <= 0)
            return;
        Box box = WorldBounds();
        if (mTexture)
            return DrawSprite(painter, *mTexture, {}, box, _Color);
        painter.DrawBox({}, box, _Color);
    }
};

COMPONENT(View)
COMPONENT(CameraManager)
COMPONENT(ScreenFade)

Ref<CameraManager> CameraManager::Current() {
    struct Made {
        Ref<CameraManager> manager;
    };
    // Kept in the world under a type of its own. The reference becomes empty when the object ends
    // with its scene, and the next call makes a new manager.
    Ref<CameraManager>& manager = World::Current().Part<Made>().manager;
    if (!manager) {
        Ref<Object> object = Object::Create("Camera manager");
        Ref<ScreenFade> fade = object->Add<ScreenFade>();
        fade->_Color = {0, 0, 0, 0};
        fade->_SortingLayer = SortingLayer::Frontmost();
        fade->_Order = 30000; // before all that the scene shows
        manager = object->Add<CameraManager>();
    }
    return manager;
}

void CameraManager::SetScreenFade(Color color, Ref<Sprite> texture) {
    Ref<ScreenFade> fade = Get<ScreenFade>();
    // Keeps the present alpha, so that changing the colour neither darkens nor clears the screen.
    fade->_Color = color.WithAlpha(fade->_Color.a);
    fade->mTexture = texture;
}

// ---- Moves ----

RoutineTicket CameraManager::FadeToView(Ref<Camera> camera, Ref<View> view, float duration, bool fadeOut, CameraEases eases,
                                        std::function<bool()> isReady) {
    // Travelling takes time, so with a duration of 0 the camera jumps even without "fadeOut".
    if (!fadeOut && duration > 0)
        return PanToPosition(camera, view->Owner()->Position(), view->Owner()->Angle(), view->viewSize, duration, eases);
    Stop();
    mMove = Schedule([=, this]() -> Routine {
        // A duration of 1 is split into 0.5 seconds to go dark and 0.5 to come back. Up to 0.01
        // seconds there is no fade at all.
        bool fades = duration > 0.01f;
        if (fades)
            co_await Fade(1, duration / 2, eases.fade);
        // The wait comes after the screen is dark, so the player doesn't see a view that isn't
        // ready.
        while (isReady && !isReady())
            co_await NextFrame();
        // Without a view the screen still goes dark and comes back, but the camera stays and
        // Jumped isn't raised.
        if (view) {
            camera->Owner()->SetPosition(view->Owner()->Position());
            camera->Owner()->SetAngle(view->Owner()->Angle());
            camera->_Size = view->viewSize;
            Jumped.Raise();
        }
        if (fades)
            co_await Fade(0, duration / 2, eases.fade);
        else
            Fade(0, 0); // the last move may have ended in the dark
    });
    return mMove;
}

RoutineTicket CameraManager::PanToPosition(Ref<Camera> camera, Vec2 position, float angle, float size, float duration,
                                           CameraEases eases) {
    auto getSize = [camera] { return camera->_Size; };
    auto setSize = [camera](float value) { camera->_Size = value; };
    // Place, angle, size and fade are joined, so they run side by side over the same duration,
    // each with its own ease.
    Tween pan =
        Sequence({.id = "camera"})
            .Append(MoveTo(camera->Owner(), position, duration, {.ease = eases.position}))
            .Join(TurnTo(camera->Owner(), angle, duration, {.ease = eases.rotation}))
            .Join(PropertyTo(camera, getSize, setSize, size, duration, {.ease = eases.size}))
            .Join(FadeTo(Get<ScreenFade>(), 0, duration, {.ease = eases.fade})); // the last move may have ended in the dark
    Stop();
    mMove = Schedule([=, this]() -> Routine { co_await Play(pan); });
    return mMove;
}

TweenTicket CameraManager::Fade(float alpha, float duration, Ease ease) {
    // Ends the tweens only. Calling Stop() here would end the routine of FadeToView, which itself
    // calls Fade.
    Tweens("camera").Kill();
    return Play(FadeTo(Ref<Drawable>(Get<ScreenFade>()), alpha, duration, {.ease = ease, .id = "camera"}));
}

void CameraManager::Stop() {
    mMove.Stop();
    // Also ends a fade that was started by itself, without a routine in mMove.
    Tweens("camera").Kill();
}

} // namespace Flow
