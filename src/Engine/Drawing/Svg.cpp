#include "Engine/Drawing/Svg.h"

#include "Engine/Drawing/ImageFile.h"

#include <SDL_image.h>
#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <set>

namespace Engine {

bool Svg::IsSvg(const std::filesystem::path& path) {
    SDL_RWops* file = SDL_RWFromFile(path.c_str(), "rb");
    const bool isSvg = IMG_isSVG(file);
    if (file)
        SDL_RWclose(file);
    return isSvg;
}

// Some drawing programs put each attribute on a line of its own.
static std::string OnOneLine(std::string svg) {
    std::ranges::replace_if(svg, [](char letter) { return letter == '\n' || letter == '\r' || letter == '\t'; }, ' ');
    return svg;
}

static std::string TagAt(const std::string& svg, size_t begin) { return svg.substr(begin, svg.find('>', begin) - begin); }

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

void Svg::Read(const std::string& svg, ImageFile& image) {
    if (size_t begin = svg.find("<svg"); begin != std::string::npos) {
        const std::string tag = OnOneLine(TagAt(svg, begin));
        image.width = Attribute(tag, "width");
        image.height = Attribute(tag, "height");
    }
    for (std::string name : {"text", "image", "use", "filter", "mask", "clipPath", "pattern", "marker", "foreignObject"})
        if (svg.find("<" + name) != std::string::npos)
            image.undrawable.push_back("<" + name + ">");
    FindUnknownColors(svg, image.undrawable);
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

std::string Svg::ForLoader(std::string svg) {
    svg = OnOneLine(std::move(svg));
    MoveGradientsToTheFront(svg);
    SeparateNumbersOfArcs(svg);
    return svg;
}

} // namespace Engine
