#include "Services/Analytics.h"

#include "Engine/Core/Objects/World.h"
#include "Services/StandIns.h"

#include <array>

namespace Services {

using namespace Engine;

// Writes what it is told into the event log. Events that come before its start are lost, as with the real ones.
class StandInAnalytics : public Analytics {
public:
    explicit StandInAnalytics(std::string name) : mName(std::move(name)) {}

    void Start(const std::string&, std::function<void(const std::string&)> done) override {
        // Decided at once, so events can be logged right after the call. Only the word to done
        // goes through Answer, and it reads mIsStarted when it is given.
        mIsStarted = !StandIns::Current().Failure(mName);
        if (done)
            StandIns::Current().Answer([this, done] { done(mIsStarted ? "Available" : "UnavailableOther"); });
    }
    bool IsStarted() const override { return mIsStarted; }
    void Set(const std::string& option, const std::string& value) override {
        EventLog::Current().Add(mName, "set", {{option, value}});
    }
    std::string Log(const std::string& event, const Parameters& parameters) override {
        if (!mIsStarted)
            return "NotStarted";
        EventLog::Current().Add(mName, event, parameters);
        return "Recorded";
    }

private:
    std::string mName;
    bool mIsStarted = false;
};

struct AllAnalytics {
    // The order must be that of AnalyticsService, whose value is the index: Flurry is 1 and picks
    // the second entry.
    std::array<StandInAnalytics, 5> services{StandInAnalytics("Firebase"), StandInAnalytics("Flurry"),
                                             StandInAnalytics("Facebook"), StandInAnalytics("AppsFlyer"),
                                             StandInAnalytics("GameAnalytics")};
};

Analytics& CurrentAnalytics(AnalyticsService service) {
    return World::Current().Part<AllAnalytics>().services.at(static_cast<size_t>(service));
}

} // namespace Services
