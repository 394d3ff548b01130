#include "App/Loading/LoadingScreen.h"

namespace Quarrow::App {

// Lifts the loading screen as soon as its scene starts, from a home page that is ready by then. The sample's own page lifts it
// itself.
class GameSelectionScene : public Component {
public:
    void Started() override { LoadingScreen::Instance()->Hide(); }
};

COMPONENT(GameSelectionScene)

} // namespace Quarrow::App
