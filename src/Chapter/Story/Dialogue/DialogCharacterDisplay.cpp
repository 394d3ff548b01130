/*
 * Shows one portrait at a time, left or right, and mirrors it if it looks the wrong way.
 */
#include "Chapter/Story/Dialogue/DialogCharacterDisplay.h"

namespace Quarrow::Common {

COMPONENT(DialogCharacterDisplay, Hide)

void DialogCharacterDisplay::SetCharacter(Position position, Flow::FacingDirection facing, Ref<Sprite> portrait,
                                          Flow::FacingDirection portraitFacing) {
    // Otherwise the last speaker's portrait would stay when the side changes.
    Hide();
    Ref<Image> image = position == Position::Left ? imageLeft : imageRight;
    image->_Sprite = portrait;
    image->_DrawMode = DrawMode::Fitted;
    SetShown(image, true);
    // A portrait drawn facing left is flipped for a speaker who faces right. One marked None is
    // never flipped.
    bool mirrored = facing != portraitFacing && portraitFacing != Flow::FacingDirection::None;
    (position == Position::Left ? _LeftTransform : _RightTransform)->SetScale({mirrored ? -1.f : 1.f, 1});
}

void DialogCharacterDisplay::Hide() { ShowAll<Image>({imageLeft, imageRight}, false); }

} // namespace Quarrow::Common
