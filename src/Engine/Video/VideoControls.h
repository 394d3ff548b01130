#pragma once
#include "Engine/Input/Pointer.h"

namespace Engine {

class Sprite;
class SpriteRenderer;
class VideoPlayer;

// The controls of a video: a button for play and pause, a button that closes it, and a bar that shows the present place and moves
// there when it is touched. They are objects below this one, and need colliders.
class VideoControls : public Component, public PointerDownHandler, public PointerClickHandler, public DragHandler {
public:
    Ref<VideoPlayer> FIELD(_Player);
    Ref<SpriteRenderer> FIELD(_PlayButton);
    Ref<Sprite> FIELD(_PlayPicture);
    Ref<Sprite> FIELD(_PausePicture);
    Ref<SpriteRenderer> FIELD(_Bar);
    Ref<Object> FIELD(_CloseButton);
    Event<> FIELD(_Closed); // when the close button was tapped

private:
    void BaseFrame() override;
    void OnPointerDown(PointerEvent& event) override { Jump(event); }
    void OnDrag(PointerEvent& event) override { Jump(event); }
    void OnPointerClick(PointerEvent& event) override;
    void Jump(const PointerEvent& event);
};

} // namespace Engine
