/*
 * Hands a view's portrait to the HUD when GameView::InFocus asks for it. Without a picture it only
 * warns, and without a HUD it does nothing.
 */
#include "Chapter/Views/GameviewCharacterHandler.h"

#include "Chapter/HUD/GameHUD.h"

namespace Quarrow::Common {

COMPONENT(GameviewCharacterHandler, SwitchCharacter)

void GameviewCharacterHandler::SwitchCharacter() {
    if (!characterSprite)
        LogWarning("{} has no picture", Who());
    else if (GameHUD::Instance())
        GameHUD::Instance()->SetCharacterImage(characterSprite);
}

} // namespace Quarrow::Common
