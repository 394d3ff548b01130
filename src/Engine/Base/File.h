#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Whether a path stays inside the folder in which it is looked up. "../other", "/etc/hosts", "." and "" don't.
bool StaysInside(const std::filesystem::path& name);

std::optional<std::string>
ReadFile(const std::filesystem::path& path);       // none when there is no such file, or it can't be read, which is logged
bool IsMissing(const std::filesystem::path& path); // false also if that can't be found out

// Waits until the content of a file is safe from a power cut. False if that fails.
bool FlushFile(const std::filesystem::path& path);

// Writes a file completely or not at all: even after a crash, it holds either the old bytes or the new ones. If that fails, the
// error is logged, unless this is a repeated try, and the result is false. Other users of the machine can read the file only if
// isPublic is true.
bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes, bool isPublic = false, bool isRepeated = false);

} // namespace Engine
