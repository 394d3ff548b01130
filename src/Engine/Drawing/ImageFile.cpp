#include "Engine/Drawing/ImageFile.h"

#include "Engine/Base/File.h"
#include "Engine/Drawing/Svg.h"

#include <SDL_image.h>

#include <algorithm>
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

SDL_Surface* ImageFile::Decode(const std::filesystem::path& path) {
    if (!Svg::IsSvg(path))
        return LoadPixels(path);
    const std::string svg = Svg::ForLoader(ReadFile(path).value_or(""));
    return IMG_Load_RW(SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size())), true);
}

ImageFile::ImageFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (Svg::IsSvg(path)) {
        Svg::Read(ReadFile(path).value_or(""), *this);
    } else if (int begin = Number(file, 2); begin == cJpeg) {
        if (FindSegment(file, 0xffc0, 0xffc2)) {
            height = Number(file.ignore(3), 2);
            width = Number(file, 2);
        }
    } else if (begin == cPng) {
        width = Number(file.ignore(14), 4);
        height = Number(file, 4);
    }
    if (width > 0 && height > 0)
        return;
    SDL_Surface* decoded = Decode(path);
    width = decoded ? decoded->w : 0;
    height = decoded ? decoded->h : 0;
    SDL_FreeSurface(decoded);
}

} // namespace Engine
