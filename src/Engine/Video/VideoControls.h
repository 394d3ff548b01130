#pragma once
#include "Engine/Input/Pointer.h"

namespace Engine {

class Sprite;
class SpriteRenderer;
class VideoPlayer;

// The buttons over a video: play or pause, a bar that shows how far it is and goes where it is touched, close. They are
// objects below this one, with colliders.
class VideoControls : public Component, public PointerDownHandler, public PointerClickHandler, public DragHandler {
public:
    Ref<VideoPlayer> FIELD(_Player);
    Ref<SpriteRenderer> FIELD(_PlayButton);
    Ref<Sprite> FIELD(_PlayPicture);
    Ref<Sprite> FIELD(_PausePicture);
    Ref<SpriteRenderer> FIELD(_Bar);
    Ref<Object> FIELD(_CloseButton);
    Event<> FIELD(_Closed); // by its button

private:
    void BaseFrame() override;
    void OnPointerDown(PointerEvent& event) override { Jump(event); }
    void OnDrag(PointerEvent& event) override { Jump(event); }
    void OnPointerClick(PointerEvent& event) override;
    void Jump(const PointerEvent& event);
};

} // namespace Engine
