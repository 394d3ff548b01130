#pragma once
#include "Chapter/HUD/Inventory/InventoryContents.h"

namespace Quarrow::Common {

// A recipe's base as the Skeleton beside it shows it: each ingredient has slots of its own, and others for its ghost.
class CraftingAnim : public Component {
public:
    struct IngredientData {
        std::string FIELD(itemId);
        std::vector<std::string> FIELD(visualSlotName);
        std::vector<std::string> FIELD(hintVisualSlotName);
    };

    int FIELD(hintID, 0); // unique among the chapter's recipes
    std::vector<IngredientData> FIELD(_ingredients);
    std::string FIELD(finalAnimation);
    Ref<SoundClip> FIELD(audio);
    float FIELD(CraftingAudioDelay, 0); // seconds

    void Init(const InventoryContents::CraftingStateData* currentState);
    void ShowIngridientHint(const std::string& itemId, bool show);
    void HideIngredientHint(const std::string& itemId) { ShowIngridientHint(itemId, false); }
    void MakeIngredientVisible(const std::string& itemId);
    Routine PlayFinalAnimation();

private:
    void ShowSlots(const std::vector<std::string>& names, bool shown);
};

} // namespace Quarrow::Common
