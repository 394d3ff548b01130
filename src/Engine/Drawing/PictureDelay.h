#pragma once
#include "Engine/Core/Objects/World.h"

namespace Engine {

// Makes pictures load slowly in a play, as on a phone. Otherwise they are ready at once, because plays draw nothing.
struct PictureDelay {
    static PictureDelay& Current() { return World::Current().Part<PictureDelay>(); }

    double seconds = 0;
};

} // namespace Engine
