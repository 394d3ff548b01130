/*
 * Reads whole files into memory, and replaces files so that a crash leaves no half-written content
 * under their name. ReplaceFile writes a neighbour file through Write, flushes it, renames it over
 * the target and then flushes the folder. Write hands the reason of a failure on in errno, from
 * which the log line is made.
 */
#include "Engine/Base/File.h"

#include "Engine/Base/Log.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <sys/stat.h>
#include <unistd.h>

namespace Engine {

bool StaysInside(const std::filesystem::path& name) {
    // Normalizing first exposes hidden ways out: "a/../../b" becomes "../b" and is refused, while
    // "a/../b" becomes "b".
    std::filesystem::path path = name.lexically_normal();
    return !path.empty() && !path.is_absolute() && *path.begin() != ".." && path != ".";
}

bool IsMissing(const std::filesystem::path& path) {
    std::error_code error;
    return std::filesystem::status(path, error).type() == std::filesystem::file_type::not_found;
}

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    if (IsMissing(path))
        return {};
    std::ifstream file(path, std::ios::binary);
    std::string bytes;
    for (char chunk[65536]; file.read(chunk, sizeof chunk).gcount() > 0;)
        bytes.append(chunk, static_cast<size_t>(file.gcount()));
    // The loop ends with a failed read even at the normal end of a file, so only bad() tells a
    // real error.
    if (!file.is_open() || file.bad()) {
        LogError("{} can't be read", path.string());
        return {};
    }
    return bytes;
}

static bool Write(const std::filesystem::path& path, std::string_view bytes, bool isPublic) {
    int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0)
        return false;
    if (isPublic)
        fchmod(file, 0644);
    while (!bytes.empty()) {
        ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR)
            break;
        // After EINTR, written is -1, so nothing is removed and the same bytes are tried again.
        bytes.remove_prefix(static_cast<size_t>(std::max<ssize_t>(written, 0)));
    }
    bool complete = bytes.empty();
    // close() can overwrite errno, which ReplaceFile logs.
    int reason = errno;
    close(file);
    errno = reason;
    return complete;
}

bool FlushFile(const std::filesystem::path& path) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        return false;
    bool flushed = fsync(file) == 0;
    return close(file) == 0 && flushed;
}

bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes, bool isPublic, bool isRepeated) {
    std::filesystem::path beside = path;
    beside += ".new";
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    // The flush must come before the rename, or the name could point to bytes that aren't on the
    // disk yet.
    if (!Write(beside, bytes, isPublic) || !FlushFile(beside) || rename(beside.c_str(), path.c_str()) != 0) {
        if (!isRepeated)
            LogError("{} can't be written: {}", path.string(), std::strerror(errno));
        unlink(beside.c_str());
        return false;
    }
    FlushFile(path.parent_path()); // a renamed file is only safe from a power cut once its folder is on the disk too
    return true;
}

} // namespace Engine
