#include "App/Base/Namespaces.h"

#include <algorithm>

namespace Quarrow::Common {

// Makes a picture just large enough to cover its parent without being distorted. Its anchor and pivot say which part stays
// in view.
class CoverParent : public Component {
    void LateFrame() override {
        Ref<Sprite> sprite = Get<Image>()->_Sprite;
        if (!sprite)
            return;
        Vec2 room = Owner()->Parent()->Get<UIRect>()->Size(), own = sprite->Size();
        Vec2 size = own * std::max(room.x / own.x, room.y / own.y);
        if (Ref<UIRect> rect = Get<UIRect>(); rect->Size() != size)
            rect->SetSize(size);
    }
};

COMPONENT(CoverParent)

} // namespace Quarrow::Common
