/*
 * Registers WaitingScreen as a component, together with Show and Hide.
 */
#include "App/Network/WaitingScreen.h"

namespace Quarrow::App {
COMPONENT(WaitingScreen, Show, Hide)
}
