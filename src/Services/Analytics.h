#pragma once
#include "Services/EventLog.h"

#include <functional>

namespace Services {

// One service that collects events of the app.
class Analytics {
public:
    virtual ~Analytics() = default;

    // Sets it up with its key, where it has one. "done" hears "Available", or what is missing.
    virtual void Start(const std::string& key, std::function<void(const std::string& status)> done = {}) = 0;
    virtual bool IsStarted() const = 0;
    virtual void Set(const std::string& option, const std::string& value) = 0; // "SessionTimeout", "1800"
    // Gives the service's word for what became of the event.
    virtual std::string Log(const std::string& event, const Parameters& parameters) = 0;
};

enum class AnalyticsService { Firebase, Flurry, Facebook, AppsFlyer, GameAnalytics };
Analytics& CurrentAnalytics(AnalyticsService service);

} // namespace Services
