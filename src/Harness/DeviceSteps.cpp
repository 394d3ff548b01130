#include "Engine/Drawing/Screen.h"
#include "Engine/Input/Keyboard.h"
#include "Harness/Play.h"

namespace Engine {

// shot solved.png
PLAY_STEP("shot") {
    if (!Screen::Current().SavePicture(words.at(0)))
        FailPlay("the picture can't be saved");
}

PLAY_STEP("type") {
    for (size_t i = 0; i < words.size(); i++)
        Keyboard::Current().Type((i ? " " : "") + words[i]);
    play.Frame();
}

} // namespace Engine
