/*
 * Registers the camera component and answers its aspect from the screen.
 */
#include "App/Screens/UICamera.h"

#include "App/Screens/AspectRatio.h"

namespace Quarrow::Common {

COMPONENT(UICamera)

float UICamera::AspectRatio() const { return ScreenAspectRatio(); }

} // namespace Quarrow::Common
