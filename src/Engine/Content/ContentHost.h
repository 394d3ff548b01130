#pragma once
#include "Engine/Content/Catalogue.h"
#include "Engine/Core/Time/Routine.h"
#include "Engine/Web/Web.h"

namespace Engine {

// The host that the setting "content_host" names, with its catalogue, and the cache of what came from it. A folder may
// stand for the host; without either, all content lies in the folders that Assets knows.
class ContentHost {
public:
    ContentHost();

    Task<> Connect(); // gets the catalogue, unless it is known
    bool IsConnected() const { return mAddress.empty() || !mCatalogue.files.empty(); }

    struct Need {
        std::vector<Catalogue::File> missing; // on this device
        std::string unknown;                  // a key that stands for nothing
    };
    Need NeedOf(std::vector<std::string> keys) const;
    bool IsHere(const Catalogue::File& file) const;
    WebTicket Bring(const Catalogue::File& file);
    // The old catalogue stays on disk, with its files, until the new one has all in place of them: whenever the app is
    // killed, the next start finds either the old content or the new, also without the host.
    void KeepCatalogue();

private:
    Task<> ReadCatalogue();
    void CleanCache() const;
    std::filesystem::path InCache(const Catalogue::File& file) const { return mCache / file.sha256; }

    std::string mAddress; // empty: there is none in the web
    std::filesystem::path mCache;
    std::optional<Task<>> mConnecting;
    Catalogue mCatalogue;                       // stays the same while the app runs, so that what was found once is found again
    std::optional<Catalogue> mOldCatalogue;     // the one on disk, until mCatalogue takes its place
    std::map<std::string, WebTicket> mOnTheWay; // by hash: several downloads may want the same file
};

} // namespace Engine
