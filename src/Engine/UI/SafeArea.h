#pragma once
#include "Engine/UI/UIRect.h"

namespace Engine {

// Fits the rectangle of its object into the part of the screen that isn't covered by a notch, also after the phone has been
// turned round. The object has to be a child of a screen canvas.
class SafeArea : public Component {
public:
    bool FIELD(ConformX, true); // whether it is fitted horizontally, and vertically
    bool FIELD(ConformY, true);

    void Refresh();
    Box GetSafeArea() const; // the safe area of the device, in pixels
    void ApplySafeArea(Box area);

private:
    void BaseEnabled() override;
    void BaseFrame() override;

    Box mDeviceArea;   // the device's one at the last refresh
    Box mLastSafeArea; // the one that was applied last
    Vec2 mLastScreenSize;
};

} // namespace Engine
