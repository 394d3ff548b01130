/*
 * Registers the pieces of Ostrevel's navigator under this namespace, with a manager that takes its
 * pictures from a data asset. It asks the asset by id, and the asset searches its list.
 */
#include "EthopiaRover.h"

namespace com::quarrow::nimbrel::ethopiagpspuzzle {

DATA_ASSET(GPSSpriteAsset)
COMPONENT_AS(DizezidaPuzzleDatabase, ozc::ethopiagpspuzzle::DizezidaPuzzleDatabase)
COMPONENT_AS(DizezidaCellItem, ozc::ethopiagpspuzzle::DizezidaCellItem)
COMPONENT_AS(DizezidaGridClass, ozc::ethopiagpspuzzle::DizezidaGridClass)
COMPONENT_AS(DizezidaArrowPlacementData, ozc::ethopiagpspuzzle::DizezidaArrowPlacementData)
COMPONENT_AS(DizezidaArrowEntity, ozc::ethopiagpspuzzle::DizezidaArrowEntity)
COMPONENT_AS(DizezidaPlayerManager, ozc::ethopiagpspuzzle::DizezidaPlayerManager)
COMPONENT(EhtiopiaPuzzleManager, OnGoButtonClick)

Ref<Sprite> GPSSpriteAsset::GetSprite(const std::string& tag) const {
    // An unknown tag gives null, as a missing asset does in the manager.
    auto found = std::ranges::find(SpriteAssets, tag, &SpriteAsset::Tag);
    return found == SpriteAssets.end() ? nullptr : found->Sprite;
}

} // namespace com::quarrow::nimbrel::ethopiagpspuzzle
