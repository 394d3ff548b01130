/*
 * Fetches downloads, scenes, sprites and archives, and tells the caller the outcome through
 * callbacks. Downloads and scenes are polled by routines that report progress between waits.
 * Sprites are loaded by a task that may outlive both the system and the owner, and then stay in a
 * named group, which owns them. Archives are unpacked into a folder named after their address,
 * once that name has passed a check.
 */
#include "App/Resources/ResourceSystem.h"

#include "App/Base/Owned.h"
#include "App/Network/NetworkManager.h"
#include "App/Storage/FileHelper.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/TextFile.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Device/Device.h"
#include "Services/LocalHost.h"

namespace Quarrow::Common {

COMPONENT(ResourceSystem)

static constexpr double cPollInterval = 0.1;

void ResourceSystem::Init() {
    VersionString = Device::Current().AppVersion();
    LogInfo("Env {}, Platform {}, Version {},", Env, Platform, VersionString);
}

Routine ResourceSystem::DownloadData(std::string key, Progress progress, std::function<void()> completeCallback,
                                     std::function<void()> errorCallback) {
    LogInfo("Downloading {}", key);
    ContentTicket download = Content::Download(key);
    double timeout = _DownloadTimeout, lastGrowth = 0;
    // Starting at -1 makes even 0 received bytes count as growth, so the first pass sets
    // lastGrowth to the present time. With a timeout of 15 and the last growth at 3 s, the
    // download is given up at the first poll after 18 s.
    for (int64_t bytes = -1; download.IsRunning();) {
        double now = World::Current().UnscaledNow();
        if (int64_t before = std::exchange(bytes, download.BytesReceived()); bytes > before) {
            lastGrowth = now;
        } else if (now - lastGrowth > timeout) {
            LogWarning("The download of {} is stuck", key);
            download.Cancel();
            break;
        }
        if (download.BytesTotal() > 0) // or else a bar would fall back, though nothing has to come
            Tell(progress, download.Completion());
        co_await Seconds(cPollInterval);
    }
    NetworkManager::StopConnectionCheck();
    // GoBack is only tried when the download failed or was cancelled. If it succeeds, the caller
    // is told of a success, though the content is an older version.
    bool succeeded = co_await download || Content::GoBack(key);
    Tell(succeeded ? completeCallback : errorCallback);
}

// Has no timeout: it waits as long as the load runs. The last progress told may be below 1, so
// completed is the sign of the end.
Routine ResourceSystem::LoadSceneRoutine(std::string address, Progress progressTracker, std::function<void(bool)> completed) {
    ContentTicket load = Content::LoadScene(address);
    while (load.IsRunning()) {
        Tell(progressTracker, load.Completion());
        co_await Seconds(cPollInterval);
    }
    bool succeeded = co_await load;
    Tell(completed, succeeded);
}

// The ticket is dropped, so neither progress nor a failure is heard of.
void ResourceSystem::PreFetchChapterDepencies(const std::string& inAddress) { Content::Download(inAddress); }

void ResourceSystem::LoadSpriteAsync(Component* owner, const std::string& groupName, const std::string& textureAddress,
                                     const std::string& spriteName, std::function<void(Ref<Sprite>)> callback) {
    // The sprite's name goes in brackets behind its sheet: "sheet.svg" and "key" give
    // "sheet.svg[key]".
    LoadInto(this, groupName, textureAddress + "[" + spriteName + "]", owner, std::move(callback));
}

// Takes its arguments by value because it goes on after the caller has returned. The two Refs let
// it notice that either object was destroyed in the meantime.
Task<> ResourceSystem::LoadInto(Ref<ResourceSystem> self, std::string group, std::string address, Ref<Component> owner,
                                std::function<void(Ref<Sprite>)> callback) {
    std::shared_ptr<Sprite> sprite = co_await Content::Load<Sprite>(address);
    if (!self || !owner) // nobody would ever release the sprite
        co_return;
    // The group's shared pointer keeps the sprite alive; the callback's Ref doesn't. A set holds a
    // sprite once, however often it is loaded.
    if (sprite)
        self->mGroups[group].insert(sprite);
    Tell(callback, Ref(sprite.get()));
}

Task<std::string> ResourceSystem::ReadLocalJson(std::string address) {
    std::shared_ptr<TextFile> file = co_await Content::Load<TextFile>(address);
    if (!file)
        throw std::runtime_error(address + " can't be loaded");
    co_return file->Text();
}

// The last name in the path of an address; none when it is no name for a folder.
static std::optional<std::string> ArchiveFolder(std::string_view url) {
    // Cut off first, as a slash in the query would otherwise pass for the last one of the path.
    url = url.substr(0, url.find_first_of("?#"));
    size_t scheme = url.find("://"), slash = url.rfind('/');
    if (scheme == url.npos || slash <= scheme + 2)
        return {};
    std::string name(url.substr(slash + 1));
    // A dot would mean the data folder itself, two dots the one above it, and a backslash
    // separates folders on some platforms.
    if (name.empty() || name == "." || name == ".." || name.find('\\') != name.npos)
        return {};
    return name;
}

// Turns an exception into false, so that the caller's callback is still reached.
static bool Unpack(std::string_view archive, const std::string& folder) {
    try {
        ZipHelper::UnZip(DataFolder::Current().PathOf(folder).value(), archive);
        return true;
    } catch (const std::exception& error) {
        LogError("failed to save file to disk.. err : {}", error.what());
        return false;
    }
}

Task<> ResourceSystem::DownloadDataZip(std::string zipUrl, std::function<void(bool)> callback) {
    std::optional<std::string> folder = ArchiveFolder(zipUrl);
    if (!folder) {
        LogError("The address of an archive has to end in a file's name");
        co_return Tell(callback, false);
    }
    WebResponse archive = co_await Services::Ask({.url = zipUrl});
    if (!archive.Ok())
        LogWarning("{} can't be downloaded: {}", *folder, archive.Problem());
    // Unpack runs only after a good answer; a failed download leaves the folder alone.
    Tell(callback, archive.Ok() && Unpack(archive.body, *folder));
}

} // namespace Quarrow::Common
