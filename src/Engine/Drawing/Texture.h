#pragma once
#include "Engine/Core/Time/Routine.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Engine {

// A picture in memory, row by row from its top left: red in the lowest byte, then green, blue and alpha, with the colours
// already multiplied by the alpha.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint32_t> colors;

    Pixels() = default;
    Pixels(int width, int height)
        : width(width), height(height), colors(static_cast<size_t>(width) * static_cast<size_t>(height)) {}
    uint32_t& At(int x, int y) { return colors[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)]; }
    uint32_t At(int x, int y) const { return const_cast<Pixels*>(this)->At(x, y); }
};

// What drawables draw with. It only knows where its pixels come from: they are sent to the graphics card when they are
// first drawn, and again when the card has lost them.
class Texture {
public:
    using Source = std::function<std::shared_ptr<const Pixels>()>;
    explicit Texture(Source source) : mSource(std::move(source)) {}
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    std::shared_ptr<const Pixels> Load() const { return mSource(); }
    void Changed(); // the source has other pixels now
    // Loads the pixels in the background and sends them to the card, unless they are there. The owner keeps it alive.
    Task<> Prepare(std::shared_ptr<const void> owner) const;

private:
    Source mSource;
    mutable std::optional<Task<>> mPreparing;
};

} // namespace Engine
