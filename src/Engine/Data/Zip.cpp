/*
 * Unpacks a zip archive from memory with libzip. Unzip opens it, counts its entries and goes
 * through them in order, checking a name before it builds a path from it. Unpack gathers the bytes
 * of an entry in memory and writes them when the entry is complete. The limit is one budget for
 * the whole archive: Unpack takes it by reference and lowers it.
 */
#include "Engine/Data/Zip.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"

#include <fmt/format.h>
#include <zip.h>

#include <memory>
#include <stdexcept>

namespace Engine {

static std::unique_ptr<zip_t, decltype(&zip_discard)> Open(std::string_view archive) {
    if (archive.empty()) // libzip would take it for an archive without files
        throw std::runtime_error("The archive is empty");
    zip_error_t error;
    zip_error_init(&error);
    // The 0 leaves the buffer with the caller, so the archive's bytes have to stay in place until
    // the zip_t is discarded.
    zip_source_t* source = zip_source_buffer_create(archive.data(), archive.size(), 0, &error);
    zip_t* zip = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (!zip) {
        std::string reason = zip_error_strerror(&error);
        zip_error_fini(&error);
        zip_source_free(source);
        throw std::runtime_error("The archive can't be read: " + reason);
    }
    return {zip, zip_discard};
}

// The archive may give a wrong size for an entry, so the limit counts the bytes that are really unpacked.
static void Unpack(zip_t* zip, zip_uint64_t index, const std::filesystem::path& path, uint64_t& limit) {
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> entry(zip_fopen_index(zip, index, 0), zip_fclose);
    std::string bytes;
    char chunk[16384];
    // If the entry can't be opened, count stays -1 and leads to the same error as a failed read.
    // An empty entry ends with 0 and gives an empty file.
    zip_int64_t count = -1;
    while (entry && (count = zip_fread(entry.get(), chunk, sizeof chunk)) > 0) {
        if (static_cast<uint64_t>(count) > limit)
            throw std::runtime_error("The archive unpacks to more than is allowed");
        limit -= static_cast<uint64_t>(count);
        bytes.append(chunk, static_cast<size_t>(count));
    }
    if (count < 0)
        throw std::runtime_error(fmt::format("The archive's entry {} is damaged", zip_get_name(zip, index, 0)));
    if (!ReplaceFile(path, bytes))
        throw std::runtime_error(path.string() + " can't be written");
}

void Unzip(std::string_view archive, const std::filesystem::path& folder, uint64_t limit, int maxFiles) {
    auto zip = Open(archive);
    if (zip_get_num_entries(zip.get(), 0) > maxFiles) // each takes a moment, even an empty one
        throw std::runtime_error("The archive has more files than are allowed");
    for (zip_int64_t i = 0; i < zip_get_num_entries(zip.get(), 0); i++) {
        const char* name = zip_get_name(zip.get(), static_cast<zip_uint64_t>(i), 0);
        if (!name || !StaysInside(name)) {
            LogError("An archive's entry \"{}\" leads out of its folder", name ? name : "");
            continue;
        }
        std::filesystem::path path = folder / name;
        std::filesystem::create_directories(path.parent_path());
        // The name of a folder ends with a slash, so its path has no file name. The line before
        // has already created it, as the parent_path of "empty/" is "empty".
        if (path.has_filename())
            Unpack(zip.get(), static_cast<zip_uint64_t>(i), path, limit);
    }
}

} // namespace Engine
