#pragma once
#include "App/Base/Singleton.h"

namespace Quarrow::Common {

// Keeps the camera that draws all on-screen canvases across scenes.
class UICamera : public AppSingleton<UICamera> {
public:
    Ref<Engine::Camera> Camera() const { return Get<Engine::Camera>(); }
    float AspectRatio() const; // the aspect of the whole screen, however its viewport is narrowed
};

} // namespace Quarrow::Common
