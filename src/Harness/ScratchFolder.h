#pragma once
#include <filesystem>

namespace Engine {

// A temporary folder. It is deleted, with all its files, when this object is destroyed.
struct ScratchFolder {
    ScratchFolder();
    ~ScratchFolder();
    ScratchFolder(const ScratchFolder&) = delete;
    std::filesystem::path path;
};

} // namespace Engine
