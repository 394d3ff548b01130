#pragma once
#include <cstdint>
#include <filesystem>
#include <string_view>

namespace Engine {

// Unpacks an archive into a folder. Files with the same names are replaced, each completely or not at all. An entry that leads
// out of the folder is skipped and logged. Throws an exception if the archive is damaged, if it has too many files, if they are
// larger than the limit in all, or if a file can't be written. The files that were unpacked before stay.
void Unzip(std::string_view archive, const std::filesystem::path& folder, uint64_t limit = 256 << 20, int maxFiles = 1000);

} // namespace Engine
