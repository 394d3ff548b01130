#include "Services/StandIns.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Data/Settings.h"

#include <sstream>

namespace Services {

StandIns& StandIns::Current() { return Engine::World::Current().Part<StandIns>(); }

StandIns::StandIns() : mDelay(Engine::Settings::Current().Number("stand_in_delay", 0)) {
    std::istringstream failures(Engine::Settings::Current().Text("stand_in_failures", ""));
    for (std::string what; failures >> what;)
        Fail(what);
}

std::optional<int> StandIns::Failure(const std::string& name) {
    if (mOnce && !mOnce->losesAnswer && mOnce->Strikes(name))
        return 0;
    for (const auto& [what, code] : mFailures)
        if (name.find(what) != std::string::npos)
            return code;
    return {};
}

bool StandIns::LosesAnswer(const std::string& name) {
    return (mOnce && mOnce->losesAnswer && mOnce->Strikes(name)) || (mLosing && name.find(*mLosing) != std::string::npos);
}

void StandIns::Answer(std::function<void()> call) const {
    [](Engine::Wait delay, std::function<void()> call) -> Engine::Task<> {
        co_await delay;
        call();
    }(Delay(), std::move(call));
}

} // namespace Services
