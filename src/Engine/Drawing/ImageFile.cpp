#include "Engine/Drawing/ImageFile.h"

#include <SDL_image.h>
#include <algorithm>
#include <fmt/format.h>

#include <charconv>
#include <fstream>
#include <set>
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

// An element's tag, on one line: some drawing programs put each attribute on a line of its own.
static std::string TagAt(const std::string& svg, size_t begin) {
    std::string tag = svg.substr(begin, svg.find('>', begin) - begin);
    std::ranges::replace_if(tag, [](char letter) { return letter == '\n' || letter == '\r' || letter == '\t'; }, ' ');
    return tag;
}

// The value of an attribute, or 0 if it isn't a whole number of pixels.
static int Attribute(std::string_view element, const std::string& name) {
    size_t at = element.find(" " + name + "=\"");
    if (at == std::string_view::npos)
        return 0;
    int value = 0;
    const char* end = element.data() + element.size();
    const char* after = std::from_chars(element.data() + at + name.size() + 3, end, value).ptr;
    return after != end && *after == '"' ? value : 0;
}

// The loader knows only these words for colours, and draws all others in grey.
static void FindUnknownColors(const std::string& svg, std::vector<std::string>& unknown) {
    static const std::set<std::string> cKnown{"",      "none", "url",    "rgb",  "black",   "white", "red",
                                              "green", "blue", "yellow", "cyan", "magenta", "grey",  "gray"};
    for (std::string property : {"fill", "stroke", "stop-color"})
        for (size_t at = 0; (at = svg.find(property, at)) != std::string::npos;) {
            at = svg.find_first_not_of(' ', at + property.size());
            if (at == std::string::npos || (svg[at] != '=' && svg[at] != ':'))
                continue;
            at = std::min(svg.find_first_not_of(" \"'", at + 1), svg.size());
            std::string word;
            while (at < svg.size() && std::isalpha(static_cast<unsigned char>(svg[at])))
                word += svg[at++];
            if (!cKnown.contains(word) && !std::ranges::count(unknown, word))
                unknown.push_back(word);
        }
}

static void ReadSvg(std::istream& file, ImageFile& image) {
    const std::string text = (std::ostringstream() << file.rdbuf()).str();
    if (size_t begin = text.find("<svg"); begin != std::string::npos) {
        const std::string tag = TagAt(text, begin);
        image.width = Attribute(tag, "width");
        image.height = Attribute(tag, "height");
    }
    for (std::string name : {"text", "image", "use", "filter", "mask", "clipPath", "pattern", "marker", "foreignObject"})
        if (text.find("<" + name) != std::string::npos)
            image.undrawable.push_back("<" + name + ">");
    FindUnknownColors(text, image.undrawable);
}

// In a gradient, y2="1" means the lower edge of the shape. The loader takes it for one pixel, but understands y2="100%".
static void WriteInPercent(std::string& gradient) {
    if (gradient.find("userSpaceOnUse") != std::string::npos)
        return;
    for (std::string name : {"x1", "y1", "x2", "y2", "cx", "cy", "r", "fx", "fy"})
        if (size_t at = gradient.find(" " + name + "=\""); at != std::string::npos) {
            at += name.size() + 3;
            float fraction = 0;
            const char* number = gradient.data() + at;
            if (auto [end, error] = std::from_chars(number, gradient.data() + gradient.size(), fraction); *end == '"')
                gradient.replace(at, end - number, fmt::format("{:f}%", fraction * 100));
        }
}

// The loader leaves out what has a gradient that comes later in the file, where some drawing programs write them.
static void MoveGradientsToTheFront(std::string& svg) {
    std::string gradients;
    for (std::string name : {"linearGradient", "radialGradient"})
        for (size_t begin = 0; (begin = svg.find("<" + name, begin)) != std::string::npos;) {
            std::string tag = TagAt(svg, begin);
            size_t stops = begin + tag.size(), end = tag.ends_with('/') ? stops : svg.find("</" + name, stops);
            end = svg.find('>', end);
            if (end == std::string::npos)
                break;
            WriteInPercent(tag);
            gradients += tag + svg.substr(stops, end + 1 - stops);
            svg.erase(begin, end + 1 - begin);
        }
    if (size_t root = svg.find('>', svg.find("<svg")); root != std::string::npos)
        svg.insert(root + 1, gradients);
}

// In the path of an arc, two of the seven numbers are 0 or 1. Programs that make small files write nothing behind them: "013"
// means 0, 1 and 3. The loader would take it for one number.
static void SeparateNumbersOfArcs(std::string& svg) {
    for (size_t begin = 0; (begin = svg.find(" d=\"", begin)) != std::string::npos;) {
        begin += 4;
        const std::string path = svg.substr(begin, svg.find('"', begin) - begin);
        if (path.find_first_of("Aa") == std::string::npos)
            continue;
        std::string separated;
        int number = -1; // of the arc's; below 0 in other commands
        for (const char *at = path.data(), *end = at + path.size(); at < end;) {
            float value = 0;
            const char* next = std::from_chars(at, end, value).ptr;
            if (next == at) {
                number = *at == 'a' || *at == 'A' ? 0 : std::isalpha(static_cast<unsigned char>(*at)) ? -1 : number;
                separated += *at++;
                continue;
            }
            if (number % 7 == 3 || number % 7 == 4)
                next = at + 1;
            separated.append(at, next).append(number < 0 ? "" : " ");
            number += number >= 0;
            at = next;
        }
        svg.replace(begin, path.size(), separated);
        begin += separated.size();
    }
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

// Files that were downloaded have no extension.
static bool IsSvg(const std::filesystem::path& path) {
    SDL_RWops* file = SDL_RWFromFile(path.c_str(), "rb");
    const bool isSvg = IMG_isSVG(file);
    if (file)
        SDL_RWclose(file);
    return isSvg;
}

SDL_Surface* ImageFile::Decode(const std::filesystem::path& path) {
    if (!IsSvg(path))
        return LoadPixels(path);
    std::string svg = (std::ostringstream() << std::ifstream(path, std::ios::binary).rdbuf()).str();
    MoveGradientsToTheFront(svg);
    SeparateNumbersOfArcs(svg);
    return IMG_Load_RW(SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size())), true);
}

ImageFile::ImageFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (IsSvg(path)) {
        ReadSvg(file, *this);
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
