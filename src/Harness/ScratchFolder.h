#pragma once
#include <filesystem>

namespace Engine {

// A folder that is gone, with all that lies in it, when this ends.
struct ScratchFolder {
    ScratchFolder();
    ~ScratchFolder();
    ScratchFolder(const ScratchFolder&) = delete;
    std::filesystem::path path;
};

} // namespace Engine
