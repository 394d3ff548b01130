#include "Engine/Base/File.h"

#include "Engine/Base/Log.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <unistd.h>

namespace Engine {

bool StaysInside(const std::filesystem::path& name) {
    std::filesystem::path path = name.lexically_normal();
    return !path.empty() && !path.is_absolute() && *path.begin() != ".." && path != ".";
}

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    std::error_code error;
    if (!std::filesystem::exists(path, error))
        return {};
    std::ifstream file(path, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    if (!file.is_open() || file.bad()) {
        LogError("{} can't be read", path.string());
        return {};
    }
    return bytes;
}

static bool WriteFlushed(const std::filesystem::path& path, std::string_view bytes) {
    int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0)
        return false;
    while (!bytes.empty()) {
        ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR)
            break;
        bytes.remove_prefix(static_cast<size_t>(std::max<ssize_t>(written, 0)));
    }
    bool complete = bytes.empty() && fsync(file) == 0;
    int reason = errno;
    close(file);
    errno = reason;
    return complete;
}

// A renamed file is only safe from a power cut once its folder is on the disk too.
static void FlushFolder(const std::filesystem::path& folder) {
    int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file >= 0) {
        fsync(file);
        close(file);
    }
}

bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes) {
    std::filesystem::path beside = path;
    beside += ".new";
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    if (!WriteFlushed(beside, bytes) || rename(beside.c_str(), path.c_str()) != 0) {
        LogError("{} can't be written: {}", path.string(), std::strerror(errno));
        unlink(beside.c_str());
        return false;
    }
    FlushFolder(path.parent_path());
    return true;
}

} // namespace Engine
