#include "Engine/Drawing/ImageFile.h"

#include <SDL_image.h>
#include <algorithm>
#include <fmt/format.h>

#include <charconv>
#include <fstream>
#include <sstream>

namespace Engine {

static int Number(std::istream& file, int bytes) {
    uint32_t number = 0;
    while (bytes-- > 0)
        number = number << 8 | static_cast<uint8_t>(file.get());
    return file ? static_cast<int>(number) : 0;
}

// The file consists of segments, which begin with their length. The frame segment contains the size of the picture.
static void ReadJpeg(std::istream& file, ImageFile& image) {
    for (int marker; (marker = Number(file, 2)) > 0xff00;) {
        int length = Number(file, 2);
        if (marker >= 0xffc0 && marker <= 0xffc2) {
            image.height = Number(file.ignore(1), 2);
            image.width = Number(file, 2);
            return;
        }
        file.seekg(std::max(0, length - 2), std::ios::cur);
    }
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

static void ReadSvg(std::istream& file, ImageFile& image) {
    const std::string text = (std::ostringstream() << file.rdbuf()).str();
    if (size_t begin = text.find("<svg"); begin != std::string::npos) {
        std::string_view element = std::string_view(text).substr(begin, text.find('>', begin) - begin);
        image.width = Attribute(element, "width");
        image.height = Attribute(element, "height");
    }
    for (std::string name : {"text", "image", "use", "filter", "mask", "clipPath", "pattern", "marker", "foreignObject"})
        if (text.find("<" + name) != std::string::npos)
            image.undrawable.push_back(name);
}

// In a gradient, y2="1" means the lower edge of the shape. The loader takes it for one pixel, but understands y2="100%".
static void WriteGradientsInPercent(std::string& svg) {
    for (size_t begin = 0; (begin = svg.find("Gradient ", begin)) != std::string::npos; begin++) {
        size_t length = svg.find('>', begin) - begin;
        std::string element = svg.substr(begin, length);
        if (element.find("userSpaceOnUse") != std::string::npos)
            continue;
        for (std::string name : {"x1", "y1", "x2", "y2", "cx", "cy", "r", "fx", "fy"})
            if (size_t at = element.find(" " + name + "=\""); at != std::string::npos) {
                at += name.size() + 3;
                float fraction = 0;
                const char* number = element.data() + at;
                if (auto [end, error] = std::from_chars(number, element.data() + element.size(), fraction); *end == '"')
                    element.replace(at, end - number, fmt::format("{:f}%", fraction * 100));
            }
        svg.replace(begin, length, element);
    }
}

SDL_Surface* ImageFile::Decode(const std::filesystem::path& path) {
    if (path.extension() != ".svg")
        return IMG_Load(path.c_str());
    std::string svg = (std::ostringstream() << std::ifstream(path, std::ios::binary).rdbuf()).str();
    WriteGradientsInPercent(svg);
    return IMG_Load_RW(SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size())), true);
}

ImageFile::ImageFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (path.extension() == ".svg") {
        ReadSvg(file, *this);
    } else if (int begin = Number(file, 2); begin == 0xffd8) {
        ReadJpeg(file, *this);
    } else if (begin == 0x8950) { // PNG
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
