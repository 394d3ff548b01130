/*
 * Maps names to paths in one folder and reads, replaces and deletes the files there. It remembers
 * which files exist but couldn't be read, and keeps the bytes that the disk didn't take. Read
 * prefers kept bytes to the file, while Write and Delete look at the unread names before they
 * touch it. Kept bytes are tried again while drawing, at least ten seconds apart, and on leaving.
 */
#include "Engine/Data/DataFolder.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Data/Settings.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

namespace Engine {

static constexpr double cRetry = 10; // seconds

DataFolder& DataFolder::Current() { return World::Current().Part<DataFolder>(); }

DataFolder::DataFolder() {
    World::Current().On(Phase::Drawing, [this] {
        if (World::Current().UnscaledNow() >= mLastTry + cRetry)
            WriteAgain();
    });
    World::Current().On(Phase::Leaving, [this] { WriteAgain(); });
}

void DataFolder::WriteAgain() {
    mLastTry = World::Current().UnscaledNow();
    // The loop runs over a copy, because Write erases the name from mUnwritten and puts it back if
    // it fails again.
    for (const auto& [name, bytes] : std::map(mUnwritten))
        Write(name, bytes);
}

static std::filesystem::path PlaceOfPlatform() {
    std::unique_ptr<char, decltype(&SDL_free)> place(SDL_GetPrefPath("quarrow", "hexmoor"), SDL_free);
    if (!place)
        throw std::runtime_error("The platform has no place for the player's data");
    return place.get();
}

std::optional<std::filesystem::path> DataFolder::PathOf(const std::string& name) const {
    if (!StaysInside(name)) {
        LogError("\"{}\" leads out of the data folder", name);
        return {};
    }
    // The choice is made once and kept. An empty path given to MoveTo causes a new one.
    if (mFolder.empty())
        mFolder = Settings::Current().Text("data_folder", "");
    if (mFolder.empty())
        mFolder = PlaceOfPlatform();
    return mFolder / name;
}

std::optional<std::string> DataFolder::Read(const std::string& name) const {
    if (auto unwritten = mUnwritten.find(name); unwritten != mUnwritten.end())
        return unwritten->second;
    auto path = PathOf(name);
    std::optional<std::string> bytes = path ? ReadFile(*path) : std::nullopt;
    // A missing file doesn't count as unread, so it can be written freely.
    if (path && !bytes && !IsMissing(*path))
        mUnread.insert(name);
    else
        mUnread.erase(name);
    return bytes;
}

bool DataFolder::Write(const std::string& name, std::string_view bytes) const {
    auto path = PathOf(name);
    if (!path)
        return false;
    bool isRepeated = mUnwritten.erase(name) > 0; // a full disk would fill the log
    // If the file can be read again, it holds data that no caller has seen, so it stays until Read
    // has returned it.
    if (IsUnread(name) && ReadFile(*path)) {
        LogError("{} is left as it is: it hasn't been read", name);
        return false;
    }
    if (!ReplaceFile(*path, bytes, false, isRepeated)) {
        mUnwritten[name] = bytes;
        return false;
    }
    mUnread.erase(name);
    return true;
}

bool DataFolder::Delete(const std::string& name) const {
    if (IsUnread(name)) {
        LogError("{} is left as it is: it hasn't been read", name);
        return false;
    }
    mUnwritten.erase(name);
    auto path = PathOf(name);
    std::error_code error;
    // For a missing file, remove returns false without an error, and that counts as success.
    if (path && !std::filesystem::remove(*path, error) && error)
        LogError("{} can't be deleted: {}", path->string(), error.message());
    return path && !error;
}

} // namespace Engine
