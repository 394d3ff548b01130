#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Whether a name is that of something inside the folder it is looked up in. "../other", "/etc/hosts", "." and "" aren't.
bool StaysInside(const std::filesystem::path& name);

std::optional<std::string>
ReadFile(const std::filesystem::path& path);       // none when there is no such file, or it can't be read, which is logged
bool IsMissing(const std::filesystem::path& path); // for certain

// All or nothing: whatever happens meanwhile, the file afterwards holds either the old bytes or the new ones. False, with
// a line in the log, when the disk refuses.
bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes);
// The same for a file that was written beside it.
bool MoveIntoPlace(const std::filesystem::path& written, const std::filesystem::path& path);

} // namespace Engine
