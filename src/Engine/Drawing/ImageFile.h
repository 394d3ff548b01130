#pragma once
#include "Engine/Drawing/Texture.h"

#include <filesystem>
#include <string>

namespace Engine {

// What can be known of an image file without decoding it. It is decoded only when it is drawn.
struct ImageFile {
    explicit ImageFile(const std::filesystem::path& path);
    // Fills in the pixels, which have the picture's size. False if the file is broken.
    static bool Decode(const std::filesystem::path& path, Pixels& pixels);

    int width = 0, height = 0; // 0 if the file isn't a picture, for this reason:
    std::string problem = "it is broken, or isn't a PNG, JPEG or SVG file";
    std::string link; // the first file that an SVG names in place of embedding it. It isn't shown
};

} // namespace Engine
