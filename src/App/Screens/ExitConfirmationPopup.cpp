// Quitting goes through a scene of its own, so that the one before it ends as it does at any scene change.
#include "App/Screens/ExitConfirmationPopup.h"
#include "App/Loading/WaitingScreen.h"
#include "Engine/Content/Content.h"

namespace Quarrow::Common {

void ExitConfirmationPopup::OnYesButtonClick() {
    WaitingScreen::Instance()->Show();
    Content::LoadScene("GameQuitScene");
}

class GameQuit : public Component {
    void Started() override {
        After(0.5, [] { World::Current().Quit(); });
    }
};

COMPONENT(ExitConfirmationPopup)
COMPONENT(GameQuit)

} // namespace Quarrow::Common
