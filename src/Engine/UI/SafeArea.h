#pragma once
#include "Engine/UI/UIRect.h"

namespace Engine {

// Fits the rectangle of its object, right below an on-screen canvas, into the part of the screen that no notch covers: each
// time it is enabled.
class SafeArea : public Component {
public:
    bool FIELD(ConformX, true); // follow it horizontally, vertically
    bool FIELD(ConformY, true);

    void Refresh();
    Box GetSafeArea() const; // the device's, in pixels
    void ApplySafeArea(Box area);

private:
    void BaseEnabled() override;

    Box mLastSafeArea;
    Vec2 mLastScreenSize;
};

} // namespace Engine
