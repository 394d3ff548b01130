#pragma once
#include "Engine/Drawing/Texture.h"

#include <string>

namespace Engine {

// A few characters as one picture, cropped to what they cover. Each comes from the first of the font files that has it;
// emoji come from one with colours. It shares nothing with labels, so it may be made on any thread.
struct Lettering {
    Lettering(const std::string& text, const std::vector<std::string>& fonts, int size);

    Pixels pixels;           // letters are white
    bool isColoured = false; // then its size is the font's own
    bool isComplete = true;  // no character was missing from the fonts
};

} // namespace Engine
