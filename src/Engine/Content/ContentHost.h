#pragma once
#include "Engine/Content/InstalledContent.h"
#include "Engine/Web/Web.h"

namespace Engine {

// The host that the setting "content_host" names. If the setting is empty, all content is in the folders that Assets knows.
class ContentHost {
public:
    ContentHost();

    // Its catalogue. Null if the host doesn't answer. Then it is left alone for a minute, unless something is wanted that isn't
    // here: isUrgent.
    using Offer = std::shared_ptr<const Catalogue>;
    Task<Offer> Ask(bool isUrgent);
    Offer Usable() const { return IsAlone() ? nullptr : mOffer; } // the one that is known, without asking
    Offer Newest() const { return mNewest; }                      // may be newer than what the host offers now
    void Forget() { mIsOld = true; }                              // the next Ask gets the catalogue again
    void LeaveAlone();
    int64_t BytesOfCatalogue() const { return mRequest.BytesDone(); }

    WebTicket Bring(const Catalogue::File& file);
    void Abandon(const Catalogue::File& file); // undoes one Bring. When all are undone, the download is cancelled

    InstalledContent installed;

private:
    bool IsAlone() const;
    Task<> ReadCatalogue();

    Offer mOffer, mNewest = std::make_shared<Catalogue>();
    std::string mETag;  // of the newest
    WebTicket mRequest; // for the catalogue
    std::optional<Task<>> mReading;
    bool mIsPatient = false; // in the present reading
    double mAloneUntil = 0;
    bool mIsOld = true;
    struct Delivery {
        WebTicket ticket;
        int wanted = 0; // how many downloads need the file
    };
    std::map<std::string, Delivery> mOnTheWay; // by hash
};

} // namespace Engine
