/*
 * Sets up a small screen and a few tiny pictures for tests, and turns what the screen shows into
 * letters. Size changes the screen and both cameras together, so that a unit stays a pixel.
 * Picture takes the pixels of the screen and looks up the nearest letter for each.
 */
#include "Engine/Drawing/PictureTest.h"

#include "Engine/Drawing/Screen.h"

#include <algorithm>

using namespace Engine;

PictureTest::PictureTest() {
    Size(8, 4);
    File("fields.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4">
        <rect width="2" height="2" fill="#f00"/><rect x="2" width="2" height="2" fill="#0f0"/>
        <rect y="2" width="2" height="2" fill="#00f"/><rect x="2" y="2" width="2" height="2" fill="#fff"/></svg>)");
    File("fields.svg.json", R"({"unitsPerPixel": 1})");
    File("white.svg",
         R"(<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"><rect width="1" height="1" fill="#fff"/></svg>)");
    File("white.svg.json", R"({"unitsPerPixel": 1})");
    File("half.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4"><rect width="4" height="4"/></svg>)");
    File("half.svg.json", R"({"unitsPerPixel": 1})");
}

void PictureTest::Size(int width, int height) {
    Screen::Current().SetSize({float(width), float(height)});
    // _Size is half of the visible height: a screen 4 pixels high gets 2.
    Camera::Main()->_Size = Camera::UI()->_Size = float(height) / 2;
}

std::string PictureTest::Picture() {
    // With a grey of 0.5, a pixel of a quarter or three quarters of white could be either letter, as the graphics driver rounds.
    static constexpr std::pair<char, Color> cLetters[] = {{'.', {0, 0, 0}},         {'r', {1, 0, 0}}, {'g', {0, 1, 0}},
                                                          {'b', {0, 0, 1}},         {'w', {1, 1, 1}}, {'y', {1, 1, 0}},
                                                          {'-', {0.4f, 0.4f, 0.4f}}};
    Pixels pixels = Screen::Current().TakePicture();
    std::string picture;
    for (int y = 0; y < pixels.height; y++) {
        picture += y > 0 ? "|" : "";
        for (int x = 0; x < pixels.width; x++) {
            // Adds up the differences in red, green and blue, and ignores alpha. A pixel with a
            // quarter of white is 0.75 away from black but only 0.45 from the grey of 0.4, so it
            // becomes "-".
            auto distance = [color = pixels.At(x, y)](const std::pair<char, Color>& letter) {
                auto off = [&](float part, int shift) { return std::abs(part - float(color >> shift & 255) / 255); };
                return off(letter.second.r, 0) + off(letter.second.g, 8) + off(letter.second.b, 16);
            };
            // If two letters are equally near, the earlier one in the list wins.
            picture += std::ranges::min_element(cLetters, {}, distance)->first;
        }
    }
    return picture;
}
