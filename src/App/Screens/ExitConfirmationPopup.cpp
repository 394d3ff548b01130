// Quitting goes through a scene of its own, so that the one before it ends as it does at any scene change.
#include "App/Screens/ExitConfirmationPopup.h"
#include "App/Loading/WaitingScreen.h"

namespace Quarrow::Common {

void ExitConfirmationPopup::OnYesButtonClick() {
    WaitingScreen::Instance()->Show();
    After(0, [] { World::Current().LoadScene("GameQuitScene"); }); // not by a download: nobody waits for a newer one to quit
}

class GameQuit : public Component {
    void Started() override {
        After(0.5, [] { World::Current().Quit(); });
    }
};

COMPONENT(ExitConfirmationPopup)
COMPONENT(GameQuit)

} // namespace Quarrow::Common
