/*
 * Counts the seconds down on a label, then reports the video as watched and hands the back key to
 * Close, which destroys the object before it reports the closing.
 */
#include "Services/AdVideo.h"

#include "Engine/Input/BackKey.h"

#include <fmt/format.h>

namespace Services {

using namespace Engine;

COMPONENT(AdVideo, Close)

void AdVideo::Begin(std::function<void()> watched, std::function<void()> closed) {
    mClosed = std::move(closed);
    Start(Play(std::move(watched)));
}

Routine AdVideo::Play(std::function<void()> watched) {
    // With _Length 5 this shows 5, 4, 3, 2, 1.
    for (int left = _Length; left > 0; left--) {
        _Countdown->_Text = fmt::to_string(left);
        co_await UnscaledSeconds(1);
    }
    _Countdown->_Text = "✓";
    watched();
    BackKey::Current().Observe(this, [this] {
        Close();
        return true;
    });
}

void AdVideo::Close() {
    Owner()->Destroy();
    mClosed();
}

} // namespace Services
