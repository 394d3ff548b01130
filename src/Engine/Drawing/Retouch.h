#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Drawing/Texture.h"

namespace Engine {

float Brightness(Color color); // how bright the eye sees it, from 0 to 1

// Colours the grey parts of a picture. Parts that have a colour already, such as a bottle's cork, keep it. The grey #cccccc
// becomes exactly the given colour, and lighter greys become lighter, so that highlights stay.
void Dye(Pixels& pixels, Color color);
void Stamp(Pixels& pixels, const Pixels& stamp, Vec2 middle, float scale, Color tint);

void Light(Pixels& pixels); // makes a picture brighter, and adds a halo if its margin has room
void Rim(Pixels& pixels);   // adds a thin light rim
void Dim(Pixels& pixels);
void Silhouette(Pixels& pixels);

} // namespace Engine
