#pragma once
#include "Engine/Core/Objects/Component.h"
#include "Engine/Drawing/Sprite.h"

#include <climits>

namespace Engine {

class Painter;

// A shape in which drawables appear, or from which they are cut out, as their own _MaskInteraction says. It reaches those
// of its sorting group, and what lies in groups below it.
class SpriteMask : public Component {
public:
    Ref<Sprite> FIELD(_Sprite);
    int FIELD(_BackOrder, INT_MIN);  // it reaches drawables from this order
    int FIELD(_FrontOrder, INT_MAX); // up to this one

    bool Reaches(int order) const { return order >= _BackOrder && order <= _FrontOrder; }
    void Draw(Painter& painter) const;
};

} // namespace Engine
