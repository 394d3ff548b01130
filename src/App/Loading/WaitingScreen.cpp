#include "App/Loading/WaitingScreen.h"

#include "Engine/Input/BackKey.h"

namespace Quarrow::App {

COMPONENT(WaitingScreen, Show, Hide)

// The back key does nothing: the screen below waits for an answer and mustn't be closed meanwhile.
void WaitingScreen::Enabled() {
    if (IsInstance())
        BackKey::Current().Observe(this, [] { return true; });
}

} // namespace Quarrow::App
