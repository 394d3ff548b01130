#pragma once
// The collection's twin of Ostrevel's drawer lock, in which pink and yellow blocks slide and hop until they have changed places.
// Only its id differs, and that two renderers hold the blocks' pictures.
// "Dushanbe-DrawerPuzzle_NW", and "Dushanbe-DrawerPuzzle" in any other game
#include "Games/Ostrevel/DushanbeDrawer/DushanbeDrawer.h"

namespace com::quarrow::nimbrel::dushanbedrawerpuzzle {

class DushanbeDrawerManager : public ozc::dushanbedrawerpuzzle::HoppingBlocks {
public:
    Ref<SpriteRenderer> REQUIRED(yellowSprite);
    Ref<SpriteRenderer> REQUIRED(pinkSprite);

    DushanbeDrawerManager() : HoppingBlocks({.id = "Dushanbe-DrawerPuzzle", .nimbrelId = "Dushanbe-DrawerPuzzle_NW"}) {}

private:
    Ref<Sprite> Pink() const override { return pinkSprite->_Sprite; }
    Ref<Sprite> Yellow() const override { return yellowSprite->_Sprite; }
};

} // namespace com::quarrow::nimbrel::dushanbedrawerpuzzle
