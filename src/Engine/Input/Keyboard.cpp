/*
 * Queues what is typed, from SDL's events or from direct calls, and hands it over in the Input
 * phase to the component that Give has chosen. The handler is looked up at delivery, so what was
 * queued before a change goes to the new one, and is dropped if there is none.
 */
#include "Engine/Input/Keyboard.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Screen.h"

#include <SDL.h>

#include <map>

namespace Engine {

INTERFACE(TypingHandler)

static void Hear(const SDL_Event& event) {
    static const std::map<SDL_Keycode, Key> keys{
        {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete}, {SDLK_LEFT, Key::Left},    {SDLK_RIGHT, Key::Right},
        {SDLK_HOME, Key::Home},           {SDLK_END, Key::End},       {SDLK_RETURN, Key::Enter}, {SDLK_KP_ENTER, Key::Enter},
    };
    if (event.type == SDL_TEXTINPUT)
        Keyboard::Current().Type(event.text.text);
    else if (event.type == SDL_KEYDOWN)
        if (auto key = keys.find(event.key.keysym.sym); key != keys.end())
            Keyboard::Current().Press(key->second);
}

Keyboard::Keyboard() {
    Screen::Current().Listen(Hear);
    World::Current().On(Phase::Input, [this] {
        // The queue is emptied first, so what a handler adds to it waits for the next run.
        // mHandler is read again for each entry, as a handler may give the keyboard away.
        for (const auto& tell : std::exchange(mTyped, {}))
            if (Ref<TypingHandler> handler = mHandler.As<TypingHandler>())
                Guard(mHandler, [&] { tell(*handler); });
    });
}

Keyboard& Keyboard::Current() { return World::Current().Part<Keyboard>(); }

void Keyboard::Give(Component* handler) {
    mHandler = handler;
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return;
    if (handler)
        SDL_StartTextInput(); // also if it has the keyboard already: the player may have closed that with the phone's back key
    else
        SDL_StopTextInput();
}

void Keyboard::Type(std::string text) {
    mTyped.push_back([text = std::move(text)](TypingHandler& handler) { handler.OnType(text); });
}

void Keyboard::Press(Key key) {
    mTyped.push_back([key](TypingHandler& handler) { handler.OnKey(key); });
}

} // namespace Engine
