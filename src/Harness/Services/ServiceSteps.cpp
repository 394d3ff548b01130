#include "Harness/Play.h"
#include "Services/StandIns.h"

namespace Services {

PLAY_STEP("service") {
    const std::string& order = words.at(0);
    if (order == "delay")
        StandIns::Current().SetDelay(std::stod(words.at(1)));
    else if (order == "fail")
        StandIns::Current().Fail(words.at(1), words.size() > 2 ? std::stoi(words[2]) : 0);
    else if (order == "mend")
        StandIns::Current().Mend();
    else
        Engine::FailPlay("expected delay, fail or mend");
}

} // namespace Services
