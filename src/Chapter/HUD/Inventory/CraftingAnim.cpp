/*
 * Shows and hides slots of a Skeleton so that a recipe's figure matches the ingredients it has
 * received, and plays its last animation. Init sets the whole picture; after it, single
 * ingredients or their ghosts are switched by item id, and an id that no ingredient has changes
 * nothing.
 */
#include "Chapter/HUD/Inventory/CraftingAnim.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Sound/VelloSoundManager.h"

namespace Quarrow::Common {

COMPONENT(CraftingAnim)

// Content lets a state of an Animator call OnStateEnter when it begins.
class CraftingAnimatorBehaviour : public Component {
public:
    // Only posts a message. PlayFinalAnimation doesn't wait for it but watches the figure itself.
    void OnStateEnter() { Post(key_crafting_anim_end); }
};
COMPONENT(CraftingAnimatorBehaviour, OnStateEnter)

void CraftingAnim::ShowSlots(const std::vector<std::string>& names, bool shown) {
    for (const std::string& name : names)
        Get<Skeleton>()->ShowSlot(name, shown);
}

void CraftingAnim::Init(const InventoryContents::CraftingStateData* currentState) {
    for (const IngredientData& ingredient : _ingredients) {
        // Without a saved state the pointer is null, and the ingredients all start hidden.
        ShowSlots(ingredient.visualSlotName, currentState && std::ranges::count(currentState->addedItems, ingredient.itemId));
        ShowSlots(ingredient.hintVisualSlotName, false);
    }
}

void CraftingAnim::ShowIngridientHint(const std::string& itemId, bool show) {
    if (auto ingredient = std::ranges::find(_ingredients, itemId, &IngredientData::itemId); ingredient != _ingredients.end())
        ShowSlots(ingredient->hintVisualSlotName, show);
}

void CraftingAnim::MakeIngredientVisible(const std::string& itemId) {
    HideIngredientHint(itemId);
    if (auto ingredient = std::ranges::find(_ingredients, itemId, &IngredientData::itemId); ingredient != _ingredients.end())
        ShowSlots(ingredient->visualSlotName, true);
}

// If the figure doesn't have the animation, it logs that, and this ends at once.
Routine CraftingAnim::PlayFinalAnimation() {
    // The sound keeps its own time: the routine ends with the animation, even if the delay is
    // longer.
    if (audio)
        After(CraftingAudioDelay, [this] { VelloSoundManager::PlayUISound(audio); });
    Ref<Skeleton> figure = Get<Skeleton>();
    figure->Set(finalAnimation);
    co_await NextFrame();
    co_await Until([figure] { return !figure->IsOnItsWay(); });
}

} // namespace Quarrow::Common
