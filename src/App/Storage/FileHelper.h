#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Quarrow::App {

// The player's files, in the data folder or one below it. An empty name, or one that leads outside, names no file.
namespace FileHelper {

// Gives where the file lies; none when it wasn't written.
std::optional<std::filesystem::path> SaveFile(std::string_view bytes, const std::string& name, const std::string& folder = "");
std::optional<std::string> LoadFile(const std::string& name, const std::string& folder = "");
bool DeleteFile(const std::string& name, const std::string& folder = ""); // true also when there was none
void DeleteFolder(const std::string& folder);                             // also deletes all that is in it

inline bool SaveStringFile(std::string_view text, const std::string& name, const std::string& folder = "") {
    return SaveFile(text, name, folder).has_value();
}
inline std::optional<std::string> LoadStringFile(const std::string& name, const std::string& folder = "") {
    return LoadFile(name, folder);
}

} // namespace FileHelper

namespace ZipHelper {
void UnZip(const std::filesystem::path& folder, std::string_view archive); // throws when the archive or the disk fails
}

} // namespace Quarrow::App
