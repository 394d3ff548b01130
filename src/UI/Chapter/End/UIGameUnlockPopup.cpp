#include "App/Screens/UIScreen.h"
#include "App/Screens/UISystem.h"

namespace Quarrow::Game::Common {

// A notice that a game has been unlocked, for a scene that wants to show one.
class UIGameUnlockPopup : public UIScreen {
public:
    Ref<Button> REQUIRED(okButton);

    void OnClose() { UISystem::Instance()->HideScreen(true); }

private:
    void Started() override { okButton->_Clicked.Listen(this, &UIGameUnlockPopup::OnClose); }
};
COMPONENT(UIGameUnlockPopup, OnClose)

} // namespace Quarrow::Game::Common
