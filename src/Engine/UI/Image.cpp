/*
 * Derives the box of a picture from its object's UIRect, or from the sprite renderer if there is
 * none.
 */
#include "Engine/UI/Image.h"

#include "Engine/UI/UIRect.h"

#include <algorithm>

namespace Engine {

COMPONENT(Image)

Box Image::LocalBox() const {
    Ref<UIRect> rect = Get<UIRect>();
    if (!rect)
        return SpriteRenderer::LocalBox();
    Box box = rect->LocalBox();
    if (_DrawMode == DrawMode::Fitted && _Sprite) {
        // A 200 by 100 sprite in a 100 by 100 box gets half = {50, 25}.
        Vec2 own = _Sprite->Size(), half = own * (std::min(box.Size().x / own.x, box.Size().y / own.y) / 2),
             centre = box.Centre();
        box = {centre - half, centre + half};
    }
    if (_FlipX)
        std::swap(box.min.x, box.max.x);
    if (_FlipY)
        std::swap(box.min.y, box.max.y);
    return box;
}

} // namespace Engine
