#pragma once
#include <filesystem>
#include <string>
#include <vector>

struct SDL_Surface;

namespace Engine {

// What can be known of an image file without decoding it. It is decoded only when it is drawn.
struct ImageFile {
    explicit ImageFile(const std::filesystem::path& path);
    static SDL_Surface* Decode(const std::filesystem::path& path); // the caller has to free it. Null if the file isn't a picture

    int width = 0, height = 0;           // 0 if the file isn't a picture
    std::vector<std::string> undrawable; // elements and names of colours of an SVG that can't be drawn
};

} // namespace Engine
