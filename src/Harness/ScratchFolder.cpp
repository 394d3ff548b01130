#include "Harness/ScratchFolder.h"

#include <unistd.h>

#include <cstdlib>

namespace Engine {

// The folder is in memory if there is room, because tests write many files, and disks are slow.
static std::filesystem::path Place() {
    static constexpr uintmax_t cRoom = 1'000'000'000;
    std::error_code error;
    bool hasRoom = std::filesystem::space("/dev/shm", error).available > cRoom && !error && access("/dev/shm", W_OK) == 0;
    return hasRoom && !std::getenv("TMPDIR") ? "/dev/shm" : std::filesystem::temp_directory_path();
}

ScratchFolder::ScratchFolder() {
    std::string folder = (Place() / "hexmoor-XXXXXX").string();
    if (!mkdtemp(folder.data()))
        throw std::system_error(errno, std::generic_category(), folder);
    path = folder;
}

ScratchFolder::~ScratchFolder() {
    std::error_code error; // so that a test doesn't fail if the folder can't be removed
    std::filesystem::remove_all(path, error);
}

} // namespace Engine
