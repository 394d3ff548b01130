/*
 * Turns the device's safe area from pixels into anchors of its rectangle. BaseFrame watches for a
 * changed area or screen size and calls Refresh, which passes the area on to ApplySafeArea.
 */
#include "Engine/UI/SafeArea.h"

#include "Engine/Base/Log.h"
#include "Engine/Device/Device.h"

namespace Engine {

COMPONENT(SafeArea, Refresh)

void SafeArea::BaseEnabled() {
    if (Get<UIRect>())
        return Refresh();
    LogError("Cannot apply safe area - no RectTransform found on {}", Owner()->Name());
    // Without a rectangle, the whole object goes, not just this component.
    Owner()->Destroy();
}

Box SafeArea::GetSafeArea() const { return Device::Current().SafeArea(); }

// An area that was applied by hand stays until the phone is turned round.
void SafeArea::BaseFrame() {
    if (GetSafeArea() != mDeviceArea || Device::Current().ScreenSize() != mLastScreenSize)
        Refresh();
}

void SafeArea::Refresh() {
    Vec2 screen = Device::Current().ScreenSize();
    mDeviceArea = GetSafeArea();
    if (mDeviceArea == mLastSafeArea && screen == mLastScreenSize)
        return;
    mLastScreenSize = screen;
    ApplySafeArea(mDeviceArea);
}

void SafeArea::ApplySafeArea(Box area) {
    Vec2 screen = Device::Current().ScreenSize();
    // Kept before the axes are adjusted, since Refresh compares it with the device's unadjusted
    // area.
    mLastSafeArea = area;
    if (!ConformX)
        area = {{0, area.min.y}, {screen.x, area.max.y}};
    if (!ConformY)
        area = {{area.min.x, 0}, {area.max.x, screen.y}};
    if (screen.x <= 0 || screen.y <= 0 || area.min.x < 0 || area.min.y < 0)
        return;
    // On a screen 2000 high, an area from 100 to 1900 gives anchors at 0.05 and 0.95.
    auto part = [&](Vec2 point) { return Vec2{point.x / screen.x, point.y / screen.y}; };
    Ref<UIRect> rect = Get<UIRect>();
    rect->SetAnchors({part(area.min), part(area.max)}, rect->_Pivot);
    LogInfo("New safe area applied to {}: x={}, y={}, w={}, h={} on full extents w={}, h={}", Owner()->Name(), area.min.x,
            area.min.y, area.Size().x, area.Size().y, screen.x, screen.y);
}

} // namespace Engine
