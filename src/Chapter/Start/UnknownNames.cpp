/*
 * Looks through a loaded chapter for names that lead nowhere and for things that wouldn't be saved
 * or loaded, and logs a warning for each. It needs the scene, the inventory and the economy data
 * in place. WarnOfUnknownNames gathers the ids of the scene's mini-games and wraps the lookup in
 * one function, which CheckStory and CheckInventory call with each id they find. Checks of views,
 * conditions and repeated text ids run before that.
 */
#include "Chapter/Start/UnknownNames.h"

#include "App/Economy/EconomyManager.h"
#include "Chapter/Events/EventHandlers.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/Pictures/AddressedAssets.h"
#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Chapter/SceneObjects/SerializedSceneObject.h"
#include "Chapter/Story/ConditionExt.h"
#include "Chapter/Views/GameView.h"
#include "Chapter/Views/GameViewDataHandler.h"
#include "Chapter/Views/MiniGameView.h"
#include "Flow/Commands/Conditions.h"
#include "Flow/Localizable.h"

#include <set>

namespace Quarrow::Common {

using namespace Storyflow::Extension;

// The argument includes things that are switched off, since a story may switch them on later.
template <class T> static std::vector<Ref<T>> All() { return World::Current().FindComponents<T>(true); }

using Check = std::function<void(const Component& user, const std::string& id)>;

static void CheckStory(const Check& check) {
    // The three kinds of handler share no list type, only the field gameToHandle, hence the
    // generic parameter.
    auto checkHandlers = [&](const auto& handlers) {
        for (const auto& handler : handlers)
            check(*handler, handler->gameToHandle);
    };
    checkHandlers(All<MiniGameCompletedHandler>());
    checkHandlers(All<MiniGameStartClosingHandler>());
    checkHandlers(All<MiniGameClosedHandler>());
    for (const Ref<CollectibleObject>& item : All<CollectibleObject>())
        check(*item, item->itemId);
    for (const Ref<ItemDropZone>& zone : All<ItemDropZone>())
        check(*zone, zone->_ExpectedItemId);
    using enum Parameter;
    const std::set about{INVENTORY_ITEM_COLLECTED, INVENTORY_ITEM_CONSUMED, INVENTORY_ITEM_SELECTED, MINIGAME_COMPLETED};
    for (const Ref<ConditionExt>& question : All<ConditionExt>())
        for (const ConditionExtExpression& expression : question->m_Conditions)
            if (about.contains(expression.parameter)) // the others don't read the id, or take it for a close-up's name
                check(*question, expression.itemId);
}

static void CheckInventory(const Inventory& inventory, const Check& check) {
    for (const Ref<InventoryItem>& item : inventory.inventoryData->_ItemList) {
        // GetItem returns one item for an id. If two items are called key, it gives the same one
        // for both, and the other differs from it and is reported.
        if (item && inventory.GetItem(item->id) != item)
            LogWarning("{}: two items have the id {}", inventory.Who(), item->id);
        if (!item || !item->craftingRecipe)
            continue;
        // Both sides of a recipe are checked: what it makes and what it takes.
        check(inventory, item->craftingRecipe->OutputItemId);
        for (const CraftingIngredient& ingredient : item->craftingRecipe->Ingredients)
            check(inventory, ingredient.itemId);
    }
    for (const ItemSet& set : inventory.inventoryData->_Sets) {
        if (!set._Items.empty()) // the first one only stands for "no set"
            check(inventory, set.id);
        for (const std::string& part : set._Items)
            check(inventory, part);
    }
}

// A thing counts as lying in a view if a GameView or a MiniGameView is found above it.
static bool IsInView(const Component& thing) {
    return thing.Owner()->GetAbove<GameView>() || thing.Owner()->GetAbove<MiniGameView>();
}

// Leaves out things that a view saves though they lie elsewhere, and those that are switched off: they may have been put aside on
// purpose.
template <class T> static void WarnOfUnsaved(std::vector<Ref<T>> GameViewDataHandler::* saved) {
    // The search covers only things that are switched on, but All also brings the handlers of
    // views that are switched off. The member pointer selects which of a handler's lists is
    // searched, so one template serves both kinds of object.
    for (const Ref<T>& thing : World::Current().FindComponents<T>()) {
        auto saves = [&](const Ref<GameViewDataHandler>& view) { return std::ranges::count(view.Get()->*saved, thing) > 0; };
        if (!IsInView(*thing) && std::ranges::none_of(All<GameViewDataHandler>(), saves))
            LogWarning("{} isn't saved, because it lies in no view", thing->Who());
    }
}

static void WarnOfThingsBesideViews() {
    WarnOfUnsaved(&GameViewDataHandler::_SceneObjects);
    WarnOfUnsaved(&GameViewDataHandler::_serializedObjects);
    // No list of a handler is consulted for pictures; their place under a view decides alone.
    for (const Ref<AddressedSprite>& picture : World::Current().FindComponents<AddressedSprite>())
        if (!IsInView(*picture))
            LogWarning("{} isn't loaded, because it lies in no view", picture->Who());
}

void WarnOfUnknownNames() {
    WarnOfThingsBesideViews();
    // The result of Holds is dropped, as the call is made for its warnings.
    for (const Ref<Flow::If>& question : All<Flow::If>())
        for (const std::string& condition : question->conditions)
            question->GetFlowchart()->Holds(condition); // warns of variables

    // Inserting fails for an id that is already in the set, so the second text with it is the one
    // named in the log. Commands with id 0 are left out.
    std::set<std::string> texts;
    for (const Ref<Flow::Localizable>& text : All<Flow::Localizable>())
        if (Ref<Flow::Command> command = text.As<Flow::Command>())
            if (command->id != 0 && !texts.insert(text->GetStringId()).second)
                LogWarning("{}: another text has the id {} too", command->Who(), command->id);

    // These ids must be complete before check is used, or mini-games of this very scene could be
    // reported as unknown.
    std::set<std::string> boards;
    for (const Ref<MiniGameView>& board : All<MiniGameView>())
        if (Ref<IMiniGame> game = board->Game())
            boards.insert(game->pId());

    Ref<Inventory> inventory = Inventory::Instance();
    auto check = [&](const Component& user, const std::string& id) {
        // For "left,right" this gives left, and only that part is looked up as an item. Without a
        // comma find returns npos, and the whole id is kept. Boards and prices are asked for the
        // full id, and an empty id passes without a warning.
        std::string item = id.substr(0, id.find(',')); // "left,right" are selected parts of a set
        // A mini-game of another scene is known by its prices.
        if (!id.empty() && !boards.contains(id) && !inventory->GetItem(item) &&
            !EconomyManager::Instance()->GetPuzzleUtilityData(id))
            LogWarning("{}: there is no item or mini-game {}", user.Who(), id);
    };
    CheckStory(check);
    // A chapter may have no inventory data, and then there are no recipes or sets to check.
    if (inventory->inventoryData)
        CheckInventory(*inventory, check);
}

} // namespace Quarrow::Common
