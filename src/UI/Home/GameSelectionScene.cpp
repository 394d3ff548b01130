#include "App/Loading/LoadingScreen.h"

namespace Quarrow::App {

// Lifts the loading screen from the home page.
class GameSelectionScene : public Component {
public:
    void Started() override { LoadingScreen::Instance()->Hide(); }
};

COMPONENT(GameSelectionScene)

} // namespace Quarrow::App
