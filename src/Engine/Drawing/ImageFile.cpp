#include "Engine/Drawing/ImageFile.h"

#include "Engine/Base/File.h"

#include <SDL_image.h>
#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <sstream>

namespace Engine {

static constexpr int cJpeg = 0xffd8, cPng = 0x8950; // the files' first two bytes

static int Number(std::istream& file, int bytes) {
    uint32_t number = 0;
    while (bytes-- > 0)
        number = number << 8 | static_cast<uint8_t>(file.get());
    return file ? static_cast<int>(number) : 0;
}

// ---- PNG and JPEG ----

// The file consists of segments, which begin with their length. Goes into the first one of these kinds.
static bool FindSegment(std::istream& jpeg, int firstKind, int lastKind) {
    for (int kind; (kind = Number(jpeg, 2)) > 0xff00;) {
        if (kind >= firstKind && kind <= lastKind)
            return true;
        jpeg.seekg(std::max(0, Number(jpeg, 2) - 2), std::ios::cur);
    }
    return false;
}

// The library fills up the rest of such a JPEG with grey, and reports nothing.
static bool BreaksOff(std::istream& jpeg) {
    return FindSegment(jpeg, 0xffda, 0xffda) &&
           (std::ostringstream() << jpeg.rdbuf()).str().find("\xff\xd9") == std::string::npos;
}

// Of two kinds of pictures, the library returns the bytes as they are, but calls them something else: a grey PNG with one
// transparent colour (grey and alpha, "16 bits of colour"), and a JPEG for printing (how little cyan, magenta, yellow and black
// ink there is, "colour with alpha").
static SDL_Surface* LoadPixels(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    const int kind = Number(file, 2);
    if (kind == cJpeg && BreaksOff(file))
        return nullptr;
    SDL_Surface* image = IMG_Load(path.c_str());
    const int size = image ? image->format->BytesPerPixel : 0;
    if (!(kind == cPng && size == 2) && !(kind == cJpeg && size == 4))
        return image;
    SDL_Surface* colors = SDL_CreateRGBSurfaceWithFormat(0, image->w, image->h, 32, SDL_PIXELFORMAT_RGBA32);
    for (int y = 0; colors && y < image->h; y++) {
        auto from = static_cast<const uint8_t*>(image->pixels) + y * image->pitch;
        auto to = static_cast<uint8_t*>(colors->pixels) + y * colors->pitch;
        for (int x = 0; x < image->w; x++, from += size, to += 4) {
            for (int i = 0; i < 3; i++)
                to[i] = kind == cPng ? from[0] : static_cast<uint8_t>(from[i] * from[3] / 255);
            to[3] = kind == cPng ? from[1] : 255;
        }
    }
    SDL_FreeSurface(image);
    return colors;
}

static bool DecodePixels(const std::filesystem::path& path, Pixels& pixels) {
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> image(LoadPixels(path), SDL_FreeSurface);
    if (image)
        image.reset(SDL_ConvertSurfaceFormat(image.get(), SDL_PIXELFORMAT_ABGR8888, 0));
    if (!image || image->w != pixels.width || image->h != pixels.height)
        return false;
    for (int y = 0; y < pixels.height; y++)
        for (int x = 0; x < pixels.width; x++) {
            const uint8_t* color = static_cast<const uint8_t*>(image->pixels) + y * image->pitch + x * 4;
            auto part = [&](int i) { return static_cast<uint32_t>((color[i] * color[3] + 127) / 255) << 8 * i; };
            pixels.At(x, y) = part(0) | part(1) | part(2) | uint32_t{color[3]} << 24;
        }
    return true;
}

// ---- SVG ----

using Svg = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;

// Reads it from memory, because then the library opens no other files, whichever the SVG names.
static Svg ReadSvg(const std::filesystem::path& path, std::string* problem = nullptr) {
    const std::string text = ReadFile(path).value_or("");
    GError* error = nullptr;
    Svg svg(rsvg_handle_new_from_data(reinterpret_cast<const uint8_t*>(text.data()), text.size(), &error), g_object_unref);
    if (svg)
        rsvg_handle_set_dpi(svg.get(), 96); // as browsers and drawing programs do
    else if (problem)
        *problem += fmt::format(": {}", g_strchomp(error->message));
    g_clear_error(&error);
    return svg;
}

static RsvgRectangle Area(RsvgHandle* svg) {
    RsvgRectangle area{};
    if (!rsvg_handle_get_intrinsic_size_in_pixels(svg, &area.width, &area.height)) // there is none, or one in percent
        rsvg_handle_get_intrinsic_dimensions(svg, nullptr, nullptr, nullptr, nullptr, nullptr, &area);
    return {0, 0, area.width, area.height};
}

static bool DrawSvg(RsvgHandle* svg, Pixels& pixels) {
    cairo_surface_t* surface = cairo_image_surface_create_for_data(
        reinterpret_cast<uint8_t*>(pixels.colors.data()), CAIRO_FORMAT_ARGB32, pixels.width, pixels.height, pixels.width * 4);
    cairo_t* canvas = cairo_create(surface);
    const RsvgRectangle area = Area(svg);
    const bool isDrawn = rsvg_handle_render_document(svg, canvas, &area, nullptr);
    cairo_destroy(canvas);
    cairo_surface_destroy(surface);
    for (uint32_t& color : pixels.colors) // red and blue have changed places
        color = (color & 0xff00ff00) | (color & 0xff) << 16 | (color >> 16 & 0xff);
    return isDrawn;
}

// ---- Any of them ----

ImageFile::ImageFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    const int kind = Number(file, 2);
    if (kind == cPng) {
        width = Number(file.ignore(14), 4);
        height = Number(file, 4);
    } else if (kind == cJpeg) {
        if (FindSegment(file, 0xffc0, 0xffc2)) {
            height = Number(file.ignore(3), 2);
            width = Number(file, 2);
        }
    } else if (Svg svg = ReadSvg(path, &problem)) {
        const RsvgRectangle area = Area(svg.get());
        auto wholePixels = [](double length) { return static_cast<int>(std::ceil(std::min(length, 1e6))); };
        width = wholePixels(area.width);
        height = wholePixels(area.height);
        problem = "it has no width and height, and no viewBox";
    }
}

bool ImageFile::Decode(const std::filesystem::path& path, Pixels& pixels) {
    std::ifstream file(path, std::ios::binary);
    if (const int kind = Number(file, 2); kind == cPng || kind == cJpeg)
        return DecodePixels(path, pixels);
    Svg svg = ReadSvg(path);
    return svg && DrawSvg(svg.get(), pixels);
}

} // namespace Engine
