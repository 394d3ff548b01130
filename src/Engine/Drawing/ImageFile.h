#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace Engine {

// What an image file tells without being decoded, which is left until it is drawn.
struct ImageFile {
    explicit ImageFile(const std::filesystem::path& path);

    int width = 0, height = 0;           // 0: it is no picture
    std::vector<std::string> undrawable; // elements of an SVG that the loader would leave out
};

} // namespace Engine
