#include "Engine/Drawing/ImageFile.h"

#include <SDL_image.h>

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

// Each segment tells its length; that of the frame tells the size.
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

// 0 unless it is written in whole pixels.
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
    SDL_Surface* decoded = IMG_Load(path.c_str());
    width = decoded ? decoded->w : 0;
    height = decoded ? decoded->h : 0;
    SDL_FreeSurface(decoded);
}

} // namespace Engine
