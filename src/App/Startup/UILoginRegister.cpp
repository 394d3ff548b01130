#include "App/Screens/UIScreen.h"

namespace Quarrow::App {

// Two panels behind two tabs. It signs nobody in: the app's only sign-in is the silent one.
class UILoginRegister : public UIScreen {
public:
    Ref<Object> REQUIRED(_RegisterPanel);
    Ref<Object> REQUIRED(_LoginPanel);
    Ref<Button> REQUIRED(_RegisterTab);
    Ref<Button> REQUIRED(_LoginTab);
    Ref<Button> REQUIRED(_RegisterButton);
    Ref<Button> REQUIRED(_LoginButton);

    void Started() override {
        _RegisterTab->_Clicked.Listen(this, [this] { ShowLogin(false); });
        _LoginTab->_Clicked.Listen(this, [this] { ShowLogin(true); });
        _RegisterButton->_Clicked.Listen(this, [] { LogInfo("CALL PLAYFAB REGISTER UI..."); });
        _LoginButton->_Clicked.Listen(this, [] { LogInfo("CALL PLAYFAB LOGIN with  UI..."); });
    }

private:
    void ShowLogin(bool login) {
        _LoginPanel->SetActive(login);
        _RegisterPanel->SetActive(!login);
    }
};

COMPONENT(UILoginRegister)

} // namespace Quarrow::App
