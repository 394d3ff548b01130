/*
 * Reads, writes and deletes files by folder and name on top of the current data folder, and
 * unpacks archives. Names are joined here, while the data folder resolves the path and does the
 * reading and writing.
 */
#include "App/Storage/FileHelper.h"

#include "Engine/Base/Log.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Zip.h"

namespace Quarrow::App {

using Engine::DataFolder;

static std::string Join(const std::string& folder, const std::string& name) {
    return folder.empty() ? name : folder + "/" + name;
}

std::optional<std::filesystem::path> FileHelper::SaveFile(std::string_view bytes, const std::string& name,
                                                          const std::string& folder) {
    // The name is tested before the join, because "KH" and an empty name would give "KH/", which
    // is no longer empty.
    if (name.empty() || !DataFolder::Current().Write(Join(folder, name), bytes))
        return {};
    return DataFolder::Current().PathOf(Join(folder, name));
}

std::optional<std::string> FileHelper::LoadFile(const std::string& name, const std::string& folder) {
    return name.empty() ? std::nullopt : DataFolder::Current().Read(Join(folder, name));
}

bool FileHelper::DeleteFile(const std::string& name, const std::string& folder) {
    return !name.empty() && DataFolder::Current().Delete(Join(folder, name));
}

void FileHelper::DeleteFolder(const std::string& folder) {
    // Elsewhere an empty folder means the data folder itself, so it must not get as far as
    // remove_all.
    std::optional<std::filesystem::path> path = folder.empty() ? std::nullopt : DataFolder::Current().PathOf(folder);
    std::error_code error;
    // With an error code, remove_all doesn't throw, and a folder that isn't there is no error.
    if (path)
        std::filesystem::remove_all(*path, error);
    if (error)
        Engine::LogError("{} can't be deleted: {}", folder, error.message());
}

void ZipHelper::UnZip(const std::filesystem::path& folder, std::string_view archive) { Engine::Unzip(archive, folder); }

} // namespace Quarrow::App
