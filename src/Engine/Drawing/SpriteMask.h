#pragma once
#include "Engine/Core/Objects/Component.h"
#include "Engine/Drawing/Sprite.h"

#include <climits>

namespace Engine {

class Painter;

// A shape inside or outside of which other drawables are visible, as their _MaskInteraction says. It affects the drawables of its
// sorting group, and of the groups inside that one.
class SpriteMask : public Component {
public:
    Ref<Sprite> FIELD(_Sprite);
    int FIELD(_BackOrder, INT_MIN);  // it affects only drawables from this order
    int FIELD(_FrontOrder, INT_MAX); // up to this order

    bool Reaches(int order) const { return order >= _BackOrder && order <= _FrontOrder; }
    Box WorldBounds() const;
    bool IsUprightBox() const; // whether its shape fills all of its bounds. False if that isn't certain
    void Draw(Painter& painter) const;
};

} // namespace Engine
