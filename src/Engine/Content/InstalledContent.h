#pragma once
#include "Engine/Content/LocalContent.h"
#include "Engine/Core/Time/Routine.h"

namespace Engine {

// The content that is on this device: what came with the app, and the downloads that came whole, each in one version. Assets
// finds a file in the open downloads first, then in the newest one that has it, and then among the app's own.
class InstalledContent {
public:
    using Keys = std::vector<std::string>;
    using Files = std::map<std::string, Catalogue::File>;                                // by path
    using Places = std::map<std::pair<std::string, std::string>, std::filesystem::path>; // by path and hash

    void ReadDownloads();
    void SetAppVersion(const std::string& version); // a new app's own files replace those that were downloaded for the old one

    struct Need {
        Files missing;       // files that this device lacks, or has in other versions
        std::string unknown; // a key that is no name, file or folder
        bool IsMet() const { return missing.empty() && unknown.empty(); }
    };
    Need NeedOf(const Keys& keys, const Catalogue& version) const;
    // Nothing if exactly this file isn't here, or is damaged.
    std::optional<std::filesystem::path> Find(const std::string& path, const Catalogue::File& file) const;
    // Reads files on another thread, so that Find and all others take no time.
    Task<> Check(Files files);
    Task<> CheckDownloads(Keys keys); // what the keys need, in all versions that are here

    // Whether all that the keys need is here in one version: in this one, or in any.
    bool Has(const Keys& keys, const Catalogue* version = nullptr) const;
    void Install(const Keys& keys, const Catalogue& version); // call it when nothing is missing. It replaces the older version

    // What is open stays in its version until the next scene begins, even if a newer one is installed meanwhile. Use isNextScene
    // for a scene that is loaded right after the call. False if it isn't here.
    bool Open(const Keys& keys, bool isNextScene = false);
    bool IsOpen(const Keys& keys) const;
    bool IsOwnSceneOpen() const { return !mOpen.empty() && mOpen.back() == mOwn; } // one that came with the app

    // In the folder of the downloaded files. Most names are hashes.
    static std::filesystem::path PathOf(const std::string& name);
    static constexpr const char *cOffer = "offer.json", *cList = "downloads.json";
    static constexpr const char* cStarts = "starts";             // has a character for each start since the host was last asked
    Task<> DeleteAllBut(std::shared_ptr<const Catalogue> offer); // and the downloads. Call it while nothing is fetched
    static bool HasRoomFor(int64_t bytes);
    static constexpr int64_t cReserve = 50 << 20; // bytes that downloads leave free, for the player's saves

private:
    struct Download {
        Keys FIELD(keys);
        Catalogue FIELD(content);
    };
    struct List {
        std::string FIELD(app); // the version of the app
        std::vector<Download> FIELD(downloads);
    };
    using Downloads = std::vector<std::shared_ptr<const Download>>;

    bool Holds(const Download& download, const Keys& keys) const;
    std::shared_ptr<const Download> Holder(const Keys& keys) const; // null if there is none
    void Change(Downloads open, Downloads installed);
    void SaveChanges();
    Task<> Save();

    LocalContent* mStandIn = LocalContent::Current();
    // What came with the app counts as a download that lists nothing, because what a version doesn't list is looked up there.
    std::shared_ptr<const Download> mOwn = std::make_shared<Download>(Keys(), mStandIn ? mStandIn->Offer() : Catalogue());
    std::string mApp;
    Downloads mOpen, mInstalled; // the newest first
    Downloads mInOrder;          // both
    mutable Places mSound;       // the files that were found undamaged in this run
    int mUnsaved = 0;            // so many are new or changed, and not in the saved list yet
    bool mIsNextScene = false, mIsSaving = false;
};

} // namespace Engine
