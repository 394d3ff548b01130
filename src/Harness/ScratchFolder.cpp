#include "Harness/ScratchFolder.h"

#include <cstdlib>

namespace Engine {

ScratchFolder::ScratchFolder() {
    std::string folder = (std::filesystem::temp_directory_path() / "hexmoor-XXXXXX").string();
    if (!mkdtemp(folder.data()))
        throw std::system_error(errno, std::generic_category(), folder);
    path = folder;
}

ScratchFolder::~ScratchFolder() {
    std::error_code error; // a folder that can't be removed is no reason to fail
    std::filesystem::remove_all(path, error);
}

} // namespace Engine
