#pragma once
#include <filesystem>
#include <string>
#include <vector>

struct SDL_Surface;

namespace Engine {

// What an image file tells without being decoded, which is left until it is drawn.
struct ImageFile {
    explicit ImageFile(const std::filesystem::path& path);
    static SDL_Surface* Decode(const std::filesystem::path& path); // the caller's to free; none if it is no picture

    int width = 0, height = 0;           // 0: it is no picture
    std::vector<std::string> undrawable; // elements of an SVG that the loader would leave out
};

} // namespace Engine
