/*
 * Hands loaded sprites to their renderers and frees their textures on release, while the sprite
 * objects stay alive.
 */
#include "Chapter/Pictures/AddressedAssets.h"

#include "Engine/Drawing/Graphics.h"

namespace Quarrow::Common {

COMPONENT(AddressedSprite)
COMPONENT_AS(AddressedDicedSprite, AddressedSprite) // how a picture was cut up for storing makes no difference here
COMPONENT(AddressedSpriteList)

void AddressedSprite::OnLoaded(std::shared_ptr<Sprite> loaded) {
    mLoadedAsset = std::move(loaded);
    Ref<SpriteRenderer> renderer = Get<SpriteRenderer>();
    // The flag is cleared as it is read, so later loads take the other branch, which leaves alone
    // a renderer that has been given a sprite meanwhile.
    if (std::exchange(_AssignOnLoad, false))
        SetPicture(renderer, sprite());
    else if (renderer && !renderer->_Sprite)
        renderer->_Sprite = mShown;
}

void AddressedSprite::OnRelease() {
    Graphics::Forget(mLoadedAsset->InTexture());
    if (Ref<SpriteRenderer> renderer = Get<SpriteRenderer>())
        mShown = std::exchange(renderer->_Sprite, nullptr);
}

void AddressedSpriteList::OnRelease() {
    for (const auto& [tag, sprite] : sprites)
        if (sprite)
            Graphics::Forget(sprite->InTexture());
}

} // namespace Quarrow::Common
