#pragma once
#include "Engine/Content/LocalContent.h"
#include "Engine/Core/Time/Routine.h"
#include "Engine/Web/Web.h"

namespace Engine {

// The host that the setting "content_host" names, its catalogue, and the cache of downloaded files. The setting may also name a
// folder. If it is empty, all content is in the folders that Assets knows.
class ContentHost {
public:
    ContentHost();

    Task<> Connect(); // gets the catalogue, unless it is known
    bool IsConnected() const { return mAddress.empty() || mHasConnected; }
    LocalContent* StandIn() { return mStandIn ? &*mStandIn : nullptr; }

    struct Need {
        std::vector<Catalogue::File> missing; // files that this device lacks
        std::string unknown;                  // a key that is no file, folder or label
    };
    Need NeedOf(std::vector<std::string> keys) const;
    bool IsHere(const Catalogue::File& file) const; // whether it is here and undamaged, which is checked once in each run
    WebTicket Bring(const Catalogue::File& file);
    void Abandon(const Catalogue::File& file); // undoes one Bring. When all are undone, the download is cancelled
    // Replaces the old catalogue on disk once all new versions of its files have been downloaded. So if the app is killed at any
    // moment, the next start finds either all of the old content or all of the new, even without the host.
    void KeepCatalogue();

private:
    Task<> ReadCatalogue();
    void CleanCache() const;
    bool IsCached(const Catalogue::File& file) const;
    std::filesystem::path InCache(const Catalogue::File& file) const { return mCache / file.sha256; }

    std::string mAddress; // empty if the host isn't on the web
    std::filesystem::path mCache;
    std::optional<Task<>> mConnecting;
    std::optional<LocalContent> mStandIn;
    bool mHasConnected = false;
    // Until the first connection, this is the catalogue of the last run. After that it doesn't change, so that files don't
    // disappear.
    Catalogue mCatalogue;
    std::optional<Catalogue> mOldCatalogue; // the one on disk, until mCatalogue takes its place
    struct Delivery {
        WebTicket ticket;
        int wanted = 0; // how many downloads need the file
    };
    std::map<std::string, Delivery> mOnTheWay; // by hash
    mutable std::set<std::string> mChecked;    // files that were found undamaged, by hash
};

} // namespace Engine
