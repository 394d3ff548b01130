#pragma once
#include "App/Base/Namespaces.h"
#include "Flow/Dialogue/Character.h"

namespace Quarrow::Common {

// The speaker's portrait, on one side of the dialogue box.
class DialogCharacterDisplay : public Component {
public:
    enum class Position { Left, Right };

    Ref<Object> REQUIRED(_LeftTransform); // mirrored when the portrait has to look the other way
    Ref<Object> REQUIRED(_RightTransform);
    Ref<Image> REQUIRED(imageLeft);
    Ref<Image> REQUIRED(imageRight);

    void SetCharacter(Position position, Flow::FacingDirection facing, Ref<Sprite> portrait,
                      Flow::FacingDirection portraitFacing);
    void Hide();
};

} // namespace Quarrow::Common
