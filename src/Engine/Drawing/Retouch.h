#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Drawing/Texture.h"

namespace Engine {

float Brightness(Color color); // as the eye sees it, from 0 to 1

// Colours what is grey and leaves what has a colour, like a bottle's cork. Unlike a tint it keeps the highlights: the grey
// #cccccc becomes the colour itself, and what is lighter goes on to white.
void Dye(Pixels& pixels, Color color);
void Stamp(Pixels& pixels, const Pixels& stamp, Vec2 middle, float scale, Color tint);

void Light(Pixels& pixels); // brighter, with a halo as far as its margin has room
void Dim(Pixels& pixels);
void Silhouette(Pixels& pixels);

} // namespace Engine
