#pragma once
#include "App/Base/Singleton.h"

#include <set>

namespace Quarrow::Common {

// The app's way to content that may have to be downloaded. It shows the player nothing and never tries again: it tells the
// caller, who decides. Routines run on the caller's component, and callbacks may be left out.
class ResourceSystem : public Singleton<ResourceSystem> {
public:
    using Progress = std::function<void(float)>;

    float FIELD(_DownloadTimeout, 15); // real seconds that a download may stand still
    std::string Env = "Dev", Platform = "Platform_Android", VersionString = "0.1";

    void Init();

    // All that an address or a label needs. Exactly one of the two callbacks is called.
    Routine DownloadData(std::string key, Progress progress, std::function<void()> completeCallback,
                         std::function<void()> errorCallback);
    Routine LoadSceneRoutine(std::string address, Progress progressTracker, std::function<void(bool succeeded)> completed);
    void PreFetchChapterDepencies(const std::string& inAddress);

    // The group keeps the sprite until it is released. The callback gets none when there is no such sprite, and isn't
    // called once its owner is destroyed.
    void LoadSpriteAsync(Component* owner, const std::string& groupName, const std::string& textureAddress,
                         const std::string& spriteName, std::function<void(Ref<Sprite>)> callback);
    void ReleaseGroup(const std::string& groupName) { mGroups.erase(groupName); }

    static Task<std::string> ReadLocalJson(std::string address); // throws when it can't be had
    // Unpacks the archive into the data folder, under the last name of its address.
    static Task<> DownloadDataZip(std::string zipUrl, std::function<void(bool succeeded)> callback);

private:
    static Task<> LoadInto(Ref<ResourceSystem> self, std::string group, std::string address, Ref<Component> owner,
                           std::function<void(Ref<Sprite>)> callback);

    std::map<std::string, std::set<std::shared_ptr<Sprite>>> mGroups;
};

} // namespace Quarrow::Common
