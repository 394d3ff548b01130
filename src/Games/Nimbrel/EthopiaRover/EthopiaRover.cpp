#include "EthopiaRover.h"

namespace com::quarrow::nimbrel::ethopiagpspuzzle {

DATA_ASSET(GPSSpriteAsset)
COMPONENT(DizezidaPuzzleDatabase)
COMPONENT(DizezidaCellItem)
COMPONENT(DizezidaGridClass)
COMPONENT(DizezidaArrowPlacementData)
COMPONENT(DizezidaArrowEntity)
COMPONENT(DizezidaPlayerManager)
COMPONENT(EhtiopiaPuzzleManager, OnGoButtonClick)

Ref<Sprite> GPSSpriteAsset::GetSprite(const std::string& tag) const {
    auto found = std::ranges::find(SpriteAssets, tag, &SpriteAsset::Tag);
    return found == SpriteAssets.end() ? nullptr : found->Sprite;
}

} // namespace com::quarrow::nimbrel::ethopiagpspuzzle
