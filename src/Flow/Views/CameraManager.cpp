#include "Flow/Views/CameraManager.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/SpriteRenderer.h"

namespace Flow {

// Covers all that the main camera sees.
class ScreenFade : public Drawable {
public:
    Ref<Sprite> mTexture;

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
    fade->_Color = color.WithAlpha(fade->_Color.a);
    fade->mTexture = texture;
}

// ---- Moves ----

void CameraManager::Begin(std::function<void()> completion) {
    while (mCompletion)
        End();
    Tweens("camera").Kill();
    mCompletion = std::move(completion);
}

void CameraManager::End() {
    if (auto completion = std::exchange(mCompletion, nullptr))
        completion();
}

void CameraManager::Stop() {
    Tweens("camera").Kill();
    mCompletion = nullptr;
}

static void Place(Camera& camera, Vec2 position, float angle, float size) {
    camera.Owner()->SetPosition(position);
    camera.Owner()->SetAngle(angle);
    camera._Size = size;
}

void CameraManager::FadeToView(Ref<Camera> camera, Ref<View> view, float duration, bool fadeOut, std::function<void()> completion,
                               CameraEases eases) {
    Ref<Object> place = view->Owner();
    if (!fadeOut)
        return PanToPosition(camera, place->Position(), place->Angle(), view->viewSize, duration, std::move(completion), eases);
    Begin(std::move(completion));
    Ref<Drawable> fade = Get<ScreenFade>();
    Play(Sequence({.id = "camera", .complete = [this] { End(); }})
             .Append(FadeTo(fade, 1, duration / 2, {.ease = eases.fade}))
             .Append([camera, view] {
                 if (camera && view)
                     Place(*camera, view->Owner()->Position(), view->Owner()->Angle(), view->viewSize);
             })
             .Append(FadeTo(fade, 0, duration / 2, {.ease = eases.fade})));
}

void CameraManager::PanToPosition(Ref<Camera> camera, Vec2 position, float angle, float size, float duration,
                                  std::function<void()> completion, CameraEases eases) {
    Begin(std::move(completion));
    if (duration <= 0) {
        Place(*camera, position, angle, size);
        return End();
    }
    auto getSize = [camera] { return camera->_Size; };
    auto setSize = [camera](float value) { camera->_Size = value; };
    Play(Sequence({.id = "camera", .complete = [this] { End(); }})
             .Append(MoveTo(camera->Owner(), position, duration, {.ease = eases.position}))
             .Join(TurnTo(camera->Owner(), angle, duration, {.ease = eases.rotation}))
             .Join(PropertyTo(camera, getSize, setSize, size, duration, {.ease = eases.size}))
             .Join(FadeTo(Get<ScreenFade>(), 0, duration, {.ease = eases.fade}))); // the last move may have ended in the dark
}

void CameraManager::Fade(float alpha, float duration, std::function<void()> completion, Ease ease) {
    Begin(std::move(completion));
    Play(
        FadeTo(Ref<Drawable>(Get<ScreenFade>()), alpha, duration, {.ease = ease, .id = "camera", .complete = [this] { End(); }}));
}

} // namespace Flow
