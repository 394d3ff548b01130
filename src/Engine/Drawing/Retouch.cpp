/*
 * Changes finished pixels: dyes them, stamps one picture onto another, and adds the looks. Each
 * function unpacks pixels to floats, calculates and packs them again. Recolor serves changes that
 * depend on one pixel alone, and hides the multiplied alpha from them. Surround serves the glowing
 * looks, with a halo blurred from the picture's own alpha.
 */
#include "Engine/Drawing/Retouch.h"

#include <algorithm>
#include <cmath>

namespace Engine {

// In this file, colours are multiplied with their alpha, as in Pixels.
static Color Unpack(uint32_t pixel) {
    return {float(pixel & 255) / 255, float(pixel >> 8 & 255) / 255, float(pixel >> 16 & 255) / 255, float(pixel >> 24) / 255};
}

static uint32_t Pack(Color color) {
    float alpha = std::clamp(color.a, 0.0f, 1.0f);
    // No part may exceed alpha in a multiplied colour, so brightened colours are cut off there.
    auto byte = [&](float part) { return static_cast<uint32_t>(std::clamp(part, 0.0f, alpha) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(alpha) << 24;
}

static Color Faded(Color color, float by) { return color * Color{by, by, by, by}; }

// The back shows through where the front lets it: half transparent red, 0.5, 0, 0, 0.5, over
// opaque white gives 1, 0.5, 0.5, 1.
static Color Over(Color front, Color back) {
    back = Faded(back, 1 - front.a);
    return {front.r + back.r, front.g + back.g, front.b + back.b, front.a + back.a};
}

// Changes each visible pixel. The function gets its colour without the alpha.
template <class Change> static void Recolor(Pixels& pixels, const Change& change) {
    for (uint32_t& pixel : pixels.colors)
        if (Color color = Unpack(pixel); color.a > 0) {
            Color changed = change(Faded(color, 1 / color.a));
            pixel = Pack(Faded(changed.WithAlpha(1), changed.a * color.a));
        }
}

float Brightness(Color color) { return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b; }

// Shades up to cBody darken the dye, so 0.4 gives half of it, and brighter ones become highlights.
void Dye(Pixels& pixels, Color color) {
    constexpr float cBody = 0.8f;
    Recolor(pixels, [&](Color old) {
        auto [least, most] = std::minmax({old.r, old.g, old.b});
        Color dyed = most < cBody ? Faded(color, most / cBody) : Lerp(color, Color{}, (most - cBody) / (1 - cBody) * 0.8f);
        // Only greyish pixels are dyed. A difference between the parts of up to about 0.017 takes
        // the full dye, and from 0.1 on the old colour stays.
        return Lerp(dyed, old, std::clamp((most - least) * 12 - 0.2f, 0.0f, 1.0f)).WithAlpha(color.a);
    });
}

// Blends the four pixels around a place. Outside of the picture all is transparent, which makes
// the edges of a stamp soft. Floor is needed because a cast would round -0.5 to 0 instead of -1.
static Color Sample(const Pixels& pixels, Vec2 at) {
    int left = static_cast<int>(std::floor(at.x)), top = static_cast<int>(std::floor(at.y));
    auto get = [&](int x, int y) {
        return Unpack(x >= 0 && y >= 0 && x < pixels.width && y < pixels.height ? pixels.At(x, y) : 0);
    };
    auto row = [&](int y) { return Lerp(get(left, y), get(left + 1, y), at.x - float(left)); };
    return Lerp(row(top), row(top + 1), at.y - float(top));
}

void Stamp(Pixels& pixels, const Pixels& stamp, Vec2 middle, float scale, Color tint) {
    Vec2 size = Vec2(stamp.width, stamp.height) * scale, corner = middle - size / 2;
    tint = Faded(tint.WithAlpha(1), tint.a);
    // Goes a little beyond the stamp for its soft edge, but never outside of the pixels. Each
    // target pixel is traced back to its place in the stamp, so enlarging leaves no holes.
    for (int y = std::max(0, int(corner.y) - 1); y < std::min(pixels.height, int(corner.y + size.y) + 2); y++)
        for (int x = std::max(0, int(corner.x) - 1); x < std::min(pixels.width, int(corner.x + size.x) + 2); x++)
            pixels.At(x, y) = Pack(Over(Sample(stamp, (Vec2(x, y) - corner) / scale) * tint, Unpack(pixels.At(x, y))));
}

// Blurs along the rows, and exchanges rows and columns. So a second call blurs along the columns.
static std::vector<float> BlurAndTurn(const std::vector<float>& values, int width, int height, int radius) {
    std::vector<float> turned(values.size());
    for (int y = 0; y < height; y++) {
        auto get = [&](int x) { return x >= 0 && x < width ? values[y * width + x] : 0; };
        float sum = 0;
        // Keeps a running sum, so the time per pixel doesn't depend on the radius. It starts early
        // to fill the window: with a radius of 1, x = -1 adds the first value and x = 0 the
        // second. Values outside count as 0.
        for (int x = -radius; x < width; x++) {
            sum += get(x + radius) - get(x - radius - 1);
            if (x >= 0)
                turned[x * height + y] = sum / float(2 * radius + 1);
        }
    }
    return turned;
}

static void Surround(Pixels& pixels, Color color, int radius, float strength) {
    std::vector<float> halo;
    for (uint32_t& pixel : pixels.colors) {
        Color old = Unpack(pixel);
        // Only alpha above a half counts: 0.75 gives 0.5. So a soft shadow in the picture casts no
        // halo, and the next line fades it away if it is dark.
        halo.push_back(std::max(0.0f, old.a * 2 - 1));
        pixel = Pack(Faded(old, std::min(1.0f, halo.back() + Brightness(old) * 4))); // bright things get no shadow
    }
    // Width and height swap between the two calls, as the first one leaves the values turned. The
    // second pass makes the halo smoother.
    for (int pass = 0; pass < 2; pass++)
        halo = BlurAndTurn(BlurAndTurn(halo, pixels.width, pixels.height, radius), pixels.height, pixels.width, radius);
    for (size_t i = 0; i < halo.size(); i++)
        pixels.colors[i] = Pack(Over(Unpack(pixels.colors[i]), Faded(color, std::clamp(halo[i] * strength, 0.0f, 1.0f))));
}

void Light(Pixels& pixels) {
    static constexpr Color cHalo{1, 0.88f, 0.5f};
    Recolor(pixels, [](Color old) { return Lerp(old * Color{1.25f, 1.25f, 1.2f}, cHalo, 0.14f).WithAlpha(1); });
    // The radius follows the shorter side: 160 pixels give 5, while 64 give the minimum of 3 and
    // 300 the maximum of 8.
    Surround(pixels, cHalo, std::clamp(std::min(pixels.width, pixels.height) / 30, 3, 8), 2.6f);
}

// A small radius with a high strength gives a narrow, nearly solid line instead of a glow.
void Rim(Pixels& pixels) { Surround(pixels, {1, 0.97f, 0.88f}, 2, 8); }

void Dim(Pixels& pixels) {
    // Moves each colour 60 percent towards a tone that depends only on its brightness, then halves
    // it. The alpha of 1 makes Recolor keep the pixel's own.
    Recolor(pixels, [](Color old) { return Faded(Lerp(old, Faded(Color{}, Brightness(old)), 0.6f), 0.5f).WithAlpha(1); });
}

void Silhouette(Pixels& pixels) {
    // Opaque pixels become black with an alpha of 0.55, those with 0.75 get 0.275, and anything up
    // to a half vanishes.
    for (uint32_t& pixel : pixels.colors)
        pixel = Pack({0, 0, 0, std::max(0.0f, Unpack(pixel).a * 2 - 1) * 0.55f});
}

} // namespace Engine
