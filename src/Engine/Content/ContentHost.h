#pragma once
#include "Engine/Content/LocalContent.h"
#include "Engine/Core/Time/Routine.h"
#include "Engine/Web/Web.h"

namespace Engine {

// The host that the setting "content_host" names, with its catalogue, and the cache of what came from it. A folder may
// stand for the host; without either, all content lies in the folders that Assets knows.
class ContentHost {
public:
    ContentHost();

    Task<> Connect(); // gets the catalogue, unless it is known
    bool IsConnected() const { return mAddress.empty() || mHasConnected; }
    LocalContent* StandIn() { return mStandIn ? &*mStandIn : nullptr; }

    struct Need {
        std::vector<Catalogue::File> missing; // on this device
        std::string unknown;                  // a key that stands for nothing
    };
    Need NeedOf(std::vector<std::string> keys) const;
    bool IsHere(const Catalogue::File& file) const; // and sound: a file is checked at its first use in each run
    WebTicket Bring(const Catalogue::File& file);
    void Abandon(const Catalogue::File& file); // takes a Bring back; the last one cancels it
    // The old catalogue stays on disk, with its files, until the new one has all in place of them: whenever the app is
    // killed, the next start finds either the old content or the new, also without the host.
    void KeepCatalogue();

private:
    Task<> ReadCatalogue();
    void CleanCache() const;
    bool IsCached(const Catalogue::File& file) const;
    std::filesystem::path InCache(const Catalogue::File& file) const { return mCache / file.sha256; }

    std::string mAddress; // empty: there is none in the web
    std::filesystem::path mCache;
    std::optional<Task<>> mConnecting;
    std::optional<LocalContent> mStandIn;
    bool mHasConnected = false;
    // That of the last run until the first connection. Then it stays the same, so that what was found once is found again.
    Catalogue mCatalogue;
    std::optional<Catalogue> mOldCatalogue; // the one on disk, until mCatalogue takes its place
    struct Delivery {
        WebTicket ticket;
        int wanted = 0; // several downloads may want the same file
    };
    std::map<std::string, Delivery> mOnTheWay; // by hash
    mutable std::set<std::string> mChecked;    // the same
};

} // namespace Engine
