#pragma once
// The entry class of the galleries whose crosshair is carried from guard to guard.
#include "Games/Beltrava/Shooting/Aim.h"
#include "Games/Beltrava/Shooting/Guards.h"

namespace Games::Shooting {

class SingleAimGallery : public Gallery {
protected:
    using Gallery::Gallery;
    bool SetUp() override;
};

} // namespace Games::Shooting
