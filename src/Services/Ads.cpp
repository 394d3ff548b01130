/*
 * Plays the part of an ad service. Loading and showing each go through StandIns, whose Answer runs
 * the rest later and whose Failure lets a test make either step fail. A loaded ad opens a video
 * panel from a scene file, and the panel's two callbacks become the rewarded and closed reports.
 */
#include "Services/Ads.h"

#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Objects/World.h"
#include "Services/AdVideo.h"
#include "Services/StandIns.h"

namespace Services {

using namespace Engine;

static const std::string cVideo = "services/ad.json";

class StandInAd : public RewardedAd, public std::enable_shared_from_this<StandInAd> {
public:
    explicit StandInAd(AdHandlers handlers) : mHandlers(std::move(handlers)) {}

    void Load() {
        // Handlers may drop the ad that calls them.
        StandIns::Current().Answer([self = shared_from_this()] {
            self->mIsLoaded = !StandIns::Current().Failure("ad load");
            if (self->mIsLoaded)
                self->mHandlers.loaded();
            else
                self->mHandlers.failedToLoad("there is no ad to show");
        });
    }
    bool IsLoaded() const override { return mIsLoaded; }
    void Show() override {
        // Clears the flag as it reads it, so a second Show reports failedToShow, as does a Show
        // after a failed load.
        if (!std::exchange(mIsLoaded, false))
            return mHandlers.failedToShow("the ad isn't ready");
        StandIns::Current().Answer([self = shared_from_this()] { self->Open(); });
    }

private:
    void Open() {
        auto file = Assets::Current().Load<SceneFile>(cVideo, "the ads");
        if (StandIns::Current().Failure("ad show") || !file)
            return mHandlers.failedToShow("the ad can't be shown");
        Ref<Object> video = file->Template()->Copy();
        video->KeepAcrossScenes();
        // The callbacks hold the ad, so it outlives an owner that lets go of it while the video
        // plays. The second also holds the scene file.
        video->Get<AdVideo>()->Begin([self = shared_from_this()] { self->mHandlers.rewarded(); },
                                     [self = shared_from_this(), file] { self->mHandlers.closed(); });
        // 2500 micros are 0.0025 of the currency.
        mHandlers.paid({.micros = 2500, .currency = "USD"});
    }

    AdHandlers mHandlers;
    bool mIsLoaded = false;
};

class StandInAds : public Ads {
public:
    void Initialize(std::function<void()> done) override { StandIns::Current().Answer(std::move(done)); }
    std::shared_ptr<RewardedAd> LoadRewarded(const std::string& unitId, const Parameters& extras, AdHandlers handlers) override {
        Parameters parameters{{"unit", unitId}};
        parameters.insert(parameters.end(), extras.begin(), extras.end());
        EventLog::Current().Add("Ads", "Load", parameters);
        auto ad = std::make_shared<StandInAd>(std::move(handlers));
        // Not part of the constructor, because shared_from_this needs a shared_ptr that already
        // owns the ad.
        ad->Load();
        return ad;
    }
};

Ads& Ads::Current() { return World::Current().Part<StandInAds>(); }

} // namespace Services
