#pragma once
#include "Engine/Content/Catalogue.h"

#include <set>

namespace Engine {

// The stand-in for a content host, "local://content". All its files lie in the content folders; but those that a label stands
// for count as missing until they have been "downloaded" once, which takes its time and may fail.
class LocalContent {
public:
    static constexpr const char* cAddress = "local://content";

    struct Behaviour {
        double seconds = 0;
        bool fails = false;
    };
    // Who decides how a download goes, by its link: "local://content/chapter_1". Without anybody nothing is ever missing.
    static inline Behaviour (*sBehaviourOf)(const std::string& link) = nullptr;

    LocalContent();
    Catalogue Offer() const; // with paths in place of hashes
    bool IsHere(const Catalogue::File& file) const { return mArrived.contains(file.sha256); }
    void Arrive(const std::vector<Catalogue::File>& files);

private:
    std::set<std::string> mArrived;
};

} // namespace Engine
