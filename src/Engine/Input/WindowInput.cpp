#include "Engine/Input/WindowInput.h"

#include "Engine/Drawing/Screen.h"
#include "Engine/Input/BackKey.h"
#include "Engine/Input/Pointer.h"

#include <SDL.h>

#include <algorithm>

namespace Engine {

// Takes a place in fractions of the window, with y pointing down. A mouse that drags something can leave the window, unlike a
// finger. What it drags stays at the edge, or the player couldn't take it again.
static void Feed(TouchPhase phase, float x, float y, int64_t finger) {
    Vec2 inWindow{std::clamp(x, 0.0f, 1.0f), std::clamp(1 - y, 0.0f, 1.0f)};
    Pointer::Current().Feed(phase, inWindow * Screen::Current().Size(), static_cast<int>(finger));
}

// Converts to fractions, because the window's units aren't pixels on every display. Mouse events that SDL makes from fingers are
// ignored.
template <class Event> static void FeedMouse(TouchPhase phase, const Event& event) {
    int width = 1, height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(event.windowID), &width, &height);
    if (event.which != SDL_TOUCH_MOUSEID)
        Feed(phase, static_cast<float>(event.x) / static_cast<float>(width),
             static_cast<float>(event.y) / static_cast<float>(height), 0);
}

// On phones and tablets, SDL also makes touch events from a mouse. With them, each click would press twice.
static void FeedFinger(TouchPhase phase, const SDL_TouchFingerEvent& touch) {
    if (touch.touchId != SDL_MOUSE_TOUCHID)
        Feed(phase, touch.x, touch.y, touch.fingerId);
}

static void Hear(const SDL_Event& event) {
    switch (event.type) {
    case SDL_FINGERDOWN: return FeedFinger(TouchPhase::Began, event.tfinger);
    case SDL_FINGERMOTION: return FeedFinger(TouchPhase::Moved, event.tfinger);
    case SDL_FINGERUP: return FeedFinger(TouchPhase::Ended, event.tfinger);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            FeedMouse(event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended, event.button);
        return;
    case SDL_MOUSEMOTION:
        if (event.motion.state & SDL_BUTTON_LMASK)
            FeedMouse(TouchPhase::Moved, event.motion);
        return;
    case SDL_KEYDOWN:
        if (!event.key.repeat && (event.key.keysym.sym == SDLK_AC_BACK || event.key.keysym.sym == SDLK_ESCAPE))
            BackKey::Current().Press();
        return;
    default: return;
    }
}

void FollowWindowInput() {
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1"); // otherwise, the back key also leaves the app
    Screen::Current().Listen(Hear);
}

} // namespace Engine
