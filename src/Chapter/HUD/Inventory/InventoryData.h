#pragma once
// What designers say of a chapter's items. Pictures and templates are addresses, loaded when they are first shown.
#include "App/Localization/LocaleString.h"
#include "Engine/Core/Assets/Asset.h"

namespace Quarrow::Common {

class InventoryContents;

struct CraftingIngredient {
    std::string FIELD(itemId);
    int FIELD(count, 1); // how many must be held
};

struct InventoryCraftingRecipe : DataAsset {
    std::vector<CraftingIngredient> FIELD(Ingredients);
    std::string FIELD(AnimationObject); // a template with a CraftingAnim
    std::string FIELD(OutputItemId);

    // For code that crafts without the panel, whose rules are in CraftingIngredientUI. Craft takes the ingredients, and returns
    // the id of the result. The caller has to add that to the inventory.
    bool CanCraft(const InventoryContents& inventory) const;
    std::string Craft(InventoryContents& inInventory) const;
};

struct InventoryItem : DataAsset {
    std::string FIELD(id);
    LocaleString FIELD(_Name);
    int FIELD(setIndex, 0); // its set in the chapter's sets. The parts of one share a slot, unless it is 0
    bool FIELD(isMultipart, false);
    bool FIELD(isCrafted, false); // the base of a recipe: selecting it opens the crafting panel
    bool FIELD(isStackable, false);
    bool FIELD(inspectable, false); // selecting it opens its expandedView
    bool FIELD(isSpecialItem, false);
    int FIELD(specialItemSlotIndex, 0);
    Ref<InventoryCraftingRecipe> FIELD(craftingRecipe);
    std::string FIELD(collectionImage); // the picture while it flies to its slot. If none is set, collectedImage
    std::string FIELD(collectedImage);  // the picture in the slot
    std::string FIELD(expandedView);
    Ref<SoundClip> FIELD(collectedSound);
};

// Parts that turn into the item of the set's id once they are all held.
struct ItemSet {
    static constexpr std::string_view NoSet = "None";

    std::string FIELD(id);
    std::vector<std::string> FIELD(_Items);
};

struct ChapterInventoryData : DataAsset {
    std::vector<Ref<InventoryItem>> FIELD(_ItemList);
    std::vector<ItemSet> FIELD(_Sets);

    Ref<InventoryItem> Find(const std::string& id) const;
    bool HasItem(const std::string& id) const { return Find(id); }

    // For tools that write such a table.
    bool AddItem(Ref<InventoryItem> item);
    void AddItemSet(const std::string& setId) { _Sets.emplace_back().id = setId; }
};

} // namespace Quarrow::Common
