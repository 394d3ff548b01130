/*
 * Lets a play set the wallet's stars, check their number and wait while they fly to the counter.
 * The step and the condition go through EconomyManager. The step and the busy check look for the
 * bar on the GameHUD, and do without it if there is none.
 */
#include "App/Economy/EconomyManager.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/MiniGames/MiniGameHUD.h"
#include "Harness/PlaySteps.h"

namespace Quarrow::Common {

// Gives the player exactly this number of stars, without the HUD's animation, for which the play would have to wait.
PLAY_STEP("stars", "NUMBER") {
    if (!EconomyManager::Instance())
        throw std::runtime_error("There is no wallet before the app has started");
    Ref<GameHUD> hud = GameHUD::Instance();
    Ref<MiniGameHUD> bar = hud ? hud->Get<MiniGameHUD>() : nullptr;
    if (bar)
        bar->SetEnabled(false);
    EconomyManager::Instance()->UpdateUserWallet({{EconomyManager::cVC, static_cast<int>(words.Number(0))}});
    if (bar)
        bar->SetEnabled(true);
    // The bar was off during the update, so the counters are told to show the new number.
    for (const Ref<StarCounterEffects>& counter : World::Current().FindComponents<StarCounterEffects>())
        counter->ShowStars();
}

PLAY_CONDITION("stars", "NUMBER") {
    // The numbers are compared as text: 5 stars match "5", but not "05".
    found = EconomyManager::Instance() ? std::to_string(EconomyManager::Instance()->Stars()) : "no wallet";
    return found == words.at(0);
}

PLAY_BUSY {
    Ref<MiniGameHUD> bar = GameHUD::Instance() ? GameHUD::Instance()->Get<MiniGameHUD>() : nullptr;
    return bar && bar->IsCountingStars() ? "stars fly to the counter" : "";
}

} // namespace Quarrow::Common
