#pragma once
#include "Engine/Core/Time/Tween.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Sprite.h"

namespace Flow {

using namespace Engine;

// A view for the camera: the place and the angle of its object, and half the height of what is seen.
class View : public Component {
public:
    float FIELD(viewSize, 5.4f);
};

struct CameraEases {
    Ease fade = Ease::InOutQuad, size = Ease::InOutQuad, position = Ease::InOutQuad, rotation = Ease::InOutQuad;
};

// Moves cameras between views and fades the screen. Only one move runs at a time. A new one ends the last one, and calls its
// completion, so that nobody waits for it in vain.
class CameraManager : public Component {
public:
    static Ref<CameraManager> Current(); // made when it is first needed; it ends with its scene, and so does its fade

    // With "fadeOut" the screen goes dark, the camera jumps, and the screen comes back; else the camera travels.
    void FadeToView(Ref<Camera> camera, Ref<View> view, float duration, bool fadeOut, std::function<void()> completion = {},
                    CameraEases eases = {});
    void PanToPosition(Ref<Camera> camera, Vec2 position, float angle, float size, float duration,
                       std::function<void()> completion = {}, CameraEases eases = {});
    void Fade(float alpha, float duration, std::function<void()> completion = {}, Ease ease = Ease::InOutQuad);
    void Stop(); // where it is; the completion isn't called

    // What the screen fades to: a colour, or a sprite that fills it.
    void SetScreenFade(Color color, Ref<Sprite> texture = {});

private:
    void Begin(std::function<void()> completion);
    void End();
    std::function<void()> mCompletion;
};

} // namespace Flow
