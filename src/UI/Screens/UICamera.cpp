/*
 * Registers the UICamera component and takes its aspect ratio from ScreenAspectRatio.
 */
#include "UI/Screens/UICamera.h"

#include "UI/Layout/AspectRatio.h"

namespace Quarrow::Common {

COMPONENT(UICamera)

float UICamera::AspectRatio() const { return ScreenAspectRatio(); }

} // namespace Quarrow::Common
