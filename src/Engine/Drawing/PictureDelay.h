#pragma once
#include "Engine/Core/Objects/World.h"

namespace Engine {

// Where nothing is drawn, a picture that is loaded is ready at once. On a phone it takes a while, which a play can imitate.
struct PictureDelay {
    static PictureDelay& Current() { return World::Current().Part<PictureDelay>(); }

    double seconds = 0;
};

} // namespace Engine
