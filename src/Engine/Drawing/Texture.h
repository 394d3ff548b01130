#pragma once
#include "Engine/Core/Time/Routine.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Engine {

// A picture in memory, row by row from the upper left corner. The lowest byte of a pixel is red, followed by green, blue and
// alpha. The colours are already multiplied with the alpha.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint32_t> colors;

    Pixels() = default;
    Pixels(int width, int height)
        : width(width), height(height), colors(static_cast<size_t>(width) * static_cast<size_t>(height)) {}
    uint32_t& At(int x, int y) { return colors[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)]; }
    uint32_t At(int x, int y) const { return const_cast<Pixels*>(this)->At(x, y); }
};

// A picture on the graphics card. Its pixels are fetched from their source and sent to the card when they are drawn for the first
// time, and again if the card has lost them.
class Texture {
public:
    using Source = std::function<std::shared_ptr<const Pixels>()>;
    explicit Texture(Source source) : mSource(std::move(source)) {}
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    std::shared_ptr<const Pixels> Load() const { return mSource(); }
    void Changed(); // call it when the source has other pixels
    // Loads the pixels in the background and sends them to the card, unless they are there. "owner" keeps the texture alive.
    Task<> Prepare(std::shared_ptr<const void> owner) const;

    // Whether it hides what lies behind it. False before it has been sent to the card, and after its pixels have changed.
    mutable bool isOpaque = false;

private:
    Source mSource;
    mutable std::optional<Task<>> mPreparing;
};

} // namespace Engine
