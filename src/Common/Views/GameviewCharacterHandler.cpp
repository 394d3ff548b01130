/*
 * Hands this component's picture to the HUD; without a picture it logs a warning, without a HUD it
 * does nothing.
 */
#include "Common/Views/GameviewCharacterHandler.h"

#include "Common/HUD/GameHUD.h"

namespace Quarrow::Common {

COMPONENT(GameviewCharacterHandler, SwitchCharacter)

void GameviewCharacterHandler::SwitchCharacter() {
    if (!characterSprite)
        LogWarning("{} has no picture", Who());
    else if (GameHUD::Instance())
        GameHUD::Instance()->SetCharacterImage(characterSprite);
}

} // namespace Quarrow::Common
