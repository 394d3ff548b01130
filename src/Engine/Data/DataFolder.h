#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace Engine {

// The folder of the player's files. It is the platform's folder for the app, unless the setting "data_folder" or a test names
// another. A file's name can contain sub-folders ("KH/state.qrd"). A name that leads out of the folder is refused and logged.
class DataFolder {
public:
    static DataFolder& Current();
    DataFolder();
    void MoveTo(std::filesystem::path folder) { mFolder = std::move(folder); }

    std::optional<std::filesystem::path> PathOf(const std::string& name) const;
    // Nothing if there is no such file, or if it can't be read at the moment. In the second case its data may still be good. So
    // until it has been read, Delete refuses to delete it, and Write replaces it only if it still can't be read.
    std::optional<std::string> Read(const std::string& name) const;
    bool IsUnread(const std::string& name) const { return mUnread.contains(name); }
    // If the disk is full, the result is false. Until there is room again, Read returns what the file should hold, and Write is
    // repeated by itself.
    bool Write(const std::string& name, std::string_view bytes) const;
    bool HasUnwritten() const { return !mUnwritten.empty(); }
    bool Delete(const std::string& name) const; // true if there is no such file afterwards

private:
    void WriteAgain();

    mutable std::filesystem::path mFolder; // empty until it is needed for the first time
    mutable std::set<std::string> mUnread;
    mutable std::map<std::string, std::string> mUnwritten;
    double mLastTry = 0;
};

} // namespace Engine
