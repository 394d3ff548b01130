#pragma once
#include <cstdint>
#include <filesystem>
#include <string_view>

namespace Engine {

// Unpacks an archive held in memory; files of the same name are replaced, each whole or not at all. An entry that leads out of
// the folder is left out and logged. Throws when the archive is damaged or would unpack to more than the limit, and when the disk
// refuses; what was written before stays.
void Unzip(std::string_view archive, const std::filesystem::path& folder, uint64_t limit = 256 << 20);

} // namespace Engine
