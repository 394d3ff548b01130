#include "Services/StandIns.h"

#include "Engine/Data/Settings.h"
#include "Engine/Harness/Play.h"
#include "Engine/Objects/World.h"

#include <sstream>

namespace Services {

StandIns& CurrentStandIns() { return Engine::World::Current().Part<StandIns>(); }

StandIns::StandIns() : mDelay(Engine::CurrentSettings().Number("stand_in_delay", 0)) {
    std::istringstream failures(Engine::CurrentSettings().Text("stand_in_failures", ""));
    for (std::string what; failures >> what;)
        Fail(what);
}

std::optional<int> StandIns::Failure(const std::string& name) const {
    for (const auto& [what, code] : mFailures)
        if (name.find(what) != std::string::npos)
            return code;
    return {};
}

void StandIns::Answer(std::function<void()> call) const {
    [](Engine::Wait delay, std::function<void()> call) -> Engine::Task<> {
        co_await delay;
        call();
    }(Delay(), std::move(call));
}

PLAY_STEP("service") {
    const std::string& order = words.at(0);
    if (order == "delay")
        CurrentStandIns().SetDelay(std::stod(words.at(1)));
    else if (order == "fail")
        CurrentStandIns().Fail(words.at(1), words.size() > 2 ? std::stoi(words[2]) : 0);
    else if (order == "mend")
        CurrentStandIns().Mend();
    else
        Engine::FailPlay("expected delay, fail or mend");
}

} // namespace Services
