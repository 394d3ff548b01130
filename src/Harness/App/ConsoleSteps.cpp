#include "Engine/Input/Keyboard.h"
#include "Harness/PlaySteps.h"

namespace Engine {

// Opens the developer console by its corner, types a line, and closes it again unless it was open before.
PLAY_STEP("console", "COMMAND...") {
    auto isOpen = [&] { return play.Holds("Console/Margin/Panel active"); };
    auto show = [&](bool open) {
        for (int taps = 0; taps < 3 && isOpen() != open; taps++)
            play.Tap("Console/Margin/Corner");
    };
    bool wasOpen = isOpen();
    show(true);
    play.Wait(0.1);
    Keyboard::Current().Type(words.Joined());
    Keyboard::Current().Press(Key::Enter);
    play.Wait(0.1);
    if (!wasOpen)
        show(false);
}

} // namespace Engine
