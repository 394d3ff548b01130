#pragma once
#include "Engine/Core/Time/Routine.h"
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

// Moves cameras between views and fades the screen. Only one move runs at a time. A new one ends the last one where it is, and
// whoever waits for that one goes on.
class CameraManager : public Component {
public:
    static Ref<CameraManager> Current(); // made when it is first needed; it ends with its scene, and so does its fade

    Event<> Jumped; // raised when a camera has jumped to a view, before the screen comes back

    // With "fadeOut" the screen goes dark, the camera jumps as soon as the view is ready, and the screen comes back; else the
    // camera travels.
    RoutineTicket FadeToView(Ref<Camera> camera, Ref<View> view, float duration, bool fadeOut, CameraEases eases = {},
                             std::function<bool()> isReady = {});
    RoutineTicket PanToPosition(Ref<Camera> camera, Vec2 position, float angle, float size, float duration,
                                CameraEases eases = {});
    TweenTicket Fade(float alpha, float duration, Ease ease = Ease::InOutQuad);

    // What the screen fades to: a colour, or a sprite that fills it.
    void SetScreenFade(Color color, Ref<Sprite> texture = {});

private:
    void Stop(); // the present move, where it is

    RoutineTicket mMove;
};

} // namespace Flow
