/*
 * Runs the panel in which a recipe's base becomes its result. Initialize brings up the base's
 * figure, loaded once and then kept, with the progress that was saved. Each accepted tap saves the
 * selected ingredient, shows it on the figure and uses up one unit; the last one starts
 * PlayFinale, which trades the base for the result through the Inventory. The hint is bought from
 * HintSystem and lists what is still missing. Switching the panel's object on or off is what
 * covers or frees the scene.
 */
#include "Chapter/HUD/Inventory/CraftingIngredientUI.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Inventory/CraftingAnim.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Flow/EventDispatcher.h"

namespace Quarrow::Common {

COMPONENT(CraftingIngredientUI, ClickedPanel, OnClose, ShowHint)

static constexpr int cHintScene = 100; // takes the place of the scene's number in the ids of recipes' hints

// ---- Opening and closing ----

void CraftingIngredientUI::Enabled() {
    HintSystem::HideAll();
    CoverScene(true);
    closeButton->SetInteractable(true);
}

void CraftingIngredientUI::Disabled() { CoverScene(false); }

void CraftingIngredientUI::CoverScene(bool covered) {
    Flow::EventDispatcher::Current().IgnoreEvents(covered);
    GameHUD::BlockScene(covered);
    SetShown(overlayImage, covered);
}

void CraftingIngredientUI::Initialize(Ref<InventoryItem> item) {
    // Has to come before the figure is dropped in the next line, because it hides the ghosts
    // through mCurrentCraftingAnim.
    DisableCraftingFeedbackPanel();
    mCurrentCraftingAnim = nullptr;
    if (mItemToBeCrafted)
        SetShown(mAnimObjects[mItemToBeCrafted->id], false);
    mItemToBeCrafted = item;
    // A load still under way for another base would otherwise end by showing that base's figure
    // here too.
    mLoading.Stop();
    mLoading = Start(ShowBase());
}

Routine CraftingIngredientUI::ShowBase() {
    std::string base = mItemToBeCrafted->id, address = mItemToBeCrafted->craftingRecipe->AnimationObject;
    // The reference survives the wait below, since a std::map keeps its elements in place when
    // others are added.
    Ref<Object>& shown = mAnimObjects[base];
    if (!shown) {
        std::shared_ptr<SceneFile> file = co_await Content::Load<SceneFile>(address);
        Ref<CraftingAnim> figure = file && file->Template() ? file->Template()->GetBelow<CraftingAnim>(true) : nullptr;
        if (!figure || !figure->Get<Skeleton>()) {
            LogError("{}: {} can't be crafted, since \"{}\" is no figure with a CraftingAnim", Who(), base, address);
            co_return OnClose(true);
        }
        shown = file->Template()->Copy(contentParent);
    }
    mCurrentCraftingAnim = shown->GetBelow<CraftingAnim>(true);
    // Set from the save at every opening, on a kept copy as well, and before the figure becomes
    // visible.
    mCurrentCraftingAnim->Init(Inventory::Instance()->GetCarftingSaveState(base));
    shown->SetActive(true);
    ShowHintPrice();
}

void CraftingIngredientUI::OnClose(bool deselectItem) {
    // Closing is refused during the finale. PlayFinale closes the panel itself once the result has
    // landed.
    if (mIsCrafting)
        return;
    DisableCraftingFeedbackPanel();
    Owner()->SetActive(false);
    Pointer::Current().SetSceneInput(true);
    if (deselectItem)
        Inventory::Instance()->DeSelectAll();
}

// ---- Ingredients ----

bool CraftingIngredientUI::Accepts(const std::string& itemId) const {
    Ref<Inventory> inventory = Inventory::Instance();
    const std::vector<CraftingIngredient>& ingredients = mItemToBeCrafted->craftingRecipe->Ingredients;
    auto ingredient = std::ranges::find(ingredients, itemId, &CraftingIngredient::itemId);
    // The player must hold the full count at once: if the recipe asks for 3, holding 2 is refused
    // and 5 is accepted. Each ingredient goes in a single time, whatever its count.
    return ingredient != ingredients.end() && inventory->GetItemCollectCount(itemId) >= ingredient->count &&
           !inventory->WasCraftingIngredientAdded(*mItemToBeCrafted, itemId);
}

void CraftingIngredientUI::ClickedPanel() {
    Ref<Inventory> inventory = Inventory::Instance();
    std::string selected = inventory->SelectedIds();
    // The figure is null until it has loaded. A tap before that must not use up an ingredient that
    // couldn't be shown.
    if (selected.empty() || !mCurrentCraftingAnim)
        return;
    if (!Accepts(selected))
        return LogInfo("This item is not part of the recipe for {}", mItemToBeCrafted->id);
    bool all = inventory->SaveCraftingState(*mItemToBeCrafted, selected);
    mCurrentCraftingAnim->MakeIngredientVisible(selected);
    inventory->ConsumeItem(selected); // one unit, also when the recipe asks for several
    if (all)
        Schedule(PlayFinale());
    Post(key_inventory_refresh);
}

// A board may open meanwhile and hide the panel. The player gets the result all the same.
Routine CraftingIngredientUI::PlayFinale() {
    Ref<Inventory> inventory = Inventory::Instance();
    Ref<InventoryItem> base = mItemToBeCrafted;
    mIsCrafting = true;
    closeButton->SetInteractable(false);
    // The base leaves the inventory before the animation and the result arrives only after it, so
    // the transition spans the time in which the player holds neither.
    inventory->StartTransition();
    inventory->ConsumeItem(base->id);
    Pointer::Current().SetSceneInput(false);
    co_await mCurrentCraftingAnim->PlayFinalAnimation();

    mAnimObjects[base->id]->Destroy();
    inventory->EndTransition();
    inventory->OnCraftingDone(base->id);
    // The flag has to fall first, or OnClose would return at once and leave the panel open.
    // AddToInventory calls this even when it can't take the item.
    auto landed = [this] {
        mIsCrafting = false;
        OnClose(true);
    };
    inventory->AddToInventory(base->craftingRecipe->OutputItemId, true, {}, 1, landed, false);
    // AddToInventory has just locked the GUI through LockScene. Posted after it, this gives the
    // GUI back while the result is still flying.
    Post(key_disable_gui_input, false);
}

// ---- The hint ----

void CraftingIngredientUI::ShowHint() {
    // Whatever could keep the hint from showing is tested before CanPlayerAccesGameHint, which
    // sells it. A second tap while the hint is up therefore costs nothing.
    if (!HasHint() || mHint.IsRunning() || !mCurrentCraftingAnim || mIsCrafting)
        return;
    Ref<HintSystem> hints = HintSystem::Instance();
    if (!hints || !hints->CanPlayerAccesGameHint(hints->GetID(cHintScene, mCurrentCraftingAnim->hintID)))
        return;
    // The hint is paid for now, so the tags have to be written again.
    ShowHintPrice();
    ShowCraftingFeedbackTextAndImage();
}

void CraftingIngredientUI::ShowHintPrice() {
    if (Ref<HintSystem> hints = HintSystem::Instance())
        hints->ShowPriceIn(*Owner(), hints->GetID(cHintScene, mCurrentCraftingAnim->hintID));
}

void CraftingIngredientUI::ShowCraftingFeedbackTextAndImage() {
    Ref<Inventory> inventory = Inventory::Instance();
    // The names are built right in the label, which DisableCraftingFeedbackPanel has left empty.
    // Two missing items read like "Rope + Hook"; those already added are passed over.
    std::string& names = craftingFeedbackText->_Text;
    for (const CraftingIngredient& ingredient : mItemToBeCrafted->craftingRecipe->Ingredients) {
        Ref<InventoryItem> item = inventory->GetItem(ingredient.itemId);
        if (!item || inventory->WasCraftingIngredientAdded(*mItemToBeCrafted, item->id))
            continue;
        names += (names.empty() ? "" : " + ") + item->_Name.GetLocalized();
        mCurrentCraftingAnim->ShowIngridientHint(item->id, true);
    }
    craftingFeedbackPanel->Owner()->SetActive(true);
    // With the default values the panel opens in 0.5 seconds, stays for 1 and folds in 0.25. Only
    // then are the text and the ghosts cleared.
    mHint = Play(Sequence({.complete = [this] { DisableCraftingFeedbackPanel(); }})
                     .Append(FeedbackHeightTo(valueToMove, tweenDuration))
                     .Interval(onScreenDuration)
                     .Append(FeedbackHeightTo(0, tweenDuration / 2)));
}

Tween CraftingIngredientUI::FeedbackHeightTo(float height, float seconds) const {
    return Sequence()
        .Append(SizeTo(craftingFeedbackPanel, {craftingFeedbackPanel->Size().x, height}, seconds))
        .Join(SizeTo(craftingFeedbackTextObject, {craftingFeedbackTextObject->Size().x, height}, seconds));
}

void CraftingIngredientUI::DisableCraftingFeedbackPanel() {
    if (!HasHint())
        return;
    mHint.Kill();
    craftingFeedbackPanel->Owner()->SetActive(false);
    for (const Ref<UIRect>& rect : {craftingFeedbackPanel, craftingFeedbackTextObject})
        rect->SetSize({rect->Size().x, 0});
    craftingFeedbackText->_Text.clear();
    // There is no figure yet at the first opening, nor while one is loading.
    if (mCurrentCraftingAnim)
        for (const CraftingAnim::IngredientData& ingredient : mCurrentCraftingAnim->_ingredients)
            mCurrentCraftingAnim->HideIngredientHint(ingredient.itemId);
}

} // namespace Quarrow::Common
