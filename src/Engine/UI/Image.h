#pragma once
#include "Engine/Drawing/SpriteRenderer.h"

namespace Engine {

// Fills the rectangle of its object with a sprite, or without one with its colour.
class Image : public SpriteRenderer {
public:
    bool FIELD(_KeepsAspect, false); // as large as fits without being distorted

    void Draw(Painter& painter) const override;

protected:
    Box LocalBox() const override;
};

} // namespace Engine
