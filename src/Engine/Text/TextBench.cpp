/*
 * Times how long it takes to break, shape and place 1000 characters, wrapped at width 30.
 */
#include "Engine/Text/TextLayout.h"
#include "Harness/Bench.h"

using namespace Engine;

BENCH("text_1000_glyphs", "ms") {
    std::string text;
    while (text.size() < 1000)
        text += "a page of a diary "; // 18 letters and spaces
    text.resize(1000);
    return MillisecondsOf([&] { LayOutText(text, {.box = {30, 0}}); });
}
