#pragma once
#include <filesystem>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace Engine {

// Where the player's files lie: the place that the platform keeps for the app, unless the setting "data_folder" or a test
// names another. A file's name may hold sub-folders ("KH/state.qrd"); one that leads outside is refused and logged.
class DataFolder {
public:
    static DataFolder& Current();
    void MoveTo(std::filesystem::path folder) { mFolder = std::move(folder); }

    std::optional<std::filesystem::path> PathOf(const std::string& name) const;
    // None when there is no such file, or it can't be read just now. Whoever takes that for a fresh start would destroy what
    // it holds, so until it has been read it isn't deleted, and replaced only if it still can't be read.
    std::optional<std::string> Read(const std::string& name) const;
    bool IsUnread(const std::string& name) const { return mUnread.contains(name); }
    bool Write(const std::string& name, std::string_view bytes) const;
    bool Delete(const std::string& name) const; // true also when there was none

private:
    mutable std::filesystem::path mFolder; // empty until it is first needed
    mutable std::set<std::string> mUnread;
};

} // namespace Engine
