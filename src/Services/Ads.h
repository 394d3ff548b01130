#pragma once
#include "Services/EventLog.h"

#include <functional>
#include <memory>

namespace Services {

struct AdRevenue {
    int64_t micros; // millionths of the currency
    std::string currency;
};

// What a rewarded ad reports. The reward is earned when the video was watched to its end, before it is closed. Some ad services
// tell of it only after `closed`, when the ad may have been dropped: pass it on all the same.
// All of these can be called on any thread, also after the app has ended. If the ad service keeps silent, call them in its place:
// until `loaded` or `failedToLoad`, no other video is loaded, and from `Show` until `closed` or `failedToShow`, the player can do
// nothing.
struct AdHandlers {
    std::function<void()> loaded;
    std::function<void(const std::string& why)> failedToLoad;
    std::function<void(const std::string& why)> failedToShow;
    std::function<void(const AdRevenue& revenue)> paid;
    std::function<void()> rewarded;
    std::function<void()> closed;
};

// A video that the player chooses to watch for a reward. It can be shown once.
class RewardedAd {
public:
    virtual ~RewardedAd() = default;
    virtual bool IsLoaded() const = 0;
    virtual void Show() = 0;
};

class Ads {
public:
    static Ads& Current();
    virtual ~Ads() = default;
    virtual void Initialize(std::function<void()> done) = 0;
    virtual std::shared_ptr<RewardedAd> LoadRewarded(const std::string& unitId, const Parameters& extras,
                                                     AdHandlers handlers) = 0;
};

} // namespace Services
