#include "Chapter/Pictures/AddressedAssets.h"

namespace Quarrow::Common {

COMPONENT(AddressedSprite)
COMPONENT(AddressedDicedSprite)
COMPONENT(AddressedSpriteList)

void AddressedSprite::OnLoaded(std::shared_ptr<Sprite> loaded) {
    mLoadedAsset = std::move(loaded);
    if (Ref<SpriteRenderer> renderer = Get<SpriteRenderer>(); renderer && _AssignOnLoad)
        renderer->_Sprite = sprite();
}

void AddressedSprite::OnRelease() {
    mLoadedAsset = nullptr;
    SetPicture(Get<SpriteRenderer>(), nullptr);
}

} // namespace Quarrow::Common
