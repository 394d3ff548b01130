#pragma once
#include <filesystem>
#include <string>

namespace Engine {

struct ImageFile;

// The library that loads SVG pictures understands only a part of what drawing programs write.
namespace Svg {

bool IsSvg(const std::filesystem::path& path);       // by its content, because downloaded files have no extension
void Read(const std::string& svg, ImageFile& image); // its size, and what can't be drawn
std::string ForLoader(std::string svg);              // the same picture, written in a way that the library understands

} // namespace Svg
} // namespace Engine
