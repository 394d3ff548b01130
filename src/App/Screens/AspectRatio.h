#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

float ScreenAspectRatio(); // width by height

class AspectRatioChecker : public Component {
public:
    static bool IsAspectRatioFourByThree(); // compares two decimals
};

} // namespace Quarrow::Common
