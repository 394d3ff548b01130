#pragma once
#include "Engine/Drawing/SpriteRenderer.h"

namespace Engine {

// Fills the rectangle of its object with a sprite, or with a plain colour if there is no sprite.
class Image : public SpriteRenderer {
protected:
    Box LocalBox() const override;
    float SpriteUnit() const override { return 100; } // rectangles are measured in pixels of the design screen
};

} // namespace Engine
