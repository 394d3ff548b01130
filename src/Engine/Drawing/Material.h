#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Time/Tween.h"

namespace Engine {

// Several drawables can share a material, to be faded together. Unlike other assets, it can change during the game.
class Material : public DataAsset {
public:
    float FIELD(_Alpha, 1);
};

Tween FadeTo(Ref<Material> target, float alpha, float seconds, TweenOptions options = {});

} // namespace Engine
