/*
 * Once a frame the player's state is copied to the button's picture and the bar's filling, so the
 * handlers of taps and drags change only the player.
 */
#include "Engine/Video/VideoControls.h"

#include "Engine/Drawing/SpriteRenderer.h"
#include "Engine/Video/VideoPlayer.h"

namespace Engine {

COMPONENT(VideoControls)

void VideoControls::BaseFrame() {
    if (!_Player)
        return;
    if (_PlayButton)
        _PlayButton->_Sprite = _Player->IsPlaying() ? _PausePicture : _PlayPicture;
    if (_Bar)
        _Bar->_FillAmount = _Player->Length() > 0 ? static_cast<float>(_Player->Time() / _Player->Length()) : 0;
}

void VideoControls::OnPointerClick(PointerEvent& event) {
    if (_PlayButton && event.hit == _PlayButton->Owner()) {
        if (_Player->IsPlaying())
            _Player->Pause();
        else
            _Player->Play();
    } else if (event.hit == _CloseButton) {
        _Player->Close();
        _Closed.Raise();
    }
}

void VideoControls::Jump(const PointerEvent& event) {
    if (!_Bar || event.hit != _Bar->Owner())
        return;
    Box bar = _Bar->WorldBounds();
    // A touch at a quarter of the bar of a 60 second video gives 15. SetTime clamps what lies
    // beyond either end.
    _Player->SetTime(Ratio(event.world.x - bar.min.x, bar.Size().x) * _Player->Length());
}

} // namespace Engine
