#pragma once
#include "Engine/Content/Catalogue.h"
#include "Engine/Core/Time/Routine.h"

#include <set>

namespace Engine {

// The stand-in for a content host, "local://content". Its files are those in the content folders. Files that belong to a label
// count as missing until the label has been "downloaded" once, which takes a moment and can fail.
class LocalContent {
public:
    static constexpr const char* cAddress = "local://content";

    struct Behaviour {
        double seconds = 0;
        bool fails = false;
    };
    // Decides how long the download of a link such as "local://content/chapter_1" takes, and whether it fails. While this is
    // null, no file counts as missing.
    static inline Behaviour (*sBehaviourOf)(const std::string& link) = nullptr;

    static LocalContent* Current(); // null unless the setting "content_host" names it
    LocalContent();
    const Catalogue& Offer() const { return mOffer; } // has paths in place of hashes
    bool IsHere(const Catalogue::File& file) const { return mArrived.contains(file.sha256); }
    // Calls "progress" with 0 to 1 in each frame, until it returns false. If the download has to fail, it does so half-way.
    Task<bool> Download(std::string link, std::vector<std::string> hashes, std::function<bool(double way)> progress);

private:
    Catalogue mOffer;
    std::set<std::string> mArrived;
};

} // namespace Engine
