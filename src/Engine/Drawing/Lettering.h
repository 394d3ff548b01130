#pragma once
#include "Engine/Drawing/Texture.h"

#include <string>

namespace Engine {

// A picture of a few characters, without empty space around them. Each character is taken from the first font file that has it,
// and emoji from a font with colours. It doesn't use anything of the labels, so it can be created on any thread.
struct Lettering {
    Lettering(const std::string& text, const std::vector<std::string>& fonts, int size);

    Pixels pixels;           // letters are white, so that they can be coloured
    bool isColoured = false; // if true, the picture has the size that the font gives
    bool isComplete = true;  // whether the fonts have all of the characters
};

} // namespace Engine
