#include "App/Screens/UIScreen.h"

#include "Engine/Core/Time/Group.h"
#include "Engine/Input/BackKey.h"

namespace Quarrow::Common {

COMPONENT(UIScreen)

// A screen answers while the scene's input is off, and no puzzle's "pause all" reaches it.
void UIScreen::BaseCreated() {
    if (!Get<Canvas>())
        Owner()->Add<Canvas>();
    if (!Get<LiveInput>())
        Owner()->Add<LiveInput>();
    if (!Get<Group>())
        Owner()->Add<Group>();
    if (!Get<Image>())
        Owner()->Add<Image>()->_Color = {0, 0, 0, 0}; // takes the taps beside what the screen shows
}

void UIScreen::BaseEnabled() {
    BackKey::Current().Observe(this, [this] {
        OnBack();
        return true;
    });
}

void UIScreen::Push(int id, int layerIndex, int sortingOrder) {
    mId = id;
    mLayerIndex = layerIndex;
    Get<Canvas>()->_Order = sortingOrder;
    OnPush();
}

} // namespace Quarrow::Common
