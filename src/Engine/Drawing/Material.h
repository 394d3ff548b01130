#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Time/Tween.h"

namespace Engine {

// What several drawables share, so that they can be faded as one. Unlike other assets it changes during the game.
class Material : public DataAsset {
public:
    float FIELD(_Alpha, 1);
};

Tween FadeTo(Ref<Material> target, float alpha, float seconds, TweenOptions options = {});

} // namespace Engine
