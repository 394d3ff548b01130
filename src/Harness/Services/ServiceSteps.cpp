#include "Harness/Play.h"
#include "Services/StandIns.h"

namespace Services {

PLAY_STEP("service", "delay SECONDS | fail NAME [CODE] | lose NAME | mend") {
    if (words[0] == "delay")
        StandIns::Current().SetDelay(words.Number(1));
    else if (words[0] == "fail")
        StandIns::Current().Fail(words[1], words.size() > 2 ? static_cast<int>(words.Number(2)) : 0);
    else if (words[0] == "lose")
        StandIns::Current().LoseAnswers(words[1]);
    else
        StandIns::Current().Mend();
}

// Captures a copy of the present state, which the returned function puts back.
PLAY_KEEPS {
    return [outside = StandIns::Current()] { StandIns::Current() = outside; };
}

} // namespace Services
