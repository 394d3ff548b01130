#include "LithuaniaServerMonitor.h"
#include "Harness/PlaySteps.h"

namespace com::quarrow::ozc::lithuaniaservermonitorlockpuzzle {

// Types the present person's password, or one whose first character is wrong, and confirms it.
PLAY_STEP("guess", "right | wrong") {
    std::string password = play.FieldText("Board", "mPassword");
    if (words.at(0) == "wrong")
        password[0] = 'X';
    for (char character : password)
        play.RunText(fmt::format("tap Key{}", character));
    play.RunText("tap Enter");
}

} // namespace com::quarrow::ozc::lithuaniaservermonitorlockpuzzle
