#pragma once
#include "Engine/Content/LocalContent.h"
#include "Engine/Core/Time/Routine.h"
#include "Engine/Web/Web.h"

#include <set>

namespace Engine {

// The host that the setting "content_host" names, its catalogue, and the cache of downloaded files. The setting may also name a
// folder. If it is empty, all content is in the folders that Assets knows.
class ContentHost {
public:
    ContentHost();
    // Call it first. The own files of a new app are newer than those that were downloaded for the old one, and fit its code. So
    // they are used until the next download brings what the host offers now.
    void SetAppVersion(const std::string& version);

    // Gets the host's catalogue, unless it is known. If the host doesn't answer, only what is here can be had. Then it is asked
    // again when something is wanted that isn't here.
    Task<> Connect(std::vector<std::string> keys);
    void ConnectAgain() { mAsks = true; } // the next Connect gets the catalogue anew
    bool IsConnected() const { return mAddress.empty() || mOffer; }
    int64_t BytesOfCatalogue() const { return mRequest.BytesDone(); } // how much has arrived
    LocalContent* StandIn() { return mStandIn ? &*mStandIn : nullptr; }

    struct Need {
        std::vector<Catalogue::File> missing; // files that this device lacks
        std::string unknown;                  // a key that is no file, folder or label
        bool isKept = true;                   // Assets finds all of it in its newest version
        bool IsMet() const { return missing.empty() && unknown.empty() && isKept; }
    };
    Need NeedOf(const std::vector<std::string>& keys) const;
    Task<> Check(std::vector<std::string> keys);    // reads their files on another thread, so that NeedOf and IsHere take no time
    bool IsHere(const Catalogue::File& file) const; // whether it is here and undamaged, which is checked once in each run
    WebTicket Bring(const Catalogue::File& file);
    void Abandon(const Catalogue::File& file); // undoes one Bring. When all are undone, the download is cancelled
    // Call it when all that the keys need is here. From now on, Assets finds the new versions of these files, and so does the
    // next start, even without the host. Until then, and if the app is killed at any moment, it finds all of the old ones.
    void Keep(const std::vector<std::string>& keys);
    // After a failed download: if an older version of all that the keys need is here, forgets what the host offers.
    bool GoBack(const std::vector<std::string>& keys);

private:
    Task<> ReadCatalogue();
    Task<> SaveKept();
    void CleanCache() const;
    const Catalogue& Known() const { return mOffer ? *mOffer : mKept; }
    bool IsCached(const Catalogue::File& file) const;
    std::filesystem::path InCache(const Catalogue::File& file) const { return mCache / file.sha256; }

    std::string mAddress; // empty if the host isn't on the web
    std::filesystem::path mCache;
    std::optional<Task<>> mConnecting;
    WebTicket mRequest; // for the catalogue
    std::optional<LocalContent> mStandIn;
    std::optional<Catalogue> mOffer; // what the host offers, once it has told
    bool mAsks = true;               // the host will be asked for it at the next Connect
    bool mIsClean = false;           // CleanCache has been called in this run
    // The files of the finished downloads, in the versions in which they came. It is also on disk. Files that neither came nor
    // belong to the app may be listed too.
    Catalogue mKept;
    std::optional<Task<>> mSaving;
    std::set<std::string> mUnsaved; // what is new in it, and not on disk yet
    struct Delivery {
        WebTicket ticket;
        int wanted = 0; // how many downloads need the file
    };
    std::map<std::string, Delivery> mOnTheWay; // by hash
    mutable std::set<std::string> mChecked;    // files that were found undamaged, by hash
};

} // namespace Engine
