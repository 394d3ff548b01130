#include "Engine/Drawing/ImageFile.h"

#include "Engine/Base/File.h"

#include <fmt/format.h>
#include <librsvg/rsvg.h>
#include <stb_image.h>

#include <algorithm>
#include <cmath>
#include <fstream>

namespace Engine {

// ---- PNG and JPEG ----

// By their first byte, because downloaded files have no extension. An SVG is text.
static bool HasPixels(const std::filesystem::path& path) {
    const int first = std::ifstream(path, std::ios::binary).get();
    return first == 0x89 || first == 0xff;
}

// Newer versions of the library take a JPEG that breaks off for a whole one. Phones put more behind the end, such as a video.
static bool HasEnd(const std::string& jpeg) {
    auto byte = [&](size_t at) { return at < jpeg.size() ? static_cast<uint8_t>(jpeg[at]) : 0; };
    for (size_t at = 2; at + 1 < jpeg.size();) {
        const int marker = byte(at) == 0xff ? byte(at + 1) : 0;
        if (marker == 0xd9)
            return true;
        const bool hasLength = marker >= 0xc0 && marker < 0xff && (marker < 0xd0 || marker > 0xd8);
        at += hasLength ? 2 + (byte(at + 2) << 8) + byte(at + 3) : 1;
    }
    return false;
}

static bool ReadPixels(const std::filesystem::path& path, Pixels& pixels) {
    const std::string file = ReadFile(path).value_or("");
    if (file.starts_with('\xff') && !HasEnd(file))
        return false;
    int width = 0, height = 0;
    std::unique_ptr<uint8_t, decltype(&stbi_image_free)> image(
        stbi_load_from_memory(reinterpret_cast<const uint8_t*>(file.data()), static_cast<int>(file.size()), &width, &height,
                              nullptr, 4),
        stbi_image_free);
    if (!image || width != pixels.width || height != pixels.height)
        return false;
    const uint8_t* from = image.get();
    for (uint32_t& color : pixels.colors) {
        auto part = [&](int i) { return static_cast<uint32_t>((from[i] * from[3] + 127) / 255) << 8 * i; };
        color = part(0) | part(1) | part(2) | uint32_t{from[3]} << 24;
        from += 4;
    }
    return true;
}

// ---- SVG ----

using Svg = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;

// Reads it from memory, because then the library opens no other files, whichever the SVG names.
static Svg ReadSvg(const std::string& text, std::string* problem = nullptr) {
    GError* error = nullptr;
    GInputStream* stream = g_memory_input_stream_new_from_data(text.data(), static_cast<gssize>(text.size()), nullptr);
    // With its limits, it refuses embedded pictures of more than 7 MB.
    Svg svg(rsvg_handle_new_from_stream_sync(stream, nullptr, RSVG_HANDLE_FLAG_UNLIMITED, nullptr, &error), g_object_unref);
    g_object_unref(stream);
    if (svg)
        rsvg_handle_set_dpi(svg.get(), 96); // as browsers and drawing programs do
    else if (problem)
        *problem += fmt::format(": {}", g_strchomp(error->message));
    g_clear_error(&error);
    return svg;
}

// The first other file that it names, if any.
static std::string LinkIn(const std::string& svg) {
    static const std::string cLink = "href=\"";
    for (size_t at = svg.find(cLink); at != std::string::npos; at = svg.find(cLink, at)) {
        at += cLink.size();
        if (svg.compare(at, 1, "#") != 0 && svg.compare(at, 5, "data:") != 0)
            return svg.substr(at, svg.find('"', at) - at);
    }
    return "";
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
    if (HasPixels(path)) {
        stbi_info(path.c_str(), &width, &height, nullptr);
        return;
    }
    const std::string text = ReadFile(path).value_or("");
    if (Svg svg = ReadSvg(text, &problem)) {
        link = LinkIn(text);
        const RsvgRectangle area = Area(svg.get());
        // Lengths in mm come out slightly too long.
        auto wholePixels = [](double length) { return static_cast<int>(std::ceil(std::min(length, 1e6) - 0.01)); };
        width = wholePixels(area.width);
        height = wholePixels(area.height);
        problem = "it has no width and height, and no viewBox";
    }
}

bool ImageFile::Decode(const std::filesystem::path& path, Pixels& pixels) {
    if (HasPixels(path))
        return ReadPixels(path, pixels);
    Svg svg = ReadSvg(ReadFile(path).value_or(""));
    return svg && DrawSvg(svg.get(), pixels);
}

} // namespace Engine
