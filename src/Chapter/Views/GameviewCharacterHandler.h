#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Beside a GameView: whose portrait the HUD shows from this view on.
class GameviewCharacterHandler : public Component {
public:
    Ref<Sprite> FIELD(characterSprite);

    void SwitchCharacter();
};

} // namespace Quarrow::Common
