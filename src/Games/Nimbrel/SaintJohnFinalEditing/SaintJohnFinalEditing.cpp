/*
 * Gives Ostrevel's triangle path its pictures and the sound of a won level. The pictures come from
 * renderers that serve as holders, and a registered method clears away the AddressedSprites below
 * the manager.
 */
#include "SaintJohnFinalEditing.h"

#include "Chapter/Pictures/AddressedAssets.h"

namespace com::quarrow::nimbrel::saintjohnfinaleditingpuzzle {

COMPONENT_AS(Triangle, ozc::saintjohnfinaleditingpuzzle::Triangle)
COMPONENT_AS(SaintJohnLevelManager, ozc::saintjohnfinaleditingpuzzle::SaintJohnLevelManager)
COMPONENT(SaintJohnFinalEditingManager, RemoveAddressedSprites)

SaintJohnFinalEditingManager::SaintJohnFinalEditingManager()
    : TrianglePath({.id = "SaintJohn_FinalEditing_Puzzle",
                    .nimbrelId = "SaintJohn_FinalEditing_Puzzle_NW",
                    .completion = cButtonsBackBetween,
                    .resetsToStart = false,
                    .afreshEachOpening = true}) {}

Ref<Sprite> SaintJohnFinalEditingManager::PictureOf(Look look) const {
    // A look other than Blue or Red gets the normal triangle, and a holder that was not given
    // yields null.
    const auto& holder = look == Look::Blue ? _BlueGlowTriangle : look == Look::Red ? _RedGlowTriangle : _NormalTriangle;
    return holder ? holder->_Sprite : nullptr;
}

void SaintJohnFinalEditingManager::LevelWon() {
    // The clip is read when the delay is over, not when the level is won.
    After(1, [this] { PlaySound(levelComplete); });
}

void SaintJohnFinalEditingManager::RemoveAddressedSprites() {
    for (const Ref<AddressedSprite>& sprite : Owner()->GetAllBelow<AddressedSprite>(true))
        sprite->Destroy();
}

} // namespace com::quarrow::nimbrel::saintjohnfinaleditingpuzzle
